namespace Varoland;

/// <summary>Lets an object of the interface float about its place.</summary>
sealed class Sway : Drifting
{
    /// <summary>How far it goes, in canvas units.</summary>
    public Vector2 Way { get; init; } = new(0, 4);

    /// <summary>How far it turns, in degrees.</summary>
    public float Turn { get; init; }

    public float Seconds { get; init; } = 1.8f;

    /// <summary>From 0 to 1, so that neighbours don't move together.</summary>
    public float Shift { get; init; }

    Vector2 home;

    protected override void Started() => home = Object.Rect!.AnchoredPosition;

    protected override void Move()
    {
        double turn = (Time.Now / Seconds + Shift) * Math.Tau;
        Object.Rect!.AnchoredPosition = home + Way * new Vector2((float)Math.Sin(turn * 0.7), (float)Math.Sin(turn));
        if (Turn != 0)
            Object.LocalAngles = new(0, 0, (float)Math.Sin(turn) * Turn);
    }
}
