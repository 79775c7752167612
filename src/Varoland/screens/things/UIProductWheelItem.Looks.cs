/*
 * Builds a wheel item for a product, with a tag that holds a currency icon and a price or word,
 * and fits that tag to its text.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIProductWheelItem
{
    /// <summary>
    /// The least width: a text 45 wide needs 33 + 45 + 21.25 = 99.25 and stays at 100, one of 80
    /// gets 134.25.
    /// </summary>
    const float TAG_WIDTH = 100;
    const float CURRENCY = 33;
    const float TAG_EDGE = 8.5f;

    public static SceneObject Product()
    {
        var item = new UIProductWheelItem { tagText = Label("", 18.5f, Ink) };
        return item.Choice(
            Pill(
                    "Tag",
                    TAG_WIDTH,
                    33,
                    Filling("Price", item.tagText).Fill(CURRENCY, 0, TAG_EDGE, 3),
                    Icon("Currency", null, 30).Pin(0, 0.5f, 4.5f, 1.5f).Out(out item.tagIcon)
                )
                .Pin(0.5f, 0, 0, -24)
        );
    }

    /// <summary>Beside prices there are words, which are longer in some languages.</summary>
    void FitTag() => TagGroup!.Object.Rect!.Width = Math.Max(TAG_WIDTH, CURRENCY + tagText.WantedWidth + 2.5f * TAG_EDGE);
}
