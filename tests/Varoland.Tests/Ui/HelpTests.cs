/*
 * Exercises the help bubbles: when a request is accepted, when its bubble appears, what locks the
 * screen and what counts as read. Tests ask through Validate, let simulated time pass, then
 * compare the shown dialog, the screen lock and IsActive, which tells whether a help is still to
 * be given. SOCIAL_6 is followed by SOCIAL_8, so it serves for chains, while SOCIAL_12 closes
 * without a successor. A delay leaves a gap in which the request is accepted but nothing shows
 * yet, and several tests interfere just there.
 */
namespace Varoland.Tests;

public sealed class HelpTests : EmptyScreen
{
    /// <summary>
    /// An inactive dialog counts as none, so a closed help reads as null here.
    /// </summary>
    static UIDialogHelp? Shown =>
        TheDialogs.GetDialog<UIDialogHelp>(DialogManager.DIALOG_TYPE_HELP) is { IsActive: true } help ? help : null;
    static UI Screen => TheUI!;

    /// <summary>
    /// xUnit builds a new instance for each test case, so this starts empty.
    /// </summary>
    readonly List<int> answers = [];

    public HelpTests()
    {
        TheHelp.Load(true);
        host.Run(0.2);
    }

    /// <summary>
    /// True means the request was accepted, not that the bubble is already there.
    /// </summary>
    bool Ask(HelpTag tag, float delay = 0) => TheHelp.Validate(Screen, tag, (_, id) => answers.Add(id), delay);

    void Close() => Shown!.OnButtonClick(UIComponent.BUTTON_CANCEL);

    [Fact]
    public void EachHelpIsGivenOnceAndLocksTheScreenWhileItIsRead()
    {
        Assert.True(Ask(HelpTag.SOCIAL_6, 0.5f));
        Assert.False(Ask(HelpTag.SOCIAL_6));
        // Until it comes, presses on the floor count.
        Assert.False(Screen.LockEnabled);
        Assert.Null(Shown);
        host.Run(0.7);
        Assert.True(Screen.LockEnabled);
        Close();
        // What follows comes at once, for the same listener.
        Assert.Equal(HelpTag.SOCIAL_8, Shown!.Tag);
        Assert.True(Screen.LockEnabled);
        Close();
        Assert.Null(Shown);
        Assert.False(Screen.LockEnabled);
        // One request, two answers: the listener hears the closing of SOCIAL_6 and of SOCIAL_8.
        Assert.Equal([0, 0], answers);
        Assert.False(Ask(HelpTag.SOCIAL_6));
    }

    [Fact]
    public void AButtonBesideABubbleIsPressedThoughThereIsMoreToRead()
    {
        int presses = 0;
        var pin = Building.Filling("Pin", new Image(), new Button());
        Screen.CanvasScreen.Object.Add(pin);
        pin.Get<Button>()!.Clicked += () => presses++;
        Ask(HelpTag.SOCIAL_6);
        host.Run(1);
        // The pin fills the canvas, so (5, 5) lies on it. The one tap must end the help, keep
        // SOCIAL_8 from following and still reach the button.
        TheHelp.OnTapBeside(new(5, 5));
        host.Run(0.1);
        Assert.Equal((null, false, 1), (Shown, Screen.LockEnabled, presses));
    }

    [Fact]
    public void WhatCannotBeSeenIsExplainedAnotherTime()
    {
        Assert.True(Ask(HelpTag.SUPPLIER_2));
        host.Run(0.2);
        // The request was accepted, yet without a bubble the lock must be off and the help still
        // unread.
        Assert.Equal((null, false, true), (Shown, Screen.LockEnabled, TheHelp.IsActive(HelpTag.SUPPLIER_2)));
    }

    [Fact]
    public void OneThingIsExplainedAtATimeAndTheOtherIsKeptForLater()
    {
        Assert.True(Ask(HelpTag.SOCIAL_12));
        Assert.False(Ask(HelpTag.SOCIAL_13));
        // Without a delay the bubble is up at once, so it can be closed before any frame runs. The
        // refused SOCIAL_13 isn't used up and is accepted afterwards.
        Close();
        Assert.True(Ask(HelpTag.SOCIAL_13));
    }

    /// <summary>Dirt on the floor, or a button of the page before.</summary>
    [Theory]
    [InlineData(HelpTag.SOCIAL_12, false)]
    [InlineData(HelpTag.MAIN_MENU_QUEST_1, true)]
    public void WhatIsOpenedIsExplainedBeforeWhatIsElsewhere(HelpTag before, bool isInMenu)
    {
        var menu = TheDialogs.CreateDualDialog("Menu", "", UIDialogDual.MODE_DUAL)!;
        // The delay of 1 keeps this request waiting while the menu asks for its own help, which
        // must win and leave this one active.
        Assert.True(TheHelp.Validate(isInMenu ? menu : Screen, before, null, 1));
        Assert.True(TheHelp.Validate(menu, HelpTag.MAIN_MENU_STATISTICS_1));
        host.Run(2);
        Assert.Equal((HelpTag.MAIN_MENU_STATISTICS_1, true), (Shown?.Tag, TheHelp.IsActive(before)));
    }

