namespace Varoland;

/// <summary>
/// Lets the mascot explain things, each of them once. A caller that asks while something else is being explained is told no, and may ask
/// again another time: helps never queue up before the player.
/// </summary>
public sealed class HelpManager : SavedSingleton<HelpManager, HelpManager.ContentEntity>
{
    public const string HELP_KEY_PREFIX = "HELP_";

    /// <summary>What is explained is looked at first.</summary>
    public const float DELAY = 0.5f;
    const string ROUTINE = "help";

    /// <summary>A player who taps sooner was still busy with something else.</summary>
    const double SHORTEST_READING = 0.8;

    /// <summary>What shows itself well enough without words.</summary>
    static readonly HashSet<HelpTag> Excluded =
    [
        HelpTag.NONE,
        HelpTag.MARKET_1,
        HelpTag.MARKET_2,
        HelpTag.MAIN_MENU_MARKET_1,
        HelpTag.MAIN_MENU_MARKET_2,
        HelpTag.MAIN_MENU_MARKET_3,
        HelpTag.MAIN_MENU_MARKET_7,
        HelpTag.INVENTORY_1,
        HelpTag.INVENTORY_2,
        .. Range(HelpTag.INVENTORY_4, HelpTag.INVENTORY_10),
        .. Range(HelpTag.ELEMENTS_1, HelpTag.ELEMENTS_8),
        HelpTag.ELEMENTS_11,
        HelpTag.CUSTOMER_1,
        HelpTag.PREMIUM_GOODS_3,
        HelpTag.PREMIUM_GOODS_6,
        .. Range(HelpTag.STAFF_1, HelpTag.STAFF_6),
    ];

    static IEnumerable<HelpTag> Range(HelpTag first, HelpTag last) => Enum.GetValues<HelpTag>().Where(t => t >= first && t <= last);

    public sealed class ContentEntity : Entity
    {
        public List<HelpEntry> m_Items = [];

        public HelpEntry? Get(HelpTag tag) => m_Items.Find(e => e.Tag == tag);

        public static string GetKey(HelpTag tag) => HELP_KEY_PREFIX + tag;
    }

    /// <summary>One help, and whether it is still to be shown.</summary>
    public sealed class HelpEntry
    {
        public HelpTag m_Tag;
        public bool m_State;

        public HelpTag Tag => m_Tag;
        public bool State => m_State;

        [NotSaved]
        public HelpEntity Data { get; internal set; } = null!;
    }

    /// <summary>A help, who asked for it, whether it is still as it says, and the help that it follows.</summary>
    sealed record Lesson(HelpEntry Entry, Component Context, Func<bool>? IsSo, Lesson? Before);

    Lesson? coming;
    Lesson? told;
    double shownAt;

    /// <summary>A bubble closes because the player presses a button or a tab beside it.</summary>
    public bool IsLeaving { get; private set; }

    // ---- keeping them ----

    protected override string FileName => "help";

    /// <summary>Helps that are new since the game was saved are still to be shown.</summary>
    protected override void Take(ContentEntity? saved)
    {
        m_Entity = new();
        foreach (var help in ContentReader.Read<HelpEntity>("Scriptables/Help"))
            m_Entity.m_Items.Add(
                new()
                {
                    m_Tag = help.Item,
                    Data = help,
                    m_State = saved?.Get(help.Item)?.State ?? TheOptions.GetBool(ContentEntity.GetKey(help.Item), true),
                }
            );
    }

    public override void Clear()
    {
        base.Clear();
        SlideShowExtensions.SetAllActive(true);
    }

    // ---- what is still to be shown ----

    public bool IsActive(HelpTag tag) => !Excluded.Contains(tag) && m_Entity?.Get(tag) is { State: true };

    public void SetActive(HelpTag tag, bool active, bool includeFollower)
    {
        do
        {
            if (tag == HelpTag.NONE || (Excluded.Contains(tag) && !active))
                return;
            if (m_Entity?.Get(tag) is not { } entry || entry.State == active)
                return;
            entry.m_State = active;
            tag = entry.Data.Follower;
        } while (includeFollower);
    }

    public void SetOn() => SetAll(true);

    public void SetOff() => SetAll(false);

