namespace Varoland;

/// <summary>A switch for on and off.</summary>
public sealed partial class UISwitch : UIComponent
{
    Button button = null!;
    SceneObject cross = null!;
    SceneObject off = null!;
    SceneObject on = null!;
    bool isOn;

    /// <summary>Listeners are added after <see cref="Init(CanvasTag, bool)"/>, which drops earlier ones.</summary>
    public Event<Action> OnToggleChanged { get; } = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            Invalidate();
            OnToggleChanged.Tell();
        }
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(button, () => IsOn = !IsOn);
        OnToggleChanged.Clear();
        base.Init(canvas, active);
    }

    public void Invalidate()
    {
        cross.Active = off.Active = !isOn;
        on.Active = isOn;
    }
}
