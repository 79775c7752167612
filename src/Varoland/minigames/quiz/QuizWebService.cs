/*
 * Sends the quiz requests and turns each answer into a quiz or a plain yes or no for the callback.
 * Failure shows as null or false, so callers need no status codes, except for HadEnded, which must
 * be read in the callback before another request changes the latest status. Quizzes pass through
 * Read, which lets through only those that can be played.
 */
namespace Varoland;

/// <summary>Quizzes, and matches between friends.</summary>
public sealed class QuizWebService : VaroWebService
{
    /// <summary>
    /// On this path GET fetches a quiz and POST reports a solved one; on the versus path POST opens
    /// a match and PUT changes it.
    /// </summary>
    const string API_PATH = "quiz";
    const string API_PATH_VERSUS = "quiz/versus";

    /// <summary>The latest answer was that the match had ended before.</summary>
    public bool HadEnded => LatestStatusCode == CONFLICT;

    public void GetQuiz(string userId, string languageCode, Action<QuizEntity?>? callback) =>
        Send(
            "GET",
            API_PATH,
            [QUERY_PARAMETER_USER_ID + userId, QUERY_PARAMETER_LANGUAGE_CODE + languageCode],
            null,
            (code, _, answer, _) => callback?.Invoke(Read(code, answer))
        );

    public void GetQuizById(string? quizId, Action<QuizEntity?>? callback) =>
        Send("GET", $"{API_PATH}/{quizId}", null, null, (code, _, answer, _) => callback?.Invoke(Read(code, answer)));

    /// <summary>Opens a match. It gets the number under which the server keeps it.</summary>
    public void GetMultiplayerQuiz(QuizMatchEntity match, Action<QuizEntity?>? callback) =>
        Send("POST", API_PATH_VERSUS, null, match.ToJson(), (code, _, answer, _) =>
        {
            // The number must be in the match before the callback runs, because QuizManager later
            // compares it to tell whether a match is still the current one. Without a quiz it
            // stays as it was.
            var quiz = Read(code, answer);
            if (quiz != null)
                match.Id = quiz.MatchId;
            Log("QuizManager - " + (quiz != null ? "Loaded multiplayer quiz: " + match : "Failed to load multiplayer quiz"));
            callback?.Invoke(quiz);
        });

    public void PublishQuiz(string userId, string? quizId, Action<bool>? callback) =>
        Send("POST", API_PATH, null, WireFormat.Write(new { UserId = userId, QuizId = quizId }), (code, _, _, _) =>
        {
            Log("QuizManager - " + (IsSuccess(code) ? "Published quiz" : "Failed to publish quiz"));
            callback?.Invoke(IsSuccess(code));
        });

    public void PublishMultiplayerQuiz(QuizMatchEntity match, QuizMatchTag state, Action<bool>? callback)
    {
        // Set before ToJson so that it is sent along. It stays set when sending fails, and
        // QuizManager.OnQuizSolved relies on that when it looks for PENDING.
        match.State = state;
        Send("PUT", API_PATH_VERSUS, null, match.ToJson(), (code, _, _, _) =>
        {
            Log("QuizManager - " + (IsSuccess(code) ? "Published multiplayer quiz: " + match : "Failed to publish multiplayer quiz"));
            callback?.Invoke(IsSuccess(code));
        });
    }

    /// <summary>Nothing for an answer that holds no quiz, or one that this game doesn't understand.</summary>
    static QuizEntity? Read(ResponseCode code, WebAnswer? answer)
    {
        if (!IsSuccess(code) || WireFormat.TryRead<JsonQuiz>(answer?.Text ?? "") is not { } json)
            return null;
        // One bad question rejects the whole quiz. IsDefined is needed as well because TryParse
        // also accepts numbers: "99" would parse without being a member.
        bool isKnown =
            json.Questions is { Count: > 0 } questions
            && questions.TrueForAll(static q =>
                q is { Answers.Count: > 0 }
                && Enum.TryParse<QuizEntity.Type>(q.Type, ignoreCase: true, out var type)
                && Enum.IsDefined(type)
            );
        return isKnown ? new(json) : null;
    }
}
