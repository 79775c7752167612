using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Every special event, played by hand.</summary>
public sealed class EventsJourney
{
    static SpecialEventManager Events => SpecialEventManager.GetInstance();

    static Host Begin(int seed, int level, int customers = 8, string? folder = null)
    {
        var host = Playing.Begin(seed, folder: folder);
        host.GrowTo(level);
        CheatManager.GetInstance().CreateDemoMarkt();
        host.Hand.Wait(2);
        for (int i = 0; i < customers; i++)
            ThePeople.Controller.SpawnCustomer(1, true);
        host.Hand.Wait(3);
        host.CloseDialogs();
        return host;
    }

    static SpecialEvent Join(Host host, SpecialEventTag tag, string picture)
    {
        Assert.True(Events.StartEvent(tag));
        host.Hand.Wait(1);
        host.Keep($"event-{picture}-1-offer");
        host.Hand.Click("Start");
        host.Hand.Wait(0.5);
        Assert.True(Events.CurrentEvent!.IsRunning);
        return Events.CurrentEvent;
    }

    /// <summary>Taps something on the floor as a player would, wherever it is now.</summary>
    static void Tap(Host host, Vector3 place)
    {
        var camera = TheUI!.CameraController!.MainCamera;
        var at = camera.ToScreen(place);
        host.Hand.Click(new Vector2(at.X, at.Y));
    }

    /// <summary>Taps the sign over somebody who rests where it can be seen.</summary>
    static void TapSign<T>(Host host)
        where T : Intruder
    {
        // Whoever taps a moment too late has opened the shelf behind, or a customer's page.
        if (TheUI is { } ui && (ui.Find<UIElementMenu>() is { IsActive: true } || ui.Find<UICustomerMenu>() is { IsActive: true }))
            host.Hand.Press(Key.Escape);
        foreach (var resting in ThePeople.Actors.OfType<T>().Where(static i => i.IsIndicatorActive && !i.FoundExit))
            if (resting.Below<SpriteIndicator>() is { } sign && host.Hand.CanPress(sign.Object))
            {
                host.Hand.Click(sign);
                return;
            }
    }

    static void Win(Host host, string picture)
    {
        Assert.Null(Events.CurrentEvent);
        host.Hand.Wait(1.2);
        host.Keep($"event-{picture}-9-won");
        host.CloseDialogs();
    }

    [Fact]
    public void PugsTrotHomeWhenTheyAreTapped()
    {
        var host = Begin(3, 2);
        var hunt = Join(host, SpecialEventTag.PUG_HUNT, "pugs");
        Pug? resting = null;
        host.Hand.Until(
            () => (resting = ThePeople.Actors.OfType<Pug>().FirstOrDefault(static p => p.IsIndicatorActive)) != null,
            25,
            "a pug that lies down"
        );
        TheUI!.CameraController!.CenterCamera(resting!.Object.Position, 3);
        host.Hand.Wait(0.8);
        host.Keep("event-pugs-2-resting");
        TheUI!.CameraController!.PopZoom();
        host.Hand.Wait(0.8);
        for (int second = 0; second < 85 && hunt.IsRunning; second++)
        {
            TapSign<Pug>(host);
            host.Hand.Wait(0.5);
            if (second == 20)
                host.Keep("event-pugs-3-later");
        }
        Assert.True(hunt.IsSuccessful, $"{hunt.Progress}/{hunt.Count}");
        Win(host, "pugs");
        host.End();
    }

    [Fact]
    public void ATapRightBesideAPugMeansThePug()
    {
        var host = Begin(3, 2);
        Join(host, SpecialEventTag.PUG_HUNT, "pugs");
        Pug? resting = null;
        host.Hand.Until(
            () => (resting = ThePeople.Actors.OfType<Pug>().FirstOrDefault(static p => p.IsOffered)) != null,
            25,
            "a resting pug"
        );
        var shelf = TheFloor.GetElements<Shelf>()[0];
        foreach (var (beside, isMeant) in new[] { (30, true), (300, false) })
        {
            host.Hand.Move(host.Hand.PixelOf(resting!.Object.Position) + new Vector2(beside, 0));
            Selector.GetInstance().ChangeSelection(shelf, Grip.TOUCH, false);
            Assert.Equal((!isMeant, false), (Selector.GetInstance().IsSelected(shelf), resting.IsOffered));
        }
        host.End();
    }

