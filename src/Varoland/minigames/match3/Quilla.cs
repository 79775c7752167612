namespace Varoland;

/// <summary>Quilla watches the player's game and shows what she thinks of it.</summary>
public sealed class Quilla : MascotGraphic
{
    public const string TRIGGER_GREETING = "Greeting";
    public const string TRIGGER_SHOWING = "Showing";
    public const string TRIGGER_CHEERING = "Cheering";
    public const string TRIGGER_GOOD_JOB = "GoodJob";

    protected override Art.Mascot Who => Art.Mascot.Quilla;

    public void SetTrigger(string trigger)
    {
        var (clip, times) = trigger switch
        {
            TRIGGER_GREETING => (Art.Clips.Greet, 1),
            TRIGGER_SHOWING => (Art.Mascot.Show, 1),
            TRIGGER_CHEERING => (Art.Mascot.Cheer, 3),
            _ => (Art.Mascot.Tip, 1),
        };
        Play(clip, clip.Length * times);
    }

    /// <summary>Any of these, or whatever fits a good move.</summary>
    public void PlayRandomAnimation(params string[] triggers) =>
        SetTrigger((triggers is [] ? [TRIGGER_GREETING, TRIGGER_CHEERING, TRIGGER_GOOD_JOB] : triggers).Random(Host.ScenicRandom)!);
}
