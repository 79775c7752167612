using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Mixes all sources that play and sends them to the sound card, on a thread of its own. Without a card the game is silent until there is
/// one, and all else goes on.
/// </summary>
public sealed unsafe class Speaker(Host host) : IDisposable
{
    /// <summary>Pairs of left and right a second.</summary>
    public const int RATE = 44100;

    /// <summary>Pairs that are mixed at once.</summary>
    internal const int CHUNK = 441;

    // Seconds that are mixed ahead, as a press is heard so much later: what the device takes at once and a little more.
    const double AHEAD = 0.028;
    const double BEYOND_PIECE = 0.005;
    const double MOST_AHEAD = 0.08;

    // Each gap makes it more by so much, and each second without one less.
    const double GROWTH = 0.01;
    const double DECAY = 0.001;
    const int PAUSE_MILLISECONDS = 3;
    const int SHORTEST_RETRY_MILLISECONDS = 1000;
    const int LONGEST_RETRY_MILLISECONDS = 16000;
    const float CEILING = 0.95f;
    const float RELEASE = 1.0015f;
    const float FADE = 0.001f;

    /// <summary>Softer than this nobody hears anything.</summary>
    const float SILENT = 0.001f;

    readonly Dictionary<AudioSource, (Voice Voice, int Start)> sounding = [];
    readonly List<AudioSource> gone = [];
    Voice[] voices = [];
    float gain = 1;
    float loudness = 1;
    SDL_AudioStream* stream;
    Thread? thread;
    readonly AutoResetEvent wanted = new(false);
    volatile bool isOpen;
    volatile bool isMuted;
    volatile bool isResting;
    double leastAhead = AHEAD;

    /// <summary>How many clips sound now.</summary>
    public int Count => voices.Length;

    /// <summary>Somebody hears the game: a sound card, or a test that calls <see cref="Mix"/>.</summary>
    public bool IsOn { get; set; }

    /// <summary>Silence while the window is hidden. All that plays waits there, and costs nothing.</summary>
    public bool IsMuted
    {
        get => isMuted;
        set
        {
            isMuted = value;
            if (!value)
                wanted.Set();
        }
    }

    internal void Open()
    {
        IsOn = isOpen = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (isOpen)
            AlsaErrors.Silence();
        isResting = !isOpen || !OpenDevice();
        if (isResting)
        {
            string text = SystemLibraries.MissingForSound is { } package
                ? $"No sound without {package}, which is missing"
                : $"No sound until there is a sound card: {SDL_GetError()}";
            // When somebody reads the log.
            host.Post(() => host.Log.Warning(text));
        }
        if (!isOpen)
            return;
        thread = new(Run) { IsBackground = true, Name = "Sound" };
        thread.Start();
    }

