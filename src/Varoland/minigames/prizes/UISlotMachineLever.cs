namespace Varoland;

/// <summary>The lever is pulled by a tap, or as a lever is: downwards.</summary>
public sealed class UISlotMachineLever : Component, IBeginDrag, IDrag
{
    bool wasPulled;

    public Action? Pulled { get; set; }

    public void OnBeginDrag(PointerEvent e) => wasPulled = false;

    public void OnDrag(PointerEvent e)
    {
        if (wasPulled || e.Total.Y >= 0)
            return;
        wasPulled = true;
        Pulled?.Invoke();
    }
}
