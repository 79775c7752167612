/*
 * Opens the screens for ranks, friends, search, profile and player details, and reads their state
 * from named child objects and components. The signed-in player, friendships and gifts live in
 * shared static state, which the tests set before opening a screen, since the rows are judged by
 * it. Players are made up locally, while requests that would need a server are expected to end in
 * a failed answer.
 */
namespace Varoland.Tests;

/// <summary>Screens about players, without a server.</summary>
public sealed class SocialScreensTests : EmptyScreen
{
    static T Open<T>()
        where T : UIComponent, new() => TheUI!.Create<T>(CanvasTag.SCREEN)!;

    /// <summary>
    /// Ids, positions and avatars count from 1, so index 1 holds player "2". "Atlantis" is no
    /// country code, which makes the rows cope with an unknown one.
    /// </summary>
    static List<PlayerEntity> Players(int count) =>
        [
            .. Enumerable
                .Range(1, count)
                .Select(static place => new PlayerEntity
                {
                    Id = $"{place}",
                    Name = $"Player {place:00}",
                    Position = place,
                    CountryCode = place == 1 ? "de" : "Atlantis",
                    AvatarId = place,
                }),
        ];

    static void SignIn(string id)
    {
        ThePlayer.SetPlayerId(id);
        ThePlayer.SetPlayerSubId("account");
    }

    /// <summary>
    /// Position 1 is the top: second place needs no scrolling, while tenth place leaves about a
    /// third of the scrolling range above the view.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(10, 0.67f)]
    public void TheListOfRanksOpensWhereThePlayerIs(int place, float position)
    {
        SignIn($"{place}");
        // A request that is still pending is enough to give player 3 the friend icon and take away
        // the add button.
        ThePlayer.AddFriendship(new PlayerEntity { Id = "3" }, FriendshipTag.PENDING);
        var tab = Open<UISocialMenuTabLeaderboard>();
        tab.UpdateItems(Players(30));
        host.Run(0.1);
        Assert.Equal(position, tab.Below<ScrollView>()!.VerticalPosition, 0.01f);
        var rows = tab.AllBelow<UILeaderboardItem>();
        Assert.Equal([1, 2, 3], rows.Where(static r => r.Object.Find("Medal")!.Active).Select(static r => r.Player!.Position));
        Assert.Equal(place, Assert.Single(rows, static r => r.Object.Find("Edge")!.Active).Player!.Position);
        // Who was asked needn't be asked again, and nobody asks themselves.
        Assert.Equal([3], rows.Where(static r => r.Object.Find("Icon_Friend")!.Active).Select(static r => r.Player!.Position));
        // Thirty rows less the player's own and that of player 3.
        Assert.Equal(28, rows.Count(static r => r.Object.Find("Btn_Add")!.Active));

        // A shorter list must not leave rows of the longer one behind.
        tab.UpdateItems(Players(2));
        Assert.Equal(2, tab.AllBelow<UILeaderboardItem>().Count);
    }

    [Fact]
    public void WithoutAServerTheRanksSayWhy()
    {
        var tab = Open<UISocialMenuTabLeaderboard>();
        host.Run(0.5);
        Assert.True(tab.Below<UIAnswer>()!.HasFailed);
    }

    [Fact]
    public void ASearchThatNobodyAnsweredFoundNobodyButCanBeRepeated()
    {
        var dialog = TheDialogs.CreateAddFriendsDialog()!;
        var (field, search) = (dialog.Below<InputField>()!, dialog.Object.Find("SearchButton")!);
        // Nothing has been typed yet, so this click must leave the dialog in its search layout.
        search.Get<Button>()!.Click();
        Assert.Equal(UIDialogPlayerList.LAYOUT_SEARCH, dialog.CurrentLayout);
        field.Text = "Jo";
        search.Get<Button>()!.Click();
        host.Run(0.5);
        // After the failure the field still takes text and the button is still there, which is
        // what a second try needs.
        Assert.Equal((true, true, true), (dialog.Below<UIAnswer>()!.HasFailed, field.Interactable, search.Active));
    }

