namespace Varoland;

/// <summary>
/// How clearly somebody is seen. Whoever would be in the way fades out, and whoever stands before the person that a menu is about lets them
/// shine through.
/// </summary>
sealed class Presence : Component
{
    const float SECONDS = 0.12f;

    /// <summary>The frame in which a menu is built takes long.</summary>
    const float LONGEST_STEP = 0.03f;

    const float COVERING = 0.3f;

    /// <summary>Half the width of two people beside each other, and how far behind somebody another one's head is covered.</summary>
    const float WIDTH = 0.5f;
    const float DEPTH = 1.7f;

    DepthGroup Group => field ??= Get<DepthGroup>()!;
    SpriteRenderer? Shadow => field ??= Object.Parent?.Find("Shadow")?.Get<SpriteRenderer>();
    Action? vanish;

    /// <summary>Fades out, and then does what makes it disappear.</summary>
    public void Leave(Action vanish) => this.vanish = vanish;

    public void Come() => vanish = null;

    /// <summary>Nobody has seen it yet.</summary>
    public void LeaveAtOnce()
    {
        Group.Opacity = 0;
        Settle();
    }

    protected override void EachFrame()
    {
        float wanted =
            vanish != null ? 0
            : CoversChosen() ? COVERING
            : 1;
        if (Group.Opacity == wanted)
            return;
        float step = Math.Min(Host.Clock.RealDelta, LONGEST_STEP) / SECONDS;
        Group.Opacity = Group.Opacity < wanted ? Math.Min(wanted, Group.Opacity + step) : Math.Max(wanted, Group.Opacity - step);
        Settle();
    }

    void Settle()
    {
        Shadow?.Tint = Color.White.WithAlpha(Group.Opacity);
        if (Group.Opacity == 0)
            vanish?.Invoke();
    }

    bool CoversChosen()
    {
        if (Selector.GetInstance().Selection is not Actor chosen || chosen.Object == Object.Parent)
            return false;
        // The view looks along x and z.
        var way = (chosen.Object.Position - Object.Position) / MathF.Sqrt(2);
        return MathF.Abs(way.X - way.Z) < WIDTH && way.X + way.Z is > 0 and < DEPTH;
    }
}
