using System.Globalization;

namespace Engine;

// Caret, selection, clipboard and undo.
public sealed partial class InputField
{
    readonly Stack<(string Text, int Caret)> undo = new();
    bool wasTyping;

    (int From, int To) Marked => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    /// <summary>The part of the text that is marked.</summary>
    public string Selection => text[Marked.From..Marked.To];

    /// <summary>Writes on behind the last letter.</summary>
    public void MoveToEnd() => Choose(text.Length, text.Length);

    public void SelectAll() => Choose(0, text.Length);

    void Choose(int from, int to)
    {
        anchor = from;
        Move(to, keepAnchor: true);
    }

    void Move(int to, bool keepAnchor)
    {
        caret = Math.Clamp(to, 0, text.Length);
        if (!keepAnchor)
            anchor = caret;
        wasTyping = false;
        Show();
    }

    public void OnKey(Key key)
    {
        if (!isEditing || !IsUsable)
            return;
        var keys = Host.Keyboard;
        if (keys.Command && Command(key))
            return;
        // With a Mac's option key, else with Control, the caret runs over words.
        bool words = OperatingSystem.IsMacOS() ? keys.IsHeld(Key.LeftAlt) || keys.IsHeld(Key.RightAlt) : keys.Command;
        int back = words ? WordEnd(caret, -1) : Next(caret, -1),
            on = words ? WordEnd(caret, 1) : Next(caret, 1);
        var (from, to) = Marked;
        bool dropsMarks = from != to && !keys.Shift && !words;
        switch (key)
        {
            case Key.Left:
                Move(dropsMarks ? from : back, keys.Shift);
                break;
            case Key.Right:
                Move(dropsMarks ? to : on, keys.Shift);
                break;
            case Key.Home or Key.Up:
                Move(0, keys.Shift);
                break;
            case Key.End or Key.Down:
                Move(text.Length, keys.Shift);
                break;
            case Key.Backspace:
                Erase(back);
                break;
            case Key.Delete:
                Erase(on);
                break;
            case Key.Return or Key.PadEnter:
                Deactivate();
                break;
            case Key.Escape:
                // It takes back what was written, and nothing else. With nothing written it closes the menu around the field.
                if (text != textBefore)
                    keys.Use(Key.Escape);
                Write(textBefore, textBefore.Length);
                Deactivate();
                break;
        }
    }

    bool Command(Key key)
    {
        switch (key)
        {
            case Key.A:
                SelectAll();
                return true;
            case Key.C or Key.X:
                // Nobody shall read a password out of the clipboard.
                if (Selection == "" || Content == InputContent.Password)
                    return true;
                Host.Clipboard.Text = Selection;
                if (key == Key.X)
                    Erase(caret);
                return true;
            case Key.V:
                Remember(isTyping: false);
                Insert(Host.Clipboard.Text.ReplaceLineEndings(" "));
                return true;
            case Key.Z:
                if (undo.TryPop(out var before))
                    Write(before.Text, before.Caret);
                wasTyping = false;
                return true;
            default:
                return false;
        }
    }

    /// <summary>Keeps what is written now, once for all letters typed in a row.</summary>
    void Remember(bool isTyping)
    {
        if (!isTyping || !wasTyping || caret != anchor)
            undo.Push((text, caret));
        wasTyping = isTyping;
    }

    /// <summary>One letter on or back, whatever number of characters it is made of.</summary>
    int Next(int from, int way)
    {
        int[] starts = [.. StringInfo.ParseCombiningCharacters(text), text.Length];
        return way > 0
            ? Array.Find(starts, s => s > from) is > 0 and var next
                ? next
                : text.Length
            : Array.FindLast(starts, s => s < from);
    }

    int WordEnd(int from, int way)
    {
        int at = from;
        while (At(at) is { } c && !char.IsLetterOrDigit(c))
            at += way;
        while (At(at) is { } c && char.IsLetterOrDigit(c))
            at += way;
        return at;

        char? At(int i) => (way > 0 ? i : i - 1) is var k && k >= 0 && k < text.Length ? text[k] : null;
    }
}
