/*
 * Builds the intro's slides and card in code and then joins them to the components that run them.
 * Slide lays a backdrop and puts the given figures in front of it. The text and the buttons are
 * made before the Intro component, which receives references to them and to the StorySlides on the
 * slides' object.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>The story: three places that fill the window, the text in a card below, and a button on either side of it.</summary>
static class IntroScene
{
    [Scene("Intro")]
    static void Build()
    {
        var slides = Filling("Slides").Add(
            Slide(1, Motes(), Standing("Banana", "Textures/Story/banana", 92, 100, 110, -24, new Sway { Way = default, Turn = 4, Seconds = 3.2f })),
            Slide(2, Actor("Owner", "owner", 1.6f, 470, -300, -230),
                Idea("Key", "Textures/Story/key", -90, 160, 0), Idea("Broom", "Textures/UI/ui_icon_indicator_clean_up", 40, 215, 0.3f),
                Idea("Shelf", "Textures/UI/ui_icon_indicator_cash_up_1", 185, 180, 0.55f), Idea("Heart", "Textures/UI/ui_icon_indicator_new", 290, 80, 0.8f)),
            Slide(3, Confetti(), Actor("Pemby", "pemby", 1.1f, 430, 470, -240)));
        var text = Rect("Text", 0, 0, Kit.Label("", 27, Kit.Ink, "Bold")).Fill(30, 14, 30, 18);
        var previous = Kit.SignButton("Previous", "left", 88, Kit.Sky).Pin(0, 0.5f, -92, 0);
        var next = Kit.SignButton("Next", "right", 88, Kit.Green).Pin(1, 0.5f, 92, 0);
        var card = Rect("Card", 780, 116, new Shape { Style = Kit.CardStyle }).Pin(0.5f, 0, 0, 34).Add(text, previous, next);
        var screen = Kit.Screen(slides, card);

        var stage = slides.Add<StorySlides>();
        screen.Add(new Intro
        {
            Animator = stage, Text = text.Get<Text>()!, NextButton = next.Get<Button>()!, PreviousButton = previous.Get<Button>()!,
            NextButtonImage = next.Below<Image>()!, NextSprite = Kit.Sign("right"), CheckSprite = Kit.Sign("check"),
        });
    }

    static SceneObject Slide(int number, params ReadOnlySpan<SceneObject> front)
    {
        var slide = Filling("Slide" + number, new Clip());
        var place = Kit.Picture("Place", $"Textures/Story/story_{number}", 1800, 900);
        place.Add<Backdrop>();
        return slide.Add(place).Add(front);
    }

    static SceneObject Standing(string name, string path, float width, float height, float x, float y, params ReadOnlySpan<Component> parts) =>
        Kit.Picture(name, path, width, height).At(x, y).With(parts);

    /// <summary>
    /// The frames are numbered from 0, and the first also serves as the still picture, so
    /// StoryFrames must be at least 1. Half the height is added to y so that callers give the place
    /// of the feet: the owner, 470 high at -230, is put at 5.
    /// </summary>
    static SceneObject Actor(string name, string pictures, float seconds, float height, float x, float y)
    {
        var frames = Enumerable.Range(0, Art.Gallery.StoryFrames).Select(i => Host.Current.Pictures!.Find($"Textures/Story/{pictures}_{i}")).ToArray();
        return Rect(name, height * 0.8f, height, new Image { Picture = frames[0], KeepAspect = true, IsPointerTarget = false },
            new Flipbook { Pictures = frames, Seconds = seconds }).At(x, y + height / 2);
    }

    /// <summary>
    /// Positions are given relative to the owner's side of the slide: the key's x of -90 becomes
    /// -330. Shift differs for each idea so that they don't sway in step.
    /// </summary>
    static SceneObject Idea(string name, string path, float x, float y, float shift) =>
        Standing(name, path, 92, 92, x - 240, y, new Sway { Way = new(3, 8), Turn = 5, Seconds = 2.4f, Shift = shift });

    /// <summary>Dust that dances in the light.</summary>
    static SceneObject Motes()
    {
        var air = Filling("Dust");
        for (int i = 0; i < 16; i++)
        {
            // Scattered by arithmetic, not by chance, so the dust looks the same each time. For i
            // = 1 the size is 4 + 5 = 9, x is about 106 and y about 34.
            float size = 4 + i * 5 % 7, x = (i * 0.618f % 1 - 0.5f) * 900, y = (i * 0.382f % 1 - 0.3f) * 420;
            air.Add(Rect("Mote", size, size, new Shape { Style = new() { Radius = size / 2, Fill = Kit.Cream.WithAlpha(0.55f) }, IsPointerTarget = false },
                new Sway { Way = new(34 + i % 5 * 9, 22 + i % 3 * 12), Seconds = 7 + i % 4, Shift = i * 0.13f }).At(x, y));
        }
        return air;
    }

    static SceneObject Confetti()
    {
        Color[] colors = [Kit.Sun, Kit.Coral, Kit.Sky, Kit.Green, Kit.Grape];
        var air = Filling("Confetti");
        // The fractional part of i * 0.618 spreads the starts over the fall, and times of 5 to 8
        // seconds keep the pieces from moving in rows.
        for (int i = 0; i < 40; i++)
            air.Add(Rect("Piece", 9, 13, new Shape { Style = new() { Radius = 2, Fill = colors[i % 5] }, IsPointerTarget = false },
                new Falling { Seconds = 5 + i % 4, Shift = i * 0.618f % 1 }));
        return air;
    }
}
