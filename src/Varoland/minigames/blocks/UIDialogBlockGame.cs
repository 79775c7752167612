namespace Varoland;

/// <summary>Room in the waste press, won by stacking packaging.</summary>
public sealed class UIDialogBlockGame : UIDialogMiniGame
{
    static readonly int[] HEIGHTS = [450, 400, 350];

    protected override string Game => "block";
    protected override string HeaderIcon => "Textures/UI/ui_icon_header_wastepress";
    protected override int[] Heights => HEIGHTS;
    protected override bool HasBox => Type == TYPE_REWARD;

    public override void Init(int type, int reward, DialogManager.OnDialogClickListener? listener, bool cancelable = true, int duration = 0)
    {
        base.Init(type, reward, listener, cancelable, duration);
        Wire(Buttons[2], () => OnButtonClick(BUTTON_BACKGROUND));
        Buttons[2].Object.Active = type == TYPE_START;
    }

    protected override void ShowReward(UIReward view)
    {
        view.SetReward("Textures/UI/ui_icon_cardbox", Reward, true);
        view.CountUp(Reward);
    }
}
