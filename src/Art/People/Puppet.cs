using System.Runtime.InteropServices;
using SkiaSharp;

namespace Art;

/// <summary>
/// One look, painted once as small pictures and from then on only placed and turned. Every picture comes with an edge of
/// ink: all edges are laid down first and make the contour, so that no lines appear between parts.
/// </summary>
/// <param name="rim">Width of a light edge outside the contour, in world units: dark parts then stand out from a dark ground.</param>
public sealed class Puppet(IFigure who, float density = 256, float rim = 0)
{
    sealed record Piece(Stencil Image, Stencil? Edge, Stencil? Rim);

    // Limbs are painted for eight directions, so that light stays at the upper left however far an arm is raised.
    const int TURNS = 8;
    const float SEAM_SHADE = 0.26f; // a breath of shade around an arm in front of the body

    static readonly Dictionary<(Prop, float, float), Piece> Shared = [];
    static readonly StencilMemory OfProps = new();
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    readonly Piece?[] pieces = new Piece?[10 * 2 * 16];
    readonly StencilMemory memory = new();

    /// <summary>Paints everything a walk needs, best on a second thread before the figure enters.</summary>
    public Puppet Prepare()
    {
        foreach (bool back in new[] { false, true })
            foreach (var part in Enum.GetValues<Part>())
                if (part is Part.Upper or Part.Fore) for (int i = 0; i < TURNS && !back; i++) Get(part, back, Mood.Happy, Eyes.Open,
                    i * 45);
                else if (part == Part.Face)
                {
                    if (back) continue;
                    foreach (var mood in Enum.GetValues<Mood>())
                        foreach (var eyes in new[] { Eyes.Open, Eyes.Closed }) Get(part, back, mood, eyes, 0);
                }
                else if (part != Part.Prop) Get(part, back, Mood.Happy, Eyes.Open, 0);
        return this;
    }

    /// <summary>Takes one picture of a part; place leads from its pixels to those of the whole.</summary>
    public delegate void Place(Stencil what, in SKMatrix place, float strength);

    /// <summary>Draws the figure on a canvas; slower than placing its parts, for pictures and dialogs.</summary>
    public void Draw(SKCanvas canvas, in Pose p, bool back, Mood mood = Mood.Happy, bool mirror = false)
    {
        canvas.Save();
        Draw((Stencil what, in SKMatrix place, float strength) =>
        {
            using var veil = strength < 1 ? new SKPaint { Color = Palette.White.A(strength) } : null;
            canvas.SetMatrix(place);
            canvas.DrawImage(what.Image, 0, 0, Smooth, veil);
        }, canvas.TotalMatrix, p, back, mood, mirror);
        canvas.Restore();
    }

    /// <summary>Hands over the parts from back to front. On the given ground one unit is a world unit and the feet are at (0, 0).</summary>
    public void Draw(Place lay, SKMatrix ground, in Pose p, bool back, Mood mood = Mood.Happy, bool mirror = false)
    {
        Span<Placed> parts = stackalloc Placed[Rig.MOST_PARTS];
        Span<SKMatrix> places = stackalloc SKMatrix[Rig.MOST_PARTS];
        int n = who.Arrange(p, back, parts);
        ground = ground.PreConcat(SKMatrix.CreateScale(mirror ? -0.01f : 0.01f, 0.01f));
        var fine = SKMatrix.CreateScale(100 / density, 100 / density);
        for (int i = 0; i < n; i++)
        {
            places[i] = ground.PreConcat(parts[i].Place);
            // A limb painted for a turned arm is turned back by as much.
            int painted = parts[i].Part is Part.Upper or Part.Fore ? Nearest(parts[i].Turn) : 0;
            if (painted != 0) places[i] = places[i].PreConcat(SKMatrix.CreateRotationDegrees(-45 * painted));
            places[i] = places[i].PreConcat(fine);
            if (rim > 0 && Find(parts[i], back, mood, p.Eyes).Rim is { } light) Lay(lay, light, places[i], 1);
        }
        for (int i = 0; i < n; i++)
            if (parts[i].Part != Part.Face) Lay(lay, Find(parts[i], back, mood, p.Eyes).Edge!, places[i], 1);
        for (int i = 0; i < n; i++)
        {
            var piece = Find(parts[i], back, mood, p.Eyes);
            if (parts[i].Over && parts[i].Part == Part.Fore) Lay(lay, piece.Edge!, places[i], SEAM_SHADE);
            Lay(lay, piece.Image, places[i], 1);
        }
    }

    static void Lay(Place lay, Stencil what, in SKMatrix place, float strength)
    {
        if (what.Width > 2) lay(what, place.PreConcat(SKMatrix.CreateTranslation(-what.Pivot.X, -what.Pivot.Y)), strength);
    }

    Piece Find(in Placed part, bool back, Mood mood, Eyes eyes)
    {
        if (part.Part != Part.Prop) return Get(part.Part, back, mood, eyes, part.Turn);
        lock (Shared)
        {
            return Shared.TryGetValue((part.Prop, density, rim), out var piece) ? piece : MakeProp(part.Prop);
        }
    }

