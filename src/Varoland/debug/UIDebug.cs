/*
 * Shows the log and offers developer commands in a panel that moves between three heights.
 * Arriving log lines are coloured and queued; EachFrame takes one from the queue into a bounded
 * history, which UpdateLog writes out as a single text. Init wires the buttons and listeners, then
 * sets the start: info off and panel closed. The fold button and the overlay share one handler.
 */
namespace Varoland;

/// <summary>The developers' panel at the lower edge: the latest log lines and some buttons.</summary>
public sealed partial class UIDebug : UIComponent
{
    const int LOG_HISTORY_LENGTH = 38;
    const int LOG_MESSAGE_CHAR_MAXIMUM = 650;
    /// <summary>
    /// Vertical positions for Place. The panel is 500 high, so -460 leaves 40 of it in view, -367
    /// leaves 133 and 0 shows it whole.
    /// </summary>
    const float SIZE_DELTA_COLLAPSED = -460;
    const float SIZE_DELTA_EXPAND_SHORT = -367;
    const float SIZE_DELTA_EXPAND_FULL = 0;

    readonly List<string> logHistory = [];
    readonly Queue<string> logQueue = new();
    SceneObject panel = null!;
    Button overlay = null!;
    Button fold = null!;
    Button upgrade = null!;
    Text infoWords = null!;
    Text log = null!;
    ScrollView view = null!;
    bool collapsed = true;

    /// <summary>Not to be seen in pictures.</summary>
    public Button m_FoldOutButton => fold;

    /// <summary>
    /// Kept in the state of Host.Current and not in the panel, so it can be read without a UIDebug
    /// at hand.
    /// </summary>
    public static bool InfoEnabled
    {
        get => Host.Current.State<Info>().Enabled;
        private set => Host.Current.State<Info>().Enabled = value;
    }

    sealed class Info
    {
        public bool Enabled;
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(overlay, OnVisibilityButtonClick);
        Wire(fold, OnVisibilityButtonClick);
        Host.Log.Written.Listen(this, OnLogMessageReceived);
        TheFloor.OnElementCreatedEvent.Listen(this, ValidateUpgradeButtonState);
        // Covers shelves that stand already, as the event reports only new elements. Null will do
        // because the argument isn't used.
        ValidateUpgradeButtonState(null);
        OnInfoValueChanged(false);
        Close();
    }

    void PlayQuiz()
    {
        CheatManager.GetInstance().OnCheat(Cheat.QUIZ);
        OnVisibilityButtonClick();
    }

    /// <summary>An empty market isn't saved, and so can't grow.</summary>
    void ValidateUpgradeButtonState(Element? created) => upgrade.Interactable = TheFloor.GetElementCount<Shelf>() > 0;

    public void Open(bool full) => Place(full ? SIZE_DELTA_EXPAND_FULL : SIZE_DELTA_EXPAND_SHORT, isOpen: true);

    public void Close() => Place(SIZE_DELTA_COLLAPSED, isOpen: false);

    void Place(float y, bool isOpen)
    {
        // Only the height changes. The overlay is there just while the panel is open, and half a
        // turn flips the fold button's image.
        panel.Rect!.AnchoredPosition = new(panel.Rect.AnchoredPosition.X, y);
        overlay.Object.Active = isOpen;
        fold.Below<Image>()!.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, isOpen ? MathF.PI : 0);
    }

    void OnVisibilityButtonClick()
    {
        collapsed = !collapsed;
        if (collapsed)
            Close();
        else
            Open(false);
    }

    /// <summary>Writes numbers beside everything on the floor.</summary>
    public void OnInfoValueChanged(bool enable)
    {
        InfoEnabled = enable;
        var elements = TheFloor;
        // The cart station and the compactor are appended to the elements and may be null, hence
        // the check in the loop.
        foreach (var element in elements.GetElements<Element>().Append(elements.CartStation).Append(elements.Compactor))
            if (element != null)
                element.IsInfoActive = element.InfoPointersEnabled = enable;
        elements.Supplier?.IsInfoActive = enable;
        elements.Advertisement?.IsInfoActive = enable;
        infoWords.Value = "Info: " + (enable ? "ON" : "OFF");
    }

    // ---- the log, a line a frame ----

    void OnLogMessageReceived(LogLine line)
    {
        // The dots count towards the limit: 700 characters become 647 plus three dots, 650 in all.
        // The time, level and tag come on top.
        string text = line.Text.Length > LOG_MESSAGE_CHAR_MAXIMUM ? line.Text[..(LOG_MESSAGE_CHAR_MAXIMUM - 3)] + "..." : line.Text;
        string color = line.Level switch
        {
            LogLevel.Error => "#FF6B68",
            LogLevel.Warning => "#FFBB33",
            _ => "#33B5E5",
        };
        logQueue.Enqueue($"<color={color}>[{Time.Local:H:mm:ss}] [{line.Level}] {text.Trim()}</color>");
    }

    protected override void EachFrame()
    {
        // One line a frame spreads a burst out: 100 lines at once take 100 frames to appear.
        if (!logQueue.TryDequeue(out string? line))
            return;
        logHistory.Add(line);
        // Lines are added singly, so removing one is enough to get from 39 back to 38.
        if (logHistory.Count > LOG_HISTORY_LENGTH)
            logHistory.RemoveAt(0);
        UpdateLog();
    }

    /// <summary>
    /// Lines still in the queue are not dropped and appear in the following frames.
    /// </summary>
    void ClearLog()
    {
        logHistory.Clear();
        UpdateLog();
    }

    void UpdateLog()
    {
        log.Value = logHistory.Count == 0 ? "..." : string.Join("\n\n", logHistory);
        // Handed to Layout.Then because the new text changes the height that the scroll position
        // refers to.
        Layout.Then(this, () => view.VerticalPosition = 0);
    }
}
