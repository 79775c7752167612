namespace Varoland;

// First steps follow their list; when they are done, quests are drawn that fit the market.
public sealed partial class AchievableManager
{
    /// <summary>Too rare, or too slow, for a single day.</summary>
    static readonly AchievableTag[] NotDaily =
    [
        AchievableTag.QUEST_COLLECT_COINS,
        AchievableTag.QUEST_COLLECT_PREMIUM_GOODS,
        AchievableTag.QUEST_EXCHANGE_PREMIUM_GOODS,
        AchievableTag.QUEST_NEW_DECOR,
        AchievableTag.QUEST_SLOT_MACHINE,
        AchievableTag.QUEST_SPECIFIC_CUSTOMER_HAPPINESS,
    ];

    const int LEAST_STEPS = 3;

    public bool IsPendingTutorial => GetPendingTutorialCount(MarketLevel) > 0;

    public QuestEntity? GetTutorial(AchievableTag tag) => TutorialQuests.Find(q => q.Tag == tag);

    public List<QuestEntity> GetTutorialQuests(int marketLevel) => TutorialQuests.FindAll(q => q.Tag.GetMarketLevel() <= marketLevel);

    public int GetPendingTutorialCount(int marketLevel) => GetTutorialQuests(marketLevel).Count(static q => q.IsPending);

    public void NextQuest() => NextQuest(IsPendingTutorial ? QUEST_TYPE_TUTORIAL : QUEST_TYPE_CURRENT);

    public void NextQuest(int type)
    {
        if (m_Entity is not { } saved)
            return;
        AchievableTag current = CurrentQuest?.Tag ?? AchievableTag.NONE,
            daily = saved.m_DailyQuest?.Tag ?? AchievableTag.NONE,
            before = saved.m_BeforeCurrent;
        switch (type)
        {
            case QUEST_TYPE_DAILY:
                saved.m_LatestDailyDay = Today;
                saved.m_DailyQuest = CreateQuest([current, daily, .. NotDaily], LastsAWhile);
                (saved.m_DailyQuest.Currency, saved.m_DailyQuest.Reward, saved.m_DailyQuest.PresentSize) = (
                    Currency.COINS,
                    1,
                    PresentTag.NONE
                );
                break;
            case QUEST_TYPE_CURRENT:
                // What fits is known in the market only: from the scanner it waits for the way back.
                saved.m_CurrentQuest = TheGame.Market == null ? null : CreateQuest([current, before, daily]);
                saved.m_BeforeCurrent = current;
                break;
            default:
                saved.m_CurrentQuest = saved.m_Tutorial.Find(static q => q.IsPending);
                break;
        }
        OnQuestStarted(type == QUEST_TYPE_DAILY ? DailyQuest : CurrentQuest, type);
    }

    /// <summary>A lesson that waits takes the place of an ordinary quest. If that one is done, its reward is owed.</summary>
    public void ValidateTutorial()
    {
        bool isOver = CurrentQuest is not { } quest || quest is { IsTutorial: true, IsComplete: true };
        if (!isOver && (!IsPendingTutorial || CurrentQuest!.IsTutorial))
            return;
        if (CurrentQuest is { IsTutorial: false, IsComplete: true } done)
            Owe(done);
        NextQuest();
    }

    void OnQuestStarted(QuestEntity? quest, int type)
    {
        OnQuestStartedEvent.Tell(l => l(quest, type));
        // Count the present mood: it may be high enough already, and then never rise again.
        if (quest?.Tag == AchievableTag.QUEST_TOTAL_HAPPINESS && TheGame.Market is { } market)
            Increment(AchievableTag.QUEST_TOTAL_HAPPINESS, (int)(market.Happiness * 100), true);
    }

    /// <summary>Whether the next lesson is due: a step done ahead of its turn leaves the player at the one they were told about.</summary>
    public bool MoveOnFrom(QuestEntity done)
    {
        bool isNextDue = done.IsTutorial && done == CurrentQuest;
        if (isNextDue)
            NextQuest();
        return isNextDue;
    }

