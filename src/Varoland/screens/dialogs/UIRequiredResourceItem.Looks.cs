/*
 * Builds one line with icon, amount and coloured rim, in a plain form that only shows a balance
 * and in a form for prices. The second also has a button, a tick and a cost.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIRequiredResourceItem
{
    /// <summary>How much there is of a good; where some of it is needed, a tick tells that it is enough, or else a cost what would help.</summary>
    public static SceneObject Line(bool isNeeded)
    {
        const float height = 38;
        var item = new UIRequiredResourceItem { amountText = Label("", 18.5f, Ink) };
        item.amountText.Align = TextAlign.Right | TextAlign.Middle;
        // The field lies 2 inside the label and its radius is 2 smaller, 17 against 19, which
        // leaves an even rim. The item colours that rim by whether there is enough.
        var line = Rect("Line", 0, height, new LayoutElement { Height = height }, new CanvasGroup(), item)
            .Add(
                Filling(
                        "Label",
                        new Image
                        {
                            Style = new() { Radius = height / 2, Fill = Color.White },
                            IsPointerTarget = false,
                        }
                    )
                    .Out(out item.label),
                Filling(
                        "Field",
                        new Shape
                        {
                            Style = new() { Radius = height / 2 - 2, Fill = Color.Parse("FFFDF8") },
                            IsPointerTarget = isNeeded,
                        }
                    )
                    .Fill(2, 2, 2, 2),
                Filling("Amount", item.amountText).Fill(46, 0, isNeeded ? 38 : 16, 0.5f),
                Icon("Icon", null, height).Pin(0, 0.5f, 3).Out(out item.icon)
            );
        if (!isNeeded)
            return line;
        // Button, tick and cost exist only from here on, so Wire and ShowCost may be called only
        // on lines built with isNeeded true.
        return line.With(item.button = new())
            .Add(
                Icon("Check", IconOf("yes"), 26).Pin(1, 0.5f, -7).Out(out item.check),
                UICost.Looks(Sky).Pin(1, 0.5f, -4.5f).Out(out item.cost)
            );
    }
}
