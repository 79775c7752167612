namespace Varoland;

/// <summary>
/// Plays every sound by its tag. Each group has its own sources, which are reused: one sound is never heard twice at once, different
/// ones play side by side.
/// </summary>
public sealed partial class SoundManager : Singleton<SoundManager>
{
    public const string PARAM_VOLUME = "VOLUME";
    public const float DEFAULT_VOLUME = 1;
    public const float TRANSITION_DURATION = 0.5f;
    public const float CROSSFADE_DURATION = 3;
    public const float TRANSITION_VOLUME_THRESHOLD = 0.25f;
    public const float GROUP_VOLUME_MINIMUM = -80;
    public const float GROUP_VOLUME_MAXIMUM = 0;
    public const float GROUP_BGM_MAXIMUM = -2;

    const string KEY_SOUND = "LmADG97NFx";
    const string KEY_MUSIC = "V4JD3BrfVS";
    static readonly SoundGroup[] Groups = Enum.GetValues<SoundGroup>();

    readonly Dictionary<SoundTag, AudioClip?> clips = [];
    readonly List<AudioSource>[] sources =
    [
        [],
        [],
        [],
        [],
    ];
    Dictionary<SoundGroup, float>? volumesBeforeVideo;
    bool soundEnabled;
    bool musicEnabled;

    /// <summary>The sounds that were played so far.</summary>
    public IEnumerable<SoundTag> Sounds => clips.Keys;

    public AudioMixer AudioMixer => Host.Mixer;

    public bool SoundEnabled
    {
        get => soundEnabled;
        set => Switch(ref soundEnabled, value, KEY_SOUND);
    }

    public bool MusicEnabled
    {
        get => musicEnabled;
        set => Switch(ref musicEnabled, value, KEY_MUSIC);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        soundEnabled = TheOptions.GetBool(KEY_SOUND, true);
        musicEnabled = TheOptions.GetBool(KEY_MUSIC, true);
        ValidateSoundFlags();
        foreach (var group in Groups)
            CreateSource(group);
    }

    // ---- playing ----

    public void Play(SoundTag sound, bool loop = false, float pitch = 1)
    {
        var source = GetSource(sound) ?? GetFreeSource(sound.GetSoundType());
        source.Loop = loop;
        source.Clip = GetClip(sound);
        source.Pitch = pitch;
        source.Volume = DEFAULT_VOLUME;
        source.Play();
    }

    /// <summary>Starts every source of a group again.</summary>
    public void Play(SoundGroup type)
    {
        foreach (var source in sources[(int)type])
            source.Play();
    }

    public void Stop(SoundTag sound) => GetSource(sound)?.Stop();

    public void Stop(SoundGroup type)
    {
        foreach (var source in sources[(int)type])
            source.Stop();
    }

    public bool IsPlaying(SoundTag sound) => GetSource(sound) is { IsPlaying: true };

    public AudioClip? GetClip(SoundTag sound)
    {
        if (clips.TryGetValue(sound, out var clip))
            return clip;
        if (sound != SoundTag.NONE && Host.Clips != null)
            clip = Host.Clips.Find("Sounds/" + sound);
        return clips[sound] = clip;
    }

    /// <summary>The source that holds the sound, playing or not.</summary>
    AudioSource? GetSource(SoundTag sound) =>
        GetClip(sound) is { } clip ? sources[(int)sound.GetSoundType()].Find(s => s.Clip == clip) : null;

    AudioSource GetFreeSource(SoundGroup type) => sources[(int)type].Find(static s => !s.IsPlaying) ?? CreateSource(type);

    AudioSource CreateSource(SoundGroup type)
    {
        var source = new SceneObject(type.ToString(), Object).Add<AudioSource>();
        source.Output = Host.Mixer[type.ToString()];
        sources[(int)type].Add(source);
        return source;
    }

    /// <summary>Gives an object a source of its own that is heard from where it stands.</summary>
    public AudioSource Create3DSource(
        SceneObject parent,
        SoundGroup type = SoundGroup.FX,
        float minDistance = 0,
        float maxDistance = 5,
        float volume = 1,
        float spatialBlend = 1,
        Rolloff rolloffMode = Rolloff.Linear
    )
    {
        var source = parent.GetOrAdd<AudioSource>();
        source.Output = Host.Mixer[type.ToString()];
        (source.MinDistance, source.MaxDistance, source.Rolloff) = (minDistance, maxDistance, rolloffMode);
        (source.Volume, source.SpatialBlend) = (volume, spatialBlend);
        return source;
    }

    // ---- volumes ----

    /// <summary>Sets a group's volume from 0 to 1, where 1 is the loudest that the group may be.</summary>
    public void SetVolume(SoundGroup type, float value) =>
        Host.Mixer[type.ToString()].Volume = float.Lerp(GROUP_VOLUME_MINIMUM, Maximum(type), Math.Clamp(value, 0, 1));

    public void SetVolume(IReadOnlyDictionary<SoundGroup, float> values)
    {
        foreach (var (type, value) in values)
            SetVolume(type, value);
    }

    public float GetVolume(SoundGroup type) =>
        Math.Clamp(MathF.Abs((Host.Mixer[type.ToString()].Volume - GROUP_VOLUME_MINIMUM) / GROUP_VOLUME_MINIMUM), 0, 1);

    public void SetMute(SoundGroup type, bool mute = true) => SetVolume(type, mute ? 0 : DEFAULT_VOLUME);

    public bool GetMute(SoundGroup type) => GetVolume(type) == 0;

    /// <summary>Sets the music's volume on the scale of effects.</summary>
    public void SetBGMVolume(float value) =>
        Host.Mixer[nameof(SoundGroup.MUSIC)].Volume = float.Lerp(GROUP_VOLUME_MINIMUM, GROUP_VOLUME_MAXIMUM, Math.Clamp(value, 0, 1));

    /// <summary>Silences everything while a video plays, and brings it back.</summary>
    public void MuteForAdVideo(bool mute)
    {
        if (mute)
        {
            volumesBeforeVideo ??= Groups.ToDictionary(g => g, g => Host.Mixer[g.ToString()].Volume);
            foreach (var group in Groups)
                SetVolume(group, 0);
        }
        else if (volumesBeforeVideo != null)
        {
            foreach (var (group, volume) in volumesBeforeVideo)
                Host.Mixer[group.ToString()].Volume = volume;
            volumesBeforeVideo = null;
        }
    }

    static float Maximum(SoundGroup type) => type is SoundGroup.AMBIENT or SoundGroup.MUSIC ? GROUP_BGM_MAXIMUM : GROUP_VOLUME_MAXIMUM;

    bool IsMuted(SoundGroup type) => type == SoundGroup.MUSIC ? !musicEnabled : !soundEnabled;

    void ValidateSoundFlags()
    {
        foreach (var group in Groups)
            SetMute(group, IsMuted(group));
    }

    void Switch(ref bool held, bool value, string key)
    {
        if (!Replace(ref held, value))
            return;
        TheOptions.SetBool(key, value);
        ValidateSoundFlags();
    }
}
