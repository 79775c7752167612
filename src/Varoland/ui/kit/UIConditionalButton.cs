namespace Varoland;

/// <summary>A button that says why it can't be pressed.</summary>
public sealed class UIConditionalButton : UIComponent
{
    public Button Button => field ??= Get<Button>()!;
    public Text Caption => field ??= Below<Text>(inactive: true)!;

    public void SetActive(bool active, string caption)
    {
        Button.Interactable = active;
        SetCaption(caption);
    }

    public void SetCaption(string caption) => Caption.Value = caption;
}
