namespace Varoland;

/// <summary>One market as it is saved, and what a market of each level starts with.</summary>
public sealed class MarketEntity : Entity
{
    const int BAKING_LEVEL = 4;
    const int STRUCTURES_LEVEL = 2;
    const int MOST_CELLS = 100;

    public int m_Level;
    public string? m_Name;
    public SVector2 m_Size;

    [Term]
    public SVector2 m_Boundaries;

    [Term]
    public SColor m_GridColor = Color.White;

    [Term]
    public List<ProductGroup> m_ProductGroups = [];

    public List<float> m_HappinessHistory = [];

    [Term]
    public List<Quantity> m_UpgradePrice = [];

    public List<string>? m_UpgradeInfo;
    public List<string> m_NoticedIds = [];
    public bool m_IsPendingUpgrade;

    /// <summary>Nothing was shut off by growing: what is, the player wants so. The first versions didn't look.</summary>
    public bool m_IsInOrder;
    public List<ElementEntity> m_Elements = [];
    public List<StaffEntity> m_Staff = [];
    public AdvertisementEntity m_Advertisement = new();
    public OrderingTerminalEntity m_OrderingTerminal = new();
    public QuizSignEntity m_QuizSign = new();
    public BillboardEntity m_Billboard = new();

    /// <summary>The purse of the same moment. Which save it was stands in the preferences, too.</summary>
    public List<Quantity>? m_Purse;
    public long m_SaveNumber;

    /// <summary>Somebody has built something, and would miss it.</summary>
    public bool IsBegun => m_Level > 1 || m_Elements.Exists(static e => e is ShelfEntity);

    public int Level
    {
        get => m_Level;
        set => m_Level = value;
    }

    /// <summary>Chosen by the player, shown on the sign as it is.</summary>
    public string? Name
    {
        get => m_Name;
        set => m_Name = value;
    }

    /// <summary>Of the floor, in cells.</summary>
    public SVector2 Size
    {
        get => m_Size;
        set => m_Size = value;
    }

    /// <summary>How much farther the camera may look.</summary>
    public SVector2 Boundaries
    {
        get => m_Boundaries;
        set => m_Boundaries = value;
    }

    public SColor GridColor
    {
        get => m_GridColor;
        set => m_GridColor = value;
    }
    public List<ProductGroup> ProductGroups
    {
        get => m_ProductGroups;
        set => m_ProductGroups = value;
    }
    public List<float> HappinessHistory
    {
        get => m_HappinessHistory;
        set => m_HappinessHistory = value;
    }

    /// <summary>Of the step to the next level.</summary>
    public List<Quantity> UpgradePrice
    {
        get => m_UpgradePrice;
        set => m_UpgradePrice = value;
    }

    /// <summary>For each kind of structure and each product group the ID of what it has been upgraded to.</summary>
    public List<string> UpgradeInfo
    {
        get => m_UpgradeInfo ??= CreateUpgradeInfo();
        set => m_UpgradeInfo = value;
    }

    public List<string> NoticedIds
    {
        get => m_NoticedIds;
        set => m_NoticedIds = value;
    }
    public bool IsPendingUpgrade
    {
        get => m_IsPendingUpgrade;
        set => m_IsPendingUpgrade = value;
    }
    public List<ElementEntity> Elements
    {
        get => m_Elements;
        set => m_Elements = value;
    }
    public List<StaffEntity> Staff
    {
        get => m_Staff;
        set => m_Staff = value;
    }
    public AdvertisementEntity Advertisement
    {
        get => m_Advertisement;
        set => m_Advertisement = value;
    }
    public OrderingTerminalEntity OrderingTerminal
    {
        get => m_OrderingTerminal;
        set => m_OrderingTerminal = value;
    }
    public QuizSignEntity QuizSign
    {
        get => m_QuizSign;
        set => m_QuizSign = value;
    }
    public BillboardEntity Billboard
    {
        get => m_Billboard;
        set => m_Billboard = value;
    }

    // ---- how far things have been upgraded ----

    static readonly ProductGroup[] Groups = [.. Enum.GetValues<ProductGroup>().Where(g => g != ProductGroup.NONE)];

    public List<string> CreateUpgradeInfo() =>
        [
            IDFactory.GetStructureId(typeof(BakingStationEntity), Math.Max(m_Level, BAKING_LEVEL), 1),
            IDFactory.GetStructureId(typeof(CheckoutEntity), m_Level, 1),
            .. new[] { typeof(CartStationEntity), typeof(ParkingEntity), typeof(StaffRoomEntity), typeof(SupplierEntity) }.Select(type =>
                IDFactory.GetStructureId(type, Math.Max(m_Level, STRUCTURES_LEVEL), 1)
            ),
            .. Groups.Select(FirstShelf),
        ];

    string FirstShelf(ProductGroup group) => IDFactory.GetShelfId(group, Math.Max(m_Level, group.GetMarketLevel()), 1);

