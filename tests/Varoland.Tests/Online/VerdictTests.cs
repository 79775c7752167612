namespace Varoland.Tests;

public sealed class VerdictTests
{
    const int MANY = 1000;

    /// <param name="here">
    /// The copies that this game builds on, as name:state, and whether somebody has played since the last state. In a state with a letter the
    /// market has only earned something by itself.
    /// </param>
    /// <param name="there">The server's copy, and those that it builds on.</param>
    [Theory]
    // Nobody has ever sent anything, or the server has lost all.
    [InlineData("1:1", true, "", "GoOn")]
    [InlineData("", true, "", "GoOn")]
    // The latest copy, or one whose answer has got lost.
    [InlineData("1:1 2:2", true, "2:2 < 1", "GoOn")]
    [InlineData("1:1 2:2 3:3", false, "2:2 < 1", "GoOn")]
    [InlineData("1:1 2:2 3:3", false, "3:3 < 1 2", "GoOn")]
    // The server is a day back.
    [InlineData("1:1 2:2 3:3", false, "1:1 <", "GoOn")]
    [InlineData("1 2 3:3", false, "1:1 <", "GoOn")]
    // Another machine has sent it back as it was, before more was played here or after.
    [InlineData("1:1 2:2", true, "5:2 < 1 2", "GoOn")]
    [InlineData("1:1 2:2 3:3", true, "5:2 < 1 2", "GoOn")]
    // Only customers came there, or here.
    [InlineData("1:1 2:2", false, "5:2a < 1 2", "Fetch")]
    [InlineData("1:1 2:2", false, "5:2a < 1 2 while open", "GoOn")]
    [InlineData("1:1 2:2", true, "5:2a < 1 2", "GoOn")]
    [InlineData("1:1 2:2 3:2a", false, "5:2 < 1 2", "GoOn")]
    [InlineData("1:1 2:2 3:2a", false, "5:5 < 1 2", "Fetch")]
    [InlineData("1:1 2:2", false, "5:2a < 1 2 v99", "GoOn")]
    // An evening elsewhere.
    [InlineData("1:1 2:2", false, "5:5 < 1 2 4", "Fetch")]
    [InlineData("1:1 2:2", true, "5:5 < 1 2 4", "Ask")]
    // The copy before it had arrived, though nobody said so; or the one since never did.
    [InlineData("1:1 2:2 3:3", false, "5:5 < 1 2 3", "Fetch")]
    [InlineData("1:1 2:2 3:3", false, "5:5 < 1 2", "Ask")]
    [InlineData("1:1 2:2 3:2", false, "5:5 < 1 2", "Fetch")]
    // The server was a day back, and somebody has gone on from there.
    [InlineData("1:1 2:2 3:3", false, "5:5 < 1", "Ask")]
    [InlineData("1 2:2", false, "5:5 < 1", "Ask")]
    [InlineData("2:2", false, "5:5 < 4", "Ask")]
    // Some servers tell nothing, and none tells all.
    [InlineData("1:1 2:2", false, "5:5", "Fetch")]
    [InlineData("1:1 2:2", true, "5:5", "Ask")]
    [InlineData("1:1 2:2", false, "2000:0 < many", "Fetch")]
    [InlineData("1:1 2:2", true, "2000:0 < many", "Ask")]
    [InlineData("1:1 1900:1 3:3", false, "2000:0 < many", "Ask")]
    // Nothing from here was ever sent.
    [InlineData("", true, "5:5 < 4", "Ask")]
    [InlineData("", false, "5:5 < 4", "Fetch")]
    // A later version can take back what it got from here, and nothing else.
    [InlineData("1:1 2:2", false, "2:2 < 1 v99", "GoOn")]
    [InlineData("1:1 2:2", false, "5:5 < 1 2 v99", "TooNew")]
    [InlineData("1:1 2:2", true, "5:5 < 1 2 v99", "TooNew")]
    [InlineData("1:1 2:2", true, "silence", "Unknown")]
    public void OneGameGoesOn(string here, bool hasPlayed, string there, string verdict)
    {
        List<KnownCopy> known = [.. here.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Read)];
        long latest = known.LastOrDefault().State;
        Assert.Equal(
            Enum.Parse<Verdict>(verdict),
            WhichGame.Judge(
                there == "silence" ? null : Copy(there),
                known,
                known.LastOrDefault(),
                new(latest, hasPlayed, false),
                new(1, 1),
                there.EndsWith("open")
            )
        );
    }

    [Fact]
    public void ACopyOfTheLatestSaveIsKnownAlsoIfNobodyRemembersToHaveSentIt() =>
        Assert.Equal(
            Verdict.GoOn,
            WhichGame.Judge(Copy("5:3 < 1"), [Read("1:1")], Read("1:1"), new(StateOf("3"), HasPlayed: true, HasEarned: false), new(1, 1))
        );

    /// <summary>It was heard of last, but holds less than the copy before it.</summary>
    [Fact]
    public void AnEarlierStateThatAnotherServerHoldsMakesNoQuestion() =>
        Assert.Equal(
            Verdict.Fetch,
            WhichGame.Judge(
                Copy("7:7 < 1 2 3"),
                [Read("1:1"), Read("2:2"), Read("3:1")],
                Read("2:2"),
                new(StateOf("2"), HasPlayed: false, HasEarned: false),
                new(1, 1)
            )
        );

    static KnownCopy Read(string copy) =>
        copy.Split(':') is [var date, .. var state] ? new(long.Parse(date), state is [var number] ? StateOf(number) : 0) : default;

    static long StateOf(string number) => (long.Parse(number.TrimEnd('a')) << 20) + (number.EndsWith('a') ? 1 : 0);

    static SaveGameMetaEntity Copy(string text)
    {
        if (text == "")
            return new(new JsonSaveGameMeta());
        string version = text.Contains("v99") ? "99.0" : "1.1";
        string[] parts = text.Replace("v99", "").Replace("while open", "").Split('<');
        var copy = Read(parts[0].Trim());
        return new(
            new JsonSaveGameMeta
            {
                AppVersion = version,
                GameSavedOn = $"{copy.Date}",
                State = $"{copy.State}",
                Earlier =
                    parts.Length == 1 ? null
                    : parts[1].Trim() == "many" ? string.Join(' ', Enumerable.Range(MANY, MANY))
                    : parts[1].Trim(),
            }
        );
    }
}
