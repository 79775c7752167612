using System.Numerics;

namespace Engine;

/// <summary>
/// Steps come at their own pace, pictures at that of the display: what moves in steps is shown on its way between the last two, so that
/// it glides at every number of pictures a second.
/// </summary>
sealed class Gliding
{
    /// <summary>Further in one step is no movement: somebody was put there.</summary>
    const float FURTHEST = 0.5f;

    readonly List<(SceneObject What, Vector3 Before)> moved = [];

    public void BeginStep()
    {
        foreach (var (what, _) in moved)
            (what.Lag, what.IsGliding) = (default, false);
        moved.Clear();
    }

    /// <summary>Something is about to move in a step.</summary>
    public void Note(SceneObject what)
    {
        if (what.IsGliding)
            return;
        what.IsGliding = true;
        moved.Add((what, what.Position));
    }

    /// <summary>Tells all how far behind their place they are shown.</summary>
    /// <param name="part">How much of the time to the next step is over.</param>
    public void Show(float part)
    {
        foreach (var (what, before) in moved)
        {
            var way = before - what.Position;
            what.Lag = way.LengthSquared() > FURTHEST * FURTHEST ? default : way * (1 - part);
        }
    }
}
