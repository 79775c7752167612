namespace Varoland;

/// <summary>One effect: its maker plays, stops or ends it through this.</summary>
public sealed class Effect : Component
{
    IParticleSystem[] particles = [];
    float pendingDestroyDelay;

    public EffectTag Tag { get; private set; }
    public string? SubTag { get; private set; }

    /// <summary>Seconds that it lives; 0 leaves its end to others.</summary>
    public float Duration { get; set; }

    public string ComplexTag => GetComplexTag(Tag, SubTag);

    /// <summary>All its particle systems; the first is the main one.</summary>
    public IReadOnlyList<IParticleSystem> Particles =>
        particles.Length > 0 ? particles : particles = [.. AllBelow<IParticleSystem>(inactive: true)];

    Particles? Main => Particles.Count > 0 ? Particles[0].Particles : null;

    public bool IsUI => Particles.Any(static p => p is UIParticleSystem);
    public bool IsPlaying => Main is { IsPlaying: true };

    public bool PlayOnAwake
    {
        get => Particles.Count > 0 && Particles[0].PlayOnAwake;
        set
        {
            foreach (var system in Particles)
                system.PlayOnAwake = value;
        }
    }

    public bool Loop
    {
        get => Main is { Loop: true };
        set
        {
            foreach (var system in Particles)
                system.Particles.Loop = value;
        }
    }

    public bool Prewarm
    {
        get => Main is { Prewarm: true };
        set
        {
            foreach (var system in Particles)
                system.Particles.Prewarm = value;
        }
    }

    /// <summary>The tag's name and, if there is one, the sub-tag: what effects are kept by.</summary>
    public static string GetComplexTag(EffectTag tag, string? subTag) => string.IsNullOrEmpty(subTag) ? tag.ToString() : $"{tag}_{subTag}";

    /// <summary>Begins to count its time, if that is limited.</summary>
    public void Init()
    {
        if (Duration > 0)
            Object.DestroyAfter(Duration);
    }

    public void Init(EffectTag tag, string? subTag, float duration)
    {
        (Tag, SubTag) = (tag, subTag);
        if (duration > 0)
            Duration = duration;
        Init();
    }

    public void Play()
    {
        foreach (var system in Particles)
            system.Particles.Play();
    }

    public void Pause()
    {
        foreach (var system in Particles)
            system.Particles.Pause();
    }

    /// <summary>Emits nothing more; immediately takes away also what is on its way.</summary>
    public void Stop(bool immediately)
    {
        foreach (var system in Particles)
            system.Particles.Stop(immediately);
    }

    /// <summary>Lets it run out and go.</summary>
    public void Destroy(bool immediately)
    {
        Loop = false;
        Stop(immediately);
        Object.DestroyAfter(Main?.Style?.Seconds ?? 0);
    }

    /// <summary>Emits for so many seconds, and is gone after as many again.</summary>
    public void DestroyDelayed(float delay)
    {
        pendingDestroyDelay = delay;
        Delay(delay, DestroyDelayed);
    }

    void DestroyDelayed()
    {
        Loop = false;
        Stop(false);
        Object.DestroyAfter(pendingDestroyDelay);
    }

    /// <summary>Reads from the object's name what it is.</summary>
    public void FixTag() =>
        Tag = Enum.GetValues<EffectTag>()
            .FirstOrDefault(tag => Name.StartsWith(IDFactory.GetEffectId(tag), StringComparison.OrdinalIgnoreCase), Tag);

    public override string ToString() => $"Effect[Tag: {Tag}, Duration: {Duration}]";
}
