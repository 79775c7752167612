namespace Varoland;

// Friends whom the player has challenged to a quiz, and results that wait to be shown.
public sealed partial class InboxManager
{
    const string KEY_CHALLENGED = "EH92HiqHKG";
    const float NOTIFY_DELAY = 0.1f;
    const float BUSY_DELAY = 3;

    /// <summary>Each of them can hold one challenge at a time.</summary>
    public string[]? QuizMatchPlayerIDs
    {
        get => GetPlayers(KEY_CHALLENGED);
        set => SetPlayers(KEY_CHALLENGED, value);
    }

    public bool AddQuizMatchPlayer(PlayerEntity player) => AddPlayer(KEY_CHALLENGED, player.Id);

    public bool RemoveQuizMatchPlayer(PlayerEntity player) => RemoveQuizMatchPlayer(player.Id);

    public bool RemoveQuizMatchPlayer(string? id) => RemovePlayer(KEY_CHALLENGED, id);

    public List<PlayerEntity> GetQuizMatchableFriends() => GetFriendsExcept(KEY_CHALLENGED);

    public static string? GetOpponentPlayerId(QuizMatchEntity match) =>
        match.ChallengerId == ThePlayer.GetPlayerId() ? match.OpponentId : match.ChallengerId;

    // ---- small lists of players that this machine keeps ----

    static string[] GetPlayers(string key) => TheOptions.GetString(key)?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

    static void SetPlayers(string key, string[]? ids) => TheOptions.SetString(key, ids is { Length: > 0 } ? string.Join(',', ids) : null);

    static bool AddPlayer(string key, string? id)
    {
        var known = GetPlayers(key);
        if (string.IsNullOrEmpty(id) || known.Contains(id))
            return false;
        SetPlayers(key, [.. known, id]);
        return true;
    }

    static bool RemovePlayer(string key, string? id)
    {
        var known = GetPlayers(key);
        if (!known.Contains(id))
            return false;
        SetPlayers(key, [.. known.Where(k => k != id)]);
        return true;
    }

    static List<PlayerEntity> GetFriendsExcept(string key)
    {
        var known = GetPlayers(key);
        return ThePlayer.GetFriends(FriendshipTag.ACCEPTED).FindAll(f => !known.Contains(f.Id));
    }

    // ---- results are shown one after the other ----

    /// <summary>Both have played, and the player hasn't seen how it ended.</summary>
    static bool IsNewResult(InboxEntity item) => item is { Tag: InboxTag.QUIZ_FINISH, Option: InboxOptionTag.PENDING };

    InboxEntity? NextResult => Items.Find(IsNewResult);

    /// <summary>Shows the next one in a moment, or when nothing else wants to be read.</summary>
    public void DoNotify() => NotifyIn(NOTIFY_DELAY);

    void NotifyIn(float seconds)
    {
        CancelDelay(Notify);
        if (NextResult != null)
            Delay(seconds, Notify);
    }

    void Notify()
    {
        if (NextResult is not { } result)
            return;
        if (TheGame.Market is not { IsLoaded: true } market || !TheDialogs.IsGoodMoment(Patience.SHORT))
        {
            NotifyIn(BUSY_DELAY);
            return;
        }
        // It comes at a time that the player doesn't choose, and must not go with a tap that was meant for something else.
        TheDialogs.WhenFree(() =>
            market.Observer.OnQuizMatchReward(result.Data.QuizMatch, PresentTag.MEDIUM, () => result.Option = InboxOptionTag.ACCEPTED)
        );
    }
}
