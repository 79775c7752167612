using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

public enum Mood { Happy, Neutral, Sad }

/// <summary>Clothes. Apron, Bib, Vest and Gala are what employees wear in markets of level 2, 3, 4 and 5.</summary>
public enum Outfit { Tee, Hoodie, Shirt, Dress, Coat, Apron, Sport, Bib, Vest, Gala, Clown }

[Flags]
public enum Extras
{
    None = 0, Glasses = 1, Beard = 2, Headphones = 4, Cap = 8, Beanie = 16, Scarf = 32, Necklace = 64, Band = 128,
    Tie = 256, Bag = 512, Hat = 1024, Baby = 2048, Shades = 4096, Beret = 8192, Bow = 16384, Flowers = 32768,
    Nose = 65536, Cone = 131072, Bowler = 262144, Visor = 524288,
    OnHead = Headphones | Cap | Beanie | Band | Hat | Beret | Bow | Flowers | Cone | Bowler | Visor
}

/// <summary>A hair variation: the hair and what sits on it.</summary>
public readonly record struct Head(Hair Hair, Extras On = Extras.None);

/// <summary>A person's look: five colour slots, a hair variation, an outfit and extras; B and C are the other two heads.</summary>
public sealed record Look(SKColor Skin, SKColor HairColor, SKColor ClothA, SKColor ClothB, SKColor ClothC,
    Hair Hair = Hair.Short, Outfit Outfit = Outfit.Tee, Extras Extras = Extras.None, float Size = 1,
    Head B = default, Head C = default) : IFigure
{
    public Build Build => Build.Person with { Size = Size };
    public SKPoint TailPivot(bool back) => Figures.TailPivot(Hair, back);
    public void Paint(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn)
        => Figures.Paint(g, this, part, back, mood, eyes, turn);
}

/// <summary>
/// People, 118 high and 58 wide (hundredths of a world unit), the head nearly half of it. The front view looks to the
/// lower left, the back view to the upper right; mirroring gives the other two ways. Feet stand on (0, 0).
/// </summary>
public static partial class Figures
{
    /// <summary>Draws a person for a still picture. Held is drawn in front of the body and behind the near arm.</summary>
    public static void Draw(Pen g, Look k, Pose p, bool back = false, Mood mood = Mood.Happy, Action? held = null)
        => Rig.Draw(g, k, p, back, mood, held);

    internal static void Paint(Pen g, Look k, Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        switch (part)
        {
            case Part.Leg: Leg(g, k, turn); break;
            case Part.Foot: Shoe(g, k, back ? -1 : 1); break;
            case Part.Upper: UpperArm(g, k, turn); break;
            case Part.Fore: Forearm(g, k, turn); break;
            case Part.Torso: Torso(g, k, back); break;
            case Part.Skull: Skull(g, k, back); break;
            case Part.Face: Face(g, k, mood, eyes); break;
            case Part.Tail: HairTail(g, k, back); break;
            case Part.Top: if (!back) Fringe(g, k); Headwear(g, k, back); break;
        }
    }

    /// <summary>
    /// A round limb hanging from (0, 0). Its tones run only across, so that two segments meet without a seam,
    /// and follow the light from the upper left whatever the limb's turn.
    /// </summary>
    public static void Limb(Pen g, float r0, float r1, float length, SKColor c, float turn, float from = 0)
    {
        float a = turn * MathF.PI / 180, lit = -0.6f * MathF.Cos(a) - 0.8f * MathF.Sin(a), r = MathF.Max(r0, r1);
        SKColor Side(float s) => c.Tone(s > 0 ? 0.3f * s : 0.4f * s);
        using var b = new SKPathBuilder();
        b.MoveTo(-r0, from);
        b.ArcTo(new SKRect(-r0, from - r0, r0, from + r0), 180, 180, false);
        b.LineTo(r1, length);
        b.ArcTo(new SKRect(-r1, length - r1, r1, length + r1), 0, 180, false);
        b.Close();
        using var p = b.Detach();
        g.Blend(p, new(-r, 0), new(r, 0), [Side(-lit), c.Tone(0.04f), c, Side(lit)], [0.02f, 0.4f, 0.62f, 1]);
    }

