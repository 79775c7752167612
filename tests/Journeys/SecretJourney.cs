using Varoland;

namespace Journeys;

/// <summary>What a market's name can hide.</summary>
public sealed class SecretJourney
{
    [Fact]
    public void ThreeTapsOnAMoodBringOldFriends()
    {
        var host = Playing.Begin(5);
        var (market, people) = (TheGame.Market!, ThePeople);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        people.Controller.IsSpawnEnabled = true;
        host.Hand.Until(() => people.Customers.Exists(static c => c.CurrentIntent == Intent.GRAB_PRODUCT), 60, "a customer");
        people.Controller.IsSpawnEnabled = false;
        market.Name = "bRINDLE";
        market.UI_ADAPTER.SetCustomerMenuVisibility(true, people.Customers[0]);
        host.Hand.Wait(1);
        var menu = market.UI_ADAPTER.CustomerMenu!;
        var bar = menu.Object.Find("Happiness")!.Below<Button>()!;
        for (int i = 0; i < 2; i++)
            host.Hand.Click(bar);
        Assert.True(menu.IsActive);
        int before = people.Customers.Count;
        host.Hand.Click(bar);
        host.Hand.Wait(5);
        host.Keep("secret");
        Assert.False(menu.IsActive);
        Assert.True(people.Customers.Count > before);
        host.End();
    }
}
