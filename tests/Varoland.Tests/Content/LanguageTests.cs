using System.Globalization;

namespace Varoland.Tests;

public sealed class LanguageTests : SmallHost
{
    static readonly string Folder = Path.Combine(Path.GetTempPath(), "varoland-" + Guid.NewGuid().ToString("N"));

    public LanguageTests()
        : base(Folder) => Directory.CreateDirectory(Path.Combine(Folder, "translations"));

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    static void Translate(string code, string xml) => File.WriteAllText(Path.Combine(Folder, "translations", code + ".xml"), xml);

    static string Get(string key, Language language) => ResourceManager.GetInstance().GetString(key, language);

    [Fact]
    public void WhatALanguageLacksComesFromTheNextThatHasIt()
    {
        Translate("fi-FI", """<resources><string name="only_fi">Suomi</string><string name="both">fi</string></resources>""");
        Translate("bg-BG", """<resources><string name="both">bg</string><string name="empty"></string></resources>""");
        Translate("el-GR", "<resources><string");
        Assert.Equal(
            ["Suomi", "fi", "bg", "", ""],
            [
                Get("only_fi", Language.HU),
                Get("both", Language.DE),
                Get("both", Language.FR),
                Get("empty", Language.BG),
                Get("no'where", Language.DE),
            ]
        );
        // A damaged table begins with the first language.
        Assert.Equal("bg", Get("both", Language.EL));
    }

    [Theory]
    [InlineData(Language.AT, "Ja", "Kassa")]
    [InlineData(Language.FR_CH, "Oui", "Caisse")]
    [InlineData(Language.EL, "Ναι", "Ταμείο")]
    [InlineData(Language.HR, "Yes", "Till")]
    public void WhatALanguageLacksComesFromAFamiliarOne(Language language, string yes, string till) =>
        Assert.Equal((yes, till), (Get("general_button_yes", language), Get("ui_staff_job_1", language)));

    [Fact]
    public void EscapesAndMarksAreReadInOrder()
    {
        Translate("da-DK", """<resources><string name="a">1\n\"<b>2</b>\" &amp;lt; it\u0027s 5\u0025</string></resources>""");
        Assert.Equal("1\n\"<b>2</b>\" < it's 5%", Get("a", Language.DA));
    }

    [Fact]
    public void WordsAgreeWithTheNumberBesideThem()
    {
        Translate(
            "lt-LT",
            """<resources><string name="a">{1}: {0, plural, one {{0} bananas} few {{0} bananai} other {{0} bananų}}</string></resources>"""
        );
        TheLanguage.SetLanguage(Language.LT);
        Assert.Equal(
            ["{0}: 1 bananas", "{0}: 5 bananai", "{0}: 21 bananas", "{0}: 1\u00a0000 bananų"],
            new[] { 1, 5, 21, 1000 }.Select(static n => LanguageManager.GetString("a", n, "{0}"))
        );
    }

    [Fact]
    public void EachHostWritesNumbersInItsLanguage()
    {
        TheLanguage.SetLanguage(Language.DE);
        using var other = new Host();
        TheLanguage.SetLanguage(Language.EN);
        host.Enter();
        string first = $"{1234.5:N1}";
        other.Enter();
        Assert.Equal(("1.234,5", "1,234.5"), (first, $"{1234.5:N1}"));
    }

    [Fact]
    public void TextsFollowTheLanguageWhileTheyShow()
    {
        Translate("de-DE", """<resources><string name="a">groß</string></resources>""");
        Translate("el-GR", """<resources><string name="a">μικρό</string></resources>""");
        var manager = TheLanguage;
        manager.SetLanguage(Language.DE);
        var text = new SceneObject("Text").Add<LocalizedText>();
        var exact = new SceneObject("Exact").Add<LocalizedTextPro>();
        (text.Key, text.UseUpper, exact.Key) = (" a ", true, " a ");
        host.Frame();
        Assert.Equal("", exact.Value);
        Assert.Equal("GROSS", text.Value.Replace("ß", "SS"));
        Assert.True(manager.SetLanguage(Language.EL));
        Assert.Equal("μικρό", text.Value);
        Assert.False(manager.SetLanguage(Language.EL));
        text.Object.DestroyNow();
        manager.SetLanguage(Language.DE);
        Assert.Equal("μικρό", text.Value);
    }

    [Fact]
    public void AStoredLanguageIsForgottenOnce()
    {
        var options = TheOptions;
        options.SetInt(Option.LANGUAGE, (int)Language.HU);
        Assert.Equal(LanguageManager.GetSystemLanguage(), new LanguageManager().Language);
        options.SetInt(Option.LANGUAGE, (int)Language.HU);
        Assert.Equal(Language.HU, new LanguageManager().Language);
    }

    [Theory]
    [InlineData("da-DK", Language.DA)]
    [InlineData("cs-CZ", Language.CS)]
    [InlineData("el-GR", Language.EL)]
    [InlineData("sv-FI", Language.SV)]
    [InlineData("de-LU", Language.DE)]
    [InlineData("de-AT", Language.AT)]
    [InlineData("pl-PL", Language.EN)]
    [InlineData("cy-GB", Language.EN)]
    [InlineData("mt-MT", Language.EN)]
    public void TheSystemsLanguageIsTheFirst(string system, Language expected)
    {
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(system);
        var found = LanguageManager.GetSystemLanguage();
        CultureInfo.CurrentUICulture = before;
        Assert.Equal(expected, found);
    }

    [Fact]
    public void EveryColourOfThePaletteIsKnownAndOthersAreMagenta() =>
        Assert.Equal((Color.White, Color.Magenta), (ResourceManager.GetColor("general_white"), ResourceManager.GetColor("nothing")));
}
