namespace Varoland;

/// <summary>A scene's root with its screen controller, which exists from the first frame.</summary>
public abstract class UIBehaviour<T> : AdvancedBehaviour
    where T : UIAdapter, new()
{
    public T UI_ADAPTER { get; private set; } = null!;

    protected override void Started()
    {
        base.Started();
        UI_ADAPTER = GetOrAdd<T>();
        UI_ADAPTER.Context = this;
    }
}
