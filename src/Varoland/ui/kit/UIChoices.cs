/*
 * Treats each child of its object as an option, numbered by its place among the children. A tap
 * goes through Choose, which recolours them all.
 */
namespace Varoland;

/// <summary>Buttons side by side of which one is chosen.</summary>
public sealed class UIChoices : Component
{
    public int Chosen { get; private set; }

    public Event<Action<int>> Changed { get; } = new();

    protected override void Created()
    {
        foreach (var (i, option) in Object.Children.Index())
            option.Get<Button>()!.Clicked += () =>
            {
                TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
                Choose(i);
            };
        Look();
    }

    /// <summary>
    /// Listeners are told last, so they find Chosen and the colours up to date; choosing the same
    /// option again is reported too.
    /// </summary>
    public void Choose(int index)
    {
        Chosen = index;
        Look();
        Changed.Tell(index);
    }

    void Look()
    {
        foreach (var (i, option) in Object.Children.Index())
            option.Get<Image>()!.Color = ResourceManager.GetColor(i == Chosen ? "general_white" : "primary_light");
    }
}
