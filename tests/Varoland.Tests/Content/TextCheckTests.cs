namespace Varoland.Tests;

public sealed class TextCheckTests : SmallHost
{
    static List<string> Check(string file, string english, string other)
    {
        string folder = Directory.CreateTempSubdirectory("varoland").FullName;
        try
        {
            Write("Strings_en-GB.xml", english);
            Write(file, other);
            return TextCheck.Run(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        void Write(string name, string text) => File.WriteAllText(Path.Combine(folder, name), $"<resources>{text}</resources>");
    }

    [Theory]
    [InlineData("Vezmi {0, plural, one {{0} kus} few {{0} kusy} other {{0} kusů}}.", null)]
    [InlineData("Vezmi {0, plural, one {kus} few {{0} kusy} other {{0} kusů}}.", null)]
    [InlineData("Vezmi {0, plural, one {{0} kus} other {{0} kusů}}.", "has other forms than one, few, other")]
    [InlineData("Vezmi {0, plural, one {{0} kus} few {{0} kusy other {{0} kusů}}.", "broken placeholder")]
    [InlineData("Vezmi je.", "placeholders [] instead of [{0}]")]
    [InlineData("Vezmi {0} a {1}.", "placeholders [{0} {1}] instead of [{0}]")]
    [InlineData("Vezmi {0} do “ruky”.", "quotation marks “” instead of „“")]
    [InlineData("Vezmi {0}...", "a mark that the game doesn’t use: ...")]
    [InlineData("Vezmi  {0}.", "needless spaces")]
    [InlineData("Vezmi {0} a jdi.", "no firm blank after “a”")]
    public void FaultsOfATextAreNamed(string text, string? fault)
    {
        const string take = """<string name="a_message">Take {0, plural, one {{0} piece} other {{0} pieces}}.</string>""";
        var faults = Check("Strings_cs-CZ.xml", take, $"""<string name="a_message">{text}</string>""");
        if (fault == null)
            Assert.Empty(faults);
        else
            Assert.Contains($"Strings_cs-CZ.xml: a_message: {fault}", faults);
    }

    [Fact]
    public void MissingAndNeedlessTextsAreNamed()
    {
        const string three = """<string name="a">Yes</string><string name="b">No.</string><string name="c">Till</string>""";
        Assert.Equal(
            [
                "Strings_de-DE.xml: b: missing",
                "Strings_de-DE.xml: a: ends in a full stop, which the English text doesn’t",
                "Strings_de-DE.xml: d: not in the English table",
            ],
            Check(
                "Strings_de-DE.xml",
                three,
                """<string name="a">Ja.</string><string name="c">Kasse</string><string name="d">Nie</string>"""
            )
        );
        Assert.Equal(["Strings_xx-XX.xml: belongs to no language"], Check("Strings_xx-XX.xml", three, ""));
    }
}
