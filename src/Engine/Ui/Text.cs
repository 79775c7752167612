using System.Numerics;
using SkiaSharp;

namespace Engine;

[Flags]
public enum TextAlign
{
    Left = 0,
    Center = 1,
    Right = 2,
    Top = Left,
    Middle = 4,
    Bottom = 8,
}

/// <summary>Writes a text into its rectangle.</summary>
public class Text : Graphic
{
    /// <summary>Height of a line as a part of the font size.</summary>
    const float LINE_HEIGHT = 1.25f;

    const float SHRINK_BEFORE_BREAK = 0.8f;

    readonly List<TextLine> lines = [];
    ShapedText? shaped;
    Vector2? laidFor;
    float size;
    float fitting;

    public string Value
    {
        get;
        set => Change(ref field, value ?? "");
    } = "";

    /// <summary>Name of a font that the game registered.</summary>
    public string Font
    {
        get;
        set => Change(ref field, value);
    } = "";

    public float FontSize
    {
        get;
        set => Change(ref field, value);
    } = 20;

    /// <summary>
    /// Shrinks the text until it fits, down to <see cref="MinSize"/>; <see cref="FontSize"/> is then the largest size. What is still
    /// too long breaks, within words if it must, and at last shrinks further: it is never cut off.
    /// </summary>
    public bool AutoSize
    {
        get;
        set => Change(ref field, value);
    }

    public float MinSize
    {
        get;
        set => Change(ref field, value);
    } = 10;
    public TextAlign Align
    {
        get;
        set => Change(ref field, value);
    } = TextAlign.Center | TextAlign.Middle;
    public bool Wrap
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>A sentence goes on in the next line before it shrinks, so that neighbours are equally large. A name or a title doesn't.</summary>
    public bool IsSentence
    {
        get;
        set => Change(ref field, value);
    }
    public Color OutlineColor
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Width of the edge around the letters, as a part of the font size.</summary>
    public float Outline
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>On something that can't be used: what has an edge is written in this colour, and without one.</summary>
    internal Color? RestingColor
    {
        get;
        set
        {
            if (Replace(ref field, value))
                LookChanged();
        }
    }

    /// <summary>Reads the inline marks of string tables; off for texts that others wrote.</summary>
    public bool Markup
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The size at which it has room.</summary>
    internal float FittingSize
    {
        get
        {
            LayOut();
            return fitting;
        }
    }

    /// <summary>It is written no larger, whatever room it has.</summary>
    internal float MostSize
    {
        get;
        set
        {
            if (!Replace(ref field, value))
                return;
            laidFor = null;
            LookChanged();
        }
    } = float.MaxValue;

    /// <summary>The size at which it is written, after fitting.</summary>
    public float UsedSize
    {
        get
        {
            LayOut();
            return size;
        }
    }

    public int LineCount
    {
        get
        {
            LayOut();
            return lines.Count;
        }
    }

    /// <summary>A word was too long for its line, so that it goes on in the next.</summary>
    public bool BreaksWord
    {
        get
        {
            LayOut();
            return lines.Exists(static l => l.Hyphen);
        }
    }

    /// <summary>The text without its marks.</summary>
    public string Plain => Shaped.Plain;

    /// <summary>Width on one line, or of its longest written line.</summary>
    public override float WantedWidth
    {
        get
        {
            var measured = new List<TextLine>();
            Shaped.Break(float.MaxValue, measured);
            return MathF.Ceiling(measured.Max(l => l.Width) * FontSize + 2 * Outline * FontSize);
        }
    }

    public override float WantedHeight
    {
        get
        {
            var measured = new List<TextLine>();
            Shaped.Break(Wrap && Object.Rect is { } rect ? rect.Width / FontSize : float.MaxValue, measured);
            return MathF.Ceiling(HeightOf(measured) * FontSize);
        }
    }

    void Change<T>(ref T field, T value)
    {
        if (!Replace(ref field, value))
            return;
        shaped = null;
        laidFor = null;
        SizeChanged();
    }

    ShapedText Shaped => shaped ??= new(Value, Host.Fonts.Find(Font), Host.Fonts, Markup, FontSize);

    // ---- fitting ----

    void LayOut()
    {
        var room = Object.Rect?.Size ?? Vector2.Zero;
        if (shaped != null && laidFor == room)
            return;
        laidFor = room;
        Fit(room);
        fitting = size;
        if (size <= MostSize)
            return;
        size = MostSize;
        Shaped.Break(Wrap ? room.X / size - 2 * Outline : float.MaxValue, lines);
    }

