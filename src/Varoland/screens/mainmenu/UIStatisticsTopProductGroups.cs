using System.Globalization;

namespace Varoland;

/// <summary>The three products that were sold most.</summary>
public sealed partial class UIStatisticsTopProductGroups : UIComponent
{
    /// <summary>What stands on a step, and how often it was sold.</summary>
    sealed record Place(Image Icon, Text Sold);

    readonly Place[] places = new Place[3];

    protected internal override void OnResume()
    {
        base.OnResume();
        if (StatisticsManager.GetInstance().GetMostPurchasedProducts(out int[]? sold, places.Length) is not { } products)
            return;
        foreach (var (i, place) in places.Index())
        {
            bool isKnown = i < products.Length && sold![i] > 0;
            place.Icon.Picture = isKnown ? SpriteLoader.GetInstance().TryGetProductUISprite(products[i].Group, products[i].Index) : null;
            place.Sold.Value = isKnown ? sold![i].ToString("N0", CultureInfo.CurrentCulture) : "–";
        }
    }
}
