/*
 * Plays through the life of dialogs: opened, answered, cancelled, displaced by another, or waiting
 * until nothing shows. Listeners write to answers, mostly as the dialog's name and the button's
 * id, so one list shows who was told what and in which order. Open creates a dialog and returns at
 * once, Ask also waits until it can be used, and Queue adds a message that waits its turn. A
 * dialog that stops the game does so through PassiveMode, and several tests check that this is
 * given back and that rewards are paid however a dialog ends.
 */
namespace Varoland.Tests;

public sealed class DialogManagerTests : EmptyScreen
{
    readonly List<string> answers = [];

    /// <summary>
    /// The answer is noted before then runs, so a dialog opened from within the listener always
    /// comes later in the list.
    /// </summary>
    UIDialogDual Open(string name, bool cancelable = true, bool stopsGame = false, Action? then = null) =>
        TheDialogs.CreateDualDialog(
            name,
            "",
            UIDialogDual.MODE_DUAL,
            cancelable: cancelable,
            usePassiveMode: stopsGame,
            listener: (_, id) =>
            {
                answers.Add($"{name} {id}");
                then?.Invoke();
            }
        )!;

    UIDialogDual Ask(string name, bool cancelable = true, bool stopsGame = false, Action? then = null)
    {
        var asked = Open(name, cancelable, stopsGame, then);
        // Half a second lets the dialog appear fully, so that clicks and keys reach it.
        host.Hand.Wait(0.5);
        return asked;
    }

    void Queue(string name) => TheDialogs.ShowSuccessDialog("", action: () => answers.Add(name), duration: 1);

    [Fact]
    public void EachAnswerReachesTheOneWhoAsked()
    {
        // The second dialog is opened while the first is still handing over its answer, and
        // closing the first must not take the second with it. The positive button gives 1, the
        // negative 2.
        Ask("first", then: () => Open("second"));
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("NoButton");
        Assert.Equal(["first 1", "second 2"], answers);
        Assert.False(TheDialogs.IsDialogShown());
    }

    [Fact]
    public void ALatePressOnARewardReachesNothingBehindIt()
    {
        int presses = 0;
        // Fills the screen below the dialog, so any click that is let through is counted.
        var behind = Building.Filling("Behind", new Image(), new Button());
        TheUI!.CanvasScreen.Object.Add(behind);
        behind.Get<Button>()!.Clicked += () => presses++;
        TheDialogs.ShowRewardDialog([]);
        host.Hand.Until(static () => TheDialogs.IsDialogShown());
        // The reward closes by itself; the extra second is only a margin for the wait.
        host.Hand.Until(static () => !TheDialogs.IsDialogShown(), UIDialogReward.AUTO_DISMISS_SECONDS + 1);
        host.Hand.Wait(0.2);
        // Clicks stay blocked for a moment after the reward is gone: 0.2 s later this one is
        // swallowed, and 0.6 s later the next one gets through.
        host.Hand.Click(new Vector2(640, 360));
        Assert.Equal(0, presses);
        host.Hand.Wait(0.4);
        host.Hand.Click(new Vector2(640, 360));
        Assert.Equal(1, presses);
    }

