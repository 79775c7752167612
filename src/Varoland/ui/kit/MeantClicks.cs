namespace Varoland;

/// <summary>Keeps the ground behind a menu from closing it by a drag that missed: who listens to drags gets no click after one.</summary>
sealed class MeantClicks : Component, IDrag
{
    public void OnDrag(PointerEvent e) { }
}
