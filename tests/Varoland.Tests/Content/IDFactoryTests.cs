namespace Varoland.Tests;

public sealed class IDFactoryTests
{
    [Theory]
    [InlineData("Shelf_g3_m2_l1", "m", 2)]
    [InlineData("Shelf_g3_m2_l1", "suffix", 0)]
    [InlineData("Shelf_g3_m2_l1", "t", 0)]
    [InlineData("Product_g3_4", "suffix", 4)]
    [InlineData("Decor_m1_3", "suffix", 3)]
    [InlineData("Customer_g2_male", "m", 0)]
    [InlineData("", "m", 0)]
    public void NumbersAreReadOutOfIds(string id, string attribute, int expected) =>
        Assert.Equal(expected, IDFactory.GetAttributeAsInt(id, attribute));

    [Theory]
    [InlineData("Shelf_g3_m2_l1", "l", "2", "Shelf_g3_m2_l2")]
    [InlineData("Shelf_g3_m2_l1", "name", "Decor", "Decor_g3_m2_l1")]
    [InlineData("Decor_m1_3", "l", "2", "Decor_m1_3")]
    [InlineData("Customer_m2_male", "m", "3", "Customer_m3_male")]
    [InlineData("Product_g3_4", "suffix", "5", "Product_g3_5")]
    public void OnlyWhatAnIdHasIsReplaced(string id, string attribute, string value, string expected) =>
        Assert.Equal(expected, new IDFactory(id).ReplaceAttribute(attribute, value).Build());

    [Fact]
    public void EachKindHasItsOwnForm()
    {
        Assert.Equal("Shelf_g3_m2_l1", IDFactory.GetShelfId(ProductGroup.BACKERY, 2, 1));
        Assert.Equal("Checkout_m1_l2", IDFactory.GetStructureId(typeof(CheckoutEntity), 1, 2));
        Assert.Equal(
            ["Cart_m1_l1_s0", "Cart_m2_l1_s2", "Cart_m2_l1_s1"],
            [IDFactory.GetCartId(1, 1, true), IDFactory.GetCartId(2, 1, true), IDFactory.GetCartId(2, 1, false)]
        );
        Assert.Equal("Basket_m2_l1_t1_o2_0", IDFactory.GetShoppingCartId(2, 1, false, false, 0));
        Assert.Equal("Effect_cash_in", IDFactory.GetEffectId(EffectTag.CASH_IN));
        Assert.Equal(
            "Shelf_g1_m1_l1_p10",
            IDFactory.GetMultiPartId(new ShelfEntity { ID = "Shelf_g1_m1_l1", Parts = [new(0, 0), new(1, 0)] }, 1)
        );
        Assert.Equal(
            [typeof(DecorEntity), typeof(ActorEntity), typeof(ElementEntity)],
            [IDFactory.GetType("Decor_m1_3"), IDFactory.GetType("Staff_m2_male"), IDFactory.GetType("Billboard_m2_l1")]
        );
    }
}