    [Fact]
    public void ADialogThatComesUpMeanwhileIsAnsweredFirst()
    {
        Assert.True(Ask(HelpTag.SOCIAL_12, 0.5f));
        TheDialogs.CreateDualDialog("Really?", "", UIDialogDual.MODE_DUAL);
        host.Run(2);
        Assert.Null(Shown);
        host.Hand.Click("YesButton");
        // Far less than the delay of 0.5: the wait isn't started afresh once the dialog is
        // answered.
        host.Hand.Wait(0.1);
        Assert.Equal(HelpTag.SOCIAL_12, Shown?.Tag);
    }

    [Fact]
    public void WhoeverAskedAndLeftIsToldAnotherTime()
    {
        var asker = Make("Asker").Add<CanvasGroup>();
        Assert.True(TheHelp.Validate(asker, HelpTag.SOCIAL_12, null, 0.5f));
        // The asker goes inactive before the 0.5 are over, so the bubble must not come.
        asker.Object.Active = false;
        host.Run(1);
        Assert.Null(Shown);
        Assert.False(Screen.LockEnabled);
        Assert.True(TheHelp.IsActive(HelpTag.SOCIAL_12));
    }

    /// <summary>Somebody else has cleared it up, or the menu has closed. Only whoever reads of the first finishes, and isn't told again.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void WhatIsOverIsNotExplainedAnyMore(bool isRead, bool isAskerThere)
    {
        bool isSo = true;
        var asker = Make("Asker").Add<CanvasGroup>();
        Assert.True(TheHelp.Validate(asker, HelpTag.SOCIAL_6, null, 0.5f, () => isSo));
        // 2 is past the delay, so the bubble can be closed; 0.2 is still within it.
        host.Run(isRead ? 2 : 0.2);
        if (isRead)
            Close();
        Assert.Equal(isRead ? HelpTag.SOCIAL_8 : null, Shown?.Tag);
        (isSo, asker.Object.Active) = (!isAskerThere, isAskerThere);
        host.Run(2);
        // In each case just one thing ends: the condition, if the asker stays, or the asker. Once
        // SOCIAL_6 is read, a condition turned false no longer stops SOCIAL_8, but a vanished
        // asker does.
        bool goesOn = isRead && isAskerThere;
        Assert.Equal((goesOn ? HelpTag.SOCIAL_8 : null, goesOn), (Shown?.Tag, Screen.LockEnabled));
        // What goes is told another time, all of it.
        Assert.Equal((!goesOn, !goesOn), (TheHelp.IsActive(HelpTag.SOCIAL_6), TheHelp.IsActive(HelpTag.SOCIAL_8)));
    }

    [Fact]
    public void WhatNeedsNoWordsIsNeverExplained()
    {
        Assert.False(Ask(HelpTag.MARKET_1));
        TheHelp.SetActive(HelpTag.STAFF_2, false, false);
        // Switching help on must not revive STAFF_2.
        TheHelp.SetOn();
        Assert.False(TheHelp.IsActive(HelpTag.STAFF_2));
        // SUPPLIER_2 alone is named, yet SUPPLIER_3 must be inactive afterwards as well.
        TheHelp.SetActive(HelpTag.SUPPLIER_2, false, true);
        Assert.False(TheHelp.IsActive(HelpTag.SUPPLIER_3));
    }

    [Fact]
    public void WhatThePlayerFoundAloneIsNotExplained()
    {
        Assert.True(Ask(HelpTag.SOCIAL_12, 0.5f));
        // Skipping drops the waiting request and marks the help as read, without a bubble.
        TheHelp.Skip(HelpTag.SOCIAL_12);
        host.Run(1);
        Assert.Equal((null, false, false), (Shown, Screen.LockEnabled, TheHelp.IsActive(HelpTag.SOCIAL_12)));
    }

    [Fact]
    public void EscapeAnswersABubbleThatCouldBeRead()
    {
        Ask(HelpTag.SOCIAL_12);
        // The press is consumed, but the bubble has only just come and stays; after 1 the same
        // press closes it.
        Assert.True(TheDialogs.OnBackPressedEvent());
        Assert.NotNull(Shown);
        host.Run(1);
        Assert.True(TheDialogs.OnBackPressedEvent());
        Assert.Null(Shown);
    }

    [Fact]
    public void ASaveKeepsWhatWasRead()
    {
        TheHelp.SetActive(HelpTag.SOCIAL_12, false, false);
        TheHelp.Save();
        TheHelp.SetActive(HelpTag.SOCIAL_13, false, false);
        // SOCIAL_13 was marked after the save, so loading makes it active again, while SOCIAL_12
        // stays read.
        TheHelp.Load(true);
        host.Run(0.2);
        Assert.Equal((false, true), (TheHelp.IsActive(HelpTag.SOCIAL_12), TheHelp.IsActive(HelpTag.SOCIAL_13)));
    }
}
