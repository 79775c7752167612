using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of an interface object. Anchors are fractions of the parent's rectangle; the rest is in canvas units, y upwards.
/// </summary>
public sealed class RectTransform : Component
{
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 position;
    Vector2 sizeDelta = new(100);
    Vector2 size;
    float depth;
    bool sizeKnown;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    /// <summary>The pivot's place from the anchors' own pivot point.</summary>
    public Vector2 AnchoredPosition
    {
        get => position;
        set => Set(ref position, value);
    }

    /// <summary>The size beyond what the anchors span.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            if (sizeDelta == value)
                return;
            Set(ref sizeDelta, value);
            if (Object != null && ParentRect is { Group: not null } parent)
                Layout.Touch(parent.Object);
        }
    }

    RectTransform? ParentRect => Object.Parent?.Rect;

    /// <summary>The size that anchors and parent give. Writing it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            if (sizeKnown)
                return size;
            size = Span + sizeDelta;
            sizeKnown = true;
            return size;
        }
        set => SizeDelta = value - Span;
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }
    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    Vector2 Span => (ParentRect?.Size ?? Vector2.Zero) * (anchorMax - anchorMin);

    /// <summary>The rectangle around the pivot, in the object's own units.</summary>
    public Box Local => new(-pivot.X * Size.X, -pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>The rectangle in window pixels; of a turned object the box around it.</summary>
    public Box World
    {
        get
        {
            var box = Local;
            var m = Object.LocalToWorld;
            var center = Vector3.Transform(new Vector3(box.Center, 0), m);
            float halfWidth = (MathF.Abs(m.M11) * box.Width + MathF.Abs(m.M21) * box.Height) / 2;
            float halfHeight = (MathF.Abs(m.M12) * box.Width + MathF.Abs(m.M22) * box.Height) / 2;
            return new(center.X - halfWidth, center.Y - halfHeight, halfWidth * 2, halfHeight * 2);
        }
    }

    /// <summary>Fills the parent's rectangle, less a margin on each side.</summary>
    public RectTransform Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SizeDelta = new(-left - right, -top - bottom);
        AnchoredPosition = new Vector2(left, bottom) + pivot * sizeDelta;
        return this;
    }

    /// <summary>Hangs on one point of the parent, given as a fraction of it, by the same point of its own.</summary>
    public RectTransform Pin(float x, float y, float offsetX = 0, float offsetY = 0)
    {
        AnchorMin = AnchorMax = Pivot = new(x, y);
        AnchoredPosition = new(offsetX, offsetY);
        return this;
    }

    /// <summary>The pivot seen from the parent's pivot.</summary>
    internal Vector3 LocalPosition
    {
        get => new(position + Origin, depth);
        set
        {
            if (depth != value.Z)
            {
                depth = value.Z;
                Object.PlaceChanged();
            }
            AnchoredPosition = new Vector2(value.X, value.Y) - Origin;
        }
    }

    Vector2 Origin => ParentRect is { } p ? p.Size * (anchorMin + (anchorMax - anchorMin) * pivot - p.Pivot) : Vector2.Zero;

    void Set(ref Vector2 field, Vector2 value)
    {
        if (Replace(ref field, value))
            Object?.PlaceChanged();
    }

    /// <summary>Forgets the known size; tells whether there was one. A known size below means known sizes all the way up.</summary>
    internal bool Forget()
    {
        if (!sizeKnown)
            return false;
        sizeKnown = false;
        if (Group != null || Fitter != null)
            Host.Layouts.Check(this);
        return true;
    }

    /// <summary>What arranges the objects below.</summary>
    internal LayoutGroup? Group
    {
        get => field.Alive();
        set;
    }

    internal SizeFitter? Fitter
    {
        get => field.Alive();
        set;
    }

    /// <summary>Stands in the list of what gets arranged next, and of what may have another size now.</summary>
    internal bool IsWaiting;
    internal bool IsChecked;

    /// <summary>The size at which its content was arranged last.</summary>
    internal Vector2 ArrangedSize;

    /// <summary>Puts it at a distance from the parent's left (axis 0) or upper (axis 1) edge.</summary>
    internal void Place(int axis, float start, float length)
    {
        var (min, max, delta, at) = (anchorMin, anchorMax, sizeDelta, position);
        min[axis] = max[axis] = axis;
        delta[axis] = length;
        at[axis] = axis == 0 ? start + pivot.X * length : -start - (1 - pivot.Y) * length;
        if (min == anchorMin && max == anchorMax && delta == sizeDelta && at == position)
            return;
        (anchorMin, anchorMax, sizeDelta, position) = (min, max, delta, at);
        Object.PlaceChanged();
    }
}