    static int GroupOf(string id) => IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_GROUP);

    static int LevelOf(string id) => IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_LEVEL);

    static int MarketLevelOf(string id) => IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_MARKET_LEVEL);

    /// <summary>The steps that things of a kind have reached. Before it answers, it adds what games from before these things lack.</summary>
    public List<string> GetUpgradeInfo(Type type)
    {
        foreach (var group in Groups)
            if (!UpgradeInfo.Exists(id => GroupOf(id) == (int)group))
                UpgradeInfo.Add(FirstShelf(group));
        // Games of long ago called the baking station by another name.
        if (UpgradeInfo.Remove("BakeStation_m4_l1"))
            UpgradeInfo.Add(IDFactory.GetStructureId(typeof(BakingStationEntity), Math.Max(m_Level, BAKING_LEVEL), 1));
        return [.. UpgradeInfo.Where(id => IDFactory.GetType(id).IsAssignableTo(type)).OrderBy(GroupOf)];
    }

    public string? GetUpgradeInfo(ProductGroup group) => GetUpgradeInfo(typeof(ShelfEntity)).Find(id => GroupOf(id) == (int)group);

    public int GetUpgradeLevel(Type type) => GetUpgradeInfo(type) is [var first, ..] ? LevelOf(first) : 1;

    public int GetUpgradeLevel(ProductGroup group) => GetUpgradeInfo(group) is { } id ? LevelOf(id) : 1;

    // Before a market grows, all that its level can have must be fully upgraded. Every month has an offer, so its shelves count, too.
    bool IsWanted(string id) => MarketLevelOf(id) <= m_Level;

    public bool IsWanted(ProductGroup group) => GetUpgradeInfo(group) is { } id && IsWanted(id);

    /// <summary>How many of the things that this market can have are fully upgraded, and how many there are.</summary>
    public int GetUpgradeNumbers(Type type, out int count)
    {
        var ids = GetUpgradeInfo(type).FindAll(IsWanted);
        count = ids.Count;
        return ids.Count(id => TheLists.TryGetElement(id) is { IsFullyUpgraded: true });
    }

    /// <summary>The single upgrades that these things were given, and how many there are.</summary>
    public (int Done, int All) CountUpgrades(Type type)
    {
        var things = GetUpgradeInfo(type).Where(IsWanted).Select(TheLists.TryGetElement).OfType<ElementEntity>().ToList();
        return (things.Sum(static t => Math.Min(t.Level, t.LevelMax) - 1), things.Sum(static t => t.LevelMax - 1));
    }

    public int GetStructureUpgradeNumbers(out int count) => GetUpgradeNumbers(typeof(StructureEntity), out count);

    public int GetProductGroupUpgradeNumbers(out int count) => GetUpgradeNumbers(typeof(ShelfEntity), out count);

    public int GetGlobalStructureUpgradeLevel(Type type)
    {
        if (GetUpgradeInfo(type) is not [var id, ..] || m_Level < MarketLevelOf(id))
            return -1;
        return TheLists.TryGetElement(id) is { IsFullyUpgraded: true } ? m_Level : m_Level - 1;
    }

    public int GetGlobalProductGroupUpgradeLevel(ProductGroup group) =>
        GetUpgradeInfo(group) is { } id && TheLists.TryGetElement(id) is { IsFullyUpgraded: true } ? m_Level : m_Level - 1;

    public void UpdateUpgradeInfo(ElementEntity entity, bool applyOnEntity, bool maxLevel)
    {
        int level = maxLevel ? entity.LevelMax : Math.Min(entity.Level + 1, entity.LevelMax);
        // One entry for all of a kind, also if one of them has lagged behind.
        string kind = WithLevel(entity.ID!, 1);
        var known = UpgradeInfo.FindAll(id => WithLevel(id, 1) == kind);
        UpgradeInfo.RemoveAll(known.Contains);
        UpgradeInfo.Add(WithLevel(kind, known.Select(LevelOf).Append(level).Max()));
        if (applyOnEntity)
            entity.Level = level;

        static string WithLevel(string id, int level) => new IDFactory(id).ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, level).Build();
    }

    /// <summary>After the market has grown: what no larger market has anew stays as good as it was.</summary>
    public void KeepUpgrades(MarketEntity smaller)
    {
        foreach (string id in smaller.UpgradeInfo.Except(UpgradeInfo).ToList())
            if (TheLists.TryGetElement(id) != null && TheLists.TryGetElement(FirstOfThisMarket(id)) == null)
                UpgradeInfo.Add(id);

        // Its first step: a larger market may have fewer of them.
        string FirstOfThisMarket(string id) =>
            new IDFactory(id)
                .ReplaceAttribute(IDFactory.ATTRIBUTE_MARKET_LEVEL, m_Level)
                .ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, 1)
                .Build();
    }

    // ---- what the player has seen ----

    public bool SetNoticed(string id, bool noticed)
    {
        if (!noticed)
            return m_NoticedIds.Remove(id);
        if (m_NoticedIds.Contains(id))
            return false;
        m_NoticedIds.Add(id);
        return true;
    }

    public bool SetNoticed(Entity entity, bool noticed) => SetNoticed(entity.ID!, noticed);

    public void SetNoticed(IEnumerable<Entity> entities)
    {
        foreach (var entity in entities)
            SetNoticed(entity, entity.Noticed);
    }

    public bool IsNoticed(string id) => m_NoticedIds.Contains(id);

    public bool IsNoticed(Entity entity) => IsNoticed(entity.ID!);

    // ---- saving ----

    public void UpdateStaff()
    {
        m_Staff = [];
        foreach (var staff in ThePeople.Staff)
        {
            staff.SpawnPosition = staff.Position;
            m_Staff.Add(staff.Entity);
        }
    }

    /// <summary>
    /// A market without a till, or later without a shelf, is no market: something went wrong before. Nor is one that no level has: records
    /// come from elsewhere, too.
    /// </summary>
    public bool IsValid() =>
        TheLists.Markets.Exists(m => m.Level == m_Level)
        && m_Size is { x: >= 1 and <= MOST_CELLS, y: >= 1 and <= MOST_CELLS }
        && m_Elements.Exists(e => e is CheckoutEntity)
        && (m_Level == 1 || m_Elements.Exists(e => e is ShelfEntity));

    public override string ToString() =>
        $"Market[{RecordText.Inner(base.ToString())}, Level: {Level}, Name: {Name}, Size: {Size}, "
        + $"Price: {UpgradePrice.ToCString()}, GridColor: {GridColor}]";
}
