namespace Varoland;

/// <summary>Marks a view whose sides keep their proportion, and knows its rectangle. No screen carries one now.</summary>
public sealed class AspectRatioLocker : Component
{
    RectTransform? rectTransform;

    public RectTransform RectT => rectTransform ??= Object.Rect!;
}
