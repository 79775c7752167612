using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// What is drawn inside an object's rectangle. A graphic paints itself once into a picture of its own, at the density at which it
/// appears; frames only place that picture, until <see cref="LookChanged"/> is called.
/// </summary>
public abstract class Graphic : Component
{
    internal readonly PaintedGraphic Painted = new();

    public Color Color
    {
        get;
        set
        {
            if (field == value)
                return;
            bool onlyFades = value.WithAlpha(1) == field.WithAlpha(1);
            field = value;
            if (!onlyFades)
                LookChanged();
            else if (Object != null)
                Host.LookChanged();
        }
    } = Color.White;

    /// <summary>What the state of a control multiplies the colour with.</summary>
    internal Color Tint
    {
        get;
        set
        {
            if (Replace(ref field, value))
                LookChanged();
        }
    } = Color.White;

    /// <summary>The colour as it appears now.</summary>
    protected internal Color Shown => Color * Tint;

    /// <summary>Whether the pointer meets it.</summary>
    public bool IsPointerTarget { get; set; } = true;

    /// <summary>The size it would like to have, for layouts.</summary>
    public virtual float WantedWidth => Object.Rect?.Width ?? 0;

    /// <summary>The height it would like to have at its present width.</summary>
    public virtual float WantedHeight => Object.Rect?.Height ?? 0;

    /// <summary>
    /// Where it paints, in the measures of <see cref="Paint"/>: the rectangle, with shadows and edges more, with little text less.
    /// </summary>
    protected internal virtual SKRect Ink(Vector2 size) => new(0, 0, size.X, size.Y);

    /// <summary>
    /// Paints into a canvas that measures in canvas units from the rectangle's upper left corner, y downwards. The colour's alpha is
    /// applied later, to the whole.
    /// </summary>
    protected internal abstract void Paint(SKCanvas canvas, Vector2 size);

    /// <summary>Places it in the frame. Graphics that change all the time draw here directly.</summary>
    protected internal virtual void Draw(UiPainter painter) => painter.DrawPainted(this);

    /// <summary>The place to be drawn again when nothing but this graphic moved, in its object's own units.</summary>
    protected internal virtual Box? MovesIn => Object.Rect is { } rect ? UiPainter.InkOf(this, rect, rect.Size) : null;

    /// <summary>Draws also outside its ink, as particles do.</summary>
    protected internal virtual bool IsUnbounded => false;

    /// <summary>Equal graphics with equal keys share one picture; nothing keeps it for itself.</summary>
    protected internal virtual object? SharedKey => null;

    /// <summary>Has it painted anew.</summary>
    protected void LookChanged()
    {
        Painted.Forget();
        if (Object != null)
            Host.LookChanged();
    }

    /// <summary>Its wish for room changed too.</summary>
    protected void SizeChanged()
    {
        LookChanged();
        if (Object != null)
            Layout.Touch(Object);
    }

    protected override void EnabledChanged() => Host.LookChanged();

    protected internal override void Activated() => Host.LookChanged();

    protected internal override void Destroyed() => LookChanged();
}
