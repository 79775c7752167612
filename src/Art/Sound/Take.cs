using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>The tape on which an effect is put together: voices at times, then room and tone for the whole.</summary>
public sealed partial class Take(int seed)
{
    const int BLOCK = 256;
    float[] data = new float[Tune.RATE];
    int length, next = seed * 1000;

    public Dice Dice { get; } = new(seed);

    int Seed => ++next;

    /// <summary>One of several ways, a different one in each version of the sound.</summary>
    public T Pick<T>(params T[] ways) => ways[(seed - 1) % ways.Length];

    public Take Add(double at, Voice voice)
    {
        int place = (int)(at * Tune.RATE);
        for (bool goesOn = true; goesOn; place += BLOCK)
        {
            if (place + BLOCK > data.Length) Array.Resize(ref data, Math.Max(data.Length * 2, place + BLOCK));
            goesOn = voice.Add(data.AsSpan(place, BLOCK));
            length = Math.Max(length, place + BLOCK);
        }
        return this;
    }

    /// <summary>
    /// Notes one after the other; "-" is a rest, "f4+a4" a chord, "_" holds the note before.
    /// 'ring' keeps notes sounding into those that follow, as in a strum.
    /// </summary>
    public Take Phrase(double at, double step, Instrument play, string notes, float force = 0.8f, double ring = 0)
    {
        var names = notes.Split(' ');
        for (int i = 0; i < names.Length; i++)
        {
            if (names[i] is "-" or "_") continue;
            int held = 1;
            while (i + held < names.Length && names[i + held] == "_") held++;
            var chord = names[i].Split('+');
            foreach (string note in chord)
                Add(at + i * step, play(Tune.Hz(note), (float)(held * step * 0.92 + ring),
                    force / MathF.Sqrt(chord.Length), Seed));
        }
        return this;
    }

    /// <summary>Many small things at random moments: so many a second, thinning out towards the end.</summary>
    public Take Grains(double at, double seconds, double each, Func<Dice, Voice> grain)
    {
        int count = (int)(seconds * each);
        for (int i = 0; i < count; i++)
        {
            double u = (i + Dice.Between(0, 1)) / count;
            Add(at + seconds * u * (0.7 + 0.3 * u), grain(Dice));
        }
        return this;
    }

    /// <summary>The same thing again and again, getting faster or slower; the grain hears how far it has got (0 to 1).</summary>
    public Take Ticks(double at, double seconds, double from, double to, Func<double, Voice> tick)
    {
        for (double t = 0; t < seconds; t += 1 / (from * Math.Pow(to / from, t / seconds)))
            Add(at + t, tick(t / seconds));
        return this;
    }

    /// <summary>Puts everything so far into a small room.</summary>
    public Take Room(float amount, float seconds = 0.5f)
    {
        var room = new Room(seconds);
        int end = length + (int)(seconds * 0.8f * Tune.RATE);
        if (end > data.Length) Array.Resize(ref data, end);
        room.Add(data.AsSpan(0, end).ToArray(), data, new float[end], amount);
        length = end;
        return this;
    }

    /// <summary>Leaves only what lies between two frequencies.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Take Between(float low, float high)
    {
        Filter bottom = new(low, 0.7f), top = new(high, 0.7f);
        for (int i = 0; i < length; i++)
        {
            bottom.Run(data[i]);
            top.Run(bottom.High);
            data[i] = top.Low;
        }
        return this;
    }

    /// <summary>Cuts silence, removes clicks at both ends and sets the level.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float[] Finish(double loudness, double ceiling)
    {
        var sound = Audible();
        var bottom = new Filter(50, 0.7f);
        for (int i = 0; i < sound.Length; i++)
        {
            bottom.Run(sound[i]);
            sound[i] = bottom.High;
        }
        int fade = Math.Min(sound.Length / 4, Tune.RATE / 25);
        for (int i = 0; i < fade; i++) sound[^(i + 1)] *= i / (float)fade;
        for (int i = 0; i < 24 && i < sound.Length; i++) sound[i] *= i / 24f;
        Level.Set(sound, loudness, ceiling);
        return sound;
    }

    // From the first moment less than 48 dB below the loudest one to the last: whoever presses something hears it at once.
    float[] Audible()
    {
        float peak = 0;
        foreach (float x in data.AsSpan(0, length)) peak = Math.Max(peak, Math.Abs(x));
        int start = 0, end = length;
        while (end > 1 && Math.Abs(data[end - 1]) < peak * 0.004f) end--;
        while (start < end - 1 && Math.Abs(data[start]) < peak * 0.004f) start++;
        return data[start..end];
    }
}
