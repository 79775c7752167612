namespace Varoland;

/// <summary>What touches the window. The mouse always counts as the first finger.</summary>
public static class Inputs
{
    public static int TouchCount => Host.Current.Pointer.TouchCount;
    public static bool IsMultiTouch => TouchCount > 1;

    /// <summary>In window pixels.</summary>
    public static Vector2 GetTouchPosition(int index) => Host.Current.Pointer.TouchPosition(index);
}