    Piece MakeProp(Prop prop) => Shared[(prop, density, rim)] = Bake(g => Props.Paint(g, prop), 0, 62, OfProps);

    static int Nearest(float turn) => ((int)MathF.Round(turn / 45) % TURNS + TURNS) % TURNS;

    Piece Get(Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        bool limb = part is Part.Upper or Part.Fore;
        int kind = limb ? Nearest(turn) : part == Part.Face ? (int)mood * 5 + (int)eyes : 0;
        ref var piece = ref pieces[((int)part * 2 + (back && !limb ? 1 : 0)) * 16 + kind];
        return piece ??= Make(part, back, mood, eyes, limb ? 45 * kind : 0);
    }

    // Apart from the search, which must not allocate: it runs thousands of times a frame.
    Piece Make(Part part, bool back, Mood mood, Eyes eyes, float lit)
    {
        // How far a part reaches from its pivot, in hundredths; this saves painting and searching empty sheets.
        float reach = part switch { Part.Upper or Part.Fore => 24, Part.Foot => 24, Part.Leg => 32, Part.Torso => 74, Part.Face
            => 40, _ => 62 };
        return Bake(g => who.Paint(g, part, back, mood, eyes, lit), lit, reach * who.Reach, memory, hasEdge: part != Part.Face);
    }

    // Paints a part on a large sheet, cuts it out and makes its edge, a contour wide.
    Piece Bake(Action<Pen> paint, float turn, float reach, StencilMemory into, bool hasEdge = true)
    {
        int size = (int)(reach * 2 * density / 100), middle = size / 2;
        var info = new SKImageInfo(size, size, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var sheet = SKSurface.Create(info);
        sheet.Canvas.Translate(middle, middle);
        sheet.Canvas.Scale(density / 100);
        if (turn != 0) sheet.Canvas.RotateDegrees(turn);
        paint(new Pen(sheet.Canvas));
        using var pixels = sheet.PeekPixels();
        var cut = Bounds(pixels.GetPixelSpan<uint>(), size);
        var image = Cut(pixels.GetPixelSpan<uint>(), size, cut, new(middle - cut.Left, middle - cut.Top), into);
        return new(image, hasEdge ? Outline(image, Pen.CONTOUR_WIDTH, Palette.Ink.A(Pen.CONTOUR_ALPHA)) : null,
            hasEdge && rim > 0 ? Outline(image, Pen.CONTOUR_WIDTH + rim, Palette.Cream) : null);
    }

    Stencil Outline(Stencil image, float width, SKColor color)
    {
        int wide = (int)MathF.Ceiling(width * density) + 1;
        using var stamp = SKSurface.Create(new SKImageInfo(image.Width + 2 * wide, image.Height + 2 * wide,
            SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        float radius = width * density;
        for (int i = 0; i < 12; i++)
        {
            float a = MathF.Tau * i / 12;
            stamp.Canvas.DrawImage(image.Image, wide + MathF.Cos(a) * radius, wide + MathF.Sin(a) * radius, Smooth);
        }
        using var tint = new SKPaint { Color = color, BlendMode = SKBlendMode.SrcIn };
        stamp.Canvas.DrawPaint(tint);
        using var edges = stamp.PeekPixels();
        var ink = edges.GetPixelSpan<uint>();
        Hollow(ink, edges.Width, image, wide);
        return Stencil.Share(ink, edges.Width, edges.Height, new(image.Pivot.X + wide, image.Pivot.Y + wide));
    }

    // Ink well inside the part is never seen, and empty pixels cost no time.
    static void Hollow(Span<uint> ink, int stride, Stencil image, int wide)
    {
        int w = image.Width;
        Span<uint> painted = image.Pixels;
        for (int y = 2; y < image.Height - 2; y++)
            for (int x = 2; x < w - 2; x++)
            {
                int i = y * w + x;
                uint solid = painted[i] & painted[i - 2] & painted[i + 2] & painted[i - 2 * w] & painted[i + 2 * w];
                if (solid >> 24 == 255) ink[(y + wide) * stride + x + wide] = 0;
            }
    }

    static Stencil Cut(ReadOnlySpan<uint> sheet, int stride, SKRectI cut, SKPoint pivot, StencilMemory into)
    {
        var stencil = new Stencil(into.Take(4 * cut.Width * cut.Height), cut.Width, cut.Height, pivot);
        for (int y = 0; y < cut.Height; y++)
            sheet.Slice((cut.Top + y) * stride + cut.Left, cut.Width).CopyTo(stencil.Pixels[(y * cut.Width)..]);
        return stencil;
    }

    // The part of the sheet that is painted, with one clear pixel around it.
    static SKRectI Bounds(ReadOnlySpan<uint> sheet, int size)
    {
        int l = size, t = size, r = 0, b = 0;
        for (int y = 0; y < size; y++)
        {
            var row = sheet.Slice(y * size, size);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            l = Math.Min(l, first); r = Math.Max(r, row.LastIndexOfAnyExcept(0u)); t = Math.Min(t, y); b = y;
        }
        return r < l ? new(0, 0, 1, 1) : new(Math.Max(l - 1, 0), Math.Max(t - 1, 0), Math.Min(r + 2, size), Math.Min(b + 2, size));
    }
}
