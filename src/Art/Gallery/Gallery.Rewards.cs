using SkiaSharp;
using static Art.Outline;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    const float RayLength = 134, RibbonWidth = 430, RibbonHeight = 88;

    /// <summary>What surrounds something won.</summary>
    static void HangRewards()
    {
        Hang("Textures/UI/Rewards/rays", new(-RayLength, -RayLength, RayLength, RayLength), Rays);
        Hang("Textures/UI/Rewards/ribbon", new(-RibbonWidth / 2 - 50, -2, RibbonWidth / 2 + 50, RibbonHeight + 18), Ribbon);
        Hang("Textures/UI/Rewards/gift_box", new(-60, -60, 60, 60), g =>
        {
            g.Block(-42, -34, 84, 84, 8, Grape);
            g.Bar(-10, -34, 20, 84, 0, Sun);
            g.Bar(-38, -31, 76, 11, 5, Grape.Tone(-0.62f));
        });
        Hang("Textures/UI/Rewards/gift_lid", new(-60, -50, 60, 30), g =>
        {
            g.Block(-49, -10, 98, 25, 7, Grape.Tone(0.2f));
            g.Bar(-10, -10, 20, 25, 0, Sun);
            g.Body("M0 -10 C-12 -44 -46 -38 -36 -19 C-30 -8 -10 -8 0 -10Z", Sun);
            g.Body("M0 -10 C12 -44 46 -38 36 -19 C30 -8 10 -8 0 -10Z", Sun);
            g.Ball(0, -13, 9, Hex("F2A524"));
        });
    }

    static void Rays(Pen g)
    {
        const int Count = 14;
        const float Half = 0.13f;
        using var shader = SKShader.CreateRadialGradient(default, RayLength, [White.A(0.75f), White.A(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, IsDither = true };
        for (int i = 0; i < Count; i++)
        {
            float turn = i * MathF.Tau / Count;
            using var ray = Iso.Poly([default, At(turn - Half), At(turn + Half)]);
            g.Canvas.DrawPath(ray, paint);
        }
        g.Canvas.DrawCircle(0, 0, RayLength * 0.62f, paint);

        static SKPoint At(float turn) => new(MathF.Cos(turn) * RayLength, MathF.Sin(turn) * RayLength);
    }

    /// <summary>Its ends are folded behind it.</summary>
    static void Ribbon(Pen g)
    {
        const float Side = RibbonWidth / 2, H = RibbonHeight;
        foreach (float s in new[] { -1f, 1f })
        {
            float e = s * Side;
            g.Fill(Svg($"M{e - s * 34} 16 L{e + s * 46} 16 L{e + s * 26} {16 + H / 2} L{e + s * 46} {16 + H} L{e - s * 34} {16 + H}Z"),
                Coral.Tone(-0.3f));
            g.Fill(Svg($"M{e} {H} L{e - s * 34} {H} L{e - s * 34} {H + 16}Z"), Coral.Tone(-0.7f));
        }
        using var face = new SKPathBuilder();
        face.AddRoundRect(new SKRoundRect(SKRect.Create(-Side, 0, RibbonWidth, H), 14));
        using var path = face.Detach();
        g.Blend(path, default, new(0, H), [Coral.Tone(0.16f), Coral]);
        g.Bar(10 - Side, 6, RibbonWidth - 20, 5, 2.5f, White.A(0.4f));
        g.Bar(10 - Side, H - 10, RibbonWidth - 20, 3, 1.5f, Coral.Tone(-0.3f).A(0.5f));
    }
}
