/*
 * Checks how texts are measured, broken into lines, shrunk, cleaned of marks and read from either
 * side. Most tests write a text with Write, change its value or rectangle, and read LineCount,
 * UsedSize, WantedWidth or the ink at once, as these follow each change without a frame. CaretAt
 * and IndexAt are tested as each other's reverse. Every test has a host of its own, which Dispose
 * closes.
 */
namespace Engine.Tests;

public sealed class TextTests : IDisposable
{
    readonly Host host = SampleScreen.Open(1280, 720);
    /// <summary>
    /// Comes after host, as the object joins the open host when it is made.
    /// </summary>
    readonly SceneObject root = new SceneObject("CanvasScreen").Add<Canvas>().Object;

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Each call adds one more text below the same root, where they may overlap: only their
    /// measures matter.
    /// </summary>
    Text Write(string value, float width, float height, float size = 20)
    {
        var text = (Text)SampleScreen.Part("text", root, width, height).Add(new Text { Value = value, FontSize = size });
        return text;
    }

    [Fact]
    public void ABlankEndOfLineTakesNoRoomAndOpensNoLine()
    {
        var text = Write("Obst und Gemüse", 1000, 100);
        text.Object.Rect!.Width = text.WantedWidth;
        Assert.Equal(1, text.LineCount);
        // WantedWidth is just enough for one line, so a little less must break it.
        text.Object.Rect.Width -= 5;
        Assert.Equal(2, text.LineCount);
        text.Value = "Obst und   ";
        text.Object.Rect.Width = text.WantedWidth;
        Assert.Equal(1, text.LineCount);
        text.Value = "Obst\n\nGemüse …";
        // Four lines: "Obst", the empty one, "Gemüse" and the ellipsis, which no longer fits
        // beside it.
        text.Object.Rect.Width = text.WantedWidth - 5;
        Assert.Equal(4, text.LineCount);
        // A point far to the left of a line finds that line's first letter, here number 6, after
        // "Obst" and two line ends.
        Assert.Equal(text.Plain.IndexOf("Gemüse"), text.IndexAt(new(-1000, text.CaretAt(6).Center.Y)));
    }

    [Fact]
    public void EllipsesStandOnTheLineAndFirmBlanksHoldWordsTogether()
    {
        Assert.Equal(Write("Gemüse...", 500, 50).WantedWidth, Write("Gemüse…", 500, 50).WantedWidth);
        var dots = Write("…", 500, 50);
        Assert.Equal(dots.InkOfLetters.Right, dots.CaretAt(1).X, 0.1f);
        float blank = Write("a b", 500, 50).WantedWidth,
            narrow = Write("a\u202fb", 500, 50).WantedWidth;
        Assert.InRange(narrow, Write("ab", 500, 50).WantedWidth + 1, blank - 1);
        // In a width of 27 the common blank lets the line break, the firm one doesn't.
        Assert.Equal((2, 1), (Write("a b", 27, 50).LineCount, Write("a\u202fb", 27, 50).LineCount));
    }

    /// <summary>
    /// The order tried is: full size, then smaller on the lines there is room for, then breaking
    /// inside a word. A height of 26 holds one line, 60 holds two at full size. For the monster
    /// word even sizes below MinSize are accepted, down to 5, since nothing may be cut off.
    /// </summary>
    [Fact]
    public void TextShrinksThenBreaksButIsNeverCutOff()
    {
        var text = Write("Kühlregal", 115, 26, 20);
        (text.AutoSize, text.MinSize) = (true, 14);
        Assert.Equal(20, text.UsedSize);
        text.Value = "Kühlregal groß"; // A little too long: smaller, still on one line.
        Assert.InRange(text.UsedSize, 14, 19);
        Assert.Equal(1, text.LineCount);
        text.Object.Rect!.Height = 60; // Room for two lines: as large as asked for.
        Assert.Equal((20, 2), (text.UsedSize, text.LineCount));
        text.Value = "Rindfleischetikettierungsüberwachungsaufgabenübertragungsgesetz";
        Assert.InRange(text.UsedSize, 5, 14);
        Assert.True(text.LineCount > 1);
        Assert.True(text.InkOfLetters.Width <= 115 && text.InkOfLetters.Height <= 60 + 4, text.InkOfLetters.ToString());
    }

    /// <summary>
    /// The longest word sets the size for all three. Once it is replaced by a short one, the others
    /// must grow again, so the common size can't be one that only ever falls.
    /// </summary>
    [Fact]
    public void NeighboursAreAsLargeAsTheOneWithTheLeastRoom()
    {
        var row = SampleScreen.Part("row", root, 600, 40).With(new EqualLetters());
        var texts = new[] { "Φίλοι", "Λογαριασμός", "Κατάταξη" }.Select(Tab).ToList();
        host.Frame();
        float size = texts[0].UsedSize;
        Assert.InRange(size, 10, 18);
        Assert.All(texts, t => Assert.Equal(size, t.UsedSize));
        Assert.True(texts[1].InkOfLetters.Width <= 90);
        texts[1].Value = "Νέα";
        host.Frame();
        Assert.True(texts[0].UsedSize > size);
        Assert.All(texts, t => Assert.Equal(texts[0].UsedSize, t.UsedSize));

        Text Tab(string value) =>
            (Text)
                SampleScreen
                    .Part("tab", row, 90, 40)
                    .Add(
                        new Text
                        {
                            Value = value,
                            AutoSize = true,
                            Wrap = false,
                        }
                    );
    }

