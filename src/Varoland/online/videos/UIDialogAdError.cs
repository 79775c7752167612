namespace Varoland;

/// <summary>Says in place of the films that one can't be shown.</summary>
public sealed class UIDialogAdError : Component
{
    public void InitErrorDialog(string error, Action<UIDialogAD.ClosedType> onOk)
    {
        Below<LocalizedText>(inactive: true)!.Key = error;
        Below<Button>(inactive: true)!.Clicked += () => onOk(UIDialogAD.ClosedType.Error);
        Object.Active = true;
    }
}
