using SkiaSharp;

namespace Varoland;

/// <summary>The mascot as it speaks to the player: waving, showing, cheering or giving a tip.</summary>
public sealed class Pemby : Graphic
{
    public const string STATE_WELCOME = "Greeting", STATE_SHOWING = "Showing", STATE_CHEER = "GoodJob", STATE_HINT = "Tips";

    /// <summary>Of its own height: room for raised arms, for jumps, and for the shadow.</summary>
    const float Wide = 1.5f, High = 1.9f, Below = 0.15f, Density = 360;

    /// <summary>Painted once for all dialogs.</summary>
    sealed class Looks
    {
        public readonly Art.Puppet Puppet = new(Art.Mascot.Pemby, Density);
        public bool IsReady;
    }

    public static readonly string[] STATES = [STATE_WELCOME, STATE_SHOWING, STATE_CHEER, STATE_HINT];
    static readonly Art.Clip[] Clips = [Art.Clips.Greet, Art.Mascot.Show, Art.Mascot.Cheer, Art.Mascot.Tip];

    double since;

    public string CurrentState { get; private set; } = STATE_WELCOME;

    Looks Look => Host.State<Looks>();

    public void SetState(string state)
    {
        if (!STATES.Contains(state)) return;
        CurrentState = state;
        since = Time.RealNow;
    }

    protected override void Created()
    {
        var look = Look;
        if (look.IsReady) return;
        // Painting takes longer than a frame; without a window nobody waits, and the picture must be complete.
        if (Host.Screen.IsLive) Host.Aside(look.Puppet.Prepare, _ => look.IsReady = true);
        else look.IsReady = true;
    }

    protected override void EachFrame() => Host.LookChanged();

    protected override void Draw(UiPainter painter)
    {
        if (!Look.IsReady) return;
        var size = Object.Rect!.Size;
        float height = Math.Min(size.Y / High, size.X / Wide);
        var place = painter.PlaceOf(Object);
        var feet = Vector2.Transform(Object.Rect.Local.Center - new Vector2(0, size.Y / 2 - Below * height), place);
        var clip = Clips[Array.IndexOf(STATES, CurrentState)];
        painter.Target.Save();
        painter.Target.Translate(feet.X, feet.Y);
        painter.Target.Scale(height * MathF.Sqrt(MathF.Abs(place.GetDeterminant())));
        Look.Puppet.Draw(painter.Target, clip.At((float)((Time.RealNow - since) % clip.Length)), false, Art.Mood.Happy);
        painter.Target.Restore();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size) { }
}
