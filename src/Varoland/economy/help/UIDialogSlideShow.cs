namespace Varoland;

/// <summary>Explains a thing in a few pages, each with a text and a moving picture. The last one has the answer.</summary>
public sealed partial class UIDialogSlideShow : UIDialog
{
    public const int BUTTON_PREVIOUS = 2;
    public const int BUTTON_NEXT = 3;
    public const int BUTTON_POSITIVE = 4;

    readonly List<UISlideShowPage> pages = [];
    SnappingScrollbar pager = null!;
    UIPageIndicator pageIndicator = null!;
    UISlideShowPage first = null!;
    Button beside = null!;
    Button previous = null!;
    Button next = null!;
    Button positive = null!;

    public SlideShowTag Type { get; private set; }
    public int Count => pages.Count;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(previous, () => OnClick(BUTTON_PREVIOUS));
        Wire(next, () => OnClick(BUTTON_NEXT));
        Wire(positive, () => OnButtonClick(BUTTON_POSITIVE));
        pager.OnPositionChanged.Listen(this, OnPageChangedEvent);
    }

    public void Init(SlideShowTag type, DialogManager.OnDialogClickListener? listener, bool cancelable = false, bool usePassiveMode = false)
    {
        Init(listener, cancelable, usePassiveMode);
        Type = type;
        foreach (var old in pages.Skip(1))
            old.Object.Destroy();
        pages.Clear();
        foreach (var (i, item) in (ResourceManager.GetSlideShow(type)?.Items ?? []).Index())
        {
            var page = i == 0 ? first : first.Object.Copy().Get<UISlideShowPage>()!;
            page.Object.Name = $"Page_{i + 1}";
            page.Init(item);
            pages.Add(page);
        }
        pageIndicator.Init(Count, 0);
        pager.Init();
        pager.UpdatePositions();
        OnPageChangedEvent(0, 0);
    }

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        pager.SetTargetIndex(pager.TargetIndexX + (id == BUTTON_NEXT ? 1 : -1), 0);
    }

    public void OnPageChangedEvent(int x, int y)
    {
        pageIndicator.SetIndex(x);
        previous.Object.Active = x > 0;
        next.Object.Active = x < Count - 1;
        positive.Object.Active = x == Count - 1;
        for (int i = 0; i < Count; i++)
            pages[i].SetAnimationEnabled(i == x);
    }
}
