/*
 * Lays out two pages for trying the kit. Build shows controls that work without further setup.
 * States shows those that need content, and its StatesSheet component supplies it once started: it
 * connects the keypad to the number, sets both conditional buttons, fills the friends and adds
 * indicators. The component finds its controls by type or by name in the tree below it, so the
 * names on the page and in Started have to agree.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>Every control of the kit on one page, to look at and to try by hand: <c>--show Debug/Kit</c>.</summary>
static class KitSheet
{
    [Template("Debug/Kit")]
    static SceneObject Build()
    {
        // Twelve rows of 43 need at least 516, more than the 480 that the margins leave the list
        // on a page of 560, so there is something to scroll.
        var rows = Enumerable.Range(1, 12).Select(static i => Kit.TextButton($"Row{i}", $"Row {i}", 213, 43, Kit.Sky)).ToArray();
        var list = Kit.List("List", 11.5f, rows).Fill(640, 40, 40, 40);
        // At counts from the middle of the page, so negative x lies left. The controls keep to the
        // left because the list starts 640 from that edge.
        return Rect("Kit", 960, 560, new Shape { Style = Kit.CardStyle })
            .Add(
                Kit.Field("Name", "Type here", 370).At(-200, 200),
                Kit.Field("Amount", "A number", 370, InputContent.Integer, 6).At(-200, 120),
                Kit.Slider("Speed", 370).At(-200, 40),
                Kit.TextButton("Green", "Build", 171, 63, Kit.Green).At(-300, -60),
                Kit.TextButton("Coral", "Sell", 171, 63, Kit.Coral).At(-100, -60),
                Kit.SignButton("Plus", "plus", 63, Kit.Grape).At(-340, -170),
                Kit.Choice("Choice", 213).At(-160, -170),
                list
            );
    }

    /// <summary>What shows only now and then: <c>--show Debug/KitStates</c>.</summary>
    [Template("Debug/KitStates")]
    static SceneObject States()
    {
        // The same text object goes onto the page and into StatesSheet, which writes the typed
        // keys into it.
        var number = Kit.Label("", 26, Kit.Ink);
        // "Open" and "Shut" are looked up by these names in Started; renaming one here breaks the
        // search there.
        var sheet = Rect("States", 1240, 700, new Shape { Style = Kit.CardStyle })
            .Add(
                Rect("Loading", 300, 180).At(-440, 230).Add(Kit.Loading()),
                Rect("Failure", 300, 200).At(-440, 10).Add(Kit.Failure()),
                Rect("Nothing", 300, 200).At(-440, -220).Add(Kit.Nothing("Nothing", Kit.IconOf("mail"), "social_inbox_hint_empty")),
                Rect("Number", 240, 50, number).At(-90, 250),
                Kit.Keypad("Keys").At(-90, 50),
                Kit.ConditionalButton("Open", 242, 61).At(-90, -170),
                Kit.ConditionalButton("Shut", 242, 61).At(-90, -250),
                Kit.FriendChoice("Friends", 299).At(240, 250),
                Rect("Grey", 90, 90, new GrayScaleImage { Picture = Kit.IconOf("gift") }).At(460, 250),
                Kit.Icon("Coloured", Kit.IconOf("gift"), 90).At(560, 250)
            );
        (IndicatorTag Tag, string Sub)[] signs =
        [
            (IndicatorTag.CASH_UP, "1"),
            (IndicatorTag.FILL_UP, "product_g1_1"),
            (IndicatorTag.EMOTICON_PRODUCT, "Product_g3_m2_1"),
            (IndicatorTag.EMOTICON_POSITIVE, ""),
        ];
        // Attached to the sheet itself, since its searches start at the object that carries it.
        return sheet.With(new StatesSheet(number, signs));
    }

    sealed class StatesSheet(Text number, (IndicatorTag Tag, string Sub)[] signs) : Component
    {
        protected override void Started()
        {
            // Key 10 takes away the last character, key 11 empties the text, and any other key is
            // appended as a number: "4" and key 7 give "47". The minimum with the length lets key
            // 10 leave an empty text empty, where cutting off one character would throw.
            Below<UINumberKeyboard>()!
                .ButtonPressed.Listen(this, key => number.Value =
                        key == 10 ? number.Value[..^Math.Min(1, number.Value.Length)]
                        : key == 11 ? ""
                        : number.Value + key);
            // Index 0 is "Open" and gets the active state with its wording, index 1 is "Shut" and
            // gets the other. The count in the wording is fixed to 1.
            foreach (var (i, name) in new[] { "Open", "Shut" }.Index())
                Object
                    .Find(name)!
                    .Get<UIConditionalButton>()!
                    .SetActive(
                        i == 0,
                        LanguageManager
                            .GetString(i == 0 ? "ui_product_pager_btn_enabled" : "ui_product_pager_btn_disabled")
                            .Replace("{0}", "1")
                    );
            string[] names = ["Alma", "Bruno", "Cleo", "Dario", "Edda"];
            // The position in the list doubles as avatar ID, so each friend gets a different one.
            UIComponentExtensions.SetupFriendsDropdown(
                Below<Dropdown>()!,
                [.. names.Select(static (name, i) => new PlayerEntity { Name = name, AvatarId = i })]
            );
            // The indicators stand at 170, 300, 430 and 560. Half the page is 620 wide, so a fifth
            // at 690 would fall outside.
            foreach (var (i, sign) in signs.Index())
            {
                // Built from its template as a child of the page and given its canvas before the
                // sign is set.
                var shown = Host.Templates.Build("Prefabs/UI/UIIndicator", Object)!.At(170 + 130 * i, -150).Get<UIIndicator>()!;
                shown.Init(CanvasTag.SCREEN);
                shown.SetIndicator(sign.Tag, sign.Sub);
            }
        }
    }
}
