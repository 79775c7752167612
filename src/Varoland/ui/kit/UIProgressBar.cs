namespace Varoland;

/// <summary>A bar that fills, with an icon and a background that can be tapped.</summary>
public sealed partial class UIProgressBar : UIComponent
{
    public const int BUTTON_BACKGROUND = 0;
    public const int IMAGE_PROGRESS = 0;
    public const int IMAGE_ICON = 1;

    /// <summary>Part of the way that is left, for each second.</summary>
    const float SPEED = 8;

    Image[] images = [];
    Button? background;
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
        if (background != null)
            Wire(background, () => OnClick(BUTTON_BACKGROUND));
        SetIconEnabled(0);
    }

    public void SetValue(float value) => Fill(StepCount > 0 ? Math.Clamp(value / StepCount, 0, 1) : value, UseGradiant);

    /// <summary>Even the lowest of some levels shows a part of the bar.</summary>
    public void SetPreferenceValue(int value, int stepCount) => Fill(Math.Clamp((value + 1f) / stepCount, 0, 1), true);

    void Fill(float value, bool tint)
    {
        (progress, useColor) = (value, tint);
        // Not animated when it shows for the first time.
        if (!wasShown || !Object.IsActiveInHierarchy)
            Draw(value);
        wasShown = true;
    }

    /// <summary>Glides to its value.</summary>
    protected override void EachFrame()
    {
        float shown = images[IMAGE_PROGRESS].FillAmount;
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
        for (int i = IMAGE_ICON; i < images.Length; i++)
            images[i].Object.Active = i == IMAGE_ICON + index;
    }
}
