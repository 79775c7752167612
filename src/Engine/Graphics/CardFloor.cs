using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Remembers what lies on the floor until the graphics card draws it.</summary>
sealed class CardFloor : IFloorTarget
{
    readonly record struct Laid(Raster What, Matrix3x2 Place, Color Tint);

    readonly List<Laid> all = [];
    Color ground;
    HashCode64 sum;
    ulong before;
    int width;
    int height;

    public void Begin(int width, int height)
    {
        all.Clear();
        (this.width, this.height) = (width, height);
        sum = new((ulong)width << 32 | (uint)height);
    }

    public void Add(Raster raster, in Matrix3x2 place, Color tint)
    {
        var half = new Vector2(raster.Width, raster.Height) / 2;
        var middle = Vector2.Transform(half, place);
        float x = MathF.Abs(place.M11) * half.X + MathF.Abs(place.M21) * half.Y,
            y = MathF.Abs(place.M12) * half.X + MathF.Abs(place.M22) * half.Y;
        if (middle.X + x <= 0 || middle.Y + y <= 0 || middle.X - x >= width || middle.Y - y >= height)
            return;
        var laid = new Laid(raster, place, tint);
        all.Add(laid);
        sum.Add((ulong)raster.Number);
        foreach (ulong part in MemoryMarshal.Cast<Matrix3x2, ulong>(new ReadOnlySpan<Matrix3x2>(in place)))
            sum.Add(part);
        foreach (ulong part in MemoryMarshal.Cast<Color, ulong>(new ReadOnlySpan<Color>(ref tint)))
            sum.Add(part);
    }

    public bool End(Color background)
    {
        ground = background;
        sum.Add((ulong)background.GetHashCode());
        bool changed = sum.Value != before;
        before = sum.Value;
        return changed;
    }

    public void Keep(Rasters rasters)
    {
        foreach (ref readonly var laid in CollectionsMarshal.AsSpan(all))
            rasters.Keep(laid.What);
    }

    public void Draw(SKCanvas canvas, Card card)
    {
        canvas.Clear(ground.WithAlpha(1).ToSkia());
        card.Quads.Begin(canvas);
        foreach (ref readonly var laid in CollectionsMarshal.AsSpan(all))
            card.Draw(canvas, laid.What.OnCard, laid.What.Image, laid.Place, laid.Tint);
        card.Quads.Flush();
    }
}
