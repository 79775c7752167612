namespace Art.Sound;

/// <summary>
/// A sound without end: whatever runs over the end goes on at the beginning, and every filter hears the whole
/// round once before its second round is kept. So the seam is a place like any other.
/// </summary>
public sealed class Bed(double seconds, int seed)
{
    readonly float[] data = new float[(int)(seconds * Tune.RATE)];
    readonly float[] block = new float[256];
    int next = seed * 1000;

    public Dice Dice { get; } = new(seed);

    public Bed Add(double at, Voice voice)
    {
        int place = (int)(at * Tune.RATE);
        for (bool goesOn = true; goesOn;)
        {
            Array.Clear(block);
            goesOn = voice.Add(block);
            foreach (float x in block) data[place++ % data.Length] += x;
        }
        return this;
    }

    public Bed Add(double at, Action<Take> make, float force = 1)
    {
        var take = new Take(++next);
        make(take);
        return Add(at, new Replay(take.Finish(-20, -9), force));
    }

    /// <summary>Air in a band that grows and falls a whole number of times in a round.</summary>
    public Bed Air(float hz, float q, float force, int waves, float depth)
    {
        var noise = new float[data.Length];
        for (int i = 0; i < noise.Length; i++) noise[i] = Dice.Wide();
        var filter = new Filter(hz, q);
        float shift = Dice.Between(0, 6);
        for (int i = 0; i < 2 * data.Length; i++)
        {
            int k = i % data.Length;
            filter.Run(noise[k]);
            if (i < data.Length) continue;
            float swell = 1 + depth * MathF.Sin(shift + 2 * MathF.PI * waves * k / data.Length);
            data[k] += filter.Band * force * swell;
        }
        return this;
    }

    /// <summary>Things that happen now and then, spread over the round without falling into a rhythm.</summary>
    public Bed Often(int times, float force, Action<Take> make)
    {
        for (int i = 0; i < times; i++)
            Add((i + Dice.Between(0.1f, 0.9f)) * seconds / times, make, force * Dice.Between(0.5f, 1));
        return this;
    }

    public Bed Far(float amount, float low, float high)
    {
        var room = new Room(1.1f, 0.5f);
        Filter bottom = new(low, 0.7f), top = new(high, 0.7f);
        // Piece by piece, as both rounds at once would take six times the memory of the sound.
        float[] far = new float[block.Length], aside = new float[block.Length];
        for (int round = 0; round < 2; round++)
            for (int at = 0; at < data.Length; at += far.Length)
            {
                var piece = data.AsSpan(at, Math.Min(far.Length, data.Length - at));
                piece.CopyTo(far);
                room.Add(piece, far, aside, amount);
                for (int i = 0; i < piece.Length; i++)
                {
                    bottom.Run(far[i]);
                    top.Run(bottom.High);
                    if (round == 1) piece[i] = top.Low;
                }
            }
        return this;
    }

    public float[] Finish(double loudness)
    {
        float gain = Tune.Gain(loudness - Level.Average(data));
        for (int i = 0; i < data.Length; i++) data[i] *= gain;
        return data;
    }
}

