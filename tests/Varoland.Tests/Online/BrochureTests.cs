namespace Varoland.Tests;

public sealed class BrochureTests : OnlineHost
{
    [Fact]
    public void WhoeverReadsTheBrochureIsCounted()
    {
        TheAchievables.Load(true);
        TheLanguage.AreaCountryCode = Language.DE;
        float Read() => TheAchievables.GetTrophy(AchievableTag.TROPHY_BROCHURE, 0)!.Value;
        var link = Answer<Uri>(done =>
        {
            host.Links.Opener = page =>
            {
                done(page);
                return true;
            };
            market.Observer.OnBillboardClicked();
        });
        Assert.Equal("/api/pages/brochure", link.AbsolutePath);
        Assert.Equal(0, Read());
        market.Observer.OnPause();
        market.Observer.OnResume();
        market.Observer.OnPause();
        market.Observer.OnResume();
        Assert.Equal(1, Read());
    }
}