    static bool LongSleeve(Look k)
        => k.Outfit is Outfit.Hoodie or Outfit.Coat or Outfit.Shirt or Outfit.Vest or Outfit.Gala or Outfit.Clown;

    static SKColor Sleeve(Look k) => k.Outfit is Outfit.Vest or Outfit.Gala ? Hex("FFF9F0") : k.ClothA;

    static void UpperArm(Pen g, Look k, float turn)
    {
        if (LongSleeve(k)) { Limb(g, 6, 5.4f, 10.5f, Sleeve(k), turn); return; }
        Limb(g, 4.4f, 4.5f, 10.5f, k.Skin, turn);
        Limb(g, 6, 6.2f, 5.4f, k.ClothA, turn);
    }

    static void Forearm(Pen g, Look k, float turn)
    {
        var hand = k.Outfit == Outfit.Clown ? Hex("FFFDF6") : k.Skin;
        Limb(g, 4.5f, 4.3f, 8, hand, turn);
        Limb(g, 5.6f, 5.6f, 11.4f, hand, turn, 10.4f);
        if (!LongSleeve(k)) return;
        Limb(g, 5.4f, 5.3f, 3.8f, Sleeve(k), turn);
        var cuff = k.Outfit switch { Outfit.Clown => k.ClothC, Outfit.Gala => Sun, _ => Sleeve(k).Tone(-0.24f) };
        g.Bar(-5.6f, 5.8f, 11.2f, 3.4f, 1.6f, cuff);
    }

    static void Leg(Pen g, Look k, float turn)
    {
        bool bare = k.Outfit is Outfit.Dress or Outfit.Sport;
        Limb(g, 6, bare ? 5 : 6, 18, bare ? k.Skin : k.ClothB, turn);
        if (k.Outfit == Outfit.Sport) Limb(g, 6.8f, 7, 4, k.ClothB, turn);
        if (k.Outfit == Outfit.Clown) g.Bar(-6.6f, 13, 13.2f, 4, 2, k.ClothC);
    }

    // The ankle is at (0, 0), the sole 6 below it.
    static void Shoe(Pen g, Look k, float f) => g.At(-2.4f * f, 2, () =>
    {
        if (k.Outfit == Outfit.Clown)
        {
            g.Body("M-17 0 C-18 -8 -9 -10 -3 -7 C0 -8 6 -8 8.6 -4 C9 0 8.6 4 6 4 L-13 4 C-16 4 -17 3 -17 0Z", k.ClothC);
            g.Bar(-16.4f, 2, 24, 2.6f, 1.3f, Cream);
            return;
        }
        g.Body("M-10 0 C-10 -7 -2 -8 1 -8 C6 -8 8.6 -5 8.6 0 C8.6 3.4 7 4 5 4 L-6 4 C-9 4 -10 3 -10 0Z", k.ClothC);
        g.Bar(-9.4f, 2.2f, 17.4f, 2.4f, 1.2f, Cream);
    }, sx: f);

    // ---- The people of the market ----

    public static readonly SKColor[] Skins = [Hex("FFDDBF"), Hex("FBC9A0"), Hex("E8AC7C"), Hex("C5865A"), Hex("8E5A40")];
    public static readonly SKColor[] Hairs = [Hex("F6C760"), Hex("C9763B"), Hex("7E4A35"), Hex("4C3344"), Hex("D8D3E2"), Hex("E56A4A")];

