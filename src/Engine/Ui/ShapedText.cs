using System.Globalization;

namespace Engine;

/// <summary>How some letters of a text look.</summary>
internal readonly record struct LetterStyle(FontFace Face, float Scale, Color? Color, bool FakeBold, bool FakeItalic);

/// <summary>Glyphs from one up to, but without, another; measures are in parts of the font size. A cut word ends in a hyphen.</summary>
internal readonly record struct TextLine(int From, int To, float Width, float Scale, bool Hyphen);

/// <summary>
/// A text turned into glyphs, once, independent of size: wrapping and fitting it are mere sums over their widths.
/// </summary>
internal sealed class ShapedText
{
    const int NEW_LINE = -1;

    /// <summary>What stands after an emoji, or between two that make up one.</summary>
    const char COLOURFUL = '\uFE0F',
        JOINED = '\u200D';

    readonly byte[]? levels;

    public string Plain { get; }
    public List<Glyph> Glyphs { get; } = [];
    public List<LetterStyle> Styles { get; } = [];

    public ShapedText(string text, FontFace face, Fonts fonts, bool markup, float fontSize)
    {
        var marks = new List<Marks>();
        if (markup)
            Plain = Markup.Read(text, marks);
        else
        {
            Plain = text;
            marks.Add(Marks.None);
        }
        levels = ReadingOrder.LevelsOf(Plain, isOurs: markup);
        for (int i = 0; i < marks.Count; i++)
        {
            int end = i + 1 < marks.Count ? marks[i + 1].Start : Plain.Length;
            if (end > marks[i].Start)
                Add(marks[i], marks[i].Start, end, face, fonts, fontSize);
        }
    }

    void Add(Marks marks, int start, int end, FontFace face, Fonts fonts, float fontSize)
    {
        var bold = marks.Bold ? fonts.BoldOf(face) : null;
        float scale = marks.IsFixedSize ? marks.Size / fontSize : marks.Size;
        var style = new LetterStyle(bold ?? face, scale, marks.Color, marks.Bold && bold == null, marks.Italic);
        int from = start;
        var used = style.Face;
        for (int i = start; i < end; )
        {
            if (Plain[i] == '\n')
            {
                Flush(i);
                Glyphs.Add(new() { Char = i, Style = NEW_LINE });
                from = ++i;
                continue;
            }
            int letter =
                char.IsSurrogatePair(Plain, i) ? char.ConvertToUtf32(Plain, i)
                : char.IsSurrogate(Plain[i]) ? 0xFFFD
                : Plain[i];
            // What joins or varies emoji belongs to the one before it.
            var wanted =
                letter is JOINED or COLOURFUL ? used
                : style.Face.Has(letter) || IsInvisible(letter) ? style.Face
                : fonts.Substitute(letter, isEmoji: i + 1 < end && Plain[i + 1] == COLOURFUL) ?? style.Face;
            if (wanted != used || (i > from && LevelOf(i) != LevelOf(from)))
            {
                Flush(i);
                (from, used) = (i, wanted);
            }
            i += letter > 0xFFFF ? 2 : 1;
        }
        Flush(end);

        void Flush(int to)
        {
            if (to <= from)
                return;
            var own = style with { Face = used };
            int index = Styles.IndexOf(own);
            if (index < 0)
            {
                index = Styles.Count;
                Styles.Add(own);
            }
            used.Shape(Plain, from, to - from, index, scale, Glyphs, IsLeftward(from));
        }
    }

    byte LevelOf(int character) => levels?[character] ?? 0;

    /// <summary>Whether a character stands at the left of the one before it.</summary>
    public bool IsLeftward(int character) => LevelOf(character) % 2 == 1;

