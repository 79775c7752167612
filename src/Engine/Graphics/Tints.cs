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

    /// <summary>What is dark and what is light in a picture without colours of its own: violet, as all shade is, never a dead grey.</summary>
    static readonly Color Dark = Color.Parse("3F2B6B"),
        Light = Color.Parse("E2D6FA");

    /// <summary>Takes the picture's own colours away first, as far as it is grey.</summary>
    public static SKColorFilter Of(Color color, float grey)
    {
        float g = Math.Clamp(grey, 0, 1);
        return SKColorFilter.CreateColorMatrix([
            .. Part(0, color.R, Dark.R, Light.R),
            .. Part(1, color.G, Dark.G, Light.G),
            .. Part(2, color.B, Dark.B, Light.B),
            .. (float[])[0, 0, 0, 1, 0],
        ]);

        float[] Part(int own, float tint, float dark, float light)
        {
            float way = (light - dark) * g;
            float[] row = [0.30f * way, 0.59f * way, 0.11f * way, 0, dark * g];
            row[own] += 1 - g;
            return [.. row.Select(share => share * tint)];
        }
    }
}
