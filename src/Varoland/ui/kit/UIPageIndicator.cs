/*
 * Keeps a row of dots that grows by copying the first one and never shrinks. Init with a count
 * makes missing dots, hides surplus ones and then sets the index, which recolours the dots in use.
 */
namespace Varoland;

/// <summary>One dot a page, the current one in full colour.</summary>
public sealed class UIPageIndicator : UIComponent
{
    const float FAINT = 0.25f;

    readonly List<Image> items = [];

    public int CurrentIndex { get; private set; }
    public int Count { get; private set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        // The dot found here is the pattern for the copies, so this must run before the count is
        // applied.
        if (items.Count == 0)
            items.Add(Content.Below<Image>(inactive: true)!);
    }

    public void Init(int count, int index)
    {
        Init(CanvasTag.SCREEN);
        Count = count;
        while (items.Count < count)
            items.Add(items[0].Object.Copy().Get<Image>()!);
        // After 5 pages, a count of 3 leaves dots 3 and 4 hidden, ready for reuse.
        for (int i = 0; i < items.Count; i++)
            items[i].Object.Active = i < count;
        SetIndex(index);
    }

    public void SetIndex(int index)
    {
        CurrentIndex = index;
        NotifyDataSetChanged();
    }

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        var color = ResourceManager.GetColor("primary_very_dark");
        for (int i = 0; i < Count; i++)
            items[i].Color = i == CurrentIndex ? color : color.WithAlpha(FAINT);
    }
}
