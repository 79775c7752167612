using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Whatever the player wins: trophies, quests, presents, and money for the time away.</summary>
static class RewardTemplates
{
    static readonly Color Pink = Color.Parse("F2789A");
    static readonly Color Stage = Color.Parse("FFE3B0");
    static readonly Color Orange = Color.Parse("F59A4B");

    [Template("Prefabs/UI/UIDialogReward")]
    static SceneObject Reward()
    {
        var title = Words("dialog_reward_title", 42, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Coral, 0.55f));
        var hint = Label("", 25, InkSoft, "Bold");
        hint.AutoSize = false;
        var stage = Rect(
                "Stage",
                0,
                0,
                new Shape
                {
                    Style = new() { Radius = 30 * Px, Fill = Stage },
                    IsPointerTarget = false,
                }
            )
            .Top(272 * Px, 24 * Px, 44 * Px)
            .Add(Icon("effect", Art("rays"), 268).With(new Turning { DegreesPerSecond = UIDialogReward.EFFECT_SPEED }), Trophy(), Won());
        var panel = Panel(
            "Panel",
            560,
            790,
            Pink,
            40,
            stage,
            Rect("Message", 480 * Px, 76 * Px, Label("", 28, Ink)).Pin(0.5f, 0, 0, 312 * Px),
            Rect("Hint", 460 * Px, 90 * Px, hint).Pin(0.5f, 0, 0, 204 * Px),
            Cells(),
            Collect().Pin(0.5f, 0, 0, 30 * Px).With(new MainButton())
        );
        return DialogTemplates.Dialog(
            new UIDialogReward(),
            panel.Add(
                Rect(
                        "Ribbon",
                        530 * Px,
                        104 * Px,
                        new Image
                        {
                            Picture = Art("ribbon"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 1, 0, 34 * Px)
                    .Add(Filling("Title", title).Fill(60 * Px, 6 * Px, 60 * Px, 22 * Px))
            )
        );
    }

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/UI/Rewards/" + name);

    /// <summary>Its stars go up one after another; the first may bring something for the market.</summary>
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", 0, 0).At(0, -92 * Px);
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++)
            stars.Add(Icon("Star", IconOf("star"), 76).At((i - 1) * 84 * Px, i == 1 ? -10 * Px : 0));
        return Filling("trophy")
            .Add(
                Icon("icon", null, 180).At(0, 34 * Px),
                stars,
                Rect("Decor", 116 * Px, 116 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
                    .Pin(1, 1, -14 * Px, -14 * Px)
                    .Add(Icon("decor", null, 104))
            );
    }

    static SceneObject Won() =>
        Filling("reward")
            .Add(
                PembyTemplates.Pemby(328, Pemby.STATE_CHEER).At(-100 * Px, 16 * Px),
                Icon("Gift", IconOf("gift"), 180).At(92 * Px, -22 * Px)
            );

    static SceneObject Cells()
    {
        var cells = Rect("Cells", 440 * Px, 150 * Px, new Row { Spacing = 14 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Pin(0.5f, 0, 0, 150 * Px);
        for (int i = 0; i < 3; i++)
            cells.Add(Cell("Reward" + i));
        return cells;
    }

    [Template("Prefabs/UI/UIDialogQuest")]
    static SceneObject Quest()
    {
        var panel = Panel(
            "Panel",
            820,
            500,
            Orange,
            70,
            Icon("Picture", null, 170).Pin(0, 1, 30 * Px, -22 * Px),
            Rect("Name", 540 * Px, 48 * Px, Words("", 32, Orange, "Black")).Pin(0, 1, 226 * Px, -26 * Px),
            Rect("Message", 540 * Px, 126 * Px, Words("", 28, Ink)).Pin(0, 1, 226 * Px, -80 * Px),
            Cell("Reward").Pin(0, 0, 44 * Px, 24 * Px),
            Pressable("Collect", 400, 92, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 64).At(0, 3 * Px)))
                .With(new MainButton())
                .Pin(1, 0, -60 * Px, 44 * Px)
        );
        return DialogTemplates.Dialog(
            new UIDialogQuest(),
            panel.Add(Rect("Title", 0, 0, Edged("dialog_achievable_quest_new_title", 40, Orange)).Top(62 * Px, 40 * Px, 14 * Px))
        );
    }

    static SceneObject Collect()
    {
        var words = Words("general_button_collect", 36, Color.White, "Black");
        (words.Outline, words.OutlineColor) = (0.08f, Deep(Green, 0.55f));
        var label = Filling("Label", words).Fill(72 * Px, 4 * Px, 20 * Px, 10 * Px);
        return Pressable(
            "Collect",
            416,
            92,
            Green,
            Filling("Face").Add(label, Icon("Sign", Sign("check"), 64).With(new BesideLetters { Label = words, Gap = 8 * Px }))
        );
    }

    public static SceneObject Cell(string name)
    {
        var amount = Label("", 26, Ink);
        return Rect(
                name,
                132 * Px,
                142 * Px,
                new LayoutElement { Width = 132 * Px, Height = 142 * Px },
                new CanvasGroup(),
                new UIReward(),
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Icon("icon", null, 84).At(0, UIReward.ABOVE_AMOUNT),
                Rect("Box", 124 * Px, 36 * Px).Pin(0.5f, 0, 0, 8 * Px).Add(Filling("Amount", amount))
            );
    }

