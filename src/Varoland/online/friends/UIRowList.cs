namespace Varoland;

/// <summary>A scrolling list whose rows are made when first needed, and kept.</summary>
public partial class UIRowList : Component
{
    const float ROW_START = 0.9f;
    const float ROW_SECONDS = 0.25f;
    const float ROW_DELAY = 0.03f;
    const int MOST_DELAYED = 8;

    readonly List<Component> rows = [];
    ScrollView view = null!;

    /// <summary>From the top, only those that show.</summary>
    protected IEnumerable<Component> Shown => rows.Where(static r => r.Object.Active);

    /// <summary>Fills a row for each item; 1 is the upper end of the list, 0 the lower one.</summary>
    public void Show<TRow, TItem>(IReadOnlyList<TItem> items, Action<TRow, TItem> fill, float position = 1)
        where TRow : Component
    {
        var list = view.Content!.Object;
        bool isFirst = !Shown.Any();
        while (rows.Count < items.Count)
            rows.Add(Host.Templates.Build("Prefabs/UI/" + typeof(TRow).Name, list)!.Get<TRow>()!);
        foreach (var (i, row) in rows.Index())
        {
            row.Object.Active = i < items.Count;
            if (row.Object.Active)
                fill((TRow)row, items[i]);
        }
        Layout.Rebuild(Object);
        view.VerticalPosition = position;
        if (!isFirst)
            return;
        // Rows slide in one after the other.
        foreach (var (i, row) in rows.Index())
            row.Object.ScaleTo(new(ROW_START, ROW_START, 1), Vector3.One, ROW_SECONDS, delay: Math.Min(i, MOST_DELAYED) * ROW_DELAY);
    }
}