    /// <summary>Where the left edges of a line's glyphs are, in parts of the font size.</summary>
    public float[] PlacesIn(TextLine line)
    {
        int[] order = [.. Enumerable.Range(line.From, line.To - line.From)];
        float at = 0;
        if (levels != null)
        {
            ReadingOrder.Arrange(order, i => LevelOf(Glyphs[i].Char));
            // Blanks at the end of a line have no width, also if that is at its left.
            if (order.Length > 0 && IsLeftward(Glyphs[line.To - 1].Char))
                at = line.Width - order.Sum(i => Glyphs[i].Advance);
        }
        float[] places = new float[order.Length];
        foreach (int i in order)
        {
            places[i - line.From] = at;
            at += Glyphs[i].Advance;
        }
        return places;
    }

    static bool IsInvisible(int letter) =>
        letter is < 32 or 0xAD or 0x200B or 0x200D or 0xFEFF or 0xFE0F
        || (letter < 0x10000 && char.GetUnicodeCategory((char)letter) is UnicodeCategory.SpaceSeparator or UnicodeCategory.Format);

    /// <summary>Breaks into lines of a width. Words that are longer are cut; the answer tells whether one was.</summary>
    public bool Break(float width, List<TextLine> lines)
    {
        lines.Clear();
        bool cut = false;
        int from = 0,
            breakAt = -1;
        float at = 0,
            ink = 0,
            breakInk = 0;
        for (int i = 0; i < Glyphs.Count; i++)
        {
            var glyph = Glyphs[i];
            if (glyph.Style == NEW_LINE)
            {
                End(i, ink);
                from++;
                continue;
            }
            bool space = IsSpace(Plain[glyph.Char]);
            while (!space && i > from && at + glyph.Advance > width + 0.001f)
            {
                if (breakAt > from)
                    End(breakAt, breakInk);
                else
                {
                    cut = true;
                    if (!Cut(i))
                        break;
                }
                for (int k = from; k < i; k++)
                {
                    at += Glyphs[k].Advance;
                    if (!IsSpace(Plain[Glyphs[k].Char]))
                        ink = at;
                }
            }
            at += glyph.Advance;
            if (!space)
                ink = at;
            if (i + 1 < Glyphs.Count && MayBreakBetween(glyph.Char, Glyphs[i + 1].Char))
                (breakAt, breakInk) = (i + 1, ink);
        }
        End(Glyphs.Count, ink);
        return cut;

        void End(int to, float lineWidth, bool hyphen = false)
        {
            float scale = 0;
            for (int k = from; k < to; k++)
                scale = Math.Max(scale, Styles[Glyphs[k].Style].Scale);
            lines.Add(new(from, to, lineWidth, scale > 0 ? scale : 1, hyphen));
            (at, ink, breakAt, from) = (0, 0, -1, to);
        }

        // Ends the line before the glyph, or earlier to find room for a hyphen; never between a letter and its accent.
        bool Cut(int before)
        {
            float left = at;
            for (int to = before; to > from; left -= Glyphs[--to].Advance)
            {
                var (last, next) = (Glyphs[to - 1], Glyphs[to]);
                if (last.Char == next.Char)
                    continue;
                bool hyphen = char.IsLetter(Plain[last.Char]) && char.IsLetter(Plain[next.Char]) && !IsLeftward(last.Char);
                float more = hyphen ? HyphenOf(last.Style) : 0;
                if (left + more > width && to - 1 > from)
                    continue;
                End(to, left + more, hyphen);
                return true;
            }
            return false;
        }
    }

    public float HyphenOf(int style) => Styles[style].Face.Hyphen.Advance * Styles[style].Scale;

    static bool IsSpace(char c) => c is ' ' or '\t' or '\u200B' or '\u2009' or '\u3000';

    bool MayBreakBetween(int a, int b)
    {
        char before = Plain[a],
            after = Plain[b];
        // Marks that end a thought never open a line, even after a space.
        if (IsSpace(after) || after is '…' or '!' or '?' or ':' or ';' or '%' or '€' or '»')
            return false;
        if (IsSpace(before))
            return true;
        return before is '-' or '–' or '—' or '/' && a > 0 && char.IsLetter(Plain[a - 1]) && char.IsLetter(after);
    }
}
