using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What the pressing and the baking game need beyond their goods.</summary>
public static partial class Gallery
{
    /// <summary>Room for three baked things side by side, without their tray.</summary>
    static readonly SKRect BatchRoom = new(-72, -34, 72, 34);

    /// <summary>Dough is pale, and who forgets it finds coal.</summary>
    static readonly SKColorFilter Dough = Towards(Hex("FFEFCF"), 0.62f), Coal = Towards(Hex("33262B"), 0.78f);

    static void HangPress()
    {
        Hang("Textures/UI/ui_sign_play", new(-50, -50, 50, 50), g => g.Body("M-20 -30 C-20 -36 -14 -38 -9 -35 L31 -6 C36 -2 36 2 31 6 L-9 35 C-14 38 -20 36 -20 30Z", White));
        // They hold the plate of the press, and are as long as the way down.
        Hang(GAMES + "Press_arms", new(-300, -900, 300, 0), g =>
        {
            g.Block(-46, -900, 92, 900, 4, Steel);
            foreach (float x in new[] { -130f, 130f }) g.Block(x - 17, -900, 34, 900, 4, Steel.Tone(-0.1f));
            for (float y = -880; y < 0; y += 60) g.Bar(-46, y, 92, 7, 0, Steel.Tone(-0.25f));
        });
    }

    /// <summary>The same goods as they go into the oven, come out in time, and come out too late.</summary>
    static void HangBatch(string folder, string id, string name, int icing)
    {
        Hang($"{folder}Product{id}_dough", OvenRoom, g => Tray(g, name, icing, Dough));
        foreach (var (state, crust) in new[] { ("raw", Dough), ("baked", null), ("burnt", Coal) })
            Hang($"{folder}Batch{id}_{state}", BatchRoom, g =>
            {
                void Draw()
                {
                    foreach (float x in new[] { -41f, 0f, 41f }) g.At(x, 0, () => Iced(g, name, icing, 62, crust));
                }

                // Coal has no icing left.
                if (crust == Coal) g.Filtered(Coal, BatchRoom, Draw);
                else Draw();
            });
    }

    /// <summary>All colours on their way to another one.</summary>
    static SKColorFilter Towards(SKColor goal, float by)
    {
        float keep = 1 - by, r = goal.Red / 255f * by, g = goal.Green / 255f * by, b = goal.Blue / 255f * by;
        return SKColorFilter.CreateColorMatrix([keep, 0, 0, 0, r, 0, keep, 0, 0, g, 0, 0, keep, 0, b, 0, 0, 0, 1, 0]);
    }
}