    /// <summary>One man and one woman of each customer group, each with three heads.</summary>
    public static readonly (string Group, Look Him, Look Her)[] People =
    [
        ("Eco",
            new(Skins[1], Hairs[2], Hex("7DBB5C"), Hex("B58A62"), Hex("F3E3BC"), Hair.Curly, Outfit.Tee, Extras.Beard | Extras.Bag,
                B: new(Hair.Locs), C: new(Hair.Knot)),
            new(Skins[0], Hairs[5], Hex("6FBF8B"), Hex("9C7A5A"), Hex("F7D06A"), Hair.Long, Outfit.Dress, Extras.Bag,
                B: new(Hair.Braid), C: new(Hair.Curly, Extras.Flowers))),
        ("Senior",
            new(Skins[0], Hairs[4], Hex("A08BD0"), Hex("8C8FA8"), Hex("6E5A4E"), Hair.Bald, Outfit.Shirt, Extras.Glasses,
                B: new(Hair.Short, Extras.Beret), C: new(Hair.Quiff)),
            new(Skins[1], Hairs[4], Hex("E58BB0"), Hex("9488B8"), Hex("7E5FA8"), Hair.Bun, Outfit.Coat, Extras.Glasses, 0.96f,
                new(Hair.Curly), new(Hair.LowBun))),
        ("Teeny",
            new(Skins[2], Hairs[3], Hex("4F9FE8"), Hex("59608F"), Hex("FF7D68"), Hair.Short, Outfit.Hoodie, Extras.Cap, 0.86f,
                new(Hair.Spiky), new(Hair.Afro, Extras.Headphones)),
            new(Skins[0], Hairs[0], Hex("FF8FB3"), Hex("5E76B8"), Hex("43CDB0"), Hair.Pony, Outfit.Hoodie, Extras.Headphones, 0.86f,
                new(Hair.Puffs), new(Hair.Pigtails, Extras.Cap))),
        ("Sporty",
            new(Skins[3], Hairs[3], Hex("FF7D5A"), Hex("4E5488"), Hex("FFE07A"), Hair.Short, Outfit.Sport, Extras.Band,
                B: new(Hair.Buzz), C: new(Hair.Spiky, Extras.Band)),
            new(Skins[1], Hairs[2], Hex("3DC9C0"), Hex("50538C"), Hex("FF9CC0"), Hair.Pony, Outfit.Sport, Extras.Band,
                B: new(Hair.Braid, Extras.Cap), C: new(Hair.Puffs, Extras.Band))),
        ("Junior",
            new(Skins[0], Hairs[1], Hex("FFC53E"), Hex("4F8BD0"), Hex("F4587F"), Hair.Quiff, Outfit.Tee, Extras.None, 0.76f,
                new(Hair.Spiky), new(Hair.Short, Extras.Cap)),
            new(Skins[4], Hairs[3], Hex("B583EC"), Hex("F08FB0"), Hex("FFD24A"), Hair.Puffs, Outfit.Dress, Extras.None, 0.76f,
                new(Hair.Pigtails), new(Hair.Bob, Extras.Bow))),
        ("Needy",
            new(Skins[1], Hairs[2], Hex("9DA87A"), Hex("7A7590"), Hex("B5785A"), Hair.Short, Outfit.Hoodie, Extras.Beanie | Extras.Beard,
                B: new(Hair.Bob), C: new(Hair.Spiky)),
            new(Skins[2], Hairs[3], Hex("B59A84"), Hex("77809C"), Hex("A85F74"), Hair.Bob, Outfit.Hoodie, Extras.Scarf,
                B: new(Hair.Long, Extras.Beanie), C: new(Hair.LowBun))),
        ("Hipster",
            new(Skins[0], Hairs[1], Hex("E2604F"), Hex("4A5080"), Hex("F6C760"), Hair.Quiff, Outfit.Shirt, Extras.Beard | Extras.Glasses,
                B: new(Hair.Knot), C: new(Hair.Short, Extras.Beanie)),
            new(Skins[3], Hairs[3], Hex("F4B73E"), Hex("3F6F80"), Hex("E2604F"), Hair.Bun, Outfit.Tee, Extras.Glasses,
                B: new(Hair.Afro), C: new(Hair.Locs))),
        ("Snob",
            new(Skins[0], Hairs[0], Hex("5B6CB8"), Hex("F3E6D0"), Hex("E25C78"), Hair.Quiff, Outfit.Coat, Extras.Scarf,
                B: new(Hair.Short, Extras.Beret), C: new(Hair.Short, Extras.Hat)),
            new(Skins[0], Hairs[0], Hex("F0708C"), Hex("F3E6D0"), Hex("FFF0DC"), Hair.Bob, Outfit.Coat, Extras.Necklace | Extras.Shades,
                B: new(Hair.LowBun), C: new(Hair.Waves, Extras.Band))),
        ("Upper class",
            new(Skins[1], Hairs[4], Hex("51487E"), Hex("51487E"), Hex("E0B04A"), Hair.Short, Outfit.Coat, Extras.Hat,
                B: new(Hair.Bald), C: new(Hair.Quiff)),
            new(Skins[2], Hairs[2], Hex("7C55B8"), Hex("E9D9F5"), Hex("FFD98A"), Hair.Long, Outfit.Dress, Extras.Hat | Extras.Necklace,
                B: new(Hair.Bun), C: new(Hair.Waves, Extras.Flowers))),
        ("Gourmet",
            new(Skins[2], Hairs[3], Hex("B8475A"), Hex("5E5470"), Hex("FFF0DC"), Hair.Bald, Outfit.Shirt, Extras.Beard | Extras.Tie,
                B: new(Hair.Short, Extras.Beret), C: new(Hair.Curly)),
            new(Skins[1], Hairs[5], Hex("A63F62"), Hex("5E5470"), Hex("FFD98A"), Hair.Bun, Outfit.Dress, Extras.Necklace,
                B: new(Hair.Bob, Extras.Beret), C: new(Hair.Braid))),
        ("Smart",
            new(Skins[4], Hairs[3], Hex("43CDB0"), Hex("50588C"), Hex("FFCB3E"), Hair.Afro, Outfit.Tee, Extras.Glasses, 0.84f,
                new(Hair.Buzz), new(Hair.Locs, Extras.Band)),
            new(Skins[2], Hairs[3], Hex("72B5F2"), Hex("50588C"), Hex("FF7D68"), Hair.Bob, Outfit.Shirt, Extras.Glasses, 0.84f,
                new(Hair.Braid), new(Hair.Puffs))),
        ("Busy",
            new(Skins[1], Hairs[2], Hex("E9F1FB"), Hex("53608F"), Hex("E5485F"), Hair.Short, Outfit.Shirt, Extras.Tie | Extras.Bag,
                B: new(Hair.Buzz, Extras.Headphones), C: new(Hair.Quiff)),
            new(Skins[3], Hairs[3], Hex("4E78C8"), Hex("4A4A74"), Hex("FFE3B0"), Hair.Pony, Outfit.Coat, Extras.Bag,
                B: new(Hair.LowBun), C: new(Hair.Bob))),
        ("Best-ager",
            new(Skins[2], Hairs[4], Hex("3FB5B8"), Hex("E8D7B8"), Hex("FF9C5A"), Hair.Quiff, Outfit.Tee, Extras.Shades | Extras.Beard,
                B: new(Hair.Pony), C: new(Hair.Short, Extras.Hat)),
            new(Skins[1], Hairs[4], Hex("FF9C72"), Hex("E8E0F0"), Hex("3FB5B8"), Hair.Bob, Outfit.Dress, Extras.Shades,
                B: new(Hair.Pixie, Extras.Flowers), C: new(Hair.Waves, Extras.Band))),
        ("Parents",
            new(Skins[1], Hairs[1], Hex("79B8F0"), Hex("6B75A8"), Hex("FFD06A"), Hair.Short, Outfit.Tee, Extras.Baby | Extras.Glasses,
                B: new(Hair.Spiky), C: new(Hair.Buzz, Extras.Cap)),
            new(Skins[3], Hairs[2], Hex("FFB14E"), Hex("5F7AB8"), Hex("8FE0CC"), Hair.Long, Outfit.Tee, Extras.Baby,
                B: new(Hair.Bun, Extras.Band), C: new(Hair.Pigtails))),
    ];

