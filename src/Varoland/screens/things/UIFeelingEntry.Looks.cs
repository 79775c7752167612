/*
 * Builds the look of one feeling row, 54 high: a coloured line and an icon at the left, a small
 * mark, and the text beside them. The new component receives its icon, mark and words while the
 * tree is built, so Show can fill them afterwards.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIFeelingEntry
{
    [Template("Prefabs/UI/UIFeelingEntry")]
    static SceneObject Looks()
    {
        // The text starts empty, as Show sets its key.
        var entry = new UIFeelingEntry { words = Words("", 16.5f, Ink, "Bold") };
        entry.words.Align = TextAlign.Left | TextAlign.Middle;
        var ground = new Shape
        {
            Style = new() { Radius = 13, Fill = Color.Parse("FFF9F0") },
            IsPointerTarget = false,
        };
        var line = new Shape
        {
            Style = new() { Fill = Sky },
            IsPointerTarget = false,
        };
        // The background shape sits on the row itself, so the pieces added below are its children.
        return Rect("Feeling", 0, 54, entry, new LayoutElement { Height = 54 }, ground)
            .Add(
                // The entries' pieces form one line through the whole visit.
                Rect("Time", 4.5f, 14, line).Pin(0, 0, 28, -10.5f),
                Icon("Icon", null, 48).Pin(0, 0.5f, 5.5f).Out(out entry.icon),
                Icon("Mark", null, 21).Pin(0, 0, 36, 3).Out(out entry.mark),
                Filling("Text", entry.words).Fill(63, 3, 8.5f, 3)
            );
    }
}
