/*
 * Takes typed commands and hands them to the listeners of OnInputEndEvent; it carries out none
 * itself. Key events open the line, complete it from the cheat names or walk through the history,
 * while the field's own events report edits and their end. The end of an edit only notes a time,
 * and EachFrame closes the line once that time has passed.
 */
namespace Varoland;

/// <summary>A line for commands: Return opens and sends it, Tab completes, the arrows bring back what was written before.</summary>
public sealed partial class UIConsole : UIComponent
{
    public delegate void OnInputListener(string text);

    /// <summary>
    /// Index 0 stays the empty line and finished lines go in at 1, so the newest comes first.
    /// </summary>
    readonly List<string> history = [""];
    string[] suggestions = [];
    InputField input = null!;
    int historyItem;
    int suggestionItem = -1;
    /// <summary>
    /// What stood in the line at the first Tab; empty means that the next Tab searches anew.
    /// </summary>
    string prefix = "";
    double closesAt = double.PositiveInfinity;

    public Event<OnInputListener> OnInputChangedEvent { get; } = new();
    public Event<OnInputListener> OnInputEndEvent { get; } = new();

    public string Text
    {
        get => input.Text;
        set => input.Text = value;
    }

    static readonly string[] CheatKeywords =
    [
        .. Enum.GetNames<Cheat>().Select(static c => c.ToLowerInvariant() + " "),
        .. Enum.GetValues<Cheat>().SelectMany(static c => c.GetKeywords().Select(k => $"{c.ToString().ToLowerInvariant()} {k}")),
    ];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        // Cleared first, so that another Init doesn't leave the field's handlers attached twice.
        input.ClearListeners();
        input.Changed += OnValueChanged;
        input.EditEnded += OnEndEdit;
        KeyboardManager.GetInstance().OnKeyEvent.Listen(this, OnKeyEvent);
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        Clear();
        input.Activate();
    }

    public void Clear()
    {
        input.SetSilently("");
        (historyItem, prefix) = (0, "");
    }

    void OnValueChanged(string text)
    {
        // A text equal to the current suggestion counts as Tab's own, so the next Tab moves on to
        // the next match. Other text ends that round. At index -1 the lookup gives null, which
        // differs from every text.
        if (suggestions.ElementAtOrDefault(suggestionItem) != text)
            prefix = "";
        OnInputChangedEvent.Tell(l => l(text));
    }

    // Only Return sends: a line that loses the focus is not finished, but can be brought back.
    void OnEndEdit(string text)
    {
        if (!IsActive)
            return;
        text = text.Trim();
        // A blank line isn't kept, yet Return still sends it as an empty string.
        if (text.Length > 0)
            history.Insert(1, text);
        if (Host.Keyboard.WasPressed(Key.Return))
            OnInputEndEvent.Tell(l => l(text));
        Clear();
        closesAt = Time.RealNow;
    }

    /// <summary>A frame later nobody takes the key that closed it for another command.</summary>
    protected override void EachFrame()
    {
        // Equality waits too, so the line stays open at the very time noted; infinity means that
        // no closing is due.
        if (closesAt >= Time.RealNow)
            return;
        closesAt = double.PositiveInfinity;
        IsActive = false;
    }

    /// <summary>A dialog has an answer of its own for Return.</summary>
    static bool HasAnswer => TheDialogs.Shown.Any(static d => d.Below<MainButton>() != null);

    void OnKeyEvent(Key key, KeyEvent e)
    {
        if (e != KeyEvent.DOWN)
            return;
        switch (key)
        {
            // Confirm comes last, so it is called only while the line is closed and no dialog has
            // a main button.
            case Key.Return when !IsActive && !HasAnswer && !TheDialogs.Confirm(true):
                IsActive = true;
                Object.MoveToFront();
                break;
            case Key.Tab when IsActive:
                Complete();
                break;
            case Key.Up or Key.Down when IsActive:
                // With two lines kept, Up goes from 0 to 1 (newest) to 2 (oldest) and stays there;
                // Down leads back to the empty line at 0.
                historyItem = Math.Clamp(historyItem + (key == Key.Up ? 1 : -1), 0, history.Count - 1);
                Text = history[historyItem];
                input.MoveToEnd();
                break;
        }
    }

    void Complete()
    {
        if (prefix == "")
        {
            (prefix, suggestionItem) = (Text.ToLowerInvariant(), -1);
            suggestions = prefix == "" ? [] : [.. CheatKeywords.Where(k => k.StartsWith(prefix, StringComparison.OrdinalIgnoreCase))];
        }
        if (suggestions.Length == 0)
            return;
        // The first Tab turns -1 into 0; with three matches the order is 0, 1, 2 and 0 again.
        suggestionItem = (suggestionItem + 1) % suggestions.Length;
        Text = suggestions[suggestionItem];
        input.Activate();
        input.MoveToEnd();
    }
}