    /// <summary>The mascot tells of the field into which somebody has begun to write.</summary>
    [Fact]
    public void ReturnInTheFieldMeansTheSearch()
    {
        var dialog = TheDialogs.CreateAddFriendsDialog()!;
        TheDialogs.CreateHelpDialog(new HelpEntity { Item = HelpTag.SOCIAL_5 }, SoundTag.FX_UI_OPEN, static (_, _) => { });
        host.Hand.Wait(0.5);
        host.Hand.Type("Jo");
        // Two dialogs are open and either could take the key. The failed answer below proves that
        // a search was started.
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.5);
        Assert.True(dialog.Below<UIAnswer>()!.HasFailed);
    }

    [Fact]
    public void AFriendGetsOnePresentADay()
    {
        SignIn("me");
        ThePlayer.UpdateFriendships(Players(3), FriendshipTag.ACCEPTED);
        // This player is built by a second call, so the gift has to be matched by content such as
        // the id, not by the same instance.
        TheInbox.AddGiftedPlayer(Players(3)[1]);
        var tab = Open<UISocialMenuTabFriends>();
        host.Run(0.5);
        Assert.Equal(
            [true, false, true],
            tab.AllBelow<UIFriendsItem>().Select(static r => r.Object.Find("Btn_Gift")!.Get<Button>()!.Interactable)
        );
    }

    [Fact]
    public void AProfileKeepsTheNameThatWasNotChanged()
    {
        ThePlayer.SetPlayerName("Jo");
        var dialog = TheDialogs.CreateProfileDialog()!;
        Assert.Equal("Jo", dialog.PlayerName);
        SceneObject left = dialog.Object.Find("ButtonLeft")!,
            right = dialog.Object.Find("ButtonRight")!;
        Assert.Equal((false, true), (left.Active, right.Active));
        // Avatars count from 0, so one click fewer than their number leads from the first to the
        // last, where the right button disappears.
        for (int i = 1; i < UIDialogProfile.AVATAR_COUNT; i++)
            right.Get<Button>()!.Click();
        Assert.Equal((true, false), (left.Active, right.Active));
        // An empty name is ignored on OK, yet the avatar chosen in the same dialog is kept.
        dialog.PlayerName = "";
        dialog.OnButtonClick(UIDialogProfile.BUTTON_OK);
        Assert.Equal(("Jo", UIDialogProfile.AVATAR_COUNT - 1), (ThePlayer.GetPlayerName(), ThePlayer.GetPlayerAvatarId()));
        // Players say it at each server, and would be asked later which of two games to keep.
        Assert.False(TheGame.Progress.HasPlayed);
    }

    [Fact]
    public void WhatIsNotKnownOfAMarketIsNoNumber()
    {
        TheAchievables.Load(true);
        // Money is known to be 0, while the points are missing from the map and must show "?". The
        // score is too large for an int.
        var dialog = TheDialogs.CreatePlayerDetailsDialog([
            new()
            {
                Name = "Jo",
                Score = 5_000_000_000,
                Currencies = { [Currency.MONEY] = 0 },
                Trophies = { [AchievableTag.TROPHY_SELL_BREAD] = 2, [(AchievableTag)9999] = 1 },
            },
        ])!;
        string Of(string box) => dialog.Object.Find(box)!.Find("Value")!.Get<Text>()!.Value;
        Assert.Equal(("0", "?"), (Of("MONEY"), Of("VARO_POINTS")));
        // In millions.
        Assert.Equal("5000", string.Concat(Of("SCORE").Where(char.IsDigit)));
        // The undefined tag 9999 adds no trophy, and the stored 2 lights three stars, so stored
        // levels count from 0.
        Assert.Equal(3, Assert.Single(dialog.Object.Find("Trophies")!.Children).Find("Stars")!.Children.Count(static s => s.Active));
    }
}
