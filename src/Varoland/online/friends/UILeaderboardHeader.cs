/*
 * Keeps which ranks are wanted as two numbers and tells the listeners of Changed when one of them
 * becomes different. Both choosers end in Choose, each passing on the other's present state. Show
 * fills in title, face and country and leaves that state alone.
 */
namespace Varoland;

/// <summary>Which ranks are shown: around the player or the best ones, of all countries or of the player's own.</summary>
public sealed partial class UILeaderboardHeader : Component
{
    public const int REGION_GLOBAL = 1;
    public const int REGION_LOCAL = 2;
    public const int ORDER_PLAYER = 0;
    public const int ORDER_TOP_PLAYERS = 1;

    Text title = null!;
    UIChoices order = null!;
    UIChoices region = null!;
    Image around = null!;
    LocalizedText own = null!;

    public Event<Action> Changed { get; } = new();

    public int OrderState { get; private set; } = ORDER_PLAYER;
    public int RegionState { get; private set; } = REGION_GLOBAL;

    protected override void Created()
    {
        order.Changed.Listen(this, chosen => Choose(chosen, RegionState));
        // The chooser counts from 0, the regions from 1.
        region.Changed.Listen(this, chosen => Choose(OrderState, chosen == 0 ? REGION_GLOBAL : REGION_LOCAL));
    }

    void Choose(int order, int region)
    {
        // Choosing the same again tells nobody.
        if ((order, region) == (OrderState, RegionState))
            return;
        (OrderState, RegionState) = (order, region);
        // Told last, so that listeners already read the new states.
        Changed.Tell();
    }

    public void Show(int marketLevel, CountryCode country)
    {
        title.Value = LanguageManager.GetString("ui_main_menu_leaderboard_label", marketLevel);
        around.Picture = ThePlayer.GetPlayerAvatar();
        own.Key = "ui_country_" + country.ToString().ToLowerInvariant();
    }
}