    bool OpenDevice()
    {
        var spec = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = RATE,
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, null, 0);
        if (stream == null)
            return false;
        SDL_AudioSpec device;
        int piece;
        bool isKnown = SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(stream), &device, &piece);
        leastAhead = isKnown ? Math.Max(AHEAD, (double)piece / device.freq + BEYOND_PIECE) : MOST_AHEAD;
        SDL_ResumeAudioStreamDevice(stream);
        return true;
    }

    void CloseDevice()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
    }

    void Run()
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        var mix = new float[CHUNK * 2];
        double ahead = leastAhead;
        while (isOpen)
        {
            if (isResting || isMuted && loudness < SILENT)
            {
                Rest();
                continue;
            }
            // The device found nothing: this machine has too much to do just now for so short a queue.
            if (Queued == 0)
                ahead = Math.Min(MOST_AHEAD, ahead + GROWTH);
            while (isOpen && Queued < ahead)
            {
                ahead = Math.Max(leastAhead, ahead - DECAY * CHUNK / RATE);
                Mix(mix);
                fixed (float* data = mix)
                    SDL_PutAudioStreamData(stream, (nint)data, mix.Length * sizeof(float));
            }
            Thread.Sleep(PAUSE_MILLISECONDS);
        }
    }

    /// <summary>Gives the device back: one that is only paused goes on asking for silence.</summary>
    void Rest()
    {
        isResting = true;
        CloseDevice();
        // It may be gone when the player comes back, or not there yet, and come later.
        int pause = SHORTEST_RETRY_MILLISECONDS;
        do
        {
            wanted.WaitOne(isMuted ? Timeout.Infinite : pause);
            pause = Math.Min(pause * 2, LONGEST_RETRY_MILLISECONDS);
        } while (isOpen && (isMuted || !OpenDevice()));
        isResting = false;
    }

    /// <summary>Seconds that the device can still take.</summary>
    double Queued => SDL_GetAudioStreamQueued(stream) / (2.0 * sizeof(float) * RATE);

    /// <summary>The next moment of everything that sounds, for tests and recordings instead of a sound card.</summary>
    public void Mix(Span<float> stereo)
    {
        for (int from = 0; from < stereo.Length; from += CHUNK * 2)
        {
            var part = stereo[from..Math.Min(stereo.Length, from + CHUNK * 2)];
            part.Clear();
            foreach (var voice in Volatile.Read(ref voices))
                if (!voice.IsDone)
                    voice.Mix(part);
            Limit(part);
        }
    }

    // Many sounds at once become softer together instead of breaking.
    void Limit(Span<float> stereo)
    {
        foreach (ref float value in stereo)
        {
            float loud = MathF.Abs(value) * gain;
            gain = loud > CEILING ? gain * CEILING / loud : Math.Min(1, gain * (1 + (RELEASE - 1) / 100));
            loudness += ((isMuted ? 0 : 1) - loudness) * FADE;
            value *= gain * loudness;
        }
    }

    // ---- on the host's thread ----

    internal void Started(AudioSource source)
    {
        if (IsOn)
            sounding.TryAdd(source, (null!, -1));
    }

    /// <summary>Tells the mixing thread what has changed since the last frame.</summary>
    internal void Update()
    {
        if (sounding.Count == 0)
            return;
        bool changed = false;
        var ear = Ear;
        gone.Clear();
        foreach (var (source, (voice, start)) in sounding)
        {
            if (source.IsDestroyed || !source.IsPlaying)
            {
                voice?.Ends = true;
                if (isResting || voice is null or { IsDone: true })
                {
                    gone.Add(source);
                    changed = true;
                }
                continue;
            }
            // What begins in silence is heard only if it still lasts when that ends.
            if (isResting)
                continue;
            var now = voice;
            if (start != source.Starts)
            {
                voice?.Ends = true;
                now = new(source.Clip!, source.Loop);
                sounding[source] = (now, source.Starts);
                changed = true;
            }
            (now!.Left, now.Right) = Heard(source, ear);
            now.Pitch = Math.Clamp(source.Pitch, 0.25f, 3);
        }
        foreach (var source in gone)
            sounding.Remove(source);
        if (!changed)
            return;
        var fading = voices.Where(static v => v is { IsDone: false, Ends: true });
        var playing = sounding.Values.Select(static s => s.Voice).Where(static v => v != null);
        Volatile.Write(ref voices, [.. fading.Union(playing)]);
    }

    /// <summary>The point of the floor that the window looks at.</summary>
    Vector3 Ear
    {
        get
        {
            if (host.Floor.Camera is not { } camera)
                return default;
            var m = camera.Object.LocalToWorld;
            var (at, ahead) = (m.Translation, new Vector3(m.M31, m.M32, m.M33));
            return ahead.Y == 0 ? at : at - ahead * (at.Y / ahead.Y);
        }
    }

    static (float Left, float Right) Heard(AudioSource source, Vector3 ear)
    {
        float volume = source.Volume * (source.Output?.Gain ?? 1),
            side = 0;
        if (source.SpatialBlend > 0)
        {
            var way = source.Object.Position - ear;
            volume *= float.Lerp(1, source.HeardFrom(way.Length()), source.SpatialBlend);
            // The view looks along x and z: what lies to its right has more x and less z.
            side = Math.Clamp((way.X - way.Z) / 14, -0.7f, 0.7f) * source.SpatialBlend;
        }
        return (volume * MathF.Min(1, 1 - side), volume * MathF.Min(1, 1 + side));
    }

    public void Dispose()
    {
        isOpen = false;
        wanted.Set();
        thread?.Join();
        wanted.Dispose();
        CloseDevice();
    }
}