    void Fit(Vector2 room)
    {
        size = FontSize;
        if (!AutoSize)
        {
            Shaped.Break(Wrap ? room.X / size : float.MaxValue, lines);
            return;
        }
        float smallest = Math.Min(MinSize, FontSize);
        if (IsSentence && Wrap && Fits(size, room, wrap: true, mayCut: false))
            return;
        // A line that is a little too long shrinks; only a longer one breaks.
        if (Largest(Math.Max(smallest, FontSize * SHRINK_BEFORE_BREAK), FontSize, room, wrap: false, mayCut: false))
            return;
        if (!Wrap && Largest(smallest, FontSize, room, wrap: false, mayCut: false))
            return;
        if (Largest(smallest, FontSize, room, wrap: true, mayCut: false))
            return;
        if (!Largest(1, smallest, room, wrap: true, mayCut: true))
            Fits(size = 1, room, wrap: true, mayCut: true);
    }

    /// <summary>Finds the largest size between two that fits; nothing when even the smallest is too large.</summary>
    bool Largest(float low, float high, Vector2 room, bool wrap, bool mayCut)
    {
        if (Fits(size = high, room, wrap, mayCut))
            return true;
        if (!Fits(low, room, wrap, mayCut))
            return false;
        while (high - low > 0.25f)
        {
            float middle = (low + high) / 2;
            if (Fits(middle, room, wrap, mayCut))
                low = middle;
            else
                high = middle;
        }
        size = low;
        return Fits(low, room, wrap, mayCut);
    }

    /// <summary>Breaks the text at a size and tells whether it then lies within the room.</summary>
    bool Fits(float at, Vector2 room, bool wrap, bool mayCut)
    {
        float width = (room.X - 2 * Outline * at) / at;
        bool cut = Shaped.Break(wrap ? width : float.MaxValue, lines);
        if (cut && !mayCut)
            return false;
        foreach (var line in lines)
            if (line.Width > width + 0.01f)
                return false;
        // The air above the first line and below the last may be missing.
        return (HeightOf(lines) - 0.2f) * at <= room.Y + 0.01f;
    }

    float HeightOf(List<TextLine> of)
    {
        float height = 0;
        foreach (var line in of)
            height += line.Scale;
        return height * LINE_HEIGHT;
    }

    // ---- places, from the rectangle's upper left corner, y downwards ----

    float Top(Vector2 room)
    {
        float height = HeightOf(lines) * size;
        return (Align & TextAlign.Middle) != 0 ? (room.Y - height) / 2
            : (Align & TextAlign.Bottom) != 0 ? room.Y - height
            : 0;
    }

    float Left(TextLine line, Vector2 room)
    {
        float free = room.X - line.Width * size;
        return (Align & TextAlign.Center) != 0 ? free / 2
            : (Align & TextAlign.Right) != 0 ? free
            : 0;
    }

    float HeightOf(TextLine line) => line.Scale * LINE_HEIGHT * size;

    /// <summary>Capitals stand in the middle of their line.</summary>
    float Baseline(TextLine line) => (HeightOf(line) + line.Scale * Host.Fonts.Find(Font).CapHeight * size) / 2;

