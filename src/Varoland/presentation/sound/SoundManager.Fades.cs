namespace Varoland;

/// <summary>Changes of music and ambience that nobody should notice as a cut.</summary>
public sealed partial class SoundManager
{
    const float TRANSITION_SWITCH = 0.1f;
    const float TRANSITION_SWITCH_BACK = 0.1875f;

    AudioSource? currentMusicSource;
    AudioSource? newMusicSource;
    Routine? crossFade;

    /// <summary>Fades the sound's group out, changes to it, and fades in again, in half a second.</summary>
    public void PlayTransition(SoundTag sound, bool loop = false) => StartRoutine(Transition(sound, loop));

    IEnumerator<Wait> Transition(SoundTag sound, bool loop)
    {
        var type = sound.GetSoundType();
        float t = 0;
        while (t < TRANSITION_SWITCH)
        {
            t += Time.Step;
            Fade(type, 1 - t / TRANSITION_VOLUME_THRESHOLD);
            yield return Wait.Step;
        }
        Stop(type);
        Play(sound, loop);
        t = TRANSITION_SWITCH_BACK;
        while (t < TRANSITION_VOLUME_THRESHOLD)
        {
            t += Time.Step;
            Fade(type, t / TRANSITION_VOLUME_THRESHOLD);
            yield return Wait.Step;
        }
        Fade(type, DEFAULT_VOLUME);
        if (type == SoundGroup.MUSIC)
            currentMusicSource = GetSource(sound);
    }

    void Fade(SoundGroup type, float volume)
    {
        if (!IsMuted(type))
            SetVolume(type, volume);
    }

    /// <summary>Lets a piece of music take over from the one that plays, in three seconds. One that plays already goes on.</summary>
    public void PlayCrossFade(SoundTag sound, bool loop = false)
    {
        var now = crossFade is { IsDone: false } ? newMusicSource : currentMusicSource;
        if (now is { IsPlaying: true } && now == GetSource(sound))
        {
            now.Loop = loop;
            return;
        }
        if (crossFade is { IsDone: false })
        {
            crossFade.Stop();
            newMusicSource?.Stop();
        }
        crossFade = StartRoutine(CrossFade(sound, loop));
    }

    IEnumerator<Wait> CrossFade(SoundTag sound, bool loop)
    {
        if (sound.GetSoundType() != SoundGroup.MUSIC)
            yield break;
        var old = currentMusicSource;
        float oldVolume = old?.Volume ?? 0;
        // Back to what still fades out: it goes on instead of beginning again.
        bool returns = old is { IsPlaying: true } && old == GetSource(sound);
        if (!returns)
            Play(sound, loop);
        var next = newMusicSource = GetSource(sound);
        float from = returns ? oldVolume : 0;
        if (next != null)
            next.Volume = from;
        for (float t = 0; t < CROSSFADE_DURATION; )
        {
            t += Time.Step;
            if (old is { IsPlaying: true } && old != next)
                old.Volume = oldVolume * Math.Max(0, 1 - 2 * t / CROSSFADE_DURATION);
            if (next != null)
                next.Volume = float.Lerp(from, 1, Math.Min(1, t / CROSSFADE_DURATION));
            yield return Wait.Step;
        }
        if (old != next)
            old?.Stop();
        currentMusicSource = next;
    }
}
