namespace Varoland;

/// <summary>Which market a game starts with, and at which of its levels things open.</summary>
public sealed class MarketDataScriptable
{
    public int marketIndexDefault;
    public int marketIndexFirstStart = -1;
    public int marketLevelMaximum = 5;
    public int marketLevelDefault = 1;
    public int marketLevelSupplier = 2;
    public int marketLevelCompactor = 3;
    public int marketLevelStaffRoom = 2;
    public int marketLevelParking = 2;
    public int marketLevelCartStation = 2;
    public int marketLevelAdvertisement = 2;
    public int marketLevelOrderingTerminal = 2;
    public int marketLevelQuizSign = 3;
    public int marketLevelBillboard = 2;
    public int marketLevelShoppingAssits = 3;
    public int marketLevelBakingStation = 4;
    public int marketLevelCampaign = 3;
    public int marketSeedMoney = 200;
    public int marketSeedVaroPoints;
}
