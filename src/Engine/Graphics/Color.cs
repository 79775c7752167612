/*
 * Converts colours between float channels, where 1 is full, and hex digits, and mixes them channel
 * by channel. Parse rests on TryParse and throws where that returns false. Channels may leave 0 to
 * 1 while calculating; only writing digits clamps them.
 */
using System.Globalization;

namespace Engine;

public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White without opacity, so a Lerp from here to White changes only A.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);
    public static readonly Color Magenta = new(1, 0, 1);

    /// <summary>Reads RRGGBB or RRGGBBAA, with or without a leading #.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        text = text?.TrimStart('#');
        color = default;
        if (text is not { Length: 6 or 8 } || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint n))
            return false;
        // Six digits get full alpha: FF8000 becomes FF8000FF.
        if (text.Length == 6)
            n = (n << 8) | 0xFF;
        color = new((n >> 24) / 255f, ((n >> 16) & 255) / 255f, ((n >> 8) & 255) / 255f, (n & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException($"{text} is no colour");

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color a, Color b, float t) =>
        new(float.Lerp(a.R, b.R, t), float.Lerp(a.G, b.G, t), float.Lerp(a.B, b.B, t), float.Lerp(a.A, b.A, t));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>RRGGBB, and AA unless it is opaque.</summary>
    public string ToDigits() => $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}" + (A < 1 ? $"{Byte(A):X2}" : "");

    /// <summary>
    /// 0.5 gives 127.5, which rounds to the even 128, written as 80; 1.2 ends at FF.
    /// </summary>
    static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
