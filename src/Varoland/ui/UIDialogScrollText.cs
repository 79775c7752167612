namespace Varoland;

/// <summary>Shows a long text until it is accepted.</summary>
public sealed partial class UIDialogScrollText : UIDialog
{
    public const int BUTTON_ACCEPT = 1;

    Button accept = null!;
    LocalizedText text = null!;
    ScrollView page = null!;

    public void Init(string key, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener, false, false, false, false);
        Wire(accept, () => OnButtonClick(BUTTON_ACCEPT));
        text.Key = key;
        page.VerticalPosition = 1;
    }
}
