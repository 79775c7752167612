/*
 * Counts frames over spans of at least half a second and shows each span's rate, the mean of the
 * rates so far and a colour for the latest.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Frames a second, and how good that is.</summary>
public sealed partial class UIFPS : UIComponent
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
        since = Time.RealNow;
    }

    protected override void EachFrame()
    {
        frames++;
        double passed = Time.RealNow - since;
        if (passed < FREQUENCY)
            return;
        // Divides by the time that really passed: 30 frames in 0.6 seconds give 50.
        double fps = frames / passed;
        (since, frames, sum) = (Time.RealNow, 0, sum + fps);
        measured++;
        text.Value = fps.ToString("f1", CultureInfo.InvariantCulture);
        average.Value = (sum / measured).ToString("0.0", CultureInfo.InvariantCulture);
        // 25 is still green, while exactly 10 is already red.
        image.Color = (
            fps >= 25 ? new Color(0, 1, 0)
            : fps > 10 ? new Color(1, 0.92f, 0.016f)
            : new Color(1, 0, 0)
        ).WithAlpha(image.Color.A);
    }
}
