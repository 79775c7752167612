/*
 * Turns a string with inline marks into plain text and a list of the looks along it. Read walks
 * the text once and hands what lies between a '<' and the next '>' to Apply, which either adds a
 * look to the list or refuses, leaving the characters as text. Open marks lie on a stack, so they
 * have to close in reverse order.
 */
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>How letters look from a place in the text on. Size is a part of the text's font size, or absolute when fixed.</summary>
internal readonly record struct Marks(int Start, bool Bold, bool Italic, Color? Color, float Size, bool IsFixedSize)
{
    public static readonly Marks None = new(0, false, false, null, 1, false);
}

/// <summary>Reads the inline marks of string tables: b, i, color=#RRGGBB, size=24 or size=120%. What is no such mark stays text.</summary>
internal static class Markup
{
    public static string Read(string text, List<Marks> marks)
    {
        // Apply builds on the last entry, so one must exist before the first mark.
        marks.Add(Marks.None);
        if (!text.Contains('<'))
            return text;
        var plain = new StringBuilder(text.Length);
        var open = new Stack<(string Name, Marks Before)>();
        for (int i = 0; i < text.Length; i++)
        {
            int end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end < 0 || !Apply(text[(i + 1)..end], marks, open, plain))
            {
                // Only the '<' is kept and reading goes on right behind it: "a<<b>c" gives "a<c"
                // with a bold c.
                plain.Append(text[i]);
                continue;
            }
            i = end;
        }
        return plain.ToString();
    }

    static bool Apply(string mark, List<Marks> marks, Stack<(string Name, Marks Before)> open, StringBuilder plain)
    {
        var now = marks[^1];
        if (mark.StartsWith('/'))
        {
            if (!open.TryPeek(out var last) || !last.Name.Equals(mark[1..], StringComparison.OrdinalIgnoreCase))
                return false;
            open.Pop();
            // Brings back the whole look from before the opening mark, from this place in the
            // plain text on.
            marks.Add(last.Before with { Start = plain.Length });
            return true;
        }
        int equals = mark.IndexOf('=');
        string name = (equals < 0 ? mark : mark[..equals]).ToLowerInvariant(),
            value = equals < 0 ? "" : mark[(equals + 1)..].Trim('"');
        Marks? next = name switch
        {
            "b" => now with { Bold = true },
            "i" => now with { Italic = true },
            "color" when Color.TryParse(value, out var color) => now with { Color = color },
            "size" when Number(value.TrimEnd('%')) is { } size => value.EndsWith('%')
                ? now with
                {
                    Size = size / 100,
                    IsFixedSize = false,
                }
                : now with
                {
                    Size = size,
                    IsFixedSize = true,
                },
            _ => null,
        };
        if (next is not { } changed)
            return false;
        open.Push((name, now));
        // Adjoining marks share a Start: "<b><i>x" leaves three entries at 0, the last both bold
        // and italic.
        marks.Add(changed with { Start = plain.Length });
        return true;
    }

    /// <summary>
    /// The limits hold before a percentage is divided: 120% becomes 1.2, while 0 or 1000 is
    /// refused.
    /// </summary>
    static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float n) && n is > 0 and < 1000 ? n : null;
}
