using Varoland;

namespace Journeys;

/// <summary>The player goes shopping with a customer.</summary>
public sealed class HelpingJourney
{
    [Fact]
    public void AListIsPinnedAndFilledByTapsOnShelves()
    {
        var host = Playing.Begin(2);
        host.GrowTo(3);
        // The quest of the day is done, so that it can't be celebrated in between.
        if (TheAchievables is { DailyQuest: { IsPending: true } quest } achievables)
            achievables.Increment(quest.Tag, quest.Remaining, subTag: quest.SubTag);
        host.Hand.Wait(2.5);
        host.CloseDialogs();
        // It takes a while to walk there.
        TheFloor.GetElements<Shelf>().ForEach(static s => TheFloor.TryDeleteElement(s));
        var shelf = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, (int)TheFloor.Map.Size.X - 3, (int)TheFloor.Map.Size.Y - 3);
        Customer? customer = null;
        host.Hand.Until(
            () =>
            {
                // However many have come already, there is something left, and room for others.
                shelf.FillUp(null, false);
                ThePeople.Customers.FindAll(static c => c.CurrentIntent == Intent.CHECKOUT).ForEach(ThePeople.RemoveCustomer);
                if (ThePeople.Customers.Count < 8)
                    ThePeople.Controller.SpawnCustomer(1, false);
                customer = ThePeople.Customers.Find(c =>
                    // Who stands before it may have taken it before the list is pinned.
                    c.IsWorkingOnShoppingList
                    && c.Position.Y > 1
                    && Vector2.Distance(c.Position, shelf.Entity.Position) > 5
                    && c.ShoppingList!.IsDemanded(shelf.Type, shelf.Product.Index)
                );
                return customer != null;
            },
            120,
            "somebody who wants what is there"
        );

        // Nobody else stands before them.
        ThePeople.Customers.FindAll(c => c != customer).ForEach(ThePeople.RemoveCustomer);
        host.Hand.Click(customer!);
        host.Hand.Wait(1);
        host.Keep("helping-1-menu");
        host.Hand.Click("Pin");
        host.Hand.Wait(1.5);
        var pinned = TheUI!.Find<UIMarketMain>()!.StickyShoppingList;
        Assert.Same(customer, pinned.GetCustomer());
        Assert.Equal(IndicatorTag.ADD_TO_CART, shelf.IndicatorTag);
        host.Keep("helping-2-pinned");

        // News in between interrupt nobody.
        TheDialogs.CreatePembyDialog("Hello", "Come in!", "Yes");
        host.Hand.Wait(1);
        Assert.False(pinned.IsActive);
        host.CloseDialogs();
        host.Hand.Wait(1);
        Assert.Equal((customer, true), (pinned.GetCustomer(), pinned.IsActive));
        Assert.Equal(IndicatorTag.ADD_TO_CART, shelf.IndicatorTag);

        int wanted = customer!.ShoppingList!.GetDemandRemaining(shelf.Type, shelf.Product.Index),
            had = customer.Amount;
        // It may have been behind the list.
        TheUI!.CameraController!.CenterCamera(shelf, CameraController.ZoomHalf, pushZoom: false);
        host.Hand.Wait(1);
        host.Hand.Click(shelf.Below<SpriteIndicator>()!);
        Assert.Equal(had + wanted, customer.Amount);
        host.Hand.Wait(0.3);
        host.Keep("helping-3-given");
        // What no shelf has, somebody else brings.
        foreach (var item in customer.ShoppingList.Items)
            customer.UpdateShoppingList(item, item.DemandRemaining);
        int score = CashManager.GetValue(Currency.SCORE);
        host.Hand.Until(() => pinned.GetCustomer() == null, 3, "the end of the list");
        host.Hand.Wait(1);
        Assert.False(pinned.IsActive);
        Assert.Equal(score + 3, CashManager.GetValue(Currency.SCORE));
        host.Keep("helping-4-thanks");
        host.End();
    }

    [Fact]
    public void OnlyWhoeverWantsWhatThereIsCanBeHelped()
    {
        var host = Playing.Begin(2);
        host.GrowTo(3);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        shelf.FillUp(null, false);
        host.Hand.Until(
            () =>
            {
                if (ThePeople.Customers.Count < 3)
                    ThePeople.Controller.SpawnCustomer(1, true);
                return ThePeople.Customers.Exists(AssistanceDuty.CanHelp);
            },
            120,
            "somebody who wants what is there"
        );
        Selector.GetInstance().ChangeSelection(ThePeople.Customers.Find(AssistanceDuty.CanHelp), 0, false);
        host.Hand.Wait(0.5);
        var menu = TheUI!.Find<UICustomerMenu>()!;
        Assert.True(menu.HasShoppingAssistanceOption);
        shelf.Amount = 0;
        host.Hand.Wait(1.5);
        Assert.False(menu.HasShoppingAssistanceOption);
        host.Keep("helping-9-sold-out");
        host.End();
    }

    [Fact]
    public void ItsLessonShowsSomebodyWhoCanBeHelped()
    {
        var host = Playing.Begin(3);
        foreach (int x in new[] { 1, 3, 5 })
            Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, x, 5);
        TheFloor.GetElements<Shelf>().ForEach(static s => s.FillUp(null, false));
        Playing.ExplainAgain();
        // Customers are known already.
        foreach (var known in new[] { HelpTag.CUSTOMER_2, HelpTag.MARKET_3 })
            TheHelp.SetActive(known, false, false);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST);
        foreach (var past in new[] { AchievableTag.TUTORIAL_QUEST_CASH_UP, AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE })
            TheAchievables.GetTutorial(past)!.Value = 1;
        TheAchievables.NextQuest();
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 40, "the lesson");
        Assert.NotNull(AssistanceDuty.FindInNeed());
        host.Hand.Wait(1);
        host.Hand.Click("Collect");
        host.Hand.Wait(1.5);
        host.Keep("helping-5-star");
        var customer = Assert.Single(ThePeople.Customers, static c => c.IndicatorTag == IndicatorTag.NEW);
        host.Hand.Click(customer.Below<SpriteIndicator>()!);
        host.Hand.Wait(1.2);
        Assert.Equal(HelpTag.SHOPPING_ASSITS_1, TheDialogs.GetDialog<UIDialogHelp>(DialogManager.DIALOG_TYPE_HELP)?.Tag);
        host.Keep("helping-6-told");
        // A slow reader finds them still there, and does at once what the bubble says.
        host.Hand.Wait(20);
        host.Hand.Click(TheUI!.Find<UICustomerMenu>()!.Object.Find("Pin")!.Rect!.World.Center);
        host.Hand.Wait(1.5);
        Assert.Same(customer, TheUI!.Find<UIMarketMain>()!.StickyShoppingList.GetCustomer());
        Assert.DoesNotContain(ThePeople.Customers, static c => c.IndicatorTag == IndicatorTag.NEW);
        host.Keep("helping-7-pinned");
        // They have waited until all was explained.
        Assert.Equal([HelpTag.SHOPPING_ASSITS_2], host.Listen());
        host.Hand.Wait(5);
        host.Keep("helping-8-signs");
        var wanted = TheFloor.GetElements<Shelf>().Find(static s => s.IndicatorTag == IndicatorTag.ADD_TO_CART)!;
        float had = customer.Amount;
        host.Hand.Click(wanted.Below<SpriteIndicator>()!);
        Assert.True(customer.Amount > had);
        host.Hand.Until(() => customer.IsDoneShopping, 90, "the end of the visit");
        host.End();
    }
}
