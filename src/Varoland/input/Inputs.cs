namespace Varoland;

/// <summary>What touches the window. The mouse always counts as the first finger.</summary>
public static class Inputs
{
    public static int TouchCount => 1;
    public static bool IsMultiTouch => TouchCount > 1;
    public static Vector2 GetTouchPosition(int index) => Vector2.Zero;
}
