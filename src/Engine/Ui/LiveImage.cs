using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows pictures that follow each other quickly, as a camera's do. They fill its rectangle; what is too much is cut off.</summary>
public sealed class LiveImage : Graphic
{
    SKImage? image;

    /// <summary>As in a mirror, which people are used to see themselves in.</summary>
    public bool IsMirrored { get; init; }

    public void Show(Pixels? picture)
    {
        image?.Dispose();
        image = picture?.ToImage();
        LookChanged();
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (image == null)
            return;
        float scale = Math.Max(size.X / image.Width, size.Y / image.Height);
        canvas.Save();
        canvas.ClipRect(new(0, 0, size.X, size.Y));
        canvas.Translate(size.X / 2, size.Y / 2);
        canvas.Scale(IsMirrored ? -scale : scale, scale);
        canvas.DrawImage(image, -image.Width / 2f, -image.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    protected internal override void Destroyed()
    {
        base.Destroyed();
        image?.Dispose();
        image = null;
    }
}
