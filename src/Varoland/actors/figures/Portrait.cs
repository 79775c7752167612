/*
 * Makes still pictures of people and mascots for menus, and works out how a member of staff looks.
 * For staff, LookOf builds the look, and the general Of draws it at one moment of the standing
 * clip.
 */
using SkiaSharp;

namespace Varoland;

/// <summary>People and mascots as they stand in menus.</summary>
static class Portrait
{
    static readonly SKRect Room = new(-0.6f, -1.22f, 0.6f, 0.06f);
    static readonly SKRect LargeRoom = new(-0.7f, -1.42f, 0.7f, 0.06f);

    public static Picture Of(StaffEntity staff) => Of(LookOf(staff), Art.Mood.Happy);

    /// <summary>Somebody of the staff, in the colours that were chosen.</summary>
    public static Art.IFigure LookOf(StaffEntity staff)
    {
        // Level 1 is dressed as level 2, and a negative variation counts as 0.
        var look = Art.Figures.Variation(
            Art.Figures.Staff(staff.IsMale ? 1 : 0, Math.Max(2, staff.MarketLevel)),
            Math.Max(0, staff.Variation)
        );
        // The index is also the colour slot; an entry without values keeps the look's own colour.
        for (int i = 0; i < staff.Colors.Count; i++)
            if (staff.Colors[i].Values is [var color, ..])
                look = Art.Figures.Colored(look, i, ((Color)color).ToDigits());
        return look;
    }

    public static Picture Of(Art.IFigure look, Art.Mood mood) =>
        DrawnPictures.Create(
            look.ToString() ?? "",
            new Art.Drawing(look is Art.Mascot ? LargeRoom : Room, g =>
                g.At(0, 0, () => Art.Rig.Draw(g, look, Art.Clips.Stand.At(0.4f), false, mood), 0.01f)
            ),
            isLasting: false
        );
}
