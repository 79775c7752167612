namespace Varoland;

/// <summary>Lies over everything while the player shall read.</summary>
public sealed class UILock : Component, IPointerClick, IBeginDrag, IDrag, IEndDrag
{
    public void OnPointerClick(PointerEvent e) => TheHelp.OnTapBeside(e.Position);

    public void OnBeginDrag(PointerEvent e) => TheHelp.OnDragBeside(e);

    public void OnDrag(PointerEvent e) { }

    /// <summary>Who wanted to look around or to scroll shall not tap what lies where the hand ends.</summary>
    public void OnEndDrag(PointerEvent e) => TheHelp.Answer();
}
