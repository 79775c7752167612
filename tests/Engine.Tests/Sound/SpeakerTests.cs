/*
 * Tests what the speaker mixes: loudness by group, the end of a source, many sources at once and
 * loops without gaps. Play makes sources with a calculated tone, and Peak runs a frame and mixes
 * into the shared buffer until something is heard, then gives the highest value.
 */
namespace Engine.Tests;

public sealed class SpeakerTests : IDisposable
{
    readonly Host host = new(new() { Width = 64, Height = 64 });
    /// <summary>
    /// A tenth of a second: two floats, left and right, for each moment.
    /// </summary>
    readonly float[] heard = new float[Speaker.RATE / 10 * 2];

    public SpeakerTests() => host.Speaker.IsOn = true;

    public void Dispose() => host.Dispose();

    /// <summary>A steady tone at one loudness.</summary>
    sealed class Tone(double seconds, float loudness) : IAudioReader
    {
        int at;

        public int Read(Span<float> stereo)
        {
            // Counts in pairs of samples but returns floats, hence the doubling. At the end the
            // count is 0, which tells the reader's user that the tone is over.
            int count = Math.Min(stereo.Length / 2, (int)(seconds * Speaker.RATE) - at);
            for (int i = 0; i < count; i++, at++)
                stereo[i * 2] = stereo[i * 2 + 1] = loudness * MathF.Sin(at * 0.0627f);
            return count * 2;
        }

        public void Rewind() => at = 0;
    }

    AudioSource Play(double seconds, float loudness, bool loop = false)
    {
        var source = new SceneObject("Source").Add<AudioSource>();
        source.Clip = new("tone", seconds, () => new Tone(seconds, loudness));
        source.Loop = loop;
        source.Play();
        return source;
    }

    float Peak()
    {
        host.Frame();
        // A clip is made aside and joins a moment later.
        for (int i = 0; i < 1000 && Loudest() == 0; i++)
            Thread.Sleep(2);
        return Loudest();

        float Loudest()
        {
            host.Speaker.Mix(heard);
            return heard.Max(MathF.Abs);
        }
    }

    [Fact]
    public void SourcesAreHeardThroughTheirGroupUntilTheyEnd()
    {
        var source = Play(30, 0.5f);
        source.Output = host.Mixer["FX"];
        Assert.InRange(Peak(), 0.45f, 0.51f);
        // A volume of -20 means a tenth of the loudness, so 0.5 becomes 0.05.
        host.Mixer["FX"].Volume = -20;
        // This first buffer may still hold the change from the old volume, so its peak isn't
        // checked.
        Peak();
        Assert.InRange(Peak(), 0.045f, 0.055f);
        source.Stop();
        host.Frame();
        // The first buffer after a stop may still carry sound; only the second must be silent.
        host.Speaker.Mix(heard);
        host.Speaker.Mix(heard);
        Assert.Equal(0, heard.Max(MathF.Abs));
        host.Frame();
        host.Frame();
        Assert.Equal(0, host.Speaker.Count);
    }

    [Fact]
    public void ManyAtOnceNeverBreakAndLoopsHaveNoGap()
    {
        // At 0.0501 seconds the tone starts over within each buffer of 0.1, so the seam is always
        // in view.
        for (int i = 0; i < 20; i++)
            Play(0.0501, 0.8f, loop: true);
        // Simply added, twenty tones of 0.8 could reach 16; the mix has to stay below 1.
        Assert.InRange(Peak(), 0.5f, 0.96f);
        for (int i = 0; i < 5; i++)
        {
            host.Speaker.Mix(heard);
            Assert.InRange(heard.Max(MathF.Abs), 0.5f, 0.96f);
        }
        // The tone repeats about every 100 samples, so a window of 200 pairs holds two waves and
        // is silent only in a gap.
        for (int i = 0; i < heard.Length - 400; i += 200)
            Assert.NotEqual(0, heard.AsSpan(i, 400).ToArray().Max(MathF.Abs));
    }
}
