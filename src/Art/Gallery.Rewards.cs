using SkiaSharp;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    /// <summary>What surrounds something won.</summary>
    static void HangRewards()
    {
        const float Rays = 134, Ribbon = 430, Ends = 50, Letters = 46;
        Hang("Textures/UI/Rewards/rays", new(-Rays, -Rays, Rays, Rays), g => Ui.Rays(g, 0, 0, Rays, White));
        Hang("Textures/UI/Rewards/ribbon", new(-Ribbon / 2 - Ends, -2, Ribbon / 2 + Ends, Letters * 1.9f + 18),
            g => Ui.Ribbon(g, 0, 0, Ribbon, "", Coral, Letters));
    }
}