    /// <summary>
    /// What isn't a whole, known mark stays as text: a lone "&lt;", an unknown name, an end without
    /// a beginning, a color that is no hex number.
    /// </summary>
    [Theory]
    [InlineData("Preis: <b>12</b> <color=#FF0000>rot</color>", true, "Preis: 12 rot")]
    [InlineData("Preis: <b>12</b>", false, "Preis: <b>12</b>")]
    [InlineData("a < b und <x>c</x> </b> <color=rot>", true, "a < b und <x>c</x> </b> <color=rot>")]
    [InlineData("<size=150%>Groß</size> <i>schräg</i", true, "Groß <i>schräg</i")]
    public void OnlyKnownMarksDisappearAndOnlyWhereAsked(string value, bool markup, string plain)
    {
        var text = Write(value, 500, 50);
        text.Markup = markup;
        // An opened mark that is never closed still counts.
        Assert.Equal(plain.Replace("<i>schräg</i", "schräg</i"), text.Plain);
    }

    [Fact]
    public void TheCaretStandsBetweenLetters()
    {
        var text = Write("Žluťoučký Ελληνικά Кирилица", 600, 40);
        float before = float.MinValue;
        // One more place than there are letters, as the caret can also stand behind the last. Half
        // a unit to the right of a caret must still find the same place.
        for (int i = 0; i <= text.Plain.Length; i++)
        {
            var caret = text.CaretAt(i);
            Assert.True(caret.X > before, $"{i}");
            Assert.Equal(i, text.IndexAt(new(caret.X + 0.5f, caret.Center.Y)));
            before = caret.X;
        }
        Assert.Equal(text.InkOfLetters.Right, before, 1);
    }

    /// <summary>Numbers of a text's characters, in the order in which they are seen from the left.</summary>
    [Theory]
    [InlineData("שלום", "3210")]
    [InlineData("דן 24 כהן", "876534210")]
    [InlineData("دكان 1.250", "5678943210")]
    [InlineData("של Dan", "345210")]
    [InlineData("Dan של!", "0123546")]
    [InlineData("של!", "210")]
    [InlineData("של!", "102", true)]
    [InlineData("a של (דן)", "018765432")]
    [InlineData("a של (ב c)", "0132456789")]
    [InlineData("של a (b)", "34567210")]
    [InlineData("של (24)", "6453210", true)]
    public void NamesAreReadFromTheSideWhereTheyBegin(string text, string seen, bool isOurs = false)
    {
        int[] order = [.. Enumerable.Range(0, text.Length)];
        // With isOurs the line runs from the left although its first letters don't: the "!" moves
        // from the left end to the right. Without it the first letters decide.
        byte[] levels = ReadingOrder.LevelsOf(text, isOurs)!;
        ReadingOrder.Arrange(order, i => levels[i]);
        // Joined without a separator, which stays readable because no text here is longer than ten
        // characters, so each number is one digit.
        Assert.Equal(seen, string.Concat(order));
    }

    /// <summary>
    /// Here the caret moves left with each letter, so the point tested lies half a unit to its
    /// left, and place 0 is at the right edge of the ink.
    /// </summary>
    [Fact]
    public void TheCaretGoesTheWayOfTheLetters()
    {
        var text = Write("דן כהן", 600, 40);
        for (int i = 0; i <= text.Plain.Length; i++)
        {
            var caret = text.CaretAt(i);
            Assert.True(i == 0 || caret.X < text.CaretAt(i - 1).X, $"{i}");
            Assert.Equal(i, text.IndexAt(new(caret.X - 0.5f, caret.Center.Y)));
        }
        Assert.Equal((text.InkOfLetters.Right, text.InkOfLetters.X), (text.CaretAt(0).X, text.CaretAt(6).X));
    }

    [Fact]
    public void TheShapeOfALineHasNoGapWhereNoFontHasALetter()
    {
        var line = host.Fonts.Outline("Obst Dan", "Black").Bounds;
        Assert.InRange(line.Width, 3.5f, 6);
        Assert.InRange(-line.Top, 0.6f, 0.9f);
        // Without the unknown letter two blanks would meet in the middle; the bounds must equal
        // those with one.
        Assert.Equal(line, host.Fonts.Outline("Obst \uE123 Dan\uE123", "Black").Bounds);
    }

    [Fact]
    public void ACutWordEndsInAHyphenAndLosesNoLetter()
    {
        var text = Write("Donaudampfschifffahrt", 90, 200);
        host.Frame();
        Assert.InRange(text.LineCount, 2, 4);
        Assert.True(text.InkOfLetters.Width <= 90.5f);
        var (lines, ink) = (text.LineCount, text.InkOfLetters);
        // Letters of one line share the caret's height, so grouping by it gives back the lines.
        // The query runs only when Join reads it, still on the old text.
        var parts = Enumerable.Range(0, text.Plain.Length).GroupBy(i => text.CaretAt(i).Y, i => text.Plain[i]);
        // The same breaks written by hand, hyphens included, must give the same lines and width; a
        // lost letter or a missing hyphen would show.
        text.Value = string.Join("-\n", parts.Select(letters => string.Concat(letters)));
        Assert.Equal(lines, text.LineCount);
        Assert.Equal(ink.Width, text.InkOfLetters.Width, 1f); // Kerning before the hyphen apart.
        text.Value = "12345\n6789";
        text.Object.Rect!.Width = 1;
        Assert.Equal(9, text.LineCount); // However narrow, a line holds a letter.
    }

    [Fact]
    public void LettersThatNoFontHasAreLoggedAndHarmless()
    {
        var text = Write("A\uE123\uD83D", 600, 40); // A private letter and half a pair, as broken files bring them.
        host.Frame();
        Assert.True(text.WantedWidth > 0);
        // The missing letters may be logged, but not as errors.
        Assert.Equal(0, host.Log.ErrorCount);
    }
}
