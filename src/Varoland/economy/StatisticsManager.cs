namespace Varoland;

/// <summary>Counts who came, what was bought and how people felt, for the statistics pages.</summary>
public sealed partial class StatisticsManager : Singleton<StatisticsManager>, ISaveable<StatisticsManager.ContentEntity>
{
    public const int PERIOD_WEEK = 0, PERIOD_MONTH = 1, PERIOD_YEAR = 2;
    public const int WEEK_DAYS = 7, MONTH_DAYS = 30, YEAR_DAYS = 360, YEAR_MONTHS = 12;
    const int AGE_GROUPS = 3;
    const string FILE = "statistics";

    ContentEntity? entity;
    bool pendingLoad;

    static readonly ProductGroup[] Groups = [.. Enum.GetValues<ProductGroup>().Where(g => g != ProductGroup.NONE)];

    // ---- keeping them ----

    public ContentEntity? GetEntity() => pendingLoad ? null : entity;
    public void OnPreSave(ContentEntity saved) => saved.OnPreSerialization();
    public void OnPostSave(ContentEntity saved) { }

    public void OnLoad(ContentEntity? loaded)
    {
        pendingLoad = false;
        if (loaded == null)
        {
            entity = new ContentEntity(GameClock.GetInstance().Days);
            return;
        }
        loaded.OnPostSerialization();
        int known = loaded.ProductPurchases[0].CellCount, sold = Groups.Sum(g => ProductGroupExtensions.GetProductCount(g, -1, -1));
        if (known == sold)
        {
            entity = loaded;
            return;
        }
        Host.Log.Info($"Update statistics product count from {known} to {sold}");
        entity = new ContentEntity(GameClock.GetInstance().Days);
        entity.CopyFrom(loaded);
    }

    public void Save() => SaveUtils.Save(this, this, FILE, null, -1, null, true);

    public void Load(bool forceReload)
    {
        if (!forceReload && (entity != null || pendingLoad)) return;
        entity = null;
        pendingLoad = true;
        SaveUtils.Load(this, this, FILE, null, -1, true);
    }

    public void Clear()
    {
        SaveUtils.Clear(FILE, null, -1);
        entity = new ContentEntity(GameClock.GetInstance().Days);
    }

    // ---- recording ----

    public void AddCustomerNumber(int ageGroup, int number)
    {
        if (entity != null) entity.CustomerNumber[ageGroup] += number;
    }

    public void AddProductPurchase(int ageGroup, ProductEntity product, int amount) => Add(entity?.ProductPurchases, ageGroup, product,
        amount);

    public void AddImpulsivePurchase(int ageGroup, ProductEntity product, int amount) =>
        Add(entity?.ImpulsivePurchases, ageGroup, product, amount);

    static void Add(DataValues[]? tables, int ageGroup, ProductEntity product, int amount) =>
        tables?[ageGroup].AddValue((int)product.m_Type - 1, product.m_Index - 1, amount);

    public void AddHappinessValue(int ageGroup, float value, int day) => entity?.AddHappinessValue(ageGroup, value, day);

    // ---- reading ----

    public int[]? GetTotalCustomerNumber() => entity?.CustomerNumber;
    public int GetTotalCustomerCount() => entity?.CustomerNumber.Sum() ?? 0;

    public int[] GetCurrentCustomerNumber()
    {
        var numbers = new int[AGE_GROUPS];
        foreach (var customer in ActorManager.GetInstance()?.Customers ?? []) numbers[customer.AgeGroup]++;
        return numbers;
    }

    /// <summary>For each age group the average of each day or month, the oldest first; 0 where nobody left the market.</summary>
    public float[][]? GetHappiness(int period) => entity?.Happiness.Select(pair =>
    {
        int[] sums = pair[ContentEntity.HAPPINESS_SUM].Data[period], counts = pair[ContentEntity.HAPPINESS_COUNT].Data[period];
        return sums.Select((sum, i) => counts[i] == 0 ? 0 : (float)sum / counts[i] * 0.01f).ToArray();
    }).ToArray();

    public int[][][]? GetProductPurchases() => entity?.ProductPurchases.Select(t => t.Data).ToArray();
    public int[][][]? GetImpulsivePurchases() => entity?.ImpulsivePurchases.Select(t => t.Data).ToArray();

    public int GetAllImpulsivePurchasesForProduct(ProductEntity product) =>
        entity?.ImpulsivePurchases.Sum(t => t.GetValue((int)product.m_Type - 1, product.m_Index - 1)) ?? 0;

    /// <summary>Products by what was sold of them; those never sold come last.</summary>
    public (ProductGroup Group, int Index)[]? GetMostPurchasedProducts(out int[]? values, int count)
    {
        values = null;
        if (entity == null) return null;
        var ranking = Groups.SelectMany(group => Enumerable.Range(1, ProductGroupExtensions.GetProductCount(group, -1, -1)),
                (group, index) => (Group: group, Index: index, Sold: entity.ProductPurchases.Sum(t => t.GetValue((int)group - 1,
                    index - 1))))
            .OrderByDescending(p => p.Sold).Take(count < 0 ? int.MaxValue : count).ToList();
        values = [.. ranking.Select(p => p.Sold)];
        return [.. ranking.Select(p => (p.Group, p.Index))];
    }

    public override string ToString() => entity == null ? base.ToString() : $"Statistics[{entity}]";
}
