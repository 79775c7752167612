namespace Varoland;

/// <summary>How long something can wait that wants to open.</summary>
public enum Patience
{
    /// <summary>The player has asked for it: it comes as soon as nothing else is read.</summary>
    NONE,

    /// <summary>It belongs to what the player has done: it comes when the hand rests, but never into an event.</summary>
    SHORT,

    /// <summary>It was earned by that: it covers nothing that the player has just opened, either.</summary>
    MIDDLE,

    /// <summary>It comes to somebody who watches the market, and not right after something else.</summary>
    LONG,

    /// <summary>It shows beside the game, when that can be seen, and is no dialog.</summary>
    ASIDE,
}

/// <summary>
/// Opens, answers, cancels and queues dialogs. At most one dialog of each kind shows at a time; every press reaches the one who asked,
/// after the dialog has gone.
/// </summary>
public sealed partial class DialogManager : Singleton<DialogManager>
{
    public delegate void OnDialogClickListener(UIDialog dialog, int id);

    public delegate void OnDialogVisbilityChangeListener(UIDialog dialog, bool visible);

    public const int DIALOG_TYPE_COUNT = 4;
    public const int DIALOG_TYPE_NORMAL = 0;
    public const int DIALOG_TYPE_HELP = 1;
    public const int DIALOG_TYPE_REWARD = 2;
    public const int DIALOG_TYPE_OVERLAY = 3;
    public const float DEFAULT_SUCCESS_DIALOG_DURATION = 2;
    const float PAUSE_SECONDS = 0.1f;

    /// <summary>A press that was on its way when a dialog came up by itself is no answer to it.</summary>
    const float SURPRISE_SECONDS = 0.4f;

    /// <summary>So long a press may still be meant for a dialog that has closed by itself.</summary>
    const float LATE_SECONDS = 0.5f;

    /// <summary>Between two taps nobody wants to read.</summary>
    const float HAND_SECONDS = 1;

    /// <summary>A mouse that moves is on its way to a press.</summary>
    const float AIM_SECONDS = 0.4f;

    /// <summary>Time to play between two things of which one could wait.</summary>
    const float PEACE_SECONDS = 20;

    /// <summary>A dialog with its listener, and since when a key can be meant for it.</summary>
    sealed record Entry(UIDialog Dialog, OnDialogClickListener? Listener, double KnownAt);

    readonly Entry?[] slots = new Entry?[DIALOG_TYPE_COUNT];
    readonly List<(Action Open, Patience Patience)> pendingDialogs = [];
    double freeSince = double.NegativeInfinity;
    bool isUnasked;

    public Event<OnDialogVisbilityChangeListener> OnDialogVisbilityChangedEvent { get; } = new();

    public UIDialog? this[int type] => slots[type]?.Dialog.Alive();

    public bool HasPendingDialogs => pendingDialogs.Count > 0;

    public T? GetDialog<T>(int type)
        where T : UIDialog => this[type] as T;

    public IEnumerable<UIDialog> Shown =>
        slots.Select(static s => s?.Dialog).OfType<UIDialog>().Where(static d => d is { IsDestroyed: false, IsActive: true });

    public bool IsDialogShown() => Enumerable.Range(0, DIALOG_TYPE_COUNT).Any(IsDialogShown);

    public bool IsDialogShown(int type) => this[type] is { IsActive: true };

    // ---- opening ----

    static readonly int[] Normal = [DIALOG_TYPE_NORMAL];
    static readonly int[] Reward = [DIALOG_TYPE_REWARD];
    static readonly int[] NormalAndReward = [DIALOG_TYPE_NORMAL, DIALOG_TYPE_REWARD];

    /// <summary>Shows a dialog, filled by the caller, in the place of the present one.</summary>
    /// <param name="listener">Hears the answer when the dialog has gone.</param>
    /// <param name="cancels">The slots that it clears; without a word, those of ordinary dialogs and rewards.</param>
    public T? Open<T>(Action<T> init, OnDialogClickListener? listener = null, SoundTag? sound = null, int[]? cancels = null)
        where T : UIDialog, new()
    {
        cancels ??= NormalAndReward;
        if (cancels.Length > 0)
            Cancel(cancels);
        if (TheUI?.Create<T>(CanvasTag.SCREEN) is not { } dialog)
            return null;
        dialog.Init(OnDialogClick);
        init(dialog);
        SetDialog(dialog, listener);
        if (sound is { } tag)
            TheSounds.Play(tag);
        return dialog;
    }

