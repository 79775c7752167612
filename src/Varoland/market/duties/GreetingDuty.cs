namespace Varoland;

/// <summary>
/// What the player is told when a market opens: to a new one who they are, in a larger one what is new, and always what the day brings.
/// </summary>
public sealed partial class GreetingDuty : MarketDuty
{
    const float DAILY_REWARD_DELAY = 1;
    const float EARNINGS_DELAY = 2;
    const float FIRST_QUEST_DELAY = 1.5f;

    /// <summary>Time to look round in the new shop.</summary>
    const float NEW_QUEST_DELAY = 5;
    const string REST = "rest";

    bool hasAskedForAccount;

    protected override void Started() => TheInbox.OnInboxUpdated.Listen(this, OnInboxUpdated);

    public void OnMarketLoaded(bool isNew)
    {
        if (TheUI == null)
            PayForAbsence();
        // A market that has just grown has its own greeting first.
        else if (!Market.IsPendingUpgrade)
            StartRoutine(OnceVisible(() => SavedGameDuty.TellOfDamagedSaves(() => Greet(isNew))));
    }

    /// <summary>Nobody shall miss a greeting behind the curtain.</summary>
    static IEnumerator<Wait> OnceVisible(Action greet)
    {
        while (SceneLoader.GetInstance().IsActive)
            yield return Wait.Frame;
        greet();
    }

    void Greet(bool isNew)
    {
        // A player who was only scanning has not been away.
        bool isBack = Scenes.Previous == Scene.BARCODEGAME;
        if (isNew || (IsNothingBegun && !isBack))
        {
            // No arrow points at anything before the first lesson says what it is for.
            TheUI?.HintsEnabled = false;
            TheDialogs.CreatePembyDialog(
                LanguageManager.GetString("dialog_welcome_title"),
                LanguageManager.GetString("dialog_welcome_message"),
                LanguageManager.GetString("dialog_welcome_button_ok"),
                listener: (_, _) => AskForAccount(BeginLessons)
            );
            return;
        }
        MarkNewThings();
        Observer.Quests.TakeUp();
        if (isBack)
            return;
        if (!ThePlayer.IsPlayerCreated && !Endpoints.IsHome && !hasAskedForAccount)
            AskForAccount(WelcomeBack);
        else
            WelcomeBack();
    }

    void WelcomeBack() => Observer.SavedGames.WhenDecided(BringWhatIsDue);

    void BringWhatIsDue()
    {
        if (Observer.DailyRewards.IsDue)
            Delay(DAILY_REWARD_DELAY, Observer.DailyRewards.ShowWhenFree);
        else
        {
            ExplainOthers();
            PayForAbsence();
        }
    }

    void PayForAbsence() => Delay(EARNINGS_DELAY, Observer.Absence.PayWhenFree);

    /// <summary>A player who left during the first greeting doesn't know yet what to do.</summary>
    static bool IsNothingBegun => Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_SHELF) && TheFloor.GetElementCount<Shelf>() == 0;

    // ---- who the player is ----

    /// <summary>Asks for an account, where there are any, then for a name. Whatever comes of it, the greeting goes on.</summary>
    void AskForAccount(Action then)
    {
        hasAskedForAccount = true;
        // Whoever has just opened an account only needs a name.
        if (Endpoints.IsHome || ThePlayer.HasAccount)
            GoOn();
        else
            TheDialogs.CreateAccountDialog((_, _) => GoOn(), GoOn);

        void GoOn()
        {
            // At home there may be a record before the player has said who they are.
            if (Endpoints.IsHome ? ThePlayer.HasPlayerAvatar() : ThePlayer.IsPlayerCreated)
                then();
            else
                AskForProfile(then);
        }
    }

    /// <summary>The player has come with their game to a server that doesn't know them.</summary>
    public void AskStranger() =>
        TheDialogs.WhenFree(() =>
        {
            if (!hasAskedForAccount && !ThePlayer.IsPlayerCreated)
                AskForAccount(static () => { });
        });

    static void AskForProfile(Action? then) => TheDialogs.CreateProfileDialog((_, _) => then?.Invoke());

    public void ShowProfileDialog(bool isFirstStart) => AskForProfile(isFirstStart ? BeginLessons : null);

    /// <summary>A look at the market's new name, then the work begins.</summary>
    void BeginLessons()
    {
        var camera = TheUI?.CameraController;
        var sign = Market.Environment?.Sign;
        camera?.FocusObject(sign, sign?.Middle);
        Delay(FIRST_QUEST_DELAY, () =>
        {
            camera?.PopZoom();
            // Whoever left with an empty shop has read the first lesson, and is told once more.
            TheAchievables.CurrentQuest?.Noticed = false;
            Observer.ValidateNewQuestDialog();
        });
    }

    // ---- other players ----

    /// <summary>Shows where other players are found; once that is known, tells of new post.</summary>
    void ExplainOthers()
    {
        if (!ThePlayer.IsPlayerCreated)
            return;
        if (!TheHelp.Validate(this, HelpTag.SOCIAL_1, (_, _) => ValidateInboxHelp()))
            ValidateInboxHelp();
    }

    void OnInboxUpdated(List<InboxEntity> items) => ValidateInboxHelp();

    bool ValidateInboxHelp() =>
        TheInbox.HasNew && Market.UI_ADAPTER.MarketMain is { IsActive: true } && TheHelp.Validate(this, HelpTag.SOCIAL_2);

    // ---- a larger market: who comes now, what is new in it, and what there is to learn ----

    public void ShowUpgradeDialog()
    {
        TheAchievables.ValidateTutorial();
        if (TheUI is not { } ui)
            return;
        StartRoutine(Unveil(ui, () =>
            {
                card = TheDialogs.CreateMarketUpgradeDialog(Market, SoundTag.FX_UI_LEVEL_UP, (_, _) => BeginWork());
                Observer.Quests.ShowDueRewards();
            }));
    }

    /// <summary>From the congratulation to the work.</summary>
    void BeginWork()
    {
        MarkNewThings();
        TheUI?.CameraController?.PopZoom();
        if (Tutorial.IsActive)
            Delay(NEW_QUEST_DELAY, Observer.ValidateNewQuestDialog);
        else
            Greet(false);
    }
}
