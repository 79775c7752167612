namespace Varoland;

/// <summary>Marks the answer that Return gives to the dialog on top, unless another button has been chosen by key.</summary>
public sealed class MainButton : Component
{
    /// <summary>A press that follows the last one at once is no answer to what has come up meanwhile.</summary>
    const double UNREAD_SECONDS = 0.4;

    double shownAt;

    protected override void Activated() => shownAt = Host.Clock.RealNow;

    protected override void EachFrame()
    {
        if (!Host.Keyboard.WasPressed(Key.Return) || Host.Pointer.Selected?.Get<Button>() != null)
            return;
        if (Above<UIDialog>() is { } dialog && TheDialogs.Shown.Any(d => d.Object.SiblingIndex > dialog.Object.SiblingIndex))
            return;
        if (Get<Button>() is not { Interactable: true } button || Host.Clock.RealNow - shownAt < UNREAD_SECONDS)
            return;
        Host.Keyboard.Use(Key.Return);
        button.OnSubmit();
    }
}
