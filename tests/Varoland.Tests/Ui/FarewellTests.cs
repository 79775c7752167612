/*
 * Checks the notice that tells players the service is ending. Show sets the country first, then
 * builds the prefab on the canvas and runs frames so that its texts and state are there to look
 * at. The last test needs no notice and asks the game's own date check.
 */
namespace Varoland.Tests;

public sealed class FarewellTests : EmptyScreen
{
    SceneObject Show(CountryCode country = CountryCode.NL)
    {
        TheLanguage.SetCountryCode(country);
        var notice = host.Templates.Build("Prefabs/UI/Farewell", TheUI!.CanvasScreen.Object)!;
        host.Run(0.3);
        return notice;
    }

    /// <summary>Whatever language is played in; others read the texts of theirs.</summary>
    [Theory]
    [InlineData(CountryCode.CH, "Achtung")]
    [InlineData(CountryCode.HU, "Figyelmeztetés")]
    [InlineData(CountryCode.AT, "Notice")]
    public void ItSpeaksTheLanguageOfTheCountry(CountryCode country, string title)
    {
        Show(country);
        Assert.True(host.Hand.Sees(title));
    }

    [Fact]
    public void OnlyWithATickItIsGoneForGood()
    {
        // Two ticks cancel out, so the notice comes again; one tick sticks, so the third round
        // finds none.
        for (int ticks = 2; ticks >= 0; ticks--)
        {
            var notice = Show();
            Assert.Equal(ticks > 0, host.Hand.Sees("Notice"));
            if (ticks == 0)
                break;
            for (int i = 0; i < ticks; i++)
                host.Hand.Click("CheckBox");
            host.Hand.Click("CloseButton");
            Assert.False(host.Hand.Sees("Notice"));
            notice.Destroy();
        }
    }

    [Theory]
    [InlineData(null, false)]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void ItComesOnTheDayOnWhichTheServiceEnds(int? daysLeft, bool isOver)
    {
        // 0 makes today the last day and counts as over; 1 is tomorrow, and null sets no end.
        TheGame.MarketData.serviceEnds = daysLeft is { } days ? now.Date.AddDays(days) : null;
        Assert.Equal(isOver, GameManager.SERVICE_ENDS);
    }
}
