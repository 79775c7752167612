using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Whatever is lifted, and wherever it is carried, its buttons are within reach. LIFTS=500 tries that often.</summary>
public sealed class LiftJourney
{
    static readonly (int Width, int Height)[] Sizes = [(1280, 720), (640, 1040), (640, 400), (1920, 1080), (2560, 1080)];

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void TheButtonsOfWhatIsLiftedAreInTheWindow(int level)
    {
        var host = Playing.Begin(seed: 5);
        host.GrowTo(level);
        host.SkipLessons();
        Playing.KeepOut();
        var random = new Random(level + HostOptions.Luck);
        foreach (var group in new[] { ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.BACKERY })
            for (int i = 0; i < level; i++)
            {
                var at = TheFloor.GetRandomFreePosition();
                Playing.PutUp(group, (int)at.X, (int)at.Y);
            }
        var camera = TheUI!.CameraController!;
        int tries = int.Parse(System.Environment.GetEnvironmentVariable("LIFTS") ?? "12"),
            lifted = 0;
        var faults = new List<string>();
        for (int i = 0; i < tries; i++)
        {
            var (width, height) = Sizes[random.Next(Sizes.Length)];
            ((MemoryScreen)host.Screen).Resize(width, height);
            camera.Zoom = float.Lerp(2, CameraController.ZoomMinimum, random.NextSingle());
            var things = TheFloor.GetElements<Element>().FindAll(static e => e.Movable && e.IsSelectionEnabled(Grip.TAKE));
            var thing = things[random.Next(things.Count)];
            camera.CenterCamera(thing.GetCenter() + new Vector3(random.Next(-7, 8), 0, random.Next(-7, 8)), pushZoom: false);
            host.Hand.Wait(1.5);
            if (!host.Hand.CanPress(thing.Object))
                continue;
            string where = $"{i}: {thing.Name} at {thing.Position}, zoom {camera.Zoom:0.0}, {width}x{height}";
            host.Hand.Hold(thing.Object, 0.8);
            if (!thing.IsInConstructionMode())
                continue;
            lifted++;
            host.Hand.Wait(1.5);
            Look("lifted");
            if (random.Next(2) == 0)
            {
                host.Hand.Drag(host.Hand.PointOn(thing.Object), new(random.Next(width), random.Next(height)), 0.6);
                host.Hand.Wait(1.5);
                Look("carried");
            }
            host.Hand.Press(Key.Escape);
            host.Hand.Wait(1);
            host.CloseDialogs();

            void Look(string how)
            {
                var menu = TheUI!.Find<UIConstructionMenu>()!;
                if (!menu.IsVisible)
                    faults.Add($"{where}, {how}: no menu");
                foreach (var button in menu.AllBelow<Button>())
                {
                    var (a, b) = (
                        host.Canvases.ToPixel(button.Object, button.Object.Rect!.Local.Min),
                        host.Canvases.ToPixel(button.Object, button.Object.Rect!.Local.Max)
                    );
                    if (a.X < 0 || a.Y < 0 || b.X > width || b.Y > height)
                        faults.Add($"{where}, {how}: {button.Name} at {a} to {b}");
                    else if (Box.Between(a, b).Overlaps(Cancel()))
                        faults.Add($"{where}, {how}: {button.Name} lies on the cross");
                    else if (!host.Hand.CanPress(button.Object))
                        faults.Add($"{where}, {how}: {button.Name} is covered by {host.Pointer.At((a + b) / 2)}");
                }
            }
        }
        Box Cancel()
        {
            var cross = TheUI!.Find<UICancel>()!.Below<Button>()!.Object;
            return Box.Between(host.Canvases.ToPixel(cross, cross.Rect!.Local.Min), host.Canvases.ToPixel(cross, cross.Rect.Local.Max));
        }
        if (faults.Count > 0)
            Assert.Fail($"{lifted} lifted, {faults.Count} faults\n" + string.Join("\n", faults));
        host.End();
    }
}
