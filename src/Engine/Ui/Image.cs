namespace Engine;

public enum ImageKind { Simple, Sliced, Filled }

public enum FillMethod { Horizontal, Vertical, Radial }

public class Image : Graphic
{
    public Picture? Picture { get; set; }
    public ImageKind Kind { get; set; }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepAspect { get; set; }

    public FillMethod FillMethod { get; set; }
    public bool FillClockwise { get; set; } = true;
    public float FillAmount { get; set; } = 1;

    /// <summary>From 0, in colour, to 1, without any.</summary>
    public float Grey { get; set; }
}
