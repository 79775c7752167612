/*
 * Tests events: who hears them, when listening ends, and how a Deed holds them back until it is
 * over. Listeners write into one shared list, and Heard joins and empties it, so each assertion
 * covers only what was told since the last one. Each listener is tied to an owner, either the host
 * or a scene object.
 */
namespace Engine.Tests;

public sealed class EventTests : IDisposable
{
    readonly Host host = new(new() { Width = 64, Height = 64 });
    readonly Event<Action<int>> paid = new();
    readonly List<string> heard = [];

    public void Dispose() => host.Dispose();

    string Heard()
    {
        string all = string.Join(' ', heard);
        heard.Clear();
        return all;
    }

    [Fact]
    public void AListenerFailsForItself()
    {
        paid.Listen(host, static _ => throw new InvalidOperationException("a dead card"));
        paid.Listen(host, sum => heard.Add($"{sum}"));
        paid.Tell(5);
        // The exception becomes one logged error, and the second listener still gets its 5.
        Assert.Equal(("5", 1), (Heard(), host.Log.ErrorCount));
    }

    [Fact]
    public void ListeningEndsWithItsOwnerHoweverThatEnds()
    {
        var menu = new SceneObject("Menu", host.SceneRoot);
        var card = new SceneObject("Card", host.SceneRoot);
        Action<int> hear = sum => heard.Add($"menu {sum}");
        paid.Listen(menu, hear);
        // The same delegate for the same owner counts once: "menu 1" is expected a single time.
        paid.Listen(menu, hear);
        paid.Listen(card, sum => heard.Add($"card {sum}"));
        // Who goes while the others are told hears nothing more.
        paid.Listen(host, _ => card.DestroyNow());
        paid.Listen(card, sum => heard.Add($"late {sum}"));
        paid.Tell(1);
        Assert.Equal("menu 1 card 1", Heard());
        host.Templates.AddScene("Next", static () => { });
        // The new scene takes the menu with it in the next frame, and its listening ends without a
        // call to stop it.
        host.LoadScene("Next");
        host.Frame();
        paid.Tell(2);
        Assert.Equal("", Heard());
    }

    [Fact]
    public void ADeedIsDoneBeforeAnybodyHearsOfIt()
    {
        int purse = 10,
            goods = 0;
        // Purse and goods are read when the event is heard, not when it is told.
        paid.Listen(host, sum => heard.Add($"{sum}: {purse}, {goods}"));
        // The end of the inner deed releases nothing. Both events wait for the outer one, so each
        // sees a purse of 10 - 4 = 6 and goods at 1.
        using (new Deed())
        {
            using (new Deed())
            {
                purse -= 4;
                paid.Tell(4);
            }
            goods++;
            paid.Tell(0);
        }
        Assert.Equal("4: 6, 1 0: 6, 1", Heard());
        // A deed cut short by an exception still tells what it held, so 1 is heard before the 2
        // that follows.
        Assert.Throws<InvalidOperationException>(BreakOff);
        paid.Tell(2);
        Assert.Equal("1: 6, 1 2: 6, 1", Heard());

        void BreakOff()
        {
            using var deed = new Deed();
            paid.Tell(1);
            throw new InvalidOperationException();
        }
    }
}
