namespace Varoland;

/// <summary>Counts who came, what was bought and how people felt, for the statistics pages.</summary>
public sealed partial class StatisticsManager : SavedSingleton<StatisticsManager, StatisticsManager.ContentEntity>
{
    public const int PERIOD_WEEK = 0;
    public const int PERIOD_MONTH = 1;
    public const int PERIOD_YEAR = 2;
    public const int WEEK_DAYS = 7;
    public const int MONTH_DAYS = 30;
    public const int YEAR_DAYS = 360;
    public const int YEAR_MONTHS = 12;
    const int AGE_GROUPS = 3;

    static readonly ProductGroup[] Groups = [.. Enum.GetValues<ProductGroup>().Where(g => g != ProductGroup.NONE)];

    // ---- keeping them ----

    protected override string FileName => "statistics";

    public override void OnPreSave(ContentEntity entity) => entity.OnPreSerialization();

    protected override void Take(ContentEntity? saved)
    {
        m_Entity = saved ?? new ContentEntity(GameClock.GetInstance().Days);
        if (saved == null)
            return;
        saved.OnPostSerialization();
        int known = saved.ProductPurchases[0].CellCount,
            sold = Groups.Sum(g => ProductGroupExtensions.GetProductCount(g, -1, -1));
        if (known == sold)
            return;
        Host.Log.Info($"Update statistics product count from {known} to {sold}");
        saved.ResizeProductTables();
    }

    // ---- recording ----

    public void AddCustomerNumber(int ageGroup, int number)
    {
        if (m_Entity != null)
            m_Entity.CustomerNumber[ageGroup] += number;
    }

    public void AddProductPurchase(int ageGroup, ProductEntity product, int amount) =>
        Add(m_Entity?.ProductPurchases, ageGroup, product, amount);

    public void AddImpulsivePurchase(int ageGroup, ProductEntity product, int amount) =>
        Add(m_Entity?.ImpulsivePurchases, ageGroup, product, amount);

    static void Add(DataValues[]? tables, int ageGroup, ProductEntity product, int amount) =>
        tables?[ageGroup].AddValue((int)product.m_Type - 1, product.m_Index - 1, amount);

    public void AddHappinessValue(int ageGroup, float value, int day) => m_Entity?.AddHappinessValue(ageGroup, value, day);

    // ---- reading ----

    public int[]? GetTotalCustomerNumber() => m_Entity?.CustomerNumber;

    public int GetTotalCustomerCount() => m_Entity?.CustomerNumber.Sum() ?? 0;

    public int[] GetCurrentCustomerNumber()
    {
        var numbers = new int[AGE_GROUPS];
        foreach (var customer in ThePeople.Customers)
            numbers[customer.AgeGroup]++;
        return numbers;
    }

    /// <summary>For each age group the average of each day or month up to today's, the oldest first; nothing where nobody left the market.</summary>
    public float?[][]? GetHappiness(int period)
    {
        m_Entity?.MoveOn(GameClock.GetInstance().Days);
        return m_Entity
            ?.Happiness.Select(pair =>
            {
                int[] sums = pair[ContentEntity.HAPPINESS_SUM].Data[period],
                    counts = pair[ContentEntity.HAPPINESS_COUNT].Data[period];
                return sums.Select((sum, i) => counts[i] == 0 ? (float?)null : (float)sum / counts[i] * 0.01f).ToArray();
            })
            .ToArray();
    }

    /// <summary>Somebody has left the market this week.</summary>
    public bool KnowsHappiness => GetHappiness(PERIOD_WEEK)?.Any(static ages => ages.Any(static day => day != null)) == true;

    public int[][][]? GetProductPurchases() => m_Entity?.ProductPurchases.Select(t => t.Data).ToArray();

    public int[][][]? GetImpulsivePurchases() => m_Entity?.ImpulsivePurchases.Select(t => t.Data).ToArray();

    public int GetAllImpulsivePurchasesForProduct(ProductEntity product) =>
        m_Entity?.ImpulsivePurchases.Sum(t => t.GetValue((int)product.m_Type - 1, product.m_Index - 1)) ?? 0;

    /// <summary>Products by what was sold of them; those never sold come last.</summary>
    public (ProductGroup Group, int Index)[]? GetMostPurchasedProducts(out int[]? values, int count)
    {
        values = null;
        if (m_Entity == null)
            return null;
        var ranking = Groups
            .SelectMany(
                group => Enumerable.Range(1, ProductGroupExtensions.GetProductCount(group, -1, -1)),
                (group, index) =>
                    (Group: group, Index: index, Sold: m_Entity.ProductPurchases.Sum(t => t.GetValue((int)group - 1, index - 1)))
            )
            .OrderByDescending(p => p.Sold)
            .Take(count < 0 ? int.MaxValue : count)
            .ToList();
        values = [.. ranking.Select(p => p.Sold)];
        return [.. ranking.Select(p => (p.Group, p.Index))];
    }

    public override string ToString() => m_Entity == null ? base.ToString() : $"Statistics[{m_Entity}]";
}
