namespace Engine;

/// <summary>On or off, alone or as one of a group.</summary>
public sealed class Toggle : Control, IPointerClick, ISubmit
{
    bool isOn;

    public event Action<bool>? Changed;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Changed = null;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, raise: true);
    }

    /// <summary>Switches it without telling anybody.</summary>
    public void SetSilently(bool on) => Set(on, raise: false);

    /// <summary>Shown while it is on, such as a tick.</summary>
    public SceneObject? Mark
    {
        get => field.Alive();
        set
        {
            field = value;
            if (value != null)
                value.Active = isOn;
        }
    }

    /// <summary>At most one toggle of a group is on. One that comes in switched on stays so and switches the others off.</summary>
    public ToggleGroup? Group
    {
        get => field.Alive();
        set
        {
            Group?.Members.Remove(this);
            field = value;
            value?.Members.Add(this);
            if (isOn)
                value?.SwitchOffOthers(this, raise: true);
        }
    }

    void Set(bool on, bool raise)
    {
        if (isOn == on || (!on && Group is { IsSwitching: false } group && group.Members.Contains(this)))
            return;
        isOn = on;
        if (Mark is { } mark)
            mark.Active = on;
        if (on)
            Group?.SwitchOffOthers(this, raise);
        // Another one's listener may have chosen differently meanwhile.
        if (raise && isOn == on)
            Changed?.Invoke(on);
    }

    public void OnPointerClick(PointerEvent e) => OnSubmit();

    public void OnSubmit()
    {
        if (IsUsable)
            IsOn = !IsOn;
    }

    protected internal override void Destroyed() => Group?.Members.Remove(this);
}

/// <summary>Keeps one of its toggles on. Those that it switches off raise their own events.</summary>
public sealed class ToggleGroup : Component
{
    internal readonly List<Toggle> Members = [];

    internal bool IsSwitching { get; private set; }

    public Toggle? Chosen => Members.Find(static t => t.IsOn);

    internal void SwitchOffOthers(Toggle chosen, bool raise)
    {
        bool outer = IsSwitching;
        IsSwitching = true;
        foreach (var toggle in Members.ToArray())
        {
            if (toggle == chosen || !toggle.IsOn)
                continue;
            if (raise)
                toggle.IsOn = false;
            else
                toggle.SetSilently(false);
        }
        IsSwitching = outer;
    }
}
