/*
 * Drives the sample form with random touches, wheel turns, keys and text while parts of it are
 * toggled and destroyed, then checks that no error was logged and no press or drag is left over.
 * Each round sends the events made by the local function Next, may change the tree, and runs one
 * frame of uneven length. The seed and HostOptions.Luck together fix the random sequence, so a
 * failing case can be run again.
 */
namespace Engine.Tests;

public class MonkeyTests
{
    /// <summary>While things are hidden, shown and destroyed under them: nothing fails, and nothing stays pressed.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NothingBreaksUnderWildHands(int seed)
    {
        using var host = SampleScreen.Open(640, 400);
        var form = SampleForm.Build();
        var random = new Random(seed + HostOptions.Luck);
        host.Frame();
        // Child 1 is the panel, as SampleForm adds the lawn first. The list is taken once, so
        // later rounds may also pick objects that are already destroyed.
        var all = form.Object.Child(1)!.AllBelow<RectTransform>(inactive: true).ConvertAll(r => r.Object);
        Key[] keys =
        [
            Key.Tab,
            Key.Return,
            Key.Escape,
            Key.Left,
            Key.Right,
            Key.Backspace,
            Key.Delete,
            Key.Home,
            Key.A,
            Key.X,
            Key.V,
            Key.Z,
            Key.LeftControl,
            Key.LeftShift,
        ];
        var touched = new Vector2(320, 200);
        for (int i = 0; i < 1500; i++)
        {
            for (int n = random.Next(4); n > 0; n--)
                host.Receive(Next());
            if (random.Next(12) == 0)
                all[random.Next(all.Count)].Active ^= true;
            // The first five entries can be hidden but are not picked for destruction.
            if (random.Next(120) == 0)
                all[random.Next(5, all.Count)].Destroy();
            host.Frame(random.NextDouble() * 0.05);
        }
        // Next uses touches 0 to 2, so lifting these three ends whatever press is still open.
        for (int touch = 0; touch < 3; touch++)
            host.Receive(new WindowEvent.TouchUp(touch, touched));
        host.Run(0.2);
        string errors = string.Join("\n", host.Log.Errors);
        Assert.True(errors == "", errors);
        Assert.False(host.Pointer.IsDown);
        Assert.DoesNotContain(form.AllBelow<Control>(inactive: true), c => c.State == ControlState.Pressed);
        Assert.DoesNotContain(form.AllBelow<ScrollView>(inactive: true), s => s.IsDragging || !float.IsFinite(s.VerticalPosition));

        WindowEvent Next()
        {
            touched = Vector2.Clamp(touched + new Vector2(random.Next(-60, 61), random.Next(-60, 61)), Vector2.Zero, new(639, 399));
            var key = keys[random.Next(keys.Length)];
            int touch = random.Next(8) == 0 ? random.Next(1, 3) : 0;
            // Of 15 equal chances, five move, two press and two lift. The text slices count UTF-16
            // units, so a slice can start inside a surrogate pair. Focus is lost in about one
            // event of 300.
            return random.Next(15) switch
            {
                < 5 => new WindowEvent.TouchMoved(touch, touched),
                < 7 => new WindowEvent.TouchDown(touch, touched),
                < 9 => new WindowEvent.TouchUp(touch, touched),
                9 => new WindowEvent.WheelTurned(new(random.Next(-2, 3), random.Next(-3, 4))),
                10 => new WindowEvent.KeyDown(key),
                11 => new WindowEvent.KeyUp(key),
                12 => new WindowEvent.TextTyped("aé👩‍🌾7"[random.Next(6)..]),
                13 => new WindowEvent.TextComposed("aé👩"[random.Next(5)..]),
                _ => random.Next(20) == 0 ? new WindowEvent.FocusChanged(false) : new WindowEvent.TrackpadPinched(1.1f),
            };
        }
    }
}
