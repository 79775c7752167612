/*
 * Builds the window that a small game shows before and after play, and arranges it for each state.
 * Notice makes the objects once and stores the parts in the dialog's fields; Box and End supply
 * the stake and the scene. Init wires the buttons and Invalidate fills in texts and pictures, so
 * both need the finished tree. Invalidate also calls Arrange, which reads Type and box.Active and
 * so must come after both are set.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogMiniGame
{
    const float WIDTH = 612;
    const float MARGIN = 31;
    const float SCENE_WIDTH = 236;
    const float SCENE_MARGIN = 14;

    /// <summary>Fills the dialog's parts, of which all games have the same; some have a clock, too.</summary>
    protected static SceneObject Notice(UIDialogMiniGame dialog, Color frame, bool isTimed = false, params ReadOnlySpan<SceneObject> more)
    {
        var title = dialog.Header = Words("", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(frame, 0.6f));
        // Header and Message get their keys in Invalidate, since those depend on TextType.
        var message = dialog.Message = Words("", 20, Ink);
        message.AutoSize = false;
        dialog.body = new()
        {
            Stretch = true,
            Align = TextAlign.Center | TextAlign.Middle,
            Spacing = 14,
        };
        // The height of 500 is only a start: Invalidate replaces it with Heights[Type - 1], by
        // default 360 after a lost game.
        dialog.panel = Panel("Panel", WIDTH, 500, frame, 50, dialog.End())
            .Add(
                Rect("Title", 0, 0, title).Top(44, 60, 10),
                Rect("Body", 0, 0, dialog.body)
                    .Add(
                        Icon("icon", null, 88).With(new LayoutElement { GrowHeight = 1 }).Out(out dialog.headerIcon),
                        Rect("message", 0, 0, message, new SizeFitter { Height = true }),
                        dialog.Box(isTimed)
                    ),
                Pressable("Play", 213, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 28)
                    .Out(out dialog.play),
                SignButton("Close", "close", 47, Close).Pin(1, 1, -11.5f, -8.5f).Out(out dialog.close)
            )
            .Add(more);
        return Dialog(dialog, dialog.panel).Out(out dialog.beside);
    }

    /// <summary>What is at stake.</summary>
    SceneObject Box(bool isTimed)
    {
        var ground = new Shape
        {
            Style = new() { Radius = 23, Fill = Warm },
            IsPointerTarget = false,
        };
        var row = Filling("Row", new Row { Spacing = 14, Align = TextAlign.Center | TextAlign.Middle })
            .Add(
                Rect("Stage", 105, 105, new LayoutElement { Width = 105, Height = 105 }, ground)
                    .Add(Icon("preview", null, 91).Out(out previewIcon))
            );
        // An untimed dialog leaves countdown null, which Init allows for. The clock lies inside
        // the box and is hidden along with it.
        if (isTimed)
        {
            row.Add(Clockwork("Clock", out var timer).With(new LayoutElement { Width = 121, Height = 43 }));
            countdown = timer;
        }
        return box = Rect("Box", 0, 0, new LayoutElement { Height = 105 }).Add(row);
    }

    /// <summary>After a game: the mascot jumps for joy behind what was won, or feels with who lost.</summary>
    SceneObject End()
    {
        // CreateSpeaker runs while the tree is built, before Init sets Type and Reward, so an
        // override can't choose by them.
        mascot = CreateSpeaker();
        mascot.IsPointerTarget = false;
        return Stage(
                SCENE_WIDTH,
                SCENE_MARGIN,
                Warm,
                19,
                UIDialogReward.Rays(SCENE_WIDTH * 1.4f, UIDialogReward.EFFECT_SPEED).At(0, 30).Out(out rays),
                Rect("Mascot", 208, 260, mascot),
                UIReward.Cell("Reward").Pin(0.5f, 0, 0, 13).Out(out reward)
            )
            .Out(out scene)
            .Out(out sceneGround);
    }

    /// <summary>Before a game everything stands in the middle; afterwards the words and the button stand beside the scene.</summary>
    void Arrange(bool isOver)
    {
        // After a game left is 236 + 14 = 250: the words start at 281, and the button moves by
        // half of left, 125, to stay centred below them.
        float left = isOver ? SCENE_WIDTH + SCENE_MARGIN : 0;
        body.Object.Fill(left + MARGIN, 74, MARGIN, box.Active || isOver ? 107 : 121);
        play.Object.Rect!.AnchoredPosition = new(left / 2, 28);
        scene.Active = isOver;
        headerIcon.Object.Active = !isOver;
        bool hasWon = Type == TYPE_REWARD;
        rays.Active = reward.Object.Active = hasWon;
        // An earlier win may have left the disc inactive, so the search has to include inactive
        // objects.
        scene.Find("Disc", inactive: true)!.Active = !hasWon;
        sceneGround.Color = hasWon ? Warm : Color.Parse("DFE9F7");
        mascot.Feel(hasWon);
        mascot.Object.Rect!.AnchoredPosition = new(0, hasWon ? 45 : 8);
    }
}
