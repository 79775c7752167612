namespace Engine;

/// <summary>Where copied text goes.</summary>
public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>A clipboard of this host alone, as long as no window brings the system's.</summary>
public sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
