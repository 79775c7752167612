using System.Globalization;

namespace Varoland;

/// <summary>Lets time run up to ten times as fast, or stand still.</summary>
public sealed class UISpeed : UIComponent
{
    public const float VALUE_MIN = 1;
    public const float VALUE_MAX = 10;

    Slider slider = null!;
    Text value = null!;
    Text pause = null!;

    public bool IsPaused => Host.Clock.Scale == 0;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        slider = Below<Slider>(inactive: true)!;
        (slider.Min, slider.Max) = (VALUE_MIN, VALUE_MAX);
        slider.ClearListeners();
        slider.Changed += to => SetSpeed(to, false);
        value = Object.Find("Value")!.Get<Text>()!;
        var buttons = AllBelow<Button>(inactive: true);
        pause = buttons[0].Below<Text>(inactive: true)!;
        Wire(buttons[0], OnPauseClick);
        Wire(buttons[1], () => SetSpeed(VALUE_MIN, true));
        Wire(buttons[2], () => SetSpeed(VALUE_MAX, true));
        UpdatePauseButton();
    }

    public void SetSpeed(float speed, bool updateSlider)
    {
        speed = Math.Clamp(speed, VALUE_MIN, VALUE_MAX);
        Host.Clock.Scale = speed;
        value.Value = "x" + speed.ToString("n1", CultureInfo.InvariantCulture);
        if (updateSlider)
            slider.SetSilently(speed);
        UpdatePauseButton();
    }

    void UpdatePauseButton() => pause.Value = IsPaused ? "Resume" : "Pause";

    void OnPauseClick()
    {
        Host.Clock.Scale = IsPaused ? slider.Value : 0;
        UpdatePauseButton();
    }
}

/// <summary>Frames a second, and how good that is.</summary>
public sealed class UIFPS : UIComponent
{
    const float FREQUENCY = 0.5f;

    Text text = null!;
    Text average = null!;
    Image image = null!;
    double since;
    double sum;
    int frames;
    int measured;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var texts = AllBelow<Text>(inactive: true);
        (text, average, image) = (texts[0], texts[1], Below<Image>(inactive: true)!);
        since = Time.RealNow;
    }

    protected override void EachFrame()
    {
        frames++;
        double passed = Time.RealNow - since;
        if (passed < FREQUENCY)
            return;
        double fps = frames / passed;
        (since, frames, sum) = (Time.RealNow, 0, sum + fps);
        measured++;
        text.Value = fps.ToString("f1", CultureInfo.InvariantCulture);
        average.Value = (sum / measured).ToString("0.0", CultureInfo.InvariantCulture);
        image.Color = (
            fps >= 25 ? new Color(0, 1, 0)
            : fps > 10 ? new Color(1, 0.92f, 0.016f)
            : new Color(1, 0, 0)
        ).WithAlpha(image.Color.A);
    }
}
