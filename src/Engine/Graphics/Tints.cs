using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>Filters that multiply a picture with a colour.</summary>
static class Tints
{
    static readonly ConcurrentDictionary<Color, SKColorFilter> Known = new();

    /// <summary>For the few colours of particles and the like, which are kept.</summary>
    public static SKColorFilter Of(Color color) =>
        Known.GetOrAdd(color.WithAlpha(1), static c => SKColorFilter.CreateBlendMode(c.ToSkia(), SKBlendMode.Modulate));

    /// <summary>Takes the picture's own colours away first, as far as it is grey.</summary>
    public static SKColorFilter Of(Color color, float grey)
    {
        float g = Math.Clamp(grey, 0, 1),
            c = 1 - g;
        var (r, green, b) = (0.30f * g, 0.59f * g, 0.11f * g);
        return SKColorFilter.CreateColorMatrix([
            (c + r) * color.R,
            green * color.R,
            b * color.R,
            0,
            0,
            r * color.G,
            (c + green) * color.G,
            b * color.G,
            0,
            0,
            r * color.B,
            green * color.B,
            (c + b) * color.B,
            0,
            0,
            0,
            0,
            0,
            1,
            0,
        ]);
    }
}
