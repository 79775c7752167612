namespace Varoland;

/// <summary>Covers the window whatever its shape, and wanders slowly past it.</summary>
sealed class Backdrop : Component
{
    const float SPARE = 0.06f;
    const float SECONDS = 16;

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
        var size = picture.Size * Math.Max(window.Width / picture.Size.X, window.Height / picture.Size.Y) * (1 + SPARE);
        float t = 1 - (float)Math.Min(1, (Time.Now - since) / SECONDS);
        Object.Rect!.Size = size;
        Object.Rect.AnchoredPosition = (size - new Vector2(window.Width, window.Height)) * new Vector2(t * t - 0.5f, 0.5f - t * t) * 0.98f;
    }
}