    void SetAll(bool active)
    {
        foreach (var tag in Enum.GetValues<HelpTag>())
            SetActive(tag, active, false);
        SlideShowExtensions.SetAllActive(active);
    }

    // ---- showing them ----

    /// <summary>Something is being explained, or will be in a moment.</summary>
    public bool IsExplaining => coming != null || TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP);

    /// <summary>Shows a help that was not shown yet, after some seconds; tells whether it will.</summary>
    /// <param name="isSo">Whether it is still as the help says. Else the help doesn't come, and is told another time.</param>
    public bool Validate(
        Component context,
        HelpTag tag,
        DialogManager.OnDialogClickListener? listener = null,
        float delay = DELAY,
        Func<bool>? isSo = null
    )
    {
        if (IsLeaving || !IsActive(tag) || SpecialEventManager.GetInstance().IsRunning)
            return false;
        if (coming is { } other && !IsOver(other) && !GivesWay(other, context))
            return false;
        if (TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP))
            return false;
        if (!IsInSight(tag))
            return false;
        Forget();
        SetActive(tag, false, false);
        coming = new(m_Entity!.Get(tag)!, context, isSo, context is UIDialogHelp ? told : null);
        StartRoutine(ShowRoutine(coming, listener, delay), ROUTINE);
        return true;
    }

    /// <summary>Who opens a menu wants to hear about it, not about the floor or about something that isn't on this page.</summary>
    static bool GivesWay(Lesson coming, Component next) =>
        next is UIComponent
        && (coming.Context is not UIComponent || coming.Entry.Data.About != "" && coming.Entry.Data.FindThing() == null);

    IEnumerator<Wait> ShowRoutine(Lesson lesson, DialogManager.OnDialogClickListener? listener, float delay)
    {
        var (entry, context) = (lesson.Entry, lesson.Context);
        var dialogs = TheDialogs;
        var known = dialogs.Shown.ToArray();
        // A dialog that comes up meanwhile is read first, in peace.
        for (double due = Time.Now + delay; IsInterrupted() || IsTapping() || IsBesideNews() || Time.Now < due; )
        {
            // On the floor no press gets lost to something that isn't there yet.
            if (context is UIComponent && !IsInterrupted())
                SetLock(true);
            yield return Wait.Frame;
        }
        if (
            TheUI == null
            || IsOver(lesson)
            || !IsInSight(entry.Tag)
            || context is Element && !IsFloorInSight
            || entry.Data.About != "" && entry.Data.FindThing() == null
            || SpecialEventManager.GetInstance().IsRunning
        )
        {
            Forget();
            yield break;
        }
        // Whoever has begun to read may finish: else it would come again with the next customer or the next rubbish, and go again.
        (coming, told) = (null, context is Element ? null : lesson with { IsSo = null });
        SetLock(true);
        shownAt = Time.RealNow;
        dialogs.CreateHelpDialog(
            entry.Data,
            SoundTag.FX_UI_OPEN,
            (dialog, id) => OnDialogClick(dialog, id, listener),
            about: context as Element
        );
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.TUTORIAL,
                TrackingAction.SEEN,
                TrackingLabel.TUTORAILID,
                CustomDimension.TUTORAILID,
                ((int)entry.Tag).ToString(System.Globalization.CultureInfo.InvariantCulture)
            );

        bool IsInterrupted() => dialogs.Shown.Any(d => d != context && !known.Contains(d));

        // Who opens a menu wants to hear about it; what happens on the floor can wait until the hand rests.
        bool IsTapping() => context is not UIComponent && !dialogs.IsHandFree;

        // A bubble that hangs on the display would cover them: the stars of a trophy, and what was earned.
        bool IsBesideNews() => entry.Data.FindThing()?.Object.Above<UIMarketMain>() is { } display && display.Banner.IsActive;
    }

    /// <summary>What the next help is about has gone before it was said: another time.</summary>
    void Forget()
    {
        if (coming is not { } forgotten)
            return;
        forgotten.Entry.m_State = true;
        coming = null;
        SetLock(false);
        StopRoutines(ROUTINE);
    }

    static bool IsOver(Lesson lesson) =>
        !IsSeen(lesson.Context) || lesson.IsSo?.Invoke() == false || (lesson.Before is { } before && IsOver(before));

    /// <summary>The menu that a bubble tells of may close while somebody reads.</summary>
    protected override void EachFrame()
    {
        if (told == null)
            return;
        if (TheDialogs[DialogManager.DIALOG_TYPE_HELP] is not { IsActive: true } bubble)
            told = null;
        else if (IsOver(told))
        {
            for (var lesson = told; lesson != null; lesson = lesson.Before)
                lesson.Entry.m_State = true;
            TheDialogs.Cancel(bubble);
            TheDialogs.CatchPresses();
        }
    }

    /// <summary>The player has found it alone: there is nothing left to say.</summary>
    public void Skip(HelpTag tag)
    {
        if (coming?.Entry.Tag == tag)
            Forget();
        SetActive(tag, false, false);
    }

    /// <summary>What happens on the floor, or stands at its edge, is explained to somebody who looks at the floor.</summary>
    static bool IsInSight(HelpTag tag) => tag is > HelpTag.MARKET_8 and not (HelpTag.SOCIAL_1 or HelpTag.SOCIAL_2) || IsFloorInSight;

    static bool IsFloorInSight => TheUI?.Find<UIMarketMain>() is { IsActive: true, SemiVisible: false };

    static bool IsSeen(Component context) =>
        context.Alive() is { } asker
        && (asker is UIComponent and not UIDialogHelp ? ((UIComponent)asker).Content : asker.Object).IsActiveInHierarchy;

    static void SetLock(bool on)
    {
        if (TheUI is { } ui)
            ui.LockEnabled = on;
    }

    /// <summary>Closes the bubble, unless it has only just come; tells whether it did.</summary>
    public bool Answer()
    {
        if (
            Time.RealNow - shownAt < SHORTEST_READING
            || TheDialogs[DialogManager.DIALOG_TYPE_HELP] is not UIDialogHelp { IsActive: true } help
        )
            return false;
        help.OnButtonClick(UIComponent.BUTTON_CANCEL);
        return true;
    }

    /// <summary>Who taps what a bubble tells of has read it, and means the thing.</summary>
    public void OnTapBeside(Vector2 at)
    {
        var there = TheUI?.FindBehindLock(at);
        var button = there?.Above<Button>();
        // Who presses a button or a tab means it, however many explanations would follow.
        IsLeaving = (button != null && button.Get<MeantClicks>() == null) || there?.Above<UIToggle>() != null;
        bool isAnswered = Answer();
        IsLeaving = false;
        // A press beside the menu, or beside what is lifted, only closes the bubble, and must not close the menu or put the thing back.
        bool isPlacing = button == null && TheGame.Market is { UI_ADAPTER.Placing.IsActive: true };
        if (!isAnswered || isPlacing || button?.Get<MeantClicks>() != null)
            return;
        // Unless there is more to read, or a menu has opened with what was explained, the tap goes on to what lies there.
        if (TheUI is not { LockEnabled: false } || Host.Pointer.At(at) != there)
            return;
        Host.Pointer.PassOn(at);
    }

    /// <summary>Who drags what is lifted knows how, and means the thing.</summary>
    public void OnDragBeside(PointerEvent e)
    {
        if (TheUI is not { } ui || TheGame.Market?.UI_ADAPTER.Placing?.Element is not { } lifted)
            return;
        if (ui.FindBehindLock(e.PressPosition)?.Above<Element>() != lifted)
            return;
        Forget();
        if (TheDialogs[DialogManager.DIALOG_TYPE_HELP] is UIDialogHelp { IsActive: true } help)
            help.OnButtonClick(UIComponent.BUTTON_CANCEL);
        if (!ui.LockEnabled)
            Host.Pointer.PassOn(e);
    }

    void OnDialogClick(UIDialog dialog, int id, DialogManager.OnDialogClickListener? listener)
    {
        TrackingManager.GetInstance().LogTiming(TimingCategoy.TUTORIAL, TimingName.VIEWTIME, (long)((Time.RealNow - shownAt) * 1000));
        // First the lock goes: the listener may let the next help follow, which locks again.
        SetLock(false);
        listener?.Invoke(dialog, id);
        if (dialog is UIDialogHelp { HasFollower: true } help)
            Validate(dialog, help.Entity.Follower, listener, 0);
    }
}
