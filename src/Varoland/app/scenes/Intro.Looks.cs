using static Engine.Building;

namespace Varoland;

// Three places that fill the window, the text in a card below, and a button on either side of it.
partial class Intro
{
    const float OWNER_X = 0.3f;

    /// <summary>Of the pictures in which everybody's place is given. Those for wide windows have the same middle.</summary>
    const float ASPECT = 2;

    [Scene("Intro")]
    static void Build()
    {
        var slides = Filling("Slides")
            .Add(
                Slide(
                    1,
                    [
                        Standing("Banana", "Textures/Story/banana", 92, 100, 0.55f, 0.53f)
                            .With(
                                new Sway
                                {
                                    Way = default,
                                    Turn = 4,
                                    Seconds = 3.2f,
                                }
                            ),
                    ],
                    Motes()
                ),
                Slide(
                    2,
                    [
                        Actor("Owner", "owner", 1.6f, 470, OWNER_X, 0.29f),
                        Idea("Key", "Textures/Story/key", -110, 160, 0),
                        Idea("Broom", "Textures/UI/ui_icon_indicator_clean_up", 20, 215, 0.3f),
                        Idea("Money", "Textures/UI/ui_icon_indicator_cash_up_1", 165, 180, 0.55f),
                        Idea("Star", "Textures/UI/ui_icon_indicator_new", 270, 80, 0.8f),
                    ]
                ),
                Slide(3, [Actor("Pemby", "pemby", 1.1f, 430, 0.77f, 0.24f)], Confetti())
            );
        var intro = new Intro
        {
            text = new()
            {
                FontSize = 19,
                Color = Kit.Ink,
                AutoSize = true,
                MinSize = 15,
                IsSentence = true,
                IsPointerTarget = false,
            },
            stage = slides.Add<StorySlides>(),
        };
        var card = Rect("Card", 780, 116, new Shape { Style = Kit.CardStyle })
            .Pin(0.5f, 0, 0, 34)
            .Add(
                Rect("Text", 0, 0, intro.text).Fill(30, 14, 30, 18),
                Kit.SignButton("Previous", "left", 63, Kit.Sky).Pin(0, 0.5f, -92, 0).Out(out intro.previous),
                Kit.SignButton("Next", "right", 63, Kit.Green).Pin(1, 0.5f, 92, 0).Out(out intro.next).Out(out intro.nextSign)
            );
        var country = LanguageItem.Choose("Country").Pin(1, 1, -20, -20).Out(out intro.country);
        card.Add(new Reading(intro));
        // A slow machine may still draw the first place.
        var ground = Kit.Ground("Ground", Color.Parse("35BBB4"), Kit.Teal);
        Kit.Screen(ground, slides, Filling("Story", new Magnified { Panel = card.Rect }).Add(card), country).Add(intro);
    }

    /// <summary>In an upright window the card is higher, so that its letters can be larger, and the buttons hang on its lower edge.</summary>
    sealed class Reading(Intro intro) : Component
    {
        protected override void EachFrame()
        {
            var window = intro.Object.Rect!.Size;
            bool isUpright = window.X < window.Y;
            Object.Rect!.Size = isUpright ? new(620, 164) : new(780, 116);
            intro.text.Object.Fill(30, 14, 30, isUpright ? 36 : 18);
            var aside = isUpright ? new Vector2(-24, -82) : new(92, 0);
            intro.next.Object.Rect!.AnchoredPosition = aside;
            intro.previous.Object.Rect!.AnchoredPosition = aside with { X = -aside.X };
        }
    }

    /// <summary>A place with those who stand in it, and what moves in front.</summary>
    static SceneObject Slide(int number, ReadOnlySpan<SceneObject> there, params ReadOnlySpan<SceneObject> front)
    {
        var place = Kit.Picture("Place", Backdrop.PathFor($"Textures/Story/story_{number}"), 1800, 900);
        var image = place.Get<Image>()!;
        image.IsPointerTarget = true;
        if (image.Picture is { Size: var size })
            foreach (var who in there)
                Stand(who, 0.5f + (who.Rect!.AnchorMin.X - 0.5f) * ASPECT * size.Y / size.X, who.Rect.AnchorMin.Y);
        place.Add<Backdrop>().Middle = there[0].Rect!.AnchorMin.X;
        return Filling("Slide" + number, new Clip()).Add(place.Add(there)).Add(front);
    }

    /// <summary>With its middle at a place of the picture, given as fractions of it.</summary>
    static SceneObject Standing(string name, string path, float width, float height, float x, float y) =>
        Stand(Kit.Picture(name, path, width, height), x, y);

    static SceneObject Stand(SceneObject who, float x, float y)
    {
        who.Rect!.AnchorMin = who.Rect.AnchorMax = new(x, y);
        return who;
    }

    static SceneObject Actor(string name, string pictures, float seconds, float height, float x, float y)
    {
        var frames = Enumerable
            .Range(0, Art.Gallery.STORY_FRAMES)
            .Select(i => Host.Current.Pictures!.Find($"Textures/Story/{pictures}_{i}"))
            .ToArray();
        var actor = Rect(
            name,
            height * 0.8f,
            height,
            new Image
            {
                Picture = frames[0],
                KeepAspect = true,
                IsPointerTarget = false,
            },
            new Flipbook { Pictures = frames, Seconds = seconds }
        );
        actor.Rect!.Pivot = new(0.5f, 0.08f);
        return Stand(actor, x, y);
    }

    static SceneObject Idea(string name, string path, float x, float y, float shift) =>
        Standing(name, path, 92, 92, OWNER_X, 0.5f)
            .At(x, y)
            .With(
                new Sway
                {
                    Way = new(3, 8),
                    Turn = 5,
                    Seconds = 2.4f,
                    Shift = shift,
                }
            );

    /// <summary>Dust that dances in the light.</summary>
    static SceneObject Motes()
    {
        var air = Filling("Dust");
        for (int i = 0; i < 16; i++)
        {
            float size = 4 + i * 5 % 7,
                x = (i * 0.618f % 1 - 0.5f) * 900,
                y = (i * 0.382f % 1 - 0.3f) * 420;
            air.Add(
                Rect(
                        "Mote",
                        size,
                        size,
                        new Shape
                        {
                            Style = new() { Radius = size / 2, Fill = Kit.Cream.WithAlpha(0.55f) },
                            IsPointerTarget = false,
                        },
                        new Sway
                        {
                            Way = new(34 + i % 5 * 9, 22 + i % 3 * 12),
                            Seconds = 7 + i % 4,
                            Shift = i * 0.13f,
                        }
                    )
                    .At(x, y)
            );
        }
        return air;
    }

    static SceneObject Confetti()
    {
        Color[] colors = [Kit.Sun, Kit.Coral, Kit.Sky, Kit.Green, Kit.Grape];
        var air = Filling("Confetti");
        for (int i = 0; i < 40; i++)
            air.Add(
                Rect(
                    "Piece",
                    9,
                    13,
                    new Shape
                    {
                        Style = new() { Radius = 2, Fill = colors[i % 5] },
                        IsPointerTarget = false,
                    },
                    new Falling { Seconds = 5 + i % 4, Shift = i * 0.618f % 1 }
                )
            );
        return air;
    }
}
