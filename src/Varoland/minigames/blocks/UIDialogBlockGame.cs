/*
 * Gives the shared mini game dialog this game's key, header icon, heights, closing rules and
 * reward picture.
 */
namespace Varoland;

/// <summary>Room in the waste press, won by stacking packaging.</summary>
public sealed partial class UIDialogBlockGame : UIDialogMiniGame
{
    protected override string Game => "block";
    protected override string HeaderIcon => "Textures/UI/ui_icon_header_wastepress";
    protected override int[] Heights { get; } = [450, 400, 350];
    /// <summary>
    /// Read from Type each time, so a close button exists for TYPE_START alone.
    /// </summary>
    protected override bool HasClose => Type == TYPE_START;
    protected override int CloseId => BUTTON_BACKGROUND;

    protected override void ShowReward(UIReward view)
    {
        view.SetReward("Textures/UI/ui_icon_cardbox", Reward, true);
        view.CountUp(Reward);
    }
}
