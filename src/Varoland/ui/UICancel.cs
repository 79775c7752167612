/*
 * Colours its one button and reports a tap on it as BUTTON_CANCEL through OnClick.
 */
namespace Varoland;

/// <summary>One button that cancels.</summary>
public sealed partial class UICancel : UIComponent
{
    Button cancel = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        cancel.SetStateColors(ColorSetPrimary);
        // Wire drops earlier listeners, so a repeated Init still gives one report per tap.
        Wire(cancel, () => OnClick(BUTTON_CANCEL));
        Init(canvas, true, active);
    }
}
