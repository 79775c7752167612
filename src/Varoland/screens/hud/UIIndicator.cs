namespace Varoland;

/// <summary>The sign of a thing on a screen, as <see cref="SpriteIndicator"/> is one on the floor: up to three pictures in one.</summary>
public sealed partial class UIIndicator : UIComponent
{
    public const float DEFAULT_SCALE = 1;
    public const float EMOTICON_SCALE = 1.5f;
    public const float PRODUCT_SCALE = 0.7f;
    public const int ICON_1 = 0;
    public const int ICON_2 = 1;
    public const int ICON_3 = 2;
    public const int BUTTTON_ICON = 0;

    readonly Image[] icons = new Image[ICON_3 + 1];
    Button button = null!;

    public IndicatorTag Tag { get; private set; }
    public string? SubTag { get; private set; }
    public int Count => icons.Length;

    public override void Init(CanvasTag canvas, bool zoomable, bool active)
    {
        base.Init(canvas, zoomable, active);
        Wire(button, () => OnClick(BUTTTON_ICON));
    }

    public void SetIndicator(IndicatorTag tag, string? subTag)
    {
        if (tag != Tag || subTag != SubTag)
        {
            (Tag, SubTag) = (tag, subTag);
            bool isProduct = tag == IndicatorTag.EMOTICON_PRODUCT;
            Place(ICON_1, new(0.5f), isProduct ? EMOTICON_SCALE : DEFAULT_SCALE);
            // What is missing lies on the bubble with a mark on it; what is to be done has its goods at the lower right.
            Place(ICON_2, isProduct ? new(0.5f, 0.6f) : new(0.75f, 0.25f), PRODUCT_SCALE);
            Place(ICON_3, new(0.75f, 0.35f), PRODUCT_SCALE / 2);
            SetIcons(tag.GetIcons(subTag));
        }
        Object.Active = IsVisible = true;
    }

    void Place(int index, Vector2 at, float scale)
    {
        icons[index].Object.Rect!.Pin(0.5f, 0.5f, (at.X - 0.5f) * Size.X, (at.Y - 0.5f) * Size.Y);
        icons[index].Object.LocalScale = new(scale, scale, 1);
    }

    void SetIcons(string[] paths)
    {
        for (int i = 0; i < Count; i++)
        {
            icons[i].SetVisible(i < paths.Length);
            if (i < paths.Length)
                icons[i].Picture = SpriteLoader.GetInstance().TryGetSprite(paths[i]);
        }
    }

    /// <summary>What has faded away is gone.</summary>
    protected override void OnFadingCompleted(float alpha)
    {
        base.OnFadingCompleted(alpha);
        if (alpha == 0)
            Object.Active = false;
    }
}