    /// <summary>The three hair variations of a look; variation 0 is the look itself.</summary>
    public static Look Variation(Look k, int i)
    {
        if (i == 0) return k;
        var head = i == 1 ? k.B : k.C;
        return k with { Hair = head.Hair, Extras = k.Extras & ~Extras.OnHead | head.On };
    }

    /// <summary>The look with another colour in one of its slots: skin, hair, and three of clothing.</summary>
    public static Look Colored(this Look k, int slot, string rgb)
    {
        var color = Hex(rgb);
        return slot switch
        {
            0 => k with { Skin = color }, 1 => k with { HairColor = color }, 2 => k with { ClothA = color },
            3 => k with { ClothB = color }, 4 => k with { ClothC = color }, _ => k,
        };
    }

    /// <summary>The same person on a cold day: long sleeves, a scarf, and mostly something warm on the head.</summary>
    public static Look InWinter(this Look k) => k with
    {
        Outfit = k.Outfit switch
        {
            Outfit.Tee or Outfit.Sport => Outfit.Hoodie,
            Outfit.Shirt or Outfit.Dress => Outfit.Coat,
            _ => k.Outfit,
        },
        Extras = (k.Extras & ~(Extras.Necklace | Extras.Tie | Extras.Shades)) | Extras.Scarf
            | ((k.Extras & Extras.OnHead) == 0 && k.Hair is Hair.Short or Hair.Bob or Hair.Long or Hair.Bald or Hair.Buzz
                ? Extras.Beanie : Extras.None),
    };

