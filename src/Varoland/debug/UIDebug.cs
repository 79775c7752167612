namespace Varoland;

/// <summary>The developers' panel at the lower edge: the latest log lines and some buttons.</summary>
public sealed class UIDebug : UIComponent
{
    const int LOG_HISTORY_LENGTH = 38;
    const int LOG_MESSAGE_CHAR_MAXIMUM = 650;
    const float SIZE_DELTA_COLLAPSED = -460;
    const float SIZE_DELTA_EXPAND_SHORT = -367;
    const float SIZE_DELTA_EXPAND_FULL = 0;

    readonly List<string> logHistory = [];
    readonly Queue<string> logQueue = new();
    SceneObject panel = null!;
    SceneObject overlay = null!;
    Text log = null!;
    ScrollView view = null!;
    bool collapsed = true;

    /// <summary>Not to be seen in pictures.</summary>
    public Button? m_FoldOutButton { get; private set; }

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
        panel = Object.Find("Panel")!;
        log = panel.Find("Log")!.Get<Text>()!;
        view = panel.Below<ScrollView>(inactive: true)!;
        m_FoldOutButton = panel.Find("Fold")!.Get<Button>()!;
        overlay = Object.Find("Overlay")!;
        Wire(overlay.Get<Button>()!, OnVisibilityButtonClick);
        var cheats = CheatManager.GetInstance();
        On("Fold", OnVisibilityButtonClick);
        On("Full", () => Open(true));
        On("Info", () => OnInfoValueChanged(!InfoEnabled));
        On("Console", () => UI.GetInstance()?.Show<UIConsole>(CanvasTag.SCREEN));
        On("Quiz", () =>
        {
            cheats.OnCheat(Cheat.QUIZ);
            OnVisibilityButtonClick();
        });
        On("Upgrade", () => cheats.OnCheat(Cheat.UPGRADE, "Market"));
        On("Demo", () => cheats.OnCheat(Cheat.DEMO, "Market"));
        On("Reset", () => cheats.OnCheat(Cheat.RELOAD, "All"));
        On("Clear", ClearLog);
        Host.Log.Written -= OnLogMessageReceived;
        Host.Log.Written += OnLogMessageReceived;
        ElementManager.GetInstance().OnElementCreatedEvent += ValidateUpgradeButtonState;
        ValidateUpgradeButtonState(null);
        OnInfoValueChanged(false);
        Close();

        void On(string name, Action action) => Wire(panel.Find(name)!.Get<Button>()!, action);
    }

    protected override void Destroyed()
    {
        Host.Log.Written -= OnLogMessageReceived;
        ElementManager.GetInstance().OnElementCreatedEvent -= ValidateUpgradeButtonState;
        base.Destroyed();
    }

    /// <summary>An empty market isn't saved, and so can't grow.</summary>
    void ValidateUpgradeButtonState(Element? created) =>
        panel.Find("Upgrade")!.Get<Button>()!.Interactable = ElementManager.GetInstance().GetElementCount<Shelf>() > 0;

    public void Open(bool full) => Place(full ? SIZE_DELTA_EXPAND_FULL : SIZE_DELTA_EXPAND_SHORT, isOpen: true);

    public void Close() => Place(SIZE_DELTA_COLLAPSED, isOpen: false);

    void Place(float y, bool isOpen)
    {
        panel.Rect!.AnchoredPosition = new(panel.Rect.AnchoredPosition.X, y);
        overlay.Active = isOpen;
        panel.Find("Fold")!.Find("Icon")!.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, isOpen ? MathF.PI : 0);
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
        var elements = ElementManager.GetInstance();
        foreach (var element in elements.GetElements<Element>().Append(elements.CartStation).Append(elements.Compactor))
            if (element != null)
                element.IsInfoActive = element.InfoPointersEnabled = enable;
        elements.Supplier?.IsInfoActive = enable;
        elements.Advertisement?.IsInfoActive = enable;
        panel.Find("Info")!.Below<Text>()!.Value = "Info: " + (enable ? "ON" : "OFF");
    }

    // ---- the log, a line a frame ----

    void OnLogMessageReceived(LogLine line)
    {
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
        if (!logQueue.TryDequeue(out string? line))
            return;
        logHistory.Add(line);
        if (logHistory.Count > LOG_HISTORY_LENGTH)
            logHistory.RemoveAt(0);
        UpdateLog();
    }

    void ClearLog()
    {
        logHistory.Clear();
        UpdateLog();
    }

    void UpdateLog()
    {
        log.Value = logHistory.Count == 0 ? "..." : string.Join("\n\n", logHistory);
        Layout.Then(this, () => view.VerticalPosition = 0);
    }
}
