namespace Engine;

/// <summary>Tells players something who look at other windows.</summary>
public sealed class Notices
{
    /// <summary>How the system shows a title and a text; without a window nothing does.</summary>
    public Action<string, string>? Teller { get; set; }

    public void Show(string title, string text) => Teller?.Invoke(title, text);
}
