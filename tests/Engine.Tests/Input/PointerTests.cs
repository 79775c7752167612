/*
 * Checks which objects hear which pointer events, and in what order, along with how keys, lost
 * focus and lost touches are let go. Tests place shapes on one canvas and hang listeners on them
 * that write into the shared list of heard lines. Input comes either from host.Hand, which acts
 * like a player, or as raw window events that are followed by a frame. xUnit makes a new instance
 * for each case, so the host and the list start fresh.
 */
namespace Engine.Tests;

public sealed class PointerTests : IDisposable
{
    /// <summary>
    /// Field initializers run in textual order, so the host is open before the canvas object is
    /// made.
    /// </summary>
    readonly Host host = SampleScreen.Open(1280, 768);
    readonly SceneObject root = new SceneObject("CanvasScreen").Add<Canvas>().Object;
    readonly List<string> heard = [];

    /// <summary>
    /// xUnit calls Dispose after each case, so an error that was only logged still fails the test
    /// that caused it.
    /// </summary>
    public void Dispose()
    {
        Assert.Equal("", string.Join("\n", host.Log.Errors));
        host.Dispose();
    }

    SceneObject Box(string name, SceneObject parent, float width = 200, float height = 100, float x = 0, float y = 0)
    {
        var made = SampleScreen.Part(name, parent, width, height);
        made.Rect!.AnchoredPosition = new(x, y);
        made.Add<Shape>();
        return made;
    }

    /// <summary>
    /// Both listeners get the same list, so the lines of several objects stand in the order in
    /// which they were heard. The object is returned so that calls can be nested.
    /// </summary>
    SceneObject Heard(SceneObject what, bool drags = false)
    {
        what.Add(new Listener { Heard = heard });
        if (drags)
            what.Add(new DragListener { Heard = heard });
        return what;
    }

    [Fact]
    public void ATapEntersPressesReleasesAndClicks()
    {
        var button = Heard(Box("button", root));
        // The icon lies on the button with its listener switched off. It must write nothing, and
        // the button beneath must still get the whole click.
        Heard(Box("icon", button, 50, 50)).Get<Listener>()!.Enabled = false;
        host.Hand.Click(button);
        host.Hand.Move(new(5, 5));
        Assert.Equal(["button enter", "button down", "button up", "button click", "button exit"], heard);
    }

    [Fact]
    public void APressThatLeavesItsButtonDoesNotClick()
    {
        var button = Heard(Box("button", root));
        host.Hand.Move(host.Hand.PointOn(button));
        host.Hand.Down();
        host.Hand.Move(new(5, 5), 0.1);
        host.Hand.Up();
        // The release goes to the object that took the press, even though the hand has already
        // left it, which is why the up follows the exit.
        Assert.Equal(["button enter", "button down", "button exit", "button up"], heard);
    }

    /// <summary>
    /// The limit is counted in canvas units, not pixels. At a height of 1536 a unit is two pixels,
    /// so 18 pixels are 9 units and stay a click, while 22 are 11 and become a drag.
    /// </summary>
    [Theory]
    [InlineData(768, 9, false)]
    [InlineData(768, 11, true)]
    [InlineData(1536, 18, false)] // The same way for the player's hand in a window twice as high.
    [InlineData(1536, 22, true)]
    public void ADragBeginsAfterTenUnitsAndTakesTheClickAway(int height, int pixels, bool isDrag)
    {
        ((MemoryScreen)host.Screen).Resize(height * 5 / 3, height);
        host.Frame();
        // Only the list listens to drags, so the press is split: the row hears the down, and the
        // list further up hears that a drag may follow.
        var list = Heard(Box("list", root, 600, 600), drags: true);
        var row = Heard(Box("row", list));
        host.Hand.Move(host.Hand.PointOn(row));
        // Drops the enter lines, so the comparison starts at the press.
        heard.Clear();
        host.Hand.Down();
        host.Hand.Move(host.Hand.Position + new Vector2(0, pixels));
        host.Hand.Up();
        // Once the drag starts, the row is released without a click before the list begins. The
        // drag line carries the whole way from the press in pixels, including the part below the
        // limit: 22 pixels give "list drag 0 22".
        Assert.Equal(
            isDrag
                ? ["row down", "list may drag", "row up", "list begin", $"list drag 0 {pixels}", "list end"]
                : ["row down", "list may drag", "row up", "row click"],
            heard
        );
    }

