namespace Varoland;

/// <summary>Explains a thing in a few pages, each with a text and a moving picture. The last one has the answer.</summary>
public sealed class UIDialogSlideShow : UIDialog
{
    public const int BUTTON_PREVIOUS = 2;
    public const int BUTTON_NEXT = 3;
    public const int BUTTON_POSITIVE = 4;

    readonly List<UISlideShowPage> pages = [];
    SnappingScrollbar pager = null!;
    UIPageIndicator pageIndicator = null!;
    SceneObject previous = null!;
    SceneObject next = null!;
    SceneObject positive = null!;

    public SlideShowTag Type { get; private set; }
    public int Count => pages.Count;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        (previous, next, positive) = (Object.Find("Previous")!, Object.Find("Next")!, Object.Find("PositiveButton")!);
        Wire("Background", () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(previous.Get<Button>()!, () => OnClick(BUTTON_PREVIOUS));
        Wire(next.Get<Button>()!, () => OnClick(BUTTON_NEXT));
        Wire(positive.Get<Button>()!, () => OnButtonClick(BUTTON_POSITIVE));
        pager = Below<SnappingScrollbar>(inactive: true)!;
        pager.OnPositionChanged -= OnPageChangedEvent;
        pager.OnPositionChanged += OnPageChangedEvent;
        pageIndicator = Below<UIPageIndicator>(inactive: true)!;
    }

    public void Init(SlideShowTag type, DialogManager.OnDialogClickListener? listener, bool cancelable = false, bool usePassiveMode = false)
    {
        Init(listener, cancelable, usePassiveMode);
        Type = type;
        foreach (var old in pages.Skip(1))
            old.Object.Destroy();
        pages.Clear();
        var first = Below<UISlideShowPage>(inactive: true)!;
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
        previous.Active = x > 0;
        next.Active = x < Count - 1;
        positive.Active = x == Count - 1;
        for (int i = 0; i < Count; i++)
            pages[i].SetAnimationEnabled(i == x);
    }
}

/// <summary>A slide with its text below.</summary>
public sealed class UISlideShowPage : UIComponent
{
    Animator? slideShowAnimator;

    public void Init(SlideShowItem data)
    {
        Init(CanvasTag.SCREEN);
        Below<LocalizedText>(inactive: true)!.Key = data.TextId;
        var stage = Object.Find("Stage")!;
        foreach (var old in stage.Children.ToArray())
            old.Destroy();
        slideShowAnimator = ResourceManager.GetPrefab(SlideShowItem.PATH + data.PrefabId)?.Invoke(stage).Get<Animator>();
    }

    public void SetAnimationEnabled(bool enabled) => slideShowAnimator.Alive()?.Enabled = enabled;
}