    [Template("Prefabs/UI/UIDialogPresent")]
    static SceneObject Present()
    {
        var message = Words("ui_glimmark_reward_message", 44, Color.White, "Black");
        (message.Outline, message.OutlineColor) = (0.1f, Ink);
        var cells = Rect("Cells", 560 * Px, 150 * Px, new Row { Spacing = 24 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .At(0, 100 * Px);
        for (int i = 0; i < 3; i++)
            cells.Add(Cell("Reward" + i));
        var box = Rect(
                "Box",
                0,
                0,
                new Sway
                {
                    Way = new(0, 3),
                    Turn = 2.5f,
                    Seconds = 1.1f,
                }
            )
            .At(0, -150 * Px)
            .Add(
                Icon("Bottom", Art("gift_box"), 330),
                Rect(
                        "Lid",
                        330 * Px,
                        220 * Px,
                        new Image
                        {
                            Picture = Art("gift_lid"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, 114 * Px)
            );
        var shine = Icon("effect", Art("rays"), 1100).With(new Turning { DegreesPerSecond = UIDialogPresent.EFFECT_SPEED });
        shine.Get<Image>()!.Color = Color.Parse("FFE08A").WithAlpha(0.6f);
        return Filling(nameof(UIDialogPresent), new UIDialogPresent())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk().With(new MainButton()),
                        shine,
                        Rect("Message", 1000 * Px, 120 * Px, message).At(0, 330 * Px),
                        box,
                        cells,
                        Collect().Pin(0.5f, 0.5f, 0, -400 * Px)
                    )
            );
    }

    [Template("Prefabs/UI/UIDialogSuccess")]
    static SceneObject Success() =>
        Filling(nameof(UIDialogSuccess), new UIDialogSuccess())
            .Add(
                Filling(
                        "Content",
                        new CanvasGroup(),
                        new Animator { Clips = [new(UIDialog.TRIGGER_POP_UP, DialogTemplates.PopSeconds, DialogTemplates.PopUp)] }
                    )
                    .Add(
                        Rect("Panel", 300 * Px, 300 * Px)
                            .Add(
                                Icon("effect", Art("rays"), 420).With(new Turning { DegreesPerSecond = UIDialogReward.EFFECT_SPEED }),
                                Icon("icon", null, 280)
                            )
                    )
            );

    [Template("Prefabs/UI/UIDialogDailyReward")]
    static SceneObject DailyReward()
    {
        var title = Words("ui_daily_reward_message_new", 34, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Orange, 0.6f));
        var grid = Rect(
                "Days",
                0,
                0,
                new Grid
                {
                    CellSize = new(150 * Px, 196 * Px),
                    Spacing = new(14 * Px, 14 * Px),
                    Columns = 7,
                }
            )
            .Fill(24 * Px, 26 * Px, 24 * Px, 20 * Px);
        for (int i = 0; i < 7; i++)
            grid.Add(Day());
        var panel = Panel("Panel", 1220, 350, Orange, 78, grid);
        panel.Add(
            Rect("Message", 960 * Px, 60 * Px, title).Pin(0.5f, 1, 0, -16 * Px),
            SignButton("Close", "close", 66, Close).Pin(1, 1, -16 * Px, -14 * Px)
        );
        panel.Find("Sheet")!.MoveToFront();
        return DialogTemplates.Dialog(new UIDialogDailyReward(), panel);
    }

    static readonly ShapeStyle GlowStyle = new()
    {
        Radius = 24 * Px,
        Fill = Color.Parse("FFF0C4"),
        Border = 5 * Px,
        BorderColor = Sun,
    };

    static SceneObject Day() =>
        Rect("Day", 0, 0, new Shape { Style = CardStyle }, new Button())
            .Add(
                Filling("Glow", new Shape { Style = GlowStyle, IsPointerTarget = false }).Fill(0, 0, 0, 6 * Px),
                Rect("Title", 140 * Px, 36 * Px, Label("", 21, Ink)).Pin(0.5f, 1, 0, -10 * Px),
                Icon("icon", null, 150).At(0, -10 * Px),
                Icon("Checked", IconOf("yes"), 54).Pin(1, 0, -4 * Px, 12 * Px)
            );

    [Template("Prefabs/UI/UIDialogEarnings")]
    static SceneObject Earnings()
    {
        var panel = Panel(
            "Panel",
            470,
            474,
            Green,
            66,
            Section("dialog_earnings_message", 22),
            Cell("Earned").At(0, 6 * Px),
            Pressable("Ok", 240, 76, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 54).At(0, 3 * Px)))
                .With(new MainButton())
                .Pin(0.5f, 0, 0, 18 * Px)
        );
        panel.Pin(1, 0.5f);
        var title = Words("dialog_earnings_title", 34, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Green, 0.6f));
        return Filling(nameof(UIDialogEarnings), new UIDialogEarnings())
            .Add(Filling("Content", new CanvasGroup()).Add(panel.Add(Rect("Title", 0, 0, title).Top(56 * Px, 24 * Px, 14 * Px))));
    }

    static SceneObject Section(string key, float down) => Rect("Section", 0, 0, Words(key, 24, Ink)).Top(60 * Px, 24 * Px, down * Px);
}
