using System.Text;

namespace Engine.Tests;

public sealed class StorageTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("storage").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string PathOf(string name) => Path.Combine(folder, name);

    static string? Read(Host host, string name) => host.Storage.Read(name, Encoding.UTF8.GetString);

    T With<T>(Func<Host, T> use)
    {
        using var host = new Host(new() { DataFolder = folder });
        return use(host);
    }

    bool Save(string market, string? purse) =>
        With(host =>
        {
            host.Storage.Write("data/market", Encoding.UTF8.GetBytes(market));
            host.Preferences.Set("purse", purse);
            return host.Storage.Save();
        });

    (string?, string?) Saved => With(host => (Read(host, "data/market"), host.Preferences.Get("purse")));

    [Fact]
    public void WhatOneDiskRefusesChangesNothingAnywhere()
    {
        Assert.True(Save("old", "200"));
        // Stands for a disk that is full when the second file comes.
        Directory.CreateDirectory(PathOf("preferences.json.new"));
        Assert.False(Save("new", "300"));
        Assert.Equal(("old", "200"), Saved);
        Assert.False(File.Exists(PathOf("data/market.new")));
    }

    /// <summary>All lies beside, and the list names it: whatever was renamed by then, the next start does the rest.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 1)]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void AnInterruptedSaveIsFinishedOrWasNone(bool isListed, int renamed)
    {
        Save("old", "200");
        File.WriteAllText(PathOf("data/market.new"), "new");
        File.WriteAllText(PathOf("preferences.json.new"), """{"purse":"300"}""");
        File.WriteAllText(PathOf("data/gone"), "still here");
        if (isListed)
            File.WriteAllText(PathOf("saving.json"), """{"Written":["data/market","preferences.json"],"Deleted":["data/gone"]}""");
        if (renamed > 0)
            File.Move(PathOf("data/market"), PathOf("data/market.old"));
        if (renamed > 1)
            File.Move(PathOf("data/market.new"), PathOf("data/market"));
        Assert.Equal(isListed ? ("new", "300") : ("old", "200"), Saved);
        Assert.Equal(!isListed, File.Exists(PathOf("data/gone")));
        Assert.False(File.Exists(PathOf("saving.json")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("""{"Written":["data/market"],"Dfleted":[]}""")]
    [InlineData("""{"Written":["data/market",null],"Deleted":[""]}""")]
    [InlineData("""{"Written":["data/\u0000arket"],"Deleted":["data/\u0000one"]}""")]
    public void ADamagedListOfWhatBelongsTogetherStopsNoStart(string list)
    {
        Save("old", "200");
        File.WriteAllText(PathOf("saving.json"), list);
        Assert.Equal(("old", "200"), Saved);
        Assert.True(Save("new", "300"));
        Assert.Equal(("new", "300"), Saved);
    }

    [Fact]
    public void NobodyPlaysOnHalfASave()
    {
        Save("old", "200");
        File.WriteAllText(PathOf("data/market.new"), "new");
        File.WriteAllText(PathOf("preferences.json.new"), """{"purse":"300"}""");
        File.WriteAllText(PathOf("saving.json"), """{"Written":["data/market","preferences.json"],"Deleted":[]}""");
        // Stands for a program that holds the second file.
        Directory.CreateDirectory(PathOf("preferences.json.old"));
        File.WriteAllText(PathOf("preferences.json.old/held"), "");
        Assert.Throws<UnreadableFileException>(() => Saved);
        Directory.Delete(PathOf("preferences.json.old"), recursive: true);
        Assert.Equal(("new", "300"), Saved);
    }

    [Fact]
    public void WhatTheGameFailsOnStaysUnlessTheFileBeforeTookItsPlace()
    {
        Save("old", "200");
        Save("new", "200");
        string? Take(string? refused) =>
            With(host => host.Storage.Read("data/market", Encoding.UTF8.GetString, read => Assert.NotEqual(refused ?? read, read)));
        Assert.Throws<UnusableFileException>(() => Take(null));
        Assert.Equal(["market", "market.old"], Directory.GetFiles(PathOf("data")).Select(Path.GetFileName).Order());
        Assert.Equal("old", Take("new"));
        Assert.Equal("new", File.ReadAllText(PathOf("data/market.damaged")));
    }

    [Fact]
    public void WhatIsWrittenWhileAnotherThreadSavesIsSavedNext()
    {
        using (var host = new Host(new() { DataFolder = folder }))
        {
            for (int i = 0; i < 20; i++)
            {
                host.Storage.Write("data/market", [(byte)('a' + i)]);
                host.Preferences.SetInt("purse", i);
                host.Storage.SaveAside();
                host.Storage.Write("data/market", [(byte)('A' + i)]);
                Assert.Equal($"{(char)('A' + i)}", Read(host, "data/market"));
            }
        }
        Assert.Equal(("T", "19"), Saved);
    }

    [Fact]
    public void OnlyOneProgramPlaysInAFolder()
    {
        int Play() => new Player("Game", static options => new Host(options)).Run(["--headless", "--data", folder, "--after", "0.1"]);
        Assert.Equal(0, Play());
        using (File.Open(PathOf("playing"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(1, Play());
        Assert.Equal(0, Play());
    }

    [Fact]
    public void WhoeverGoesAwayWithoutAWordIsNotPlaying()
    {
        using var host = new Host(new() { LeftAloneAfter = 600 });
        var heard = new List<bool>();
        new SceneObject("Listener").Add(new Listener { Heard = heard });
        host.Run(599, 1);
        Assert.Empty(heard);
        host.Run(900, 1);
        Assert.Equal([false], heard);
        host.Receive(new WindowEvent.TouchMoved(0, default));
        host.Run(2, 1);
        Assert.Equal([false, true], heard);
    }

    sealed class Listener : Component
    {
        public required List<bool> Heard { get; init; }

        protected override void AppFocused(bool focused) => Heard.Add(focused);
    }
}
