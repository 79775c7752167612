/*
 * Builds the mascot's dialog: the mascot on a stage at the left, the texts and a row of customer
 * cards at the right, and one button below. The labels are made together with the dialog and stay
 * empty until an Init fills them. Customers makes one hidden-or-shown card and records its parts
 * in cards, from which UpdateItems later picks by index.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogPemby
{
    /// <summary>
    /// The width kept for the stage. The texts start here, and the button is moved right by half of
    /// it: 320 + 106.5 = 426.5 is the middle between 213 and 640.
    /// </summary>
    const float ASIDE = 213;
    const float SCENE_MARGIN = 14;

    [Template("Prefabs/UI/UIDialogPemby")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogPemby
        {
            title = Label("", 30, Color.White, "Black"),
            message = Label("", 20, Ink, "Bold"),
            button = Label("", 26, Color.White, "Black"),
        };
        (dialog.title.Outline, dialog.title.OutlineColor) = (0.08f, Deep(Teal, 0.6f));
        (dialog.button.Outline, dialog.button.OutlineColor) = (0.08f, Deep(Green, 0.55f));
        dialog.message.AutoSize = false;
        var items = Rect("items", 0, 0, new Row { Spacing = 10, Align = TextAlign.Center | TextAlign.Middle }).Top(125, 0, 31);
        // Cards enter the row and the list in the same order, so the first group is shown
        // leftmost. Three take 3 * 122 + 2 * 10 = 386 of the 406 units between the margins of 213
        // and 21; a fourth would not fit.
        for (int i = 0; i < MOST_GROUPS; i++)
            items.Add(dialog.Customers());
        dialog.panel = Panel(
                "Panel",
                640,
                HEIGHT,
                Teal,
                50,
                Stage(
                    ASIDE - 2 * SCENE_MARGIN,
                    SCENE_MARGIN,
                    Warm,
                    17,
                    UIDialogReward.Rays(320, UIDialogReward.EFFECT_SPEED).Out(out dialog.rays),
                    Pemby.Standing(STANDING).Pin(0.5f, 0).Out(out dialog.pemby)
                ),
                Filling("Said")
                    .Fill(ASIDE, 14, 21, 90)
                    .Add(
                        Rect("Message", 0, 0, dialog.message).Top(114),
                        Rect("New", 0, 0)
                            .Top(164, 0, 117)
                            .Add(Rect("Heading", 0, 0, Words("dialog_market_upgrade_new", 18, InkSoft)).Top(26), items)
                            .Out(out dialog.news)
                    ),
                Pressable("YesButton", 284, 63, Green, Filling("Face").Add(Filling("Label", dialog.button).Fill(14, 3, 14, 7)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, ASIDE / 2, 17)
                    .Out(out dialog.accept)
            )
            .Add(Rect("Title", 0, 0, dialog.title).Top(44, 21, 10));
        return Dialog(dialog, dialog.panel).Out(out dialog.beside);
    }

    SceneObject Customers()
    {
        var name = Label("", 15, Ink);
        // The two pictures are 68 wide with centres 48 apart, so they overlap by 20. They stay
        // empty until UpdateItems finds the sprites of a group.
        var card = Rect(
                "Group",
                122,
                122,
                new LayoutElement { Width = 122, Height = 122 },
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Icon("male", null, 68).At(24, 14).Out(out Image male),
                Icon("female", null, 68).At(-24, 11.5f).Out(out Image female),
                Rect("name", 114, 31, name).Pin(0.5f, 0, 0, 7)
            );
        // Card takes the female picture first, though the male one is built first. Both are of
        // type Image, so the compiler would not notice a swap.
        cards.Add(new(card, female, male, name));
        return card;
    }
}
