using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Brings what stands on the floor into the order of drawing. Points are simply compared by depth; what covers ground, such as walls and
/// lorries, is compared by its footprint, as the depth of its middle would be wrong for figures at its end.
/// </summary>
sealed class DepthOrder<T>
    where T : class
{
    /// <summary>Something at a point, or covering ground from its near corner on.</summary>
    readonly record struct Item(T What, int Order, int Number, float Depth, Vector2 Near, Vector2 Size)
    {
        public Vector2 Far => Near + Size;
        public bool IsWide => Size != Vector2.Zero;

        /// <summary>The strip of the picture it can cover: on it, only x - y counts.</summary>
        public bool Meets(in Item o)
        {
            const float spread = 0.6f;
            return Near.X - Far.Y - spread < o.Far.X - o.Near.Y && o.Near.X - o.Far.Y < Far.X - Near.Y + spread;
        }

        public bool IsBeyond(in Item o) => Near.X >= o.Far.X - SLACK || Near.Y >= o.Far.Y - SLACK;

        const float SLACK = 0.02f;
    }

    readonly List<Item> items = [];
    readonly List<Item> wide = [];
    readonly List<Item> lastWide = [];
    readonly List<Item> sorted = [];
    readonly List<Item> points = [];
    readonly List<T> result = [];
    readonly List<long> places = [];
    readonly Dictionary<int, int> reached = [];
    bool[] done = [];

    public void Clear() => items.Clear();

    /// <param name="near">The corner, or the point, of the ground on which it stands.</param>
    public void Add(T what, int order, int number, float depth, Vector2 near, Vector2 size)
    {
        bool isWide = size.X > 1.05f || size.Y > 1.05f;
        items.Add(isWide ? new(what, order, number, depth, near, size) : new(what, order, number, depth, near + size / 2, default));
    }

    /// <summary>From the first to be drawn to the last.</summary>
    public ReadOnlySpan<T> Sort()
    {
        items.Sort(
            static (a, b) =>
                a.Order != b.Order ? a.Order.CompareTo(b.Order)
                : a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth)
                : a.Number.CompareTo(b.Number)
        );
        result.Clear();
        var all = CollectionsMarshal.AsSpan(items);
        for (int from = 0, to; from < all.Length; from = to)
        {
            for (to = from + 1; to < all.Length && all[to].Order == all[from].Order; )
                to++;
            Merge(all[from..to]);
        }
        return CollectionsMarshal.AsSpan(result);
    }

    void Merge(ReadOnlySpan<Item> layer)
    {
        wide.Clear();
        points.Clear();
        foreach (ref readonly var item in layer)
            (item.IsWide ? wide : points).Add(item);
        SortWide();
        var grounds = CollectionsMarshal.AsSpan(sorted);
        var alone = CollectionsMarshal.AsSpan(points);
        places.Clear();
        reached.Clear();
        for (int i = 0; i < alone.Length; i++)
            places.Add((long)PlaceOf(alone[i], grounds) << 32 | (uint)i);
        places.Sort();
        int drawn = 0;
        foreach (long place in places)
        {
            for (; drawn < place >> 32; drawn++)
                result.Add(grounds[drawn].What);
            result.Add(alone[(int)place].What);
        }
        for (; drawn < grounds.Length; drawn++)
            result.Add(grounds[drawn].What);
    }

    /// <summary>How many of the grounds come before a point: all up to the last one that it stands in front of.</summary>
    int PlaceOf(in Item point, ReadOnlySpan<Item> grounds)
    {
        int place = grounds.Length;
        while (place > 0 && (point.IsBeyond(grounds[place - 1]) || !grounds[place - 1].Meets(point)))
            place--;
        // And never before a point further away that it can cover: strips are half a cell wide, and things a cell or more.
        int strip = (int)MathF.Floor((point.Near.X - point.Near.Y) * 2);
        for (int i = strip - 3; i <= strip + 3; i++)
            place = Math.Max(place, reached.GetValueOrDefault(i));
        reached[strip] = place;
        return place;
    }

    void SortWide()
    {
        // Walls and houses stay where they are: mostly the last order still holds.
        if (CollectionsMarshal.AsSpan(wide).SequenceEqual(CollectionsMarshal.AsSpan(lastWide)))
            return;
        lastWide.Clear();
        lastWide.AddRange(wide);
        sorted.Clear();
        if (done.Length < wide.Count)
            done = new bool[wide.Count * 2];
        Array.Clear(done);
        for (int i = 0; i < wide.Count; i++)
            Visit(i);
    }

    /// <summary>Takes all that lies behind first.</summary>
    void Visit(int index)
    {
        if (done[index])
            return;
        done[index] = true;
        var all = CollectionsMarshal.AsSpan(wide);
        ref readonly var item = ref all[index];
        for (int i = 0; i < all.Length; i++)
        {
            if (done[i] || !item.Meets(all[i]))
                continue;
            bool far = all[i].IsBeyond(item),
                near = item.IsBeyond(all[i]);
            if (far && !near)
                Visit(i);
        }
        sorted.Add(item);
    }
}
