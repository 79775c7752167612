namespace Engine;

/// <summary>
/// Watches the graphics card that draws the window, and goes on with the cores when it is lost or, in its first seconds, slower than they
/// would be.
/// </summary>
sealed class CardTrial(Host host, Window window, CardRecord record)
{
    const int Frames = 60;
    const int FramesOfCores = 12;

    /// <summary>Milliseconds that leave time for sixty pictures a second: nobody needs to compare.</summary>
    const double FastEnough = 11;

    readonly List<double> byCard = [];
    readonly List<double> byCores = [];

    /// <summary>After each frame.</summary>
    public void Watch()
    {
        if (window.Card is not { } card)
        {
            if (record.IsOpen)
                Leave("can't be used");
            return;
        }
        if (card.IsLost)
        {
            Leave("was lost");
            return;
        }
        // Only what is really drawn tells anything, and only when there is a market to draw.
        if (!record.IsOpen || host.Floor.Camera == null || host.SinceChange > 0)
            return;
        if (byCard.Count < Frames)
        {
            card.IsTimed = true;
            if (card.DrawnIn is { } time)
                byCard.Add(time);
            if (byCard.Count < Frames)
                return;
            card.IsTimed = false;
            if (Middle(byCard) < FastEnough)
                record.Accept();
            return;
        }
        byCores.Add(host.Floor.TryCores());
        if (byCores.Count < FramesOfCores)
            return;
        if (Middle(byCores) < Middle(byCard))
            Leave($"takes {Middle(byCard):F0} ms for a picture and the cores {Middle(byCores):F0}");
        else
            record.Accept();
    }

    static double Middle(List<double> times) => times.Order().ElementAt(times.Count / 2);

    void Leave(string why)
    {
        host.Log.Warning($"The cores draw from now on: the graphics card {record.Name} {why}");
        record.Refuse(why);
        window.ChangeToCores();
    }
}
