using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>Who speaks: middle pitch, size of the head (1 = man, more = smaller), breath, tremble of age.</summary>
public sealed record Speaker(float Pitch, float Size, float Air, float Shake)
{
    public static readonly Speaker
        Child = new(330, 1.34f, 0.05f, 0.2f),
        Woman = new(220, 1.17f, 0.05f, 0.2f),
        Man = new(122, 1.00f, 0.04f, 0.2f),
        Granny = new(205, 1.13f, 0.09f, 1.3f),
        Grandpa = new(108, 0.96f, 0.09f, 1.2f),
        Girl = new(262, 1.22f, 0.06f, 0.2f),
        Boy = new(155, 1.07f, 0.05f, 0.3f);
}

/// <summary>
/// Friendly talk without words. Sounds are letters: vowels a e i o u @ (as in "the"), A (as in "cat"),
/// and h m n l r w y b d g. A colon makes the sound before it longer, a dot is a short silence.
/// The tune gives semitones above the speaker's middle pitch, spread evenly over the time.
/// </summary>
public sealed class Speech : Voice
{
    readonly record struct Sound(float F1, float F2, float F3, float Voice, float Air, float Length);

    const int STEP = 48;
    static readonly Wave Cords = new(n => (n == 1 ? 0.8 : 1) / Math.Pow(n, 0.95));

    static readonly Dictionary<char, Sound> Sounds = new()
    {
        ['a'] = new(740, 1150, 2450, 1.0f, 0, 1.3f), ['A'] = new(670, 1700, 2420, 1.0f, 0, 1.3f),
        ['e'] = new(500, 1850, 2500, 1.0f, 0, 1.1f), ['i'] = new(290, 2250, 3000, 1.0f, 0, 1.1f),
        ['o'] = new(480, 860, 2400, 1.0f, 0, 1.3f), ['u'] = new(320, 850, 2250, 1.0f, 0, 1.2f),
        ['@'] = new(500, 1400, 2450, 1.0f, 0, 0.8f), ['m'] = new(260, 1000, 2200, 0.45f, 0, 0.8f),
        ['n'] = new(260, 1500, 2500, 0.45f, 0, 0.6f), ['l'] = new(360, 1150, 2700, 0.65f, 0, 0.5f),
        ['r'] = new(400, 1150, 1650, 0.70f, 0, 0.5f), ['w'] = new(300, 680, 2200, 0.65f, 0, 0.5f),
        ['y'] = new(270, 2200, 2950, 0.70f, 0, 0.5f), ['b'] = new(250, 800, 2200, 0.10f, 0, 0.4f),
        ['d'] = new(260, 1700, 2600, 0.10f, 0, 0.4f), ['g'] = new(260, 1900, 2300, 0.10f, 0, 0.4f),
        ['h'] = new(500, 1400, 2450, 0.05f, 0.5f, 0.6f), ['.'] = new(500, 1400, 2450, 0, 0, 0.5f),
    };

    readonly Speaker who;
    readonly List<(float End, Sound Sound)> text = [];
    readonly float[] tune;
    readonly float force;
    readonly int length;
    readonly Dice dice;
    Ring one = new(70), two = new(95), three = new(150), four = new(260), high = new(400);
    float phase, level, air, f1, f2, f3, drift, tremble;
    int time, at;

    public Speech(Speaker who, string sounds, float seconds, float force, int seed, params float[] tune)
    {
        (this.who, this.tune, this.force) = (who, tune, force);
        length = (int)(seconds * Tune.RATE);
        dice = new Dice(seed);
        // The upper resonances belong to the head, not to the mouth: they stay where they are.
        four.Move(3450 * who.Size);
        high.Move(4300 * who.Size);
        float total = 0;
        for (int i = 0; i < sounds.Length; i++)
        {
            if (sounds[i] == ':')
            {
                total += text[^1].Sound.Length;
                text[^1] = (total, text[^1].Sound);
                continue;
            }
            var sound = Sounds[sounds[i]];
            // Breath has the mouth already open for the vowel after it.
            if (sounds[i] == 'h' && i + 1 < sounds.Length && Sounds.TryGetValue(sounds[i + 1], out var vowel))
                sound = vowel with { Voice = 0.05f, Air = 0.5f, Length = 0.6f };
            total += sound.Length;
            text.Add((total, sound));
        }
        for (int i = 0; i < text.Count; i++) text[i] = (text[i].End / total, text[i].Sound);
        (f1, f2, f3) = (text[0].Sound.F1, text[0].Sound.F2, text[0].Sound.F3);
    }

    [MethodImpl(NOW)]
    public override bool Add(Span<float> to)
    {
        for (int start = 0; start < to.Length && time < length; start += STEP)
        {
            int end = Math.Min(Math.Min(start + STEP, to.Length), start + length - time);
            float u = time / (float)length;
            while (at < text.Count - 1 && u >= text[at].End) at++;
            var goal = text[at].Sound;

            // Lips and tongue need about 20 ms to get from one sound to the next.
            const float glide = 0.055f;
            f1 += (goal.F1 - f1) * glide;
            f2 += (goal.F2 - f2) * glide;
            f3 += (goal.F3 - f3) * glide;
            one.Move(f1 * who.Size);
            two.Move(f2 * who.Size);
            three.Move(f3 * who.Size);

            float rise = (goal.Voice - level) * 0.09f / STEP;
            float gasp = (goal.Air - air) * 0.09f / STEP;
            float step = Pitch(u) / Tune.RATE;
            var cords = Cords.For(step * Tune.RATE);
            var (r1, r2, r3, r4, r5) = (one, two, three, four, high);
            float place = phase, loud = level, breath = air, left = length - time;
            for (int i = start; i < end; i++)
            {
                loud += rise;
                breath += gasp;
                if ((place += step) >= 1) place -= 1;
                float x = Wave.Read(cords, place) * loud + dice.Wide() * (breath * 0.35f + loud * who.Air * place);
                x = r5.Run(r4.Run(r3.Run(r2.Run(r1.Run(x)))));
                to[i] += x * force * Math.Min((left -= 1) / 2600f, 1);
            }
            (one, two, three, four, high) = (r1, r2, r3, r4, r5);
            (phase, level, air) = (place, loud, breath);
            time += end - start;
        }
        return time < length;
    }

    float Pitch(float u)
    {
        drift += (dice.Wide() - drift * 0.2f) * 0.2f;
        if ((tremble += 5.6f * STEP / Tune.RATE) >= 1) tremble -= 1;
        float place = u * (tune.Length - 1);
        int i = Math.Min((int)place, tune.Length - 2);
        float part = place - i;
        part *= part * (3 - 2 * part);
        float steps = tune[i] + (tune[i + 1] - tune[i]) * part;
        steps += drift * 0.12f + MathF.Sin(2 * MathF.PI * tremble) * (0.08f + 0.35f * who.Shake);
        return who.Pitch * MathF.Pow(2, steps / 12);
    }

    // One resonance of the throat.
    struct Ring(float width)
    {
        readonly float keep = MathF.Exp(-MathF.PI * width / Tune.RATE);
        float a, b, c, y1, y2;

        public void Move(float hz)
        {
            c = -keep * keep;
            b = 2 * keep * MathF.Cos(2 * MathF.PI * Math.Min(hz, 9000) / Tune.RATE);
            a = 1 - b - c;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public float Run(float x)
        {
            float y = a * x + b * y1 + c * y2;
            y2 = y1;
            return y1 = y;
        }
    }
}
