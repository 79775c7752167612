namespace Varoland;

/// <summary>Covers the window whatever its shape, and wanders slowly past it unless it is still.</summary>
sealed class Backdrop : Component
{
    const float SPARE = 0.06f;
    const float SECONDS = 16;

    /// <summary>How far to the right of the picture stands what an upright window must not miss.</summary>
    public float Middle = 0.5f;

    public bool IsStill;

    double since;

    /// <summary>
    /// The path of a place's picture. In a window more than twice as wide as high, little would be left of the usual one: there it is another,
    /// with more of the land on either side.
    /// </summary>
    public static string PathFor(string place) =>
        Host.Current.Screen is var window && window.Width > 2 * window.Height ? place + "_wide" : place;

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

    /// <summary>Somebody waits for it: tells whether there is something to show.</summary>
    public bool IsDrawn(float unitPixels)
    {
        EachFrame();
        return Get<Image>()?.Picture is not { } picture
            || Host.Rasters.Get(picture, unitPixels * Object.Rect!.Size.X / picture.Size.X) != null;
    }

    protected override void EachFrame()
    {
        if (Object.Parent?.Rect is not { } window || Get<Image>()?.Picture is not { } picture)
            return;
        float spare = IsStill ? 0 : SPARE;
        var size = picture.Size * Math.Max(window.Width / picture.Size.X, window.Height / picture.Size.Y) * (1 + spare);
        Object.Rect!.Size = size;
        if (IsStill)
            return;
        var room = size - new Vector2(window.Width, window.Height);
        float t = 1 - (float)Math.Min(1, (Time.Now - since) / SECONDS),
            way = size.X * SPARE / (1 + SPARE),
            down = size.Y * SPARE / (1 + SPARE),
            beside = Math.Clamp(size.X * Middle - (window.Width + way) / 2, 0, Math.Max(0, room.X - way));
        Object.Rect.AnchoredPosition = new Vector2(room.X / 2 - beside - way * (1 - t * t), down * (0.5f - t * t)) * 0.98f;
    }
}