    [Fact]
    public void AFrameHasOneDragWithTheWholeWay()
    {
        var box = Heard(Box("box", root, 600, 600), drags: true);
        host.Hand.Move(host.Hand.PointOn(box));
        host.Hand.Down();
        heard.Clear();
        var at = host.Hand.Position;
        for (int i = 1; i <= 30; i++)
            host.Receive(new WindowEvent.TouchMoved(0, at + new Vector2(i, -i)));
        // The 30 moves received since the last frame become one drag of 30 -30. The second frame
        // has no new move and must add no line.
        host.Frame();
        host.Frame();
        for (int i = 1; i <= 4; i++)
            host.Receive(new WindowEvent.TouchMoved(0, at + new Vector2(30 + i, -30)));
        // The place of the release counts too: the last drag stood at 30 and the touch lifts at
        // 36, so the frame reports 6 0 before the end and the up.
        host.Receive(new WindowEvent.TouchUp(0, at + new Vector2(36, -30)));
        host.Frame();
        Assert.Equal(["box begin", "box drag 30 -30", "box drag 6 0", "box end", "box up"], heard);
    }

    [Fact]
    public void WhatIsDraggedDropsOnWhatIsBelow()
    {
        // The basket needs the drag listener because that is the one that hears drops.
        var basket = Heard(Box("basket", root, x: 300), drags: true);
        var apple = Heard(Box("apple", root, x: -300), drags: true);
        host.Hand.Drag(apple, basket);
        // Enter and drag lines come first and vary in number, so only the last three are compared:
        // the drop comes before the end, and the end before the up.
        Assert.Equal(["basket drop of apple", "apple end", "apple up"], heard[^3..]);
    }

    [Fact]
    public void TheInnermostButtonTakesTheClickAlone()
    {
        var clicked = new List<string>();
        var row = Box("row", root, 400);
        row.Add<Button>().Clicked += () => clicked.Add("row");
        var gift = Box("gift", row, 50, 50, x: 100);
        gift.Add<Button>().Clicked += () => clicked.Add("gift");
        host.Hand.Click("gift");
        // The second click on the gift must add nothing, neither for the gift nor for the row
        // behind it.
        gift.Get<Button>()!.Interactable = false;
        host.Hand.Click("gift"); // A button that is off doesn't let the press through.
        host.Hand.Click(row);
        Assert.Equal(["gift", "row"], clicked);
    }

    [Fact]
    public void ThingsMayVanishInsideTheirOwnEvents()
    {
        foreach (string moment in new[] { "down", "up", "click", "exit" })
        {
            heard.Clear();
            var panel = Box("panel", root);
            var button = Heard(Box("button", panel));
            // The listener writes its line before it calls Then, so the line of the chosen moment
            // is kept. It must also be the last one: after DestroyNow the button may hear nothing
            // more, although the hand still finishes its click and moves away.
            button.Get<Listener>()!.Then = what =>
            {
                if (what == moment)
                    panel.DestroyNow();
            };
            host.Hand.Click(button);
            host.Hand.Move(Vector2.Zero);
            Assert.Equal("button " + moment, heard[^1]);
        }
        var list = Heard(Box("list", root), drags: true);
        // "drag 20 0" matches the prefix but "may drag" does not, so the list goes during a real
        // drag, and no end may be heard after it.
        list.Get<DragListener>()!.Then = what =>
        {
            if (what.StartsWith("drag"))
                list.Destroy();
        };
        host.Hand.Drag(list, new Vector2(200, 0));
        Assert.StartsWith("list drag", heard[^1]);
    }

