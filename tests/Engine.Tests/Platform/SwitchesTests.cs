/*
 * Checks how command-line switches become options, which message a wrong switch gives, and how a
 * named command takes over the rest of the line. The first two tests call Switches.Read directly
 * with an argument array and a fallback data folder. The last one goes through Player.Run, where
 * the return value tells whether the command ran.
 */
namespace Engine.Tests;

public sealed class SwitchesTests
{
    [Fact]
    public void ReadsAll()
    {
        var read = Switches.Read(
            [
                "--data",
                "here",
                "--size",
                "1600x900",
                "--seed",
                "-7",
                "--speed",
                "2.5",
                "--run-unfocused",
                "--headless",
                "--after",
                "12.5",
                "--picture",
                "a.png",
                "--show",
                "Prefabs/UI/X",
            ],
            "there"
        );
        Assert.Equal(Path.GetFullPath("here"), read.Options.DataFolder);
        Assert.Equal(
            (1600, 900, -7, 2.5f, true),
            (read.Options.Width, read.Options.Height, read.Options.Seed, read.Options.Speed, read.Options.RunUnfocused)
        );
        Assert.Equal((true, 12.5, Path.GetFullPath("a.png"), "Prefabs/UI/X"), (read.Headless, read.After, read.Picture, read.Show));
        // With no switches the second argument becomes the data folder just as it was given, while
        // a folder from --data is made a full path.
        Assert.Equal("there", Switches.Read([], "there").Options.DataFolder);
    }

    [Theory]
    [InlineData("--fast", "Unknown switch --fast")]
    [InlineData("picture.png", "Unknown switch picture.png")]
    [InlineData("--after", "--after needs seconds")]
    [InlineData("--after --headless", "--after needs seconds")]
    [InlineData("--data ", "--data needs a folder")]
    [InlineData("--picture ", "--picture needs a file")]
    [InlineData("--after soon", "--after needs seconds, not soon")]
    [InlineData("--size 1280", "--size needs a size like 1280x720, not 1280")]
    [InlineData("--size 0x720", "--size needs")]
    [InlineData("--seed 1.5", "--seed needs a whole number, not 1.5")]
    [InlineData("--speed NaN", "--speed needs")]
    [InlineData("--speed 0", "--speed needs")]
    [InlineData("--server https://club.example/varoland/", "--server needs an address like http://localhost:5080")]
    public void SaysWhatIsWrong(string args, string message)
    {
        // Splitting at spaces tells two cases apart: "--data " becomes a switch followed by an
        // empty value, while "--after" has no value at all. Rows may give only the beginning of a
        // message, since StartsWith compares.
        var fault = Assert.Throws<SwitchException>(() => Switches.Read(args.Split(' '), ""));
        Assert.StartsWith(message, fault.Message);
        Assert.DoesNotContain('\n', fault.Message);
    }

    /// <summary>Its switches are its own: the game's don't know them.</summary>
    [Fact]
    public void ACommandGetsWhatFollowsItsName()
    {
        string[] got = [];
        var player = new Player("Test", static _ => throw new InvalidOperationException())
        {
            Commands = [new("--serve", "", rest => (got = rest).Length)],
        };
        // The 2 is the command's own result, the count of arguments after its name.
        Assert.Equal(2, player.Run(["--serve", "--address", "here"]));
        Assert.Equal(["--address", "here"], got);
        // Behind a switch of the game it would be unclear whose the rest is.
        Assert.Equal(2, player.Run(["--seed", "1", "--serve", "--address", "there", "now"]));
        Assert.Equal(["--address", "here"], got);
    }
}
