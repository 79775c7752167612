using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>A cat on the desk presses, drags and types without a plan. The market survives it and is the same the next day.</summary>
public class WildHandsJourney
{
    static readonly Key[] Keys =
    [
        Key.Tab,
        Key.Return,
        Key.Escape,
        Key.Left,
        Key.Right,
        Key.Up,
        Key.Down,
        Key.Space,
        Key.Plus,
        Key.Minus,
        Key.R,
        Key.Delete,
    ];

    [Theory]
    [InlineData(2)]
    [InlineData(13)]
    public void TheMarketSurvivesWildHands(int seed)
    {
        string folder = Directory.CreateTempSubdirectory("varoland").FullName;
        try
        {
            var host = Open(folder, seed);
            foreach (var (group, x, y) in new[] { (ProductGroup.FRUITS_AND_VEGETABLES, 1, 1), (ProductGroup.DAIRY, 5, 5) })
                TheFloor.CreatShelf(TheLists.TryGetShelf(group, 1, 1)!, new(x, y));
            var random = new Random(seed + HostOptions.Luck);
            var at = new Vector2(320, 180);
            for (int i = 0; i < 2500; i++)
            {
                for (int n = random.Next(3); n > 0; n--)
                    host.Receive(Next());
                host.Frame();
                if (random.Next(60) == 0)
                    Lift();
            }
            for (int touch = 0; touch < 3; touch++)
                host.Receive(new WindowEvent.TouchUp(touch, at));
            foreach (var key in Keys)
                host.Receive(new WindowEvent.KeyUp(key));
            host.Run(0.5);
            // What is still lifted goes back to where it was.
            host.Hand.Press(Key.Escape);
            host.Run(0.5);
            string left = Close(host);
            Assert.Equal(left, Close(Open(folder, seed)));

            // The paw rests on something, long enough to lift it, and moves on from there.
            void Lift()
            {
                var all = TheFloor.GetElements<Element>();
                var what = all[random.Next(all.Count)].Object;
                host.Receive(new WindowEvent.TouchUp(0, at));
                host.Frame();
                if (!host.Hand.CanPress(what))
                    return;
                at = host.Hand.PointOn(what);
                host.Receive(new WindowEvent.TouchMoved(0, at));
                host.Receive(new WindowEvent.TouchDown(0, at));
                host.Run(0.6);
            }

            WindowEvent Next()
            {
                at =
                    random.Next(40) == 0
                        ? new(random.Next(640), random.Next(360))
                        : Vector2.Clamp(at + new Vector2(random.Next(-25, 26), random.Next(-25, 26)), Vector2.Zero, new(639, 359));
                int touch = random.Next(12) == 0 ? random.Next(1, 3) : 0;
                return random.Next(14) switch
                {
                    < 6 => new WindowEvent.TouchMoved(touch, at),
                    < 8 => new WindowEvent.TouchDown(touch, at),
                    < 10 => new WindowEvent.TouchUp(touch, at),
                    10 => new WindowEvent.WheelTurned(new(0, random.Next(-2, 3))),
                    11 => new WindowEvent.KeyDown(Keys[random.Next(Keys.Length)]),
                    12 => new WindowEvent.KeyUp(Keys[random.Next(Keys.Length)]),
                    _ => new WindowEvent.TrackpadPinched(random.Next(2) == 0 ? 1.1f : 0.9f),
                };
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static Host Open(string folder, int seed)
    {
        var host = Playing.Open(
            new()
            {
                DataFolder = folder,
                Seed = seed,
                Width = 640,
                Height = 360,
            }
        );
        host.Hand.Wait(0.5);
        return host;
    }

    /// <summary>Ends the game and tells what stands on the floor and where.</summary>
    static string Close(Host host)
    {
        host.Quit();
        host.Frame();
        var all = TheFloor.GetElements<Element>().Select(e => $"{e.GetType().Name} {e.Position} {e.IsFlipped}");
        string floor = string.Join("\n", all.Order(StringComparer.Ordinal));
        host.End();
        return floor;
    }
}
