/*
 * Turns a named place around a picture into an offset, which PlayableAnimation adds to its
 * sprite's position to set where an effect appears.
 */
namespace Varoland;

/// <summary>Nine places around a picture.</summary>
public enum SpriteAlignment
{
    Center,
    TopLeft,
    TopCenter,
    TopRight,
    LeftCenter,
    RightCenter,
    BottomLeft,
    BottomCenter,
    BottomRight,
    Custom,
}

public static class SpriteAlignmentExtensions
{
    /// <summary>Where that is above a thing's foot, in world units.</summary>
    public static Vector2 GetOffset(this SpriteAlignment alignment)
    {
        float x = alignment switch
        {
            SpriteAlignment.TopLeft or SpriteAlignment.LeftCenter or SpriteAlignment.BottomLeft => -0.75f,
            SpriteAlignment.TopRight or SpriteAlignment.RightCenter or SpriteAlignment.BottomRight => 0.75f,
            _ => 0,
        };
        // Heights count up from the foot at 0: TopRight gives (0.75, 1.5) and Center (0, 0.75),
        // while Custom falls through both switches to (0, 0), like BottomCenter.
        float y = alignment switch
        {
            SpriteAlignment.TopLeft or SpriteAlignment.TopCenter or SpriteAlignment.TopRight => 1.5f,
            SpriteAlignment.Center or SpriteAlignment.LeftCenter or SpriteAlignment.RightCenter => 0.75f,
            _ => 0,
        };
        return new(x, y);
    }
}
