namespace Varoland;

/// <summary>Quests: what is said when one begins, and what is given when one is done.</summary>
public sealed class QuestDuty : MarketDuty
{
    /// <summary>Time to see what was done: the first goods on a shelf, the first money from a till.</summary>
    const float REWARD_DELAY = 2;

    /// <summary>Time to read it before the next lesson comes.</summary>
    const float PRAISE_SECONDS = 2.5f;

    /// <summary>So long the lesson about helping waits for somebody who can be helped.</summary>
    const float LONGEST_SEARCH = 45;

    /// <summary>Minutes after which whoever leaves alone what they were invited to try doesn't want to.</summary>
    const int LONGEST_INVITATION = 5;

    double? searchedSince;
    QuestEntity? invitation;
    int invitedMinutes;
    bool hasCongratulated;

    /// <summary>Their rewards have a dialog that shows or waits.</summary>
    readonly HashSet<QuestEntity> announced = [];

    protected override void Started()
    {
        TheAchievables.OnQuestStartedEvent.Listen(this, OnQuestStartedEvent);
        TheAchievables.OnQuestAchievedEvent.Listen(this, OnQuestAchievedEvent);
        Repeat(60, 60, CountInvitation);
    }

    /// <summary>Some lessons are about what can be played without, and mustn't keep the others back for ever.</summary>
    void CountInvitation()
    {
        var lesson = TheAchievables.CurrentQuest
            is {
                IsPending: true,
                Noticed: true,
                Tag: AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE or AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN
            } open
            ? open
            : null;
        (invitation, invitedMinutes) = (lesson, lesson == invitation ? invitedMinutes + 1 : 0);
        if (lesson == null || invitedMinutes < LONGEST_INVITATION || !Market.UI_ADAPTER.IsWatching)
            return;
        TheAchievables.Decline(lesson);
        Market.UI_ADAPTER.MarketMain?.ValidateHint(true);
        GoOn();
    }

    /// <summary>Draws the quest of the day once customers have come: some quests are measured by their number.</summary>
    public void ValidateDaily()
    {
        if (ThePeople.Customers.Count > 0)
            TheAchievables.ValidateDaily();
        // The display is there before the saved quests are.
        ShowState();
    }

    void ShowState()
    {
        var main = Market.UI_ADAPTER.MarketMain;
        main?.ValidateDailyQuestButtonVisibility();
        main?.ValidateQuestBadge();
    }

    void OnQuestStartedEvent(QuestEntity? quest, int type)
    {
        ShowState();
        // The first spin is on the house.
        if (quest?.Tag == AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE)
            CashManager.DoTransaction(Currency.COINS, 1, false);
        if (quest?.Tag == AchievableTag.TUTORIAL_QUEST_SUPPLIER)
            UIMarketAdapter.ClearSelection();
    }

    void OnQuestAchievedEvent(QuestEntity? quest, int type)
    {
        ShowState();
        if (quest == null)
            return;
        // First steps are the same for everybody.
        if (type != AchievableManager.QUEST_TYPE_TUTORIAL)
            TrackingManager.GetInstance().LogQuest(quest, TrackingAction.DONE, type == AchievableManager.QUEST_TYPE_DAILY);
        if (quest.Tag == AchievableTag.TUTORIAL_QUEST_STAFF_JOB)
            GreetingDuty.MarkNewThings();
        if (quest.Tag == AchievableTag.TUTORIAL_QUEST_CUSTOMER)
            foreach (var customer in ThePeople.Customers)
                customer.HideIndicator();
        // Other quests are collected in their menu, and the next market pays for itself.
        if (type == AchievableManager.QUEST_TYPE_CURRENT)
        {
            TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
            return;
        }
        if (quest.Tag == AchievableTag.TUTORIAL_QUEST_BAKING_STATION)
            UIMarketAdapter.ClearSelection();
        if (quest.Tag == AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE)
        {
            CashManager.DoTransaction(quest.Quantity, false);
            TheAchievables.Owed.Remove(quest);
        }
        else
            Delay(REWARD_DELAY, ShowDueRewards);
    }

