/*
 * Writes one player's figures into the parts that Looks has built, so it works only on an object
 * made there. Show fills the owner's row, the level and each text in purse, then adds an object
 * for each trophy the game knows.
 */
namespace Varoland;

/// <summary>A player's market in figures, below each other.</summary>
public sealed partial class UIPlayerFigures : Component
{
    const string UNKNOWN = "?";
    const int DIGITS = 7;

    readonly Dictionary<Currency, Text> purse = [];
    UILeaderboardItem owner = null!;
    Text level = null!;
    SceneObject trophyHead = null!;
    SceneObject trophies = null!;

    /// <summary>
    /// Reads the height from the layout but sets only a minimum.
    /// </summary>
    public float TrophiesHeight
    {
        get => trophies.Rect!.Height;
        set => trophies.Get<LayoutElement>()!.MinHeight = value;
    }

    public void Show(PlayerEntity player, bool hasTrophies)
    {
        owner.Update(player);
        level.Value = Number(player.MarketLevel);
        // The score comes from the player itself. A currency missing from the dictionary becomes
        // -1 and shows as a question mark, unlike a known 0.
        foreach (var (currency, text) in purse)
            text.Value = Number(currency == Currency.SCORE ? player.Score : player.Currencies.GetValueOrDefault(currency, -1));
        trophyHead.Active = hasTrophies;
        ShowTrophies(player.Trophies);
    }

    static string Number(long value) => value < 0 ? UNKNOWN : UIRequiredResourceItem.GetShortText(value, DIGITS);

    void ShowTrophies(Dictionary<AchievableTag, int> reached)
    {
        foreach (var (tag, level) in reached)
            // Newer versions of the game may know others.
            if (TheAchievables.GetTrophy(tag, 0) is { } trophy)
                Host.Templates.Build("Prefabs/UI/UIDetailTrophy", trophies)!.Get<UIDetailTrophy>()!.Show(trophy, level);
    }
}
