namespace Varoland;

/// <summary>Asks for a line of text.</summary>
public sealed partial class UIDialogEditText : UIDialogDual
{
    InputField? inputField;
    string pendingEditHint = "";
    string pendingEditText = "";

    public string Text => inputField?.Text ?? pendingEditText;

    public void Init(
        string? title,
        string? message,
        string? editHint,
        string? editText,
        DialogManager.OnDialogClickListener? listener,
        bool cancelable = true
    )
    {
        Init(title, message, MODE_POSTIVE, listener, "Textures/UI/ui_icon_dialog_quest", cancelable);
        (pendingEditHint, pendingEditText) = (editHint ?? "", editText ?? "");
        CreateCustomComponent("Prefabs/UI/UIDialogComponentEditText");
    }

    protected override void InitCustomComponent(SceneObject part)
    {
        inputField = part.Below<InputField>(inactive: true)!;
        inputField.ClearListeners();
        inputField.Placeholder?.Value = pendingEditHint;
        inputField.Suggest(pendingEditText);
        // The player can write at once.
        inputField.Activate();
    }
}
