namespace Varoland;

/// <summary>
/// The purse, and the small remembered values that belong to a game and go wherever it goes. All other settings, such as the language, stay
/// on their machine.
/// </summary>
public sealed class Belongings
{
    static readonly string[] Keys =
    [
        .. new[]
        {
            Option.OPENING_DATE,
            Option.LEGACY_SUPPLIER,
            Option.WASTE_PROGRESS,
            Option.LATEST_EARNINGS_DATE,
            Option.DAILY_REWARD_DAYS,
            Option.DAILY_REWARD_CLAIMED,
            Option.DAILY_REWARD_LAST_CLAIM_DATE,
            Option.DAILY_QUEST_NOTICED,
            Option.LATEST_BROCHURE_WEEK,
            Option.BROCHURE_NOTICED,
            Option.PLAYER_STORE_ID,
            Option.PLAYER_STORE_DATE,
        }.Select(Options.GetKey),
        .. GameClock.Keys,
        AbsenceDuty.KEY_EFFECTS,
        DailyRewardDuty.KEY_MISSED,
        DailyRewardDuty.KEY_ROW,
        .. InboxManager.Keys,
        QuizManager.KEY_RESULTS,
        QuizManager.KEY_SOLVED,
        FilmDuty.KEY_FILMS_SEEN,
        UIMainMenuTabQuests.KEY_DISMISSED,
        KnownCopies.KEY_KNOWN,
        .. Enum.GetValues<HintTag>().Select(HintTagExtensions.GetKey),
        .. Enum.GetValues<SlideShowTag>().Select(SlideShowExtensions.GetKey),
        .. Enum.GetValues<SpecialEventTag>().Select(SpecialEventTagExtensions.GetKey),
    ];

    public List<Quantity> m_Purse = [];
    public Dictionary<string, string> m_Values = [];

    /// <summary>When the game began, which is so of no other.</summary>
    public string? Opening => m_Values.GetValueOrDefault(Options.GetKey(Option.OPENING_DATE));

    /// <summary>What the player has now.</summary>
    public static Belongings Collect() =>
        new() { m_Purse = CashManager.GetInstance().GetQuantities(), m_Values = TheOptions.Collect(Keys) };

    /// <summary>They take the place of those that are here.</summary>
    public void Unpack()
    {
        CashManager.GetInstance().Take(m_Purse);
        TheOptions.Put(Keys, m_Values);
        GameClock.GetInstance().Restore();
    }
}
