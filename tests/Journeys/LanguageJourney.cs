using Varoland;

namespace Journeys;

/// <summary>Whoever changes the language sees it in everything that is open.</summary>
public sealed class LanguageJourney
{
    [Fact]
    public void OpenScreensFollowTheLanguage()
    {
        var host = Playing.Begin(4);
        host.GrowTo(3);
        Screens.Prepare(host);
        GameManager.GetInstance().Market!.Name = "Pico";
        var faults = new List<string>();
        // Events choose anew what they are about.
        foreach (var (name, open) in Screens.All.Where(static s => !s.Name.StartsWith("Event_")))
        {
            LanguageManager.GetInstance().SetLanguage(Language.EN);
            var view = open();
            host.Hand.Wait(0.3);
            LanguageManager.GetInstance().SetLanguage(Language.DE);
            host.Hand.Wait(0.3);
            var followed = WordsOf(view);
            Close(host);
            view = open();
            host.Hand.Wait(0.3);
            var opened = WordsOf(view);
            faults.AddRange(followed.Except(opened).Select(text => $"{name}: {text}"));
            Close(host);
        }
        if (faults.Count > 0)
            Assert.Fail(string.Join("\n", faults));
        host.End();
    }

    static void Close(Host host)
    {
        host.Hand.Wait(0.1);
        Screens.Close();
        host.CloseDialogs();
    }

    static HashSet<string> WordsOf(UIComponent view) =>
        [.. view.AllBelow<Text>().Select(static t => t.Plain).Where(static t => t.Any(char.IsLetter))];
}
