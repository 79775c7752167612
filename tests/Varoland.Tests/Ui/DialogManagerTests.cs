namespace Varoland.Tests;

public sealed class DialogManagerTests : EmptyScreen
{
    readonly List<string> answers = [];

    UIDialogDual Open(string name, bool cancelable = true, bool stopsGame = false, Action? then = null) =>
        Dialogs.CreateDualDialog(name, "", UIDialogDual.MODE_DUAL, cancelable: cancelable, usePassiveMode: stopsGame, listener: (_, id) =>
        {
            answers.Add($"{name} {id}");
            then?.Invoke();
        })!;

    UIDialogDual Ask(string name, bool cancelable = true, bool stopsGame = false, Action? then = null)
    {
        var asked = Open(name, cancelable, stopsGame, then);
        host.Hand.Wait(0.5);
        return asked;
    }

    void Queue(string name) => Dialogs.ShowSuccessDialog("", action: () => answers.Add(name), duration: 1);

    [Fact]
    public void EachAnswerReachesTheOneWhoAsked()
    {
        Ask("first", then: () => Open("second"));
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("NoButton");
        Assert.Equal(["first 1", "second 2"], answers);
        Assert.False(Dialogs.IsDialogShown());
    }

    [Fact]
    public void ReturnAnswersOnlyTheDialogOnTop()
    {
        Ask("below");
        Dialogs.CreateHelpDialog(new HelpEntity { Item = HelpTag.MARKET_3 }, SoundTag.FX_UI_OPEN, (_, _) => answers.Add("help"));
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Return);
        Assert.Equal(["help"], answers);
        host.Hand.Wait(0.3);
        host.Hand.Press(Key.Return);
        Assert.Equal(["help", "below 1"], answers);
    }

    [Fact]
    public void AQuestionForATextIsAnsweredWithoutTheMouse()
    {
        UIDialogEditText asked = null!;
        asked = Dialogs.CreateEditTextDialog("", "", "hint", "", listener: (_, id) => answers.Add($"{asked.Text} {id}"))!;
        host.Hand.Wait(0.5);
        host.Hand.Type("Sonneneck");
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.1);
        Assert.Equal(["Sonneneck 1"], answers);
    }

    [Fact]
    public void WhoeverIsDisplacedHearsNothing()
    {
        var old = Ask("old");
        Ask("new");
        old.OnButtonClick(UIDialogDual.BUTTON_POSITIVE);
        Assert.Empty(answers);
        Assert.True(Dialogs.IsDialogShown());
        host.Hand.Click("YesButton");
        Assert.Equal(["new 1"], answers);
    }

    [Fact]
    public void WhatAGameHasWonIsPaidAlsoWhenItsNewsAreDisplaced()
    {
        Dialogs.CreateBlockGameDialog(UIDialogMiniGame.TYPE_REWARD, 2, (_, _) => answers.Add("paid"), cancelable: false);
        Ask("new");
        Assert.Equal(["paid"], answers);
        Assert.False(GameManager.GetInstance().PassiveMode);
        host.Hand.Click("YesButton");
        Assert.Equal(["paid", "new 1"], answers);
    }

    [Fact]
    public void WhatWaitsForADialogGoesOnAlsoWhenItIsDisplaced()
    {
        Dialogs.ShowPresentDialog([], (_, _) => answers.Add("present"));
        Dialogs.CreateQuizGameDialog(
            UIDialogQuizGame.TYPE_MULTIPLAYER_RESULT,
            quizMatch: new() { ChallengerId = "Ben", ChallengerScore = 1 },
            listener: (_, _) => answers.Add("match")
        );
        Ask("new");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        Dialogs.ShowAdDialog([], static _ => { }, type => answers.Add($"films {type}"));
        Open("newer");
        Assert.Equal(["present", "match", "new 1", "films Abort"], answers);
    }

    [Theory]
    [InlineData(true, "asked -1", "asked 0")]
    [InlineData(false, null, null)]
    public void OnlySomeCanBeLeftWithoutAnAnswer(bool cancelable, string? beside, string? back)
    {
        Ask("asked", cancelable);
        host.Hand.Click(new Vector2(20, 20));
        Assert.Equal(beside, answers.LastOrDefault());
        Ask("asked", cancelable);
        Assert.True(Dialogs.OnBackPressedEvent());
        Assert.Equal(back, answers.LastOrDefault());
        Assert.Equal(!cancelable, Dialogs.IsDialogShown());
    }

    [Theory]
    [InlineData("answered")]
    [InlineData("cancelled")]
    [InlineData("displaced")]
    public void TheGameGoesOnHoweverTheDialogEnds(string how)
    {
        var dialog = Ask("stop", stopsGame: true);
        Assert.True(GameManager.GetInstance().PassiveMode);
        if (how == "answered")
            host.Hand.Click("YesButton");
        else if (how == "cancelled")
            Dialogs.Cancel(dialog);
        else
            Ask("other");
        Assert.False(GameManager.GetInstance().PassiveMode);
    }

    [Fact]
    public void ADialogLeavesTheGameStoppedForOthers()
    {
        GameManager.GetInstance().PassiveMode = true;
        Dialogs.Cancel(Ask("stop", stopsGame: true));
        Assert.True(GameManager.GetInstance().PassiveMode);
    }

    [Fact]
    public void WhatWasWonComesWhateverHappensToItsDialog()
    {
        int money = CashManager.GetValue(Currency.MONEY);
        Win();
        host.Hand.Wait(0.5);
        Ask("other");
        Assert.Equal(money + 50, CashManager.GetValue(Currency.MONEY));
        host.Hand.Click("YesButton");

        // The last star of a trophy comes with a present.
        AchievableManager.GetInstance().OnLoad(null);
        AchievableManager
            .GetInstance()
            .GiveReward(
                new()
                {
                    Tag = AchievableTag.TROPHY_SELL_BANANAS,
                    SubTag = AchievableEntity.LEVEL_MAXIMUM,
                    PresentSize = PresentTag.LARGE,
                },
                UI.GetInstance()!,
                static _ => { },
                Patience.NONE
            );
        host.Hand.Wait(0.5);
        Ask("another");
        Assert.Null(UI.GetInstance()!.Find<UIDialogPresent>());
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        Assert.Equal(3, UI.GetInstance()!.Find<UIDialogPresent>()!.Reward.Count);
        Dialogs.Cancel();

        // The window closes while one shows and another waits.
        money = CashManager.GetValue(Currency.MONEY);
        Win();
        Win();
        Dialogs.CollectAll();
        Assert.Equal(money + 100, CashManager.GetValue(Currency.MONEY));
        Assert.False(Dialogs.HasPendingDialogs || Dialogs.IsDialogShown());

        void Win() => Dialogs.ShowRewardDialog([new(Currency.MONEY, 50)]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWaitsComesWhenNothingShows(bool answered)
    {
        var shown = Ask("shown");
        Queue("earlier");
        Queue("later");
        host.Run(3);
        Assert.True(shown.IsActive);
        Assert.Empty(answers);
        if (answered)
            shown.OnButtonClick(UIDialogDual.BUTTON_POSITIVE);
        else
            Dialogs.Cancel(shown);
        host.Run(5);
        Assert.Equal(["later", "earlier"], answers.Where(static a => !a.StartsWith("shown")));
        Assert.False(Dialogs.HasPendingDialogs || Dialogs.IsDialogShown());
    }

    [Fact]
    public void WhatNobodyAskedForWaitsUntilTheHandRestsAndSomethingElseWasReadAWhileAgo()
    {
        Tap();
        Dialogs.WhenFree(() => Open("soon"));
        Dialogs.WhenFree(() => Open("later"), Patience.LONG);
        Dialogs.WhenFree(() => Open("asked"), Patience.NONE);
        Assert.Equal("asked", Answer());
        Tap();
        host.Run(0.8);
        Assert.False(Dialogs.IsDialogShown());
        host.Run(0.4);
        Assert.Equal("soon", Answer());
        host.Run(18);
        Assert.False(Dialogs.IsDialogShown());
        host.Run(2);
        Assert.Equal("later", Answer());

        void Tap()
        {
            host.Receive(new WindowEvent.TouchDown(0, new(300, 300)));
            host.Receive(new WindowEvent.TouchUp(0, new(300, 300)));
            host.Frame();
        }

        string Answer()
        {
            host.Run(0.5);
            host.Hand.Click("YesButton");
            return answers[^1][..^2];
        }
    }

    [Fact]
    public void APresentIsPaidAtOnceAndSeenWhenItIsCollected()
    {
        int money = CashManager.GetValue(Currency.MONEY);
        List<(int New, int Old)> seen = [];
        CashManager.GetInstance().OnValueChangedEvent.Listen(host, (_, value, old) => seen.Add((value, old)));
        Dialogs.ShowPresentDialog([new(Currency.MONEY, 50)]);
        host.Run(0.5);
        Assert.Equal(money + 50, CashManager.GetValue(Currency.MONEY));
        Assert.True(GameManager.GetInstance().PassiveMode);
        Assert.Empty(seen);
        Dialogs.Cancel();
        Assert.Equal([(money + 50, money)], seen);
        Assert.False(GameManager.GetInstance().PassiveMode);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APageThatDidNotOpenIsExplained(bool hasBrowser)
    {
        host.Links.Opener = _ => hasBrowser;
        Assert.Equal(hasBrowser, Dialogs.OpenPage("https://shop.example/brochure"));
        Assert.Equal(!hasBrowser, Dialogs.IsDialogShown());
    }
}
