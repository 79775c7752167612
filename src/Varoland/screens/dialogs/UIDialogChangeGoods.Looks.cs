/*
 * Builds the picture of the exchange dialog: the balances, the wheel of what is paid, an arrow,
 * the wheel of what comes back and the button. Looks makes the component first and lets Out put
 * the built parts into its fields, where Init and Invalidate use them. Pager runs once for each
 * side and fills the array it is given while it builds the rows. Both of those arrays follow the
 * order of Currencies, but the balances follow Holdings.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogChangeGoods
{
    /// <summary>
    /// Shared by a row and by the mark of the chosen one, so the mark is just one row high. The
    /// window of 284 shows about 2.65 rows.
    /// </summary>
    const float GOOD_HEIGHT = 107;

    [Template("Prefabs/UI/UIDialogChangeGoods")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogChangeGoods();
        var lines = Rect("Balances", 213, 0, new Column { Stretch = true, Spacing = 7 }, new SizeFitter { Height = true })
            .Pin(0, 1, 17, -21);
        // Line i gets its currency only in Init, from Holdings[i]; the array is as long as
        // Holdings, so no currency there goes without a line.
        for (int i = 0; i < dialog.balances.Length; i++)
            lines.Add(UIRequiredResourceItem.Line(isNeeded: false).Out(out dialog.balances[i]));
        var panel = Panel(
            "Panel",
            768,
            555,
            Teal,
            50,
            lines,
            Pemby.Standing(149, Pemby.STATE_SHOWING).Pin(0, 0, 64, 5.5f),
            Pager("Pay", "ui_change_goods_pay", dialog.paid).Pin(0, 1, 275, -14).Out(out dialog.payPager),
            Arrow().Pin(0, 1, 479.5f, -171),
            Pager("Receive", "ui_change_goods_receive", dialog.received).Pin(0, 1, 552, -14).Out(out dialog.receivePager),
            WordButton("Change", "ui_change_goods_button_active", 455, 64, Green)
                .With(new MainButton())
                .Pin(1, 0, -21, 18.5f)
                .Out(out dialog.change)
                .Out(out dialog.changeWords)
                .Add(Icon("Missing", null, 40).Pin(1, 0.5f, -17, 2).Out(out dialog.missingIcon))
        );
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_change_goods_header", 30, Teal)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel),
            Icon("Flying", null, 78).Out(out dialog.flyingIcon)
        );
        return Dialog(dialog, panel).Out(out dialog.beside);
    }

    static SceneObject Arrow()
    {
        var ground = new Shape
        {
            Style = new() { Radius = 23, Fill = Teal },
            IsPointerTarget = false,
        };
        return Rect("Arrow", 46, 46, ground).Add(Icon("Sign", Sign("right"), 33));
    }

    /// <summary>
    /// Builds a wheel and fills goods on the way: entry i is the row of Currencies[i]. Rows run
    /// from top to bottom while the scrollbar counts from the bottom, so row 0 of 7 has the index
    /// 6. Choose and Chosen turn the index round and depend on this order.
    /// </summary>
    static SceneObject Pager(string name, string key, Good[] goods)
    {
        var content = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1);
        foreach (var (i, currency) in Currencies.Index())
        {
            goods[i] = new(new(), Label("", 33, Ink, "Black"));
            content.Add(
                Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true })
                    .Add(
                        Rect("Good", 178, GOOD_HEIGHT, goods[i].Group, new Shape { Style = new() { Fill = Color.Clear } }, new Button())
                            .Add(
                                Icon("Icon", SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)currency}"), 82)
                                    .Pin(0, 0.5f, 14),
                                Rect("Rate", 68, 50, goods[i].Rate).Pin(1, 0.5f, -10)
                            )
                    )
            );
        }
        var window = new ShapeStyle
        {
            Radius = 18.5f,
            Fill = Color.White,
            Border = 2,
            BorderColor = Color.Parse("EAD9D2"),
        };
        // The scroll view moves only content, so this mark stays in place while the rows run past
        // it. It is no pointer target, so it takes no taps meant for a row.
        var chosen = new Shape
        {
            Style = new() { Radius = 14, Fill = Sun.WithAlpha(0.35f) },
            IsPointerTarget = false,
        };
        return Rect(name, 178, 334)
            .Add(
                Rect("Head", 0, 0, Words(key, 18.5f, InkSoft)).Top(28),
                Rect(
                        "Window",
                        178,
                        284,
                        new Shape { Style = window },
                        new Clip { Radius = 18.5f },
                        new ScrollView { Content = content.Rect },
                        new SnappingScrollbar()
                    )
                    .Pin(0.5f, 0)
                    .Add(Rect("Chosen", 169, GOOD_HEIGHT, chosen), content)
            );
    }
}
