/*
 * Builds the object tree of the customer menu: a panel along the right edge with a header, a close
 * button and a sheet that holds two pages. Looks creates the component first, then First and
 * Second store the controls in its fields while they build the pages, so Init can wire them later.
 * The second page starts out inactive, and IsFeelingsActive swaps the two.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UICustomerMenu
{
    const float WIDTH = 398;

    [Template("Prefabs/UI/UICustomerMenu")]
    static SceneObject Looks()
    {
        var menu = new UICustomerMenu();
        var panel = menu.panel = Panel("Panel", WIDTH, 0, Grape, 68);
        // The anchors stretch the panel over the full height of its parent, which is why Panel got
        // 0 for a height. The -14 is a difference and not a size: a parent 600 high gives a panel
        // of 586.
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(1, 0), new(1, 1), new(1, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(WIDTH, -14), Vector2.Zero);
        var title = menu.headerTitle = Words("ui_customer_menu", 28, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Grape, 0.6f));
        panel.Find("Sheet")!.Add(menu.First(), menu.Second());
        // The close button hands out two components: the Button that Init wires, and the Image
        // whose picture changes to an arrow back on the second page.
        panel.Add(
            Rect("Title", 270, 43, title).Pin(0.5f, 1, -14, -17),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -13, -13).Out(out menu.cancel).Out(out menu.cancelSign)
        );
        return Filling("UICustomerMenu", menu).Add(Filling("Content", new CanvasGroup()).Add(DuskAround(0.2f).Out(out menu.beside), panel));
    }

    SceneObject First()
    {
        nameText = Label("", 24, Ink);
        nameText.Align = TextAlign.Left | TextAlign.Middle;
        var frame = new Shape
        {
            Style = new() { Radius = 21, Fill = Color.Parse("DFF3F4") },
            IsPointerTarget = false,
        };
        // Shares its row with the heading of the preferences, which is aligned left while this is
        // aligned right. It stays empty unless Invalidate writes the debug figures.
        patience = Label("", 13, InkSoft);
        patience.Align = TextAlign.Right | TextAlign.Middle;
        var preferences = Rect("Preferences", 0, 0, new Column { Stretch = true, Spacing = 8.5f });
        // Four rows of 28 with gaps of 8.5 take 137.5, so from 125 down they end at 262.5, above
        // the next heading at 282. A fifth row would end at 299 and run into it.
        for (int i = 0; i < preferenceBars.Length; i++)
            preferences.Add(
                Rect("Preference", 0, 28, new LayoutElement { Height = 28 })
                    .Add(
                        UIProgressBar
                            .Gliding("Bar", 294, 15.5f, [Icon("icon", null, 31).Pin(0, 0.5f, -41)])
                            .Pin(0, 0.5f, 43)
                            .Out(out preferenceBars[i])
                    )
            );
        return Filling("FirstPage")
            .Out(out firstPage)
            .Add(
                Rect("Frame", 71, 71, frame, new Clip { Radius = 21 })
                    .Pin(0, 1, 17, -13)
                    .Add(Icon("AgeGroup", null, 128).At(0, -24).Out(out ageGroup)),
                Rect("Name", 270, 30, nameText).Pin(0, 1, 100, -9),
                Rect("Happy", 263, 22, Heading("ui_customer_menu_happiness")).Pin(0, 1, 100, -38),
                UIProgressBar.Gliding("Happiness", 263, 20, [], new(0, 4.5f, 0, 4.5f)).Pin(0, 1, 100, -64).Out(out happinessBar),
                Section("ui_customer_menu_preferences", 97),
                Rect("Patience", 0, 0, patience).Top(24, 21, 97),
                preferences.Fill(26, 125, 18.5f, 0),
                Section("ui_customer_menu_shopping_list", 282),
                UIShoppingList.Wishes(118).Fill(11.5f, 313, 11.5f, 77).Out(out wishes).Out(out shoppingList),
                // The words have the whole row to themselves where there is nothing to pin.
                Rect("Foot", 0, 0, new Row { Spacing = 10 })
                    .Bottom(54, 15.5f, 14)
                    .Add(
                        WordButton("Feelings", "ui_customer_menu_feelings_history", 0, 54, Sky)
                            .With(new LayoutElement { GrowWidth = 1 })
                            .Out(out feelings),
                        SignButton("Pin", "tack", 54, Green).Out(out pin)
                    )
            );
    }

    SceneObject Second()
    {
        var history = UIFeelingHistory.Looks().Out(out feelingHistory);
        secondPage = Sliding("SecondPage", history).Fill(10, 10, 10, 10);
        // Has to agree with isFeelingsActive, which starts false. The setter ignores a value that
        // is no change, so it would not hide a page that began visible.
        secondPage.Active = false;
        return secondPage;
    }

    static SceneObject Section(string key, float down) => Rect("Section", 0, 0, Heading(key)).Top(24, 21, down);

    static LocalizedText Heading(string key)
    {
        var words = Words(key, 17, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return words;
    }
}
