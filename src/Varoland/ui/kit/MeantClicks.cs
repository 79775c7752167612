namespace Varoland;

/// <summary>Keeps the ground behind a menu from closing it by accident: by the second tap of two, or by a drag that missed.</summary>
sealed class MeantClicks : Component, IDrag
{
    const float SECONDS = 0.4f;

    double since;

    protected override void Activated()
    {
        since = Time.RealNow;
        Get<Button>()!.Interactable = false;
    }

    protected override void EachFrame()
    {
        if (Time.RealNow - since >= SECONDS)
            Get<Button>()!.Interactable = true;
    }

    /// <summary>Who listens to drags gets no click after one.</summary>
    public void OnDrag(PointerEvent e) { }
}
