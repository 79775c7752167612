/*
 * Tests the dialog in which the player picks a language by country. Ask fixes the current language
 * to German, opens the dialog with the given list and waits until it can be clicked. A pick takes
 * effect only when YesButton confirms it, and the listener then hears 1.
 */
namespace Varoland.Tests;

public sealed class LanguageSelectTests : EmptyScreen
{
    readonly List<int> answers = [];

    UIDialogLanguageSelect Ask(params List<Language> languages)
    {
        TheLanguage.SetLanguage(Language.DE);
        var dialog = TheDialogs.CreateLanguageSelectDialog((_, id) => answers.Add(id), languages)!;
        host.Hand.Wait(0.3);
        return dialog;
    }

    [Fact]
    public void ThePlayerPicksUntilItIsRightAndThenConfirms()
    {
        var dialog = Ask(Language.EL, Language.BG, Language.HU);
        // German is not in this list, so nothing is chosen yet and Yes must leave the dialog open
        // without an answer.
        host.Hand.Click("YesButton");
        Assert.True(dialog.IsActive);
        foreach (string country in new[] { "България", "Ελλάδα" })
            host.Hand.Click(country);
        // The second click replaces the first, leaving Greek alone selected, and the game still
        // runs in German.
        Assert.Equal([true, false, false], dialog.AllBelow<LanguageItem>().Select(static i => i.Selected));
        Assert.Equal(Language.DE, TheLanguage.Language);
        host.Hand.Click("YesButton");
        Assert.Equal([1], answers);
        Assert.Equal(
            (Language.EL, CountryCode.GR, Language.EL),
            (TheLanguage.Language, TheLanguage.CountryCode, TheLanguage.AreaCountryCode)
        );
        Assert.True(TheOptions.GetBool(UIDialogLanguageSelectIcons.CONFIRMED));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(17, 0)]
    public void TheListBeginsWithThePlayersOwnCountryAndThenAtItsTop(int place, float position)
    {
        var languages = TheLanguage.SupportedLanguages.Where(static l => l != Language.DE).ToList();
        // Insert throws beyond the end of the list, so 17 needs at least 17 other languages.
        languages.Insert(place, Language.DE);
        var list = Ask(languages).Below<ScrollView>()!;
        // 1 is the top and 0 the bottom. The list opens where German stands, then moves to the top
        // by itself.
        Assert.Equal(position, list.VerticalPosition, 0.01f);
        host.Hand.Wait(0.5);
        Assert.Equal(1, list.VerticalPosition, 0.01f);
    }

    [Fact]
    public void EnglishCanAlwaysBeChosen()
    {
        TheLanguage.SetLanguage(Language.DE);
        TheDialogs.CreateLanguageSelectDialog();
        host.Hand.Wait(0.3);
        host.Hand.Click("United Kingdom");
        host.Hand.Click("YesButton");
        Assert.Equal((Language.EN, CountryCode.GB), (TheLanguage.Language, TheLanguage.CountryCode));
    }

    [Fact]
    public void OneLanguageIsAListToo()
    {
        Ask(Language.DE);
        // Nothing was clicked, so the single, current language must already count as chosen.
        host.Hand.Click("YesButton");
        Assert.Equal([1], answers);
    }
}
