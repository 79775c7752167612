namespace Varoland;

/// <summary>What the market earned alone. It comes from the right and goes there again.</summary>
public sealed partial class UIDialogEarnings : UIDialog
{
    public const int BUTTON_OK = 1;
    public const float SLIDE_ANIM_DURATION = 0.5f;

    SceneObject panel = null!;
    UIReward earned = null!;
    Button ok = null!;
    Quantity[] reward = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(ok, () =>
        {
            Collect();
            UISlide.Move(panel, false, 1, SLIDE_ANIM_DURATION, () => OnButtonClick(BUTTON_OK));
        });
    }

    public void Init(Quantity[] reward, DialogManager.OnDialogClickListener listener)
    {
        Init(listener, uiSensitive: false);
        this.reward = reward;
        earned.Object.Active = reward.Length > 0;
        if (reward.Length > 0)
            earned.SetReward(reward[0], false);
        UISlide.Move(panel, true, 1, SLIDE_ANIM_DURATION, static () => { });
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (!visible)
            Collect();
    }

    /// <summary>The wallet has had it since the dialog came; now it shows.</summary>
    void Collect()
    {
        CashManager.GetInstance().Unwrap(reward);
        reward = [];
    }
}
