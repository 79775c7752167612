namespace Varoland;

/// <summary>The parts of the mixer, each with a volume of its own.</summary>
public enum SoundGroup
{
    FX,
    VOICE,
    AMBIENT,
    MUSIC,
}

public static class SoundExtensions
{
    static readonly SoundGroup[] Groups = Enum.GetValues<SoundGroup>();
    static readonly SoundGroup[] GroupOfTag = [.. Enum.GetValues<SoundTag>().Select(FindGroup)];

    /// <summary>The group whose name begins the sound's name; effects are the rest.</summary>
    public static SoundGroup GetSoundType(this SoundTag sound) => GroupOfTag[(int)sound];

    static SoundGroup FindGroup(SoundTag sound) => Array.Find(Groups, g => sound.ToString().StartsWith(g + "_", StringComparison.Ordinal));
}
