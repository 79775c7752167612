namespace Engine;

/// <summary>
/// Plays clips by their names. A trigger starts the clip of that name once; meanwhile and afterwards parameters tell, through
/// <see cref="Choose"/>, which one is played at rest. What a clip or parameter list doesn't know is ignored.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, float> values = [];
    Posing? posing;
    AnimationClip? playing;
    float time;

    /// <summary>In the order in which <see cref="ClipLength"/> counts; the first is played at rest, if it loops.</summary>
    public IReadOnlyList<AnimationClip> Clips
    {
        get;
        set
        {
            field = value;
            IsIdle = false;
        }
    } = [];

    /// <summary>Finds by the parameters the clip that is played while no trigger's is.</summary>
    public Func<Animator, string?>? Choose { get; set; }

    /// <summary>A clip that was triggered came to its end undisturbed.</summary>
    public event Action<string>? Ended;

    /// <summary>Name of the clip that plays, or nothing.</summary>
    public string State => playing?.Name ?? "";

    /// <summary>Seconds since it began.</summary>
    public float StateTime => time;

    /// <summary>Its object has been active once.</summary>
    public bool IsInitialized => WasStarted;

    public float ClipLength(int index) => index >= 0 && index < Clips.Count ? Clips[index].Seconds : 0;

    public void SetTrigger(string name)
    {
        if (IsActiveAndEnabled && Find(name) is { } clip)
            Start(clip);
    }

    /// <summary>Begins a clip, also one that plays already.</summary>
    public void Play(string name) => SetTrigger(name);

    public void SetFloat(string name, float value) => values[name] = value;

    public void SetInt(string name, int value) => values[name] = value;

    public void SetBool(string name, bool value) => values[name] = value ? 1 : 0;

    public float GetFloat(string name) => values.GetValueOrDefault(name);

    public int GetInt(string name) => (int)GetFloat(name);

    public bool GetBool(string name) => GetFloat(name) != 0;

    AnimationClip? Find(string? name)
    {
        foreach (var clip in Clips)
            if (clip.Name == name)
                return clip;
        return null;
    }

    AnimationClip? Resting =>
        Choose != null ? Find(Choose(this))
        : Clips.Count > 0 && Clips[0].Loops ? Clips[0]
        : null;

    void Start(AnimationClip? clip)
    {
        posing?.End();
        (playing, time, IsIdle) = (clip, 0, false);
        if (clip != null)
            Pose(clip);
    }

    protected internal override void EachFrame()
    {
        if (playing is null or { Loops: true } && Resting is var resting && resting != playing)
            Start(resting);
        if (playing is not { } clip)
        {
            IsIdle = Choose == null;
            return;
        }
        float before = time;
        time += Host.Clock.FrameDelta;
        foreach (var (at, call) in clip.Events)
            if (at >= before && at < time)
                call(Object);
        if (playing != clip)
            return;
        if (time < clip.Seconds)
            Pose(clip);
        else if (clip.Loops)
        {
            time = clip.Seconds > 0 ? time % clip.Seconds : 0;
            foreach (var (at, call) in clip.Events)
                if (at < time)
                    call(Object);
            Pose(clip);
        }
        else
        {
            Start(Resting);
            Ended?.Invoke(clip.Name);
        }
    }

    void Pose(AnimationClip clip)
    {
        posing ??= new(Object);
        posing.Begin();
        clip.Pose(posing, time);
        posing.Apply();
    }

    protected internal override void Deactivated()
    {
        posing?.End();
        playing = null;
    }
}