    /// <summary>Another dialog may take its place, but something waits for the answer: then it comes again.</summary>
    /// <param name="open">Gets what to call when there is one.</param>
    public IEnumerator<Wait> Insist(Func<Action, UIDialog?> open)
    {
        bool isAnswered = false;
        while (!isAnswered)
        {
            var dialog = open(() => isAnswered = true);
            do yield return Wait.Frame;
            while (!isAnswered && (dialog.Alive() is { IsActive: true } || IsDialogShown()));
        }
    }

    void SetDialog(UIDialog dialog, OnDialogClickListener? listener)
    {
        int type = dialog.GetDialogType();
        if (this[type] is { IsActive: true } old && old != dialog)
            Cancel(old);
        slots[type] = new Entry(dialog, listener, Time.RealNow + (isUnasked ? SURPRISE_SECONDS : 0));
        Show(dialog);
        // Whoever's menu is open stays in view behind it.
        if (!Selector.GetInstance().HasSelection)
            TheUI?.CameraController?.ResetTargetParent();
        if (dialog.UsePassiveMode)
            TheGame.HoldPassiveMode(dialog, true);
        if (isUnasked)
            StartRoutine(Shield(dialog.Object, SURPRISE_SECONDS));
    }

    /// <summary>For a dialog that has just gone by itself.</summary>
    public void CatchPresses()
    {
        if (TheUI is { } ui)
            StartRoutine(Shield(ui.CanvasScreen.Object, LATE_SECONDS));
    }

    static IEnumerator<Wait> Shield(SceneObject covered, float seconds)
    {
        var shield = Building.Filling("Shield", new Image { Color = Color.Clear });
        covered.Add(shield);
        yield return Wait.Seconds(seconds);
        shield.Destroy();
    }

    void Show(UIDialog dialog)
    {
        dialog.Object.MoveToFront();
        dialog.IsActive = true;
        dialog.OnVisibilityChanged(true);
        OnDialogVisbilityChangedEvent.Tell(l => l(dialog, true));
    }

    void Hide(Entry entry)
    {
        var dialog = entry.Dialog;
        // However a dialog ends, it lets go of the game that it held.
        if (dialog.UsePassiveMode)
            TheGame.HoldPassiveMode(dialog, false);
        // Forget the listener, which may keep a whole market in memory.
        slots[Array.IndexOf(slots, entry)] = dialog.DestroyOnDismiss ? null : entry with { Listener = null };
        dialog.IsActive = false;
        freeSince = Time.RealNow;
        // First the head-up display comes back: what a reward puts into the wallet shall be seen.
        OnDialogVisbilityChangedEvent.Tell(l => l(dialog, false));
        dialog.OnVisibilityChanged(false);
        if (dialog.DestroyOnDismiss)
            dialog.Object.Destroy();
    }

    // ---- answers ----

    /// <summary>Every press of every dialog. A tap beside one that can't be dismissed is no answer.</summary>
    void OnDialogClick(UIDialog dialog, int id)
    {
        if (id == UIDialog.BUTTON_BACKGROUND && !dialog.IsCancelable)
            return;
        if (Array.Find(slots, s => s?.Dialog == dialog) is not { } entry || !dialog.IsActive)
            return;
        Hide(entry);
        entry.Listener?.Invoke(dialog, id);
    }

    /// <summary>Closes the dialogs of some slots without an answer; of all slots when none is named.</summary>
    public bool Cancel(params int[]? types)
    {
        if (types is not { Length: > 0 })
            types = [DIALOG_TYPE_NORMAL, DIALOG_TYPE_HELP, DIALOG_TYPE_REWARD, DIALOG_TYPE_OVERLAY];
        foreach (int type in types)
            Cancel(this[type]);
        return true;
    }

    public bool Cancel(UIDialog? dialog)
    {
        if (dialog is not { IsActive: true } || Array.Find(slots, s => s?.Dialog == dialog) is not { } entry)
            return false;
        dialog.OnCancel();
        if (dialog.IsActive)
            Hide(entry);
        if (TheUI is { } ui)
            ui.LockEnabled = false;
        return true;
    }

    /// <summary>The back key: closes the topmost dialog that can be closed. True when the key was used.</summary>
    public bool OnBackPressedEvent() => TheHelp.Answer() || Confirm();

