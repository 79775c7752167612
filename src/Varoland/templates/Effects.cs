/*
 * Maps an effect's path to a factory that builds it. Family checks the path against Paths, splits
 * the name into an EffectTag and a rest, and returns a function that asks Recipe for the layers
 * and wraps them in a scene object. Recipe starts each layer from a way of moving, such as Burst,
 * Rise or Flash, and changes single values of it using "with". These helpers all rest on Of, which
 * finds the picture and falls back to white when no colour is given. A new tag needs a row in
 * Recipe, a new look of a tag an entry in Variants.
 */
namespace Varoland;

/// <summary>What an effect is made of. Without seconds it stays until its owner ends it.</summary>
sealed record EffectRecipe(float Seconds, params ParticleStyle[] Layers)
{
    /// <summary>
    /// In the table below this goes together with 0 seconds. Rows that don't loop have a length,
    /// from 1.1 for MATCH3 to 5 for BALLONS and FEATHERS.
    /// </summary>
    public bool Loop { get; init; }
    /// <summary>
    /// Set for RAIN and SNOW, whose pieces live 14 / speed seconds: 0.875 for rain at speed 16,
    /// about 9.3 for snow at 1.5. With 9 flakes a second, a snowfall that began empty would need
    /// those 9.3 seconds to reach its full number of about 84.
    /// </summary>
    public bool Prewarm { get; init; }
}

/// <summary>
/// The look of every effect, in world units. Inside the interface the same recipes are drawn larger. One that is kept and played again
/// by its owner has no length of its own.
/// </summary>
static class Effects
{
    /// <summary>
    /// Paths puts this in front of each name and Family cuts off the same length again, so both
    /// follow when it changes. Templates asked for by their full path have to change with it.
    /// </summary>
    const string Path = "Prefabs/Effects/Effect_";

    /// <summary>
    /// Of passes the array itself on to the style, so one palette is shared by several recipes.
    /// Writing to an element would reach past a single effect.
    /// </summary>
    static readonly Color[] Party = [Kit.Sun, Kit.Coral, Kit.Sky, Kit.Green, Kit.Grape, Color.Parse("FFA9BC")];
    static readonly Color[] Autumn = [Color.Parse("F2A13C"), Color.Parse("E5683F"), Color.Parse("C98A3A"), Color.Parse("F6C760")];
    /// <summary>
    /// Inside this class the bare name Green means these three leaf colours, while the interface's
    /// single green has to be written Kit.Green. It is the palette of LEAVES for a rest other than
    /// 2, 3 or 4, so plain "leaves" and "leaves_1" look the same.
    /// </summary>
    static readonly Color[] Green = [Color.Parse("7FCB55"), Color.Parse("A5D870"), Color.Parse("46A35A")];
    /// <summary>
    /// White is among them so that some petals stay pale. LEAVES with the rest 3 and WINDY with the
    /// rest 2 take these colours, as do PETALS and BLOOMER.
    /// </summary>
    static readonly Color[] Rose = [Color.Parse("FFC4D2"), Color.Parse("FFA9BC"), Color.White];
    static readonly Color Smoke = Color.Parse("8C8798"), Steam = Color.Parse("FFFDF6"), Dust = Color.Parse("EBDCC3"), Shine = Color.Parse("FFF3A8");

    /// <summary>Every effect's path; some tags have further looks.</summary>
    public static IEnumerable<string> Paths => Enum.GetValues<EffectTag>().Select(static t => Path + t.ToString().ToLowerInvariant())
        .Concat(Variants.Select(static v => Path + v));

    /// <summary>
    /// Names with a rest behind the tag, which the enum's own names don't supply: nine written out
    /// and ten from the range, shelf_sparkles_m1 to shelf_rotten_m5. Each must begin with the name
    /// of a tag, or Family finds none for it. An entry only makes the path known. Its look differs
    /// where Recipe reads the rest, which it does for LEAVES, SOAP_BUBBLES and WINDY. So ballons_1
    /// looks like ballons, and the five shelf_rotten names share one recipe.
    /// </summary>
    static readonly string[] Variants =
    [
        "soap_bubbles_1", "soap_bubbles_2", "ballons_1", "windy_2", "windy_3", "leaves_1", "leaves_2", "leaves_3", "leaves_4",
        .. Enumerable.Range(1, 5).SelectMany(static m => new[] { "shelf_sparkles_m" + m, "shelf_rotten_m" + m }),
    ];

