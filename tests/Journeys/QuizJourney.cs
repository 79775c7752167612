using Backend;
using Varoland;

namespace Journeys;

/// <summary>Questions from the game server, for one player and for two.</summary>
public sealed class QuizJourney
{
    /// <summary>A market with a quiz sign, of a player who is signed in. The wall clock keeps to the game's time.</summary>
    static Host Begin(GameServer server, Language language, int width = 1280, int height = 720)
    {
        var host = Playing.Begin(5, width, height, language, server.Address);
        var start = host.Clock.LocalTime();
        host.Clock.LocalTime = () => start.AddSeconds(Time.Now);
        host.GrowTo(3);
        CashManager.DoTransaction(Currency.SCORE_MINI_GAME_4, CashManager.GetValue(Currency.SCORE_MINI_GAME_4), true);
        var player = ThePlayer;
        player.SetPlayerName("Anna");
        player.SetPlayerSubId("account-anna");
        player.CreatePlayer();
        host.Hear(() => player.IsPlayerCreated);
        player.OnPlayerSignedIn();
        host.Hear(() => QuizManager.GetInstance().HasQuiz(QuizManager.TYPE_SINGLE));
        return host;
    }

    [Theory]
    [InlineData(Language.EN)]
    [InlineData(Language.DE)]
    [InlineData(Language.EL)]
    public async Task WhoeverKnowsEverythingGetsALargePresent(Language language)
    {
        await using var server = await GameServer.Start();
        var host = Begin(server, language);
        SlideShowTag.VARO_GENIUS.SetActive(false);
        var sign = TheGame.Market!.Environment!.QuizSign!;
        TheUI!.CameraController!.CenterCamera(sign, pushZoom: false);
        host.Hand.Wait(1.5);
        // While the server was asked, something may have been achieved.
        host.CloseDialogs();
        host.Hand.Click(sign);
        host.Hand.Wait(0.8);
        host.Keep($"quiz-0-offer-{language}");
        host.Hand.Click("Play");
        host.Hand.Wait(0.4);
        host.Keep($"quiz-1-countdown-{language}");
        Assert.Equal(1000, Play(host, "quiz-2-" + language));
        host.Hand.Wait(1);
        host.Keep($"quiz-4-won-{language}");
        // All of it counts while it is still read.
        Assert.Equal(1000, CashManager.GetValue(Currency.SCORE_MINI_GAME_4));
        Assert.Equal(1, TheAchievables.GetTrophy(AchievableTag.TROPHY_QUIZ_MASTER, 0)!.Value);
        host.Hand.Click("Play");
        host.Hear(() => TheUI!.Find<UIDialogPresent>() != null);
        host.Unwrap();
        host.Hear(() => QuizManager.GetInstance().HasQuiz(QuizManager.TYPE_SINGLE));
        host.End();
    }