    [Fact]
    public void LiftedShelvesShowTheirTreasures()
    {
        // A long queue would hide a shelf until somebody cashes up.
        var host = Begin(5, 2, customers: 3);
        var hunt = Join(host, SpecialEventTag.TREASURE_HUNT, "treasure");
        int money = CashManager.GetValue(Currency.MONEY);
        for (int found = 0; hunt.IsRunning; found++)
        {
            // A trophy may have been won by the way.
            if (TheDialogs.IsDialogShown())
            {
                host.Keep("event-treasure-4-trophy" + found);
                host.ReadOn();
            }
            // Signs over empty shelves would hide others.
            foreach (var empty in TheFloor.GetElements<Shelf>())
                empty.FillUp(null, false);
            var shelf = TheFloor.GetElements<Shelf>().Find(static s => s.LiftingSize == TreasureHunt.LIFTING_SIZE_TREASURE)!;
            // Somebody may step in front of it meanwhile.
            for (int attempt = 0; attempt < 5 && shelf.Below<Treasure>() == null; attempt++)
            {
                host.Hand.Until(() => host.Hand.CanReach(shelf.Object));
                host.Hand.Hold(shelf.Object, 0.8);
                host.Hand.Wait(1.5);
            }
            host.Keep("event-treasure-2-lifted" + found);
            Assert.False(host.Find<UIConstructionMenu>()!.IsVisible);
            host.Hand.Click(shelf.Below<Treasure>()!);
            Assert.Equal(found + 1, hunt.Progress);
            Assert.False(shelf.IsInConstructionMode());
            Assert.True(shelf is { Clickable: true, Movable: true, LiftingSize: Element.LIFTING_SIZE_DEFAULT });
            host.Hand.Wait(1);
            host.Keep("event-treasure-3-found" + found);
            host.Hand.Wait(3);
        }
        Assert.True(hunt.IsSuccessful);
        Win(host, "treasure");
        Assert.Equal(
            money + hunt.GetReward().Where(static q => q.Currency == Currency.MONEY).Sum(static q => q.Amount),
            CashManager.GetValue(Currency.MONEY)
        );
        host.End();
    }

    [Fact]
    public void WhoCleansUpAfterTheRainGetsAPresent()
    {
        var host = Begin(6, 2, customers: 14);
        var day = Join(host, SpecialEventTag.CLEANING_DAY, "rain");
        host.Hand.Wait(3);
        host.Keep("event-rain-2-running");
        for (int second = 0; day.IsRunning && second < 90; second++)
        {
            if (second == 12)
                host.Keep("event-rain-2-running");
            if (TheFloor.GetElements<Rubbish>().Find(static r => r.Clickable) is { } dirt && second > 12)
                Tap(host, dirt.GetCenter());
            host.Hand.Wait(0.9);
        }
        Assert.True(day.IsSuccessful, $"{day.Progress}/{day.Count}");
        Win(host, "rain");
        host.End();
    }

    [Fact]
    public void TheWindowIsWipedClean()
    {
        var host = Begin(7, 3);
        foreach (int look in new[] { 0, 1, 2 })
        {
            do Events.CancelEvent();
            while (
                !Events.StartEvent(SpecialEventTag.SCREEN_POLLUTION)
                || ((ScreenPollution)Events.CurrentEvent!).Type != (ScreenPollutionMode)look
            );
            host.Hand.Until(() => host.Hand.Sees("Join in"));
            host.Hand.Wait(0.5);
            host.Hand.Click("Start");
            var wiping = Events.CurrentEvent!;
            host.Hand.Wait(1);
            host.Keep($"event-wipe-{look}-1");
            // Between two frames the hand passes much of a row, but one swipe takes no more than four.
            var pieces = host.Find<UIScreenPollution>()!.AllBelow<UIPollutionObject>().ConvertAll(static p => (Piece: p, p.Position));
            host.Hand.Drag(new Vector2(240, 270), new Vector2(1040, 270), 0.05);
            host.Hand.Wait(2.5);
            Assert.Equal(4, pieces.Count(static p => p.Piece.IsDestroyed || p.Piece.Position != p.Position));
            // A swipe may begin anywhere, also on the clock.
            var clock = host.Hand.PointOn(host.Find<UISpecialEventBar>()!.Object);
            var beside = host.Find<UIScreenPollution>()!
                .AllBelow<UIPollutionObject>()
                .MinBy(p => Vector2.Distance(host.Canvases.ToPixel(p.Object, default), clock))!;
            host.Hand.Drag(clock, host.Canvases.ToPixel(beside.Object, default), 0.2);
            host.Hand.Wait(2.5);
            Assert.True(beside.IsDestroyed);
            for (int swipe = 0; wiping.IsRunning && swipe < 60; swipe++)
            {
                if (host.Find<UIScreenPollution>()?.Below<UIPollutionObject>() is { } piece)
                {
                    var at = host.Canvases.ToPixel(piece.Object, default);
                    host.Hand.Drag(at, at + new Vector2(at.X < 640 ? -90 : 90, at.Y < 360 ? -30 : 30), 0.2);
                }
                host.Hand.Wait(0.3);
                if (swipe == 6)
                    host.Keep($"event-wipe-{look}-2");
            }
            Assert.True(wiping.IsSuccessful);
            Win(host, $"wipe-{look}");
            host.Hand.Wait(3);
        }
        host.End();
    }

