namespace Engine;

public sealed partial class Host
{
    readonly Queue<WindowEvent> heard = new();
    readonly List<WindowEvent> ofHands = [];

    /// <summary>What the player points at and presses.</summary>
    public Pointer Pointer => field ??= new(this);

    public Keyboard Keyboard => field ??= new(this);

    /// <summary>Plays by itself: clicks, drags and types like a player.</summary>
    public Hand Hand => field ??= new(this);

    /// <summary>The system's clipboard, if there is a window.</summary>
    public IClipboard Clipboard { get; set; } = new OwnClipboard();

    public Physics Physics { get; } = new();

    /// <summary>Takes what the window tells; the next frame acts on it.</summary>
    public void Receive(WindowEvent e) => heard.Enqueue(e);

    bool hasFocus = true;
    bool isLeftAlone;
    double lastHeardAt;

    void ReadWindow()
    {
        bool hasHeard = heard.Count > 0;
        HearEvents();
        if (hasHeard)
            lastHeardAt = Clock.RealNow;
        // A player who gives no input for so long isn't playing any more.
        bool isAlone = hasFocus && !Options.RunUnfocused && Clock.RealNow - lastHeardAt > Options.LeftAloneAfter;
        if (isAlone == isLeftAlone)
            return;
        isLeftAlone = isAlone;
        if (hasFocus)
            SetFocused(!isAlone);
    }

    void HearEvents()
    {
        while (heard.TryDequeue(out var e))
            switch (e)
            {
                case WindowEvent.FocusChanged focus:
                    hasFocus = focus.HasFocus;
                    if (!focus.HasFocus)
                        ofHands.Add(e);
                    if (!Options.RunUnfocused)
                        SetFocused(focus.HasFocus);
                    break;
                case WindowEvent.MinimizedChanged size:
                    if (!Options.RunUnfocused)
                        SetPaused(size.IsMinimized);
                    break;
                case WindowEvent.FileDropped file:
                    foreach (var taker in FindAll<IFileDrop>())
                        Guard(taker, () => taker.OnFileDropped(file.Path));
                    break;
                case WindowEvent.CloseAsked:
                    Quit("the window was closed");
                    break;
                default:
                    ofHands.Add(e);
                    break;
            }
    }

    /// <summary>Brings presses, movements and keys to the objects, in the order in which they happened.</summary>
    void DispatchInput()
    {
        Keyboard.BeginFrame();
        foreach (var e in ofHands)
        {
            Keyboard.Take(e);
            Pointer.Take(e);
        }
        ofHands.Clear();
        Pointer.EndFrame();
        Keyboard.EndFrame();
    }
}