    [Fact]
    public void AClickMayPressFurtherThings()
    {
        var first = Box("first", root, x: -200);
        var second = Box("second", root, x: 200);
        var clicked = new List<string>();
        first.Add<Button>().Clicked += () =>
        {
            clicked.Add("first");
            // Click() accounts for one "second" and the received tap for the other. Both are set
            // off while the click of the first button is still being delivered.
            second.Get<Button>()!.Click();
            host.Receive(new WindowEvent.TouchDown(0, host.Hand.PointOn(second)));
            host.Receive(new WindowEvent.TouchUp(0, host.Hand.PointOn(second)));
        };
        second.Add<Button>().Clicked += () => clicked.Add("second");
        host.Hand.Click("first");
        // Gives the events received inside the handler a frame to be handled in.
        host.Frame();
        Assert.Equal(["first", "second", "second"], clicked);
    }

    [Theory]
    [InlineData(0.15, false, 0)]
    [InlineData(0.6, false, 1)]
    [InlineData(0.15, true, 1)] // Another place was aimed at.
    public void TheRestOfADoubleClickReachesNothingThatWasHidden(double pause, bool isElsewhere, int clicks)
    {
        var behind = Heard(Box("behind", root, 600, 400));
        var dialog = Box("dialog", root);
        dialog.Add<Button>().Clicked += () => dialog.Active = false;
        host.Hand.Click(dialog);
        heard.Clear();
        // A step of 90 is less than the dialog's width of 200. It is enough to count as aiming
        // elsewhere, so even the short pause of 0.15 lets the click through.
        if (isElsewhere)
            host.Hand.Move(host.Hand.Position + new Vector2(90, 0));
        host.Hand.Wait(pause);
        host.Hand.Down();
        host.Hand.Up();
        Assert.Equal(clicks, heard.Count(static h => h == "behind click"));
        // The down is counted as well, because the whole press must be swallowed and not just the
        // click at its end.
        Assert.Equal(clicks, heard.Count(static h => h == "behind down"));
        // What stays in its place hears every click.
        heard.Clear();
        host.Hand.DoubleClick(behind);
        Assert.Equal(2, heard.Count(static h => h == "behind click"));
    }

    [Fact]
    public void TheInterfaceLiesBeforeTheFloorAndSignsBeforeTheirThings()
    {
        // From 10 up and 10 back, a tilt of 45 degrees looks straight at the origin, so the middle
        // of the window falls on both the shelf and the sign.
        var camera = new SceneObject("Camera") { Position = new(0, 10, -10), LocalAngles = new(45, 0, 0) };
        camera.Add<Camera>();
        var shelf = Heard(new SceneObject("shelf"), drags: true);
        shelf.Add(new BoxCollider { Size = new(4, 4, 4) });
        var sign = Heard(new SceneObject("sign", shelf));
        // The sign's cube of 1 lies wholly inside the shelf's cube of 4, so distance alone would
        // favour the shelf. The higher PointerOrder brings the sign forward.
        sign.Add(new BoxCollider { Size = new(1, 1, 1), PointerOrder = 1 });
        var middle = new Vector2(640, 384);

        host.Hand.Click(middle);
        Assert.Equal("sign click", heard[^1]);
        sign.Get<BoxCollider>()!.Enabled = false;
        host.Hand.Click(middle);
        Assert.Equal("shelf click", heard[^1]);
        host.Hand.Wheel(2);
        Assert.Equal("shelf scroll 2", heard[^1]);

        var panel = Heard(Box("panel", root));
        host.Hand.Click(middle);
        Assert.Equal("panel click", heard[^1]);
        // The panel stays visible but no longer stops the pointer, so the click reaches the shelf
        // again.
        panel.Add(new CanvasGroup { BlocksPointer = false });
        host.Hand.Click(middle);
        Assert.Equal("shelf click", heard[^1]);
    }