    /// <summary>The market's own people. Their clothes grow finer with the market's level, from 2 to 5.</summary>
    public static Look Staff(int i, int level = 2)
    {
        var (outfit, a, b, c) = level switch
        {
            <= 2 => (Outfit.Apron, Hex("2FB3AC"), Hex("4F5588"), Hex("FF8A70")),
            3 => (Outfit.Bib, Hex("FFF3DE"), Hex("3E7F96"), Hex("22A6A0")),
            4 => (Outfit.Vest, Hex("7A63C9"), Hex("4A4A80"), Hex("FFCB3E")),
            _ => (Outfit.Gala, Hex("157F8C"), Hex("3D3C70"), Hex("E8536F"))
        };
        Hair[] hair = [Hair.Pony, Hair.Short, Hair.Curly, Hair.Bob, Hair.Bun, Hair.Quiff, Hair.LowBun, Hair.Buzz];
        Extras on = (level, i % 2) switch { (<= 2, 1) when i % 4 == 1 => Extras.Cap, (3, 1) => Extras.Visor, (5, 1) => Extras.Beret,
            _ => Extras.None };
        return new(Skins[(i * 2 + 1) % 5], Hairs[(i + 2) % 4], a, b, c, hair[i % hair.Length], outfit, on,
            B: new(i % 2 == 0 ? Hair.Bob : Hair.Curly, on), C: new(i % 2 == 0 ? Hair.LowBun : Hair.Quiff, on));
    }

    /// <summary>Three clowns: a round one with a bowler, a tall one with a cone, and a wild one.</summary>
    public static readonly Look[] Clowns =
    [
        new(Skins[0], Hex("FF8A3C"), Hex("FFD24A"), Hex("4C9BE8"), Hex("F4587F"), Hair.Bald, Outfit.Clown, Extras.Nose | Extras.Bowler),
        new(Skins[1], Hex("4CC46A"), Hex("F4708F"), Hex("7A63C9"), Hex("43CDB0"), Hair.Puffs, Outfit.Clown,
            Extras.Nose | Extras.Cone, 1.04f),
        new(Skins[3], Hex("9A7CE4"), Hex("43CDB0"), Hex("FF7D68"), Hex("FFCB3E"), Hair.Afro, Outfit.Clown, Extras.Nose, 0.94f),
    ];
}
