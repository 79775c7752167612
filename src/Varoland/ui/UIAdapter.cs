/*
 * Gives a scene's screen controller short access to its views: Create, Show and Hide pass on to
 * the scene's UI and yield null when there is none.
 */
namespace Varoland;

/// <summary>The screen controller that a scene's root owns.</summary>
public abstract class UIAdapter : Component
{
    /// <summary>
    /// Set by UIBehaviour just after the adapter is added, so still null during its creation.
    /// </summary>
    public Component? Context { get; set; }

    protected static T? Create<T>(CanvasTag canvas, string? name = null)
        where T : UIComponent, new() => TheUI?.Create<T>(canvas, name);

    protected static T? Show<T>(CanvasTag canvas, string? name = null)
        where T : UIComponent, new() => TheUI?.Show<T>(canvas, name);

    protected static T? Hide<T>(CanvasTag canvas, string? name = null)
        where T : UIComponent, new() => TheUI?.Hide<T>(canvas, name);
}
