using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMarketMain
{
    const float EDGE = 20;
    const float PURSE = 465;

    [Template("Prefabs/UI/UIMarketMain")]
    static SceneObject Looks()
    {
        var main = new UIMarketMain();
        // Buttons of the day are hidden when there is nothing to collect.
        var corner = Rect("Corner", 192, 55, new Row { Spacing = 13, Align = TextAlign.Right | TextAlign.Middle })
            .Add(
                main.Way(BUTTON_DAILY_QUEST, "quests", 55, Sky),
                main.Way(BUTTON_DAILY_REWARD, "gift", 55, Sun),
                main.Way(BUTTON_MAIN_MENU, "crown", 55, Grape)
                    .Add(Badge("Badge", Rose, 26).Pin(1, 1, 8.5f, 7).Out(out main.questBadge).Out(out LocalizedText done))
            );
        done.SetText("1");
        var buttons = Filling("Buttons")
            .Add(
                corner.Pin(1, 1, -EDGE, -18.5f),
                Filling("Ways", new Magnified { Most = 1.25f })
                    .Add(
                        main.Way(BUTTON_INVENTORY_MENU, "build", 80, Green, "ui_inventory_menu_title").Pin(1, 0, -EDGE, 31),
                        main.Way(BUTTON_MARKET_MENU, "coin", 65, Coral, "general_currency_2").Pin(1, 0, -(EDGE + 104), 31),
                        UIUserAvatar
                            .Me("Button" + BUTTON_USER_AVATAR)
                            .Out(out main.buttons[BUTTON_USER_AVATAR])
                            .Out(out main.userAvatar)
                            .Pin(1, 0, -(EDGE + 218), 31)
                    )
            )
            .Out(out main.groupButtons);
        main.happinessText = Label("", 18.5f, Ink);
        main.happinessText.Align = TextAlign.Right | TextAlign.Middle;
        var mood = UIProgressBar
            .Gliding("Mood", 242, 18.5f, [Face("icon0"), Face("icon1")], new(41, 10, 65, 8.5f))
            .Out(out main.happinessBar)
            .Pin(0, 0.5f, 37, 1.5f);
        var bars = Filling("Bars")
            .Add(
                Pill("Happiness", 350, 37, mood, Filling("Percent", main.happinessText).Fill(282, 0, 14, 3))
                    .Pin(0, 1, 64, -26)
                    .Out(out main.happinessPill),
                Filling("News", new Magnified { Most = 1.25f }).Add(UIBanner.Looks().Pin(1, 1, 0, -92).Out(out main.banner))
            )
            .Out(out main.groupBars);
        return Filling("UIMarketMain", main)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        buttons,
                        bars,
                        Filling("Purse")
                            .Add(
                                Amount("Credit", "money", 168).Pin(0, 1, PURSE, -26).Out(out main.creditBar),
                                Amount("VaroPoints", "points", 154).Pin(0, 1, PURSE + 206, -26).Out(out main.varoPointsBar)
                            )
                            .Out(out main.purse),
                        UIStickyShoppingList.Looks().Out(out main.stickyShoppingList),
                        UISpecialEventBar.Looks().Out(out main.specialEventBar),
                        UITombolaTicket.Looks().Pin(0, 0, 28, 114).Out(out main.tombolaTicket),
                        Filling("Coins", new FlyingCoins()).Out(out main.coins)
                    )
            );
    }

    SceneObject Way(int id, string icon, float side, Color color, string? key = null) =>
        Tile("Button" + id, icon, side, color, key).Out(out buttons[id]);

    static SceneObject Face(string name) => Icon(name, IconOf("neutral"), 47).Pin(0, 0.5f, -48, 0);
}