    [Fact]
    public void ReturnReadsAMessageThatOnlyHasACross()
    {
        // This mode has no positive button, so Return has to close the dialog by its negative one.
        TheDialogs.CreateDualDialog("Lost", "", UIDialogDual.MODE_NEGATIVE);
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Return);
        Assert.False(TheDialogs.IsDialogShown());
    }

    [Fact]
    public void ReturnAnswersOnlyTheDialogOnTop()
    {
        Ask("below");
        // The help lies on top without displacing the question, so the first Return is for the
        // help and the second for what is below.
        TheDialogs.CreateHelpDialog(new HelpEntity { Item = HelpTag.MARKET_3 }, SoundTag.FX_UI_OPEN, (_, _) => answers.Add("help"));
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
        // Declared ahead of the call because the listener reads it; by the time an answer comes it
        // has been assigned.
        UIDialogEditText asked = null!;
        asked = TheDialogs.CreateEditTextDialog("", "", "hint", "", listener: (_, id) => answers.Add($"{asked.Text} {id}"))!;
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
        // Presses the button of a dialog that has already been replaced. Its listener must stay
        // silent, and the new dialog must stay open.
        old.OnButtonClick(UIDialogDual.BUTTON_POSITIVE);
        Assert.Empty(answers);
        Assert.True(TheDialogs.IsDialogShown());
        host.Hand.Click("YesButton");
        Assert.Equal(["new 1"], answers);
    }

    [Fact]
    public void WhatAGameHasWonIsPaidAlsoWhenItsNewsAreDisplaced()
    {
        // Unlike an ordinary question, a reward must call its listener when it is displaced, since
        // that call pays out. The game must also run again afterwards.
        TheDialogs.CreateBlockGameDialog(UIDialogMiniGame.TYPE_REWARD, 2, (_, _) => answers.Add("paid"), cancelable: false);
        Ask("new");
        Assert.Equal(["paid"], answers);
        Assert.False(TheGame.PassiveMode);
        host.Hand.Click("YesButton");
        Assert.Equal(["paid", "new 1"], answers);
    }

    [Fact]
    public void WhatWaitsForADialogGoesOnAlsoWhenItIsDisplaced()
    {
        // Each dialog here is pushed out by the next: the present by the quiz result, and that by
        // the question. Both listeners still have to run, because something may be waiting for
        // them.
        TheDialogs.ShowPresentDialog([], (_, _) => answers.Add("present"));
        TheDialogs.CreateQuizGameDialog(
            UIDialogQuizGame.TYPE_MULTIPLAYER_RESULT,
            quizMatch: new() { ChallengerId = "Ben", ChallengerScore = 1 },
            listener: (_, _) => answers.Add("match")
        );
        Ask("new");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        TheDialogs.ShowAdDialog([], static _ => { }, type => answers.Add($"films {type}"));
        // The film offer is displaced at once, which counts as Abort. Open is enough here, as
        // nothing has to be clicked.
        Open("newer");
        Assert.Equal(["present", "match", "new 1", "films Abort"], answers);
    }

    [Theory]
    [InlineData(true, "asked -1", "asked 0")]
    [InlineData(false, null, null)]
    public void OnlySomeCanBeLeftWithoutAnAnswer(bool cancelable, string? beside, string? back)
    {
        Ask("asked", cancelable);
        // The corner lies beside the dialog. A click there answers -1 and the back key 0, but only
        // where the dialog may be cancelled.
        host.Hand.Click(new Vector2(20, 20));
        Assert.Equal(beside, answers.LastOrDefault());
        // Opened anew, because the click may have closed the first one. If it didn't, that one is
        // displaced and adds no answer.
        Ask("asked", cancelable);
        // The key counts as handled in both cases, even when the dialog refuses to close.
        Assert.True(TheDialogs.OnBackPressedEvent());
        Assert.Equal(back, answers.LastOrDefault());
        Assert.Equal(!cancelable, TheDialogs.IsDialogShown());
    }

    /// <summary>What comes by itself must be seen first.</summary>
    [Fact]
    public void TheBackKeyGivesTheOnlyAnswerThatThereIs()
    {
        TheDialogs.CreateQuestDialog(new() { Tag = AchievableTag.TUTORIAL_QUEST_SHELF }, (_, id) => answers.Add($"quest {id}"));
        TheDialogs.OnBackPressedEvent();
        TheDialogs.ShowRewardDialog([new(Currency.MONEY, 50)], (_, id) => answers.Add($"reward {id}"));
        host.Hand.Until(static () => TheDialogs.IsDialogShown());
        // The reward has only just appeared, so the key is swallowed without an answer. Half a
        // second later the same key gives answer 1. The quest above came on request and was
        // answered at once.
        Assert.True(TheDialogs.OnBackPressedEvent());
        Assert.Equal(["quest 1"], answers);
        host.Hand.Wait(0.5);
        TheDialogs.OnBackPressedEvent();
        Assert.Equal(["quest 1", "reward 1"], answers);
    }

    [Theory]
    [InlineData("answered")]
    [InlineData("cancelled")]
    [InlineData("displaced")]
    public void TheGameGoesOnHoweverTheDialogEnds(string how)
    {
        // Each of the three endings takes its own way out of the dialog, and all of them have to
        // let the game go on.
        var dialog = Ask("stop", stopsGame: true);
        Assert.True(TheGame.PassiveMode);
        if (how == "answered")
            host.Hand.Click("YesButton");
        else if (how == "cancelled")
            TheDialogs.Cancel(dialog);
        else
            Ask("other");
        Assert.False(TheGame.PassiveMode);
    }

    [Fact]
    public void ADialogLeavesTheGameStoppedForOthers()
    {
        // The game was already stopped before the dialog came, so closing the dialog must leave it
        // stopped and not simply set it running.
        TheGame.PassiveMode = true;
        TheDialogs.Cancel(Ask("stop", stopsGame: true));
        Assert.True(TheGame.PassiveMode);
    }

    [Fact]
    public void WhatWasWonComesWhateverHappensToItsDialog()
    {
        int money = CashManager.GetValue(Currency.MONEY);
        Win();
        host.Hand.Wait(0.5);
        // The new question displaces the reward, and the 50 must have been paid by then without
        // anyone collecting them.
        Ask("other");
        Assert.Equal(money + 50, CashManager.GetValue(Currency.MONEY));
        host.Hand.Click("YesButton");

        // The last star of a trophy comes with a present.
        TheAchievables.OnLoad(null);
        TheAchievables.GiveReward(
            new()
            {
                Tag = AchievableTag.TROPHY_SELL_BANANAS,
                SubTag = AchievableEntity.LEVEL_MAXIMUM,
                PresentSize = PresentTag.LARGE,
            },
            TheUI!,
            static _ => { },
            Patience.NONE
        );
        host.Hand.Wait(0.5);
        Ask("another");
        // The present may not cover the question that came in between; it appears only after that
        // is answered.
        Assert.Null(TheUI!.Find<UIDialogPresent>());
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        // A large present holds three things.
        Assert.Equal(3, TheUI!.Find<UIDialogPresent>()!.Reward.Count);
        TheDialogs.Cancel();

        // The window closes while one shows and another waits.
        money = CashManager.GetValue(Currency.MONEY);
        Win();
        Win();
        // Settles the reward that shows and the one that waits, 2 x 50 = 100, and leaves nothing
        // behind that could open later.
        TheDialogs.CollectAll();
        Assert.Equal(money + 100, CashManager.GetValue(Currency.MONEY));
        Assert.False(TheDialogs.HasPendingDialogs || TheDialogs.IsDialogShown());

        void Win() => TheDialogs.ShowRewardDialog([new(Currency.MONEY, 50)]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWaitsComesWhenNothingShows(bool answered)
    {
        var shown = Ask("shown");
        // Both messages have to outlast three seconds behind the open dialog, although each would
        // show for only one. Afterwards the one queued last comes first.
        Queue("earlier");
        Queue("later");
        host.Run(3);
        Assert.True(shown.IsActive);
        Assert.Empty(answers);
        if (answered)
            shown.OnButtonClick(UIDialogDual.BUTTON_POSITIVE);
        else
            TheDialogs.Cancel(shown);
        host.Run(5);
        // The dialog's own answer is left out, because only one of the two ways of closing is sure
        // to add it.
        Assert.Equal(["later", "earlier"], answers.Where(static a => !a.StartsWith("shown")));
        Assert.False(TheDialogs.HasPendingDialogs || TheDialogs.IsDialogShown());
    }

    [Fact]
    public void WhatNobodyAskedForWaitsUntilTheHandRestsAndSomethingElseWasReadAWhileAgo()
    {
        Tap();
        // Three requests with different patience: NONE comes at once although it was asked last,
        // the default waits until the hand has rested, and LONG also waits for the dialog before
        // it to be some time past.
        TheDialogs.WhenFree(() => Open("soon"));
        TheDialogs.WhenFree(() => Open("later"), Patience.LONG);
        TheDialogs.WhenFree(() => Open("asked"), Patience.NONE);
        Assert.Equal("asked", Answer());
        // A new tap starts the rest again: nothing has come after 0.8 s, but "soon" is there by
        // 1.2 s.
        Tap();
        host.Run(0.8);
        Assert.False(TheDialogs.IsDialogShown());
        host.Run(0.4);
        Assert.Equal("soon", Answer());
        // Counted from the last answer, "later" must still be missing after 18 s and be there
        // after 20.
        host.Run(18);
        Assert.False(TheDialogs.IsDialogShown());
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
            // Cuts off the button's id with the space before it, so "soon 1" becomes "soon".
            return answers[^1][..^2];
        }
    }

    [Fact]
    public void APresentIsPaidAtOnceAndSeenWhenItIsCollected()
    {
        int money = CashManager.GetValue(Currency.MONEY);
        List<(int New, int Old)> seen = [];
        // Listens for the announcement of the change, which is separate from the balance that
        // GetValue returns.
        CashManager.GetInstance().OnValueChangedEvent.Listen(host, (_, value, old) => seen.Add((value, old)));
        TheDialogs.ShowPresentDialog([new(Currency.MONEY, 50)]);
        host.Run(0.5);
        Assert.Equal(money + 50, CashManager.GetValue(Currency.MONEY));
        Assert.True(TheGame.PassiveMode);
        // The balance is already higher, but the announcement is held back until the present is
        // collected. It then carries both the new and the old amount, so the step can be shown.
        Assert.Empty(seen);
        TheDialogs.Cancel();
        Assert.Equal([(money + 50, money)], seen);
        Assert.False(TheGame.PassiveMode);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APageThatDidNotOpenIsExplained(bool hasBrowser)
    {
        // Stands in for the system's answer whether a browser opened the page.
        host.Links.Opener = _ => hasBrowser;
        const string page = "https://shop.example/brochure";
        Assert.Equal(hasBrowser, TheDialogs.OpenPage(page));
        Assert.Equal(!hasBrowser, TheDialogs.IsDialogShown());
        TheDialogs.Cancel();
        // Whoever asks again has seen none, whatever the system says.
        TheDialogs.OpenPage(page);
        host.Run(0.5);
        var dialog = TheUI!.Find<UIDialogDual>()!;
        Assert.Contains(dialog.AllBelow<Text>(), static t => t.Plain.Contains(page));
        dialog.OnButtonClick(UIDialogDual.BUTTON_POSITIVE);
        // The positive button copies the address, so it can still be pasted somewhere by hand.
        Assert.Equal(page, host.Clipboard.Text);
    }
}
