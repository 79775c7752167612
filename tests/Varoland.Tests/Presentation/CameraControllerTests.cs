/*
 * Drives the camera by pointer, wheel, fingers, keys and direct calls, and checks which point of
 * the ground the screen then shows. The constructor loads a level 1 market of 7 by 7 and lets
 * three seconds pass, so each test starts from a resting view at the widest zoom. The camera moves
 * over time: tests change something, run the host until it has settled, and only then compare.
 * Places are measured by sending a ray through a pixel to the ground, with (640, 360) as the
 * middle of the screen.
 */
namespace Varoland.Tests;

public sealed class CameraControllerTests : SmallHost
{
    sealed class Ground : InputEventBehaviour;

    readonly CameraController camera;
    readonly Ground ground = new();

    public CameraControllerTests()
    {
        camera = CameraRig.Build().Get<CameraController>()!;
        Make("Thing", ground);
        host.Frame();
        camera.OnMarketLoaded(1, new(7, 7), new(0, 0));
        host.Run(3);
    }

    Vector3 Middle => camera.MainCamera.ToRay(new(640, 360)).OnGround();

    Vector3 Under(Vector2 pixel) => camera.MainCamera.ToRay(pixel).OnGround();

    static void Near(Vector3 expected, Vector3 actual, float by = 0.05f) =>
        Assert.True(Vector3.Distance(expected, actual) < by, $"{actual} is not near {expected}");

    [Fact]
    public void AMarketOpensInItsMiddleAndWide()
    {
        Near(new(3.5f, 0, 3.5f), Middle);
        Assert.Equal(7, camera.Zoom, 0.01f);
    }

    [Theory]
    [InlineData(1, 7, 4.5f, 3.25f)]
    [InlineData(5, 9, 5.5f, 3.75f)]
    public void TheWidestViewGrowsWithTheMarket(int level, float widest, float half, float focus)
    {
        camera.OnMarketLoaded(level, new(7, 7), default);
        Assert.Equal((widest, half, focus), (CameraController.ZoomMinimum, CameraController.ZoomHalf, CameraController.ZoomFocus));
    }

    [Fact]
    public void TheGroundStaysUnderThePointerWhileDragged()
    {
        camera.Zoom = 3;
        host.Run(2);
        var from = new Vector2(640, 360);
        var grabbed = Under(from);
        host.Hand.Move(from);
        host.Hand.Down();
        host.Hand.Move(from + new Vector2(90, 60), 0.3);
        // The hand rests for a second before it lets go, so the view has no speed left to glide on
        // with and the second check can expect the same ground.
        host.Run(1);
        Near(grabbed, Under(host.Hand.Position));
        host.Hand.Up();
        host.Run(1);
        Near(grabbed, Under(host.Hand.Position));
    }

    [Fact]
    public void TheViewIsLetGoAlsoWhenWhoeverWasTouchedHasLeft()
    {
        camera.Zoom = 3;
        var guest = new Ground();
        // The box lies on the ground in the middle of the market, right under the pixel that is
        // pressed, so the guest is touched and hands its events on to the camera.
        Make("Guest", guest, new BoxCollider { Center = new(3.5f, 0, 3.5f), Size = new(2, 0.2f, 2) });
        guest.AddInputEventHandler(camera);
        host.Run(2);
        host.Hand.Move(new(640, 360));
        host.Hand.Down();
        host.Hand.Move(new(700, 360), 0.2);
        // The guest goes while the button is down, yet the release must still reach the camera.
        // Otherwise the later move to (900, 500) would drag the view along.
        guest.Object.Active = false;
        host.Hand.Up();
        host.Run(1);
        var released = Middle;
        host.Hand.Move(new(900, 500), 0.2);
        host.Run(1);
        Near(released, Middle);
    }

