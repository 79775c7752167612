namespace Varoland;

/// <summary>The test an image makes against the shape that clips it; kept with the image's mode, clipping itself is by rectangle.</summary>
public enum StencilComparison
{
    Greater = 1,
    GEqual,
    Less,
    LEqual,
    Equal,
    NotEqual,
    Always,
    Never,
}

/// <summary>An image that shows grey what can't be had yet.</summary>
public sealed class GrayScaleImage : Image
{
    public GrayScaleImage() => Grey = 1;

    public StencilComparison Comparison { get; private set; } = StencilComparison.Never;
    public bool IsGrayscale
    {
        get => Grey > 0;
        set => SetMode(value, 1, StencilComparison.Never);
    }

    public void SetMode(bool grayscale, float alpha, StencilComparison comparison)
    {
        Grey = grayscale ? 1 : 0;
        Comparison = comparison;
        Color = Color.WithAlpha(alpha);
    }
}