/// <summary>The four beds by name. They carry no tune and leave the middle free for voices and music.</summary>
public static class Ambience
{
    public static readonly Dictionary<string, Func<float[]>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["AMBIENT_MARKET"] = Market,
        ["AMBIENT_CHECKOUT_ATMO"] = Till,
        ["AMBIENT_CHECKOUT_ATMO_ORIGINAL"] = OldTill,
        ["AMBIENT_CAR_ATMO"] = Cars,
    };

    static readonly string[] Chat =
        ["bala.ho:", "m@nado", "yala.mei", "h@u:", "nowe.da", "eli:ma", "dugo.na", "aha:", "mina.lo:m", "wobe.la"];

    static readonly Speaker[] People =
        [Speaker.Woman, Speaker.Man, Speaker.Girl, Speaker.Grandpa, Speaker.Boy, Speaker.Granny, Speaker.Man];

    static float[] Market()
    {
        var bed = new Bed(24, 3);
        // A dozen remarks, heard again and again at other speeds, make a crowd that never says anything.
        var remarks = Chat.Select((chat, i) =>
        {
            var take = new Take(i + 40);
            var who = People[i % People.Length];
            return take.Say(0, who, chat, 0.22f * chat.Length, 0.8f, 0, 3, -1, 2, -2).Finish(-24, -3);
        }).ToArray();
        // People talk in small groups, and between them it is quiet: a crowd that never pauses is only a rush.
        int said = 0;
        foreach (double start in new[] { 0.5, 4.9, 8.3, 13.6, 18.1 })
            for (int i = 0; i < 7; i++)
                bed.Add(start + i * 0.25 + bed.Dice.Between(0, 0.3f),
                    new Replay(remarks[said++ * 7 % remarks.Length], bed.Dice.Between(0.08f, 0.3f), bed.Dice.Between(0.86f, 1.12f)));
        return bed.Far(1.2f, 180, 1500)
            .Air(240, 0.5f, 0.030f, 3, 0.2f).Air(900, 0.4f, 0.006f, 5, 0.3f)
            .Often(5, 0.10f, t => t.Can(0, 2.4f, 0.4f).Can(0.08, 2.2f, 0.3f).Room(0.8f, 1).Between(200, 2500))
            .Often(7, 0.07f, t => t.Box(0, 1.2f, 0.5f).Room(0.8f, 1).Between(100, 2000))
            .Finish(Family.Ambience.Loudness - 4);
    }

    static float[] Till() => new Bed(17, 5)
        .Air(210, 1.2f, 0.045f, 4, 0.2f).Air(1900, 0.7f, 0.004f, 7, 0.5f)
        .Often(11, 0.16f, t => t.Tone(0, 0.065f, 1568, 1568, 0.3f, Shape.Hold))
        .Often(9, 0.14f, t => t.Box(0, 0.8f, 0.5f).Paper(0.05, 0.2, 0.3f, 2600))
        .Often(5, 0.10f, t => t.Glass(0, 1.2f, 0.4f).Box(0.1, 1, 0.3f))
        .Often(3, 0.12f, t => t.Ticks(0, 0.5, 34, 34, _ => Take.Tick(900, 0.2f, 0.01f)).Paper(0.5, 0.12, 0.5f))
        .Far(0.5f, 120, 5000).Finish(Family.Ambience.Loudness);

    static float[] OldTill() => new Bed(19, 8)
        .Air(170, 1.1f, 0.045f, 5, 0.25f)
        .Often(12, 0.16f, t => t.Ticks(0, 0.5, 9, 6, _ => Take.Tick(t.Dice.Between(700, 1000), 0.3f, 0.02f)))
        .Often(4, 0.16f, t => t.Bell(0, "d6", 0.6f).Can(0.04, 2.2f, 0.6f).Coins(0.15, 4, 0.4, 0.3f))
        .Often(7, 0.10f, t => t.Paper(0, 0.35, 0.6f, 2200))
        .Far(0.5f, 120, 5000).Finish(Family.Ambience.Loudness);

    static float[] Cars() => new Bed(21, 9)
        .Air(120, 0.7f, 0.10f, 2, 0.35f).Air(420, 0.6f, 0.018f, 3, 0.4f)
        .Often(3, 0.5f, t => t.Pass(0, t.Dice.Between(5, 7), t.Dice.Between(70, 95)).Between(60, 1200))
        .Often(2, 0.16f, t => t.Box(0, 1.8f, 0.7f).Room(0.5f, 0.8f))
        .Often(4, 0.05f, t => t.Tweet(0, 0.19, 0.12f, 0.5f, 3300, 3700, 2900, 2700, 3500, 3300).Room(0.7f, 1.2f))
        .Far(0.3f, 45, 4500).Finish(Family.Ambience.Loudness);
}
