using Varoland;

namespace Journeys;

/// <summary>The first ten minutes in every language. With JOURNEY_PICTURES=DIR a sheet of each is left there.</summary>
public sealed class FirstMinutesJourney
{
    readonly List<byte[]> pictures = [];
    readonly List<string> faults = [];

    public static TheoryData<Language> Languages => ScreenTour.Languages;

    [Theory]
    [MemberData(nameof(Languages))]
    public void TheyCanBeReadInTheLanguageOfTheCountry(Language language)
    {
        var host = Game.Open(
            new()
            {
                Seed = 4,
                Width = 1280,
                Height = 720,
            }
        );
        host.Frame();
        host.Hand.Wait(1);
        host.Hand.Click(Text("ui_country_" + LanguageManager.GetCountryCode(language).ToString().ToLowerInvariant()));
        Look(host, "country");
        host.Hand.Click("YesButton");
        Assert.Equal(language, TheLanguage.Language);
        host.Hand.Wait(0.5);
        Look(host, "consent");
        host.Hand.Click("NoButton");
        for (int more = language == Language.RO ? 2 : 0; more > 0; more--)
        {
            host.Hand.Wait(0.5);
            host.Hand.Click("AcceptButton");
        }
        host.Hand.Until(() => host.SceneName == "Intro", 6, "the story");
        host.Hand.Wait(1.5);
        Look(host, "story");
        for (int slide = 1; slide <= 3; slide++)
        {
            host.Hand.Click("Next");
            host.Hand.Wait(0.2);
        }
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 15, "the welcome");
        host.Hand.Wait(1);
        Look(host, "welcome");
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        // Who the player is.
        host.Hand.Click("OkButton");
        host.Hand.Wait(3);
        Look(host, "quest");
        host.SkipLessons();

        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        Screens.Prepare(host);
        host.Hand.Wait(1);
        host.CloseDialogs();
        foreach (string screen in new[] { "ElementMenu", "CustomerMenu", "MainMenuQuests" })
        {
            Screens.All.First(s => s.Name == screen).Open();
            host.Hand.Wait(1);
            Look(host, screen);
            Screens.Close();
            host.CloseDialogs();
        }
        if (Playing.Pictures is { } to)
            ScreenTour.Save(Path.Combine(to, $"first-minutes-{language}.png"), pictures, 960);
        if (faults.Count > 0)
            Assert.Fail(string.Join("\n", faults));
        host.End();
    }

    static string Text(string key) => LanguageManager.GetString(key);

    void Look(Host host, string where)
    {
        faults.AddRange(Legible.Faults(host, host.SceneRoot).Select(fault => $"{where}: {fault}"));
        if (Playing.Pictures != null)
            pictures.Add(host.ToPng());
    }
}
