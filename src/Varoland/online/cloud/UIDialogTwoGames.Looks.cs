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

    static SceneObject Card(string name, string place, string picture) =>
        GameCard.Looks(
            name,
            CARD_WIDTH,
            CARD_HEIGHT,
            Label("", 20, Ink, "Black"),
            Rect("Head", 0, 70)
                .Add(
                    Icon("icon", IconOf("Textures/UI/ui_btn_cloud_save_" + picture), 62).Pin(0, 0.5f, 2),
                    Filling("Place", Sentence(Words("dialog_cloud_save_sync_" + place, 16, InkSoft))).Fill(70, 0, 2, 0)
                )
        );
}
