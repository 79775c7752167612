namespace Varoland;

/// <summary>Where the player swipes and taps. A swipe means one thing, and tells it once.</summary>
public sealed class BlockDragArea : Component, IPointerClick, IBeginDrag, IDrag
{
    bool isDragging;

    public Action? Clicked { get; set; }

    /// <summary>Gets the way since the press; true when that was enough to mean something.</summary>
    public Func<Vector2, bool>? Dragged { get; set; }

    public void OnPointerClick(PointerEvent e) => Clicked?.Invoke();

    public void OnBeginDrag(PointerEvent e) => isDragging = true;

    public void OnDrag(PointerEvent e)
    {
        if (isDragging && Dragged?.Invoke(e.TotalUnits) == true)
            isDragging = false;
    }
}
