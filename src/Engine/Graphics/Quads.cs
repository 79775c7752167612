using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Collects small pictures in their order and lets the graphics card draw all of them at once.</summary>
sealed class Quads(Sheets sheets) : IDisposable
{
    const int MOST = ushort.MaxValue / 4;

    readonly record struct Quad(CardPlace Place, Matrix3x2 To, int Width, int Height, SKColor Color);

    /// <summary>Corners as Skia takes them. Their number is a power of two, so that few such sets serve all batches.</summary>
    sealed class Corners(int count)
    {
        public readonly SKPoint[] Places = new SKPoint[count * 4];
        public readonly SKPoint[] Pixels = new SKPoint[count * 4];
        public readonly SKColor[] Colors = new SKColor[count * 4];
        public readonly ushort[] Order =
        [
            .. Enumerable.Range(0, count).SelectMany(static i => new[] { 0, 1, 2, 1, 2, 3 }.Select(k => (ushort)(i * 4 + k))),
        ];
    }

    readonly List<Quad> quads = [];
    readonly Corners?[] corners = new Corners?[16];
    readonly SKPaint paint = new();
    SKCanvas target = null!;

    /// <summary>Gets what is drawn next into a record: it must stay on the card as long as the record is played.</summary>
    public List<CardPlace>? Recorded { get; set; }

    public void Begin(SKCanvas canvas) => target = canvas;

    /// <summary>Adds a picture; false when the card has no room for it among others, so that it must be drawn by itself.</summary>
    /// <param name="to">From the picture's pixels to those of the canvas, y downwards.</param>
    public bool Add(CardPlace place, SKImage image, in Matrix3x2 to, SKColor color)
    {
        if (!Sheets.Fits(image) || !sheets.Place(place, image))
            return false;
        Recorded?.Add(place);
        quads.Add(new(place, to, image.Width, image.Height, color));
        if (quads.Count == MOST)
            Flush();
        return true;
    }

    /// <summary>Draws what was collected; to be called before anything else is drawn or changed on the canvas.</summary>
    public void Flush()
    {
        if (quads.Count == 0)
            return;
        int size = Math.Max(3, BitOperations.Log2((uint)quads.Count * 2 - 1));
        var all = corners[size] ??= new(1 << size);
        var list = CollectionsMarshal.AsSpan(quads);
        for (int i = 0; i < list.Length; i++)
        {
            ref readonly var quad = ref list[i];
            var from = sheets.Find(quad.Place);
            for (int k = 0; k < 4; k++)
            {
                var corner = new Vector2((k & 1) * quad.Width, (k >> 1) * quad.Height);
                var at = Vector2.Transform(corner, quad.To);
                all.Places[i * 4 + k] = new(at.X, at.Y);
                all.Pixels[i * 4 + k] = new(from.X + corner.X, from.Y + corner.Y);
                all.Colors[i * 4 + k] = quad.Color;
            }
        }
        // What is left over lies on one point and covers nothing.
        all.Places.AsSpan(list.Length * 4).Fill(all.Places[0]);
        quads.Clear();
        paint.Shader = sheets.Shader;
        target.DrawVertices(SKVertexMode.Triangles, all.Places, all.Pixels, all.Colors, SKBlendMode.Modulate, all.Order, paint);
    }

    public void Dispose() => paint.Dispose();
}
