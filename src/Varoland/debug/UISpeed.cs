/*
 * Sets the clock's scale from a slider and three buttons. Speeds go through SetSpeed, whereas
 * pausing writes 0 directly and leaves the slider alone, which so remembers the speed to resume.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Lets time run up to ten times as fast, or stand still.</summary>
public sealed partial class UISpeed : UIComponent
{
    public const float VALUE_MIN = 1;
    public const float VALUE_MAX = 10;

    Slider slider = null!;
    Text value = null!;
    Button pause = null!;
    Text pauseWords = null!;
    Button one = null!;
    Button ten = null!;

    public bool IsPaused => Host.Clock.Scale == 0;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        (slider.Min, slider.Max) = (VALUE_MIN, VALUE_MAX);
        slider.ClearListeners();
        slider.Changed += to => SetSpeed(to, false);
        Wire(pause, OnPauseClick);
        Wire(one, () => SetSpeed(VALUE_MIN, true));
        Wire(ten, () => SetSpeed(VALUE_MAX, true));
        UpdatePauseButton();
    }

    /// <summary>
    /// The slider passes false, as it has the value already; the buttons pass true and move it
    /// silently, so Changed doesn't call back. The least speed is 1, so this also ends a pause.
    /// </summary>
    public void SetSpeed(float speed, bool updateSlider)
    {
        speed = Math.Clamp(speed, VALUE_MIN, VALUE_MAX);
        Host.Clock.Scale = speed;
        value.Value = "x" + speed.ToString("n1", CultureInfo.InvariantCulture);
        if (updateSlider)
            slider.SetSilently(speed);
        UpdatePauseButton();
    }

    void UpdatePauseButton() => pauseWords.Value = IsPaused ? "Resume" : "Pause";

    void OnPauseClick()
    {
        // With the slider at 4, the first click gives 0 and the next gives 4 again.
        Host.Clock.Scale = IsPaused ? slider.Value : 0;
        UpdatePauseButton();
    }
}
