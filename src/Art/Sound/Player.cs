using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>
/// Plays a score live and without end: notes that still ring when the piece starts again simply go on ringing,
/// so there is no seam. Costs about one per cent of a core.
/// </summary>
public sealed class Player
{
    const int BLOCK = 128;

    sealed class Channel(Part part)
    {
        public readonly Part Part = part;
        public readonly List<Voice> Voices = [];
        public readonly float[] Mix = new float[BLOCK];
        public readonly float Left = MathF.Cos((part.Pan + 1) * MathF.PI / 4) * part.Gain;
        public readonly float Right = MathF.Sin((part.Pan + 1) * MathF.PI / 4) * part.Gain;
        public readonly Chorus? Chorus = part.Chorus ? new Chorus(0.6f) : null;
    }

    readonly Score score;
    readonly int solo;
    readonly Channel[] channels;
    readonly Room room = new(0.9f, 0.4f);
    readonly float[] left = new float[BLOCK], right = new float[BLOCK], send = new float[BLOCK];
    readonly double perBeat;
    readonly long length;
    long time;
    int next, used = BLOCK, seed, rounds;

    /// <summary>'solo' lets one part play alone, to hear or measure it.</summary>
    public Player(Score score, int solo = -1)
    {
        (this.score, this.solo) = (score, solo);
        channels = [.. score.Parts.Select(p => new Channel(p))];
        perBeat = 60.0 / score.Tempo * Tune.RATE;
        length = (long)(score.Length * perBeat);
    }

    /// <summary>After this many rounds it is silent for a while, so that nobody tires of the tune; 0 plays on and on.</summary>
    public int RoundsBeforeRest { get; init; }

    /// <summary>How long it is silent; asked all the while, as it may change in the middle.</summary>
    public Func<double> RestSeconds { get; init; } = static () => 60;

    /// <summary>Samples of one round.</summary>
    public long Round => length;

    /// <summary>Writes the next piece of music, left and right in turn.</summary>
    public void Fill(Span<float> stereo)
    {
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (used == BLOCK) NextBlock();
            stereo[i] = left[used];
            stereo[i + 1] = right[used++];
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void NextBlock()
    {
        used = 0;
        foreach (var channel in channels) Array.Clear(channel.Mix);
        Start();
        Array.Clear(left);
        Array.Clear(right);
        Array.Clear(send);
        foreach (var channel in channels)
        {
            float share = channel.Part.Room * channel.Part.Gain;
            for (int i = 0; i < BLOCK; i++)
            {
                float x = channel.Mix[i];
                var (a, b) = channel.Chorus?.Run(x) ?? (x, x);
                left[i] += a * channel.Left;
                right[i] += b * channel.Right;
                send[i] += x * share;
            }
        }
        room.Add(send, left, right, 0.5f);
        for (int i = 0; i < BLOCK; i++)
        {
            left[i] = Warmth.Soft(left[i] * score.Level);
            right[i] = Warmth.Soft(right[i] * score.Level);
        }
        time += BLOCK;
    }

    // Notes already sounding go first; new ones join in the middle of the block.
    void Start()
    {
        foreach (var channel in channels)
        {
            for (int i = channel.Voices.Count - 1; i >= 0; i--)
                if (!channel.Voices[i].Add(channel.Mix)) channel.Voices.RemoveAt(i);
        }
        while (true)
        {
            if (next == score.Notes.Count)
            {
                bool rests = RoundsBeforeRest > 0 && (rounds + 1) % RoundsBeforeRest == 0;
                long end = Math.Max(time, length + (rests ? (long)(RestSeconds() * Tune.RATE) : 0));
                if (time + BLOCK < end) return;
                next = 0;
                rounds++;
                time -= end;
            }
            var note = score.Notes[next];
            long start = (long)(note.Start * perBeat) - time;
            if (start >= BLOCK) return;
            next++;
            if (solo >= 0 && solo != note.Part) continue;
            var channel = channels[note.Part];
            float seconds = (float)(note.Length * perBeat / Tune.RATE);
            var voice = channel.Part.Play(Tune.Hz(note.Midi), seconds, note.Force, ++seed);
            if (voice.Add(channel.Mix.AsSpan((int)Math.Max(start, 0)))) channel.Voices.Add(voice);
        }
    }
}
