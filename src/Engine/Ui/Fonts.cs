using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>The fonts of a host, by the names that the game gives them. The first one is the default.</summary>
public sealed class Fonts : IDisposable
{
    const int FIRST_EMOJI = 0x1F000;

    /// <summary>Words in the names of fonts that can stand in.</summary>
    const string SANS = "Sans",
        EMOJI = "Emoji";

    readonly Dictionary<string, FontFace> byName = new(StringComparer.OrdinalIgnoreCase);
    readonly List<FontFace> inOrder = [];
    readonly Dictionary<(int Letter, bool IsEmoji), FontFace?> substitutes = [];
    readonly List<FontFace> ofSystem = [];
    readonly Dictionary<string, List<SKTypeface>> installed = [];
    FontFace? none;

    /// <summary>Registers a font file. Texts that mark words as bold take the font named there.</summary>
    public void Add(string name, string file, string? bold = null) => Add(name, SKTypeface.FromFile(file), bold);

    public static bool CanOpen(string file)
    {
        using var type = SKTypeface.FromFile(file);
        return type is { GlyphCount: > 0 };
    }

    void Add(string name, SKTypeface? type, string? bold)
    {
        if (type == null)
        {
            Host.Current.Log.Once($"Font not readable: {name}");
            return;
        }
        var face = new FontFace(type) { BoldName = bold };
        byName[name] = face;
        inOrder.Add(face);
    }

    internal FontFace Find(string name)
    {
        if (name.Length > 0)
        {
            if (byName.TryGetValue(name, out var face))
                return face;
            Host.Current.Log.Once($"Font not found: {name}");
        }
        return inOrder.Count > 0 ? inOrder[0] : none ??= new(SKTypeface.Default);
    }

    /// <summary>The letters of a text for which another font must stand in; none if there is no such font.</summary>
    public string LettersMissing(string name, string text) =>
        byName.TryGetValue(name, out var face)
            ? string.Concat(text.Distinct().Where(c => !char.IsWhiteSpace(c) && !char.IsControl(c) && !face.Has(c)).Order())
            : "";

    /// <summary>
    /// The shape of a line, for pictures: one unit high, y downwards, along its baseline from 0. What no font has as a shape is left out, as
    /// most emoji are.
    /// </summary>
    public SKPath Outline(string text, string font)
    {
        var wanted = Find(font);
        var letters = text.EnumerateRunes()
            .Where(r => Rune.IsWhiteSpace(r) || (wanted.Has(r.Value) ? wanted : Substitute(r.Value))?.Draws(r.Value) == true);
        string writable = string.Join(' ', string.Concat(letters).Split(' ', StringSplitOptions.RemoveEmptyEntries));
        var shaped = new ShapedText(writable, wanted, this, markup: false, fontSize: 1);
        float[] lefts = shaped.PlacesIn(new(0, shaped.Glyphs.Count, shaped.Glyphs.Sum(static g => g.Advance), 1, Hyphen: false));
        const float unit = 1 / FontFace.LETTER_SIZE;
        using var outline = new SKPathBuilder();
        foreach (var (glyph, left) in shaped.Glyphs.Zip(lefts))
            if (shaped.Styles[glyph.Style].Face.OutlineOf(glyph.Id) is { } letter)
                outline.AddPath(letter, new SKMatrix(unit, 0, left + glyph.X, 0, unit, -glyph.Y, 0, 0, 1));
        return outline.Detach();
    }

    internal FontFace? BoldOf(FontFace face) => face.BoldName is { } name ? byName.GetValueOrDefault(name) : null;

    /// <summary>A face that has a letter which the wanted one lacks: another registered one, else one of the system.</summary>
    /// <param name="isEmoji">Somebody wants it in colour. The higher ones are never meant otherwise.</param>
    internal FontFace? Substitute(int letter, bool isEmoji = false)
    {
        isEmoji |= letter >= FIRST_EMOJI;
        if (substitutes.TryGetValue((letter, isEmoji), out var found))
            return found;
        found = inOrder.Find(f => f.Has(letter));
        if (found == null && FindInSystem(letter, isEmoji) is { } type)
        {
            found = ofSystem.Find(f => f.Type == type);
            if (found == null)
                ofSystem.Add(found = new(type));
        }
        if (found == null)
            Host.Current.Log.Once($"No font has the letter {char.ConvertFromUtf32(letter)} (U+{letter:X4})");
        return substitutes[(letter, isEmoji)] = found;
    }

    SKTypeface? FindInSystem(int letter, bool isEmoji)
    {
        if (!OperatingSystem.IsLinux())
            return SKFontManager.Default.MatchCharacter(letter);
        // Skia's build for Linux knows no installed fonts. Many plain ones have emoji, too, but without colour.
        string[] kinds = isEmoji ? [EMOJI, SANS] : [SANS, EMOJI];
        return kinds.Select(kind => Installed(kind).Find(Has)).FirstOrDefault(static type => type != null);

        bool Has(SKTypeface type)
        {
            using var letters = new SKFont(type);
            return letters.ContainsGlyph(letter);
        }
    }

