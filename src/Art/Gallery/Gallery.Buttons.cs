namespace Art;

/// <summary>Icons on buttons, prices and dialogs, by the names under which the game asks for them.</summary>
public static partial class Gallery
{
    const string ACTION = "Textures/UI/ui_btn_action_", ICON = "Textures/UI/ui_icon_", PLAIN = "Textures/UI/Icons/";
    const string TASK = "Textures/UI/ui_staffmanager_task_";

    static void HangButtons()
    {
        foreach (string name in Icons.All) Show(PLAIN + name, name);
        // Points down to what it means.
        Hang(PLAIN + "hint", Field, g => g.At(0, 0, () => g.Contour(3, 0.7f, () =>
        {
            g.Stroke("M-16 -40 L16 -40 L16 2 L36 2 L0 42 L-36 2 L-16 2Z", Palette.White, 12);
            g.Body("M-16 -40 L16 -40 L16 2 L36 2 L0 42 L-36 2 L-16 2Z", Palette.Orange);
        }, new(-60, -60, 60, 60)), 0.01f));
        foreach (var (path, icon) in new[]
        {
            (ACTION + "apply", "check"), (ACTION + "construction_mode", "move"), (ACTION + "donate", "heart"),
            (ACTION + "sell", "money"), (ACTION + "order", "truck"), (ACTION + "upgrade", "star"), (ACTION + "empty", "bin"),
            (ACTION + "cash_up", "register"), (ACTION + "clean_up", "broom"), (ACTION + "fill_up", "refill"), (ACTION + "bake_up", "bake"),
            (ICON + "pricing_0", "money"), (ICON + "pricing_1", "points"), (ICON + "pricing_2", "basket"),
            (ICON + "dialog_exclamation", "warning"), (ICON + "dialog_question", "help"), (ICON + "dialog_quest", "quests"),
            (ICON + "dialog_baking", "bake"), (ICON + "dialog_friends", "friends"), (ICON + "dialog_present", "gift"),
            (ICON + "dialog_stars", "star"),
            (ICON + "trophy", "trophy"), (ICON + "onhold", "clock"),
            (ICON + "success", "yes"), (ICON + "tidiness", "broom"),
            (ICON + "freshness", "fresh"), (ICON + "header_match3", "puzzle"), (ICON + "header_quiz", "quiz"),
            (TASK + "cash", "register"), (TASK + "cleaning", "broom"), (TASK + "fill_up", "refill"), (TASK + "baking", "bake"),
            (ICON + "inventory_toggle_1", "shelf"), (ICON + "inventory_toggle_3", "boost"),
        })
            Show(path, icon);
        foreach (var group in Products.Groups.Keys)
        {
            string first = Products.Range(group)[0];
            Hang(ACTION + "product_group_" + (int)group, Field, g => g.At(0, 0, () => Product(g, first, ICON_SIZE), 0.01f));
        }
        // A child, a grown person, somebody old.
        foreach (var (age, person) in new[] { (0, 4), (1, 0), (2, 1) })
            Both(ICON + "age_group_" + age, person);
        for (int i = 0; i < Figures.People.Length; i++)
            Head("Textures/UI/ui_avatar_" + (i + 1), i % 2 == 0 ? Figures.People[i].Her : Figures.People[i].Him);
        Head("Textures/UI/ui_avatar_15", Figures.Clowns[0]);
        for (int i = 0; i < Figures.People.Length; i++)
        {
            Head("Textures/UI/ui_customer_group_male_" + (i + 1), Figures.People[i].Him);
            Head("Textures/UI/ui_customer_group_female_" + (i + 1), Figures.People[i].Her);
        }
    }

    static void Show(string path, string icon) => Hang(path, Field, g => g.At(0, 0, () => Icons.Show(g, icon, 0, 0, 90), 0.01f));

    /// <summary>A face as on a badge: head and shoulders.</summary>
    static void Head(string path, Look who) => Sketch(path, g => Portrait(g, who));

    /// <summary>A man's and a woman's face: anybody of their kind is meant.</summary>
    static void Both(string path, int kind) =>
        Sketch(
            path,
            g =>
            {
                var (_, him, her) = Figures.People[kind];
                g.At(-14, -10, () => Portrait(g, him), 0.68f);
                g.At(15, 12, () => Portrait(g, her), 0.7f);
            }
        );

    static void Portrait(Pen g, Look who)
    {
        using var round = new SkiaSharp.SKRoundRect(new(-48, -48, 48, 48), 48);
        g.Canvas.Save();
        g.Canvas.ClipRoundRect(round, antialias: true);
        g.Dot(0, 0, 50, 50, who.ClothA.Mix(Palette.White, 0.72f));
        g.Contour(1.2f, 0.5f, () => g.At(4, 118 * who.Size, () => Figures.Draw(g, who, Pose.Stand()), 1.42f), new(-60, -60, 60, 60));
        g.Canvas.Restore();
    }
}
