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
        var start = DateTime.Now;
        host.Clock.LocalTime = () => start.AddSeconds(Time.Now);
        host.GrowTo(3);
        CashManager.DoTransaction(Currency.SCORE_MINI_GAME_4, CashManager.GetValue(Currency.SCORE_MINI_GAME_4), true);
        var player = PlayerManager.GetInstance();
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
        var sign = GameManager.GetInstance().Market!.Environment!.QuizSign!;
        UI.GetInstance()!.CameraController!.CenterCamera(sign);
        host.Hand.Wait(1.5);
        host.Hand.Click(sign);
        host.Hand.Wait(0.8);
        host.Keep($"quiz-0-offer-{language}");
        host.Hand.Click("Play");
        host.Hand.Wait(0.4);
        host.Keep($"quiz-1-countdown-{language}");
        var game = UI.GetInstance()!.Find<UIQuizGame>()!;
        for (int i = 0; i < game.Count; i++)
        {
            host.Hear(() => game.CurrentLayout == UIQuizGame.LAYOUT_QUESTION && game.Answers[0].Button.Interactable);
            host.Hand.Wait(1.2);
            host.Keep($"quiz-2-question-{language}-{i}");
            host.Hand.Click(game.Answers[game.CorrectAnswerIndex].Button);
            host.Hand.Wait(0.5);
            host.Keep($"quiz-3-right-{language}-{i}");
        }
        host.Hand.Until(() => !game.IsRunning, 5, "the end");
        host.Hand.Wait(1);
        host.Keep($"quiz-4-won-{language}");
        Assert.Equal(1000, CashManager.GetValue(Currency.SCORE_MINI_GAME_4));
        host.Hand.Click("Play");
        host.Hear(() => UI.GetInstance()!.Find<UIDialogPresent>() != null);
        host.Unwrap();
        Assert.Equal(1, AchievableManager.GetInstance().GetTrophy(AchievableTag.TROPHY_QUIZ_MASTER, 0)!.Value);
        host.Hear(() => QuizManager.GetInstance().HasQuiz(QuizManager.TYPE_SINGLE));
        host.End();
    }
}
