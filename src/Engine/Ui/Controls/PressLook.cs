namespace Engine;

/// <summary>
/// Makes the thing that can be pressed look like it: the face of its box sinks onto the lip and rises again, and other colours show
/// that the mouse is over it or that it can't be used.
/// </summary>
public sealed class PressLook : Component
{
    const float SINK_SECONDS = 0.06f;
    const float RISE_SECONDS = 0.12f;

    /// <summary>The part of the lip into which the face sinks.</summary>
    const float DEPTH = 5 / 7f;

    Control? control;
    StyledGraphic? box;
    ShapeStyle? shown;
    float sunk;

    public ShapeStyle Style { get; set; } = new();
    public ShapeStyle? Over { get; set; }
    public ShapeStyle? Pressed { get; set; }
    public ShapeStyle? Disabled { get; set; }

    /// <summary>The letters on the face while it can't be used: white ones would be lost on its pale ground.</summary>
    public Color? DisabledLetters { get; set; }

    /// <summary>Looks as if it couldn't be used, though a press is heard: it tells why.</summary>
    public bool Rests { get; set; }

    /// <summary>While the keys go to it.</summary>
    public ShapeStyle? Selected { get; set; }

    /// <summary>What lies on the face and sinks with it, such as icon and label.</summary>
    public RectTransform? Face { get; set; }

    protected internal override void Created() => Show(Style);

    protected internal override void EachFrame()
    {
        control ??= Above<Control>();
        if (control == null)
            return;
        var state = control.State;
        bool isPale = Rests || state == ControlState.Disabled;
        var style = state switch
        {
            _ when isPale => Disabled,
            ControlState.Selected => Selected,
            ControlState.Highlighted => Over,
            ControlState.Pressed => Pressed ?? Over,
            _ => null,
        } ?? Style;
        float depth = style.Lip * DEPTH,
            goal = state == ControlState.Pressed ? depth : 0,
            before = sunk;
        float step = Host.Clock.RealDelta * depth / (goal > sunk ? SINK_SECONDS : RISE_SECONDS);
        sunk = sunk < goal ? Math.Min(sunk + step, goal) : Math.Max(sunk - step, goal);
        if (sunk == before && ReferenceEquals(style, shown))
            return;
        if (!ReferenceEquals(style, shown))
            ColorLetters(isPale);
        shown = style;
        Show(sunk == 0 ? style : style with { Down = sunk, Lip = style.Lip - sunk, Shadow = null });
        if (Face.Alive() is { } face)
            face.AnchoredPosition -= new System.Numerics.Vector2(0, sunk - before);
    }

    void ColorLetters(bool isPale)
    {
        if (Face.Alive() is { } face)
            foreach (var letters in face.Object.AllBelow<Text>(inactive: true))
                letters.RestingColor = isPale ? DisabledLetters : null;
    }

    void Show(ShapeStyle style)
    {
        box ??= Get<StyledGraphic>();
        if (box != null)
            box.Style = style;
    }
}
