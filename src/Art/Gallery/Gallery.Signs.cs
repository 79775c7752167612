namespace Art;

public static partial class Gallery
{
    /// <summary>Plain white signs for coloured buttons.</summary>
    static void HangSigns()
    {
        foreach (var (name, sign) in new[]
        {
            ("plus", "+"), ("close", "x"), ("check", "check"), ("left", "left"), ("right", "right"), ("up", "up"), ("down", "down"), ("turn", "turn"), ("tack", "tack"),
            ("move", "move"), ("pause", "pause"), ("search", "search"), ("copy", "copy"),
        })
            Hang("Textures/UI/ui_sign_" + name, new(-50, -50, 50, 50), g => Icons.Draw(g, sign));

        // Stands in for a picture that is missing: a cell wide on the floor, and loud enough to be reported.
        Hang("Textures/Debug/Warning", new(-0.5f, -1, 0.5f, 0), g =>
        {
            g.Block(-0.42f, -0.92f, 0.84f, 0.84f, 0.16f, SkiaSharp.SKColors.Magenta);
            g.Line(Palette.White, 0.14f, 0, -0.74f, 0, -0.46f);
            g.Dot(0, -0.26f, 0.08f, Palette.White);
        });
    }
}