    List<SKTypeface> Installed(string kind) =>
        installed.TryGetValue(kind, out var known) ? known : installed[kind] = [.. FindInstalled(kind)];

    static IEnumerable<SKTypeface> FindInstalled(string kind)
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        foreach (string folder in new[] { Path.Combine(home, ".local/share/fonts"), "/usr/share/fonts", "/usr/local/share/fonts" })
        {
            if (!Directory.Exists(folder))
                continue;
            var everywhere = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
            foreach (string file in Directory.EnumerateFiles(folder, "*.?t?", everywhere).Where(IsPlain).Order(StringComparer.Ordinal))
                if (SKTypeface.FromFile(file) is { } type)
                    yield return type;
        }

        bool IsPlain(string file)
        {
            string name = Path.GetFileNameWithoutExtension(file);
            return name.Contains(kind, StringComparison.OrdinalIgnoreCase)
                && !Others.Any(o => name.Contains(o, StringComparison.OrdinalIgnoreCase));
        }
    }

    static readonly string[] Others = ["Mono", "Oblique", "Italic", "Condensed", "Light", "Thin", "Medium", "Black"];

    public void Dispose()
    {
        foreach (var face in inOrder.Concat(ofSystem))
            face.Dispose();
        none?.Dispose();
    }
}

/// <summary>A glyph as the font places it, in parts of the font size. Char is the text's character it stands for.</summary>
internal struct Glyph
{
    public ushort Id;
    public int Char;
    public int Style;
    public float Advance;
    public float X;
    public float Y;
}

/// <summary>A font file, able to shape text.</summary>
internal sealed class FontFace : IDisposable
{
    /// <summary>Of outlines and measures.</summary>
    public const float LETTER_SIZE = 100;

    readonly Face face;
    readonly Font font;
    readonly Buffer buffer = new();
    readonly SKFont letters;
    readonly float perUnit;

    public FontFace(SKTypeface type)
    {
        Type = type;
        using var stream = type.OpenStream(out int index);
        using var blob = stream.ToHarfBuzzBlob();
        face = new Face(blob, index) { UnitsPerEm = type.UnitsPerEm };
        font = new Font(face);
        font.SetScale(type.UnitsPerEm, type.UnitsPerEm);
        font.SetFunctionsOpenType();
        perUnit = 1f / type.UnitsPerEm;
        letters = new SKFont(type, LETTER_SIZE) { Hinting = SKFontHinting.None };
        var hyphen = new List<Glyph>();
        Shape("-", 0, 1, 0, 1, hyphen);
        Hyphen = hyphen[0];
        CapHeight = letters.Metrics.CapHeight is > 0 and var cap ? cap / LETTER_SIZE : 0.72f;
    }

    public SKTypeface Type { get; }
    public string? BoldName { get; init; }

    /// <summary>Height of a capital letter as a part of the font size.</summary>
    public float CapHeight { get; }

    public Glyph Hyphen { get; }

    public bool Has(int letter) => letters.ContainsGlyph(letter);

    /// <summary>Whether a letter is a shape, and no small picture.</summary>
    public bool Draws(int letter) => OutlineOf(letters.GetGlyph(letter)) is { IsEmpty: false };

    public SKPath? OutlineOf(ushort glyph) => letters.GetGlyphPath(glyph);

    /// <summary>
    /// Shapes a part of a text, with kerning, and appends its glyphs. Fonts from East Asia draw … in the middle of the line, so it is set as
    /// three full stops.
    /// </summary>
    /// <param name="isLeftward">Read from right to left. Its glyphs come in the order of the text all the same.</param>
    public void Shape(string text, int start, int length, int style, float scale, List<Glyph> glyphs, bool isLeftward = false)
    {
        buffer.ClearContents();
        int from = start,
            end = start + length;
        for (int i = start; i <= end; i++)
        {
            if (i < end && text[i] != '…')
                continue;
            buffer.AddUtf16(text.AsSpan(), from, i - from);
            for (int dot = 0; i < end && dot < 3; dot++)
                buffer.Add('.', (uint)i);
            from = i + 1;
        }
        buffer.GuessSegmentProperties();
        buffer.Direction = isLeftward ? Direction.RightToLeft : Direction.LeftToRight;
        font.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        float k = perUnit * scale;
        int first = glyphs.Count;
        for (int i = 0; i < infos.Length; i++)
            glyphs.Add(
                new()
                {
                    Id = (ushort)infos[i].Codepoint,
                    Char = (int)infos[i].Cluster,
                    Style = style,
                    Advance = places[i].XAdvance * k,
                    X = places[i].XOffset * k,
                    Y = places[i].YOffset * k,
                }
            );
        if (isLeftward)
            glyphs.Reverse(first, glyphs.Count - first);
    }

    public void Dispose()
    {
        buffer.Dispose();
        letters.Dispose();
        font.Dispose();
        face.Dispose();
        Type.Dispose();
    }
}
