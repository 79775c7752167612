/*
 * Shows a spent amount as a pill over a place on the floor and removes it after 1.8 seconds.
 * Create builds the object with this component on it; Started notes the time, and EachFrame
 * derives height and opacity from the time passed since then.
 */
using System.Globalization;
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>An amount of money that was spent on the floor. It rises over that place and is gone.</summary>
sealed class SpentSign : Component
{
    const float SECONDS = 1.8f;
    const float FADING = 0.3f;
    const float WAY = 50;

    double since;

    public static SceneObject Create(int amount, Vector3 place)
    {
        var text = Label("\u2212" + amount.ToString("N0", CultureInfo.CurrentCulture), 19, Ink);
        return Pill("Spent", 104, 32, Icon("Icon", IconOf("money"), 36).Pin(0, 0.5f, -4, 1.5f), Filling("Amount", text).Fill(32, 0, 10, 3))
            .With(new CanvasGroup { BlocksPointer = false }, new OverFloor(place), new SpentSign());
    }

    protected override void Started()
    {
        since = Time.Now;
        EachFrame();
    }

    protected override void EachFrame()
    {
        float part = (float)(Time.Now - since) / SECONDS;
        if (part >= 1)
        {
            Object.Destroy();
            return;
        }
        // Rises fast and slows towards the top: halfway through the time it has covered 37.5 of
        // the 50.
        Object.Rect!.AnchoredPosition = new(0, WAY * (1 - (1 - part) * (1 - part)));
        // Stays opaque until 70 % of the time is over, about 1.26 seconds, then fades evenly.
        Object.Get<CanvasGroup>()!.Alpha = Math.Min(1, (1 - part) / FADING);
    }
}
