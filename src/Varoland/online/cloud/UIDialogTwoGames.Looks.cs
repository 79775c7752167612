using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogTwoGames
{
    const float CARD_WIDTH = 222;
    const float CARD_HEIGHT = 224;

    [Template("Prefabs/UI/UIDialogTwoGames")]
    static SceneObject Looks() => Question(new UIDialogTwoGames());

    [Template("Prefabs/UI/UIDialogComponentTwoGames")]
    static SceneObject Cards() =>
        Rect("TwoGames", 0, 0)
            .Top(CARD_HEIGHT)
            .Add(
                Rect("Games", 2 * CARD_WIDTH + 18, CARD_HEIGHT, new Row { Spacing = 18, Align = TextAlign.Center | TextAlign.Middle })
                    .Add(Card("First", "cloud", "download"), Card("Second", "here", "upload"))
            );

    static SceneObject Card(string name, string place, string picture)
    {
        var (market, level, money, playedOn) = (
            Label("", 20, Ink, "Black"),
            Label("", 16, Ink),
            Label("", 18, Ink),
            Label("", 15, InkSoft)
        );
        money.Align = TextAlign.Left | TextAlign.Middle;
        var face = Filling("Face")
            .Add(
                Icon("icon", IconOf("Textures/UI/ui_btn_cloud_save_" + picture), 62).Pin(0, 1, 12, -8),
                Filling("Place", Sentence(Words("dialog_cloud_save_sync_" + place, 16, InkSoft))).Fill(80, 8, 12, CARD_HEIGHT - 70),
                Rect("Market", 0, 0, market).Top(46, 10, 72),
                Rect("Level", 0, 0, level).Top(24, 12, 120),
                Rect("Money", 0, 0)
                    .Top(28, 12, 147)
                    .Add(
                        Icon("icon", IconOf("Textures/UI/ui_icon_currency_0"), 28).Pin(0.5f, 0.5f, -26),
                        Filling("Amount", money).Fill(CARD_WIDTH / 2 - 6)
                    ),
                Rect("PlayedOn", 0, 0, playedOn).Top(24, 12, 179)
            );
        var button = Pressable(name + "Button", CARD_WIDTH, CARD_HEIGHT, Color.Parse("FFF0DA"), face);
        var card = new GameCard
        {
            Button = button.Get<Button>()!,
            Market = market,
            Level = level,
            Money = money,
            PlayedOn = playedOn,
        };
        return Rect(name, CARD_WIDTH, CARD_HEIGHT, new LayoutElement { Width = CARD_WIDTH, Height = CARD_HEIGHT }, card).Add(button);
    }
}
