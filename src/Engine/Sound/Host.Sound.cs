namespace Engine;

public sealed partial class Host
{
    public AudioMixer Mixer { get; } = new();

    /// <summary>Where sounds come from.</summary>
    public IAudioClips? Clips { get; set; }
}