    /// <summary>Also called when the player leaves before it was time to celebrate, and for what an earlier market could not give.</summary>
    public void ShowDueRewards()
    {
        foreach (var quest in TheAchievables.Owed.Except(announced).ToList())
            if (quest is { IsTutorial: true, PresentSize: PresentTag.NONE })
                Praise(quest);
            else
                ShowQuestRewardDialog(quest, quest.Tag.IsTrophy() ? Patience.LONG : Patience.MIDDLE);
    }

    /// <summary>Lessons follow each other closely: what one has earned is told beside the game, so that only the next one stops the player.</summary>
    void Praise(QuestEntity lesson)
    {
        var achievables = TheAchievables;
        bool isNextDue = achievables.MoveOnFrom(lesson);
        achievables.Owed.Remove(lesson);
        CashManager.DoTransaction(lesson.Quantity, false);
        UIBanner.TellOfQuest(lesson, () =>
        {
            if (isNextDue)
                Delay(PRAISE_SECONDS, GoOn);
        });
    }

    /// <summary>It belongs to the player from now on, whatever comes before its box. <see cref="ShowQuestRewardDialog"/> brings that.</summary>
    public QuestEntity OwePresent(PresentTag size)
    {
        var present = new QuestEntity { PresentSize = size };
        TheAchievables.Owe(present);
        announced.Add(present);
        return present;
    }

    /// <summary>First the success of a special event, then the present for it, if that is what it brings.</summary>
    public void ShowRewardDialog(SpecialEvent won)
    {
        var dialogs = TheDialogs;
        if (won.GetPresentTag() is not PresentTag.NONE and var size)
        {
            var present = OwePresent(size);
            dialogs.ShowRewardDialog(won, (_, _) => ShowQuestRewardDialog(present), about: this);
        }
        else
            dialogs.ShowRewardDialog(won);
    }

    public void ShowQuestRewardDialog(QuestEntity quest, Patience patience = Patience.NONE)
    {
        announced.Add(quest);
        TheAchievables.GiveReward(
            quest,
            this,
            isNextDue =>
            {
                if (isNextDue)
                    GoOn();
            },
            patience
        );
    }

    void GoOn()
    {
        if (Tutorial.IsActive)
        {
            ValidateNewQuestDialog();
            return;
        }
        TheAchievables.ValidateDaily();
        // The last two lessons learnt at once both lead here.
        if (Market.Level != 2 || hasCongratulated)
            return;
        hasCongratulated = true;
        ShowTutorialCompletedDialog();
    }

    /// <summary>Goes on where an earlier market broke off: with rewards that are owed, then with a lesson that nobody has explained yet.</summary>
    public void TakeUp()
    {
        TheAchievables.ValidateTutorial();
        ShowDueRewards();
        if (IsLessonNew)
            ValidateNewQuestDialog();
    }

    static bool IsLessonNew => Tutorial.IsActive && TheAchievables.CurrentQuest is not { IsTutorial: true, IsPending: true, Noticed: true };

    /// <summary>The lessons of the second market are the last for a long time: now the days bring presents.</summary>
    void ShowTutorialCompletedDialog() =>
        TheDialogs.CreatePembyDialog(
            LanguageManager.GetString("dialog_tutorial_completed_title"),
            LanguageManager.GetString("dialog_tutorial_completed_message"),
            LanguageManager.GetString("dialog_market_upgrade_button_ok"),
            SoundTag.FX_UI_LEVEL_UP,
            (_, _) =>
            {
                if (DailyRewardDuty.IsWaiting)
                    Observer.ShowDailyRewardDialog();
            }
        );

    /// <summary>Says what to do next, while there is something to learn.</summary>
    public void ValidateNewQuestDialog() => TheDialogs.WhenFree(ShowLesson);

