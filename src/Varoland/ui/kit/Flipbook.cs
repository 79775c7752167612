namespace Varoland;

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
