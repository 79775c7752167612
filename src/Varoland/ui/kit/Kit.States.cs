using static Engine.Building;

namespace Varoland;

// What stands where something is still to come, and the rarer controls.
static partial class Kit
{
    /// <summary>A ring that fills and empties while something takes.</summary>
    public static SceneObject Waiting(string name, float side) =>
        Rect(name, side, side, new UIProgressCircle())
            .Add(
                Rect(
                    "Ring",
                    side,
                    side,
                    new Image
                    {
                        Picture = IconOf("Textures/Games/Quiz_ring"),
                        Color = Teal,
                        FillMethod = FillMethod.Radial,
                        FillAmount = 0,
                        IsPointerTarget = false,
                    }
                )
            );

    /// <summary>Fills a panel until its content has come.</summary>
    public static SceneObject Loading(string name = "Loading") =>
        Notice(name, Waiting("Ring", 85), Words("general_loading", 18.5f, InkSoft)).With(new LoadingView());

    /// <summary>Says in a panel why its content can't come.</summary>
    public static SceneObject Failure(string name = "Error")
    {
        var message = Words("general_error_loading", 18.5f, InkSoft);
        return Notice(name, Icon("Picture", IconOf("Textures/Social/offline"), 100), message)
            .With(new ErrorView { ErrorMessage = message });
    }

    /// <summary>Fills a list in which there is nothing yet: the mascot shows what it is about, and says what to do.</summary>
    public static SceneObject Nothing(string name, Picture? picture, string key) =>
        Notice(
            name,
            Rect("Scene", 0, 192).Add(Pemby.Standing(192, Pemby.STATE_SHOWING).At(-57, 0), Icon("Picture", picture, 107).At(78, -14)),
            Words(key, 21, Ink, "Bold")
        );

    static SceneObject Notice(string name, SceneObject picture, Text words) =>
        Filling(
                name,
                new Column
                {
                    Spacing = 10,
                    Stretch = true,
                    Align = TextAlign.Center | TextAlign.Middle,
                }
            )
            .Add(picture, Rect("Words", 0, 0, words, new LayoutElement { Height = 64 }));

    /// <summary>A button whose words say whether it can be pressed.</summary>
    public static SceneObject ConditionalButton(string name, float width, float height) =>
        TextButton(name, "", width, height, Green).With(new CanvasGroup(), new UIConditionalButton());

    /// <summary>Keys for a number. Key 10 takes the last digit away, key 11 is done.</summary>
    public static SceneObject Keypad(string name)
    {
        const float side = 65,
            gap = 8.5f;
        const int delete = 10,
            done = 11,
            columns = 3;
        int[] order = [1, 2, 3, 4, 5, 6, 7, 8, 9, delete, 0, done];
        var keyboard = new UINumberKeyboard();
        var pad = Rect(name, 3 * side + 2 * gap, 4 * side + 3 * gap, keyboard);
        var keys = new Button[order.Length];
        foreach (var (place, key) in order.Index())
        {
            var button = key switch
            {
                delete => SignButton("Delete", "left", side, Coral),
                done => SignButton("Done", "check", side, Green),
                _ => TextButton("Key" + key, $"{key}", side, side, Sky),
            };
            pad.Add(button.Pin(0, 1, place % columns * (side + gap), -(place / columns) * (side + gap)));
            keys[key] = button.Get<Button>()!;
        }
        keyboard.Buttons.AddRange(keys);
        return pad;
    }

    /// <summary>A choice of friends. Where more of them follow, the list fades out.</summary>
    public static SceneObject FriendChoice(string name, float width)
    {
        const int inSight = 3;
        var style = new ShapeStyle
        {
            Radius = 10.5f,
            Fill = Paper.WithAlpha(0),
            FillBottom = Paper,
        };
        var fading = Rect("Fading", 0, 0, new Shape { Style = style, IsPointerTarget = false }).Bottom(33, 3, 3);
        var choice = Choice(name, width, inSight);
        var view = choice.Find("List")!.Add(fading).Below<ScrollView>(inactive: true)!;
        view.Changed += at => fading.Active = at.Y > 0.02f && view.Content!.Height > view.Viewport.Height + 1;
        return choice;
    }
}
