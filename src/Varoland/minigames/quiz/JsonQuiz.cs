namespace Varoland;

/// <summary>A quiz on the wire.</summary>
public sealed class JsonQuiz
{
    public string? Id { get; set; }
    public int QuizVersusRequestId { get; set; }
    public List<JsonQuizQuestions>? Questions { get; set; }
}

public sealed class JsonQuizQuestions
{
    /// <summary>TEXT, IMAGE or VIDEO, in any case.</summary>
    public string? Type { get; set; }

    public string? Text { get; set; }

    /// <summary>Of the picture or the video.</summary>
    public string? Link { get; set; }

    public List<string>? Answers { get; set; }

    /// <summary>Counted from 1.</summary>
    public int CorrectAnswer { get; set; }
}

/// <summary>A quiz of two friends on the wire.</summary>
public sealed class JsonQuizMatch
{
    public JsonQuizMatch() { }

    public JsonQuizMatch(QuizMatchEntity match) =>
        (QuizRequestId, QuizRequestStatus, UserId, OpponentId, UserPoints, OpponentPoints) = (
            match.Id,
            (int)match.State,
            match.ChallengerId,
            match.OpponentId,
            match.ChallengerScore,
            match.OpponentScore
        );

    public int QuizRequestId { get; set; }
    public int QuizRequestStatus { get; set; }
    public string? UserId { get; set; }
    public string? OpponentId { get; set; }
    public int UserPoints { get; set; }
    public int OpponentPoints { get; set; }
}
