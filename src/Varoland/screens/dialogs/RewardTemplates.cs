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
        var title = Words("dialog_reward_title", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Coral, 0.55f));
        var hint = Label("", 18, InkSoft, "Bold");
        hint.AutoSize = false;
        var stage = Rect(
                "Stage",
                0,
                0,
                new Shape
                {
                    Style = new() { Radius = 21, Fill = Stage },
                    IsPointerTarget = false,
                }
            )
            .Top(193, 17, 31)
            .Add(Icon("effect", Art("rays"), 191).With(new Turning { DegreesPerSecond = UIDialogReward.EFFECT_SPEED }), Trophy(), Won());
        var panel = Panel(
            "Panel",
            398,
            562,
            Pink,
            28,
            stage,
            Rect("Message", 341, 54, Label("", 20, Ink)).Pin(0.5f, 0, 0, 222),
            Rect("Hint", 327, 64, hint).Pin(0.5f, 0, 0, 145),
            Cells(),
            Collect().Pin(0.5f, 0, 0, 21).With(new MainButton())
        );
        return Dialog(
            new UIDialogReward(),
            panel.Add(
                Rect(
                        "Ribbon",
                        377,
                        74,
                        new Image
                        {
                            Picture = Art("ribbon"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 1, 0, 24)
                    .Add(Filling("Title", title).Fill(43, 4.5f, 43, 15.5f))
            )
        );
    }

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/UI/Rewards/" + name);

    /// <summary>Its stars go up one after another; the first may bring something for the market.</summary>
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", 0, 0).At(0, -65);
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++)
            stars.Add(Icon("Star", IconOf("star"), 54).At((i - 1) * 60, i == 1 ? -7 : 0));
        return Filling("trophy")
            .Add(
                Icon("icon", null, 128).At(0, 24),
                stars,
                Rect("Decor", 82, 82, new Shape { Style = CardStyle, IsPointerTarget = false })
                    .Pin(1, 1, -10, -10)
                    .Add(Icon("decor", null, 74))
            );
    }

    static SceneObject Won() =>
        Filling("reward")
            .Add(PembyTemplates.Pemby(233, Pemby.STATE_CHEER).At(-71, 11.5f), Icon("Gift", IconOf("gift"), 128).At(65, -15.5f));

    static SceneObject Cells()
    {
        var cells = Rect("Cells", 313, 107, new Row { Spacing = 10, Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0, 0, 107);
        for (int i = 0; i < 3; i++)
            cells.Add(UIReward.Cell("Reward" + i));
        return cells;
    }

    [Template("Prefabs/UI/UIDialogQuest")]
    static SceneObject Quest()
    {
        var panel = Panel(
            "Panel",
            583,
            356,
            Orange,
            50,
            Icon("Picture", null, 121).Pin(0, 1, 21, -15.5f),
            Rect("Name", 384, 34, Words("", 23, Orange, "Black")).Pin(0, 1, 161, -18.5f),
            Rect("Message", 384, 90, Words("", 20, Ink)).Pin(0, 1, 161, -57),
            UIReward.Cell("Reward").Pin(0, 0, 31, 17),
            Pressable("Collect", 284, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                .With(new MainButton())
                .Pin(1, 0, -43, 31)
        );
        return Dialog(
            new UIDialogQuest(),
            panel.Add(Rect("Title", 0, 0, Edged("dialog_achievable_quest_new_title", 28, Orange)).Top(44, 28, 10))
        );
    }

    static SceneObject Collect()
    {
        var words = Words("general_button_collect", 26, Color.White, "Black");
        (words.Outline, words.OutlineColor) = (0.08f, Deep(Green, 0.55f));
        var label = Filling("Label", words).Fill(51, 3, 14, 7);
        return Pressable(
            "Collect",
            296,
            65,
            Green,
            Filling("Face").Add(label, Icon("Sign", Sign("check"), 46).With(new BesideLetters { Label = words, Gap = 5.5f }))
        );
    }

    [Template("Prefabs/UI/UIDialogPresent")]
    static SceneObject Present()
    {
        var message = Words("ui_glimmark_reward_message", 31, Color.White, "Black");
        (message.Outline, message.OutlineColor) = (0.1f, Ink);
        var cells = Rect("Cells", 398, 107, new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle }).At(0, 71);
        for (int i = 0; i < 3; i++)
            cells.Add(UIReward.Cell("Reward" + i));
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
            .At(0, -107)
            .Add(
                Icon("Bottom", Art("gift_box"), 235),
                Rect(
                        "Lid",
                        235,
                        156,
                        new Image
                        {
                            Picture = Art("gift_lid"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, 81)
            );
        var shine = Icon("effect", Art("rays"), 782).With(new Turning { DegreesPerSecond = UIDialogPresent.EFFECT_SPEED });
        shine.Get<Image>()!.Color = Color.Parse("FFE08A").WithAlpha(0.6f);
        return Filling(nameof(UIDialogPresent), new UIDialogPresent())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk().With(new MainButton()),
                        shine,
                        Rect("Message", 711, 85, message).At(0, 235),
                        box,
                        cells,
                        Collect().Pin(0.5f, 0.5f, 0, -284)
                    )
            );
    }

    [Template("Prefabs/UI/UIDialogSuccess")]
    static SceneObject Success() =>
        Filling(nameof(UIDialogSuccess), new UIDialogSuccess())
            .Add(
                Filling("Content", new CanvasGroup(), new Animator { Clips = [new(UIDialog.TRIGGER_POP_UP, PopSeconds, PopUp)] })
                    .Add(
                        Rect("Panel", 213, 213)
                            .Add(
                                Icon("effect", Art("rays"), 299).With(new Turning { DegreesPerSecond = UIDialogReward.EFFECT_SPEED }),
                                Icon("icon", null, 199)
                            )
                    )
            );

    [Template("Prefabs/UI/UIDialogDailyReward")]
    static SceneObject DailyReward()
    {
        var title = Words("ui_daily_reward_message_new", 24, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Orange, 0.6f));
        var grid = Rect(
                "Days",
                0,
                0,
                new Grid
                {
                    CellSize = new(107, 139),
                    Spacing = new(10, 10),
                    Columns = 7,
                }
            )
            .Fill(17, 18.5f, 17, 14);
        for (int i = 0; i < 7; i++)
            grid.Add(Day());
        var panel = Panel("Panel", 868, 249, Orange, 55, grid);
        panel.Add(Rect("Message", 683, 43, title).Pin(0.5f, 1, 0, -11.5f), SignButton("Close", "close", 47, Close).Pin(1, 1, -11.5f, -10));
        panel.Find("Sheet")!.MoveToFront();
        return Dialog(new UIDialogDailyReward(), panel);
    }

    static readonly ShapeStyle GlowStyle = new()
    {
        Radius = 17,
        Fill = Color.Parse("FFF0C4"),
        Border = 3.5f,
        BorderColor = Sun,
    };

    static SceneObject Day() =>
        Rect("Day", 0, 0, new Shape { Style = CardStyle }, new Button())
            .Add(
                Filling("Glow", new Shape { Style = GlowStyle, IsPointerTarget = false }).Fill(0, 0, 0, 4.5f),
                Rect("Title", 100, 26, Label("", 15, Ink)).Pin(0.5f, 1, 0, -7),
                Icon("icon", null, 107).At(0, -7),
                Icon("Checked", IconOf("yes"), 38).Pin(1, 0, -3, 8.5f)
            );

    [Template("Prefabs/UI/UIDialogEarnings")]
    static SceneObject Earnings()
    {
        var panel = Panel(
            "Panel",
            334,
            337,
            Green,
            47,
            Section("dialog_earnings_message", 15.5f),
            UIReward.Cell("Earned").At(0, 4.5f),
            Pressable("Ok", 171, 54, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 38).At(0, 2)))
                .With(new MainButton())
                .Pin(0.5f, 0, 0, 13)
        );
        panel.Pin(1, 0.5f);
        var title = Words("dialog_earnings_title", 24, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Green, 0.6f));
        return Filling(nameof(UIDialogEarnings), new UIDialogEarnings())
            .Add(Filling("Content", new CanvasGroup()).Add(panel.Add(Rect("Title", 0, 0, title).Top(40, 17, 10))));
    }

    static SceneObject Section(string key, float down) => Rect("Section", 0, 0, Words(key, 17, Ink)).Top(43, 17, down);
}
