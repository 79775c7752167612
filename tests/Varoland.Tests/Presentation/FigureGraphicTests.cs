/*
 * Lets the two mascots play their acts and states and checks in pictures of the whole screen that
 * nothing is drawn outside the room they report. Watch starts one act and takes six pictures over
 * 0.9 seconds, so that the movement is seen and not only its start.
 */
using SkiaSharp;

namespace Varoland.Tests;

public sealed class FigureGraphicTests : EmptyScreen
{
    /// <summary>What is drawn beyond the room stays on the screen when everything else rests.</summary>
    [Fact]
    public void MascotsKeepToTheirRoomWhateverTheyDo()
    {
        var screen = TheUI!.CanvasScreen.Object;
        var (bazzo, pemby) = (new Bazzo(), new Pemby());
        var stage = Building.Rect("Stage", 235, 327).With(bazzo);
        screen.Add(stage);
        foreach (var (act, name) in new (Action, string)[] { (bazzo.Greet, "greet"), (() => bazzo.Cheer(1), "cheer"), (bazzo.Nod, "nod") })
            Watch(bazzo, act, name);
        // The first mascot has to be gone, or it would count as drawn outside the second one's
        // room.
        stage.Destroy();
        screen.Add(Building.Rect("Stage", 260, 327).With(pemby));
        foreach (string state in Pemby.STATES)
            Watch(pemby, () => pemby.SetState(state), state);
    }

    void Watch(FigureGraphic who, Action act, string name)
    {
        act();
        for (int i = 0; i < 6; i++)
        {
            host.Run(0.15);
            using var picture = SKBitmap.Decode(host.ToPng());
            float density = picture.Height / 768f;
            var room = who.Room;
            for (int y = 0; y < picture.Height; y += 4)
            for (int x = 0; x < picture.Width; x += 4)
            {
                // From pixels to units of the interface, which is 768 high, with zero in the
                // middle and Y upwards. At a height of 768, a pixel 10 right of the middle and 20
                // above it becomes (10, 20).
                var at = new Vector2((x - picture.Width / 2f) / density, (picture.Height / 2f - y) / density);
                bool isInside = at.X > room.X - 2 && at.X < room.Right + 2 && at.Y > room.Y - 2 && at.Y < room.Top + 2;
                // The corner serves as the colour of the empty screen, so a figure must not reach
                // it. The 2 units around the room leave space for soft edges.
                Assert.True(isInside || picture.GetPixel(x, y) == picture.GetPixel(0, 0), $"{who.GetType().Name}, {name}, at {at}");
            }
        }
    }
}
