/*
 * Defines the main menu's six tabs and refreshes their marks whenever the menu resumes. OnResume
 * may also jump to the quests tab when a quest is done. Report logs the screen on show, called
 * either from a tab change or from OnResume when the tab stayed the same.
 */
namespace Varoland;

/// <summary>The large menu with a page for each side of the game that is not on the floor.</summary>
public sealed partial class UIMainMenu : UITabMenu
{
    /// <summary>
    /// These are positions in Pages and Toggles, so they must follow the order of the list below.
    /// The text keys count from 1: tab 0 uses ui_main_menu_tab_1.
    /// </summary>
    public const int TAB_QUESTS = 0;
    public const int TAB_MARKET = 1;
    public const int TAB_TROPHIES = 2;
    public const int TAB_HELP = 3;
    public const int TAB_STATISTICS = 4;
    public const int TAB_MORE = 5;

    protected internal override IReadOnlyList<MenuPage> Pages { get; } =
    [
        MenuPage.Of<UIMainMenuTabQuests>("ui_main_menu_tab_1", "quests", ScreenName.QUESTTAB),
        MenuPage.Of<UIMainMenuTabMarket>("ui_main_menu_tab_2", "crown", ScreenName.MARKETTAB),
        MenuPage.Of<UIMainMenuTabTrophies>("ui_main_menu_tab_3", "trophy", ScreenName.TROPHYTAB),
        MenuPage.Of<UIMainMenuTabHelp>("ui_main_menu_tab_4", "help", ScreenName.HELPTAB),
        MenuPage.Of<UIMainMenuTabStatistics>("ui_main_menu_tab_5", "chart", ScreenName.STATISTICSTAB),
        MenuPage.Of<UIMainMenuTabMore>("ui_main_menu_tab_6", "settings", ScreenName.MORETAB),
    ];

    protected internal override void OnResume()
    {
        // Read before anything can switch the tab. If it is the same at the end, OnTabChanged has
        // not reported a move to another tab, so the screen is logged here. A negative value means
        // there was no tab yet.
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

    void Report()
    {
        if (Pages[GetCurrentTab()].Screen is { } screen)
            TrackingManager.GetInstance().LogScreen(screen);
    }

    protected override void OnTabChanged(int oldTab, int newTab)
    {
        Report();
        // The mark goes on leaving the page, not on opening it.
        if (oldTab == TAB_TROPHIES)
            Toggles[TAB_TROPHIES].IsNew = false;
    }
}
