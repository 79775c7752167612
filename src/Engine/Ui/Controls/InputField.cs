using System.Globalization;
using System.Numerics;
using System.Text;

namespace Engine;

public enum InputContent
{
    Text,
    Integer,
    Password,
}

/// <summary>A line that the player writes in. Editing ends with Return and when something else is chosen.</summary>
public sealed partial class InputField : Control, ISelect, IDeselect, ITyping, IDrag, IDragChoice
{
    string text = "";

    /// <summary>Shown where it will be written.</summary>
    string composed = "";
    int caret;
    int anchor;
    bool isEditing;
    bool isSuggested;
    string textBefore = "";

    /// <summary>The text changed: by typing, or by code to something else than it was.</summary>
    public event Action<string>? Changed;

    public event Action<string>? EditEnded;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Changed = EditEnded = null;

    public string Text
    {
        get => text;
        set => Set(value, raise: true);
    }

    /// <summary>Writes without telling anybody.</summary>
    public void SetSilently(string to) => Set(to, raise: false);

    /// <summary>Writes what the player may want to replace: it is marked until they have typed or pressed into it twice.</summary>
    public void Suggest(string suggestion)
    {
        Text = suggestion;
        isSuggested = true;
        if (isEditing)
            SelectAll();
    }

    public InputContent Content { get; set; }

    /// <summary>Most letters that can be typed; 0 for any number.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Shows what is written; by default the first text below that isn't the placeholder.</summary>
    public Text? Label
    {
        get => field.Alive() ?? (field = AllBelow<Text>(inactive: true).Find(t => t != Placeholder));
        set;
    }

    /// <summary>Shown as long as nothing is written.</summary>
    public Text? Placeholder
    {
        get => field.Alive();
        set
        {
            field = value;
            if (Object != null)
                Show();
        }
    }

    public override ControlState State => isEditing ? ControlState.Selected : base.State;

    public override bool TakesTab => true;
    public override PointerShape ShapeOver => IsUsable ? PointerShape.Text : PointerShape.Arrow;

    protected internal override void Started()
    {
        if (Label is { } label)
            label.Object.Parent?.GetOrAdd<Clip>();
        Show();
    }

    void Set(string? to, bool raise)
    {
        to ??= "";
        if (to == text)
            return;
        text = to;
        caret = anchor = isEditing ? Math.Min(caret, text.Length) : text.Length;
        if (Object == null)
            return;
        Show();
        if (raise)
            Changed?.Invoke(text);
    }

    // ---- the focus ----

    /// <summary>Takes the keyboard, with the caret at the end.</summary>
    public void Activate() => Host.Pointer.Select(Object);

    public void Deactivate()
    {
        if (Host.Pointer.Selected == Object)
            Host.Pointer.Select(null);
    }

    public void OnSelect()
    {
        if (!IsUsable)
            return;
        isEditing = true;
        textBefore = text;
        undo.Clear();
        Choose(isSuggested ? 0 : text.Length, text.Length);
    }

    public void OnDeselect()
    {
        if (!isEditing)
            return;
        // Whoever leaves the field wants the word as it is.
        if (IsComposing)
            OnText(composed);
        isEditing = false;
        Show();
        EditEnded?.Invoke(text);
    }

    protected internal override void Deactivated()
    {
        base.Deactivated();
        if (!IsDestroyed)
            OnDeselect();
    }

    // ---- the mouse ----

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!isEditing || IsComposing || Label is not { } label)
            return;
        if (isSuggested)
        {
            isSuggested = false;
            SelectAll();
            return;
        }
        int at = label.IndexAt(e.PositionIn(label.Object));
        Move(at, keepAnchor: Host.Keyboard.Shift);
        if (e.Presses == 2)
            Choose(WordEnd(at, -1), WordEnd(at, 1));
        else if (e.Presses > 2)
            Choose(0, text.Length);
    }

    /// <summary>Along the line a drag marks letters; across it scrolls the list that holds the field.</summary>
    public bool WantsDrag(PointerEvent e) => MathF.Abs(e.Total.X) >= MathF.Abs(e.Total.Y);

    public void OnDrag(PointerEvent e)
    {
        if (isEditing && !IsComposing && Label is { } label)
            Move(label.IndexAt(e.PositionIn(label.Object)), keepAnchor: true);
    }

    // ---- letters ----

    public void OnText(string typed)
    {
        composed = "";
        if (!isEditing || !IsUsable)
            return;
        Remember(isTyping: true);
        Insert(typed);
    }

    public bool IsComposing => composed != "";

    public void OnComposed(string word)
    {
        if (!isEditing || !IsUsable)
            return;
        composed = word;
        Show();
    }

    void Insert(string typed)
    {
        var (from, to) = Marked;
        string rest = text[..from] + text[to..];
        int room = CharacterLimit > 0 ? CharacterLimit - LengthOf(rest) : int.MaxValue;
        string added = "";
        // A clipboard may hold halves of letters.
        string whole = string.Concat(typed.EnumerateRunes().Where(static r => r != Rune.ReplacementChar)).Normalize();
        var letters = StringInfo.GetTextElementEnumerator(whole);
        while (letters.MoveNext() && room > 0)
        {
            string letter = letters.GetTextElement();
            if (char.IsControl(letter[0]) || !Takes(letter, from + added.Length, rest))
                continue;
            added += letter;
            room--;
        }
        if (added.Length > 0 || from != to)
            Write(text[..from] + added + text[to..], from + added.Length);
    }

    bool Takes(string letter, int at, string rest) =>
        Content != InputContent.Integer || char.IsAsciiDigit(letter[0]) || (letter == "-" && at == 0 && !rest.StartsWith('-'));

    static int LengthOf(string text) => new StringInfo(text).LengthInTextElements;

    void Write(string to, int at)
    {
        caret = anchor = at;
        isSuggested = false;
        if (to == text)
        {
            Show();
            return;
        }
        text = to;
        Show();
        Changed?.Invoke(text);
    }

    void Erase(int to)
    {
        var (from, end) = Marked;
        if (from == end)
            (from, end) = (Math.Min(caret, to), Math.Max(caret, to));
        if (from == end)
            return;
        Remember(isTyping: false);
        Write(text[..from] + text[end..], from);
    }
}
