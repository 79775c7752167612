namespace Varoland.Tests;

/// <summary>A box on the floor, a camera above it and a hand.</summary>
public sealed class TouchableTests : SmallHost
{
    readonly List<string> heard = [];
    readonly Box box = new();

    sealed class Box : InputEventBehaviour;

    sealed class Handler(string name, List<string> heard) : InputEventHandler
    {
        public Action? OnClick;

        public override void OnSingleClick(PointerEvent e) => heard.Add(name + " single");

        public override void OnPointerLongPress(PointerEvent e)
        {
            base.OnPointerLongPress(e);
            heard.Add($"{name} long {CurrentObject?.Name}");
        }

        public override void OnDrag(PointerEvent e) => heard.Add(name + " drag");

        public override void OnBeginPinch(PinchEvent e) => heard.Add($"{name} begin {e.Delta:0}");

        public override void OnPinch(PinchEvent e) => heard.Add($"{name} pinch {e.Delta:0}");

        public override void OnEndPinch(PinchEvent e) => heard.Add(name + " end");

        public override void OnPointerClick(PointerEvent e)
        {
            base.OnPointerClick(e);
            heard.Add($"{name} click {CurrentObject?.Name}");
            OnClick?.Invoke();
        }
    }

    Vector2 OnBox => host.Hand.PointOn(box.Object);

    public TouchableTests()
    {
        var camera = Make("Camera", new Camera());
        camera.LocalAngles = new(35, 45, 0);
        camera.Position = new(-10, 10, -10);
        Make("Box", new BoxCollider { Size = new(2) }, box);
        foreach (string name in new[] { "first", "second" })
        {
            var handler = new Handler(name, heard);
            Make(name, handler);
            box.AddInputEventHandler(handler);
            box.AddInputEventHandler(handler);
        }
        host.Frame();
    }

    [Fact]
    public void ATapIsOneSingleClickForAllAndThenAClickForAll()
    {
        host.Hand.Click(box.Object);
        Assert.Equal(["first single", "second single", "first click Box", "second click Box"], heard);
    }

    [Fact]
    public void AHeldPressIsLongAndNoClickFollows()
    {
        host.Hand.Hold(box.Object, 0.45);
        Assert.DoesNotContain("first long Box", heard);
        heard.Clear();
        host.Hand.Hold(box.Object, 0.6);
        Assert.Equal(["first long Box", "second long Box"], heard);
    }

    [Fact]
    public void WhoeverWalksUnderAHeldPointerIsNotMeant()
    {
        var passer = new Box();
        Make("Passer", new BoxCollider { Size = new(2) }, passer);
        passer.Object.Position = new(20, 0, 0);
        passer.AddInputEventHandler(host.FindAll<Handler>()[0]);
        host.Hand.Move(OnBox);
        host.Hand.Down();
        passer.Object.Position = new(-3, 3, -3);
        host.Hand.Move(host.Hand.Position);
        host.Hand.Wait(0.6);
        host.Hand.Up();
        Assert.Equal(["first long Box", "second long Box"], heard);
    }

    [Fact]
    public void ADragIsNeitherClickNorLongPress()
    {
        host.Hand.Move(OnBox);
        host.Hand.Down();
        host.Hand.Move(OnBox + new Vector2(40, 0), 0.1);
        host.Hand.Wait(1);
        host.Hand.Up();
        Assert.All(heard, static h => Assert.EndsWith("drag", h));
        Assert.NotEmpty(heard);
    }

    [Fact]
    public void WhatLeavesARestingHandByItselfIsTapped()
    {
        host.Hand.Move(OnBox);
        host.Hand.Down();
        box.Object.Position += new Vector3(20, 0, 0);
        host.Hand.Move(host.Hand.Position + new Vector2(2, 0));
        host.Hand.Up();
        host.Hand.Wait(1);
        Assert.Equal(["first single", "second single", "first click Box", "second click Box"], heard);
    }

    [Fact]
    public void TwoFingersPinchAndDoNotClick()
    {
        host.Hand.Pinch(OnBox, 40, 60, seconds: 1 / 60.0);
        Assert.Equal("first begin 40", heard[0]);
        Assert.Contains("second pinch 60", heard);
        Assert.Equal("second end", heard[^1]);
        Assert.DoesNotContain(heard, static h => h.Contains("single") || h.Contains("long"));
    }

    [Fact]
    public void AHandlerMayLeaveWhileItIsTold()
    {
        var handler = new Handler("third", heard);
        Make("third", handler);
        box.AddInputEventHandler(handler);
        foreach (var leaving in host.FindAll<Handler>())
            leaving.OnClick = () => box.RemoveInputEventHandler(leaving);
        host.Hand.Click(box.Object);
        Assert.Contains("third click Box", heard);
        heard.Clear();
        host.Hand.Click(box.Object);
        Assert.Empty(heard);
    }
}
