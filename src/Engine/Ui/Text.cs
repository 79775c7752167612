namespace Engine;

[Flags]
public enum TextAlign { Left = 0, Center = 1, Right = 2, Top = 0, Middle = 4, Bottom = 8 }

public class Text : Graphic
{
    public string Value { get; set; } = "";

    /// <summary>Name of a font that the game registered.</summary>
    public string Font { get; set; } = "";

    public float FontSize { get; set; } = 20;

    /// <summary>Shrinks the text to fit, down to <see cref="MinSize"/>; <see cref="FontSize"/> is then the largest size.</summary>
    public bool AutoSize { get; set; }

    public float MinSize { get; set; } = 10;
    public TextAlign Align { get; set; } = TextAlign.Center | TextAlign.Middle;
    public bool Wrap { get; set; } = true;
    public float LineSpacing { get; set; } = 1;
    public Color OutlineColor { get; set; }

    /// <summary>Width of the edge around the letters, as a part of the font size.</summary>
    public float Outline { get; set; }

    /// <summary>Reads the inline marks of string tables; off for texts that others wrote.</summary>
    public bool Markup { get; set; }
}
