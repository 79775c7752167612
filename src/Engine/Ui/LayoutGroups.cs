using System.Numerics;

namespace Engine;

/// <summary>Room inside a rectangle's edges.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all)
        : this(all, all, all, all) { }

    internal float Start(int axis) => axis == 0 ? Left : Top;

    internal float Both(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}

/// <summary>Places the active objects below its own, in child order.</summary>
public abstract class LayoutGroup : Component
{
    readonly List<SceneObject> items = [];

    public Edges Padding
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where the content lies when there is room left.</summary>
    public TextAlign Align
    {
        get;
        set => Change(ref field, value);
    }

    protected void Change<T>(ref T field, T value)
    {
        if (Replace(ref field, value) && Object != null)
            Layout.Touch(Object);
    }

    protected internal override void Created()
    {
        GetOrAdd<RectTransform>().Group = this;
        Layout.Touch(Object);
    }

    protected internal override void Activated() => Layout.Touch(Object);

    protected override void EnabledChanged() => Layout.Touch(Object);

    /// <summary>What is being arranged.</summary>
    internal List<SceneObject> Items
    {
        get
        {
            items.Clear();
            foreach (var child in Object.Children)
                if (child is { Active: true, IsDestroyed: false, Rect: not null })
                    items.Add(child);
            return items;
        }
    }

    /// <summary>The size that all content needs along an axis (0 across, 1 down), padding included.</summary>
    internal abstract float ContentSize(int axis);

    internal abstract void Arrange(int axis);

    /// <summary>The part of the free room that lies before the content.</summary>
    private protected float Before(int axis, float free)
    {
        var (middle, end) = axis == 0 ? (TextAlign.Center, TextAlign.Right) : (TextAlign.Middle, TextAlign.Bottom);
        return (Align & middle) != 0 ? free / 2
            : (Align & end) != 0 ? free
            : 0;
    }
}

/// <summary>One after the other along an axis.</summary>
public abstract class LineLayout(int main) : LayoutGroup
{
    /// <summary>Between neighbours; may be negative, to let them overlap.</summary>
    public float Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Children take the whole width of a column, or height of a row.</summary>
    public bool Stretch
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Children share the whole length in equal parts.</summary>
    public bool Share
    {
        get;
        set => Change(ref field, value);
    }

    float GrowthOf(SceneObject child, int axis) =>
        axis != main ? (Stretch ? 1 : 0)
        : Share ? 1
        : child.Get<LayoutElement>()?.Grow(axis) ?? 0;

    internal override float ContentSize(int axis)
    {
        float sum = 0,
            most = 0;
        var all = Items;
        foreach (var child in all)
        {
            // A stretched child's present size says nothing about what it needs, unless nothing else does.
            float wanted = Layout.Wanted(child, axis, willGrow: axis == main && GrowthOf(child, axis) > 0);
            sum += wanted;
            most = Math.Max(most, wanted);
        }
        return Padding.Both(axis) + (axis == main ? sum + Spacing * Math.Max(all.Count - 1, 0) : most);
    }

    internal override void Arrange(int axis)
    {
        float room = Object.Rect!.Size[axis] - Padding.Both(axis);
        var all = Items;
        if (axis != main)
        {
            foreach (var child in all)
            {
                float size = Stretch ? room : Layout.Wanted(child, axis, willGrow: false);
                child.Rect!.Place(axis, Padding.Start(axis) + Before(axis, room - size), size);
            }
            return;
        }
        float free = room - Spacing * Math.Max(all.Count - 1, 0),
            growth = 0;
        foreach (var child in all)
        {
            float grows = GrowthOf(child, axis);
            growth += grows;
            free -= Layout.Wanted(child, axis, grows > 0);
        }
        float at = Padding.Start(axis) + (growth > 0 && free > 0 ? 0 : Before(axis, free));
        foreach (var child in all)
        {
            float grows = GrowthOf(child, axis);
            float size = Layout.Wanted(child, axis, grows > 0) + (grows > 0 && free > 0 ? free * grows / growth : 0);
            child.Rect!.Place(axis, at, size);
            at += size + Spacing;
        }
    }
}

/// <summary>From left to right.</summary>
public sealed class Row() : LineLayout(0);

/// <summary>From top to bottom.</summary>
public sealed class Column() : LineLayout(1);

/// <summary>Equal cells, filled row by row from the upper left.</summary>
public sealed class Grid : LayoutGroup
{
    /// <summary>A side of 0 shares the room that there is.</summary>
    public Vector2 CellSize
    {
        get;
        set => Change(ref field, value);
    } = new(100);

    public Vector2 Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A fixed number of columns; with neither this nor <see cref="Rows"/> as many as find room.</summary>
    public int Columns
    {
        get;
        set => Change(ref field, value);
    }

    public int Rows
    {
        get;
        set => Change(ref field, value);
    }

    int CountAcross(int items)
    {
        if (Columns > 0)
            return Columns;
        if (Rows > 0)
            return Math.Max((items + Rows - 1) / Rows, 1);
        float room = Object.Rect!.Width - Padding.Both(0) + Spacing.X;
        return Math.Max((int)((room + 0.01f) / Math.Max(CellSize.X + Spacing.X, 1)), 1);
    }

    int Count(int axis, int items)
    {
        int across = CountAcross(items);
        return axis == 0 ? across : Math.Max(Rows, (items + across - 1) / across);
    }

    float Cell(int axis, int items)
    {
        if (CellSize[axis] > 0)
            return CellSize[axis];
        int count = Math.Max(Count(axis, items), 1);
        return (Object.Rect!.Size[axis] - Padding.Both(axis) - Spacing[axis] * (count - 1)) / count;
    }

    internal override float ContentSize(int axis)
    {
        int items = Items.Count,
            count = Count(axis, items);
        return Padding.Both(axis) + count * Cell(axis, items) + Math.Max(count - 1, 0) * Spacing[axis];
    }

    internal override void Arrange(int axis)
    {
        var all = Items;
        int across = CountAcross(all.Count);
        float cell = Cell(axis, all.Count),
            start = Padding.Start(axis) + Before(axis, Object.Rect!.Size[axis] - ContentSize(axis));
        // Measuring used the list anew; it holds the same again.
        for (int i = 0; i < all.Count; i++)
            all[i].Rect!.Place(axis, start + (axis == 0 ? i % across : i / across) * (cell + Spacing[axis]), cell);
    }
}
