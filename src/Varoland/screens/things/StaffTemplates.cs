/*
 * Builds the screens for the staff and the supplier as scene trees. Methods with a Template
 * attribute make what belongs to one prefab path, and the plain ones make pieces for them. The
 * menu and dialog components are created here without references to their parts. A node's name is
 * therefore what other code has to find it by, and renaming one can break such a search.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Who works in the market, and who brings its goods.</summary>
static class StaffTemplates
{
    /// <summary>
    /// Each wheel gets a function instead of a node, so that it can make its items itself. Those of
    /// the jobs wheel are larger, 94 against 80, and carry a tag. Dusk is added first and so lies
    /// behind the button and the wheels.
    /// </summary>
    [Template("Prefabs/UI/UIStaffMenu")]
    static SceneObject Menu() =>
        Filling("UIStaffMenu", new UIStaffMenu())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.3f),
                        SignButton("Cancel", "close", 60, Close).Pin(1, 1, -20, -20),
                        MarketScreens.Wheel("Jobs", true, static () =>
                            MarketScreens.Round("Item", 94, Color.Parse("FFF3DE")).Add(JobTag()).With(new UIActionWheelItem())
                        ),
                        MarketScreens.Wheel("Main", false, static () => MarketScreens.Round("Item", 80, Sky).With(new UIActionWheelItem()))
                    )
            );

    /// <summary>
    /// At a height of 31 and an offset of -23 the tag covers the lowest 8 of its item and hangs out
    /// below it. Its own CanvasGroup lets it fade apart from the item.
    /// </summary>
    static SceneObject JobTag() =>
        Pill("Tag", 135, 31, Filling("Job", Words("", 17, Ink)).Fill(10, 0, 10, 3)).Pin(0.5f, 0, 0, -23).With(new CanvasGroup());

    [Template("Prefabs/UI/UIDialogStaffManager")]
    static SceneObject Manager()
    {
        var panel = Panel("Panel", 768, 612, Teal, 50);
        var list = List("List", 10);
        // The list ends 87 above the bottom to make room for the accept button, which stands at 14
        // and is 63 high: it reaches 77, and 10 stay free.
        list.Fill(11.5f, 11.5f, 7, 87);
        // The content goes into the child named "Sheet", which Panel makes, while title and cancel
        // button go onto the panel around it. Without a child of that name the call to Add would
        // fail.
        panel
            .Find("Sheet")!
            .Add(
                list,
                Pressable("Accept", 213, 63, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 43).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 14)
            );
        // The cancel button takes 48 plus 11.5 at the right. An inset of 64 on both sides keeps
        // the title clear of it and still centred.
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_staff_manager_title", 30, Teal)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        return DialogTemplates.Dialog(new UIDialogStaffManager(), panel);
    }

    [Template("Prefabs/UI/UIStaffManagerItem")]
    static SceneObject ManagerItem()
    {
        const float Height = 94;
        var name = Label("", 21, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        // The height goes to the rectangle and to the LayoutElement alike, so that a layout around
        // the row keeps it. The portrait is 149 wide in a frame of 78 and is moved down by 27; the
        // Clip cuts off what stands out.
        var row = Rect("Row", 0, Height, new LayoutElement { Height = Height }, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Rect(
                        "Frame",
                        78,
                        84,
                        new Shape
                        {
                            Style = new() { Radius = 15.5f, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        },
                        new Clip { Radius = 15.5f }
                    )
                    .Pin(0, 0.5f, 8.5f, 1.5f)
                    .Add(Icon("Portrait", null, 149).At(0, -27)),
                Rect("Name", 164, 43, name).Pin(0, 0.5f, 100, 1.5f)
            );
        // Five buttons of 74 with four gaps of 7 take 398 of the 420; a sixth would need 479.
        var jobs = Rect("Jobs", 420, 78, new Row { Spacing = 7, Align = TextAlign.Right | TextAlign.Middle }).Pin(1, 0.5f, -10, 0.5f);
        // The name carries the number of the Intent and not the position, so it stays the same
        // when the order changes. Check and Lock share one corner and would overlap if both were
        // shown.
        foreach (var job in JobKinds.All.OrderBy(static j => j.Intent))
            jobs.Add(
                Pressable(
                    "Job" + (int)job.Intent,
                    74,
                    74,
                    Color.Parse("EFE6F3"),
                    Filling("Face")
                        .Add(
                            Filling(
                                    "Chosen",
                                    new Shape
                                    {
                                        Style = new() { Radius = 15.5f, Fill = Sun },
                                        IsPointerTarget = false,
                                    }
                                )
                                .Fill(3.5f, 3.5f, 3.5f, 8),
                            Icon("Icon", SpriteLoader.GetInstance().TryGetSprite(job.ListIcon), 55).At(0, 2),
                            Icon("Check", IconOf("yes"), 27).Pin(1, 1, 4.5f, 4.5f),
                            Icon("Lock", IconOf("lock"), 31).Pin(1, 1, 4.5f, 4.5f)
                        )
                )
            );
        return row.Add(jobs);
    }

    [Template("Prefabs/UI/UIDialogStaff")]
    static SceneObject Hire()
    {
        var panel = Panel("Panel", 540, 626, Teal, 50);
        // Three cells are made ahead, named by their position.
        var costs = Rect("Costs", 0, 107, new Row { Spacing = 13, Align = TextAlign.Center | TextAlign.Middle })
            .Pin(0.5f, 0, 0, 161)
            .Add(RewardTemplates.Cell("Cost0"), RewardTemplates.Cell("Cost1"), RewardTemplates.Cell("Cost2"));
        // Replaces the width of 0 from above, so that the row has 455 in which to centre its
        // cells.
        costs.Rect!.Size = new(455, 107);
        // The lower parts are stacked from the bottom: Hire from 17 to 77, Shuffle from 87 to 147,
        // the costs from 161 to 268. A change of one height has to move those above it. The
        // candidate is 320 high and starts 17 below the stage, so it reaches 90 above the stage's
        // upper edge.
        panel
            .Find("Sheet")!
            .Add(
                Rect("Message", 0, 0, Words("dialog_staff_hire_message", 20, InkSoft)).Top(31, 28, 11.5f),
                Rect(
                        "Stage",
                        299,
                        213,
                        new Shape
                        {
                            Style = new() { Radius = 24, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 1, 0, -51)
                    .Add(Rect("Candidate", 284, 320, new StaffPreview { IsPointerTarget = false }).Pin(0.5f, 0, 0, -17)),
                costs,
                WordButton("Shuffle", "dialog_staff_hire_button_shuffle", 441, 60, Sky).Pin(0.5f, 0, 0, 87),
                WordButton("Hire", "dialog_staff_hire_button_ok", 441, 60, Green).With(new MainButton()).Pin(0.5f, 0, 0, 17)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_staff_hire_title", 30, Teal)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        return DialogTemplates.Dialog(new UIDialogStaff(), panel);
    }

    [Template("Prefabs/UI/UISupplierMenu")]
    static SceneObject Supplier()
    {
        var panel = Panel("Panel", 882, 612, Sky, 50);
        var speech = Words("", 18.5f, Ink, "Bold");
        speech.Align = TextAlign.Left | TextAlign.Middle;
        // Talk is 206 high and News starts at 218, which leaves 12 between them. The bar ends at
        // 182 + 265 = 447, just before the level at 449, and the check from 431 to 469 lies across
        // both. The figure at the left stands 114 above the top of Talk.
        panel
            .Find("Sheet")!
            .Add(
                Rect("Talk", 526, 206)
                    .Pin(0, 1)
                    .Add(
                        Rect("Bazzo", 235, 327, new Bazzo { IsPointerTarget = false }).Pin(0, 1, -24, 114),
                        Rect("Bubble", 341, 92, new Shape { Style = CardStyle, IsPointerTarget = false })
                            .Pin(0, 1, 182, -21)
                            .Add(Filling("Speech", speech).Fill(15.5f, 7, 15.5f, 10)),
                        Bar("Bar", 265, 27, Green).Pin(0, 1, 182, -142).Add(Steps()),
                        Rect("Level", 64, 31, Label("", 20, Ink)).Pin(0, 1, 449, -140),
                        Icon("Check", IconOf("yes"), 38).Pin(0, 1, 431, -137)
                    ),
                Rect("News", 498, 0, new Column { Spacing = 10 }, new SizeFitter { Height = true })
                    .Pin(0, 1, 20, -218)
                    .Add(
                        News("Groups", "ui_supplier_menu_new_groups", 154, 3, NewGroup),
                        News("Products", "ui_supplier_menu_new_products", 74, 6, NewProduct)
                    ),
                MainMenuTemplates.Resources().Pin(1, 1, -17, -17),
                WordButton("Upgrade", "ui_supplier_menu_button_upgrade", 306, 60, Green).Pin(1, 0, -17, 17)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_supplier_menu_header", 30, Sky)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        // The panel is added after Dusk, so it lies in front of it.
        return Filling("UISupplierMenu", new UISupplierMenu())
            .Add(Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp()).Add(Dusk(), panel));
    }

    /// <summary>A line between each level and the next; the menu lays them out.</summary>
    static SceneObject Steps()
    {
        // Nine lines divide the bar into ten parts at most.
        const int Most = 9;
        var steps = Filling("Steps");
        // The lines start out alike and on top of each other, since a Filling takes the whole of
        // its parent.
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

    /// <summary>
    /// The cell function is called once for each place and has to return a new node every time.
    /// Three groups of 154 with gaps of 10 take 482, and six products of 74 take 494, so both rows
    /// fit into 498.
    /// </summary>
    static SceneObject News(string name, string key, float height, int count, Func<SceneObject> cell)
    {
        const float HeadHeight = 30;
        var head = Words(key, 18.5f, InkSoft);
        head.Align = TextAlign.Left | TextAlign.Middle;
        var cells = Rect("Cells", 498, height, new Row { Spacing = 10 }).Pin(0, 1, 0, -HeadHeight);
        for (int i = 0; i < count; i++)
            cells.Add(cell());
        // The height covers the head and the cells, which makes 184 for the groups and 104 for the
        // products; the column in the supplier menu stacks the blocks by it.
        return Rect(name, 498, height + HeadHeight).Add(Rect("Head", 491, 26, head).Pin(0, 1), cells);
    }

    /// <summary>
    /// The icon of 60 leaves 7 at each side of the cell and has no picture yet.
    /// </summary>
    static SceneObject NewProduct() =>
        Rect("Cell", 74, 74, new Shape { Style = CardStyle, IsPointerTarget = false }).Add(Icon("Icon", null, 60).At(0, 1.5f));

    /// <summary>The shelf that a group needs, with its first product.</summary>
    static SceneObject NewGroup() =>
        Rect("Cell", 154, 154, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Filling(
                        "Field",
                        new Image
                        {
                            Style = new() { Radius = 13, Fill = Color.White },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(7, 7, 7, 41),
                Icon("Shelf", null, 102).Pin(0.5f, 1, 0, -5.5f),
                Icon("Icon", null, 44).Pin(1, 0, -4.5f, 33),
                Rect("Name", 0, 0, Label("", 15.5f, Ink)).Bottom(28, 7, 8.5f)
            );
}
