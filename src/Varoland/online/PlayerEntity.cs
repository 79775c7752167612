namespace Varoland;

/// <summary>One player, as friends see them.</summary>
public sealed class PlayerEntity
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>Which of the fifteen faces, from 0.</summary>
    public int AvatarId { get; set; }
}
