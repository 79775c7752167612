using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>The story before the first market: three places, wide enough for every window, and who moves in front of them.</summary>
public static partial class Gallery
{
    /// <summary>Pictures of one moving figure, shown one after another.</summary>
    public const int STORY_FRAMES = 24;

    const float STORY_WIDTH = 1800, STORY_WIDEST = 3200, STORY_HEIGHT = 900, FIGURE_SIZE = 300;

    static void HangStory()
    {
        // Windows more than twice as wide as high see more of the land on either side.
        foreach (var (ending, wide) in new[] { ("", STORY_WIDTH), ("_wide", STORY_WIDEST) })
        {
            var room = new SKRect(-wide / 2, -STORY_HEIGHT / 2, wide / 2, STORY_HEIGHT / 2);
            Hang("Textures/Story/story_1" + ending, room, g => Place(g, wide, Forgotten(), 97, 3.65f, 3.65f, Forget));
            Hang("Textures/Story/story_2" + ending, room, g => Place(g, wide, Forgotten(swept: true), 101, 3.45f, 3.85f, null));
            Hang("Textures/Story/story_3" + ending, room, g => Place(g, wide, Levels.Build(1, furnished: true), 97, 3.65f, 3.65f, null));
        }

        // For every shape of window: first the street alone, then with the name over it.
        foreach (var (shape, wide) in new[] { ("16_9_wide", STORY_WIDEST), ("16_9", 1600f), ("16_10", 1440f), ("4_3", 1200f) })
        {
            var window = new SKRect(-wide / 2, -STORY_HEIGHT / 2, wide / 2, STORY_HEIGHT / 2);
            Hang("Textures/Splash/blank/splash_" + shape, window, g => Street(g, wide));
            Hang("Textures/Splash/default/splash_" + shape, window, g =>
            {
                Street(g, wide);
                g.At(0, -270, () => Find("Textures/Splash/name")!.Draw(g), 0.95f);
            });
        }

        Hang("Textures/Story/banana", new(-60, -110, 60, 20), g =>
        {
            g.Dot(4, 0, 40, 11, Ink.A(0.2f));
            g.Contour(1.6f, 0.55f, () => g.Card(0, 0, () => Products.Draw(g, "banana"), 320), new(-60, -110, 60, 20));
        });
        Hang("Textures/Story/key", new(-50, -50, 50, 50), g => g.Contour(1.6f, 0.55f, () => Key(g), new(-50, -50, 50, 50)));
        Move("owner", Figures.Staff(0, 1), Clips.Greet, Mood.Happy);
        Move("pemby", Mascot.Pemby, Mascot.Cheer, Mood.Happy);
    }

    static void Move(string name, IFigure who, Clip clip, Mood mood)
    {
        var room = new SKRect(-0.75f * FIGURE_SIZE, -1.75f * FIGURE_SIZE, 0.75f * FIGURE_SIZE, 0.15f * FIGURE_SIZE);
        // Its parts are painted once; a frame only puts them together.
        var puppet = new Lazy<Puppet>(() => new Puppet(who, 400).Prepare());
        for (int i = 0; i < STORY_FRAMES; i++)
        {
            var pose = clip.At(clip.Length * i / STORY_FRAMES);
            Hang($"Textures/Story/{name}_{i}", room, g =>
            {
                float high = Math.Clamp(pose.Jump / 60, 0, 0.8f);
                g.Dot(6, 0, 74 * (1 - high), 22 * (1 - high), Ink.A(0.2f));
                g.At(0, 0, () => puppet.Value.Draw(g.Canvas, pose, false, mood), FIGURE_SIZE);
            });
        }
    }

    static void Street(Pen g, float width) => Place(g, width, Levels.Build(2, furnished: true), 84, 3.4f, 3.6f, null);

    static void Key(Pen g) => g.At(0, 0, () =>
    {
        g.Stroke("M0 -8 L0 34 M0 32 L13 32 M0 20 L10 20", Sun.Tone(-0.25f), 11);
        g.Stroke("M0 -8 L0 33 M0 31 L12 31 M0 19 L9 19", Sun, 7);
        g.Ball(0, -22, 19, Sun);
        g.Dot(0, -22, 8, Sun.Tone(-0.5f));
        g.Dot(0, -21, 7, Hex("FFF8EC"));
    }, turn: 28);

    static void Place(Pen g, float width, Stage place, float scale, float x, float y, Action<Pen, float>? mood) =>
        g.At(-width / 2, -STORY_HEIGHT / 2, () =>
        {
            place.Render(g, width, STORY_HEIGHT, scale, x, y);
            mood?.Invoke(g, width);
        });

    /// <summary>The shop as it stood empty: a till, some boxes, traces of better days.</summary>
    static Stage Forgotten(bool swept = false)
    {
        var s = Levels.Build(1);
        Furnishing.Till(s, 1.2f, 1.1f, 1, 1, staffed: false);
        if (swept) return s;
        Furnishing.Rubbish(s, 5.2f, 5.3f, RubbishTag.BOXES);
        Furnishing.Rubbish(s, 4.9f, 1.6f, RubbishTag.PILE);
        Furnishing.Rubbish(s, 2.2f, 5.2f, RubbishTag.FOOTPRINTS);
        return s;
    }

    /// <summary>Dust lies over everything, and only the middle of the shop keeps some light.</summary>
    static void Forget(Pen g, float width)
    {
        using var dust = new SKPaint { Color = Hex("CFC4E4"), BlendMode = SKBlendMode.Multiply };
        g.Canvas.DrawRect(0, 0, width, STORY_HEIGHT, dust);
        using var glow = SKShader.CreateRadialGradient(new(width / 2, STORY_HEIGHT * 0.4f), width * 0.5f,
            [Hex("FFF0C8").A(0.22f), Hex("4A3158").A(0), Hex("4A3158").A(0.45f)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var light = new SKPaint { Shader = glow, IsDither = true };
        g.Canvas.DrawRect(0, 0, width, STORY_HEIGHT, light);
    }
}
