using System.Globalization;
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What something costs that can be exchanged for: an amount with its picture, small enough for a line or a button.</summary>
sealed class UICost : Component
{
    public const float WIDTH = 84;
    const float HEIGHT = 29;

    readonly Text amount = Label("", 17, Color.White, "Black");
    Image icon = null!;

    public static SceneObject Looks(Color ground)
    {
        var cost = new UICost();
        cost.amount.Align = TextAlign.Right | TextAlign.Middle;
        (cost.amount.Outline, cost.amount.OutlineColor) = (TITLE_OUTLINE, Deep(ground, 0.55f));
        var pill = new Shape
        {
            Style = new() { Radius = HEIGHT / 2, Fill = ground },
            IsPointerTarget = false,
        };
        return Rect("Cost", WIDTH, HEIGHT, pill, cost)
            .Add(Filling("Amount", cost.amount).Fill(6, 0, 33, 0), Icon("Icon", null, 27).Pin(1, 0.5f, -4).Out(out cost.icon));
    }

    /// <summary>Without a cost there is nothing to see.</summary>
    public void Show(Quantity? cost)
    {
        Object.Active = cost != null;
        if (cost == null)
            return;
        amount.Value = cost.Amount.ToString("N0", CultureInfo.CurrentCulture);
        icon.Picture = IconOf($"Textures/UI/ui_icon_currency_{(int)cost.Currency}");
    }
}
