using Backend;
using Varoland;

namespace Journeys;

/// <summary>Two computers at a server that others reach. Whatever honest games send, it takes.</summary>
public sealed class TogetherJourney
{
    [Fact]
    public async Task FriendsFindEachOtherAndShare()
    {
        await using var server = await GameServer.Start(address: new($"http://127.0.0.1:{MortalServer.FreePort()}"));
        var (anna, ben) = (SitDown(server, "Anna", 41), SitDown(server, "Ben", 42));

        var friend = Ask<List<PlayerEntity>?>(anna, static done => ThePlayer.SearchPlayers("ben", done))!.Single();
        Assert.True(Ask<bool>(anna, done => ThePlayer.AddFriend(friend, forceFriendship: false, (isAsked, _) => done(isAsked))));
        var question = Read(ben, InboxTag.FRIEND_REQUEST);
        Assert.True(Ask<bool>(ben, done => ThePlayer.UpdateFriend(question.Player!, FriendshipTag.ACCEPTED, (isSent, _) => done(isSent))));
        Assert.NotEqual(0, Read(anna, InboxTag.FRIEND_ACCEPT).Player!.Position);

        Trade(anna, ben);
        Trade(ben, anna);

        Assert.True(Ask<bool>(anna, done => ThePlayer.CreateGift(friend, (isSent, _) => done(isSent))));
        var gift = Read(ben, InboxTag.GIFT_REQUEST);
        Assert.Equal(AnswerResult.Done, Ask<AnswerResult>(ben, done => TheInbox.Answer(gift, true, done)));

        anna.Enter();
        var duel = new QuizMatchEntity { ChallengerId = ThePlayer.GetPlayerId(), OpponentId = friend.Id };
        var quizzes = new QuizWebService();
        Assert.NotNull(Ask<QuizEntity?>(anna, done => quizzes.GetMultiplayerQuiz(duel, done)));
        duel.ChallengerScore = 750;
        Assert.True(Ask<bool>(anna, done => quizzes.PublishMultiplayerQuiz(duel, QuizMatchTag.PENDING, done)));
        duel = Read(ben, InboxTag.QUIZ_REQUEST).Data.QuizMatch;
        duel.OpponentScore = 1000;
        Assert.True(Ask<bool>(ben, done => new QuizWebService().PublishMultiplayerQuiz(duel, QuizMatchTag.FINISHED, done)));
        Read(anna, InboxTag.QUIZ_FINISH);

        foreach (var game in new[] { anna, ben })
        {
            game.Enter();
            game.End();
        }
    }

    /// <summary>Whoever runs the server has given the account a new password, and what this computer knows opens nothing there any more.</summary>
    [Fact]
    public async Task WhoeverWasSignedOutElsewhereIsToldSo()
    {
        await using var server = await GameServer.Start(address: new($"http://127.0.0.1:{MortalServer.FreePort()}"));
        var anna = SitDown(server, "Anna", 43);
        UISocialMenuTabAccount.Show();
        string signedIn = LanguageManager.GetString("dialog_account_hint_online");
        anna.Hear(() => anna.Hand.Sees(signedIn));
        UISocialMenuTabAccount.Hide();
        anna.Hand.Wait(1);
        GamePlayer.Change(p => p.At(server.Address.Authority).Key = "");
        UISocialMenuTabAccount.Show();
        anna.Hear(() => anna.Hand.Sees("not signed in"));
        anna.Hand.Wait(0.5);
        anna.Keep("together-1-signed-out");
        anna.FillIn("Anna", "correct horse", button: "");
        anna.Hand.Click("SignIn");
        anna.Hear(() => anna.Hand.Sees(signedIn));
        anna.Hear(() => anna.Web.Pending == 0);
        Assert.True(anna.Hand.Sees(signedIn));
        anna.End();
    }

    static Host SitDown(GameServer server, string name, int seed)
    {
        var host = Playing.Begin(seed, server: server.Address);
        host.FillIn(name, "correct horse");
        Assert.Equal(AccountSession.Outcome.Stranger, Ask<AccountSession.Outcome>(host, AccountSession.SignIn));
        ThePlayer.SetPlayerName(name);
        ThePlayer.CreatePlayer();
        host.Hear(static () => ThePlayer.IsSignedIn);
        CashManager.DoTransaction(Currency.WOOD, 10, subtract: false);
        CashManager.DoTransaction(Currency.ICE, 10, subtract: false);
        return host;
    }

    /// <summary>Five wood for three ice.</summary>
    static void Trade(Host giver, Host receiver)
    {
        var friend = Ask<List<PlayerEntity>?>(giver, static done => ThePlayer.LoadFriends(done))!.Single();
        var before = Purse();
        TheInbox.Offer(friend, new(Currency.WOOD, 5), new(Currency.ICE, 3));
        giver.Hear(static () => TheInbox.Items.Exists(static i => i is { Tag: InboxTag.TRADE_REQUEST, ID: null }));
        var offer = Read(receiver, InboxTag.TRADE_REQUEST);
        Assert.Equal(AnswerResult.Done, Ask<AnswerResult>(receiver, done => TheInbox.Answer(offer, true, done)));
        Read(giver, InboxTag.TRADE_ACCEPT);
        Assert.Equal((before.Wood - 5, before.Ice + 3), Purse());

        static (int Wood, int Ice) Purse() => (CashManager.GetValue(Currency.WOOD), CashManager.GetValue(Currency.ICE));
    }

    /// <summary>Fetches the post, with a letter of this kind in it.</summary>
    static InboxEntity Read(Host host, InboxTag tag)
    {
        Assert.NotNull(Ask<List<InboxEntity>?>(host, static done => TheInbox.DoUpdate(done)));
        return TheInbox.Items.Last(i => i.ID != null && i.Tag == tag);
    }

    static T Ask<T>(Host host, Action<Action<T>> ask)
    {
        host.Enter();
        var answers = new List<T>();
        ask(answers.Add);
        host.Hear(() => answers.Count > 0);
        return answers[0];
    }
}
