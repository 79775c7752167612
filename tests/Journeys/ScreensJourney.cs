using Varoland;

namespace Journeys;

/// <summary>Every dialog and menu of a grown market, opened by hand.</summary>
public sealed class ScreensJourney
{
    static T View<T>()
        where T : UIComponent => TheUI!.Find<T>()!;

    [Fact]
    public void TheMenuOfAShelfWithoutPackagesAsksForNoPictureOfThem()
    {
        var host = Playing.Begin(5);
        host.CloseDialogs();
        var shelf = Playing.PutUp(ProductGroup.DAIRY, 1, 4);
        host.ReadOn();
        host.Hand.Click(shelf);
        host.Hand.Wait(1);
        host.Keep("screens-0-dairy");
        Assert.True(View<UIElementMenu>().IsActive);
        Assert.DoesNotContain(host.Log.Lines, static l => l.Text.StartsWith("Picture not found"));
        host.End();
    }

    [Fact]
    public void AnUpgradeSaysWhatItBringsAndWhetherItCanBePaid()
    {
        var host = Playing.Begin(5);
        var shelf = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 4);
        host.ReadOn();
        int capacity = shelf.Capacity,
            better = TheLists.TryGetShelf(shelf.Type, 1, 2)!.Capacity;
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY), true);
        var poor = Ask();
        host.Keep("upgrade-1-poor");

        // It still answers, with what is missing.
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.6);
        host.Keep("upgrade-2-missing");
        Assert.Equal((1, true), (shelf.Level, TheDialogs.IsDialogShown()));
        host.CloseDialogs();

        CashManager.DoTransaction(Currency.MONEY, (int)shelf.UpgradePrice, false);
        var rich = Ask();
        host.Keep("upgrade-3-rich");
        Assert.Equal((Kit.ButtonStyle(Kit.Grey, poor.Radius), Kit.ButtonStyle(Kit.Green, rich.Radius)), (poor, rich));
        host.End();

        ShapeStyle Ask()
        {
            host.Hand.Click(shelf);
            host.Hand.Wait(1);
            host.Hand.Click(View<UIElementMenu>().AllBelow<UIActionWheel>()[1].Items[2]);
            host.Hand.Wait(0.6);
            var question = View<UIDialogDual>();
            Assert.Contains(question.AllBelow<Text>(), t =>
                t.Value.StartsWith($"Room for {better} instead of {capacity}.", StringComparison.Ordinal)
            );
            return question.Object.Find("YesButton")!.Get<Shape>()!.Style!;
        }
    }

    /// <summary>There is more on a ring than can be seen of it.</summary>
    [Fact]
    public void EveryProductOfAShelfIsFound()
    {
        var host = Playing.Begin(5);
        host.GrowTo(3);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        int count = shelf.Entity.GetProductCount(true);
        Assert.True(count > 3);
        host.Hand.Click(shelf);
        host.Hand.Wait(1);
        var menu = View<UIElementMenu>();
        host.Keep("ring-1-more");
        host.Hand.Click("More");
        host.Hand.Wait(1);
        Assert.Equal(2, menu.GetProductIndex());
        host.Keep("ring-2-turned");

        // The mouse's wheel turns it from anywhere on its side.
        host.Hand.Move(new(1180, 600));
        host.Hand.Wheel(2 - count);
        host.Hand.Wait(1);
        Assert.Equal(count, menu.GetProductIndex());
        host.Keep("ring-3-last");
        host.End();
    }

    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    [InlineData(2560, 1080, Language.DE)]
    public void QuestionsAreAskedAndAnswered(int width, int height, Language language)
    {
        var host = Playing.Begin(5, width, height);
        TheLanguage.SetLanguage(language);
        var floor = TheFloor;
        CashManager.DoTransaction(Currency.MONEY, 5000, false);
        host.CloseDialogs();
        var shelf = floor.CreatShelf(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!, new(1, 4))!;
        floor.CreatShelf(TheLists.TryGetShelf(ProductGroup.BACKERY, 1, 1)!, new(5, 5));
        shelf.FillUp(null, false);
        host.ReadOn();

        // Another product: the old goods are sold, not lost.
        host.Hand.Click(shelf);
        host.Hand.Wait(1);
        Keep("screens-1-shelf");
        var carrot = View<UIElementMenu>().AllBelow<UIProductWheelItem>()[1];
        host.Hand.Click(carrot);
        host.Hand.Wait(1);
        host.Hand.Click(carrot);
        host.Hand.Wait(0.6);
        Keep("screens-2-change");
        int money = CashManager.GetValue(Currency.MONEY);
        int stock = shelf.GetStockValue(),
            price = shelf.GetFillUpValue(2);
        host.Hand.Click("FirstButton");
        host.Hand.Wait(0.8);
        Assert.Equal((2, money + stock - price), (shelf.Product.Index, CashManager.GetValue(Currency.MONEY)));

        // An upgrade is paid once.
        host.Hand.Click(shelf);
        host.Hand.Wait(1);
        host.Hand.Click(View<UIElementMenu>().AllBelow<UIActionWheel>()[1].Items[2]);
        host.Hand.Wait(0.6);
        Keep("screens-3-upgrade");
        money = CashManager.GetValue(Currency.MONEY);
        float upgrade = shelf.UpgradePrice;
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.8);
        Assert.Equal((2, money - (int)upgrade), (shelf.Level, CashManager.GetValue(Currency.MONEY)));
        Assert.Equal(TheLists.TryGetShelf(shelf.ID)!.Capacity, shelf.Capacity);
        // The first better fruit stand is worth a trophy, which is told beside the game.
        Assert.False(TheDialogs.IsDialogShown());
        Assert.True(host.Hand.Sees(TheAchievables.GetTrophy(AchievableTag.TROPHY_UPGRADE_FRUITS_AND_VEGGIES, 0)!.GetTitle()));
        TheDialogs.CollectAll();
        host.Hand.Wait(0.5);

        host.ReadOn();
        host.Hand.Click("Button3");
        host.Hand.Wait(0.6);
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.4);
        Keep("screens-4-decor");
        host.Hand.Click("Toggle2");
        host.Hand.Wait(0.4);
        Keep("screens-5-boosters");
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Keep("screens-6-quit");
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);

        // Today's present goes into the wallet once. The quest of the day was told already.
        TheOptions.SetBool(Option.DAILY_QUEST_NOTICED, true);
        host.Hand.Click("Button1");
        host.Hand.Wait(0.6);
        Keep("screens-7-days");
        int[] before = [.. Enum.GetValues<Currency>().Select(static c => CashManager.GetValue(c))];
        host.Hand.Click(View<UIDialogDailyReward>().Below<Grid>()!.Object.Children[0]);
        host.Hand.Wait(0.8);
        Keep("screens-8-present");
        var won = host.Unwrap($"screens-8-opened-{width}")[0];
        Assert.Equal(before[Array.IndexOf(Enum.GetValues<Currency>(), won.Currency)] + won.Amount, CashManager.GetValue(won.Currency));

        // A trophy is no money; a quest pays, also when nobody presses.
        var rewards = TheDialogs;
        rewards.ShowRewardDialog(
            new AchievableEntity
            {
                Tag = AchievableTag.TROPHY_SELL_BANANAS,
                ResId = 1,
                SubTag = 0,
            }
        );
        host.Hand.Wait(1.5);
        Keep("screens-10-trophy");
        int coins = CashManager.GetValue(Currency.COINS);
        rewards.ShowRewardDialog(
            new QuestEntity
            {
                Tag = AchievableTag.QUEST_NEW_SHELF,
                ResId = 32,
                Currency = Currency.COINS,
                Reward = 5,
            }
        );
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.8);
        Keep("screens-11-quest");
        host.Hand.Wait(UIDialogReward.AUTO_DISMISS_SECONDS);
        Assert.Equal(coins + 5, CashManager.GetValue(Currency.COINS));
        rewards.CreateEarningsDialog([new(Currency.MONEY, 120)]);
        host.Hand.Wait(0.8);
        Keep("screens-9-earnings");
        host.Hand.Click("Ok");
        host.Hand.Wait(0.8);
        Assert.False(TheDialogs.IsDialogShown());
        Assert.False(TheGame.PassiveMode);
        host.End();

        void Keep(string name) => host.Keep($"{name}-{width}");
    }
}
