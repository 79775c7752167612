namespace Varoland;

/// <summary>Which market a game starts with, at which of its levels things open, and how long there is a service for it.</summary>
public sealed class MarketDataScriptable
{
    public int marketIndexDefault { get; set; }
    public int marketIndexFirstStart { get; set; } = -1;
    public int marketLevelMaximum { get; set; } = 5;
    public int marketLevelDefault { get; set; } = 1;
    public int marketLevelSupplier { get; set; } = 2;
    public int marketLevelCompactor { get; set; } = 3;
    public int marketLevelStaffRoom { get; set; } = 2;
    public int marketLevelParking { get; set; } = 2;
    public int marketLevelCartStation { get; set; } = 2;
    public int marketLevelAdvertisement { get; set; } = 2;
    public int marketLevelOrderingTerminal { get; set; } = 2;
    public int marketLevelQuizSign { get; set; } = 3;
    public int marketLevelBillboard { get; set; } = 2;
    public int marketLevelShoppingAssits { get; set; } = 3;
    public int marketLevelBakingStation { get; set; } = 4;
    public int marketLevelCampaign { get; set; } = 3;
    public int marketSeedMoney { get; set; } = 200;
    public int marketSeedVaroPoints { get; set; }

    /// <summary>A customer who waits at an empty shelf loses heart at every so many turns, four of which make a second.</summary>
    public int customerEmptyShelfTurns { get; set; } = 1;

    /// <summary>The first day without the online service, such as 2030-12-31; nothing as long as none is known.</summary>
    public DateTime? serviceEnds { get; set; }
}
