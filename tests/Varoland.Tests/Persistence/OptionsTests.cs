namespace Varoland.Tests;

public sealed class OptionsTests : SmallHost
{
    static Options Store => Options.GetInstance();

    [Fact]
    public void TheFirstDefaultOfAMissingKeyHoldsUntilItIsCleared()
    {
        Assert.Equal((5, 5), (Store.GetInt("KoK7VVZ9X6yc", 5), Store.GetInt("KoK7VVZ9X6yc", 7)));
        Store.Clear("KoK7VVZ9X6yc");
        Assert.Equal(7, Store.GetInt("KoK7VVZ9X6yc", 7));
    }

    [Fact]
    public void ValuesAreStoredAsPlainTextInAnyCulture()
    {
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        Store.SetFloat(Option.AUTO_SAVE_INTERVAL, 0.5f);
        Store.SetFloat("Uc2WZWPdT2", 12345678);
        Store.SetBool("LmADG97NFx", true);
        Assert.Equal(["0.5", "1.234568E+07", "1"], new[] { "OPTION_6", "Uc2WZWPdT2", "LmADG97NFx" }.Select(k => host.Preferences.Get(k)));
        Assert.Equal(12345680, Store.GetFLoat("Uc2WZWPdT2"));
    }

    [Fact]
    public void ClearingForgetsEverythingAlsoCodes()
    {
        Store.SetCode("GLIM");
        Assert.True(Store.HasCode("GLIM"));
        Assert.False(Store.HasOption("GLIM"));
        Store.Clear();
        Assert.False(Store.HasCode("GLIM"));
    }
}
