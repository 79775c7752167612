namespace Varoland;

/// <summary>Says in place of the films that one can't be shown.</summary>
public sealed partial class UIDialogAdError : Component
{
    LocalizedText message = null!;
    Button ok = null!;

    public void InitErrorDialog(string error, Action<UIDialogAD.ClosedType> onOk)
    {
        message.Key = error;
        ok.Clicked += () => onOk(UIDialogAD.ClosedType.Error);
        Object.Active = true;
    }
}
