namespace Varoland;

/// <summary>Numbers that hold for the whole game.</summary>
public sealed partial class GameManager
{
    sealed class Flags
    {
        public bool Build;
        public bool Console;
        public int LegacySupplier;
    }

    static Flags Statics => Host.Current.State<Flags>();

    /// <summary>The test endpoints of the online services.</summary>
    public static bool DEBUG_BUILD
    {
        get => Statics.Build;
        set => Statics.Build = value;
    }

    /// <summary>The debug panel with its labels, and the console. Set it before the game starts.</summary>
    public static bool DEBUG_CONSOLE
    {
        get => Statics.Console;
        set => Statics.Console = value;
    }

    /// <summary>The game's online service has ended: everybody who enters the market reads a farewell.</summary>
    public static bool SERVICE_ENDS => GetInstance().MarketData.serviceEnds <= Time.Local;

    /// <summary>The market level at which the supplier of earlier versions was brought up to date.</summary>
    public static int LEGACY_SUPPLIER
    {
        get => Statics.LegacySupplier;
        set => Statics.LegacySupplier = value;
    }

    public const int GLIMMARK_ICON_COUNT = 4;
    public const int SCORE_PER_HAPPINESS = 1;
    public const int SCORE_PER_SHELF_UPGRADE = 0;
    public const int SCORE_PER_STRUCTURE_UPGRADE = 0;
    public const int SCORE_PER_MARKET_UPGRADE = 0;
    public const int SCORE_PER_ACHIEVEMENT = 0;
    public const int SPECIAL_EVENT_MARKET_LEVEL_MINIMUM = 2;
    public const float AUTO_SAVE_INTERVAL_DEFAULT = 300;
    public const int SCHEDULED_NOTIFICATION_DELAY_DAYS = 2;
    const int REMINDER_COUNT = 5;
    public const float USER_SCORE_INTERVAL = 1800;
    public const float AD_VIDEO_INTERVAL = 900;

    // What happens while the player is away, by market level from 1 to 5.
    public const int ABSCENCE_MAXIMUM_HOURS = 48;
    public const int ABSCENCE_EARNINGS_MINIMUM_MINUTES = 20;
    public static IReadOnlyList<int> ABSCENCE_EARNINGS_MONEY_PER_HOUR { get; } = [10, 20, 30, 40, 50];
    public static IReadOnlyList<float> ABSCENCE_RUBBISH_PER_HOUR { get; } = [0.05f, 0.075f, 0.1f, 0.15f, 0.2f];
    public static IReadOnlyList<float> ABSCENCE_SHELVES_AMOUNT_DRAIN_PER_HOUR { get; } = [0.35f, 0.35f, 0.35f, 0.35f, 0.35f];
    public static IReadOnlyList<float> ABSCENCE_SHELVES_HEALTH_DRAIN_PER_HOUR { get; } = [0.35f, 0.35f, 0.35f, 0.35f, 0.35f];

    /// <summary>Which product group of the campaign a month shows, repeated every five months.</summary>
    public static IReadOnlyList<int> CAMPAIGN_ORDER { get; } = [3, 1, 2, 4, 5];

    public const int WEAK_PERFORMANCE_RAM_THRESHOLD = 1023;
    public const int WEAK_PERFORMANCE_CPU_THRESHOLD = 2000;
    public const int SOCIAL_HOME_BRANCH_RANK_WIN_MAXIMUM = 3;
    public const PresentTag SOCIAL_GIFT_PRESENT_SIZE = PresentTag.MEDIUM;
    public const PresentTag SOCIAL_HOME_BRANCH_RANK_1_PRESENT_SIZE = PresentTag.LARGE;
    public const PresentTag SOCIAL_HOME_BRANCH_DEFAULT_PRESENT_SIZE = PresentTag.MEDIUM;

    // Not in force: markets are as happy as their customers, each friend can get one gift a day, and one may go scanning again at once.
    public const float MARKTET_HAPPINESS_DEFAULT = 0.5f;
    public const int SOCIAL_GIFT_COUNT_PER_DAY = 1;
    public const int BARCODE_GAME_COOLDOWN = 300;

    /// <summary>Promotion codes can be typed in at the scanner. Switched off until there is a promotion.</summary>
    public bool UseGlimmark { get; internal set; }

    /// <summary>The coins menu leads to them as well.</summary>
    public bool UseGlimmarkMarket { get; internal set; }

    // ---- what opens at which level of the market ----

    public int MARKET_INDEX_DEFAULT => MarketData.marketIndexDefault;
    public int MARKET_INDEX_FIRST_START => MarketData.marketIndexFirstStart;
    public int MARKET_LEVEL_MAXIMUM => MarketData.marketLevelMaximum;
    public int MARKET_LEVEL_DEFAULT => MarketData.marketLevelDefault;
    public int MARKET_LEVEL_SUPPLIER => MarketData.marketLevelSupplier;
    public int MARKET_LEVEL_COMPACTOR => MarketData.marketLevelCompactor;
    public int MARKET_LEVEL_STAFF_ROOM => MarketData.marketLevelStaffRoom;
    public int MARKET_LEVEL_PARKING => MarketData.marketLevelParking;
    public int MARKET_LEVEL_CART_STATION => MarketData.marketLevelCartStation;
    public int MARKET_LEVEL_ADVERTISEMENT => MarketData.marketLevelAdvertisement;
    public int MARKET_LEVEL_ORDERING_TERMINAL => MarketData.marketLevelOrderingTerminal;
    public int MARKET_LEVEL_QUIZ_SIGN => MarketData.marketLevelQuizSign;
    public int MARKET_LEVEL_BILLBOARD => MarketData.marketLevelBillboard;
    public int MARKET_LEVEL_SHOPPING_ASSITS => MarketData.marketLevelShoppingAssits;
    public int MARKET_LEVEL_BAKING_STATION => MarketData.marketLevelBakingStation;
    public int MARKET_LEVEL_CAMPAIGN => MarketData.marketLevelCampaign;
    public int MARKET_SEED_MONEY => MarketData.marketSeedMoney;
    public int MARKET_SEED_VARO_POINTS => MarketData.marketSeedVaroPoints;
}
