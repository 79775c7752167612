namespace Varoland;

/// <summary>The screen controller that a scene's root owns.</summary>
public abstract class UIAdapter : Component
{
    public Component? Context { get; set; }

    protected static T? Create<T>(CanvasTag canvas, bool recreate = false, string? name = null)
        where T : UIComponent, new() => UI.GetInstance()?.Create<T>(canvas, recreate, name);

    protected static T? Show<T>(CanvasTag canvas, bool recreate = false, string? name = null)
        where T : UIComponent, new() => UI.GetInstance()?.Show<T>(canvas, recreate, name);

    protected static T? Hide<T>(CanvasTag canvas, string? name = null)
        where T : UIComponent, new() => UI.GetInstance()?.Hide<T>(canvas, name);
}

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
