namespace Varoland;

/// <summary>
/// A scrolling list whose rows are made when first needed, and kept. Of a long one there are only those around the view: what leaves at one
/// end comes back at the other for another item.
/// </summary>
public partial class UIRowList : Component
{
    const float ROW_START = 0.9f;
    const float ROW_SECONDS = 0.25f;
    const float ROW_DELAY = 0.03f;
    const int MOST_DELAYED = 8;
    const int MOST_ROWS = 40;

    /// <summary>Above the view, so that nobody sees them come.</summary>
    const int ROWS_ABOVE = 15;

    readonly List<Component> rows = [];
    ScrollView view = null!;
    Edges margin;
    Action<Component, int> fillRow = static (_, _) => { };
    int count;
    int first;
    float pitch;

    /// <summary>From the top, only those that show.</summary>
    protected IEnumerable<Component> Shown => rows.Where(static r => r.Object.Active);

    Column Column => view.Content!.Object.Get<Column>()!;

    protected override void Created()
    {
        margin = Column.Padding;
        view.Changed += _ => Follow();
    }

    /// <summary>Fills a row for each item.</summary>
    /// <param name="position">1 is the upper end of the list, 0 the lower one; null where the player is looking, if new items come above.</param>
    public void Show<TRow, TItem>(IReadOnlyList<TItem> items, Action<TRow, TItem> fill, float? position = 1)
        where TRow : Component
    {
        float place = position ?? StayWith(items.Count);
        var list = view.Content!.Object;
        bool isFirst = !Shown.Any();
        (count, fillRow) = (items.Count, (row, index) => fill((TRow)row, items[index]));
        while (rows.Count < Math.Min(count, MOST_ROWS))
            rows.Add(Host.Templates.Build("Prefabs/UI/" + typeof(TRow).Name, list)!.Get<TRow>()!);
        first = Math.Clamp((int)((1 - place) * count) - ROWS_ABOVE, 0, Math.Max(0, count - rows.Count));
        foreach (var (i, row) in rows.Index())
        {
            row.Object.Active = i < count;
            if (row.Object.Active)
                fillRow(row, first + i);
        }
        Column.Padding = margin;
        Layout.Rebuild(Object);
        pitch = rows.Count == 0 ? 0 : rows[0].Object.Rect!.Height + Column.Spacing;
        LeaveRoom();
        Layout.Rebuild(Object);
        view.VerticalPosition = place;
        if (!isFirst)
            return;
        // Rows slide in one after the other.
        foreach (var (i, row) in rows.Index())
            row.Object.ScaleTo(new(ROW_START, ROW_START, 1), Vector3.One, ROW_SECONDS, delay: Math.Min(i, MOST_DELAYED) * ROW_DELAY);
    }

    /// <summary>At the upper end the new ones are seen, else what is below stays where it is.</summary>
    float StayWith(int items)
    {
        float hidden = view.Content!.Height - view.Viewport.Height,
            then = hidden + (items - count) * pitch;
        return view.VerticalPosition >= 1 || then <= 0 ? 1 : Math.Clamp(view.VerticalPosition * hidden / then, 0, 1);
    }

    /// <summary>For the items that have no row now.</summary>
    void LeaveRoom()
    {
        int below = Math.Max(0, count - first - rows.Count);
        Column.Padding = margin with { Top = margin.Top + first * pitch, Bottom = margin.Bottom + below * pitch };
    }

    void Follow()
    {
        if (count <= rows.Count)
            return;
        float above = (1 - view.VerticalPosition) * (view.Content!.Height - view.Viewport.Height);
        int wanted = Math.Clamp((int)(above / pitch) - ROWS_ABOVE, 0, count - rows.Count);
        if (wanted == first)
            return;
        // After a jump all show something else.
        int moved = Math.Clamp(wanted - first, -rows.Count, rows.Count);
        first = wanted;
        for (int i = 0; i < moved; i++)
            Move(0, rows.Count - 1, first + rows.Count - moved + i);
        for (int i = 0; i < -moved; i++)
            Move(rows.Count - 1, 0, first - moved - 1 - i);
        LeaveRoom();
    }

    void Move(int from, int to, int item)
    {
        var row = rows[from];
        row.Object.SiblingIndex = rows[to].Object.SiblingIndex;
        rows.RemoveAt(from);
        rows.Insert(to, row);
        fillRow(row, item);
    }
}
