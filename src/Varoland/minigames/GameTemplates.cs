using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What the small games share: their dialogs, and the clock.</summary>
static class GameTemplates
{
    const float Width = 860;

    /// <summary>
    /// Buttons and texts stand in the order in which the dialog counts them: beside it, play, close; the title before all other words.
    /// </summary>
    public static SceneObject Dialog(UIDialogMiniGame dialog, Color frame, bool hasClose = true, bool isTimed = false)
    {
        var title = Words("", 42, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(frame, 0.6f));
        var message = Words("", 28, Ink);
        message.AutoSize = false;
        var body = Rect("Body", 0, 0, new Column { Stretch = true, Align = TextAlign.Center | TextAlign.Middle })
            .Fill(44 * Px, 104 * Px, 44 * Px)
            .Add(
                Icon("icon", null, 124).With(new LayoutElement { GrowHeight = 1 }),
                Rect("message", 0, 0, message, new SizeFitter { Height = true }),
                Box(isTimed)
            );
        var panel = Panel("Panel", Width, 500 / Px, frame, 70)
            .Add(
                Rect("Title", 0, 0, title).Top(62 * Px, 84 * Px, 14 * Px),
                body,
                Pressable("Play", 300, 92, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 64).At(0, 3 * Px)))
                    .With(new MainButton())
                    .Pin(0.5f, 0)
            );
        if (hasClose)
            panel.Add(SignButton("Close", "close", 66, Close).Pin(1, 1, -16 * Px, -12 * Px));
        return DialogTemplates.Dialog(dialog, panel);
    }

    /// <summary>What is at stake, or what was won.</summary>
    static SceneObject Box(bool isTimed)
    {
        var row = Filling("Row", new Row { Spacing = 20 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Add(Preview(), RewardTemplates.Cell("Reward"));
        if (isTimed)
            row.Add(Clock("Clock").With(new LayoutElement { Width = 170 * Px, Height = 60 * Px }));
        return Rect("Box", 0, 0, new LayoutElement { Height = 164 * Px }).Add(row);
    }

    static SceneObject Preview()
    {
        var ground = new Shape
        {
            Style = new() { Radius = 32 * Px, Fill = Color.Parse("FFE3B0") },
            IsPointerTarget = false,
        };
        return Rect("Stage", 148 * Px, 148 * Px, new LayoutElement { Width = 148 * Px, Height = 148 * Px }, ground)
            .Add(Icon("preview", null, 128));
    }

    /// <summary>Explains the game once more.</summary>
    public static SceneObject Help(float size) =>
        Pressable(
            "Help",
            size,
            size,
            Sky,
            Filling("Face").Add(Filling("Sign", Title("?", size * 0.66f, Deep(Sky, 0.55f))).Fill(0, 0, 0, 8 * Px))
        );

    public static SceneObject Clock(string name) => Pill(name, 170, 60, Timer("Timer", 36, Ink).At(0, 2 * Px));

    /// <summary>What a number means, and the number.</summary>
    public static SceneObject Counter(string name, string icon, string? key, float width, float words = 100)
    {
        var number = Label("0", 30, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        var counter = Pill(name, width, 56, Icon("Icon", IconOf(icon), 72).Pin(0, 0.5f, -16 * Px, 2 * Px))
            .With(new LayoutElement { Width = width * Px });
        if (key != null)
            counter.Add(Rect("Key", words * Px, 40 * Px, Words(key, 21, InkSoft)).Pin(0, 0.5f, 58 * Px, 2 * Px));
        return counter.Add(Rect("Number", 110 * Px, 48 * Px, number).Pin(1, 0.5f, -22 * Px, 2 * Px));
    }

    /// <summary>Three, two, one.</summary>
    public static SceneObject Countdown()
    {
        var countdown = Filling("Countdown").Add(Rect("Number", 260, 260, Title("3", 230, Deep(Grape, 0.6f))));
        countdown.Active = false;
        return countdown;
    }

    [Template("Prefabs/UI/UIDialogMatch3Game")]
    static SceneObject Match3Dialog() => Dialog(new UIDialogMatch3Game(), Grape);
}
