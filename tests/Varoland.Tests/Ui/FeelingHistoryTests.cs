/*
 * Feeds a customer's feeling history into its view and reads back the text keys of the rows. The
 * view must reduce repeated feelings about one thing to a single row.
 */
namespace Varoland.Tests;

public sealed class FeelingHistoryTests : SmallHost
{
    [Fact]
    public void EachThingIsToldOnceAsItEnded()
    {
        host.Pictures = new DrawnPictures();
        host.Templates.AddFrom(typeof(Game).Assembly);
        var customer = new Customer();
        Make("Customer", customer);
        Product milk = new(ProductGroup.DRINKS, 1),
            bread = new(ProductGroup.BACKERY, 1);
        // Five entries give three rows: milk ends as a success despite its earlier complaint, and
        // decor, though also last, stays between the two products.
        customer.FeelingHistroy.AddRange([
            new(IndicatorTag.EMOTICON_PRODUCT, milk),
            new(IndicatorTag.EMOTICON_DECOR),
            new(IndicatorTag.SUCCESS, bread),
            new(IndicatorTag.SUCCESS, milk),
            new(IndicatorTag.EMOTICON_DECOR),
        ]);
        var history = SceneObject.Of(UIFeelingHistory.Looks);
        history.Get<UIFeelingHistory>()!.Open(customer);
        Assert.Equal(
            ["feelingHistory_success", "feelingHistory_emoticon_decor", "feelingHistory_success"],
            history.AllBelow<UIFeelingEntry>().Select(static row => row.Below<LocalizedText>()!.Key)
        );
    }
}
