/*
 * Holds at most one special event and takes it from offer to outcome. StartEvent creates and
 * prepares it, then shows a dialog whose answer either starts or cancels it. Once started, the
 * event reports back through its own start, progress and end events, which are passed on to this
 * manager's listeners, while m_Timer, driven by EachFrame, calls the event every second and at
 * expiry. Both ways out, CancelEvent and OnSpecialEventEnd, go through Forget, which frees the
 * place for the next one.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Brings special events into the market, one at a time: offers them, counts their time down, and rewards those who win.</summary>
public sealed class SpecialEventManager : Singleton<SpecialEventManager>
{
    /// <summary>The times are seconds since the player joined in, and how many there are in all.</summary>
    public delegate void OnSpecialEventTimerListener(SpecialEvent specialEvent, float time, float duration);

    public const float INTERVAL_SECONDS_DEFAULT = 510;

    /// <summary>
    /// An idle timer without callbacks, so that Update, Pause and Remaining have something to work
    /// on before the first event starts.
    /// </summary>
    ScheduledTimer m_Timer = new(0, 1, false, null, null, false);

    public Event<SpecialEvent.OnSpecialEventListener> OnSpecialEventStartEvent { get; } = new();

    /// <summary>Not raised when an event is declined or given up.</summary>
    public Event<SpecialEvent.OnSpecialEventListener> OnSpecialEventEndEvent { get; } = new();

    public Event<SpecialEvent.OnSpecialEventListener> OnSpecialEventProgressEvent { get; } = new();
    public Event<OnSpecialEventTimerListener> OnSpecialEventTimerEvent { get; } = new();

    /// <summary>From the offer to the end.</summary>
    public SpecialEvent? CurrentEvent
    {
        get => field.Alive();
        private set;
    }

    /// <summary>
    /// True from the offer on, unlike the event's own IsRunning, which waits until the player joins
    /// in.
    /// </summary>
    public bool IsRunning => CurrentEvent != null;

    public bool IsEventRunning(SpecialEventTag tag) => CurrentEvent?.GetTag() == tag;

    /// <summary>Everybody wants one product today.</summary>
    public bool IsProductEventActive => CurrentEvent is ShoppingSpree;

    /// <summary>
    /// Null unless the current event is a ShoppingSpree; it may also be one that is only offered so
    /// far.
    /// </summary>
    public ProductEntity? GetEventProduct() => (CurrentEvent as ShoppingSpree)?.GetProduct();

    /// <summary>Seconds left.</summary>
    public float Remaining => m_Timer.Remaining;

    /// <summary>Game time at which the last one ended.</summary>
    public double LatestEventEndTime { get; set; }

    /// <summary>Peace after the market has opened and between two events.</summary>
    public float IntervalSeconds { get; set; } = INTERVAL_SECONDS_DEFAULT;

    protected override void Created()
    {
        base.Created();
        TheGame.OnPassiveModeChangedEvent.Listen(this, OnPassiveModeChanged);
    }

    protected override void EachFrame() => m_Timer.Update();

    void OnPassiveModeChanged(bool passiveMode)
    {
        if (passiveMode)
            m_Timer.Pause();
        else
            m_Timer.Resume();
    }

    // ---- offering ----

    static SpecialEvent? Create(SpecialEventTag tag) =>
        tag switch
        {
            SpecialEventTag.PUG_HUNT => new PugHunt(),
            SpecialEventTag.TREASURE_HUNT => new TreasureHunt(),
            SpecialEventTag.CLEANING_DAY => new CleaningDay(),
            SpecialEventTag.SCREEN_POLLUTION => new ScreenPollution(),
            SpecialEventTag.RUSH_HOUR => new RushHour(),
            SpecialEventTag.SHOPPING_SPREE => new ShoppingSpree(),
            SpecialEventTag.TOMBOLA => new Tombola(),
            SpecialEventTag.CARNEVAL => new Carneval(),
            _ => null,
        };

    /// <summary>What an event of the list lacks, one fault a line: a player would be offered something without words.</summary>
    public static IEnumerable<string> Check(Host host) =>
        Enum.GetValues<SpecialEventTag>()
            .SelectMany(tag =>
                Create(tag) is not { } known ? [$"{tag}: {nameof(SpecialEventManager)} makes no such event"]
                : known.GetTag() != tag ? [$"{tag}: {known.GetType().Name} says that it is {known.GetTag()}"]
                : known.Check(host)
            );

    public bool StartEvent() => StartEvent(Enum.GetValues<SpecialEventTag>().Random());

    /// <summary>
    /// Returns false, changing nothing, while another event is offered or running, or when Create
    /// knows no event for the tag.
    /// </summary>
    public bool StartEvent(SpecialEventTag type)
    {
        if (IsRunning || Create(type) is not { } next)
            return false;
        new SceneObject(next.GetType().Name, Object).Add(next);
        // Init sets Count and SubTag, which the title and message depend on, so it has to come
        // before the dialog.
        next.Init();
        next.OnSpecialEventStart.Listen(this, OnSpecialEventStart);
        next.OnSpecialEventEnd.Listen(this, OnSpecialEventEnd);
        next.OnSpecialEventProgress.Listen(this, OnSpecialEventProgress);
        // Set before the dialog opens, because the answer below is accepted only for the current
        // event.
        CurrentEvent = next;
        TheDialogs.ShowSpecialEventDialog(
            next,
            UIDialogSpecialEvent.WaitForInput,
            (dialog, _) =>
            {
                // An answer may come after this event was cancelled; without the check it could
                // start a dead event or cancel its successor.
                if (CurrentEvent != next)
                    return;
                if (dialog is UIDialogSpecialEvent { Type: UIDialogSpecialEvent.TYPE_START })
                    next.OnStart();
                else
                    CancelEvent();
            },
            cancelable: false
        );
        // STARTED is logged with the offer, before the player's answer is known.
        Report(next, TrackingAction.STARTED);
        return true;
    }

    /// <summary>Ends what is offered or running without a reward.</summary>
    public bool CancelEvent()
    {
        // Kept in a local, since Forget clears CurrentEvent. Forget goes first so that an answer
        // caused by closing the dialog finds another current event and is ignored.
        var given = CurrentEvent;
        Forget();
        if (given == null)
            return false;
        // Destroying it leads to Release but not to OnEnd, so there is no end event, reward or
        // report of failure.
        given.Object.DestroyNow();
        var dialogs = TheDialogs;
        dialogs.Cancel(dialogs.GetDialog<UIDialogSpecialEvent>(DialogManager.DIALOG_TYPE_NORMAL));
        return true;
    }

    /// <summary>
    /// Also notes the time when CancelEvent finds nothing to cancel, so even then
    /// LatestEventEndTime moves on.
    /// </summary>
    void Forget()
    {
        LatestEventEndTime = Time.Now;
        CurrentEvent = null;
        m_Timer.Stop();
    }

    // ---- running ----

    void OnSpecialEventStart(SpecialEvent started)
    {
        // Each event gets a fresh timer, with the duration for the market's level at this moment:
        // a SHOPPING_SPREE at level 2 has 105 * 2 + 105 = 315 seconds. The event raises this from
        // its base OnStart, so the timer is running before a derived class does its own setup.
        m_Timer = new(started.GetDuration(), 1, false, OnPeriod, OnExpiration, false);
        m_Timer.Start();
        OnSpecialEventStartEvent.Tell(l => l(started));
    }

    void OnPeriod(float time, float duration)
    {
        CurrentEvent?.OnTimerUpdate(time, duration);
        // Read again, because OnTimerUpdate can be overridden and may have ended the event.
        if (CurrentEvent is { } running)
            OnSpecialEventTimerEvent.Tell(l => l(running, time, duration));
    }

    /// <summary>
    /// The event decides what running out of time means: the default is failure, but Tombola may
    /// still succeed.
    /// </summary>
    void OnExpiration(float time, float duration) => CurrentEvent?.OnTimerExpiration();

    void OnSpecialEventProgress(SpecialEvent running) => OnSpecialEventProgressEvent.Tell(l => l(running));

    /// <summary>
    /// Called from within OnEnd, when IsSuccessful is set but Release has not run yet. The event's
    /// object stays for DESTROY_DELAY_SECONDS more, so listeners can still read from it.
    /// </summary>
    void OnSpecialEventEnd(SpecialEvent ended)
    {
        // Comes before the listeners are told, so that they find IsRunning false and may start
        // another event.
        Forget();
        OnSpecialEventEndEvent.Tell(l => l(ended));
        if (ended.IsSuccessful)
            TheGame.Market?.Observer.Quests.ShowRewardDialog(ended);
        else
        {
            // Built now rather than in the callback, which may run only after the ended event has
            // been destroyed.
            string message = LanguageManager.GetString("dialog_special_event_fail_message", ended.GetTitle());
            var dialogs = TheDialogs;
            dialogs.WhenFree(() =>
                dialogs.CreateDualDialog(
                    LanguageManager.GetString("dialog_special_event_fail_title"),
                    message,
                    UIDialogDual.MODE_NEGATIVE,
                    SoundTag.FX_UI_NOTIFICATION_ERROR,
                    "Textures/UI/ui_icon_dialog_pemby_sad"
                )
            );
        }
        Report(ended, ended.IsSuccessful ? TrackingAction.SUCCESS : TrackingAction.FAIL);
    }

    /// <summary>
    /// Sends the tag's number as text, so renumbering the enum would mix up the reported kinds.
    /// </summary>
    static void Report(SpecialEvent what, TrackingAction action) =>
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.SPECIALEVENTS,
                action,
                TrackingLabel.SPECIALEVENT,
                CustomDimension.SPECIALEVENT,
                ((int)what.GetTag()).ToString(CultureInfo.InvariantCulture)
            );
}
