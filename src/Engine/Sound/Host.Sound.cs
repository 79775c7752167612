/*
 * Gives the host its sound; the speaker is made at first use.
 */
namespace Engine;

public sealed partial class Host
{
    public AudioMixer Mixer { get; } = new();

    public Speaker Speaker => field ??= new(this);

    /// <summary>Where sounds come from.</summary>
    public IAudioClips? Clips { get; set; }
}
