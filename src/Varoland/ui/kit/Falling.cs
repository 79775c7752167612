namespace Varoland;

/// <summary>Lets something fall through the window again and again, turning and swaying.</summary>
sealed class Falling : Component
{
    public float Seconds { get; init; } = 6;
    public float Shift { get; init; }

    protected override void EachFrame()
    {
        if (Object.Parent?.Rect is not { } room)
            return;
        float t = (float)((Time.Now / Seconds + Shift) % 1),
            sway = MathF.Sin((t * 3 + Shift) * MathF.Tau);
        Object.Rect!.AnchoredPosition = new(((Shift * 7.31f % 1) - 0.5f) * room.Width + sway * 26, (0.55f - 1.1f * t) * room.Height);
        Object.LocalAngles = new(0, 0, sway * 70);
        Object.LocalScale = new(1, MathF.Cos(t * 40 + Shift * 9), 1);
    }
}
