namespace Varoland;

/// <summary>Lies over everything while the player shall read.</summary>
public sealed class UILock : Component, IPointerClick, IBeginDrag, IDrag, IEndDrag
{
    public void OnPointerClick(PointerEvent e) => TheHelp.OnTapBeside(e.Position);

    public void OnBeginDrag(PointerEvent e) => TheHelp.OnDragBeside(e);

    public void OnDrag(PointerEvent e) { }

    /// <summary>A hand that slips has tapped all the same.</summary>
    public void OnEndDrag(PointerEvent e) => TheHelp.OnTapBeside(e.Position);
}