    /// <summary>The player was told of something and doesn't want to try it: the lesson counts as seen, and brings nothing.</summary>
    public void Decline(QuestEntity lesson)
    {
        lesson.Value = lesson.Trigger;
        NextQuest();
    }

    /// <summary>
    /// Gives what a quest brings, in whichever scene, and tells afterwards whether the next lesson is due. What the scene doesn't live to see
    /// stays owed.
    /// </summary>
    public void GiveReward(QuestEntity quest, Component scene, Action<bool> goOn, Patience patience)
    {
        var dialogs = TheDialogs;
        bool isNextDue = MoveOnFrom(quest);
        if (!Owed.Contains(quest))
            Owe(quest);
        if (quest.PresentSize != PresentTag.NONE)
        {
            // The trophy is shown once before the reward.
            if (!quest.Noticed && GetTrophy(quest.Tag, quest.Level) is { } trophy)
                dialogs.ShowRewardDialog(
                    trophy,
                    (_, _) =>
                    {
                        quest.Noticed = true;
                        ShowPresent(Patience.NONE);
                    },
                    about: scene,
                    patience: patience
                );
            else
                ShowPresent(patience);
        }
        else
            dialogs.ShowRewardDialog(
                quest,
                (_, _) =>
                {
                    Owed.Remove(quest);
                    goOn(isNextDue);
                },
                about: scene,
                patience: patience
            );

        void ShowPresent(Patience patience) =>
            UIDialogPresent.ShowOwed(quest, (_, _) => goOn(isNextDue), about: scene, given: () => Owed.Remove(quest), patience);
    }

    /// <summary>The last star of a trophy brings a present, too.</summary>
    void OwePresent(AchievableEntity trophy)
    {
        Owe(
            new()
            {
                Tag = trophy.Tag,
                ResId = trophy.ResId,
                SubTag = trophy.SubTag,
                Value = trophy.Value,
                Trigger = trophy.Trigger,
                PresentSize = PresentTag.LARGE,
            }
        );
    }

    /// <summary>What was won belongs to the player from now on, whenever they come to collect it.</summary>
    public void Owe(QuestEntity won)
    {
        Owed.Add(won);
        // It may be the customers' or the colleagues' doing. What the player does for it tells so itself.
        GameManager.WithoutPlaying(CashManager.GetInstance().TellOfDeal);
    }

    /// <summary>The present that a trophy still has to bring.</summary>
    public QuestEntity? GetOwed(AchievableEntity trophy) => Owed.FindLast(q => q.Tag == trophy.Tag && q.Level == trophy.Level);

    /// <summary>Draws the quest of the day, once a day. A game that comes from another machine may know a later day than this one.</summary>
    public bool ValidateDaily()
    {
        if (m_Entity is not { } saved || IsPendingTutorial || saved.m_LatestDailyDay == Today)
            return false;
        TheOptions.SetBool(Option.DAILY_QUEST_NOTICED, false);
        NextQuest(QUEST_TYPE_DAILY);
        return true;
    }

