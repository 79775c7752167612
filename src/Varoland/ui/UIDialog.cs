namespace Varoland;

/// <summary>Base of every dialog: reports each press as a number to one listener. Dialogs are opened through the <see cref="DialogManager"/>.</summary>
public abstract class UIDialog : UIComponent
{
    /// <summary>A tap beside the dialog.</summary>
    public const int BUTTON_BACKGROUND = -1;

    public const string TRIGGER_POP_UP = "PopUp";

    /// <summary>The dialog pops up first.</summary>
    const float HINT_DELAY = 0.4f;

    DialogManager.OnDialogClickListener? onDialogListener;
    Animator? baseAnimator;
    (HintTag Tag, RectTransform Target, Vector2 Offset, float Angle)? pendingHint;

    /// <summary>A tap beside it and the back key dismiss it.</summary>
    public bool IsCancelable { get; protected set; }

    /// <summary>The market stands still while it shows.</summary>
    public bool UsePassiveMode { get; protected set; }

    /// <summary>It is thrown away when hidden, not kept for the next time.</summary>
    public bool DestroyOnDismiss { get; protected set; }

    /// <summary>The head-up display hides while it shows.</summary>
    public bool IsUISensitive { get; protected set; }

    /// <summary>Which of the manager's slots it takes.</summary>
    protected internal virtual int Slot => DialogManager.DIALOG_TYPE_NORMAL;

    static UIHintArrow? HintArrow => TheUI?.Find<UIHintArrow>();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        baseAnimator = Content.Get<Animator>();
    }

    public virtual void Init(
        DialogManager.OnDialogClickListener? listener,
        bool cancelable = true,
        bool usePassiveMode = false,
        bool destroyOnDismiss = true,
        bool uiSensitive = true
    )
    {
        onDialogListener = listener;
        IsCancelable = cancelable;
        UsePassiveMode = usePassiveMode;
        DestroyOnDismiss = destroyOnDismiss;
        IsUISensitive = uiSensitive;
    }

    public virtual void OnVisibilityChanged(bool visible)
    {
        if (!visible)
            return;
        if (baseAnimator.Alive() != null)
        {
            TheSounds.Play(SoundTag.FX_UI_OPEN);
            PlayPopUpAnimation();
        }
        if (pendingHint != null)
            Delay(HINT_DELAY, UpdateHintArrow);
    }

    public void PlayPopUpAnimation() => baseAnimator.Alive()?.SetTrigger(TRIGGER_POP_UP);

    public virtual void OnButtonClick(int id)
    {
        var sounds = TheSounds;
        sounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        if (id == BUTTON_CANCEL)
            sounds.Play(SoundTag.FX_UI_CLOSE);
        onDialogListener?.Invoke(this, id);
    }

    /// <summary>It has shown for long enough. A press that was meant for it reaches nothing that lay behind.</summary>
    protected void CloseAlone(int id)
    {
        OnButtonClick(id);
        TheDialogs.CatchPresses();
    }

    /// <summary>The dialog is about to be hidden without an answer.</summary>
    public virtual void OnCancel() { }

    /// <summary>
    /// The back key was pressed; true when the dialog did something of its own with it. Where there is but one answer, it gives that.
    /// </summary>
    public virtual bool OnConfirm() => false;

    // ---- a hint arrow that comes with the dialog ----

    protected void SetHintArrow(HintTag hintTag, RectTransform component, Vector2 offset, float angle = 0) =>
        pendingHint = (hintTag, component, offset, angle);

    void UpdateHintArrow()
    {
        if (pendingHint is not { } hint || HintArrow is not { } arrow)
            return;
        if (arrow.ValidateActive(hint.Tag, true, hint.Target, hint.Offset, hint.Angle))
        {
            arrow.IsActive = true;
            arrow.Object.MoveToFront();
        }
        else
            pendingHint = null;
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        if (pendingHint == null)
            return;
        pendingHint = null;
        if (HintArrow is { IsActive: true } arrow)
            arrow.IsActive = false;
    }
}
