using System.Globalization;

namespace Varoland;

/// <summary>How the player's store does this week among those around it, and what that will bring.</summary>
public sealed class RankView : ViewBase
{
    const string KeyBestOfThree = "homebranch_end_BestOfThree";
    const string KeyNoReward = "homebranch_end_NoReward";
    const string KeyReward = "homebranch_end_Reward";
    const string KeyRemainingTime = "homebranch_remainingTime";
    const string KeyNextRank = "homebranch_newStore";

    const int DaysToSettle = 7;

    public sealed record RankedStore(Store? Store, StoreHighScore StoreHighScore);

    /// <summary>The coming Sunday at noon; on a Sunday that of the next week.</summary>
    public static DateTime EndOfWeek(DateTime now) => now.Date.AddDays(7 - (int)now.DayOfWeek).AddHours(12);

    /// <summary>What is said about a week that ends then, to somebody who chose the store at that time.</summary>
    public static string KeyOfWeek(DateTime end, DateTime chosen, int rank) =>
        (end - chosen).Days < DaysToSettle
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
        var chosen = ReadDate(PlayerManager.GetInstance().GetPlayer().HFC) ?? now;
        Set("Info", LanguageManager.GetString(KeyOfWeek(end, chosen, myStore.StoreHighScore.Rank)));
        var left = end - now;
        Set("Remaining", LanguageManager.GetString(KeyRemainingTime, left.Days, left.Hours));
        Object.Find("MyStore", inactive: true)!.Get<StoreRank>()!.InitStoreRank(myStore);
        var others = Below<StoreRankView>(inactive: true)!;
        var template = others.Below<StoreRank>(inactive: true)!;
        template.Object.Active = false;
        others.ElementSize = template.Object.Rect!.Height + 2;
        others.InitScrollView(allOtherStores, others.Template ?? template, refresh: true);

        void Set(string name, string text) => Object.Find(name, inactive: true)!.Get<Text>()!.Value = text;
    }

    /// <summary>Servers write it in the time of the world.</summary>
    internal static DateTime? ReadDate(string? date) =>
        DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var read)
            ? read.LocalDateTime
            : null;
}

public sealed class StoreRankView : PooledScrollRect<RankView.RankedStore, StoreRank>;

/// <summary>A store with its place in the week.</summary>
public sealed class StoreRank : PooledScrollRectElement<RankView.RankedStore>
{
    RankView.RankedStore? store;

    protected override void Created() => Get<Button>()!.Clicked += ClickOnStore;

    public override void Setup(PooledScrollRectElementArgs<RankView.RankedStore> elementArgs) => InitStoreRank(elementArgs.data);

    public void InitStoreRank(RankView.RankedStore row)
    {
        store = row;
        Set("Street", row.Store?.StreetName ?? "");
        Set("Zip", row.Store?.Zip?.ToString(CultureInfo.InvariantCulture) ?? "");
        Set("Points", row.StoreHighScore.Points.ToString("N0", CultureInfo.CurrentCulture));
        int rank = row.StoreHighScore.Rank;
        Below<Medal>(inactive: true)!
            .Set(
                rank switch
                {
                    1 => Medal.MedalType.Gold,
                    2 => Medal.MedalType.Silver,
                    3 => Medal.MedalType.Bronce,
                    _ => Medal.MedalType.None,
                },
                rank
            );

        void Set(string name, string text) => Object.Find(name, inactive: true)!.Get<Text>()!.Value = text;
    }

    public void ClickOnStore() => store?.Store?.OnStoreClicked?.Invoke();
}

/// <summary>A place among others; the first three shine.</summary>
public sealed class Medal : Component
{
    public enum MedalType
    {
        None,
        Bronce,
        Silver,
        Gold,
    }

    public void Set(MedalType style, int position)
    {
        Below<Image>(inactive: true)!.Color = style switch
        {
            MedalType.None => Color.Clear,
            MedalType.Bronce => ResourceManager.GetColor("highscore_bronce"),
            MedalType.Silver => ResourceManager.GetColor("highscore_silver"),
            MedalType.Gold => ResourceManager.GetColor("highscore_gold"),
            _ => throw new ArgumentOutOfRangeException(nameof(style)),
        };
        Below<Text>(inactive: true)!.Value = (style == MedalType.None ? position : 4 - (int)style).ToString(CultureInfo.CurrentCulture);
    }
}
