using System.Runtime.CompilerServices;

namespace Varoland;

/// <summary>Hears the pointer events of many objects, those that it registered with.</summary>
public abstract class InputEventHandler : Component
{
    WorldRaycaster? raycaster;
    SceneObject? currentObject;

    /// <summary>Writes every event to the log.</summary>
    public bool DebugEvents { get; set; }

    public WorldRaycaster? WorldRaycaster => raycaster = raycaster.Alive() ?? Host.Find<WorldRaycaster>();

    /// <summary>The object of the latest event that carried one.</summary>
    public SceneObject? CurrentObject => currentObject.Alive();

    /// <summary>What lies below the pointer on the layers of the mask, nearest first.</summary>
    public bool Raycast(PointerEvent e, out List<RayHit> hits, int layerMask)
    {
        hits = [];
        WorldRaycaster?.Raycast(e, hits, layerMask);
        return hits.Count > 0;
    }

    public T? TryGetEventObject<T>()
        where T : class => CurrentObject?.Above<T>();

    public virtual void OnPointerEnter(PointerEvent e) => Note(e.Entered);

    public virtual void OnPointerExit(PointerEvent e) => Note(e.Entered);

    public virtual void OnDrag(PointerEvent e) => Note(e.Dragged);

    public virtual void OnDrop(PointerEvent e) => Note(e.Dragged);

    public virtual void OnPointerDown(PointerEvent e) => Note(e.Entered);

    public virtual void OnPointerUp(PointerEvent e) => Note(e.Pressed);

    public virtual void OnPointerClick(PointerEvent e) => Note(e.Pressed);

    /// <summary>Somebody else may have walked under the pointer since.</summary>
    public virtual void OnPointerLongPress(PointerEvent e) => Note(e.Pressed);

    public virtual void OnSingleClick(PointerEvent e) => Log();

    public virtual void OnSelect() => Log();

    public virtual void OnDeselect() => Log();

    public virtual void OnBeginPinch(PinchEvent e) => Log();

    public virtual void OnPinch(PinchEvent e) => Log();

    public virtual void OnEndPinch(PinchEvent e) => Log();

    public virtual void OnScroll(PointerEvent e) => Log();

    public virtual void OnMove(Vector2 direction) => Log();

    public virtual void OnUpdateSelected() => Log();

    public virtual void OnInitializePotentialDrag(PointerEvent e) => Log();

    public virtual void OnBeginDrag(PointerEvent e) => Note(e.Dragged);

    public virtual void OnEndDrag(PointerEvent e) => Note(e.Dragged);

    public virtual void OnSubmit() => Log();

    public virtual void OnCancel() => Log();

    void Note(SceneObject? what, [CallerMemberName] string name = "")
    {
        currentObject = what;
        Log(name);
    }

    void Log([CallerMemberName] string name = "")
    {
        if (DebugEvents)
            Host.Log.Info($"{name}: {CurrentObject}");
    }
}