    [Fact]
    public void TheTombolaWaitsForSomebodyWhoCanWin()
    {
        var host = Begin(9, 2);
        var draw = (Tombola)Join(host, SpecialEventTag.TOMBOLA, "tombola");
        var ticket = host.Find<UITombolaTicket>(inactive: true)!;
        Customer[] crowd = [.. ThePeople.Customers];
        draw.OnSpinCompletedEvent();
        Assert.True(ticket.Object.IsActiveInHierarchy);
        foreach (var customer in crowd)
            customer.Object.Active = false;
        draw.OnSpinCompletedEvent();
        Assert.False(ticket.Object.IsActiveInHierarchy);
        foreach (var customer in crowd)
            customer.Object.Active = true;
        host.Hand.Wait(Tombola.NEXT_WINNER_DELAY_SECONDS + 0.5);
        Assert.True(ticket.Object.IsActiveInHierarchy);

        // A tap right beside somebody is meant for them, whatever stands there.
        var winner = ThePeople.Customers.Find(c =>
            c.Name.Equals(ticket.Object.Find("Name")!.Get<Text>()!.Value, StringComparison.OrdinalIgnoreCase)
        )!;
        foreach (var customer in crowd)
            customer.Object.Active = customer == winner;
        var seen = TheUI!.CameraController!.MainCamera!.ToScreen(winner.Object.Position + new Vector3(0, 0.5f, 0));
        host.Hand.Move(new(seen.X + 5, seen.Y));
        Selector.GetInstance().ChangeSelection(TheFloor.Checkouts[0], Grip.TOUCH, false);
        host.Hand.Wait(0.5);
        Assert.Equal((false, false), (ticket.Object.IsActiveInHierarchy, TheUI!.Find<UIElementMenu>() is { IsActive: true }));
        host.End();
    }

