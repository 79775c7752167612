namespace Varoland;

/// <summary>A bar that fills, with an icon and a background that can be tapped.</summary>
public sealed class UIProgressBar : UIComponent
{
    public const int BUTTON_BACKGROUND = 0;
    public const int IMAGE_PROGRESS = 0;
    public const int IMAGE_ICON = 1;

    /// <summary>Part of the way that is left, for each second.</summary>
    const float SPEED = 8;

    readonly List<Image> images = [];
    float progress;
    bool useColor;
    bool wasShown;

    /// <summary>Above 0 the bar fills in steps.</summary>
    public int StepCount { get; set; }

    public bool UseGradiant { get; set; }

    public static Color Gradient(float t) =>
        t < 0.5f
            ? Color.Lerp(ResourceManager.GetColor("progress_start"), ResourceManager.GetColor("progress_center"), t * 2)
            : Color.Lerp(ResourceManager.GetColor("progress_center"), ResourceManager.GetColor("progress_end"), t * 2 - 1);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        images.Clear();
        var all = AllBelow<Image>(inactive: true);
        foreach (var image in all)
            image.IsPointerTarget = false;
        images.Add(all.First(i => i.Name.Equals("progress", StringComparison.OrdinalIgnoreCase)));
        images.AddRange(all.Where(i => i.Name.StartsWith("icon", StringComparison.OrdinalIgnoreCase)));
        if (all.Find(i => i.Name.Equals("background", StringComparison.OrdinalIgnoreCase)) is { } background)
        {
            background.IsPointerTarget = true;
            Wire(background.GetOrAdd<Button>(), () => OnClick(BUTTON_BACKGROUND));
        }
        SetIconEnabled(0);
    }

    public void SetValue(float value) => Fill(StepCount > 0 ? Math.Clamp(value / StepCount, 0, 1) : value, UseGradiant);

    /// <summary>Even the lowest of some levels shows a part of the bar.</summary>
    public void SetPreferenceValue(int value, int stepCount) => Fill(Math.Clamp((value + 1f) / stepCount, 0, 1), true);

    void Fill(float value, bool tint)
    {
        (progress, useColor) = (value, tint);
        // What nobody has seen yet has no way to go.
        if (!wasShown || !Object.IsActiveInHierarchy)
            Draw(value);
        wasShown = true;
    }

    /// <summary>Glides to its value.</summary>
    protected override void EachFrame()
    {
        float shown = images.Count > 0 ? images[IMAGE_PROGRESS].FillAmount : progress;
        if (shown != progress)
            Draw(MathF.Abs(progress - shown) < 0.002f ? progress : float.Lerp(shown, progress, Math.Min(1, SPEED * Host.Clock.RealDelta)));
    }

    void Draw(float value)
    {
        images[IMAGE_PROGRESS].FillAmount = value;
        if (useColor)
            images[IMAGE_PROGRESS].Color = Gradient(Math.Clamp(value, 0, 1));
    }

    public float GetValue() => progress;

    public void SetIcon(Image icon, int index) => images[IMAGE_ICON + index] = icon;

    public void SetIcon(Picture? sprite, int index) => images[IMAGE_ICON + index].Picture = sprite;

    public void SetIconEnabled(int index)
    {
        for (int i = IMAGE_ICON; i < images.Count; i++)
            images[i].Object.Active = i == IMAGE_ICON + index;
    }
}

/// <summary>A ring that fills and empties as long as something takes.</summary>
public sealed class UIProgressCircle : Component
{
    public const float ROTATION_SPEED = 1.25f;

    Image? image;
    float progress;
    bool increase = true;

    public bool IsActive => Object.IsActiveInHierarchy;

    public float Progress
    {
        get => progress;
        set
        {
            progress = Math.Clamp(value, 0, 1);
            if (image != null)
                image.FillAmount = progress;
        }
    }

    public void SetActive(bool value) => Object.Active = value;

    protected override void Started()
    {
        image = Below<Image>(inactive: true);
        Progress = 0;
    }

    protected override void EachStep()
    {
        Progress += Time.Step * ROTATION_SPEED * (increase ? 1 : -1);
        if (progress is > 0 and < 1 || image == null)
            return;
        increase = progress <= 0;
        image.FillClockwise = increase;
    }
}
