using SkiaSharp;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    /// <summary>For the window's bar and the desktop: the orange of the name on its board.</summary>
    static void HangIcon() => Hang("Textures/Icon", new(-50, -50, 50, 50), g =>
    {
        g.Block(-46, -46, 92, 92, 24, Teal);
        g.At(0, 33, () => Products.Draw(g, "orange"), 2.6f);
    });

    /// <summary>The game's name: white letters that dance a little on a board of teal, with an orange in the middle.</summary>
    static void HangName() => Hang("Textures/Splash/name", new(-470, -130, 470, 120), g =>
    {
        const string name = "Varoland";
        const float size = 190, gap = -4;
        (float Turn, float Up)[] dance = [(-5, 4), (3, -3), (-2, 2), (0, 0), (4, 5), (-3, -2), (3, 4), (-4, -1)];
        float width = name.Sum(c => Lettering.Width(c.ToString(), size, "Black") + gap) - gap;
        var deep = Teal.Tone(-0.5f);

        // From back to front: shadow, board, faces.
        Each((_, x, i) => Letter(x, i, 10, Ink.A(0.22f), 52));
        Each((_, x, i) => Letter(x, i, 6, deep.Tone(-0.35f), 48));
        Each((_, x, i) => Letter(x, i, 0, Teal, 46));
        Each((_, x, i) => Letter(x, i, 7, deep.A(0.55f), 5));
        Each((letter, x, i) =>
        {
            if (letter == 'o') g.At(x, 34 - dance[i].Up, () => Products.Draw(g, "orange"), 5.1f);
            else Letter(x, i, 0, White, 0);
        });

        void Each(Action<char, float, int> draw)
        {
            float x = -width / 2;
            for (int i = 0; i < name.Length; i++)
            {
                float wide = Lettering.Width(name[i].ToString(), size, "Black");
                draw(name[i], x + wide / 2, i);
                x += wide + gap;
            }
        }

        void Letter(float x, int i, float down, SKColor color, float edge)
        {
            using var font = new SKFont(Lettering.Face("Black"), size) { Subpixel = true, Hinting = SKFontHinting.None };
            using var paint = new SKPaint
            {
                Color = color, IsAntialias = true, StrokeWidth = edge, StrokeJoin = SKStrokeJoin.Round,
                Style = edge > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
            };
            g.At(x, 48 - dance[i].Up + down, () => g.Canvas.DrawText(name[i].ToString(), 0, 0, SKTextAlign.Center, font, paint),
                turn: dance[i].Turn);
        }
    });
}
