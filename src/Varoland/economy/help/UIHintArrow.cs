namespace Varoland;

/// <summary>The arrow that shows new players the next button. Each hint is given until the button was pressed once.</summary>
public sealed partial class UIHintArrow : UIComponent
{
    public const int STATE_PENDING = 0;
    public const int STATE_ACTIVE = 1;
    public const int STATE_DONE = 2;

    readonly Dictionary<HintTag, int> states = [];
    SceneObject anchor = null!;
    RectTransform arrow = null!;
    RectTransform? target;

    /// <summary>What it pointed at last.</summary>
    public HintTag LatestTag { get; private set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        foreach (var tag in Enum.GetValues<HintTag>())
            states[tag] = tag.GetState(STATE_PENDING);
    }

    /// <summary>Points at a component if the hint is still wanted; tells whether it does.</summary>
    public bool ValidateActive(HintTag hintTag, bool condition, RectTransform component, Vector2 offset, float angle)
    {
        if (!condition || TheUI is not { HintsEnabled: true } || states[hintTag] == STATE_DONE)
            return false;
        LatestTag = hintTag;
        states[hintTag] = STATE_ACTIVE;
        SetAnchor(component, offset, angle);
        return true;
    }

    public bool ValidateActive(HintTag hintTag, bool condition, RectTransform component, float angle) =>
        ValidateActive(hintTag, condition, component, Vector2.Zero, angle);

    /// <summary>Points at something on a screen that lies above the market's own.</summary>
    public void Show(HintTag tag, bool condition, RectTransform component, Vector2 offset, float angle = 0)
    {
        if (ValidateActive(tag, condition, component, offset, angle))
            Object.MoveToFront();
    }

    public void Hide(HintTag tag)
    {
        if (IsActive && LatestTag == tag)
            IsActive = false;
    }

    /// <summary>The player found what the arrow showed.</summary>
    public bool ValidateDone(HintTag tag)
    {
        if (states[tag] != STATE_ACTIVE)
            return false;
        SetState(tag, STATE_DONE, true);
        return true;
    }

    public int GetState(HintTag tag, bool restore, int defaultState) => restore ? tag.GetState(defaultState) : states[tag];

    public void SetState(HintTag tag, int state, bool persist)
    {
        states[tag] = state;
        if (persist)
            tag.SetState(state);
    }

    public void SetAnchor(RectTransform component, Vector2 offset, float angle)
    {
        // The component may lie anywhere in the interface: the arrow goes where it is seen.
        Object.Position = Vector3.Transform(new(component.Local.Center + offset, 0), component.Object.LocalToWorld);
        anchor.LocalAngles = new(0, 0, angle);
        target = component;
        IsActive = true;
    }

    /// <summary>It comes and goes with what it points at, and waits while the mascot speaks or news lie where it would be.</summary>
    protected override void EachFrame() =>
        anchor.Active =
            target is { Object: { IsDestroyed: false, IsActiveInHierarchy: true } }
            && !TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP)
            && TheGame.Market?.UI_ADAPTER.MarketMain?.Banner.IsAt(arrow.World) != true;

    public void SetAnchor(RectTransform component, float angle) => SetAnchor(component, Vector2.Zero, angle);

    public void ResetAll()
    {
        foreach (var tag in Enum.GetValues<HintTag>())
            SetState(tag, STATE_PENDING, true);
    }
}
