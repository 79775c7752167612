namespace Varoland.Tests;

public sealed class FarewellTests : EmptyScreen
{
    SceneObject Show(CountryCode country)
    {
        LanguageManager.GetInstance().SetCountryCode(country);
        var notice = host.Templates.Build("Prefabs/UI/Farewell", UI.GetInstance()!.CanvasScreen.Object)!;
        host.Run(0.3);
        return notice;
    }

    [Theory]
    [InlineData(CountryCode.CH, "Achtung")]
    [InlineData(CountryCode.HU, "Figyelmeztetés")]
    [InlineData(CountryCode.AT, "Notice")]
    public void ItSpeaksTheCountrysLanguage(CountryCode country, string title)
    {
        Show(country);
        Assert.True(host.Hand.Sees(title));
    }

    [Fact]
    public void OnlyWithATickItIsGoneForGood()
    {
        for (int ticks = 2; ticks >= 0; ticks--)
        {
            var notice = Show(CountryCode.GB);
            Assert.Equal(ticks > 0, host.Hand.Sees("Warning"));
            if (ticks == 0)
                break;
            for (int i = 0; i < ticks; i++)
                host.Hand.Click("CheckBox");
            host.Hand.Click("CloseButton");
            Assert.False(host.Hand.Sees("Warning"));
            notice.Destroy();
        }
    }
}
