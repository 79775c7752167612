/*
 * Shows a rank as a number on a plate, coloured for the first three. Looks builds the object and
 * keeps the plate and the text in fields, which Set needs afterwards.
 */
using System.Globalization;
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>A place among others; the first three shine.</summary>
public sealed class Medal : Component
{
    /// <summary>
    /// The order counts, because Set works out the number from these values.
    /// </summary>
    public enum MedalType
    {
        None,
        Bronce,
        Silver,
        Gold,
    }

    Image plate = null!;
    Text place = null!;

    public static SceneObject Looks()
    {
        var medal = new Medal { place = Label("", 24, Ink, "Black") };
        return Rect("Medal", 50, 50, medal)
            .Add(
                Icon("Plate", IconOf("Textures/Social/medal"), 50).Out(out medal.plate),
                Filling("Position", medal.place).Fill(0, 0, 0, 5.5f)
            );
    }

    public void Set(MedalType style, int position)
    {
        plate.Color = style switch
        {
            MedalType.None => Color.Clear,
            MedalType.Bronce => ResourceManager.GetColor("highscore_bronce"),
            MedalType.Silver => ResourceManager.GetColor("highscore_silver"),
            MedalType.Gold => ResourceManager.GetColor("highscore_gold"),
            _ => throw new ArgumentOutOfRangeException(nameof(style)),
        };
        // With a medal the given position is ignored: Gold is 3 and gives 1, Silver gives 2,
        // Bronce gives 3. Only None, whose plate is clear, shows the position itself.
        place.Value = (style == MedalType.None ? position : 4 - (int)style).ToString(CultureInfo.CurrentCulture);
    }
}
