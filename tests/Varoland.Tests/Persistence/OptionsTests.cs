/*
 * Checks how options reach the host's preferences: the first default asked for is kept until
 * cleared, values become text that no culture changes, and clearing also removes codes.
 */
namespace Varoland.Tests;

public sealed class OptionsTests : SmallHost
{
    [Fact]
    public void TheFirstDefaultOfAMissingKeyHoldsUntilItIsCleared()
    {
        Assert.Equal((5, 5), (TheOptions.GetInt("KoK7VVZ9X6yc", 5), TheOptions.GetInt("KoK7VVZ9X6yc", 7)));
        TheOptions.Clear("KoK7VVZ9X6yc");
        Assert.Equal(7, TheOptions.GetInt("KoK7VVZ9X6yc", 7));
    }

    [Fact]
    public void ValuesAreStoredAsPlainTextInAnyCulture()
    {
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        TheOptions.SetFloat(Option.AUTO_SAVE_INTERVAL, 0.5f);
        TheOptions.SetFloat("Uc2WZWPdT2", 12345678);
        TheOptions.SetBool("LmADG97NFx", true);
        // The enum option is stored under OPTION_6. 12345678 is written with seven significant
        // digits, 1.234568E+07, which is why reading it back below gives 12345680.
        Assert.Equal(["0.5", "1.234568E+07", "1"], new[] { "OPTION_6", "Uc2WZWPdT2", "LmADG97NFx" }.Select(k => host.Preferences.Get(k)));
        Assert.Equal(12345680, TheOptions.GetFLoat("Uc2WZWPdT2"));
    }

    [Fact]
    public void ClearingForgetsEverythingAlsoCodes()
    {
        TheOptions.SetCode("GLIM");
        Assert.True(TheOptions.HasCode("GLIM"));
        Assert.False(TheOptions.HasOption("GLIM"));
        TheOptions.Clear();
        Assert.False(TheOptions.HasCode("GLIM"));
    }
}
