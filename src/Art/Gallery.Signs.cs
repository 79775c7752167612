namespace Art;

public static partial class Gallery
{
    /// <summary>Plain white signs for coloured buttons.</summary>
    static void HangSigns()
    {
        foreach (var (name, sign) in new[]
        {
            ("plus", "+"), ("close", "x"), ("check", "check"), ("left", "left"), ("right", "right"), ("up", "up"), ("turn", "turn"),
            ("move", "move"), ("pause", "pause"),
        })
            Hang("Textures/UI/ui_sign_" + name, new(-50, -50, 50, 50), g => Icons.Draw(g, sign));
    }
}
