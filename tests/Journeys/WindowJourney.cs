using SDL;

namespace Journeys;

/// <summary>How often a window is drawn, and what it hears.</summary>
[Collection("Window")]
public sealed class WindowJourney
{
    [Fact]
    public void WhereNothingMovesFramesAreRareUntilSomethingHappens()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        var window = new Window("Pace", 640, 400, DrawnBy.Cores);
        using var host = new Host(new() { Screen = window });
        using var input = window.InputFor(host);
        var pace = new Pace(host, window);
        host.Run(1);
        Assert.True(Shortest(static () => { }) > 0.05);
        Assert.True(Shortest(Touch) < 0.04);
        host.Run(1);
        host.LookChanged();
        host.Frame();
        Assert.True(Shortest(static () => { }) < 0.04);
        // The player does something else, in front of it.
        host.Clock.Scale = 0;
        host.Run(1);
        Assert.True(Shortest(static () => { }) > 0.4);
        Assert.True(Shortest(Touch) < 0.04);

        // A busy machine makes some of them longer, but none shorter.
        double Shortest(Action before)
        {
            pace.Await(input);
            return Enumerable
                .Range(0, 8)
                .Min(_ =>
                {
                    before();
                    return pace.Await(input);
                });
        }
    }

    [CardFact]
    public unsafe void WhoeverTypesGoesOnWhenTheCoresTakeOverFromTheCard()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        var window = new Window("Typing", 640, 400, DrawnBy.Card);
        using var host = new Host(new() { Screen = window });
        using var input = window.InputFor(host);
        new SceneObject("Canvas").Add<Canvas>().Object.Add(Building.Rect("Name", 300, 40, new Shape(), new InputField()));
        host.Hand.Click("Name");
        Assert.True(TakesLetters());
        window.ChangeToCores();
        Assert.True(TakesLetters());

        bool TakesLetters()
        {
            input.Follow();
            using var windows = SDL3.SDL_GetWindows()!;
            return SDL3.SDL_TextInputActive(windows[0]);
        }
    }

    /// <summary>Elsewhere the system asks.</summary>
    [Theory]
    [InlineData(180, false)]
    [InlineData(460, true)]
    public void OnlyTheSecondAnswerIsAYes(float x, bool isYes)
    {
        if (!OperatingSystem.IsLinux())
            return;
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        string letters = Path.Combine(AppContext.BaseDirectory, "content", "fonts", "MPlusRounded1c-Bold.ttf");
        using var hand = new Timer(_ => Click(x, 330), null, 300, 200);
        Assert.Equal(isYes, SystemBox.Ask("Varoland", "Να αρχίσεις από την αρχή;", "Όχι", "Ναι", letters));
    }

    static unsafe void Click(float x, float y)
    {
        foreach (var type in new[] { SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP })
        {
            var press = new SDL_Event { type = (uint)type };
            (press.button.button, press.button.x, press.button.y) = (1, x, y);
            SDL3.SDL_PushEvent(&press);
        }
    }

    static unsafe void Touch()
    {
        var touch = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_MOUSE_MOTION };
        SDL3.SDL_PushEvent(&touch);
    }
}