    [Fact]
    public void TwoFingersPinch()
    {
        var map = Box("map", root, 900, 600);
        var pinch = map.Add<PinchListener>();
        host.Hand.Pinch(new(640, 384), 500, 300, 0.1);
        // The list holds the distance at the start, one entry for each pinch event, and the -1 of
        // the end. That puts the final distance of 300 second from last.
        Assert.Equal(500, pinch.Heard[0]);
        Assert.Equal(300, pinch.Heard[^2]);
        Assert.Equal(-1, pinch.Heard[^1]);
        Assert.Equal(1, host.Pointer.TouchCount);
    }

    sealed class PinchListener : Component, IPinch
    {
        public List<float> Heard { get; } = [];

        public void OnBeginPinch(PinchEvent e) => Heard.Add(e.Delta);

        public void OnPinch(PinchEvent e) => Heard.Add(e.Delta);

        /// <summary>
        /// A distance is not negative, so -1 can stand for the end among the distances.
        /// </summary>
        public void OnEndPinch(PinchEvent e) => Heard.Add(-1);
    }

    [Fact]
    public void AHandCannotReachWhatAPlayerCannot()
    {
        var button = Box("button", root);
        // Added after the button and larger than the window, the veil lies over it everywhere.
        Box("veil", root, 2000, 2000);
        Assert.Contains("veil covers it", Assert.Throws<HandException>(() => host.Hand.Click("button")).Message);
        button.Active = false;
        Assert.Contains("hidden", Assert.Throws<HandException>(() => host.Hand.Click(button)).Message);
        // Child 1 is the veil. Given a Button, it is the only one left to name in the message,
        // since the other button is hidden.
        root.Child(1)!.Add(new Button());
        Assert.Contains("only veil", Assert.Throws<HandException>(() => host.Hand.Click("nothing")).Message);
    }

    [Fact]
    public void LosingTheWindowEndsThePressWithoutAClick()
    {
        var button = Heard(Box("button", root), drags: true);
        host.Hand.Move(host.Hand.PointOn(button));
        host.Hand.Down();
        host.Receive(new WindowEvent.KeyDown(Key.A));
        host.Frame();
        host.Receive(new WindowEvent.FocusChanged(false));
        host.Frame();
        Assert.Equal("button up", heard[^1]);
        Assert.False(host.Keyboard.IsHeld(Key.A));
        // The press has already ended with the focus, so the late release must not be heard a
        // second time.
        host.Hand.Up();
        Assert.Equal("button up", heard[^1]);
    }

    [Fact]
    public void ATouchThatTheSystemTakesBackPressesNothing()
    {
        var button = Heard(Box("button", root));
        host.Receive(new WindowEvent.TouchDown(1, host.Hand.PointOn(button)));
        host.Frame();
        host.Receive(new WindowEvent.TouchLost(1));
        host.Frame();
        // The lost touch gives an up and an exit, but no click between them.
        Assert.Equal(["button enter", "button down", "button up", "button exit"], heard);
        Assert.False(host.Pointer.IsDown);
    }

    /// <summary>
    /// Both keys go down and up before a single frame runs. They must still be held for that frame,
    /// count as released in the next, and be gone in the third, in the order they were pressed.
    /// </summary>
    [Fact]
    public void TheShortestTapOfAKeyIsHeldForAFrame()
    {
        host.Receive(new WindowEvent.KeyDown(Key.Escape));
        host.Receive(new WindowEvent.KeyDown(Key.A));
        host.Receive(new WindowEvent.KeyUp(Key.Escape));
        host.Receive(new WindowEvent.KeyUp(Key.A));
        host.Frame();
        Assert.Equal([Key.Escape, Key.A], host.Keyboard.Held);
        host.Frame();
        Assert.Empty(host.Keyboard.Held);
        Assert.Equal([Key.Escape, Key.A], host.Keyboard.Released);
        host.Frame();
        Assert.Empty(host.Keyboard.Released);
    }
}
