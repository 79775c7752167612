namespace Varoland;

/// <summary>Shows pictures one after another, round and round.</summary>
sealed class Flipbook : Component
{
    public required IReadOnlyList<Picture?> Pictures { get; init; }
    public required float Seconds { get; init; }

    /// <summary>Has all pictures drawn before the first is shown.</summary>
    public void Prepare(float unitPixels)
    {
        foreach (var (picture, density) in At(unitPixels))
            Host.Rasters.Prepare(picture, density);
    }

    /// <summary>Somebody waits for them: tells whether they are there.</summary>
    public bool IsDrawn(float unitPixels) => At(unitPixels).Count(p => Host.Rasters.Get(p.Picture, p.Density) == null) == 0;

    IEnumerable<(Picture Picture, float Density)> At(float unitPixels)
    {
        var size = Object.Rect!.Size;
        foreach (var picture in Pictures.OfType<Picture>())
            yield return (picture, unitPixels * Math.Min(size.X / picture.Size.X, size.Y / picture.Size.Y));
    }

    protected override void EachFrame() => Get<Image>()!.Picture = Pictures[(int)(Time.Now / Seconds % 1 * Pictures.Count)];
}
