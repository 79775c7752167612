using System.Globalization;

namespace Varoland;

/// <summary>Who came, how they felt and what they bought: four pages. The first visit leads through all of them.</summary>
public sealed class UIMainMenuTabStatistics : UIPagedTab
{
    const float SNAP_DELAY = 0.1f;
    static readonly HelpTag[] Helps =
    [
        HelpTag.MAIN_MENU_STATISTICS_1,
        HelpTag.MAIN_MENU_STATISTICS_2,
        HelpTag.MAIN_MENU_STATISTICS_3,
        HelpTag.MAIN_MENU_STATISTICS_4,
    ];

    int pendingPage;

    protected override string SwipeValue => "2";

    public override void SetSub(int sub)
    {
        base.SetSub(sub);
        pendingPage = sub;
        Delay(SNAP_DELAY, () => SnapTo(sub));
    }

    void SnapTo(int page) => Pager.SetTargetIndex(page, 0);

    protected internal override void OnPause()
    {
        base.OnPause();
        pendingPage = 0;
        // Whatever was about to be explained comes another time.
        Pager.ScrollRect.Enabled = true;
    }

    protected override void OnPageChanged(int page)
    {
        if (page == 0 && pendingPage > 0)
            return;
        bool isExplained = HelpManager.GetInstance().Validate(this, Helps[page], (_, _) => Continue(page), UIMainMenu.HELP_DELAY);
        Pager.ScrollRect.Enabled = !isExplained;
    }

    /// <summary>On to the next page; who began in the middle sees the first one last.</summary>
    void Continue(int page)
    {
        Pager.ScrollRect.Enabled = true;
        if (page < Helps.Length - 1)
            SnapTo(page + 1);
        else if (HelpManager.GetInstance().IsActive(Helps[0]))
        {
            pendingPage = 0;
            SnapTo(0);
        }
    }
}

/// <summary>A page that shows one of several views, as the player chooses.</summary>
public abstract class UIStatisticsPage : UIComponent
{
    UIChoices choices = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        choices = Below<UIChoices>(inactive: true)!;
        choices.Changed += Show;
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        Show(choices.Chosen);
    }

    protected abstract void Show(int choice);
}

/// <summary>How many came, since the first day or just now, and how old they are.</summary>
public sealed class UIStatisticsCustomers : UIStatisticsPage
{
    public const int WHOLE = 0;
    public const int CURRENT = 1;

    protected override void Show(int choice)
    {
        var statistics = StatisticsManager.GetInstance();
        bool isWhole = choice == WHOLE;
        int[] counts = (isWhole ? statistics.GetTotalCustomerNumber() : statistics.GetCurrentCustomerNumber()) ?? new int[3];
        int sum = counts.Sum();
        Object.Find("Count")!.Get<Text>()!.Value = sum.ToString("N0", CultureInfo.CurrentCulture);
        Object.Find("Subtitle")!.Get<LocalizedText>()!.Key =
            "ui_main_menu_statistics_number_of_customers_" + (isWhole ? "total" : "current");
        Object.Find("Date")!.Get<Text>()!.Value = new DateTime(
            Options.GetInstance().GetLong(Option.OPENING_DATE, Time.Local.Ticks)
        ).ToString("d", CultureInfo.CurrentCulture);
        foreach (var (gauge, count) in Object.Find("Gauges")!.Children.Zip(counts))
            gauge.Find("progress")!.Get<Image>()!.FillAmount = sum == 0 ? 0 : (float)count / sum;
    }
}

/// <summary>The three products that were sold most.</summary>
public sealed class UIStatisticsTopProductGroups : UIComponent
{
    protected internal override void OnResume()
    {
        base.OnResume();
        var places = Object.Find("Places")!.Children;
        if (StatisticsManager.GetInstance().GetMostPurchasedProducts(out int[]? sold, places.Count) is not { } products)
            return;
        foreach (var (i, place) in places.Index())
        {
            bool isKnown = i < products.Length && sold![i] > 0;
            place.Find("ProductGroupIcon")!.Get<Image>()!.Picture = isKnown
                ? SpriteLoader.GetInstance().TryGetProductUISprite(products[i].Group, products[i].Index)
                : null;
            place.Find("Sold")!.Get<Text>()!.Value = isKnown ? sold![i].ToString("N0", CultureInfo.CurrentCulture) : "–";
        }
    }
}

/// <summary>Every product with its buyers, the most wanted first.</summary>
public sealed class UIStatisticsProductPanel : UIComponent
{
    readonly List<UIStatisticProductItem> rows = [];

    protected internal override void OnResume()
    {
        base.OnResume();
        var statistics = StatisticsManager.GetInstance();
        if (statistics.GetMostPurchasedProducts(out _, -1) is not { } products)
            return;
        var list = Object.Find("Rows")!;
        while (rows.Count < products.Length)
            rows.Add(Host.Templates.Build("Prefabs/UI/UIStatisticProductItem", list)!.Get<UIStatisticProductItem>()!);
        int[][][]? bought = statistics.GetProductPurchases(),
            impulses = statistics.GetImpulsivePurchases();
        foreach (var (row, (group, index)) in rows.Zip(products))
        {
            row.SetProductStatistic(group, index, Of(bought), Of(impulses));

            int[] Of(int[][][]? tables) => tables?.Select(t => t[(int)group - 1].ElementAtOrDefault(index - 1)).ToArray() ?? [];
        }
    }
}

/// <summary>What the age groups bought of one product.</summary>
public sealed class UIStatisticProductItem : Component
{
    public void SetProductStatistic(ProductGroup group, int index, int[] bought, int[] onImpulse)
    {
        int sum = bought.Sum();
        Object.Find("Picture")!.Get<Image>()!.Picture = SpriteLoader.GetInstance().TryGetProductUISprite(group, index);
        foreach (var (gauge, count) in Object.Find("Gauges")!.Children.Zip(bought))
            gauge.Find("progress")!.Get<Image>()!.FillAmount = sum == 0 ? 0 : (float)count / sum;
        Object.Find("Sold")!.Get<Text>()!.Value = sum.ToString("N0", CultureInfo.CurrentCulture);
        Object.Find("Impulse")!.Get<Text>()!.Value = onImpulse.Sum().ToString("N0", CultureInfo.CurrentCulture);
    }
}
