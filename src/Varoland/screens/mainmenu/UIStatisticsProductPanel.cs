/*
 * Reads the statistics each time the page resumes and fills the rows in the order of the products,
 * building new rows only when there are too few.
 */
namespace Varoland;

/// <summary>Every product with its buyers, the most wanted first.</summary>
public sealed partial class UIStatisticsProductPanel : UIComponent
{
    readonly List<UIStatisticProductItem> rows = [];
    SceneObject list = null!;

    protected internal override void OnResume()
    {
        base.OnResume();
        var statistics = StatisticsManager.GetInstance();
        if (statistics.GetMostPurchasedProducts(out _, -1) is not { } products)
            return;
        while (rows.Count < products.Length)
            rows.Add(Host.Templates.Build("Prefabs/UI/UIStatisticProductItem", list)!.Get<UIStatisticProductItem>()!);
        int[][][]? bought = statistics.GetProductPurchases(),
            impulses = statistics.GetImpulsivePurchases();
        foreach (var (row, (group, index)) in rows.Zip(products))
        {
            row.SetProductStatistic(group, index, Of(bought), Of(impulses));

            // Takes one product's count from the table of each age group. Group and index start at
            // 1, so group 2 with index 3 reads t[1][2]; an index past the end counts as 0.
            int[] Of(int[][][]? tables) => tables?.Select(t => t[(int)group - 1].ElementAtOrDefault(index - 1)).ToArray() ?? [];
        }
    }
}
