namespace Varoland.Tests;

public sealed class WishTests : OpenMarket
{
    public WishTests() => LetPeopleIn();

    /// <summary>One of them is the first customer of all, who mustn't leave cross.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhoComesDuringTheFirstLessonFindsWhatThePlayerChose(int product)
    {
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_CUSTOMER);
        var shelf = Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        shelf.ChangeProduct(product, false, false);
        var customers = Enumerable.Range(0, 9).SelectMany(static _ => ThePeople.Controller.SpawnCustomer(1, true)!).ToList();
        host.Run(1.5);
        Assert.All(customers, c => Assert.NotNull(c.ShoppingList!.GetItem(shelf.Type, product)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void NobodyMissesWhatABetterSupplierBringsBeforeSomeOfItIsSold(int step)
    {
        Open(DemoMarket.Create(2));
        Assert.True(TheFloor.Supplier!.Level > 2);
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            if (StepOf(shelf.Product.Product) > step)
                TheFloor.TryDeleteElement(shelf);
        var controller = ThePeople.Controller;
        var wishes = new HashSet<int>();
        for (int crowd = 0; crowd < 6; crowd++)
        {
            var customers = Enum.GetValues<CustomerGroup>().SelectMany(g => controller.SpawnCustomer(g, 8, false) ?? []).ToList();
            host.Run(1);
            wishes.UnionWith(customers.SelectMany(static c => c.ShoppingList?.Items ?? []).Select(static i => StepOf(i.Product)));
            customers.ForEach(ThePeople.RemoveCustomer);
        }
        Assert.Equal(step, wishes.Max());

        static int StepOf(Product p) =>
            ProductGroupExtensions.GetMarketLevel(p.m_Type, p.m_Index) < 2
                ? 0
                : ProductGroupExtensions.GetSupplierLevel(p.m_Type, p.m_Index);
    }
}