    [Fact]
    public void WinnersOfTheTombolaAreFoundByTheirTickets()
    {
        var host = Begin(8, 2, customers: 12);
        var draw = Join(host, SpecialEventTag.TOMBOLA, "tombola");
        host.Keep("event-tombola-2-wheel");
        while (draw.IsRunning)
        {
            host.Hand.Click("Label");
            host.Hand.Wait(3);
            host.Keep("event-tombola-3-spinning");
            var ticket = host.Find<UITombolaTicket>(inactive: true)!;
            host.Hand.Wait(8);
            host.Keep("event-tombola-4-ticket");
            Assert.True(ticket.Object.IsActiveInHierarchy);
            string name = ticket.Object.Find("Name")!.Get<Text>()!.Value;
            int progress = draw.Progress;
            var others = ThePeople.Customers.FindAll(c =>
                !c.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && host.Hand.CanPress(c.Object)
            );
            if (progress == 0)
                host.Hand.Click(others[0]);
            host.Hand.Wait(0.5);
            Assert.Equal(progress, draw.Progress);
            Assert.False(TheUI!.Find<UICustomerMenu>()!.IsActive);
            host.Hand.Until(
                () =>
                {
                    var winner = ThePeople.Customers.Find(c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase))!;
                    if (!host.Hand.CanPress(winner.Object))
                        return false;
                    host.Hand.Click(winner);
                    return !ticket.Object.IsActiveInHierarchy;
                },
                30
            );
            host.Hand.Wait(1);
            host.Keep("event-tombola-5-found");
            host.Hand.Wait(3);
        }
        Assert.True(draw.IsSuccessful);
        Win(host, "tombola");
        host.End();
    }

    [Fact]
    public void ClownsLeaveWhenTheyAreTappedAtTheShelves()
    {
        // Whether a tapped clown goes is a matter of luck; with this seed the last one doesn't stay until the end.
        var host = Begin(12, 2);
        var show = Join(host, SpecialEventTag.CARNEVAL, "clowns");
        Clown? playing = null;
        host.Hand.Until(
            () => (playing = ThePeople.Actors.OfType<Clown>().FirstOrDefault(static c => c.IsIndicatorActive)) != null,
            40,
            "a clown at a shelf"
        );
        TheUI!.CameraController!.CenterCamera(playing!.Object.Position, 3);
        host.Hand.Wait(2.2);
        host.Keep("event-clowns-2-gag");
        TheUI!.CameraController!.PopZoom();
        host.Hand.Wait(0.8);
        for (int second = 0; second < 190 && show.IsRunning; second++)
        {
            TapSign<Clown>(host);
            if (second is 5 or 10 or 15 or 20)
                host.Keep($"event-clowns-3-{second}");
            host.Hand.Wait(1);
        }
        Assert.True(show.IsSuccessful, $"{show.Progress}/{show.Count}");
        Win(host, "clowns");
        host.End();
    }

    [Fact]
    public void WhoeverWonGetsThePresentEvenIfTheWindowCloses()
    {
        using var folders = new Folders();
        string folder = folders.New();
        var host = Begin(11, 2, folder: folder);
        var show = Join(host, SpecialEventTag.CARNEVAL, "closing");
        // The market can't be left for the scanner meanwhile.
        host.Hand.Click("Button4");
        host.Hand.Wait(0.8);
        host.Hand.Click("Scan");
        host.Hand.Wait(0.5);
        Assert.True(host.Hand.Sees("One thing at a time"));
        host.Keep("event-closing-2-scan");
        host.CloseDialogs();
        host.Hand.Click("Close");
        show.OnEnd(true);
        host.Hand.Until(() => host.Hand.Sees("Collect"));
        int before = Wealth();
        host.End();

        host = Game.Open(new() { Seed = 12, DataFolder = folder });
        host.Frame();
        Assert.True(Wealth() > before);
        host.End();

        static int Wealth() => Enum.GetValues<Currency>().Sum(CashManager.GetValue);
    }

    [Theory, InlineData(SpecialEventTag.RUSH_HOUR, "rush"), InlineData(SpecialEventTag.SHOPPING_SPREE, "spree")]
    public void HappyPurchasesWin(SpecialEventTag tag, string picture)
    {
        var host = Begin(10, 2, customers: 2);
        var crowd = Join(host, tag, picture);
        host.Hand.Click("EventBar");
        host.Hand.Wait(1);
        host.Keep($"event-{picture}-2-asked");
        host.Hand.Click("Positive");
        ThePeople.Controller.IsSpawnEnabled = true;
        ThePeople.Controller.SpawnStaff(4);
        Intent[] jobs = [Intent.CASH_UP, Intent.FILL_UP, Intent.CLEAN_UP, Intent.FILL_UP];
        foreach (var (staff, job) in ThePeople.Staff.Zip(jobs))
            staff.JobConstraint = job;
        host.Hand.Wait(60);
        host.Keep($"event-{picture}-3-running");
        for (int second = 0; second < 400 && crowd.IsRunning; second++)
        {
            host.Hand.Wait(1);
            foreach (var till in TheFloor.Checkouts)
                if (till.Saturation > 0.3f)
                    till.CashUp();
            foreach (var shelf in TheFloor.GetElements<Shelf>())
                shelf.Health = shelf.Saturation = 1;
        }
        host.Keep($"event-{picture}-4-end");
        Assert.True(crowd.Progress > 0, $"{crowd.Progress}/{crowd.Count}");
        host.End();
    }
}
