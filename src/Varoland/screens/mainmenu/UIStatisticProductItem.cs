/*
 * Fills a product's row, giving each bar its age group's part of the total bought and writing the
 * sums of purchases and impulse purchases beside them.
 */
using System.Globalization;

namespace Varoland;

/// <summary>What the age groups bought of one product.</summary>
public sealed partial class UIStatisticProductItem : Component
{
    readonly Image[] shares = new Image[UIStatisticsPage.AGE_COUNT];
    Image picture = null!;
    Text sold = null!;
    Text impulse = null!;

    public void SetProductStatistic(ProductGroup group, int index, int[] bought, int[] onImpulse)
    {
        int sum = bought.Sum();
        picture.Picture = SpriteLoader.GetInstance().TryGetProductUISprite(group, index);
        // With 2, 1 and 1 bought the bars stand at 0.5, 0.25 and 0.25; a sum of zero would
        // otherwise give 0 / 0, which is NaN.
        foreach (var (share, count) in shares.Zip(bought))
            share.FillAmount = sum == 0 ? 0 : (float)count / sum;
        sold.Value = sum.ToString("N0", CultureInfo.CurrentCulture);
        impulse.Value = onImpulse.Sum().ToString("N0", CultureInfo.CurrentCulture);
    }
}
