using SkiaSharp;
using static Art.Outline;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    const float RAY_LENGTH = 134, RIBBON_WIDTH = 430, RIBBON_HEIGHT = 88;

    /// <summary>What surrounds something won.</summary>
    static void HangRewards()
    {
        Hang("Textures/UI/Rewards/rays", new(-RAY_LENGTH, -RAY_LENGTH, RAY_LENGTH, RAY_LENGTH), Rays);
        Hang("Textures/UI/Rewards/ribbon", new(-RIBBON_WIDTH / 2 - 50, -2, RIBBON_WIDTH / 2 + 50, RIBBON_HEIGHT + 18), Ribbon);
        Hang("Textures/UI/Rewards/gift_box", new(-60, -60, 60, 60), g =>
        {
            g.Block(-42, -34, 84, 84, 8, Grape);
            g.Bar(-10, -34, 20, 84, 0, Sun);
            g.Bar(-38, -31, 76, 11, 5, Grape.Tone(-0.62f));
        });
        Hang("Textures/UI/Rewards/gift_lid", new(-60, -50, 60, 30), g =>
        {
            g.Block(-49, -10, 98, 25, 7, Grape.Tone(0.2f));
            // A little longer than the lid, whose edge would show on the ribbon of the box.
            g.Bar(-10, -10, 20, 26, 0, Sun);
            g.Body("M0 -10 C-12 -44 -46 -38 -36 -19 C-30 -8 -10 -8 0 -10Z", Sun);
            g.Body("M0 -10 C12 -44 46 -38 36 -19 C30 -8 10 -8 0 -10Z", Sun);
            g.Ball(0, -13, 9, Hex("F2A524"));
        });
    }

    static void Rays(Pen g)
    {
        const int count = 14;
        const float half = 0.13f;
        using var paint = Fading(RAY_LENGTH);
        for (int i = 0; i < count; i++)
        {
            float turn = i * MathF.Tau / count;
            using var ray = Iso.Poly([default, At(turn - half), At(turn + half)]);
            g.Canvas.DrawPath(ray, paint);
        }
        using var glow = Fading(RAY_LENGTH * 0.7f);
        g.Canvas.DrawCircle(0, 0, RAY_LENGTH * 0.7f, glow);

        static SKPaint Fading(float radius)
        {
            using var shader = SKShader.CreateRadialGradient(default, radius, [White.A(0.75f), White.A(0)], SKShaderTileMode.Clamp);
            return new SKPaint { Shader = shader, IsAntialias = true, IsDither = true };
        }
        static SKPoint At(float turn) => new(MathF.Cos(turn) * RAY_LENGTH, MathF.Sin(turn) * RAY_LENGTH);
    }

    /// <summary>Its ends are folded behind it.</summary>
    static void Ribbon(Pen g)
    {
        const float side = RIBBON_WIDTH / 2, h = RIBBON_HEIGHT;
        foreach (float s in new[] { -1f, 1f })
        {
            float e = s * side;
            g.Fill(Svg($"M{e - s * 34} 16 L{e + s * 46} 16 L{e + s * 26} {16 + h / 2} L{e + s * 46} {16 + h} L{e - s * 34} {16 + h}Z"),
                Coral.Tone(-0.3f));
            g.Fill(Svg($"M{e} {h} L{e - s * 34} {h} L{e - s * 34} {h + 16}Z"), Coral.Tone(-0.7f));
        }
        using var face = new SKPathBuilder();
        face.AddRoundRect(new SKRoundRect(SKRect.Create(-side, 0, RIBBON_WIDTH, h), 14));
        using var path = face.Detach();
        g.Blend(path, default, new(0, h), [Coral.Tone(0.16f), Coral]);
        g.Bar(10 - side, 6, RIBBON_WIDTH - 20, 5, 2.5f, White.A(0.4f));
        g.Bar(10 - side, h - 10, RIBBON_WIDTH - 20, 3, 1.5f, Coral.Tone(-0.3f).A(0.5f));
    }
}
