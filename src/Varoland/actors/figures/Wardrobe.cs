namespace Varoland;

/// <summary>
/// Keeps the painted looks of everybody on the floor, and some of those who left. New ones are painted by another thread, as one takes
/// longer than a frame.
/// </summary>
sealed class Wardrobe
{
    /// <summary>Pixels a world unit: enough for the closest view, and no waste in the widest.</summary>
    const float DENSITY = 128;

    /// <summary>Hardly anybody comes twice in the same clothes, and each look takes two megabytes.</summary>
    const int MOST_UNWORN = 8;

    sealed class Hanger(Art.Puppet puppet)
    {
        public readonly Art.Puppet Puppet = puppet;
        public int Wearers;
        public bool IsReady;
        public long LastWorn;
    }

    readonly Dictionary<Art.IFigure, Hanger> all = [];
    long worn;

    /// <summary>Somebody puts a look on; it must be taken off again.</summary>
    public void Wear(Art.IFigure look)
    {
        if (!all.TryGetValue(look, out var hanger))
        {
            all[look] = hanger = new(new(look, DENSITY));
            var host = Host.Current;
            // Without a window there is no later frame for it: the picture must be complete.
            if (host.Screen.IsLive)
                host.Aside(hanger.Puppet.Prepare, _ => hanger.IsReady = true);
            else
                hanger.IsReady = true;
        }
        hanger.Wearers++;
        hanger.LastWorn = ++worn;
    }

    public void TakeOff(Art.IFigure look)
    {
        if (!all.TryGetValue(look, out var hanger))
            return;
        hanger.Wearers--;
        if (all.Count(static h => h.Value.Wearers == 0) <= MOST_UNWORN)
            return;
        var oldest = all.Where(static h => h.Value is { Wearers: 0, IsReady: true }).MinBy(static h => h.Value.LastWorn).Key;
        if (oldest != null)
            all.Remove(oldest);
    }

    /// <summary>Nothing while it is still being painted.</summary>
    public Art.Puppet? Find(Art.IFigure look) => all.TryGetValue(look, out var hanger) && hanger.IsReady ? hanger.Puppet : null;
}
