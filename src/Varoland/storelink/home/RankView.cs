using System.Globalization;

namespace Varoland;

/// <summary>How the player's store does this week among those around it, and what that will bring.</summary>
public sealed partial class RankView : ViewBase
{
    static string KeyBestOfThree => "homebranch_end_BestOfThree";
    static string KeyNoReward => "homebranch_end_NoReward";
    static string KeyReward => "homebranch_end_Reward";
    static string KeyRemainingTime => "homebranch_remainingTime";
    static string KeyNextRank => "homebranch_newStore";

    const int DAYS_TO_SETTLE = 7;

    readonly StoreRankView others = new();
    StoreRank template = null!;
    StoreRank mine = null!;
    LocalizedText info = null!;
    Text remaining = null!;

    public sealed record RankedStore(Store? Store, StoreHighScore StoreHighScore);

    /// <summary>The coming Sunday at noon.</summary>
    public static DateTime EndOfWeek(DateTime now)
    {
        var shifted = now.AddHours(-12);
        return shifted.Date.AddDays(7 - (int)shifted.DayOfWeek).AddHours(12);
    }

    /// <summary>What is said about a week that ends then, to somebody who chose the store at that time.</summary>
    public static string KeyOfWeek(DateTime end, DateTime chosen, int rank) =>
        (end - chosen).Days < DAYS_TO_SETTLE
            ? KeyNextRank
            : rank switch
            {
                1 => KeyReward,
                2 or 3 => KeyBestOfThree,
                _ => KeyNoReward,
            };

    public void Init(RankedStore myStore, List<RankedStore> allOtherStores)
    {
        var now = Time.Local;
        var end = EndOfWeek(now);
        var chosen = ReadDate(ThePlayer.GetPlayer().HFC) ?? now;
        info.SetText(LanguageManager.GetString(KeyOfWeek(end, chosen, myStore.StoreHighScore.Rank)));
        var left = end - now;
        remaining.Value = LanguageManager.GetString(KeyRemainingTime, left.Days, left.Hours);
        mine.InitStoreRank(myStore);
        template.Object.Active = false;
        others.ElementSize = template.Object.Rect!.Height + UISocialMenuTabHomeBranch.GAP;
        others.ScrollRect.VerticalPosition = 1;
        others.InitScrollView(allOtherStores, template, refresh: true);
    }

    /// <summary>Servers write it in the time of the world.</summary>
    internal static DateTime? ReadDate(string? date) =>
        DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var read)
            ? read.LocalDateTime
            : null;
}
