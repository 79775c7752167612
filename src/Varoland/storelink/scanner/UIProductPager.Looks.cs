/*
 * Builds the pager: a header, a row of cards that scrolls sideways, and the buttons around it. The
 * row holds no cards yet, as InitButtons makes them once the products are known. LargestInMiddle
 * looks at the cards in each frame and scales them by their distance from the middle, so the sizes
 * follow the scrolling without any call from outside.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIProductPager
{
    /// <summary>
    /// Also part of the distance over which a card shrinks, so a change here moves both.
    /// </summary>
    const float GAP = 31;

    [Template("Prefabs/UI/UIProductPager")]
    static SceneObject Looks()
    {
        var pager = new UIProductPager { description = Title("", 23, Deep(Teal, 0.55f)) };
        // The size of 0 is only a start: the SizeFitter widens the row with its cards, and the one
        // on pages passes this on to the scroll view.
        var row = Rect(
            "Row",
            0,
            0,
            new Row { Spacing = GAP, Align = TextAlign.Left | TextAlign.Middle },
            new SizeFitter { Width = true, Height = true }
        );
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        var scroll = new ScrollView
        {
            Content = pages.Rect,
            Horizontal = true,
            Vertical = false,
        };
        // 361 + 50 = 411. The spare 50 keeps the Clip from cutting into a card at full size.
        const float height = UIProductButton.HEIGHT + 50;
        return Filling("UIProductPager", pager)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Rect("Header", 640, 60, Edged("ui_product_pager_header", 44, Teal)).Pin(0.5f, 1, 0, -46),
                        Rect("Description", 640, 33, pager.description).Pin(0.5f, 1, 0, -105),
                        Rect(
                                "Pager",
                                0,
                                height,
                                new Shape { Style = new() { Fill = Color.Clear } },
                                new Clip(),
                                scroll,
                                pager.scrollbar,
                                new LargestInMiddle { Pager = pager }
                            )
                            .Top(height, 0, 155)
                            .Add(pages),
                        Waiting("Waiting", 107).At(0, 24).Out(out pager.waiting),
                        LanguageItem.Choose("country_button").Pin(0, 1, 20, -20).Out(out pager.country).Out(out pager.flag),
                        Amount("Coins", "coin", 135).Pin(0, 1, 139, -33).Out(out pager.coins),
                        HelpButton(60).Pin(1, 1, -92, -20).Out(out pager.help),
                        SignButton("Close", "close", 60, Close).Pin(1, 1, -20, -20).Out(out pager.close),
                        ConditionalButton("Bonus", 441, 71).Pin(0.5f, 0, 0, 50).Out(out pager.bonus)
                    )
            );
    }

    /// <summary>The product that can be chosen stands out.</summary>
    sealed class LargestInMiddle : Component
    {
        const float SMALLEST = 0.82f;

        public required UIProductPager Pager { get; init; }

        protected override void EachFrame()
        {
            var middle = Object.Rect!.World.Center.X;
            // The distance from one card to the next, 284 + 31 = 315 units, multiplied by
            // PixelsPerUnit for the comparison with world positions.
            float reach = (UIProductButton.WIDTH + GAP) * Host.Canvases.PixelsPerUnit;
            foreach (var page in Pager.Pages)
            {
                // A share of the reach, at most 1. The card in the middle gets 0 and full size,
                // one that is half a step away 0.5 and the size 0.91, a neighbour and those beyond
                // 1 and the size 0.82.
                float away = Math.Min(1, MathF.Abs(page.Object.Rect!.World.Center.X - middle) / reach);
                float size = float.Lerp(1, SMALLEST, away);
                // Tiny differences are passed over, so cards at rest don't get a new scale in each
                // frame.
                if (MathF.Abs(page.Object.LocalScale.X - size) > 0.002f)
                    page.Object.LocalScale = new(size, size, 1);
            }
        }
    }
}
