/*
 * Turns clicks on a list of buttons into one event that carries the button's index in Buttons,
 * counted from 0.
 */
namespace Varoland;

/// <summary>A number pad whose keys report their place.</summary>
public sealed class UINumberKeyboard : Component
{
    public List<Button> Buttons { get; set; } = [];

    public Event<Action<int>> ButtonPressed { get; } = new();

    protected override void Started()
    {
        for (int i = 0; i < Buttons.Count; i++)
        {
            // A copy for each round: the listeners would otherwise share i and all report
            // Buttons.Count.
            int id = i;
            Buttons[i].Clicked += () => ButtonPressed.Tell(id);
        }
    }

    public void OnKeyboardButtonPressed(int id)
    {
        Host.Log.Info($"NumberKeyboardButtonPressed: {id}");
        ButtonPressed.Tell(id);
    }
}
