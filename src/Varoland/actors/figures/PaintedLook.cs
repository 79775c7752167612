namespace Varoland;

/// <summary>A look as it was painted: once for the usual views, and finer for those who are seen from close by.</summary>
/// <param name="rim">Width of a light edge around it, for those who stand in the dusk.</param>
public sealed class PaintedLook(Art.IFigure look, float rim = 0)
{
    /// <summary>Pixels a world unit. Each further painting takes twice the memory.</summary>
    static readonly float[] Densities = [128, 181, 256, 362, 512];

    /// <summary>Nobody sees that something is stretched by so much.</summary>
    const float MOST_STRETCH = 1.1f;

    const int KEPT_FRAMES = 300;

    sealed class Painting(Art.Puppet puppet)
    {
        public readonly Art.Puppet Puppet = puppet;
        public bool IsReady;
        public long LastSeen;
    }

    readonly Painting?[] paintings = new Painting?[Densities.Length];

    public int Wearers { get; set; }
    public long LastWorn { get; set; }
    public bool IsReady => paintings[0] is { IsReady: true };

    /// <summary>The one for so many pixels a unit. While that is being painted it is another one, best a coarser; at first there is none.</summary>
    public Art.Puppet? Find(float density)
    {
        int wanted = 0;
        while (wanted < paintings.Length - 1 && density > Densities[wanted] * MOST_STRETCH)
            wanted++;
        (paintings[wanted] ??= Paint(wanted)).LastSeen = Host.Current.Clock.FrameCount;
        for (int i = wanted; i >= 0; i--)
            if (paintings[i] is { IsReady: true } coarser)
                return coarser.Puppet;
        for (int i = wanted + 1; i < paintings.Length; i++)
            if (paintings[i] is { IsReady: true } finer)
                return finer.Puppet;
        return null;
    }

    /// <summary>Begins to paint it on another thread, as that takes longer than a frame.</summary>
    public void Prepare() => paintings[0] ??= Paint(0);

    Painting Paint(int size)
    {
        var painting = new Painting(new(look, Densities[size], rim));
        var host = Host.Current;
        // Without a window there is no later frame for it: the picture must be complete.
        if (host.Screen.IsLive)
            host.Aside(painting.Puppet.Prepare, _ => painting.IsReady = true);
        else
            painting.IsReady = true;
        return painting;
    }

    /// <summary>Forgets the fine ones that nobody has seen for a while.</summary>
    public void Tidy()
    {
        for (int i = 1; i < paintings.Length; i++)
            if (paintings[i]?.LastSeen < Host.Current.Clock.FrameCount - KEPT_FRAMES)
                paintings[i] = null;
    }
}
