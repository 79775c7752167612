/*
 * Carries one match between two players: who challenged whom, both scores and the state last set
 * for the server. QuizManager writes the scores, QuizWebService sets the state and takes the
 * number from the server's answer, and UIDialogQuizGame turns the scores into a result.
 */
using System.Runtime.CompilerServices;

namespace Varoland;

/// <summary>
/// The challenger's score goes out as PENDING, that of the challenged player as FINISHED.
/// </summary>
public enum QuizMatchTag
{
    PENDING,
    ACCEPTED,
    DECLINED,
    FINISHED,
}

/// <summary>A quiz that two friends play against each other, one after the other.</summary>
public sealed class QuizMatchEntity : IEquatable<QuizMatchEntity>
{
    /// <summary>The server's number for it.</summary>
    public int Id { get; set; }

    public string? ChallengerId { get; set; }
    public string? OpponentId { get; set; }
    public int ChallengerScore { get; set; }
    public int OpponentScore { get; set; }
    public QuizMatchTag State { get; set; }

    /// <summary>
    /// A shallow copy shares nothing that can change, as the fields are numbers, strings and an
    /// enum.
    /// </summary>
    public QuizMatchEntity Clone() => (QuizMatchEntity)MemberwiseClone();

    public string ToJson() => WireFormat.Write(new JsonQuizMatch(this));

    /// <summary>Between the same players.</summary>
    public bool Equals(QuizMatchEntity? other) => other != null && ChallengerId == other.ChallengerId && OpponentId == other.OpponentId;

    public override bool Equals(object? other) => Equals(other as QuizMatchEntity);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() =>
        $"QuizMatch[Id: {Id}, ChallengerId: {ChallengerId}, OpponentId: {OpponentId}, "
        + $"ChallengerScore: {ChallengerScore}, OpponentScore: {OpponentScore}, State: {State} ]";
}
