/*
 * Checks which pictures an indicator shows for a tag and its sub-tag, and that a tap on it is
 * reported. All tests share the one indicator built in the constructor, after the drawn pictures
 * are set, and change it through SetIndicator. Since the same object is set again and again, the
 * tests also cover what a former tag leaves behind.
 */
using static System.FormattableString;

namespace Varoland.Tests;

public sealed class SpriteIndicatorTests : SmallHost
{
    readonly SpriteIndicator indicator;

    public SpriteIndicatorTests()
    {
        host.Pictures = new DrawnPictures();
        indicator = SceneObject.Of(IndicatorTemplate.Build).Get<SpriteIndicator>()!;
    }

    /// <summary>
    /// Gives the part of each picture's name after "icon_" and the renderer's horizontal scale, for
    /// example "indicator_new 0.75". Invariant formatting keeps the decimal point on machines with
    /// another culture. A renderer without a picture yields an empty name, but a picture name
    /// without "icon_" throws.
    /// </summary>
    string[] Shown =>
        [
            .. indicator
                .AllBelow<SpriteRenderer>()
                .Select(static r => Invariant($"{r.Picture?.Name.Split("icon_")[1]} {r.Object.LocalScale.X}")),
        ];

    [Theory]
    [InlineData(IndicatorTag.CASH_UP, "2", "indicator_cash_up_2 0.75")]
    [InlineData(IndicatorTag.NEW, "", "indicator_new 0.75")]
    [InlineData(IndicatorTag.FILL_UP, "Product_g3_2", "indicator_fill_up 0.75", "Product_g3_2 0.62")]
    [InlineData(IndicatorTag.EMOTICON_PRODUCT, "Product_g3_2", "indicator_emoticon 1", "product_g3_2 0.62", "failed 0.4")]
    public void ATagShowsItsPictures(IndicatorTag tag, string subTag, params string[] expected)
    {
        // The product emoticon uses three renderers, so a tag that needs fewer fails here if it
        // leaves any of them behind.
        indicator.SetIndicator(IndicatorTag.EMOTICON_PRODUCT, "Product_g1_1");
        indicator.SetIndicator(tag, subTag);
        Assert.Equal(expected, Shown);
    }

    [Fact]
    public void EveryTagThatIsUsedHasAPicture()
    {
        foreach (var tag in Enum.GetValues<IndicatorTag>().Except([IndicatorTag.NONE, IndicatorTag.GIZMO, IndicatorTag.TOMBOLA]))
        {
            // These tags choose their picture by sub-tag and need one that exists; the others must
            // manage with null.
            string? sub = tag switch
            {
                IndicatorTag.CASH_UP => "1",
                IndicatorTag.BAKE_UP => "4",
                IndicatorTag.FILL_UP or IndicatorTag.ADD_TO_CART or IndicatorTag.EMOTICON_PRODUCT => "Product_g1_1",
                _ => null,
            };
            indicator.SetIndicator(tag, sub);
            Assert.All(indicator.AllBelow<SpriteRenderer>(), r => Assert.True(r.Picture != null, $"{tag}"));
        }
    }

    [Fact]
    public void ATapIsToldWhetherItIsClickableOrNot()
    {
        // The hand needs a camera that looks at the indicator to find where on the screen to
        // click, and one frame is run before it does.
        var camera = Make("Camera", new Camera());
        camera.LocalAngles = new(35, 45, 0);
        camera.Position = new(-10, 11, -10);
        int taps = 0;
        indicator.IndicatorClickEvent.Listen(host, _ => taps++);
        indicator.SetIndicator(IndicatorTag.CLEAN_UP, null);
        host.Frame();
        host.Hand.Click(indicator.Object);
        Assert.Equal(1, taps);
    }
}
