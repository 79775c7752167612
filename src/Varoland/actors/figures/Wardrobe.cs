namespace Varoland;

/// <summary>Keeps the painted looks of everybody on the floor, and some of those who left.</summary>
sealed class Wardrobe
{
    /// <summary>Hardly anybody comes twice in the same clothes, and each look takes two megabytes.</summary>
    const int MOST_UNWORN = 8;

    readonly Dictionary<Art.IFigure, PaintedLook> all = [];
    long worn;

    /// <summary>Somebody puts a look on; it must be taken off again.</summary>
    public PaintedLook Wear(Art.IFigure look)
    {
        foreach (var other in all.Values)
            other.Tidy();
        if (!all.TryGetValue(look, out var painted))
            all[look] = painted = new(look);
        painted.Prepare();
        painted.Wearers++;
        painted.LastWorn = ++worn;
        return painted;
    }

    public void TakeOff(Art.IFigure look)
    {
        if (!all.TryGetValue(look, out var painted))
            return;
        painted.Wearers--;
        if (all.Count(static o => o.Value.Wearers == 0) <= MOST_UNWORN)
            return;
        var oldest = all.Where(static o => o.Value is { Wearers: 0, IsReady: true }).MinBy(static o => o.Value.LastWorn).Key;
        if (oldest != null)
            all.Remove(oldest);
    }
}
