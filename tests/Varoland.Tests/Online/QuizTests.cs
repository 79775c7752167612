namespace Varoland.Tests;

public sealed class QuizTests : OnlineHost
{
    static QuizManager Quizzes => QuizManager.GetInstance();

    void PlayAs(PlayerEntity player) => PlayerManager.GetInstance().SetPlayerId(player.Id);

    /// <summary>The player's only message, as the game's record.</summary>
    InboxDataEntity Post(PlayerEntity player, InboxTag about)
    {
        var item = Assert.Single(Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(player.Id!, done))!);
        Assert.Equal(about, item.Tag);
        return item.Data;
    }

    [Fact]
    public void FriendsPlayTheSameQuestionsInTheirOwnLanguages()
    {
        PlayerEntity anna = Join("Anna"), ben = Join("Ben");
        PlayAs(ben);
        LanguageManager.GetInstance().SetLanguage(Language.EL);
        Assert.NotNull(Answer<QuizEntity?>(Quizzes.Load));
        PlayAs(anna);
        LanguageManager.GetInstance().SetLanguage(Language.DE);
        Assert.NotNull(Answer<QuizEntity?>(Quizzes.Load));

        var asked = Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(ben, done))!;
        Assert.True(Answer<bool>(done => Quizzes.PublishMultiplayerResults(750, done)));
        Assert.False(Quizzes.HasQuiz(QuizManager.TYPE_MULTIPLAYER));

        PlayAs(ben);
        var challenge = Post(ben, InboxTag.QUIZ_REQUEST);
        var quiz = Answer<QuizEntity?>(done => Quizzes.Load(challenge.QuizId, done))!;
        Assert.Equal("el" + asked.ID![2..], quiz.ID);
        var match = challenge.QuizMatch;
        match.OpponentScore = 1000;
        bool Finish() => Answer<bool>(done => new QuizWebService().PublishMultiplayerQuiz(match, QuizMatchTag.FINISHED, done));
        Assert.True(Finish());
        // Nobody plays twice.
        Assert.False(Finish());

        var result = Post(anna, InboxTag.QUIZ_FINISH).QuizMatch;
        Assert.Equal((750, 1000, QuizMatchTag.FINISHED), (result.ChallengerScore, result.OpponentScore, result.State));
    }

    [Fact]
    public void ADeclinedChallengeFreesTheFriendButNoOtherMatch()
    {
        PlayerEntity anna = Join("Anna"), ben = Join("Ben"), carla = Join("Carla");
        PlayAs(anna);
        Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(ben, done));
        Answer<bool>(done => Quizzes.PublishMultiplayerResults(0, done));
        PlayAs(ben);
        Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(carla, done));
        var challenge = Post(ben, InboxTag.QUIZ_REQUEST).QuizMatch;
        Assert.True(Answer<bool>(done => Quizzes.PublishMultiplayerDecline(challenge, done)));
        Assert.Equal(carla.Id, Quizzes.CurrentQuiz[QuizManager.TYPE_MULTIPLAYER]!.Match!.OpponentId);
        Assert.Equal(QuizMatchTag.DECLINED, Post(anna, InboxTag.QUIZ_DECLINE).QuizRequestState);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    [InlineData("el")]
    public void EveryQuestionHasOneRightAnswerOfFour(string language)
    {
        for (int number = 0; Answer<QuizEntity?>(done => Quizzes.Load($"{language}-{number}", done)) is { } quiz; number++)
        {
            var question = Assert.Single(quiz.Questions!);
            Assert.Equal(4, question.Answers.Distinct().Count());
            Assert.InRange(question.CorrectIndex, 1, 4);
            Assert.All(question.Answers, static a => Assert.InRange(a.Length, 1, 30));
            Assert.InRange(question.Text!.Length, 5, 80);
            if (question.Tag != QuizEntity.Type.IMAGE) continue;
            Assert.True(Answer<bool>(done => WebImageLoader.LoadInto(market, [], question.Extra, done)));
        }
        Assert.Null(Answer<QuizEntity?>(done => Quizzes.Load("xx-1", done)));
    }

    [Fact]
    public void WithoutQuestionsThereIsNothingToPlay()
    {
        Assert.False(Answer<bool>(done => Quizzes.Start(null, done)));
        Assert.Equal((0, 0), (new QuizEntity(new JsonQuiz()).Count, new QuizEntity(new JsonQuiz()).Score));
    }
}
