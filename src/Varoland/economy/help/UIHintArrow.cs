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
    Vector2 offset;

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
        (target, this.offset) = (component, offset);
        anchor.LocalAngles = new(0, 0, angle);
        IsActive = true;
        EachFrame();
    }

    /// <summary>It goes with what it points at, and waits while the mascot speaks or news lie where it would be.</summary>
    protected override void EachFrame()
    {
        if (!IsActive || target is not { Object: { IsDestroyed: false, IsActiveInHierarchy: true } shown })
        {
            anchor.Active = false;
            return;
        }
        // That may lie anywhere in the interface, and moves with the window.
        Object.Position = Vector3.Transform(new(target.Local.Center + offset, 0), shown.LocalToWorld);
        anchor.Active =
            !TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP)
            && TheGame.Market?.UI_ADAPTER.MarketMain?.Banner.IsAt(arrow.World) != true;
    }

    public void SetAnchor(RectTransform component, float angle) => SetAnchor(component, Vector2.Zero, angle);

    public void ResetAll()
    {
        foreach (var tag in Enum.GetValues<HintTag>())
            SetState(tag, STATE_PENDING, true);
    }
}
