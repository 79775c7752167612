/*
 * Moves a ring's fill back and forth between 0 and 1, a little in each step. The Progress setter
 * clamps the value, and EachStep turns round when it meets either end.
 */
namespace Varoland;

/// <summary>A ring that fills and empties as long as something takes.</summary>
public sealed class UIProgressCircle : Component
{
    /// <summary>
    /// Progress for each unit of Time.Step: one way takes 1 / 1.25 = 0.8.
    /// </summary>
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
        // At 1 this gives false and the ring empties; at 0 it gives true and it fills again.
        increase = progress <= 0;
        image.FillClockwise = increase;
    }
}
