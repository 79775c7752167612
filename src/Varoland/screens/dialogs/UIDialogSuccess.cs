namespace Varoland;

/// <summary>A picture that pops up for a moment; then something happens.</summary>
public sealed partial class UIDialogSuccess : UIDialog
{
    Image icon = null!;
    Action? action;

    public void Init(
        DialogManager.OnDialogClickListener listener,
        string spriteResId,
        EffectTag? effectTag,
        Action? action,
        float duration,
        bool playSound
    )
    {
        Init(listener, cancelable: false);
        this.action = action;
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite(spriteResId);
        if (playSound)
            TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
        if (effectTag is { } tag)
            EffectManager.GetInstance().CreateEffect(tag, Vector3.Zero, icon.Object, 0).Play();
        Delay(duration, () => OnButtonClick(BUTTON_CANCEL));
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
            return;
        // Run the announced action also if another dialog replaces this one.
        var announced = action;
        action = null;
        announced?.Invoke();
    }
}
