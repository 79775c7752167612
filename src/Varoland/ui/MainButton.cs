namespace Varoland;

/// <summary>Marks the answer that Return gives to a dialog, unless another button has been chosen by key.</summary>
public sealed class MainButton : Component
{
    protected override void EachFrame()
    {
        if (!Host.Keyboard.WasPressed(Key.Return) || Host.Pointer.Selected?.Get<Button>() != null) return;
        if (Get<Button>() is { Interactable: true } button) button.OnSubmit();
    }
}