    void ShowLesson()
    {
        var achievables = TheAchievables;
        if (IsDestroyed || !Tutorial.IsActive)
            return;
        // A menu that is open is looked at in peace first.
        if (!Market.UI_ADAPTER.IsWatching)
        {
            TryLater();
            return;
        }
        achievables.ValidateTutorial();
        // Two lessons learnt at once both lead here.
        if (achievables.CurrentQuest is not { IsTutorial: true, Noticed: false } quest)
            return;
        if (
            quest.Tag == AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST
            && AssistanceDuty.FindInNeed() == null
            && Time.Now - (searchedSince ??= Time.Now) < LONGEST_SEARCH
        )
        {
            TryLater();
            return;
        }
        TheUI?.HintsEnabled = true;
        TheDialogs.CreateQuestDialog(quest, (_, _) =>
        {
            quest.Noticed = true;
            Market.UI_ADAPTER.MarketMain?.ValidateHint(true);
            if (quest.Tag == AchievableTag.TUTORIAL_QUEST_CUSTOMER)
                ThePeople.Controller.IsSpawnEnabled = true;
            var subject = PointOut(quest.Tag);
            if (subject is Element element)
                TheUI?.CameraController?.Show(element, CameraController.ZoomHalf);
            else if (subject is Customer customer)
                StartRoutine(ShowArrival(customer, quest.Tag));
        });

        void TryLater()
        {
            CancelDelay(ValidateNewQuestDialog);
            Delay(1, ValidateNewQuestDialog);
        }
    }

    /// <summary>The first customer comes a long way. The view meets her near the shop, unless the player has met her before.</summary>
    static IEnumerator<Wait> ShowArrival(Customer customer, AchievableTag lesson)
    {
        if (TheUI?.CameraController is not { } camera)
            yield break;
        while (customer.IsAlive() && !(camera.IsNear(customer.Object.Position) && camera.IsFree))
            yield return Wait.Frame;
        if (!Tutorial.IsPending(lesson))
            yield break;
        camera.Show(customer, CameraController.ZoomHalf, follow: true);
        camera.AwaitTap();
        while (customer.IsAlive() && !customer.IsDoneShopping)
            yield return Wait.Frame;
        camera.StopAwaiting();
    }

    /// <summary>Marks what a first step is about; of several things, the last is returned.</summary>
    public static Indicatable? PointOut(AchievableTag step)
    {
        var elements = TheFloor;
        IEnumerable<Indicatable?> subjects = step switch
        {
            AchievableTag.TUTORIAL_QUEST_SHELF => elements.GetElements<Shelf>(),
            AchievableTag.TUTORIAL_QUEST_CUSTOMER => ThePeople.Customers,
            AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST => [TheGame.Market?.Observer.Assistance.PointOut()],
            AchievableTag.TUTORIAL_QUEST_STAFF_JOB => ThePeople.Staff,
            AchievableTag.TUTORIAL_QUEST_SUPPLIER => [elements.Supplier],
            AchievableTag.TUTORIAL_QUEST_BAKING_STATION => [elements.BakingStation],
            AchievableTag.TUTORIAL_QUEST_BAKING_FILL_UP => [elements.GetElements<Shelf>().Find(static s => s.Type == ProductGroup.BACKERY)],
            _ => [],
        };
        Indicatable? last = null;
        foreach (var subject in subjects.OfType<Indicatable>())
            (last = subject).SetIndicator(IndicatorTag.NEW, "", true, 0);
        (last as Supplier)?.CallTruck();
        return last;
    }

    /// <summary>What refills and new products teach.</summary>
    public static void CountSteps(Shelf filled)
    {
        if (!Tutorial.IsActive)
            return;
        var achievables = TheAchievables;
        achievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1);
        if (filled.Type == ProductGroup.BACKERY && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_BAKING_FILL_UP))
            achievables.Increment(AchievableTag.TUTORIAL_QUEST_BAKING_FILL_UP, 1);
        var fruits = TheFloor.GetElements<Shelf>().FindAll(static s => s.Type == ProductGroup.FRUITS_AND_VEGETABLES);
        if (fruits.Exists(static s => s.Product.Index == 1) && fruits.Exists(static s => s.Product.Index == 2))
            achievables.Increment(AchievableTag.TUTORIAL_QUEST_2_KINDS_FRUITS_AND_VEGGIES, 1);
    }
}
