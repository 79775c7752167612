namespace Varoland.Tests;

public sealed class PlayerManagerTests : OnlineHost
{
    void Create()
    {
        ThePlayer.SetPlayerName("Me");
        Answer<PlayerEntity>(done =>
        {
            ThePlayer.OnPlayerCreatedEvent.Listen(host, done);
            ThePlayer.CreatePlayer();
        });
    }

    [Fact]
    public void WithoutARecordNothingIsSent()
    {
        ThePlayer.UpdatePlayer();
        ThePlayer.UpdatePlayerScore(static _ => Assert.Fail());
        host.Run(1);
        Assert.DoesNotContain(host.Log.Lines, static l => l.Text.StartsWith("Web Request"));
        Assert.False(ThePlayer.IsPlayerCreated || ThePlayer.IsSignedIn);
    }

    [Fact]
    public void TheServerKnowsWhatThePlayerReached()
    {
        Create();
        market.Name = "Corner";
        CashManager.DoTransaction(Currency.SCORE, 70, false);
        Assert.True(Answer<bool>(ThePlayer.UpdatePlayerScore));
        var (_, seen) = Answer<bool, PlayerEntity?>(ThePlayer.GetPlayerDetails);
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
        Assert.Equal((3, 3), (ThePlayer.GetPlayer().SessionDuration, ThePlayer.GetPlayer().SessionDuration));
        ThePlayer.SetPlayerId("nobody");
        Assert.False(Answer<bool>(ThePlayer.UpdatePlayerScore));
        Assert.InRange(session.PlayTime, 3, 60);
        Create();
        session.PlayTime = 0;
        Assert.True(Answer<bool>(ThePlayer.UpdatePlayerScore));
        Assert.InRange(session.PlayTime, 0, 60);
    }

    [Fact]
    public void RecordsThatMayHaveOvertakenEachOtherAreFollowedByAnother()
    {
        Create();
        ThePlayer.UpdatePlayer();
        ThePlayer.SetStoreID("DE0102");
        ThePlayer.UpdatePlayer();
        Hear(() => host.Log.Lines.Count(static l => l.Text.StartsWith("Varo Service - Update user")) == 3);
    }

    [Fact]
    public void FriendsAreKeptAsTheyWereKnown()
    {
        Create();
        var (anna, ben) = (Join("Anna"), Join("Ben"));
        Assert.True(Answer<bool, FriendshipEntity?>(done => ThePlayer.AddFriend(anna, false, done)).Item1);
        Assert.Empty(ThePlayer.GetFriends(FriendshipTag.ACCEPTED));
        ThePlayer.UpdateFriendships([anna, ben], FriendshipTag.ACCEPTED);
        Assert.Equal([ben], ThePlayer.GetFriends(FriendshipTag.ACCEPTED));
        Answer<bool, FriendshipEntity?>(done => ThePlayer.UpdateFriend(anna, FriendshipTag.ACCEPTED, done));
        Assert.Equal([anna, ben], ThePlayer.GetFriends(FriendshipTag.ACCEPTED));
        // Ben has ended it. Carla says yes while the server is telling that.
        var carla = Join("Carla");
        Assert.Equal(
            anna.Id,
            Assert
                .Single(
                    Answer<List<PlayerEntity>?>(done =>
                    {
                        ThePlayer.LoadFriends(done);
                        ThePlayer.SetFriendship(carla, FriendshipTag.ACCEPTED);
                    })!
                )
                .Id
        );
        Assert.Equal(["Anna", "Carla"], ThePlayer.GetFriends(FriendshipTag.ACCEPTED).Select(static f => f.Name));
        // The server has named Anna once more when she is removed.
        bool isLoaded = false;
        ThePlayer.LoadFriends(_ => isLoaded = true);
        Thread.Sleep(300);
        Answer<bool>(done => ThePlayer.RemoveFriend(anna, done));
        Hear(() => isLoaded);
        Assert.False(ThePlayer.IsFriend(anna.Id));
    }

    [Fact]
    public void ThePlayerComesBackAfterTheAccountHasGone()
    {
        Create();
        string id = ThePlayer.GetPlayerId();
        ThePlayer.SetPlayerSubId("account");
        CashManager.DoTransaction(Currency.WOOD, 9, false);
        ThePlayer.CreateBackup();
        ThePlayer.SetPlayer(
            new()
            {
                Id = "other",
                Name = "Other",
                Currencies = { [Currency.WOOD] = -5, [(Currency)99] = 3 },
            }
        );
        Assert.Equal(9, CashManager.GetValue(Currency.WOOD));
        ThePlayer.RestoreBackup();
        Assert.Equal((id, "Me", false), (ThePlayer.GetPlayerId(), ThePlayer.GetPlayerName(), ThePlayer.IsSignedIn));
    }
}
