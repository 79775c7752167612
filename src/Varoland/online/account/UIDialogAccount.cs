namespace Varoland;

/// <summary>Asks new players whether they have an account.</summary>
public sealed partial class UIDialogAccount : UIDialog
{
    UIAccount account = null!;
    LocalizedText title = null!;
    Button beside = null!;
    Button cancel = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () =>
        {
            // A tap beside it means "not now", but not while something is under way.
            if (account.Type != UIAccount.TYPE_LOADING)
                OnButtonClick(BUTTON_CANCEL);
        });
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
        account.TypeChanged.Listen(this, type =>
        {
            cancel.Object.Active = type != UIAccount.TYPE_LOADING;
            title.Key =
                "dialog_account_title_" + (type is UIAccount.TYPE_USER_ONLINE or UIAccount.TYPE_USER_OFFLINE ? "online" : "offline");
        });
        account.Left.Listen(this, () => OnButtonClick(BUTTON_CANCEL));
    }

    public void Init(DialogManager.OnDialogClickListener? listener, Action? onErrorListener, bool cancelable)
    {
        Init(listener, cancelable);
        account.Over = onErrorListener;
        account.Show();
    }
}
