using System.Globalization;

namespace Varoland;

/// <summary>One of several games to choose from, with what tells it apart.</summary>
sealed partial class GameCard : Component
{
    Button button = null!;
    Text market = null!;
    Text level = null!;
    Text money = null!;
    Text playedOn = null!;

    /// <summary>What isn't known is left out: earlier games told nothing but the date.</summary>
    public void Show(GameFacts facts, DateTime? latestPlay, Action chosen)
    {
        var culture = CultureInfo.CurrentCulture;
        market.Value = facts.Market;
        level.Value = LanguageManager.GetString("general_market_level", facts.Level);
        money.Value = facts.Money.ToString("N0", culture);
        playedOn.Value = latestPlay is { } date ? $"{date.ToString("d", culture)}, {date.ToString("t", culture)}" : "";
        market.Object.Active = facts.Market != "";
        level.Object.Active = money.Object.Parent!.Active = facts.Level > 0;
        playedOn.Object.Active = latestPlay != null;
        button.ClearListeners();
        button.Clicked += chosen;
    }
}
