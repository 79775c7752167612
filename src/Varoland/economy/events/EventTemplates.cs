using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What special events bring with them, on the floor and over the window.</summary>
static class EventTemplates
{
    const float PopSeconds = 0.3f;

    /// <summary>Lies in the middle of a cell, in front of the shelf that hides it.</summary>
    [Template("Prefabs/Events/Treasure")]
    static SceneObject Treasure() =>
        new SceneObject("Treasure") { Layer = Layers.ELEMENT }
            .Add(
                new SceneObject("Picture") { LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0) }.With(
                    new SpriteRenderer()
                )
            )
            .With(
                new DepthGroup { Order = 1 },
                new Treasure(),
                new BoxCollider
                {
                    Center = new(0, 0.35f, 0),
                    Size = new(1, 0.9f, 1),
                    PointerOrder = 1,
                }
            );

    // ---- the offer ----

    [Template("Prefabs/UI/UIDialogSpecialEvent")]
    static SceneObject Offer()
    {
        var message = Label("", 29, Ink, "Bold");
        message.Align = TextAlign.Left | TextAlign.Middle;
        var rewards = Rect("Rewards", 300 * Px, 142 * Px, new Row { Spacing = 14 * Px, Align = TextAlign.Right | TextAlign.Middle })
            .Pin(1, 0, -36 * Px, 128 * Px)
            .Add(RewardTemplates.Cell("Reward0"), RewardTemplates.Cell("Reward1"));
        var panel = Panel(
            "Panel",
            860,
            640,
            Grape,
            76,
            Rect("Stage", 250 * Px, 250 * Px, Pale(40)).Pin(0, 1, 30 * Px, -30 * Px).Add(Icon("icon", null, 224)),
            Rect("Message", 486 * Px, 250 * Px, message).Pin(1, 1, -36 * Px, -30 * Px),
            Pill(
                    "Time",
                    250,
                    76,
                    Icon("Clock", IconOf("clock"), 78).Pin(0, 0.5f, -6 * Px, 2 * Px),
                    Timer("Countdown", 38, Ink).Pin(1, 0.5f, -28 * Px, 3 * Px)
                )
                .Pin(0, 0, 30 * Px, 160 * Px),
            rewards,
            WordButton("Start", "dialog_special_event_button_start", 400, 92, Green).With(new MainButton()).Pin(0.5f, 0, 0, 22 * Px),
            Pressable("Positive", 240, 92, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 64).At(0, 3 * Px)))
                .With(new MainButton())
                .Pin(0.5f, 0, 0, 22 * Px)
        );
        var flag = Rect("Flag", 250 * Px, 60 * Px, new Shape { Style = ButtonStyle(Rose, 20 * Px), IsPointerTarget = false })
            .Add(Filling("Words", Edged("dialog_special_event_new", 28, Rose)).Fill(14 * Px, 0, 14 * Px, 8 * Px))
            .Pin(0, 1, -30 * Px, 24 * Px);
        flag.LocalAngles = new(0, 0, 8);
        panel.Add(
            Rect("Title", 0, 0, Edged("", 42, Grape)).Top(64 * Px, 110 * Px, 14 * Px),
            SignButton("Close", "close", 68, Close).Pin(1, 1, -16 * Px, -14 * Px),
            flag
        );
        return DialogTemplates.Dialog(new UIDialogSpecialEvent(), panel);
    }

    // ---- while it runs: parts of the head-up display ----

    public static SceneObject Bar()
    {
        var title = Title("", 24, Deep(Grape, 0.55f));
        var progress = Title("", 34, Deep(Grape, 0.55f));
        title.Align = progress.Align = TextAlign.Left | TextAlign.Middle;
        var face = Filling("Face")
            .Add(
                Icon("Icon", null, 108).Pin(0, 0.5f, -16 * Px, 4 * Px),
                Rect("Title", 264 * Px, 34 * Px, title).Pin(0, 1, 104 * Px, -8 * Px),
                Rect("Progress", 130 * Px, 42 * Px).Pin(0, 0, 104 * Px, 14 * Px).Add(Filling("Text", progress)),
                Timer("Countdown", 34, Color.White, Deep(Grape, 0.55f)).Pin(1, 0, -24 * Px, 14 * Px)
            );
        return Rect("EventBar", 390 * Px, 92 * Px, new UISpecialEventBar())
            .Add(Filling("Content", new CanvasGroup()).Add(Pressable("Button", 390, 92, Grape, face)));
    }

    /// <summary>Tells whom the player is looking for.</summary>
    public static SceneObject Ticket()
    {
        var paper = new ShapeStyle
        {
            Radius = 24 * Px,
            Fill = Color.Parse("FFFDF8"),
            FillBottom = Color.Parse("FFEFD2"),
            Lip = 8 * Px,
            LipColor = Color.Parse("E9C9A8"),
            Border = 5 * Px,
            BorderColor = Sun,
            Shadow = new(Ink.WithAlpha(0.35f), 10 * Px, 12 * Px),
        };
        var card = Filling("Card", new Shape { Style = paper, IsPointerTarget = false })
            .Add(
                Rect("Heading", 0, 0, Words("ui_tombola_ticket", 24, InkSoft)).Top(34 * Px, 20 * Px, 14 * Px),
                Rect("Name", 0, 0, Label("", 36, Ink, "Black")).Top(48 * Px, 20 * Px, 46 * Px),
                Fact("Age", -112),
                Fact("Gender", 0),
                Fact("Hair", 112, Host.Current.Pictures?.Find("Textures/UI/ui_icon_hair"))
            );
        // Anybody of that age is meant, not somebody with just this face.
        card.Find("Age")!.Below<Image>()!.Grey = 1;
        return Rect(
                "Ticket",
                390 * Px,
                216 * Px,
                new UITombolaTicket(),
                new Animator { Clips = [new(UITombolaTicket.ANIM_TRIGGER_SHOW, PopSeconds, static (parts, time) =>
                        {
                            float size = Art.Motion.Pop(Math.Min(1, time / PopSeconds));
                            parts["Card"].Scale = new(size, size);
                        })] }
            )
            .Add(card);
    }

    static SceneObject Fact(string name, float x, Picture? picture = null) =>
        Rect(name, 98 * Px, 98 * Px, Pale(24)).Pin(0.5f, 0, x * Px, 20 * Px).Add(Icon("Picture", picture, 90));

    /// <summary>A light ground for a picture.</summary>
    static Shape Pale(float radius) =>
        new()
        {
            Style = new() { Radius = radius * Px, Fill = Color.Parse("EADFFB") },
            IsPointerTarget = false,
        };

    // ---- the tombola's wheel ----

    [Template("Prefabs/UI/UITombola")]
    static SceneObject Tombola()
    {
        var circle = Picture("Circle", "Textures/Events/Tombola_wheel", 760 * Px, 760 * Px).With(new Button());
        circle.Get<Image>()!.IsPointerTarget = true;
        var rim = Rect(
            "Rim",
            800 * Px,
            800 * Px,
            new Shape { Style = ButtonStyle(Sun, 400 * Px) with { Gloss = 0 }, IsPointerTarget = false }
        );
        var pointer = Rect("Pointer", 76 * Px, 92 * Px).Pin(0.5f, 1, 0, 26 * Px).Add(Icon("Sign", IconOf("pin"), 110));
        var wheel = Filling(
                "Wheel",
                new UITombolaWheel(),
                new Animator
                {
                    Clips =
                    [
                        new(UITombolaWheel.ANIM_TRIGGER_SHOW, PopSeconds, static (parts, time) =>
                        {
                            float size = Art.Motion.Pop(Math.Min(1, time / PopSeconds));
                            parts["Stand"].Scale = new(size, size);
                        }),
                        // The pointer is struck by every pin of the rim.
                        new(UITombolaWheel.ANIM_TRIGGER_SPIN, 5, static (parts, time) =>
                            parts["Pointer"].Turn = 14 * MathF.Abs(MathF.Sin(time * 18)) * Math.Min(1, 5 - time)
                        ),
                    ],
                }
            )
            .Add(
                Rect("Stand", 760 * Px, 760 * Px)
                    .Add(
                        rim,
                        circle,
                        pointer,
                        WordButton("Label", "ui_tombola_button_spin", 300, 100, Green).With(new MainButton()).Pin(0.5f, 0, 0, -64 * Px)
                    )
            );
        return Filling("UITombola", new UITombola()).Add(Filling("Content", new CanvasGroup()).Add(Dusk(0.45f), wheel));
    }

    // ---- what is wiped off the window ----

    [Template("Prefabs/UI/UIScreenPollution")]
    static SceneObject Pollution() =>
        Filling("UIScreenPollution", new UIScreenPollution())
            .Add(Filling("Content", new CanvasGroup()).Add(Filling("Background", new Image())));

    [Template("Prefabs/Events/Freeze")]
    static SceneObject Freeze() => Litter(6, 4, 250, 3);

    [Template("Prefabs/Events/Leave")]
    static SceneObject Leave() => Litter(7, 4, 270, 7);

    [Template("Prefabs/Events/Confetti")]
    static SceneObject Confetti() => Litter(8, 4, 220, 11);

    /// <summary>Pieces all over the window, each a little off its place in the rows.</summary>
    static SceneObject Litter(int columns, int rows, float size, int seed)
    {
        var chance = new Random(seed);
        var holder = Filling("Litter");
        for (int i = 0; i < columns * rows; i++)
        {
            var piece = Icon("Piece", null, size * (0.85f + 0.3f * chance.NextSingle())).With(new UIPollutionObject());
            piece.Rect!.AnchorMin = piece.Rect.AnchorMax = new(Near(i % columns) / columns, Near(i / columns) / rows);
            holder.Add(piece);
        }
        return holder;

        float Near(int place) => place + 0.25f + 0.5f * chance.NextSingle();
    }
}