    [Fact]
    public async Task FriendsPlayAgainstEachOther()
    {
        await using var server = await GameServer.Start();
        var host = Begin(server, Language.EN);
        var (player, market) = (ThePlayer, TheGame.Market!);
        var anna = player.GetPlayer();
        PlayerEntity? ben = null;
        new UserWebService().CreateUser(
            new()
            {
                Name = "Ben",
                AvatarId = 5,
                MarketLevel = 3,
                CountryCode = "GB",
                SubId = "account-ben",
            },
            made => ben = made
        );
        host.Hear(() => ben != null);
        host.Befriend(ben!);

        // Before the first quiz it is explained.
        SlideShowTag.VARO_GENIUS.SetActive(true);
        market.Observer.OnQuizSignEvent();
        host.Hand.Wait(0.8);
        host.Keep("versus-1-choice");
        host.Hand.Click("Versus");
        for (int page = 1; page <= 3; page++)
        {
            host.Hand.Wait(1);
            host.Hand.Press(Key.Return);
        }
        Assert.Equal(750, Play(host, "versus-2", wrong: 1));
        host.Hear(() => host.Hand.Sees("Now it’s Ben’s turn. You’ll get the result in your inbox."));
        host.Hand.Wait(0.6);
        host.Keep("versus-3-sent");
        host.Hand.Click("Play");
        Assert.Empty(TheInbox.GetQuizMatchableFriends());

        // Ben sits down at the same machine.
        player.SetPlayerId(ben!.Id);
        player.SetPlayerName("Ben");
        player.AddFriendship(anna, FriendshipTag.ACCEPTED);
        InboxEntity? asked = null;
        TheInbox.DoUpdate(post => asked = post?.Find(static i => i.Tag == InboxTag.QUIZ_REQUEST));
        host.Hear(() => asked != null);
        var quizzes = QuizManager.GetInstance();
        market.UI_ADAPTER.SetSocialMenuVisibility(true, UISocialMenu.TAB_INBOX, 0);
        host.Hand.Wait(1);
        host.Keep("versus-4-letter");
        host.Hand.Click("Btn_Positive");
        Assert.Equal(1000, Play(host, "versus-4", wrong: 0));
        host.Hear(() => host.Hand.Sees("You beat Anna! Here’s your present."));
        host.Hand.Wait(0.6);
        host.Keep("versus-5-won");
        host.Hand.Click("Play");
        host.Hand.Wait(0.8);
        host.Unwrap();

        // And Anna reads how it ended.
        player.SetPlayerId(anna.Id);
        player.SetPlayerName("Anna");
        player.AddFriendship(ben, FriendshipTag.ACCEPTED);
        TheInbox.DoUpdate();
        host.Hear(() => host.Hand.Sees("This round goes to Ben."));
        host.Hand.Wait(0.6);
        host.Keep("versus-6-lost");
        host.Hand.Click("Play");
        Assert.Contains(ben, TheInbox.GetQuizMatchableFriends());

        // What Ben played for Anna isn't asked again when he plays alone.
        host.Hear(() => quizzes.HasQuiz(QuizManager.TYPE_SINGLE));
        Assert.False(quizzes.CurrentQuiz[QuizManager.TYPE_SINGLE]!.IsMultiplayer);
        host.End();
    }

    /// <summary>Answers everything, some of it wrongly, and returns the points.</summary>
    internal static int Play(Host host, string picture, int wrong = 0)
    {
        host.Hear(static () => TheUI!.Find<UIQuizGame>() is { IsRunning: true });
        var game = TheUI!.Find<UIQuizGame>()!;
        int points = 0;
        for (int i = 0; i < game.Count; i++)
        {
            host.Hear(() => game.CurrentLayout == UIQuizGame.LAYOUT_QUESTION && game.Answers[0].Button.Interactable);
            host.Hand.Wait(1.2);
            host.Keep($"{picture}-{i}a");
            host.Hand.Click(game.Answers[(game.CorrectAnswerIndex + (i < wrong ? 1 : 0)) % game.Answers.Count].Button);
            host.Hand.Wait(0.5);
            host.Keep($"{picture}-{i}b");
            points = game.Score;
        }
        host.Hand.Until(() => !game.IsRunning, 5, "the end");
        return points;
    }

    [Fact]
    public async Task WhoeverWaitsOrLeavesGetsNothing()
    {
        await using var server = await GameServer.Start();
        var host = Begin(server, Language.DE, 1024, 768);
        var quizzes = QuizManager.GetInstance();
        var quiz = quizzes.CurrentQuiz[QuizManager.TYPE_SINGLE]!;
        quizzes.Start(null);
        var game = TheUI!.Find<UIQuizGame>()!;
        for (int i = 0; i < quiz.Count; i++)
        {
            host.Hear(() => game.CurrentLayout == UIQuizGame.LAYOUT_QUESTION && game.Answers[0].Button.Interactable);
            host.Hand.Wait(8.5);
            host.Keep($"late-{i}a");
            host.Hand.Until(() => game.AnswerIndecies.Count > i, 3, "the end of the time");
            host.Hand.Wait(0.3);
            host.Keep($"late-{i}b");
            Assert.Equal(-1, game.AnswerIndecies[i]);
        }
        host.Hand.Until(() => !game.IsRunning, 5, "the end");
        host.Hand.Wait(0.8);
        host.Keep("late-end");
        Assert.True(TheGame.PassiveMode);
        host.Hand.Click("Play");

        // The same questions can be tried again.
        Assert.Same(quiz, quizzes.CurrentQuiz[QuizManager.TYPE_SINGLE]);
        quizzes.Start(null);
        host.Hand.Wait(1);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.6);
        host.Keep("late-quit");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        Assert.False(game.IsActive || game.IsRunning || TheDialogs.IsDialogShown() || TheGame.PassiveMode);

