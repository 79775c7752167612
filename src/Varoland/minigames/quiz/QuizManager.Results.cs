namespace Varoland;

// Results that friends wait for. Who accepts a challenge has no points until the end, and whatever happens meanwhile, the friend hears of it.
public sealed partial class QuizManager
{
    internal const string KEY_RESULTS = "h2Tz9QmW4c";

    readonly HashSet<int> sending = [];

    internal static List<QuizMatchEntity> Results
    {
        get => WireFormat.TryRead<List<QuizMatchEntity>>(TheOptions.GetString(KEY_RESULTS) ?? "") ?? [];
        private set => TheOptions.SetString(KEY_RESULTS, value.Count > 0 ? WireFormat.Write(value) : null);
    }

    /// <summary>The server hasn't heard yet how the match ended.</summary>
    public static bool IsKept(QuizMatchEntity match) => Results.Exists(m => IsSame(m, match));

    /// <summary>Each server counts from 1, and knows the players by other IDs.</summary>
    static bool IsSame(QuizMatchEntity one, QuizMatchEntity other) => one.Id == other.Id && one.Equals(other);

    /// <summary>Keeps how it stands for the player, in place of what was kept before.</summary>
    public static void Keep(QuizMatchEntity match) => Results = [.. Results.Where(m => !IsSame(m, match)), match];

    /// <summary>The same player goes on with another game than the one in which they played these.</summary>
    internal static void AddEarlier(IEnumerable<QuizMatchEntity> matches) =>
        Results = [
            .. Results
                .Concat(matches)
                .GroupBy(static m => (m.Id, m.ChallengerId, m.OpponentId))
                .Select(static same => same.MaxBy(static m => m.OpponentScore)!),
        ];

    static void Forget(QuizMatchEntity match) => Results = [.. Results.Where(m => !IsSame(m, match))];

    /// <summary>Tells the server what it hasn't heard of, except for the match that is being played.</summary>
    public void SendResults()
    {
        foreach (var match in Results)
            if (match.OpponentId == PlayerID && CurrentQuiz[TYPE_MULTIPLAYER]?.Match?.Id != match.Id && sending.Add(match.Id))
                m_Service.PublishMultiplayerQuiz(match, QuizMatchTag.FINISHED, isSent =>
                {
                    sending.Remove(match.Id);
                    // The server may have known it, and its answer got lost.
                    if (isSent || m_Service.HadEnded)
                        Forget(match);
                });
    }
}
