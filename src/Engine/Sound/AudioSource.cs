using System.Numerics;

namespace Engine;

/// <summary>How a sound fades with distance: evenly, or at once at first and slowly from then on, as outdoors.</summary>
public enum Rolloff
{
    Linear,
    Logarithmic,
}

/// <summary>Plays one clip at a time, from everywhere or from the place of its object.</summary>
public sealed class AudioSource : Component
{
    AudioClip? clip;
    double startedAt;
    bool playing;

    /// <summary>Another clip stops what plays.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            Stop();
            clip = value;
        }
    }

    public bool Loop { get; set; }
    public float Pitch { get; set; } = 1;

    /// <summary>From 0 to 1, on top of its group's.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The part of the mixer that it plays through; none plays at full volume.</summary>
    public AudioGroup? Output { get; set; }

    /// <summary>0 sounds the same everywhere, 1 fades and moves with the distance to the listener.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Full volume up to here, silence from <see cref="MaxDistance"/> on, in world units.</summary>
    public float MinDistance { get; set; } = 1;

    public float MaxDistance { get; set; } = 500;

    public Rolloff Rolloff { get; set; }

    /// <summary>What is left of the sound at a distance, from 1 to 0.</summary>
    internal float HeardFrom(float distance)
    {
        float near = 1 - Math.Clamp((distance - MinDistance) / Math.Max(0.01f, MaxDistance - MinDistance), 0, 1);
        // Halved with each doubling of the distance; the last bit fades evenly, so that nothing breaks off.
        return Rolloff == Rolloff.Linear ? near : Math.Min(1, MinDistance / Math.Max(0.01f, distance)) * Math.Min(1, near * 4);
    }

    /// <summary>Still sounding. Known without a device too: the clip's length and the clock tell.</summary>
    public bool IsPlaying =>
        playing && IsActiveAndEnabled && (Loop || Host.Clock.RealNow - startedAt < clip!.Seconds / Math.Max(0.01f, Pitch));

    /// <summary>Starts from the beginning, also what plays already.</summary>
    public void Play()
    {
        playing = clip != null;
        startedAt = Host.Clock.RealNow;
        Starts++;
        Host.Speaker.Started(this);
    }

    public void Stop() => playing = false;

    /// <summary>Grows with every start, so that the speaker notices that a clip began again.</summary>
    public int Starts { get; private set; }

    protected internal override void Deactivated() => Stop();
}
