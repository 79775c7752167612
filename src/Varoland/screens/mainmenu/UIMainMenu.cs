namespace Varoland;

/// <summary>The large menu with a page for each side of the game that is not on the floor.</summary>
public sealed partial class UIMainMenu : UITabMenu
{
    public const int TAB_QUESTS = 0;
    public const int TAB_MARKET = 1;
    public const int TAB_TROPHIES = 2;
    public const int TAB_HELP = 3;
    public const int TAB_STATISTICS = 4;
    public const int TAB_MORE = 5;

    protected internal override void OnResume()
    {
        int before = GetCurrentTab();
        if (Count > 0)
        {
            var achievables = TheAchievables;
            bool isReady = achievables.IsQuestDone;
            Toggles[TAB_QUESTS].IsNew = isReady;
            Toggles[TAB_TROPHIES].IsNew = achievables.Trophies.Exists(static t => t.IsComplete && !t.Noticed);
            if (isReady)
            {
                SetCurrentTab(TAB_QUESTS, 0);
                TheHelp.Validate(this, HelpTag.MAIN_MENU_QUEST_1);
            }
            Toggles[TAB_MARKET].SetTag($"{TheGame.Market?.Level}");
        }
        base.OnResume();
        if (before >= 0 && before == GetCurrentTab())
            Report();
    }

    // The first names of screens are those of the pages.
    void Report() => TrackingManager.GetInstance().LogScreen((ScreenName)GetCurrentTab());

    protected override void OnTabChanged(int oldTab, int newTab)
    {
        Report();
        if (oldTab == TAB_TROPHIES)
            Toggles[TAB_TROPHIES].IsNew = false;
    }

    protected override UIMenuTab CreateTab(int index, CanvasTag canvas, string prefix) =>
        index switch
        {
            TAB_QUESTS => Create<UIMainMenuTabQuests>(canvas, prefix),
            TAB_TROPHIES => Create<UIMainMenuTabTrophies>(canvas, prefix),
            TAB_MARKET => Create<UIMainMenuTabMarket>(canvas, prefix),
            TAB_HELP => Create<UIMainMenuTabHelp>(canvas, prefix),
            TAB_STATISTICS => Create<UIMainMenuTabStatistics>(canvas, prefix),
            _ => Create<UIMainMenuTabMore>(canvas, prefix),
        };

    protected override string GetToggleTitleResId(int index) => "ui_main_menu_tab_" + (index + 1);
}
