using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class GameCard
{
    public static readonly Color Ground = Color.Parse("FFF0DA");

    /// <param name="head">Rows that say whose game it is, or where.</param>
    public static SceneObject Looks(string name, float width, float height, Text market, params ReadOnlySpan<SceneObject> head)
    {
        const float purse = 28,
            gap = 4;
        var card = new GameCard
        {
            market = market,
            level = Label("", 16, Ink),
            money = Label("", 18, Ink),
            playedOn = Label("", 15, InkSoft),
        };
        var face = Filling("Face", new Column { Stretch = true, Align = TextAlign.Center | TextAlign.Middle })
            .Fill(10, 8, 10, 11)
            .Add(head)
            .Add(
                Rect("Market", 0, 46, market),
                Rect("Level", 0, 23, card.level),
                Rect("Money", 0, purse)
                    .Add(
                        Filling("Amount", card.money).Fill(purse + gap),
                        Icon("Icon", IconOf("Textures/UI/ui_icon_currency_0"), purse)
                            .With(new BesideLetters { Label = card.money, Gap = gap })
                    ),
                Rect("PlayedOn", 0, 23, card.playedOn)
            );
        return Rect(name, width, height, new LayoutElement { Width = width, Height = height }, card)
            .Add(Pressable(name + "Button", width, height, Ground, face).Out(out card.button));
    }
}
