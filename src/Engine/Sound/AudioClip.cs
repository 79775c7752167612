namespace Engine;

/// <summary>A sound by name. What it sounds like is made when it is first heard.</summary>
public sealed class AudioClip(string name, double seconds, Func<IAudioReader> open)
{
    public string Name => name;

    /// <summary>Its length, once through.</summary>
    public double Seconds => seconds;

    /// <summary>A new reader from the beginning. May run on any thread.</summary>
    public Func<IAudioReader> Open => open;
}

/// <summary>Gives a clip piece by piece: 44,100 pairs of left and right a second.</summary>
public interface IAudioReader
{
    /// <summary>Fills the span and returns how many values it wrote; less than asked for at the clip's end.</summary>
    int Read(Span<float> stereo);

    /// <summary>Goes back to the beginning, without a gap.</summary>
    void Rewind();
}

/// <summary>Where sounds come from; the game puts its own here. Paths ignore letter case.</summary>
public interface IAudioClips
{
    AudioClip? Find(string path);
}
