/*
 * Builds the supplier's panel: the figure with speech and level bar at the top, the new groups and
 * products below, then the required resources and the upgrade button. Steps, News and Card make
 * more pieces than may be needed, and UISupplierMenu.cs shows, sizes and fills them for the
 * current level. It finds many of them by name, so names such as "Cells", "Icon" or "Field" must
 * match on both sides.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISupplierMenu
{
    /// <summary>As many as any step brings.</summary>
    const int MOST_NEWS = 3;
    /// <summary>
    /// Three cards are 3 * 164 - 10 = 482 wide, with the gaps between them.
    /// </summary>
    const float CARD = 154;
    const float BETWEEN_CARDS = 10;

    [Template("Prefabs/UI/UISupplierMenu")]
    static SceneObject Looks()
    {
        // Made first, so that each piece can be handed to its field as it is built.
        var menu = new UISupplierMenu();
        var panel = Panel("Panel", 882, 498, Sky, 50);
        var speech = menu.speech = Words("", 18.5f, Ink, "Bold");
        speech.Align = TextAlign.Left | TextAlign.Middle;
        // Panel brings the child called "Sheet"; everything but title, cancel button and dusk goes
        // into it.
        panel
            .Find("Sheet")!
            .Add(
                Rect("Talk", 526, 206)
                    .Out(out menu.talk)
                    .Pin(0, 1)
                    .Add(
                        Rect("Bazzo", 235, 327, new Bazzo { IsPointerTarget = false }).Pin(0, 1, -24, 114).Out(out menu.bazzo),
                        Rect("Bubble", 341, 92, new Shape { Style = CardStyle, IsPointerTarget = false })
                            .Pin(0, 1, 182, -21)
                            .Add(Filling("Speech", speech).Fill(15.5f, 7, 15.5f, 10)),
                        Bar("Bar", 265, 27, Green).Out(out menu.bar).Pin(0, 1, 182, -142).Add(Steps().Out(out menu.steps)),
                        Rect("Level", 64, 31, Label("", 20, Ink)).Pin(0, 1, 449, -140).Out(out menu.level),
                        Icon("Check", IconOf("yes"), 38).Pin(0, 1, 431, -137).Out(out menu.check)
                    ),
                Rect("News", 0, 0, new Row { Spacing = BETWEEN_CARDS }, new SizeFitter { Width = true, Height = true })
                    .Out(out menu.news)
                    .Pin(0, 1, 20, -220)
                    .Add(
                        News("Groups", "ui_supplier_menu_new_groups").Out(out menu.groups),
                        News("Products", "ui_supplier_menu_new_products").Out(out menu.products)
                    ),
                UIRequiredResourcePanel.Resources().Pin(1, 1, -17, -17).Out(out menu.resources),
                WordButton("Upgrade", "ui_supplier_menu_button_upgrade", 306, 60, Green).Pin(1, 0, -17, 17).Out(out menu.upgrade)
            );
        // Added to the panel itself and not to its sheet, so that both can sit at the panel's
        // edge.
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_supplier_menu_header", 30, Sky)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out menu.cancel)
        );
        // The dusk comes before the panel, so it lies behind it and the panel's buttons stay in
        // reach. It doubles as the button that closes the menu.
        return Filling("UISupplierMenu", menu)
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp(), new Magnified { Panel = panel.Rect })
                    .Add(Dusk().Out(out menu.beside), panel)
            );
    }

    /// <summary>A line between each level and the next; the menu lays them out.</summary>
    static SceneObject Steps()
    {
        // Nine lines part ten levels; a supplier with more would lack lines at the end, so raise
        // this together with the highest level.
        const int most = 9;
        var steps = Filling("Steps");
        for (int i = 0; i < most; i++)
            steps.Add(
                Filling(
                    "Step",
                    new Shape
                    {
                        Style = new() { Fill = Color.White.WithAlpha(0.75f) },
                        IsPointerTarget = false,
                    }
                )
            );
        // All lines still fill the whole bar here; SetLevel narrows each one and moves it to its
        // place.
        return steps;
    }

    /// <summary>
    /// One section, with a heading and a row of cards. The key names the heading's text, the name
    /// only the object.
    /// </summary>
    static SceneObject News(string name, string key)
    {
        const float headHeight = 30;
        var head = Words(key, 18.5f, InkSoft);
        head.Align = TextAlign.Left | TextAlign.Middle;
        // Hangs below the heading by its height. The width of 0 does no harm, as the row places
        // the cards by their own size.
        var cells = Rect("Cells", 0, CARD, new Row { Spacing = BETWEEN_CARDS }).Pin(0, 1, 0, -headHeight);
        // Cards are never built later, so a step that brings more than MOST_NEWS products to a
        // section would show only the first ones.
        for (int i = 0; i < MOST_NEWS; i++)
            cells.Add(Card());
        // The width is that of one card until Show sets it from the number of cards in use; the
        // height is fixed at 154 + 30 = 184.
        return Rect(name, CARD, CARD + headHeight).Add(Rect("Head", 0, 0, head).Top(headHeight - 4), cells);
    }

    /// <summary>A product and where it belongs: a group's first one with the shelf that it needs.</summary>
    static SceneObject Card() =>
        Rect("Cell", CARD, CARD, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Filling(
                        "Field",
                        new Image
                        {
                            Style = new() { Radius = 13, Fill = Color.White },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(7, 7, 7, 41),
                Icon("Shelf", null, 102).Pin(0.5f, 1, 0, -5.5f),
                Icon("Icon", null, 44).Pin(1, 0, -4.5f, 33),
                Rect("Name", 0, 0, Label("", 15.5f, Ink)).Bottom(28, 7, 8.5f)
            );
}
