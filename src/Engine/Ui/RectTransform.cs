using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of an interface object. Anchors are fractions of the parent's rectangle; the rest is in canvas units, y upwards.
/// </summary>
public sealed class RectTransform : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), position, sizeDelta = new(100);
    float depth;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The pivot's place from the anchors' own pivot point.</summary>
    public Vector2 AnchoredPosition { get => position; set => Set(ref position, value); }

    /// <summary>The size beyond what the anchors span.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    RectTransform? ParentRect => Object.Parent?.Rect;

    /// <summary>The size that anchors and parent give. Writing it keeps the anchors.</summary>
    public Vector2 Size
    {
        get => (ParentRect?.Size ?? Vector2.Zero) * (anchorMax - anchorMin) + sizeDelta;
        set => SizeDelta = value - (ParentRect?.Size ?? Vector2.Zero) * (anchorMax - anchorMin);
    }

    public float Width { get => Size.X; set => Size = Size with { X = value }; }
    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>The rectangle around the pivot, in the object's own units.</summary>
    public Box Local => new(-pivot.X * Size.X, -pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>The rectangle in window pixels; of a turned object the box around it.</summary>
    public Box World
    {
        get
        {
            var box = Local;
            var toWorld = Object.LocalToWorld;
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var corner in new[] { box.Min, box.Max, new(box.X, box.Top), new(box.Right, box.Y) })
            {
                var p = Vector3.Transform(new Vector3(corner, 0), toWorld);
                min = Vector2.Min(min, new(p.X, p.Y));
                max = Vector2.Max(max, new(p.X, p.Y));
            }
            return Box.Between(min, max);
        }
    }

    /// <summary>The pivot seen from the parent's pivot.</summary>
    internal Vector3 LocalPosition
    {
        get => new(position + Origin, depth);
        set
        {
            depth = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y) - Origin;
        }
    }

    Vector2 Origin => ParentRect is { } p ? p.Size * (anchorMin + (anchorMax - anchorMin) * pivot - p.Pivot) : Vector2.Zero;

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Object?.PlaceChanged();
    }
}