    [Fact]
    public void AThrownViewGlidesOn()
    {
        camera.Zoom = 2;
        host.Run(2);
        // 60 pixels in a tenth of a second and no rest before the release leave the view with
        // speed.
        host.Hand.Drag(new Vector2(640, 360), new Vector2(700, 360), 0.1);
        var released = Middle;
        host.Run(1);
        Assert.True(Vector3.Distance(released, Middle) > 0.2f);
    }

    [Fact]
    public void TheWheelZoomsToWhatThePointerIsOver()
    {
        host.Hand.Move(new(800, 300));
        var seen = Under(new(800, 300));
        host.Hand.Wheel(1);
        host.Hand.Wheel(1);
        host.Run(2);
        // Each notch takes 0.84, whatever the zoom is: 7 - 1.68 = 5.32.
        Assert.Equal(7 - 2 * 0.84f, camera.Zoom, 0.01f);
        Near(seen, Under(new(800, 300)), 0.1f);
        // Four notches back would lead to 5.32 + 3.36 = 8.68, but the widest view of this market
        // ends it at 7.
        host.Hand.Wheel(-4);
        host.Run(2);
        Assert.Equal(7, camera.Zoom, 0.01f);
    }

    [Fact]
    public void FingersZoomByTheirDistance()
    {
        // The fingers end 200 pixels further apart and the zoom goes from 7 to 5, thus by one for
        // every 100 pixels and not by the ratio of the distances.
        host.Hand.Pinch(new(640, 360), 100, 300);
        host.Run(2);
        Assert.Equal(5, camera.Zoom, 0.05f);
    }

    [Fact]
    public void TheViewStopsAtTheMarketsEdgeOnItsWayFromTheMiddle()
    {
        // Only X leaves the market. Z must stay at 3.5, and X stops at about 3.5 + 4.24 = 7.74.
        camera.CenterCamera(new Vector3(100, 0, 3.5f));
        host.Run(3);
        var stopped = Middle;
        Assert.Equal(3.5f, stopped.Z, 0.05f);
        // Half the box of 0 + 5 + 1, which stands on its corner.
        Assert.Equal(3.5f + 3 * MathF.Sqrt(2), stopped.X, 0.05f);
        var far = new Ground();
        Make("far away", far).Position = new(50, 0, 50);
        // A focus is not held back by the edge that stopped CenterCamera. The view comes to rest
        // one unit beyond the object on both axes.
        camera.FocusObject(far);
        host.Run(3);
        Near(new(51, 0, 51), Middle);
    }

    [Fact]
    public void TheZoomBeforeAFocusComesBack()
    {
        // 5 is neither the widest zoom (7) nor that of a focus (3.25), so only a remembered value
        // can bring it back.
        camera.Zoom = 5;
        host.Run(2);
        camera.FocusObject(ground);
        host.Run(2);
        Assert.Equal(CameraController.ZoomFocus, camera.Zoom, 0.01f);
        camera.PopZoom();
        host.Run(2);
        Assert.Equal(5, camera.Zoom, 0.01f);
        Assert.Null(camera.FocusedObject);
    }

    [Theory]
    [InlineData(Key.Right, 1, 0)]
    [InlineData(Key.Up, 0, 1)]
    public void ArrowKeysPanTheWayTheyPoint(Key key, int right, int up)
    {
        camera.Zoom = 3;
        host.Run(2);
        var before = camera.MainCamera.ToScreen(new(3.5f, 0, 3.5f));
        host.Receive(new WindowEvent.KeyDown(key));
        host.Run(0.3);
        host.Receive(new WindowEvent.KeyUp(key));
        host.Run(1);
        // What is on the floor goes the other way.
        var moved = before - camera.MainCamera.ToScreen(new(3.5f, 0, 3.5f));
        // Rounding to steps of 20 pixels drops small drifts on the other axis: 8 pixels give 0.4
        // and thus 0, 30 give 1.5, thus 2 and the sign 1. Y counts upwards on this screen.
        Assert.Equal((right, up), (MathF.Sign(MathF.Round(moved.X / 20)), MathF.Sign(MathF.Round(moved.Y / 20))));
    }
}
