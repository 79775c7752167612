namespace Varoland;

/// <summary>Lies over everything while the player shall read.</summary>
public sealed class UILock : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e) => TheHelp.OnTapBeside(e.Position);
}
