using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Somebody moves the furniture of a market, changes their mind, and finds everything again the next day.</summary>
public sealed class FloorJourney : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("varoland").FullName;
    Host host = null!;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Open()
    {
        host = Playing.Open(
            new()
            {
                DataFolder = folder,
                Seed = 1,
                Width = 960,
                Height = 540,
            }
        );
        host.Hand.Wait(1.5);
        host.SkipLessons();
    }

    void Close()
    {
        host.Quit();
        host.Frame();
        host.End();
    }

    Vector2 PixelOf(float x, float y)
    {
        var seen = host.Find<CameraController>()!.MainCamera.ToScreen(new(x + 0.5f, 0, y + 0.5f));
        return new(seen.X, seen.Y);
    }

    void Keep(string name)
    {
        if (Playing.Pictures is { } to)
            File.WriteAllBytes(Path.Combine(to, name + ".png"), host.ToPng());
    }

    [Fact]
    public void ThingsAnswerAlsoWhereTheyAreHigh()
    {
        Open();
        foreach (var group in new[] { ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.BACKERY, ProductGroup.FRUITS_AND_VEGETABLES })
        {
            var shelf = TheFloor.CreatShelf(TheLists.TryGetShelf(group, 1, 1)!, new(3, 3))!;
            shelf.FillUp(null, false);
            host.Hand.Wait(1);
            // It answers where it is drawn.
            host.ToPng();
            var picture = shelf.Parts[0].SpritesParent;
            foreach (float height in new[] { 0.25f, 0.5f, 0.75f })
            {
                var at = picture.ToWorld(new(0, shelf.Parts[0].Top * height, 0));
                host.Hand.Click(host.Hand.PixelOf(at));
                Assert.Same(shelf, Selector.GetInstance().Selection);
                host.Hand.Press(Key.Escape);
                host.Hand.Wait(1);
            }
            TheFloor.TryDeleteElement(shelf);
            host.Hand.Wait(0.5);
        }
        Close();
    }

    [Fact]
    public void WhatWasGivenAwayCantBeGivenAgain()
    {
        Open();
        var shelf = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        Selector.GetInstance().ChangeSelection(shelf, Grip.TOUCH, false);
        host.Hand.Wait(1);
        host.Hand.Click("Donate");
        host.Hand.Wait(0.8);
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.8);
        host.Keep("floor-donated");
        Assert.True(shelf.IsEmpty);
        Assert.True(TheUI!.Find<UIElementMenu>()!.IsActive);
        Assert.False(host.Hand.Sees("Donate"));
        Assert.True(host.Hand.Sees($"{shelf.GetFillUpValue(-1)}"));
        Close();
    }

    [Fact]
    public void TheTrolleyBayCatchesNoTapOnTheShelfBehindIt()
    {
        Open();
        host.GrowTo(2);
        host.SkipLessons();
        ThePeople.Controller.IsSpawnEnabled = false;
        ThePeople.Customers.ForEach(static c => c.Object.Active = false);
        var bay = TheFloor.CartStation!.GetCenter();
        var shelf = TheFloor.CreatShelf(
            TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 2, 1)!,
            new(MathF.Max(0, MathF.Floor(bay.X)), MathF.Max(0, MathF.Floor(bay.Z)))
        )!;
        host.Hand.Wait(1);
        host.ToPng();
        host.Hand.Click(host.Hand.PixelOf(shelf.Parts[0].SpritesParent.ToWorld(new(0, shelf.Parts[0].Top * 0.3f, 0))));
        Assert.Same(shelf, Selector.GetInstance().Selection);
        Close();
    }

    [Fact]
    public void FurnitureIsLiftedTurnedAndPutBackOrLeft()
    {
        Open();
        var shelf = TheFloor.CreatShelf(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!, new(1, 1))!;
        TheFloor.CreatShelf(TheLists.TryGetShelf(ProductGroup.DAIRY, 1, 1)!, new(5, 5));
        host.Hand.Wait(0.5);
        Keep("floor-1-open");

        host.Hand.Hold(shelf.Object, 0.7);
        Assert.True(shelf.IsInConstructionMode());
        host.Hand.Drag(PixelOf(1, 1), PixelOf(5, 2));
        Assert.Equal(new Vector3(5, 2, 0), shelf.Position);
        host.Hand.Click("turn");
        Assert.True(shelf.IsFlipped);
        Keep("floor-2-lifted");
        host.Hand.Drag(PixelOf(5, 2), PixelOf(3, 3));
        Assert.NotEqual(new Vector3(3, 3, 0), shelf.Position);
        host.Hand.Press(Key.Escape);
        Assert.Equal((new Vector3(1, 1, 0), false, false), (shelf.Position, shelf.IsFlipped, shelf.IsInConstructionMode()));

        host.Hand.Wait(0.5);
        host.Hand.Hold(shelf.Object, 0.7);
        host.Hand.Drag(PixelOf(1, 1), PixelOf(2, 5));
        host.Hand.Hold(shelf.Object, 0.7);
        Assert.True(shelf.IsInConstructionMode(), "a slow hand has not let go of it");
        host.Hand.Click(shelf);
        Assert.False(shelf.IsInConstructionMode());
        host.Hand.Wait(0.5);
        Keep("floor-3-left");
        Close();

        Open();
        Assert.Equal([new(2, 5, 0), new(5, 5, 0)], TheFloor.GetElements<Shelf>().Select(s => s.Position));
        Assert.Single(TheFloor.Checkouts);
        Close();
    }

    [Fact]
    public void TapsFillShelvesEmptyTillsAndCleanTheFloor()
    {
        Open();
        CashManager.DoTransaction(Currency.MONEY, 1000, false);
        var shelf = TheFloor.CreatShelf(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!, new(1, 1))!;
        TheFloor.Checkouts[0].Amount = 300;
        Assert.True(TheFloor.CreateRubbish(1, RubbishTag.PILE, new(5, 1)));
        host.Hand.Wait(0.5);
        Keep("floor-4-work");

        host.Hand.Click(shelf.Below<SpriteIndicator>()!);
        Assert.True(shelf.IsFull);
        int money = CashManager.GetValue(Currency.MONEY);
        host.Hand.Click(TheFloor.Checkouts[0].Below<SpriteIndicator>()!);
        Assert.Equal(money + 300, CashManager.GetValue(Currency.MONEY));
        host.Hand.Click(TheFloor.GetElements<Rubbish>()[0].Parts[0].Collider!);
        Assert.Equal(money + 450, CashManager.GetValue(Currency.MONEY));
        host.Hand.Wait(1.5);
        Assert.Empty(TheFloor.GetElements<Rubbish>());
        Keep("floor-5-done");

        TheDialogs.Cancel();
        host.ReadOn();
        var bench = host.Find("bench")!;
        host.Hand.Click(bench);
        Assert.Equal("Shake", bench.Get<Animator>()!.State);

        var owl = TheGame.Market!.Environment!.Owl!;
        Assert.True(owl.Spawn());
        TheUI!.CameraController!.CenterCamera(owl.Object.Position, pushZoom: false);
        host.Hand.Wait(1);
        host.Hand.Click(owl);
        // The box comes when it has hooted, and the game may end before.
        Assert.Single(TheAchievables.Owed);
        // It was about to leave anyway.
        owl.Disappear();
        host.Hand.Wait(2);
        Assert.False(owl.IsActive);
        Assert.NotEmpty(TheUI!.Find<UIDialogPresent>()!.Reward);
        host.ReadOn();
        Close();
    }

    [Fact]
    public void NobodyIsLeftWithNeitherGoodsNorMoney()
    {
        Open();
        ThePeople.Controller.IsSpawnEnabled = false;
        var shelf = TheFloor.CreatShelf(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!, new(1, 1))!;
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY) - 5, true);
        TheFloor.Checkouts[0].Amount = 20;
        host.Hand.Wait(0.5);
        host.Hand.Click(shelf.Below<SpriteIndicator>()!);
        Assert.True(shelf.IsEmpty, "There is money in the till.");

        TheFloor.Checkouts[0].Amount = 0;
        host.Hand.Click(shelf.Below<SpriteIndicator>()!);
        Assert.True(shelf.IsFull);
        Assert.Equal(5, CashManager.GetValue(Currency.MONEY));
        host.Hand.Wait(0.5);
        Keep("floor-6-help");
        Close();
    }
}
