namespace Varoland.Tests;

public sealed class PlayerManagerTests : OnlineHost
{
    static PlayerManager Player => PlayerManager.GetInstance();

    void Create()
    {
        Player.SetPlayerName("Me");
        Answer<PlayerEntity>(done =>
        {
            Player.OnPlayerCreatedEvent += done;
            Player.CreatePlayer();
        });
    }

    [Fact]
    public void WithoutARecordNothingIsSent()
    {
        Player.UpdatePlayer();
        Player.UpdatePlayerScore(static _ => Assert.Fail());
        host.Run(1);
        Assert.DoesNotContain(host.Log.Lines, static l => l.Text.StartsWith("Web Request"));
        Assert.False(Player.IsPlayerCreated || Player.IsSignedIn);
    }

    [Fact]
    public void TheServerKnowsWhatThePlayerReached()
    {
        Create();
        market.Name = "Corner";
        CashManager.DoTransaction(Currency.SCORE, 70, false);
        Assert.True(Answer<bool>(Player.UpdatePlayerScore));
        var (_, seen) = Answer<bool, PlayerEntity?>(Player.GetPlayerDetails);
        Assert.Equal(("Me", "Corner", 1, 70), (seen!.Name, seen.MarketName, seen.MarketLevel, seen.Score));
    }

    [Fact]
    public void SecondsOfPlayAreReportedOnce()
    {
        var session = SessionManager.GetInstance();
        session.StartSession();
        host.Run(0.5);
        session.PlayTime = 3;
        // Looking takes nothing away, and what doesn't arrive counts again.
        Assert.Equal((3, 3), (Player.GetPlayer().SessionDuration, Player.GetPlayer().SessionDuration));
        Player.SetPlayerId("nobody");
        Assert.False(Answer<bool>(Player.UpdatePlayerScore));
        Assert.InRange(session.PlayTime, 3, 60);
        Create();
        session.PlayTime = 0;
        Assert.True(Answer<bool>(Player.UpdatePlayerScore));
        Assert.InRange(session.PlayTime, 0, 60);
    }

    [Fact]
    public void FriendsAreKeptAsTheyWereKnown()
    {
        Create();
        var (anna, ben) = (Join("Anna"), Join("Ben"));
        Assert.True(Answer<bool, FriendshipEntity?>(done => Player.AddFriend(anna, false, done)).Item1);
        Assert.Empty(Player.GetFriends(FriendshipTag.ACCEPTED));
        Player.UpdateFriendships([anna, ben], FriendshipTag.ACCEPTED);
        Assert.Equal([ben], Player.GetFriends(FriendshipTag.ACCEPTED));
        Answer<bool, FriendshipEntity?>(done => Player.UpdateFriend(anna, FriendshipTag.ACCEPTED, done));
        Assert.Equal([anna, ben], Player.GetFriends(FriendshipTag.ACCEPTED));
        Assert.Equal(anna.Id, Assert.Single(Answer<List<PlayerEntity>?>(Player.LoadFriends)!).Id);
        Answer<bool>(done => Player.RemoveFriend(anna, done));
        Assert.False(Player.IsFriend(anna.Id));
    }

    [Fact]
    public void ThePlayerComesBackAfterTheAccountHasGone()
    {
        Create();
        string id = Player.GetPlayerId();
        Player.SetPlayerSubId("account");
        CashManager.DoTransaction(Currency.WOOD, 9, false);
        Player.CreateBackup();
        Player.SetPlayer(
            new()
            {
                Id = "other",
                Name = "Other",
                Currencies = { [Currency.WOOD] = -5, [(Currency)99] = 3 },
            }
        );
        Assert.Equal(9, CashManager.GetValue(Currency.WOOD));
        Player.RestoreBackup();
        Assert.Equal((id, "Me", false), (Player.GetPlayerId(), Player.GetPlayerName(), Player.IsSignedIn));
    }
}
