namespace Varoland;

/// <summary>Lets an object of the interface float about its place.</summary>
sealed class Sway : Component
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

    protected override void EachFrame()
    {
        double turn = (Time.Now / Seconds + Shift) * Math.Tau;
        Object.Rect!.AnchoredPosition = home + Way * new Vector2((float)Math.Sin(turn * 0.7), (float)Math.Sin(turn));
        if (Turn != 0)
            Object.LocalAngles = new(0, 0, (float)Math.Sin(turn) * Turn);
    }
}

/// <summary>Turns on and on.</summary>
sealed class Turning : Component
{
    public required float DegreesPerSecond { get; init; }

    protected override void EachFrame() => Object.LocalAngles = new(0, 0, -(float)(Time.RealNow * DegreesPerSecond % 360));
}

/// <summary>Shows pictures one after another, round and round.</summary>
sealed class Flipbook : Component
{
    public required IReadOnlyList<Picture?> Pictures { get; init; }
    public required float Seconds { get; init; }

    /// <summary>Has all pictures drawn before the first is shown.</summary>
    public void Prepare(float unitPixels)
    {
        var size = Object.Rect!.Size;
        foreach (var picture in Pictures)
            if (picture != null)
                Host.Rasters.Prepare(picture, unitPixels * Math.Min(size.X / picture.Size.X, size.Y / picture.Size.Y));
    }

    protected override void EachFrame() => Get<Image>()!.Picture = Pictures[(int)(Time.Now / Seconds % 1 * Pictures.Count)];
}

/// <summary>Covers the window whatever its shape, and wanders slowly past it.</summary>
sealed class Backdrop : Component
{
    const float Spare = 0.06f;
    const float Seconds = 16;

    double since;

    protected override void Activated()
    {
        since = Time.Now;
        EachFrame();
    }

    /// <summary>Has the picture drawn before it is shown, or another one of the same size.</summary>
    public void Prepare(float unitPixels, Picture? another = null)
    {
        EachFrame();
        if ((another ?? Get<Image>()?.Picture) is { } picture)
            Host.Rasters.Prepare(picture, unitPixels * Object.Rect!.Size.X / picture.Size.X);
    }

    protected override void EachFrame()
    {
        if (Object.Parent?.Rect is not { } window || Get<Image>()?.Picture is not { } picture)
            return;
        var size = picture.Size * Math.Max(window.Width / picture.Size.X, window.Height / picture.Size.Y) * (1 + Spare);
        float t = 1 - (float)Math.Min(1, (Time.Now - since) / Seconds);
        Object.Rect!.Size = size;
        Object.Rect.AnchoredPosition = (size - new Vector2(window.Width, window.Height)) * new Vector2(t * t - 0.5f, 0.5f - t * t) * 0.98f;
    }
}

/// <summary>Lets something fall through the window again and again, turning and swaying.</summary>
sealed class Falling : Component
{
    public float Seconds { get; init; } = 6;
    public float Shift { get; init; }

    protected override void EachFrame()
    {
        if (Object.Parent?.Rect is not { } room)
            return;
        float t = (float)((Time.Now / Seconds + Shift) % 1),
            sway = MathF.Sin((t * 3 + Shift) * MathF.Tau);
        Object.Rect!.AnchoredPosition = new(((Shift * 7.31f % 1) - 0.5f) * room.Width + sway * 26, (0.55f - 1.1f * t) * room.Height);
        Object.LocalAngles = new(0, 0, sway * 70);
        Object.LocalScale = new(1, MathF.Cos(t * 40 + Shift * 9), 1);
    }
}
