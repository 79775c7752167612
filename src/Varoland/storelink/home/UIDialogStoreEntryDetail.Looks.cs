/*
 * Builds the dialog for one store: a map at the left, the facts at the right and a button below
 * them. The parts that change later are handed to the dialog's fields while the tree is made. The
 * loading sign and the details share one panel, and the dialog's logic decides which of them is
 * seen.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogStoreEntryDetail
{
    [Template("Prefabs/UI/UIDialogStoreEntryDetail")]
    static SceneObject Looks()
    {
        // Map and facts both hang on mapWidth: the map's right inset is 839 - 31 - 384 = 424, and
        // the facts begin 384 + 40 = 424 from the left.
        const float width = 839,
            height = 540,
            mapWidth = 384;
        var dialog = new UIDialogStoreEntryDetail { fans = Label("", 20, Ink) };
        (dialog.fans.Wrap, dialog.fans.MinSize) = (false, 13);
        // Select and Deselect have the same size and place, so one of them has to be hidden;
        // SetButton sees to that.
        var details = Filling("Details")
            .Add(
                MapView.Looks("Map").Fill(14, 14, width - 31 - mapWidth, 14).Out(out dialog.map),
                Rect("Facts", 0, 0, new Column { Stretch = true, Spacing = 11.5f })
                    .Fill(mapWidth + 40, 21, 17, 92)
                    .Add(
                        Fact("Address", null, 24, 68).Out(out dialog.address),
                        Fact("Opening", "homebranch_opening", 21, 65).Out(out dialog.opening),
                        Fact("Points", "homebranch_points", 21, 65).Out(out dialog.points),
                        Rect("Fact", 0, 0, new LayoutElement { Height = 75 })
                            .Add(
                                Picture("Bubble", "Textures/Social/followers", 106, 75)
                                    .Pin(0, 0.5f)
                                    .Add(Filling("Followers", dialog.fans).Fill(43, 6.5f, 7, 21.5f))
                            )
                    ),
                WordButton("Select", "homebranch_button_select", 356, 65, Green)
                    .With(new MainButton())
                    .Pin(1, 0, -26, 18.5f)
                    .Out(out dialog.select),
                WordButton("Deselect", "homebranch_button_deselect", 356, 65, Coral).Pin(1, 0, -26, 18.5f).Out(out dialog.deselect)
            )
            .Out(out dialog.details);
        var panel = Panel("Panel", width, height, Coral, 50, Loading().Out(out dialog.loading), details)
            .Add(
                Rect("Title", 0, 0, Edged("homebranch_popup_title", 30, Coral)).Top(44, 64, 10),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f).Out(out dialog.close)
            );
        // The button that Dialog hands out as beside is wired to cancel, like Close.
        return Dialog(dialog, panel).Out(out dialog.beside);
    }

    /// <summary>The fact itself stands before its title in the tree, so that it is found first.</summary>
    static SceneObject Fact(string name, string? titleKey, float size, float height)
    {
        var value = StoreEntry.Line(name, size, Ink);
        var fact = Rect("Fact", 0, 0, new LayoutElement { Height = height }).Add(value);
        // Without a title the value keeps the whole height, as the address does.
        if (titleKey == null)
            return fact;
        var title = Words(titleKey, 15.5f, InkSoft);
        title.Align = TextAlign.Left | TextAlign.Middle;
        // Leaves the upper 24 to the title, which is 23 high: of the 65 of the opening hours 41
        // remain for the value.
        value.Fill(0, 24);
        return fact.Add(Rect("Title", 0, 0, title).Top(23));
    }
}