    /// <summary>
    /// Gives a factory instead of an object, so one look-up can serve for many copies. Null means
    /// that the path is not an effect's, and the caller can look elsewhere. Upper and lower case
    /// don't matter: "prefabs/effects/effect_SNOW" finds the same effect as the path in Paths.
    /// </summary>
    public static Func<SceneObject>? Family(string path)
    {
        // This check carries the lines below. It makes sure that the path is at least as long as
        // the prefix, so the cut can't fail, and that some tag begins the name. Without such a tag
        // MaxBy would throw, because an enum value can't be null. Paths is put together anew on
        // each call, so the cost is a walk over the tags and variants.
        if (!Paths.Contains(path, StringComparer.OrdinalIgnoreCase)) return null;
        // Lower case here makes the later comparison of the rest with "2" or "m2" and the object's
        // name independent of how the path was written.
        string name = path[Path.Length..].ToLowerInvariant();
        // The longest tag that begins the name: SNOW is not the start of anything else, SHELF_ROTTEN_M2 is one of SHELF_ROTTEN.
        var tag = Enum.GetValues<EffectTag>().Where(t => name.StartsWith(t.ToString(), StringComparison.OrdinalIgnoreCase)).MaxBy(static t => t.ToString().Length);
        // What is left behind the tag, without the underscore between them: "leaves_4" gives
        // LEAVES and "4", and "shelf_rotten_m2" gives SHELF_ROTTEN and "m2". For "booster_1" the
        // number belongs to the tag BOOSTER_1 itself, so the rest is empty. A name that is just a
        // tag has an empty rest too, and Recipe then takes the plain row.
        string sub = name[tag.ToString().Length..].TrimStart('_');
        // Only the tag and the rest are settled by now. The recipe waits until the factory is
        // called, because Of looks for its pictures in Host.Current at that moment.
        return () =>
        {
            // Rows with a condition on the rest stand before the plain row of the same tag, which
            // takes whatever is left: "soap_bubbles_2" is a single burst of 3 seconds, while
            // "soap_bubbles_1" and "soap_bubbles" loop. A tag without a row gets the look of
            // CLEAN_UP, so a forgotten one shows dust and sparks and raises no error.
            var recipe = Recipe(tag, sub);
            // Body and Effect must come from the same recipe, since one holds the layers and the
            // other the length. Taking the length from elsewhere could end the effect while its
            // layers still have pieces to show. A duration of 0 is the looping case, which its
            // owner has to end.
            return new SceneObject("Effect_" + name).With(new EffectBody { Recipe = recipe }, new Effect { Duration = recipe.Seconds });
        };
    }

    // ---- ways of moving ----

    static ParticleStyle Of(string picture, params Color[] colors) => new()
    {
        Pictures = [Host.Current.Pictures?.Find("Textures/Effects/" + picture)], Colors = colors.Length > 0 ? colors : [Color.White],
    };

    /// <summary>All at once to every side, then down.</summary>
    static ParticleStyle Burst(int count, float size, string picture, params Color[] colors) => Of(picture, colors) with
    {
        Burst = count, Size = (size * 0.7f, size), Speed = (0.9f, 2.2f), Life = (0.6f, 1.1f), Drag = 0.75f, Pull = new(0, -1.6f), Shrink = 0.5f,
        Spin = (-180, 180), Turn = (0, 360), Room = new(0.15f, 0.1f),
    };

    /// <summary>Appears here and there and goes again.</summary>
    static ParticleStyle Twinkle(float rate, float size, Vector2 room, string picture, params Color[] colors) => Of(picture, colors) with
    {
        Rate = rate, Size = (size * 0.5f, size), Speed = (0, 0.12f), Life = (0.5f, 1), Room = room, Shrink = 0.3f, Spin = (-60, 60),
    };

    /// <summary>Goes up slowly, as smoke, steam and bubbles do.</summary>
    static ParticleStyle Rise(float rate, float size, string picture, params Color[] colors) => Of(picture, colors) with
    {
        Rate = rate, Size = (size * 0.6f, size), Direction = 90, Spread = 16, Speed = (0.35f, 0.7f), Life = (1, 1.8f), Shrink = 1.7f,
        Room = new(0.12f, 0), Sway = 0.06f,
    };

    /// <summary>Comes down across the whole window.</summary>
    static ParticleStyle Fall(float rate, float size, float speed, string picture, params Color[] colors) => Of(picture, colors) with
    {
        Rate = rate, Size = (size * 0.6f, size), Direction = -90, Spread = 8, Speed = (speed * 0.8f, speed * 1.2f), Life = 14 / speed,
        Room = new(12, 0.5f), Sway = 0.2f, Turn = (0, 360), Spin = (-50, 50),
    };