    /// <summary>Where the caret stands before a character of <see cref="Plain"/>, in the object's own units; it has no width.</summary>
    public Box CaretAt(int index)
    {
        LayOut();
        var rect = Object.Rect!;
        float top = Top(rect.Size);
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            float height = HeightOf(line);
            if (i == lines.Count - 1 || FirstChar(lines[i + 1]) > index)
            {
                float x = Left(line, rect.Size) + CaretIn(line, index) * size;
                return new(rect.Local.X + x, rect.Local.Top - top - height, 0, height);
            }
            top += height;
        }
        return rect.Local with { Width = 0 };
    }

    /// <summary>Before the first glyph that stands for the character or a later one, or else behind the last; in parts of the font size.</summary>
    float CaretIn(TextLine line, int index)
    {
        if (line.From == line.To)
            return 0;
        float[] places = Shaped.PlacesIn(line);
        int glyph = line.From;
        while (glyph < line.To && Shaped.Glyphs[glyph].Char < index)
            glyph++;
        bool isBehind = glyph == line.To;
        var (at, place) = isBehind ? (Shaped.Glyphs[line.To - 1], places[^1]) : (Shaped.Glyphs[glyph], places[glyph - line.From]);
        return Shaped.IsLeftward(at.Char) == isBehind ? place : place + at.Advance;
    }

    /// <summary>The character of <see cref="Plain"/> before which a caret set here would stand, in the object's own units.</summary>
    public int IndexAt(Vector2 local)
    {
        LayOut();
        var rect = Object.Rect!;
        float down = rect.Local.Top - local.Y - Top(rect.Size),
            along = local.X - rect.Local.X;
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            down -= HeightOf(line);
            if (down > 0 && i < lines.Count - 1)
                continue;
            float x = (along - Left(line, rect.Size)) / size;
            int end = i == lines.Count - 1 ? Plain.Length : Math.Max(FirstChar(lines[i + 1]) - 1, 0);
            return Shaped
                .Glyphs[line.From..line.To]
                .Select(static g => g.Char)
                .Append(end)
                .MinBy(character => MathF.Abs(CaretIn(line, character) - x));
        }
        return Plain.Length;
    }

    int FirstChar(TextLine line) => line.From < Shaped.Glyphs.Count ? Shaped.Glyphs[line.From].Char : Plain.Length;

    // ---- looks ----

    protected internal override object? SharedKey =>
        (
            Value,
            (Font, FontSize, AutoSize, MinSize, MostSize),
            (Align, Wrap, Markup),
            (Outline, OutlineColor, RestingColor),
            (Shown.R, Shown.G, Shown.B)
        );

    /// <summary>The box around all lines, in the object's own units.</summary>
    public Box InkOfLetters
    {
        get
        {
            var rect = Object.Rect!;
            var lettered = Lettered(rect.Size);
            return new(rect.Local.X + lettered.Left, rect.Local.Top - lettered.Bottom, lettered.Width, lettered.Height);
        }
    }

    protected internal override SKRect Ink(Vector2 room)
    {
        var box = Lettered(room);
        // Some letters lean out of their own width, and edges go around them all.
        if (!box.IsEmpty)
            box.Inflate((0.2f + Outline) * size, (0.2f + Outline) * size);
        return box;
    }

    SKRect Lettered(Vector2 room)
    {
        LayOut();
        if (Plain.Length == 0)
            return SKRect.Empty;
        float left = float.MaxValue,
            right = float.MinValue;
        foreach (var line in lines)
        {
            float x = Left(line, room);
            left = Math.Min(left, x);
            right = Math.Max(right, x + line.Width * size);
        }
        float top = Top(room);
        return new(left, top, right, top + HeightOf(lines) * size);
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 room)
    {
        LayOut();
        var resting = Outline > 0 ? RestingColor : null;
        bool hasEdge = Outline > 0 && OutlineColor.A > 0 && resting == null;
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (hasEdge)
        {
            // The edge lies a little lower than the letters: it looks like thickness, not like a frame.
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 2 * Outline * size;
            paint.Color = OutlineColor.ToSkia();
            Write(canvas, room, size * 0.04f, paint, inColors: false);
            paint.Style = SKPaintStyle.Fill;
        }
        paint.Color = (resting ?? Shown).WithAlpha(1).ToSkia();
        Write(canvas, room, 0, paint, inColors: true);
    }

    void Write(SKCanvas canvas, Vector2 room, float lower, SKPaint paint, bool inColors)
    {
        var glyphs = Shaped.Glyphs;
        var plainColor = paint.Color;
        float top = Top(room);
        foreach (var line in lines)
        {
            float left = Left(line, room),
                y = top + Baseline(line) + lower,
                height = HeightOf(line);
            top += height;
            // Of a long page only some lines are in sight.
            if (canvas.QuickReject(new SKRect(left - size, top - 2 * height, left + (line.Width + 1) * size, top + height)))
                continue;
            float[] lefts = Shaped.PlacesIn(line);
            for (int from = line.From, to; from < line.To; from = to)
            {
                var style = Shaped.Styles[glyphs[from].Style];
                for (to = from + 1; to < line.To && glyphs[to].Style == glyphs[from].Style; )
                    to++;
                using var font = new SKFont(style.Face.Type, size * style.Scale)
                {
                    Subpixel = true,
                    Hinting = SKFontHinting.None,
                    Edging = SKFontEdging.Antialias,
                    Embolden = style.FakeBold,
                    SkewX = style.FakeItalic ? -0.2f : 0,
                };
                bool hyphen = line.Hyphen && to == line.To;
                int count = to - from + (hyphen ? 1 : 0);
                var (ids, places) = (new ushort[count], new SKPoint[count]);
                for (int i = from; i < to; i++)
                {
                    ids[i - from] = glyphs[i].Id;
                    places[i - from] = new(left + (lefts[i - line.From] + glyphs[i].X) * size, y - glyphs[i].Y * size);
                }
                if (hyphen)
                    (ids[^1], places[^1]) = (
                        style.Face.Hyphen.Id,
                        new(left + (line.Width - Shaped.HyphenOf(glyphs[from].Style)) * size, y)
                    );
                using var builder = new SKTextBlobBuilder();
                builder.AddPositionedRun(ids, font, places);
                using var blob = builder.Build();
                if (blob == null)
                    continue;
                if (inColors)
                    paint.Color = style.Color is { } own ? own.ToSkia() : plainColor;
                canvas.DrawText(blob, 0, 0, paint);
            }
        }
    }
}
