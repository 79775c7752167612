/*
 * Turns the name of a state into a lasting movement of the mascot. SetState finds the name in
 * STATES and hands the clip at the same index to Keep, which also picks the sad or happy face.
 */
namespace Varoland;

/// <summary>The mascot as it speaks to the player: waving, showing, cheering, giving a tip or feeling with them.</summary>
public sealed partial class Pemby : MascotGraphic
{
    public const string STATE_WELCOME = "Greeting";
    public const string STATE_SHOWING = "Showing";
    public const string STATE_CHEER = "GoodJob";
    public const string STATE_HINT = "Tips";
    public const string STATE_SAD = "Sad";

    public static readonly string[] STATES = [STATE_WELCOME, STATE_SHOWING, STATE_CHEER, STATE_HINT, STATE_SAD];
    /// <summary>
    /// Parallel to STATES: STATE_HINT at index 3 plays Art.Mascot.Tip, so change both together.
    /// </summary>
    static readonly Art.Clip[] Clips = [Art.Clips.Greet, Art.Mascot.Show, Art.Mascot.Cheer, Art.Mascot.Tip, Art.Mascot.Sad];

    protected override Art.Mascot Who => Art.Mascot.Pemby;

    public string CurrentState { get; private set; } = "";

    public void SetState(string state)
    {
        // An unknown name leaves state and movement as they were.
        if (!STATES.Contains(state))
            return;
        CurrentState = state;
        Keep(Clips[Array.IndexOf(STATES, state)]);
    }

    protected override void Created()
    {
        base.Created();
        // A state set before creation stays.
        if (CurrentState == "")
            SetState(STATE_WELCOME);
    }
}
