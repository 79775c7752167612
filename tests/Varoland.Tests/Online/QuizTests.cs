namespace Varoland.Tests;

public sealed class QuizTests : OnlineHost
{
    static QuizManager Quizzes => QuizManager.GetInstance();

    void PlayAs(PlayerEntity player) => ThePlayer.SetPlayerId(player.Id);

    /// <summary>The player's only message, as the game's record.</summary>
    InboxDataEntity Post(PlayerEntity player, InboxTag about)
    {
        var item = Assert.Single(Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(player.Id!, done))!);
        Assert.Equal(about, item.Tag);
        return item.Data;
    }

    /// <summary>Also friends whose market is too small for a quiz of its own.</summary>
    [Theory]
    [InlineData("DE", true)]
    [InlineData("GR", false)]
    public void FriendsPlayTheSameQuestionsInTheirOwnLanguages(string country, bool hasQuiz)
    {
        PlayerEntity anna = Join("Anna"),
            ben = Join("Ben", country);
        PlayAs(ben);
        TheLanguage.SetLanguage(Language.EL);
        if (hasQuiz)
            Assert.NotNull(Answer<QuizEntity?>(Quizzes.Load));
        PlayAs(anna);
        TheLanguage.SetLanguage(Language.DE);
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
        PlayerEntity anna = Join("Anna"),
            ben = Join("Ben"),
            carla = Join("Carla");
        PlayAs(anna);
        Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(ben, done));
        Answer<bool>(done => Quizzes.PublishMultiplayerResults(0, done));
        PlayAs(ben);
        Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(carla, done));
        var challenge = Post(ben, InboxTag.QUIZ_REQUEST).QuizMatch;
        Assert.True(Answer<bool>(done => Quizzes.PublishMultiplayerDecline(challenge, done)));
        // Also for who didn't hear of it.
        Assert.True(Answer<bool>(done => Quizzes.PublishMultiplayerDecline(challenge, done)));
        Assert.Equal(carla.Id, Quizzes.CurrentQuiz[QuizManager.TYPE_MULTIPLAYER]!.Match!.OpponentId);
        Assert.Equal(QuizMatchTag.DECLINED, Post(anna, InboxTag.QUIZ_DECLINE).QuizRequestState);
        // Nor can a server that has lost the match keep the question open.
        challenge.Id += 100;
        Assert.True(Answer<bool>(done => Quizzes.PublishMultiplayerDecline(challenge, done)));
    }

    /// <summary>Each server counts its matches from 1.</summary>
    [Fact]
    public void AResultWaitsAlsoWhileMatchesArePlayedAtAnotherServer()
    {
        PlayerEntity anna = Join("Anna"),
            ben = Join("Ben");
        PlayAs(anna);
        Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(ben, done));
        Answer<bool>(done => Quizzes.PublishMultiplayerResults(500, done));
        PlayAs(ben);
        var match = Post(ben, InboxTag.QUIZ_REQUEST).QuizMatch;
        match.OpponentScore = 750;
        QuizManager.Keep(match);
        QuizManager.Keep(
            new()
            {
                Id = match.Id,
                ChallengerId = "Carla",
                OpponentId = "Ben elsewhere",
            }
        );
        Quizzes.SendResults();
        Hear(() => !QuizManager.IsKept(match));
        Assert.Equal(750, Post(anna, InboxTag.QUIZ_FINISH).QuizMatch.OpponentScore);
    }

    [Fact]
    public void AChallengeThatNobodyGetsIsNone()
    {
        PlayerEntity anna = Join("Anna"),
            ben = Join("Ben");
        PlayAs(anna);
        var quiz = Answer<QuizEntity?>(done => Quizzes.LoadMultiplayer(ben, done))!;
        quiz.Match!.Id = 99;
        Quizzes.OnQuizSolvedEvent.Listen(host, static (_, _, _, _) => Assert.Fail("The server doesn't know of it"));
        Assert.Same(
            quiz,
            Answer<QuizEntity?>(done =>
            {
                Quizzes.OnQuizErrorEvent.Listen(host, done);
                Quizzes.OnQuizSolved(quiz, 750, 3, PresentTag.MEDIUM);
            })
        );
        Assert.False(Quizzes.HasQuiz(QuizManager.TYPE_MULTIPLAYER));
    }

    /// <summary>However long the server takes for new questions.</summary>
    [Fact]
    public void ASolvedQuizIsNotPlayedAgain()
    {
        PlayAs(Join("Anna"));
        var quiz = Answer<QuizEntity?>(Quizzes.Load)!;
        Quizzes.OnQuizSolved(quiz, 1000, 4, PresentTag.LARGE);
        Assert.False(Quizzes.HasQuiz(QuizManager.TYPE_SINGLE));
        Hear(static () => Quizzes.HasQuiz(QuizManager.TYPE_SINGLE));
        Assert.NotEqual(quiz.ID, Quizzes.CurrentQuiz[QuizManager.TYPE_SINGLE]!.ID);
    }

    [Fact]
    public void AQuizCountsAlsoWhenTheNextOneIsOnItsWay()
    {
        PlayAs(Join("Anna"));
        var quiz = Answer<QuizEntity?>(Quizzes.Load)!;
        Quizzes.Load();
        Answer<QuizEntity>(done =>
        {
            Quizzes.OnQuizSolvedEvent.Listen(host, (solved, _, _, _) => done(solved));
            Quizzes.OnQuizSolved(quiz, 750, 3, PresentTag.MEDIUM);
        });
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
            if (question.Tag != QuizEntity.Type.IMAGE)
                continue;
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

    [Theory]
    [InlineData(1, "a")]
    [InlineData(6, "f")]
    [InlineData(0, "a")]
    [InlineData(9, "f")]
    public void TheRightAnswerCanStandAnywhere(int correctIndex, string right)
    {
        var question = new QuizEntity.QuestionEntity { Answers = ["a", "b", "c", "d", "e", "f"], CorrectIndex = correctIndex };
        var places = new int[4];
        for (int i = 0; i < 400; i++)
        {
            string[] offered = question.Offer(4, host.Random);
            Assert.Equal(4, offered.Distinct().Count());
            places[Array.IndexOf(offered, right)]++;
        }
        Assert.All(places, static times => Assert.InRange(times, 50, 150));
    }
}