        // Without its picture a question can't be asked.
        quiz.Questions![0].Tag = QuizEntity.Type.IMAGE;
        quiz.Questions[0].Extra = server.Address + "api/pictures/nothing.png";
        quizzes.Start(null);
        host.Hear(() => host.Hand.Sees("Das Quiz klemmt"));
        Assert.False(game.IsRunning);
        host.End();
    }

    /// <summary>It was silent when the market opened.</summary>
    [Fact]
    public async Task TheSignAsksTheServerAgain()
    {
        await using var server = await GameServer.Start();
        var host = Begin(server, Language.EN);
        var quizzes = QuizManager.GetInstance();
        quizzes.CurrentQuiz[QuizManager.TYPE_SINGLE] = null;
        TheGame.Market!.Observer.OnQuizSignEvent();
        host.Hear(static () => TheDialogs.IsDialogShown());
        Assert.True(TheUI!.Find<UIDialogQuizGame>() is { IsActive: true });
        host.CloseDialogs();

        await server.DisposeAsync();
        host.Enter();
        quizzes.CurrentQuiz[QuizManager.TYPE_SINGLE] = null;
        TheGame.Market!.Observer.OnQuizSignEvent();
        host.Hear(() => host.Hand.Sees("No quiz right now"));
        host.End();
    }

    /// <summary>The server takes its time, and the player begins something else.</summary>
    [Fact]
    public async Task ALateDuelWaitsForItsTurn()
    {
        await using var server = await GameServer.Start();
        var host = Begin(server, Language.EN);
        PlayerEntity? ben = null;
        new UserWebService().CreateUser(
            new()
            {
                Name = "Ben",
                CountryCode = "GB",
                SubId = "account-ben",
            },
            made => ben = made
        );
        host.Hear(() => ben != null);
        host.Befriend(ben!);
        SlideShowTag.TRASH_COMPACTOR.SetActive(false);
        var (quizzes, screens) = (QuizManager.GetInstance(), TheGame.Market!.UI_ADAPTER);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        foreach (
            var (begin, end) in new (Action, Action)[]
            {
                (() => screens.SetInventoryMenuVisibility(true), () => screens.SetInventoryMenuVisibility(false)),
                (() => screens.SetBlockGameVisibility(true, 0, UIBlockGame.COLUMNS), () => screens.SetBlockGameVisibility(false, 0, 0)),
                (() => host.Hand.Hold(shelf.Object, 1), () => host.Hand.Press(Key.Escape)),
            }
        )
        {
            begin();
            quizzes.Start(ben);
            host.Hear(() => quizzes.HasQuiz(QuizManager.TYPE_MULTIPLAYER));
            host.Hand.Wait(1);
            Assert.False(TheUI!.Find<UIQuizGame>() is { IsActive: true });
            end();
            host.Hand.Until(static () => TheUI!.Find<UIQuizGame>() is { IsActive: true }, 3, "the duel");
            Assert.Equal(ben, quizzes.CurrentOpponent);
            TheUI!.Find<UIQuizGame>()!.Quit();
            host.Hear(() => !quizzes.HasQuiz(QuizManager.TYPE_MULTIPLAYER));
            host.CloseDialogs();
        }
        host.End();
    }
}
