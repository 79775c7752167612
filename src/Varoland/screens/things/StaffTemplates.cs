using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Who works in the market, and who brings its goods.</summary>
static class StaffTemplates
{
    [Template("Prefabs/UI/UIStaffMenu")]
    static SceneObject Menu() =>
        Filling("UIStaffMenu", new UIStaffMenu())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.3f),
                        SignButton("Cancel", "close", 84, Close).Pin(1, 1, -28 * Px, -28 * Px),
                        MarketScreens.Wheel("Jobs", true, static () =>
                            MarketScreens.Round("Item", 132, Color.Parse("FFF3DE")).Add(JobTag()).With(new UIActionWheelItem())
                        ),
                        MarketScreens.Wheel("Main", false, static () => MarketScreens.Round("Item", 112, Sky).With(new UIActionWheelItem()))
                    )
            );

    static SceneObject JobTag() =>
        Pill("Tag", 190, 44, Filling("Job", Words("", 24, Ink)).Fill(14 * Px, 0, 14 * Px, 4 * Px))
            .Pin(0.5f, 0, 0, -32 * Px)
            .With(new CanvasGroup());

    [Template("Prefabs/UI/UIDialogStaffManager")]
    static SceneObject Manager()
    {
        var panel = Panel("Panel", 1080, 860, Teal, 70);
        var list = List("List", 14);
        list.Fill(16 * Px, 16 * Px, 10 * Px, 122 * Px);
        panel
            .Find("Sheet")!
            .Add(
                list,
                Pressable("Accept", 300, 88, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 60).At(0, 3 * Px)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 20 * Px)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_staff_manager_title", 42, Teal)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return DialogTemplates.Dialog(new UIDialogStaffManager(), panel);
    }

    [Template("Prefabs/UI/UIStaffManagerItem")]
    static SceneObject ManagerItem()
    {
        const float Height = 132;
        var name = Label("", 30, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        var row = Rect(
                "Row",
                0,
                Height * Px,
                new LayoutElement { Height = Height * Px },
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Rect(
                        "Frame",
                        110 * Px,
                        118 * Px,
                        new Shape
                        {
                            Style = new() { Radius = 22 * Px, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        },
                        new Clip { Radius = 22 * Px }
                    )
                    .Pin(0, 0.5f, 12 * Px, 2 * Px)
                    .Add(Icon("Portrait", null, 210).At(0, -38 * Px)),
                Rect("Name", 230 * Px, 60 * Px, name).Pin(0, 0.5f, 140 * Px, 2 * Px)
            );
        var jobs = Rect("Jobs", 590 * Px, 110 * Px, new Row { Spacing = 10 * Px, Align = TextAlign.Right | TextAlign.Middle })
            .Pin(1, 0.5f, -14 * Px, 1 * Px);
        foreach (var job in JobKinds.All.OrderBy(static j => j.Intent))
            jobs.Add(
                Pressable(
                    "Job" + (int)job.Intent,
                    104,
                    104,
                    Color.Parse("EFE6F3"),
                    Filling("Face")
                        .Add(
                            Filling(
                                    "Chosen",
                                    new Shape
                                    {
                                        Style = new() { Radius = 22 * Px, Fill = Sun },
                                        IsPointerTarget = false,
                                    }
                                )
                                .Fill(5 * Px, 5 * Px, 5 * Px, 11 * Px),
                            Icon("Icon", SpriteLoader.GetInstance().TryGetSprite(job.ListIcon), 78).At(0, 3 * Px),
                            Icon("Check", IconOf("yes"), 38).Pin(1, 1, 6 * Px, 6 * Px),
                            Icon("Lock", IconOf("lock"), 44).Pin(1, 1, 6 * Px, 6 * Px)
                        )
                )
            );
        return row.Add(jobs);
    }

    [Template("Prefabs/UI/UIDialogStaff")]
    static SceneObject Hire()
    {
        var panel = Panel("Panel", 760, 880, Teal, 70);
        var costs = Rect("Costs", 0, 150 * Px, new Row { Spacing = 18 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Pin(0.5f, 0, 0, 226 * Px)
            .Add(RewardTemplates.Cell("Cost0"), RewardTemplates.Cell("Cost1"), RewardTemplates.Cell("Cost2"));
        costs.Rect!.Size = new(640 * Px, 150 * Px);
        panel
            .Find("Sheet")!
            .Add(
                Rect("Message", 0, 0, Words("dialog_staff_hire_message", 28, InkSoft)).Top(44 * Px, 40 * Px, 16 * Px),
                Rect(
                        "Stage",
                        420 * Px,
                        300 * Px,
                        new Shape
                        {
                            Style = new() { Radius = 34 * Px, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 1, 0, -72 * Px)
                    .Add(Rect("Candidate", 400 * Px, 450 * Px, new StaffPreview { IsPointerTarget = false }).Pin(0.5f, 0, 0, -24 * Px)),
                costs,
                WordButton("Shuffle", "dialog_staff_hire_button_shuffle", 620, 84, Sky).Pin(0.5f, 0, 0, 122 * Px),
                WordButton("Hire", "dialog_staff_hire_button_ok", 620, 84, Green).With(new MainButton()).Pin(0.5f, 0, 0, 24 * Px)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_staff_hire_title", 42, Teal)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return DialogTemplates.Dialog(new UIDialogStaff(), panel);
    }

    [Template("Prefabs/UI/UISupplierMenu")]
    static SceneObject Supplier()
    {
        var panel = Panel("Panel", 1240, 860, Sky, 70);
        var speech = Words("", 26, Ink, "Bold");
        speech.Align = TextAlign.Left | TextAlign.Middle;
        panel
            .Find("Sheet")!
            .Add(
                Rect("Talk", 740 * Px, 290 * Px)
                    .Pin(0, 1)
                    .Add(
                        Rect("Bazzo", 330 * Px, 460 * Px, new Bazzo { IsPointerTarget = false }).Pin(0, 1, -34 * Px, 160 * Px),
                        Rect("Bubble", 480 * Px, 130 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
                            .Pin(0, 1, 256 * Px, -30 * Px)
                            .Add(Filling("Speech", speech).Fill(22 * Px, 10 * Px, 22 * Px, 14 * Px)),
                        Bar("Bar", 372, 38, Green).Pin(0, 1, 256 * Px, -200 * Px).Add(Steps()),
                        Rect("Level", 90 * Px, 44 * Px, Label("", 28, Ink)).Pin(0, 1, 632 * Px, -197 * Px),
                        Icon("Check", IconOf("yes"), 54).Pin(0, 1, 606 * Px, -192 * Px)
                    ),
                Rect("News", 700 * Px, 0, new Column { Spacing = 14 * Px }, new SizeFitter { Height = true })
                    .Pin(0, 1, 28 * Px, -306 * Px)
                    .Add(
                        News("Groups", "ui_supplier_menu_new_groups", 216, 3, NewGroup),
                        News("Products", "ui_supplier_menu_new_products", 104, 6, NewProduct)
                    ),
                MainMenuTemplates.Resources().Pin(1, 1, -24 * Px, -24 * Px),
                WordButton("Upgrade", "ui_supplier_menu_button_upgrade", 430, 84, Green).Pin(1, 0, -24 * Px, 24 * Px)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_supplier_menu_header", 42, Sky)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return Filling("UISupplierMenu", new UISupplierMenu())
            .Add(Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp()).Add(Dusk(), panel));
    }

    /// <summary>A line between each level and the next; the menu lays them out.</summary>
    static SceneObject Steps()
    {
        const int Most = 9;
        var steps = Filling("Steps");
        for (int i = 0; i < Most; i++)
            steps.Add(
                Filling(
                    "Step",
                    new Shape
                    {
                        Style = new() { Fill = Color.White.WithAlpha(0.75f) },
                        IsPointerTarget = false,
                    }
                )
            );
        return steps;
    }

    static SceneObject News(string name, string key, float height, int count, Func<SceneObject> cell)
    {
        const float HeadHeight = 42;
        var head = Words(key, 26, InkSoft);
        head.Align = TextAlign.Left | TextAlign.Middle;
        var cells = Rect("Cells", 700 * Px, height * Px, new Row { Spacing = 14 * Px }).Pin(0, 1, 0, -HeadHeight * Px);
        for (int i = 0; i < count; i++)
            cells.Add(cell());
        return Rect(name, 700 * Px, (height + HeadHeight) * Px).Add(Rect("Head", 690 * Px, 36 * Px, head).Pin(0, 1), cells);
    }

    static SceneObject NewProduct() =>
        Rect("Cell", 104 * Px, 104 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(Icon("Icon", null, 84).At(0, 2 * Px));

    /// <summary>The shelf that a group needs, with its first product.</summary>
    static SceneObject NewGroup() =>
        Rect("Cell", 216 * Px, 216 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Filling(
                        "Field",
                        new Image
                        {
                            Style = new() { Radius = 18 * Px, Fill = Color.White },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(10 * Px, 10 * Px, 10 * Px, 58 * Px),
                Icon("Shelf", null, 144).Pin(0.5f, 1, 0, -8 * Px),
                Icon("Icon", null, 62).Pin(1, 0, -6 * Px, 46 * Px),
                Rect("Name", 0, 0, Label("", 22, Ink)).Bottom(40 * Px, 10 * Px, 12 * Px)
            );
}