    /// <summary>Carried along by the wind.</summary>
    static ParticleStyle Blow(int count, float size, string picture, params Color[] colors) => Of(picture, colors) with
    {
        Burst = count / 2, Rate = count / 2f, Size = (size * 0.6f, size), Direction = -35, Spread = 14, Speed = (2, 3.4f), Life = (2.5f, 4), Room = new(2, 0.8f),
        Sway = 0.35f, Turn = (0, 360), Spin = (-120, 120),
    };

    /// <summary>
    /// One piece that stands still, as its speed is 0, for 0.45 seconds. The table uses it as an
    /// accent beside a Burst, and it is over well within the shortest of those effects, MATCH3 with
    /// 1.1 seconds. Unlike its neighbours it takes exactly one colour, because a single piece has
    /// no use for a palette.
    /// </summary>
    static ParticleStyle Flash(float size, string picture, Color color) => Of(picture, color) with
    {
        Burst = 1, Size = size, Speed = 0, Life = 0.45f, Shrink = 1.8f, Alpha = 0.8f,
    };

    // ---- the table ----

    static EffectRecipe Recipe(EffectTag tag, string sub) => tag switch
    {
        EffectTag.CASH_IN => new(0, Of("note") with
        {
            Rate = 14, Size = (0.55f, 0.75f), Direction = 90, Spread = 50, Speed = (2.4f, 4), Pull = new(0, -5), Life = (0.9f, 1.2f), Spin = (-140, 140),
        }) { Loop = true },
        EffectTag.CLEAN_UP => new(1.4f, Burst(9, 0.26f, "spark", Color.White, Shine), Burst(6, 0.42f, "puff", Dust) with { Pull = default, Alpha = 0.8f }),
        EffectTag.CONFETTI => new(4, Burst(60, 0.16f, "paper", Party) with { Speed = (2, 6), Life = (1.8f, 3.2f), Drag = 0.8f, Pull = new(0, -2.2f), Spin = (-500, 500), Shrink = 1 }),
        EffectTag.BALLONS => new(5, Rise(3, 0.5f, "balloon", Party) with { Burst = 3, Seconds = 1.6f, Speed = (0.7f, 1.1f), Life = (3, 3.4f), Shrink = 1, Sway = 0.18f }),
        EffectTag.RAIN => new(0, Fall(90, 0.34f, 16, "drop") with { Sway = 0, Turn = 0, Spin = 0, Alpha = 0.75f }) { Loop = true, Prewarm = true },
        EffectTag.SNOW => new(0, Fall(9, 0.26f, 1.5f, "flake") with { Alpha = 0.9f }) { Loop = true, Prewarm = true },
        EffectTag.WAVES => new(2.2f, Of("ring") with { Burst = 2, Rate = 1.4f, Size = (0.4f, 0.7f), Speed = 0, Life = 1.2f, Shrink = 2.4f, Alpha = 0.7f },
            Twinkle(3, 0.3f, new(0.4f, 0.15f), "wave")),
        EffectTag.LEAVES => new(3.5f, Burst(14, 0.26f, "leaf", sub switch { "4" => Autumn, "2" => [Color.White], "3" => Rose, _ => Green })
            with { Life = (1.4f, 2.6f), Sway = 0.2f, Drag = 0.85f, Pull = new(0, -1.2f), Shrink = 1 }),
        EffectTag.FLOWERS => new(2.6f, Burst(9, 0.28f, "flower", Party) with { Life = (1.2f, 2), Sway = 0.1f, Shrink = 0.8f }),
        EffectTag.EXHAUST => new(0, Rise(5, 0.28f, "puff", Smoke) with { StaysBehind = true, Alpha = 0.5f, Speed = (0.2f, 0.4f) }) { Loop = true },
        EffectTag.REWARD => new(0, Twinkle(9, 0.4f, new(0.7f, 0.7f), "star"), Twinkle(8, 0.3f, new(0.8f, 0.8f), "spark", Shine)) { Loop = true },
        EffectTag.SPAWN => new(1.2f, Burst(10, 0.5f, "puff", Color.White, Steam) with { Speed = (0.5f, 1.3f), Pull = new(0, 0.4f), Shrink = 1.3f, Alpha = 0.9f },
            Burst(5, 0.22f, "star") with { Pull = default }),
        EffectTag.TREASURE => new(2, Burst(14, 0.3f, "coin") with { Direction = 90, Spread = 40, Speed = (2, 3.6f), Pull = new(0, -5), Shrink = 1 }, Flash(1.1f, "glow", Shine)),
        EffectTag.DRAG_ITEM => new(0, Twinkle(12, 0.26f, new(0.5f, 0.5f), "spark", Shine, Color.White)) { Loop = true },
        EffectTag.SLOT_MACHINE_LEVER => new(0, Rise(7, 0.24f, "star") with { Speed = (0.8f, 1.4f), Life = (0.5f, 0.9f), Shrink = 0.4f }) { Loop = true },
        EffectTag.SLOT_MACHINE_ITEM => new(1.4f, Flash(1.6f, "ring", Kit.Sun), Burst(12, 0.26f, "star") with { Speed = (1.4f, 2.6f), Pull = default }),
        EffectTag.SHELF_FILL_UP => new(1.4f, Rise(0, 0.26f, "refill") with { Burst = 1, Shrink = 1, Size = 0.4f, Life = 1 }, Burst(10, 0.2f, "spark", Color.White, Kit.Green)),
        EffectTag.SHELF_ROTTEN => new(0, Of("fly") with { Rate = 2.2f, Size = (0.08f, 0.12f), Speed = (0.1f, 0.4f), Life = (1, 1.8f), Room = new(0.3f, 0.2f), Sway = 0.16f },
            Rise(1.4f, 0.22f, "puff", Color.Parse("9DB45A")) with { Alpha = 0.45f }) { Loop = true },
        EffectTag.SHELF_SPARKLES => new(0, Twinkle(1.6f, 0.2f, new(0.36f, 0.26f), "spark", Shine, Color.White) with { Life = (0.7f, 1.1f) }) { Loop = true },
        EffectTag.UPGRADE_BUTTON => new(0, Rise(4, 0.24f, "up", Kit.Green, Shine) with { Room = new(0.6f, 0.2f), Shrink = 0.8f }) { Loop = true },
        EffectTag.NEW_CONTENT_TAB => new(0, Twinkle(4, 0.26f, new(0.7f, 0.26f), "star")) { Loop = true },
        EffectTag.NEW_CONTENT_ITEM => new(0, Twinkle(6, 0.28f, new(0.9f, 1), "spark", Shine, Kit.Sun)) { Loop = true },
        EffectTag.NEW_CONTENT_UPGRADE => new(1.8f, Burst(12, 0.3f, "up", Kit.Green, Kit.Sun) with { Direction = 90, Spread = 50, Pull = default, Spin = 0, Turn = 0 }, Flash(1.8f, "glow", Shine)),
        EffectTag.NEW_CONTENT_ELEMENT => new(1.8f, Flash(1.2f, "ring", Kit.Sun), Burst(12, 0.26f, "star") with { Direction = 90, Spread = 70 }, Burst(8, 0.2f, "spark", Shine)),
        EffectTag.BAKE_SMOKE => new(3, Rise(9, 0.5f, "puff", Color.Parse("6E6675"), Smoke) with { Seconds = 1.6f, Alpha = 0.75f }),
        EffectTag.RUBBISH => new(1.2f, Burst(5, 0.16f, "paper", Dust, Color.White) with { Speed = (0.6f, 1.2f) }, Burst(4, 0.3f, "puff", Dust) with { Pull = default, Alpha = 0.7f }),
        EffectTag.BOOSTER_1 => new(1.8f, Burst(7, 0.36f, "broom") with { Direction = 90, Spread = 70 }, Burst(12, 0.24f, "bubble"), Flash(1.6f, "ring", Kit.Sky)),
        EffectTag.BOOSTER_2 => new(1.8f, Burst(7, 0.36f, "refill") with { Direction = 90, Spread = 70 }, Burst(12, 0.22f, "spark", Kit.Green), Flash(1.6f, "ring", Kit.Green)),
        EffectTag.BOOSTER_3 => new(1.8f, Burst(8, 0.34f, "smile") with { Direction = 90, Spread = 70 }, Burst(10, 0.24f, "heart"), Flash(1.6f, "ring", Kit.Coral)),
        EffectTag.SOAP_BUBBLES when sub == "2" => new(3, Burst(16, 0.24f, "bubble") with { Direction = 90, Spread = 60, Life = (1.2f, 2.6f), Pull = new(0, 0.2f), Shrink = 1, Spin = 0, Turn = 0 }),
        EffectTag.SOAP_BUBBLES => new(0, Rise(2.4f, 0.2f, "bubble") with { Life = (1.8f, 3), Shrink = 1.2f, Sway = 0.14f, Spread = 30 }) { Loop = true },
        EffectTag.CLOWNS => new(2.4f, Burst(18, 0.2f, "ball", Party) with { Direction = 90, Spread = 60, Speed = (2, 3.4f), Pull = new(0, -4), Shrink = 1 }, Burst(16, 0.14f, "paper", Party)),
        EffectTag.FLIES => new(0, Of("fly") with { Rate = 5, Size = (0.1f, 0.14f), Speed = (0.2f, 0.6f), Life = (1, 2), Room = new(0.4f, 0.3f), Sway = 0.2f }) { Loop = true },
        EffectTag.TRASH => new(1.8f, Burst(4, 0.3f, "can"), Burst(3, 0.3f, "banana"), Burst(6, 0.18f, "paper", Color.White, Dust)),
        EffectTag.PETALS => new(3, Burst(16, 0.18f, "petal", Rose) with { Life = (1.6f, 2.6f), Sway = 0.2f, Drag = 0.85f, Pull = new(0, -0.9f), Shrink = 1 }),
        EffectTag.SUNFLOWER => new(2.4f, Burst(12, 0.2f, "petal", Kit.Sun, Kit.Coral) with { Life = (1, 2), Sway = 0.1f, Drag = 0.85f }, Burst(3, 0.3f, "flower", Kit.Sun)),
        EffectTag.WATER_FOUNTAIN => new(2.6f, Of("drop") with { Rate = 34, Seconds = 1.8f, Size = (0.14f, 0.22f), Direction = 90, Spread = 13, Speed = (2.4f, 3.2f), Pull = new(0, -5.5f), Life = 1.1f }),
        EffectTag.COMPACTOR_PRESS => new(1.2f, Burst(10, 0.5f, "puff", Dust, Smoke) with { Pull = default, Spread = 30, Direction = 0, Alpha = 0.8f }, Burst(7, 0.14f, "clod")),
        EffectTag.SPARKLES => new(1.4f, Burst(16, 0.28f, "spark", Color.White, Shine, Kit.Sun) with { Pull = default }),
        EffectTag.MATCH3 => new(1.1f, Flash(0.9f, "ring", Color.White), Burst(9, 0.2f, "ball", Party) with { Life = (0.4f, 0.8f) }),
        EffectTag.WINDY when sub == "2" => new(4.5f, Blow(12, 0.24f, "petal", Rose), Blow(3, 1, "gust") with { Alpha = 0.5f, Turn = 0, Spin = 0 }),
        EffectTag.WINDY when sub == "3" => new(4.5f, Blow(12, 0.32f, "leaf", Autumn), Blow(3, 1, "gust") with { Alpha = 0.5f, Turn = 0, Spin = 0 }),
        EffectTag.WINDY => new(4.5f, Blow(5, 1, "gust") with { Alpha = 0.6f, Turn = 0, Spin = 0 }),
        EffectTag.PILE_OF_LEAVES => new(2.6f, Burst(26, 0.28f, "leaf", Autumn) with { Direction = 90, Spread = 60, Speed = (1.4f, 3), Life = (1, 2), Sway = 0.14f, Shrink = 1 }),
        EffectTag.BATS => new(2.6f, Of("bat") with { Burst = 7, Size = (0.3f, 0.46f), Direction = 80, Spread = 55, Speed = (1.4f, 2.6f), Life = (1.4f, 2.2f), Sway = 0.24f, Room = new(0.2f, 0.1f) }),
        EffectTag.STRAW => new(1.6f, Burst(18, 0.24f, "straw") with { Direction = 90, Spread = 60 }),
        EffectTag.SOIL => new(1.5f, Burst(13, 0.15f, "clod") with { Direction = 90, Spread = 45, Speed = (1.2f, 2.4f), Pull = new(0, -4.5f), Shrink = 1 }),
        EffectTag.BLOOMER => new(2.4f, Burst(6, 0.34f, "flower", Rose) with { Speed = (0.5f, 1.1f), Pull = default, Life = (1.2f, 2) }, Twinkle(10, 0.2f, new(0.4f, 0.3f), "spark", Shine)),
        EffectTag.FEATHERS => new(5, Burst(6, 0.34f, "feather", Color.White, Color.Parse("D9C9B4")) with { Life = (3, 4.5f), Sway = 0.4f, Speed = (0.4f, 1), Drag = 0.8f, Pull = new(0, -0.9f), Shrink = 1, Spin = (-30, 30) }),
        EffectTag.STAR_ROTATE => new(2, Burst(8, 0.34f, "star") with { Speed = (1, 1.4f), Spin = 300, Pull = default, Drag = 0.6f, Life = (1, 1.4f) }),
        _ => Recipe(EffectTag.CLEAN_UP, ""),
    };
}
