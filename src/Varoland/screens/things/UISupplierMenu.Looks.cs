using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISupplierMenu
{
    const float BELOW_TALK = 218;

    [Template("Prefabs/UI/UISupplierMenu")]
    static SceneObject Looks()
    {
        var menu = new UISupplierMenu();
        var panel = menu.panel = Panel("Panel", 882, 612, Sky, 50);
        var speech = menu.speech = Words("", 18.5f, Ink, "Bold");
        speech.Align = TextAlign.Left | TextAlign.Middle;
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
                Rect("News", 498, 0, new Column { Spacing = 10 }, new SizeFitter { Height = true })
                    .Out(out menu.news)
                    .Pin(0, 1, 20, -BELOW_TALK)
                    .Add(
                        News("Groups", "ui_supplier_menu_new_groups", 154, 3, NewGroup).Out(out menu.groups),
                        News("Products", "ui_supplier_menu_new_products", 74, 6, NewProduct).Out(out menu.products)
                    ),
                UIRequiredResourcePanel.Resources().Pin(1, 1, -17, -17).Out(out menu.resources),
                WordButton("Upgrade", "ui_supplier_menu_button_upgrade", 306, 60, Green).Pin(1, 0, -17, 17).Out(out menu.upgrade)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_supplier_menu_header", 30, Sky)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out menu.cancel)
        );
        return Filling("UISupplierMenu", menu).Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk().Out(out menu.beside), panel));
    }

    /// <summary>A line between each level and the next; the menu lays them out.</summary>
    static SceneObject Steps()
    {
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
        return steps;
    }

    static SceneObject News(string name, string key, float height, int count, Func<SceneObject> cell)
    {
        const float headHeight = 30;
        var head = Words(key, 18.5f, InkSoft);
        head.Align = TextAlign.Left | TextAlign.Middle;
        var cells = Rect("Cells", 498, height, new Row { Spacing = 10 }).Pin(0, 1, 0, -headHeight);
        for (int i = 0; i < count; i++)
            cells.Add(cell());
        return Rect(name, 498, height + headHeight).Add(Rect("Head", 491, 26, head).Pin(0, 1), cells);
    }

    static SceneObject NewProduct() =>
        Rect("Cell", 74, 74, new Shape { Style = CardStyle, IsPointerTarget = false }).Add(Icon("Icon", null, 60).At(0, 1.5f));

    /// <summary>The shelf that a group needs, with its first product.</summary>
    static SceneObject NewGroup() =>
        Rect("Cell", 154, 154, new Shape { Style = CardStyle, IsPointerTarget = false })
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