    static QuestEntity CreateQuest(List<AchievableTag> excluded, Func<QuestEntity, bool>? suits = null)
    {
        const float percent = 0.01f;
        int level = MarketLevel;
        if (TheGame.Market is { } market && market.Entity.GetProductGroupUpgradeNumbers(out int groups) == groups)
            excluded.Add(AchievableTag.QUEST_UPGRADE_SHELVE);
        var possible = ContentReader.Read<QuestEntity>("Scriptables/Quests").FindAll(q => !excluded.Contains(q.Tag));
        possible.ForEach(q => q.Trigger = TargetOf(q));
        var quest = possible.Where(q => CanBeDone(q) && suits?.Invoke(q) != false).Random()!;
        if (quest.Currency == Currency.RND_PREMIUM)
            quest.Currency = Enum.GetValues<Currency>().Where(static c => c.IsPremium()).Random();
        quest.SubTag = quest.Tag switch
        {
            AchievableTag.QUEST_SELL_PRODUCT_GROUP => (int)Enum.GetValues<ProductGroup>().Where(static g => g.CountOffered() > 0).Random(),
            AchievableTag.QUEST_SPECIFIC_CUSTOMER_HAPPINESS => (int)
                Enum.GetValues<CustomerGroup>().Where(g => g.GetMarketLevel() <= level).Random(),
            _ => quest.SubTag,
        };
        return quest;

        float TargetOf(QuestEntity quest) =>
            quest.Tag switch
            {
                AchievableTag.QUEST_SELL_PRODUCT_GROUP
                or AchievableTag.QUEST_DONATION
                or AchievableTag.QUEST_SPEND_MONEY
                or AchievableTag.QUEST_CASH_UP
                or AchievableTag.QUEST_MOVE_SHELVES
                or AchievableTag.QUEST_DECOR_PASSED
                or AchievableTag.QUEST_SPECIFIC_CUSTOMER_HAPPINESS => quest.Trigger * level,
                AchievableTag.QUEST_CUSTOMER_HAPPINESS => quest.Trigger + 5 * level,
                AchievableTag.QUEST_TOTAL_HAPPINESS => 100 - quest.Trigger * level,
                AchievableTag.QUEST_FILL_UP_PRODUCTS or AchievableTag.QUEST_STAFF_FILL => PerPart(quest, TheFloor.GetElementCount<Shelf>()),
                AchievableTag.QUEST_CLEAN_UP or AchievableTag.QUEST_STAFF_RUBBISH => PerPart(quest, ThePeople.Customers.Count),
                AchievableTag.QUEST_COLLECT_COINS or AchievableTag.QUEST_SLOT_MACHINE => quest.Trigger + level,
                AchievableTag.QUEST_COLLECT_PREMIUM_GOODS => level,
                _ => quest.Trigger,
            };

        float PerPart(QuestEntity quest, int count) => Math.Max(1, (int)(quest.Trigger * percent * count));
    }

    /// <summary>The quest of the day is none that is done in passing, or before the player hears of it.</summary>
    static bool LastsAWhile(QuestEntity quest) =>
        quest.Tag switch
        {
            AchievableTag.QUEST_CLEAN_UP
            or AchievableTag.QUEST_STAFF_RUBBISH
            or AchievableTag.QUEST_FILL_UP_PRODUCTS
            or AchievableTag.QUEST_STAFF_FILL => quest.Trigger >= LEAST_STEPS,
            AchievableTag.QUEST_TOTAL_HAPPINESS => TheGame.Market is not { } market || (int)(market.Happiness * 100) < quest.Trigger,
            _ => true,
        };

    /// <summary>The player has what it takes, or can have it at any time: coins come too seldom, and some things aren't sold yet.</summary>
    static bool CanBeDone(QuestEntity quest) =>
        quest.Tag switch
        {
            AchievableTag.QUEST_SLOT_MACHINE or AchievableTag.QUEST_COLLECT_PREMIUM_GOODS => UISlotMachine.Coins >= quest.Trigger,
            // They come from the scanner, which not everybody uses, or from the exchange.
            AchievableTag.QUEST_COLLECT_COINS => TheAchievables.GetTrophy(AchievableTag.TROPHY_TOTAL_BARCODE_SCANS, 0) is { Value: > 0 }
                || Enum.GetValues<Currency>().Sum(static c => Exchange.TimesPaid(c, Currency.COINS)) >= quest.Trigger,
            AchievableTag.QUEST_STAFF_RUBBISH or AchievableTag.QUEST_STAFF_FILL => ThePeople.Staff.Count > 0,
            AchievableTag.QUEST_NEW_DECOR => TheLists.Decors.Exists(static d => !d.IsLocked()),
            AchievableTag.QUEST_DECOR_PASSED => TheFloor.GetElementCount<Decor>() > 0,
            _ => true,
        };
}
