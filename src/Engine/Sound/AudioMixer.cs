namespace Engine;

/// <summary>A part of the mixer with a volume of its own.</summary>
public sealed class AudioGroup
{
    public const float SILENCE = -80;

    /// <summary>In dB: 0 is full, <see cref="SILENCE"/> is nothing.</summary>
    public float Volume { get; set; }

    /// <summary>What samples are multiplied with.</summary>
    public float Gain => Volume <= SILENCE ? 0 : MathF.Pow(10, Volume / 20);
}

/// <summary>All groups of a host by name; asking for a new name makes the group.</summary>
public sealed class AudioMixer
{
    readonly Dictionary<string, AudioGroup> groups = [];

    public AudioGroup this[string name] => groups.TryGetValue(name, out var group) ? group : groups[name] = new();
}
