using Varoland;

namespace Journeys;

/// <summary>Snow, birds and cars are there to be seen and heard. Nothing else changes with them.</summary>
public sealed class SeasonJourney
{
    [Fact]
    public void TheSameCustomersComeInEveryWeather()
    {
        string[] visits = [.. Enum.GetValues<SeasonTag>().Select(Watch)];
        Assert.All(visits, v => Assert.Equal(visits[0], v));

        static string Watch(SeasonTag season)
        {
            var host = Playing.Begin(4);
            SeasonManager.SetCurrentSeason(season);
            host.GrowTo(2);
            CheatManager.GetInstance().CreateDemoMarkt();
            for (int i = 0; i < 9; i++)
                ThePeople.Controller.SpawnCustomer(1, true);
            host.Hand.Wait(20);
            host.Keep($"season-{season}");
            string visit = string.Join("\n", ThePeople.Customers.Select(static c => $"{c.Name} at {c.Position} with {c.Amount}"));
            Assert.NotEmpty(visit);
            host.End();
            return visit;
        }
    }
}
