using System.Collections.Concurrent;
using Art.Sound;

namespace Varoland;

/// <summary>Gives the engine the game's sounds by name. Effects and ambience are made when first heard and kept; music is played live.</summary>
sealed class DrawnSounds : IAudioClips
{
    const string PATH = "Sounds/";
    const double BED_SECONDS = 17;
    const int MARKET_ROUNDS = 3;
    const double REST_SECONDS = 60;
    const double SILENCE_SECONDS = 10;
    const int PIECE = 1 << 16;

    readonly ConcurrentDictionary<string, Lazy<AudioClip?>> known = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Effects whose samples are kept, the latest last.</summary>
    readonly LinkedList<Takes> heard = [];

    /// <summary>Whether something goes on while the music rests; else it soon plays again.</summary>
    public Func<bool> HasMurmur { get; set; } = static () => true;

    public AudioClip? Find(string path) =>
        known
            .GetOrAdd(path, path => new(() => path.StartsWith(PATH, StringComparison.OrdinalIgnoreCase) ? Make(path[PATH.Length..]) : null))
            .Value;

    /// <summary>Makes every effect on another thread, so that no frame has to wait for one.</summary>
    public Task Prepare() =>
        Task.Run(() =>
        {
            foreach (string name in Sounds.All.Keys)
                Find(PATH + name);
        });

    AudioClip? Make(string name)
    {
        if (Pieces.All.TryGetValue(name, out var piece))
            return new(name, new Art.Sound.Player(piece.Value).Round / (double)Engine.Speaker.RATE, () =>
                new Concert(
                    new(piece.Value)
                    {
                        RoundsBeforeRest = name.Equals(nameof(SoundTag.MUSIC_MARKET), StringComparison.OrdinalIgnoreCase)
                            ? MARKET_ROUNDS
                            : 0,
                        RestSeconds = () => HasMurmur() ? REST_SECONDS : SILENCE_SECONDS,
                    }
                )
            );
        if (Ambience.All.TryGetValue(name, out var bed))
        {
            var recorded = new Lazy<short[][]>(() =>
            {
                var sound = Record(bed());
                // Making a sound takes many times its memory, which would stay for minutes.
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
                return sound;
            });
            // Somewhere in its round: a till that always began with the same beeps would sound like a machine.
            return new(name, BED_SECONDS, () => new Tape(recorded.Value, Random.Shared.NextDouble()));
        }
        if (!Sounds.All.TryGetValue(name, out var effect))
            return null;
        var takes = new Takes(effect, heard);
        return new(name, takes.Seconds, () => new Tape(takes.Next()));
    }

    /// <summary>
    /// The versions of an effect in turn, never the same twice in a row. Only what was heard lately is kept: most effects are rare, and
    /// making one takes a few milliseconds of another thread.
    /// </summary>
    sealed class Takes(Art.Sound.Effect effect, LinkedList<Takes> heard)
    {
        const int MOST_KEPT = 12;

        Task<short[][]>? coming;
        int number;

        /// <summary>Those of the longest version, so that none is cut off.</summary>
        public double Seconds { get; } =
            Enumerable.Range(0, effect.Takes).Max(version => effect.Render(version).Length) / (double)Engine.Speaker.RATE;

        public short[][] Next()
        {
            Task<short[][]> now;
            lock (heard)
            {
                now = coming ?? Make();
                coming = effect.Takes > 1 ? Make() : now;
                heard.Remove(this);
                heard.AddLast(this);
                if (heard.Count > MOST_KEPT)
                {
                    heard.First!.Value.coming = null;
                    heard.RemoveFirst();
                }
            }
            return now.Result;
        }

        Task<short[][]> Make()
        {
            int version = number++ % effect.Takes;
            return Task.Run(() => Record(effect.Render(version)));
        }
    }

    /// <summary>
    /// Half as large as it is made: all sounds together take dozens of megabytes. In pieces, as a long array would lie behind what it was
    /// made of, and hold that hole open.
    /// </summary>
    static short[][] Record(float[] sound) =>
        [
            .. sound
                .Chunk(PIECE)
                .Select(static piece =>
                    Array.ConvertAll(piece, static value => (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue))
                ),
        ];

    /// <summary>Reads one recorded channel to both ears, once round from any place of it.</summary>
    sealed class Tape(short[][] sound, double start = 0) : IAudioReader
    {
        readonly int length = sound.Sum(static piece => piece.Length);
        int read;

        public int Read(Span<float> stereo)
        {
            int count = Math.Min(stereo.Length / 2, length - read),
                from = (int)(start * length) + read;
            for (int i = 0; i < count; i++)
            {
                int at = (from + i) % length;
                stereo[i * 2] = stereo[i * 2 + 1] = sound[at / PIECE][at % PIECE] / (float)short.MaxValue;
            }
            read += count;
            return count * 2;
        }

        public void Rewind() => read = 0;
    }

    /// <summary>Plays a piece without end; where it begins again, notes ring on.</summary>
    sealed class Concert(Art.Sound.Player player) : IAudioReader
    {
        public int Read(Span<float> stereo)
        {
            player.Fill(stereo);
            return stereo.Length;
        }

        public void Rewind() { }
    }
}
