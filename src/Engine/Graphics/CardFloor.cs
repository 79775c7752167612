/*
 * Records a frame of the floor as a list of placed pictures and replays it on a canvas. Begin
 * empties the lists, Fade and Add fill them, and End tells by a running sum whether the frame
 * differs from the one before. Draw and Keep only read the lists, so they can follow without a new
 * recording.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Remembers what lies on the floor until the graphics card draws it.</summary>
sealed class CardFloor : IFloorTarget
{
    readonly record struct Laid(Raster What, Matrix3x2 Place, Color Tint);

    /// <summary>A part of all that shines through, and where it lies.</summary>
    record struct Veiled(int From, int To, float Opacity, SKRect Room);

    readonly List<Laid> all = [];
    readonly List<Veiled> veiled = [];
    /// <summary>
    /// Outlasts Begin, which empties the veils: a fade must be closed with Fade(1) before the next
    /// frame, as Add needs a veil while this is below 1.
    /// </summary>
    float opacity = 1;
    Color ground;
    HashCode64 sum;
    ulong before;
    int width;
    int height;

    public void Begin(int width, int height)
    {
        all.Clear();
        veiled.Clear();
        (this.width, this.height) = (width, height);
        sum = new((ulong)width << 32 | (uint)height);
    }

    public void Fade(float opacity)
    {
        this.opacity = opacity;
        sum.Add(BitConverter.SingleToUInt32Bits(opacity));
        if (opacity < 1)
            veiled.Add(new(all.Count, all.Count, opacity, SKRect.Empty));
    }

    public void Add(Raster raster, in Matrix3x2 place, Color tint)
    {
        var half = new Vector2(raster.Width, raster.Height) / 2;
        var middle = Vector2.Transform(half, place);
        // Half the sides of the upright box around the turned picture: 10 by 4 pixels, turned by
        // 90°, give x 2 and y 5.
        float x = MathF.Abs(place.M11) * half.X + MathF.Abs(place.M21) * half.Y,
            y = MathF.Abs(place.M12) * half.X + MathF.Abs(place.M22) * half.Y;
        if (middle.X + x <= 0 || middle.Y + y <= 0 || middle.X - x >= width || middle.Y - y >= height)
            return;
        all.Add(new(raster, place, tint));
        if (opacity < 1)
        {
            ref var whole = ref CollectionsMarshal.AsSpan(veiled)[^1];
            var room = new SKRect(middle.X - x, middle.Y - y, middle.X + x, middle.Y + y);
            whole = whole with { To = all.Count, Room = whole.Room.IsEmpty ? room : SKRect.Union(whole.Room, room) };
        }
        sum.Add((ulong)raster.Number);
        // Takes the raw bits, eight bytes at a time: three parts for the six floats.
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
        int done = 0;
        foreach (var (from, to, opacity, room) in veiled)
        {
            if (from == to)
                continue;
            DrawUntil(from);
            // Flushed before the layer opens and again before it closes, so that quads stay on
            // their side of it.
            card.Quads.Flush();
            // Fades the layer as a whole, so overlapping pieces don't shine through one another;
            // 0.5 gives alpha 128.
            using var veil = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(opacity * 255)) };
            canvas.SaveLayer(room, veil);
            DrawUntil(to);
            card.Quads.Flush();
            canvas.Restore();
        }
        DrawUntil(all.Count);
        card.Quads.Flush();

        // The ranges of the veils rise without overlapping, so one running index draws each entry
        // once, in the order of Add.
        void DrawUntil(int end)
        {
            for (; done < end; done++)
                card.Draw(canvas, all[done].What.OnCard, all[done].What.Image, all[done].Place, all[done].Tint);
        }
    }
}
