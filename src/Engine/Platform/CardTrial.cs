namespace Engine;

/// <summary>What a trial needs of a window.</summary>
public interface ICardWindow
{
    /// <summary>A graphics card draws it, not the cores.</summary>
    bool HasCard { get; }

    /// <summary>The card was taken away, as when its driver begins anew: nothing on it can be used any more.</summary>
    bool HasLostCard { get; }

    /// <summary>Waits for the end of each picture, to see how long it takes.</summary>
    bool IsTimed { set; }

    /// <summary>Milliseconds that the card needed for the last picture, if it was timed.</summary>
    double? DrawnIn { get; }

    /// <summary>Leaves the card alone from now on.</summary>
    void ChangeToCores();
}

/// <summary>
/// Watches the graphics card that draws the window, and goes on with the cores when it is lost or, in its first seconds, slower than they
/// would be.
/// </summary>
public sealed class CardTrial(Host host, ICardWindow window, CardRecord record)
{
    const int FRAMES = 60;
    const int FRAMES_OF_CORES = 12;

    /// <summary>Milliseconds that leave time for sixty pictures a second: nobody needs to compare.</summary>
    const double FAST_ENOUGH = 11;

    readonly List<double> byCard = [];
    readonly List<double> byCores = [];

    /// <summary>To be called before each frame, also after one that failed: a card that is lost may be why.</summary>
    public void Watch()
    {
        if (!window.HasCard)
        {
            if (record.IsOpen)
                Leave("can't be used");
            return;
        }
        if (window.HasLostCard)
        {
            Leave("was lost");
            return;
        }
        // Only what is really drawn tells anything, and only when there is a market to draw.
        if (!record.IsOpen || host.Floor.Camera == null || host.SinceChange > 0)
            return;
        if (byCard.Count < FRAMES)
        {
            window.IsTimed = true;
            if (window.DrawnIn is { } time)
                byCard.Add(time);
            if (byCard.Count < FRAMES)
                return;
            window.IsTimed = false;
            if (Middle(byCard) < FAST_ENOUGH)
                record.Accept();
            return;
        }
        byCores.Add(host.Floor.TryCores());
        if (byCores.Count < FRAMES_OF_CORES)
            return;
        if (Middle(byCores) < Middle(byCard))
        {
            Leave($"takes {Middle(byCard):F0} ms for a picture and the cores {Middle(byCores):F0}");
            return;
        }
        record.Accept();
        host.Floor.EndTrial();
    }

    static double Middle(List<double> times) => times.Order().ElementAt(times.Count / 2);

    void Leave(string why)
    {
        host.Log.Warning($"The cores draw from now on: the graphics card {record.Name} {why}");
        record.Refuse(why);
        window.ChangeToCores();
    }
}
