using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>The game borrows the view to show something, and gives it back.</summary>
public sealed class ViewJourney
{
    static CameraController Camera => TheUI!.CameraController!;

    /// <summary>Whatever the first finger was doing, a second one ends it in good order.</summary>
    [Fact]
    public void ButtonsAnswerAfterASecondFingerJoinedADrag()
    {
        var host = Playing.Begin(seed: 3);
        DragWithTwo(new(500, 300));
        host.Hand.Click("Button3");
        Assert.True(TheUI!.Find<UIInventoryMenu>() is { IsActive: true });
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);

        var shelf = Playing.PutUp(ProductGroup.DAIRY, 1, 1);
        host.Hand.Wait(1);
        host.Hand.Hold(shelf.Object, 0.8);
        host.Hand.Wait(1);
        DragWithTwo(host.Hand.PointOn(shelf.Object));
        Assert.True(TheUI.Find<UIConstructionMenu>()!.IsVisible);
        host.End();

        void DragWithTwo(Vector2 first)
        {
            var second = new Vector2(900, 500);
            Send(new WindowEvent.TouchDown(1, first), new WindowEvent.TouchMoved(1, first + new Vector2(60, 0)));
            Send(new WindowEvent.TouchDown(2, second), new WindowEvent.TouchMoved(2, second + new Vector2(60, 0)));
            Send(new WindowEvent.TouchUp(1, first), new WindowEvent.TouchUp(2, second));
        }

        void Send(params ReadOnlySpan<WindowEvent> what)
        {
            foreach (var e in what)
            {
                host.Receive(e);
                host.Hand.Wait(0.1);
            }
        }
    }

    [Fact]
    public void TheViewReturnsToWhereThePlayerHadIt()
    {
        var faults = new List<string>();
        var host = Playing.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
            }
        );
        // What a customer may drop isn't explained: that would take the view once more.
        TheHelp.SetActive(HelpTag.MARKET_4, false, false);
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        host.Hand.Wait(2);
        host.CloseDialogs();
        host.Hand.Move(new(900, 420));
        host.Hand.Wheel(2);
        host.Hand.Wait(2);
        var own = View();

        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Hand.Click(TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!);
        host.Hand.Wait(2);
        host.Keep("view-1-building");
        Assert.True(Distance(own, View()) > 0.5f);
        host.Hand.Click("check");
        host.Hand.Wait(1.5);
        host.Hand.Click(TheUI!.Find<UIElementMenu>()!.Below<UIProductWheelItem>()!);

        // The first customer comes from far away: the view waits for her.
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 5, "the reward");
        host.ReadOn();
        var customer = ThePeople.Customers[0];
        Returned("building and the quest");
        host.Hand.Until(() => Camera.FocusedObject == customer, 60, "her arrival");
        host.Hand.Wait(2);
        host.Keep("view-2-arrival");
        // She is to be tapped, however long that takes.
        host.Hand.Wait(6);
        Assert.Same(customer, Camera.FocusedObject);
        host.Hand.Click(customer.Object);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 3, "Pemby");
        var place = customer.Position;
        for (int second = 0; second < 6; second++)
        {
            host.Hand.Wait(1);
            host.Keep("view-3-menu-" + second);
            var seen = Camera.MainCamera.ToScreen(customer.Object.Position);
            if (seen is not { X: > 480 and < 800, Y: > 240 and < 600 })
                faults.Add($"She is at {seen} after {second + 1} seconds");
        }
        if (Vector2.Distance(place, customer.Position) < 1)
            faults.Add("She stood still");
        host.Listen();
        host.Hand.Press(Key.Escape);
        host.Listen();
        Returned("her menu");

        // Who moves the view while it is borrowed keeps it.
        host.ReadOn();
        Camera.Show(TheFloor.Checkouts[0], CameraController.ZoomHalf);
        host.Hand.Wait(1);
        host.Hand.Drag(new Vector2(900, 500), new Vector2(700, 450), 0.4);
        host.Hand.Wait(1);
        Assert.True(Distance(own, View()) > 0.5f);
        own = View();
        host.Hand.Wait(6);
        Returned("a look that the player ended");
        Assert.Equal([], faults);
        host.End();

        void Returned(string from)
        {
            host.Hand.Wait(2);
            host.Keep("view-after " + from);
            if (Distance(own, View()) > 0.1f)
                faults.Add($"{own} became {View()} after {from}");
        }
        (Vector3 Place, float Zoom) View() => (Camera.MainCamera.ToRay(new(640, 360)).OnGround(), Camera.Zoom);
        static float Distance((Vector3 Place, float Zoom) a, (Vector3 Place, float Zoom) b) =>
            Vector3.Distance(a.Place, b.Place) + MathF.Abs(a.Zoom - b.Zoom);
    }
}
