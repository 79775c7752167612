using SkiaSharp;

namespace Art;

/// <summary>
/// The game's colours and the one rule that turns a base colour into its lit and shaded tones.
/// Shade never goes to grey: it gets darker, a little richer, and its hue leans to violet. Light leans to warm cream.
/// </summary>
public static class Palette
{
    // Neutrals. "Ink" replaces black everywhere.
    public static readonly SKColor Ink = Hex("4A3158");
    public static readonly SKColor InkSoft = Hex("836F90");
    public static readonly SKColor White = Hex("FFFFFF");
    public static readonly SKColor Cream = Hex("FFF7E8");
    public static readonly SKColor Sand = Hex("F6E3C5");
    public static readonly SKColor Stone = Hex("DCD5E0");
    public static readonly SKColor Steel = Hex("A9AFC6");
    public static readonly SKColor Slate = Hex("6B6C8E");

    // Materials.
    public static readonly SKColor WoodLight = Hex("F2C487");
    public static readonly SKColor Wood = Hex("DE9F5F");
    public static readonly SKColor WoodDark = Hex("A96A45");

    // Accents.
    public static readonly SKColor Mint = Hex("43CDB0");
    public static readonly SKColor Teal = Hex("1C9FA0");
    public static readonly SKColor Coral = Hex("FF7D68");
    public static readonly SKColor Rose = Hex("F4587F");
    public static readonly SKColor Pink = Hex("FFA9BC");
    public static readonly SKColor Sun = Hex("FFCB3E");
    public static readonly SKColor Orange = Hex("FF9C3F");
    public static readonly SKColor Sky = Hex("72CCF5");
    public static readonly SKColor Blue = Hex("4595E6");
    public static readonly SKColor Grape = Hex("9A7CE4");
    public static readonly SKColor Leaf = Hex("7FCB55");
    public static readonly SKColor Moss = Hex("46A35A");
    public static readonly SKColor Berry = Hex("B8447E");
    public static readonly SKColor Cocoa = Hex("8A5443");

    // Grounds.
    public static readonly SKColor Grass = Hex("A5D870");
    public static readonly SKColor Pavement = Hex("EADFD6");
    public static readonly SKColor Street = Hex("9A97B2");
    public static readonly SKColor TileA = Hex("FFF1DA");
    public static readonly SKColor TileB = Hex("FBE5C6");

    public static SKColor Hex(string rgb) => SKColor.Parse("#" + rgb);

    /// <summary>The same colour with an opacity from 0 to 1.</summary>
    public static SKColor A(this SKColor c, float alpha) => c.WithAlpha((byte)Math.Clamp(alpha * 255f, 0, 255));

    /// <summary>A straight blend of two colours.</summary>
    public static SKColor Mix(this SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    /// <summary>
    /// The tone of a colour under the game's light. k runs from -1 (deep shade) over 0 (the base colour) to +1 (glare).
    /// </summary>
    public static SKColor Tone(this SKColor c, float k)
    {
        if (MathF.Abs(k) < 0.004f) return c;
        var (l, a, b) = ToLab(c);
        float chroma = MathF.Sqrt(a * a + b * b), hue = MathF.Atan2(b, a);
        if (k < 0)
        {
            float t = -k;
            l *= 1f - 0.46f * t;
            chroma *= 1f - 0.06f * t;
            hue = Turn(hue, 5.15f, 0.42f * t);
            a = MathF.Cos(hue) * chroma + 0.013f * t;
            b = MathF.Sin(hue) * chroma - 0.034f * t;
        }
        else
        {
            l += (0.99f - l) * 0.62f * k;
            chroma *= 1f - 0.4f * k;
            hue = Turn(hue, 1.6f, 0.3f * k);
            a = MathF.Cos(hue) * chroma;
            b = MathF.Sin(hue) * chroma + 0.008f * k;
        }
        return FromLab(l, a, b, c.Alpha);
    }

    /// <summary>The same for a colour written as RRGGBB.</summary>
    public static string Tone(string rgb, float k) => Hex(rgb).Tone(k).ToString()[3..];

    // Turns a hue towards a goal by at most the given step, along the shorter way.
    static float Turn(float hue, float goal, float step)
    {
        float d = MathF.IEEERemainder(goal - hue, MathF.Tau);
        return hue + Math.Clamp(d, -step, step);
    }

    static (float l, float a, float b) ToLab(SKColor c)
    {
        static float Lin(byte v) { float f = v / 255f; return f <= 0.04045f ? f / 12.92f : MathF.Pow((f + 0.055f) / 1.055f, 2.4f); }
        float r = Lin(c.Red), g = Lin(c.Green), b = Lin(c.Blue);
        float l = MathF.Cbrt(0.4122215f * r + 0.5363325f * g + 0.0514460f * b);
        float m = MathF.Cbrt(0.2119035f * r + 0.6806995f * g + 0.1073970f * b);
        float s = MathF.Cbrt(0.0883025f * r + 0.2817188f * g + 0.6299787f * b);
        return (0.2104543f * l + 0.7936178f * m - 0.0040720f * s,
                1.9779985f * l - 2.4285922f * m + 0.4505937f * s,
                0.0259040f * l + 0.7827718f * m - 0.8086758f * s);
    }

    static SKColor FromLab(float l, float a, float b, byte alpha)
    {
        float l3 = l + 0.3963378f * a + 0.2158038f * b, m3 = l - 0.1055613f * a - 0.0638542f * b, s3 = l - 0.0894842f * a - 1.2914855f * b;
        l3 = l3 * l3 * l3; m3 = m3 * m3 * m3; s3 = s3 * s3 * s3;
        static byte Out(float v)
        {
            v = Math.Clamp(v, 0f, 1f);
            v = v <= 0.0031308f ? v * 12.92f : 1.055f * MathF.Pow(v, 1 / 2.4f) - 0.055f;
            return (byte)Math.Clamp(v * 255f + 0.5f, 0, 255);
        }
        return new SKColor(Out(4.0767417f * l3 - 3.3077116f * m3 + 0.2309699f * s3),
            Out(-1.2684380f * l3 + 2.6097574f * m3 - 0.3413194f * s3),
            Out(-0.0041961f * l3 - 0.7034186f * m3 + 1.7076147f * s3), alpha);
    }
}
