namespace Varoland;

/// <summary>What an effect is made of. Without seconds it stays until its owner ends it.</summary>
sealed record EffectRecipe(float Seconds, params ParticleStyle[] Layers)
{
    public bool Loop { get; init; }
    public bool Prewarm { get; init; }
}

/// <summary>
/// The look of every effect, in world units. Inside the interface the same recipes are drawn larger. One that is kept and played again
/// by its owner has no length of its own.
/// </summary>
static partial class Effects
{
    public const string PATH = "Prefabs/Effects/Effect_";

    static readonly Color[] Party = [Kit.Sun, Kit.Coral, Kit.Sky, Kit.Green, Kit.Grape, Color.Parse("FFA9BC")];
    static readonly Color[] Autumn = [Color.Parse("F2A13C"), Color.Parse("E5683F"), Color.Parse("C98A3A"), Color.Parse("F6C760")];
    static readonly Color[] Green = [Color.Parse("7FCB55"), Color.Parse("A5D870"), Color.Parse("46A35A")];
    static readonly Color[] Rose = [Color.Parse("FFC4D2"), Color.Parse("FFA9BC"), Color.White];

    /// <summary>What falls from a tree, by the number of the season.</summary>
    static Color[] Foliage(string season) =>
        season switch
        {
            "2" => [Color.White],
            "3" => Rose,
            "4" => Autumn,
            _ => Green,
        };

    static readonly Color Smoke = Color.Parse("8C8798");
    static readonly Color Steam = Color.Parse("FFFDF6");
    static readonly Color Dust = Color.Parse("EBDCC3");
    static readonly Color Shine = Color.Parse("FFF3A8");

    /// <summary>Every effect's path; some tags have further looks.</summary>
    public static IEnumerable<string> Paths =>
        Enum.GetValues<EffectTag>()
            .Select(static t => PATH + t.ToString().ToLowerInvariant())
            .Concat(Variants.Select(static v => PATH + v));

    static readonly string[] Variants =
    [
        "soap_bubbles_1",
        "soap_bubbles_2",
        "ballons_1",
        "windy_2",
        "windy_3",
        .. Enumerable.Range(1, 4).SelectMany(static season => new[] { "leaves_" + season, "pile_of_leaves_" + season }),
        .. Enumerable.Range(1, 5).SelectMany(static m => new[] { "shelf_sparkles_m" + m, "shelf_rotten_m" + m }),
    ];

    public static Func<SceneObject>? Family(string path)
    {
        if (!Paths.Contains(path, StringComparer.OrdinalIgnoreCase))
            return null;
        string name = path[PATH.Length..].ToLowerInvariant();
        // The longest tag that begins the name: SNOW is not the start of anything else, SHELF_ROTTEN_M2 is one of SHELF_ROTTEN.
        var tag = Enum.GetValues<EffectTag>()
            .Where(t => name.StartsWith(t.ToString(), StringComparison.OrdinalIgnoreCase))
            .MaxBy(static t => t.ToString().Length);
        string sub = name[tag.ToString().Length..].TrimStart('_');
        return () =>
        {
            var recipe = Recipe(tag, sub);
            return new SceneObject("Effect_" + name).With(new EffectBody { Recipe = recipe }, new Effect { Duration = recipe.Seconds });
        };
    }

    // ---- ways of moving ----

    static ParticleStyle Of(string picture, params Color[] colors) =>
        new()
        {
            Pictures = [Host.Current.Pictures?.Find("Textures/Effects/" + picture)],
            Colors = colors.Length > 0 ? colors : [Color.White],
        };

    /// <summary>All at once to every side, then down.</summary>
    static ParticleStyle Burst(int count, float size, string picture, params Color[] colors) =>
        Of(picture, colors) with
        {
            Burst = count,
            Size = (size * 0.7f, size),
            Speed = (0.9f, 2.2f),
            Life = (0.6f, 1.1f),
            Drag = 0.75f,
            Pull = new(0, -1.6f),
            Shrink = 0.5f,
            Spin = (-180, 180),
            Turn = (0, 360),
            Room = new(0.15f, 0.1f),
        };

    /// <summary>Appears here and there and goes again.</summary>
    static ParticleStyle Twinkle(float rate, float size, Vector2 room, string picture, params Color[] colors) =>
        Of(picture, colors) with
        {
            Rate = rate,
            Size = (size * 0.5f, size),
            Speed = (0, 0.12f),
            Life = (0.5f, 1),
            Room = room,
            Shrink = 0.3f,
            Spin = (-60, 60),
        };

    /// <summary>Goes up slowly, as smoke, steam and bubbles do.</summary>
    static ParticleStyle Rise(float rate, float size, string picture, params Color[] colors) =>
        Of(picture, colors) with
        {
            Rate = rate,
            Size = (size * 0.6f, size),
            Direction = 90,
            Spread = 16,
            Speed = (0.35f, 0.7f),
            Life = (1, 1.8f),
            Shrink = 1.7f,
            Room = new(0.12f, 0),
            Sway = 0.06f,
        };

    /// <summary>Comes down across the whole window.</summary>
    static ParticleStyle Fall(float rate, float size, float speed, string picture, params Color[] colors) =>
        Of(picture, colors) with
        {
            Rate = rate,
            Size = (size * 0.6f, size),
            Direction = -90,
            Spread = 8,
            Speed = (speed * 0.8f, speed * 1.2f),
            Life = 14 / speed,
            Room = new(12, 0.5f),
            Sway = 0.2f,
            Turn = (0, 360),
            Spin = (-50, 50),
        };

    /// <summary>Carried along by the wind.</summary>
    static ParticleStyle Blow(int count, float size, string picture, params Color[] colors) =>
        Of(picture, colors) with
        {
            Burst = count / 2,
            Rate = count / 2f,
            Size = (size * 0.6f, size),
            Direction = -35,
            Spread = 14,
            Speed = (2, 3.4f),
            Life = (2.5f, 4),
            Room = new(2, 0.8f),
            Sway = 0.35f,
            Turn = (0, 360),
            Spin = (-120, 120),
        };

    static ParticleStyle Flash(float size, string picture, Color color) =>
        Of(picture, color) with
        {
            Burst = 1,
            Size = size,
            Speed = 0,
            Life = 0.45f,
            Shrink = 1.8f,
            Alpha = 0.8f,
        };
}
