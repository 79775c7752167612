namespace Varoland;

/// <summary>A few questions that are answered against the clock.</summary>
public sealed class QuizEntity : Entity
{
    public const int SCORE_PER_QUESTION = 250;

    /// <summary>What a question shows beside its words.</summary>
    public enum Type
    {
        TEXT,
        IMAGE,
        VIDEO,
    }

    public sealed class QuestionEntity : Entity
    {
        public QuestionEntity() { }

        public QuestionEntity(JsonQuizQuestions json) =>
            (Tag, Text, Extra, Answers, CorrectIndex) = (
                Enum.Parse<Type>(json.Type ?? "", ignoreCase: true),
                json.Text,
                json.Link,
                [.. json.Answers ?? []],
                json.CorrectAnswer
            );

        public Type Tag { get; set; }
        public string? Text { get; set; }

        /// <summary>The address of its picture or video.</summary>
        public string? Extra { get; set; }

        public string[] Answers { get; set; } = [];

        /// <summary>Counted from 1.</summary>
        public int CorrectIndex { get; set; }

        public string CorrectAnswer => Answers is [] ? "" : Answers[Math.Clamp(CorrectIndex - 1, 0, Answers.Length - 1)];

        /// <summary>So many answers, if there are enough, in any order. The right one is among them.</summary>
        public string[] Offer(int count, Random random)
        {
            int right = Array.IndexOf(Answers, CorrectAnswer);
            string[] offered = [CorrectAnswer, .. Answers.Where((_, i) => i != right).Take(count - 1)];
            random.Shuffle(offered);
            return offered;
        }

        public override string ToString() =>
            $"Question[{RecordText.Inner(base.ToString())}, Tag: {Tag}, Text: {Text}, Extra: {Extra}, "
            + $"Answers: {Answers.ToCString()}, CorrectIndex: {CorrectIndex}]";
    }

    public QuizEntity() { }

    public QuizEntity(JsonQuiz json)
    {
        (ID, MatchId) = (json.Id, json.QuizVersusRequestId);
        Questions = json.Questions?.Select(static q => new QuestionEntity(q)).ToArray();
        Score = SCORE_PER_QUESTION * Count;
    }

    /// <summary>The server's number for the match that it belongs to.</summary>
    public int MatchId { get; private set; }

    /// <summary>Seconds for each question.</summary>
    public int Duration { get; private set; } = 10;

    /// <summary>For players who know everything.</summary>
    public int Score { get; private set; }

    public QuestionEntity[]? Questions { get; private set; }

    /// <summary>Set when two friends play it against each other.</summary>
    public QuizMatchEntity? Match { get; set; }

    public bool IsMultiplayer => Match != null;
    public int Count => Questions?.Length ?? 0;
    public QuestionEntity? this[int index] => index >= 0 && index < Count ? Questions![index] : null;

    public override string ToString() =>
        $"Quiz[{RecordText.Inner(base.ToString())}, MatchId: {MatchId}, Duration: {Duration}, "
        + $"Score: {Score}, Questions: {Questions.ToCString()}]";
}
