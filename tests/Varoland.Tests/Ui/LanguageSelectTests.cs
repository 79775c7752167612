namespace Varoland.Tests;

public sealed class LanguageSelectTests : EmptyScreen
{
    readonly List<int> answers = [];

    static LanguageManager Manager => LanguageManager.GetInstance();

    UIDialogLanguageSelect Ask(params List<Language> languages)
    {
        Manager.SetLanguage(Language.DE);
        var dialog = Dialogs.CreateLanguageSelectDialog((_, id) => answers.Add(id), languages)!;
        host.Hand.Wait(0.3);
        return dialog;
    }

    [Fact]
    public void ThePlayerPicksUntilItIsRightAndThenConfirms()
    {
        var dialog = Ask(Language.EL, Language.BG, Language.HU);
        host.Hand.Click("YesButton");
        Assert.True(dialog.IsActive);
        foreach (string country in new[] { "България", "Ελλάδα" })
            host.Hand.Click(country);
        Assert.Equal([true, false, false], dialog.AllBelow<LanguageItem>().Select(static i => i.Selected));
        Assert.Equal(Language.DE, Manager.Language);
        host.Hand.Click("YesButton");
        Assert.Equal([1], answers);
        Assert.Equal((Language.EL, CountryCode.GR, Language.EL), (Manager.Language, Manager.CountryCode, Manager.AreaCountryCode));
        Assert.True(Options.GetInstance().GetBool(UIDialogLanguageSelectIcons.CONFIRMED));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(17, 0)]
    public void TheListBeginsWithThePlayersOwnCountryAndThenAtItsTop(int place, float position)
    {
        var languages = Manager.SupportedLanguages.Where(static l => l != Language.DE).ToList();
        languages.Insert(place, Language.DE);
        var list = Ask(languages).Below<ScrollView>()!;
        Assert.Equal(position, list.VerticalPosition, 0.01f);
        host.Hand.Wait(0.5);
        Assert.Equal(1, list.VerticalPosition, 0.01f);
    }

    [Fact]
    public void EnglishCanAlwaysBeChosen()
    {
        Manager.SetLanguage(Language.DE);
        Dialogs.CreateLanguageSelectDialog();
        host.Hand.Wait(0.3);
        host.Hand.Click("United Kingdom");
        host.Hand.Click("YesButton");
        Assert.Equal((Language.EN, CountryCode.GB), (Manager.Language, Manager.CountryCode));
    }

    [Fact]
    public void OneLanguageIsAListToo()
    {
        Ask(Language.DE);
        host.Hand.Click("YesButton");
        Assert.Equal([1], answers);
    }
}