    public bool Confirm(bool ignoreCancelable = false)
    {
        int[] fromTop = [DIALOG_TYPE_OVERLAY, DIALOG_TYPE_REWARD, DIALOG_TYPE_HELP, DIALOG_TYPE_NORMAL];
        foreach (int type in fromTop)
        {
            if (this[type] is { IsActive: true } dialog)
            {
                if (Time.RealNow < slots[type]!.KnownAt || dialog.OnConfirm())
                    return true;
                if (dialog.IsCancelable || ignoreCancelable)
                {
                    OnDialogClick(dialog, UIComponent.BUTTON_CANCEL);
                    return true;
                }
            }
            if (IsDialogShown(DIALOG_TYPE_HELP))
                return true;
        }
        return IsDialogShown(DIALOG_TYPE_NORMAL) || IsDialogShown(DIALOG_TYPE_REWARD);
    }

    // ---- dialogs that wait for their turn, the newest first ----

    /// <summary>Opens a dialog as soon as nothing else is read.</summary>
    public void Queue<T>(
        Action<T> init,
        OnDialogClickListener? listener = null,
        Component? about = null,
        Patience patience = Patience.NONE,
        int[]? cancels = null
    )
        where T : UIDialog, new() =>
        WhenFree(
            () =>
            {
                // The thing that the dialog is about may be gone by now.
                if (about is not { IsDestroyed: true })
                    Open(init, listener, cancels: cancels);
            },
            patience
        );

    /// <summary>For all that opens by itself: it must not push aside what the player reads or does. What waits already waits once.</summary>
    public void WhenFree(Action open, Patience patience = Patience.SHORT)
    {
        if (pendingDialogs.Exists(p => p.Open == open))
            return;
        pendingDialogs.Add((open, patience));
        OpenNext(isAsked: patience == Patience.NONE);
    }

    /// <summary>Nothing is read, and the player can be spoken to.</summary>
    public bool IsGoodMoment(Patience patience) =>
        IsFree
        && (patience == Patience.NONE || (IsHandFree && !IsBusy))
        && (patience is not (Patience.MIDDLE or Patience.LONG) || IsWatching)
        && (patience != Patience.LONG || Time.RealNow - freeSince >= PEACE_SECONDS)
        && (patience != Patience.ASIDE || HasRoomAside);

    // A dialog behind the curtain would go with the old scene, and one over a small game would take its time.
    bool IsFree =>
        !IsDialogShown()
        && Time.RealNow - freeSince >= PAUSE_SECONDS
        && !SceneLoader.GetInstance().IsActive
        && Play is not { Games.IsPlaying: true }
        && TheGame.Market is not { Observer.Greetings.IsCelebrating: true };

    /// <summary>The player taps nothing, and isn't about to. What has closed the last dialog was no tap on the market.</summary>
    public bool IsHandFree =>
        Host.Pointer.LatestTouch is var touch
        && (touch <= freeSince || Time.RealNow - touch >= HAND_SECONDS)
        && (Host.Pointer.LatestMove is var move && (move <= freeSince || Time.RealNow - move >= AIM_SECONDS));

    static bool IsBusy => Play is { Placing.IsActive: true } || SpecialEventManager.GetInstance().CurrentEvent is { IsRunning: true };

    /// <summary>Nothing is open, in the market or in the scanner.</summary>
    static bool IsWatching => Play?.IsWatching ?? Host.Current.Find<UIScanController>() is not { IsChoosing: true };

    static bool HasRoomAside => Play is { IsWatching: true, MarketMain.Banner.CanGo: true };

    static UIMarketAdapter? Play => TheGame.Market?.UI_ADAPTER;

    void OpenNext(bool isAsked = false)
    {
        if (TheUI == null)
            return;
        int next = pendingDialogs.FindLastIndex(p => IsGoodMoment(p.Patience));
        if (next < 0)
            return;
        var open = pendingDialogs[next].Open;
        pendingDialogs.RemoveAt(next);
        isUnasked = !isAsked;
        open();
        isUnasked = false;
    }

    protected override void EachFrame()
    {
        if (pendingDialogs.Count > 0)
            OpenNext();
    }

    /// <summary>Nothing that was won or asked comes up any more.</summary>
    public void Forget()
    {
        Cancel();
        pendingDialogs.Clear();
    }

    /// <summary>The window closes: whatever was won and not yet collected goes into the wallet.</summary>
    public void CollectAll()
    {
        Cancel();
        while (pendingDialogs is [.., var (open, _)])
        {
            pendingDialogs.RemoveAt(pendingDialogs.Count - 1);
            open();
            Cancel();
        }
    }
}

public static class DialogExtensions
{
    public static int GetDialogType(this UIDialog? dialog) => dialog?.Slot ?? DialogManager.DIALOG_TYPE_NORMAL;
}
