/*
 * Checks that files and preferences are saved together or not at all, whatever interrupts or
 * disturbs it, and that Player opens a folder only when it can be used. A save writes .new files,
 * names them in saving.json, then moves the old files to .old and the new ones into place; a later
 * start finishes what is listed. Most tests build one of these states by hand, then read Saved,
 * which opens a new host and so does the recovery. The market lies in a file of its own and the
 * purse in the preferences, to show that both change together.
 */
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

    bool Save(string market, string? purse) => With(host => Write(host, market, purse));

    /// <summary>
    /// Only Storage.Save is called, and it has to take the preferences along.
    /// </summary>
    static bool Write(Host host, string market, string? purse)
    {
        host.Storage.Write("data/market", Encoding.UTF8.GetBytes(market));
        host.Preferences.Set("purse", purse);
        return host.Storage.Save();
    }

    (string?, string?) Saved => With(host => (Read(host, "data/market"), host.Preferences.Get("purse")));

    [Fact]
    public void WhatOneDiskRefusesChangesNothingAnywhere()
    {
        Assert.True(Save("old", "200"));
        // Stands for a disk that is full when the second file comes.
        Directory.CreateDirectory(PathOf("preferences.json.new"));
        Assert.False(Save("new", "300"));
        Assert.Equal(("old", "200"), Saved);
        // The first file was already written beside, and has to be cleared away when the second
        // one fails.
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
        // A single save leaves no market.old, so the move below finds its target free.
        Save("old", "200");
        File.WriteAllText(PathOf("data/market.new"), "new");
        File.WriteAllText(PathOf("preferences.json.new"), """{"purse":"300"}""");
        File.WriteAllText(PathOf("data/gone"), "still here");
        if (isListed)
            File.WriteAllText(PathOf("saving.json"), """{"Written":["data/market","preferences.json"],"Deleted":["data/gone"]}""");
        // With 1 the old market has been moved away and none is in place; with 2 the new one is in
        // place and only the preferences are left to do.
        if (renamed > 0)
            File.Move(PathOf("data/market"), PathOf("data/market.old"));
        if (renamed > 1)
            File.Move(PathOf("data/market.new"), PathOf("data/market"));
        // Reading Saved starts a host, which finishes the save, so the files are looked at only
        // afterwards.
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
        // The lists are empty, lack an entry, misspell one, or hold names that are null, empty or
        // contain a zero character, which no path may. None may stop the start or touch the saved
        // files, and the next save must work as usual.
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
        // A folder with something in it can't be removed as an empty one could, so the old
        // preferences have nowhere to go.
        File.WriteAllText(PathOf("preferences.json.old/held"), "");
        // The market could be finished and the purse could not, so the game must get an exception
        // rather than a new market with an old purse.
        Assert.Throws<UnreadableFileException>(() => Saved);
        Directory.Delete(PathOf("preferences.json.old"), recursive: true);
        Assert.Equal(("new", "300"), Saved);
    }

    /// <summary>Such as a backup, or a virus scanner. A folder stands for it where the old file is to go.</summary>
    [Fact]
    public void WhoHoldsAFileForAMomentKeepsNobodyFromSaving()
    {
        string held = PathOf("preferences.json.old/held");
        Save("old", "200");
        Hold();
        using (var host = new Host(new() { DataFolder = folder }))
        {
            // The old preferences can't be moved away yet, but the save counts as done, and the
            // host already reads the new values.
            Assert.True(Write(host, "new", "300"));
            Assert.False(host.Storage.HasFailed);
            Assert.Equal("new", Read(host, "data/market"));
            // Still held when more is to be saved.
            var other = new Thread(() =>
            {
                Thread.Sleep(100);
                LetGo();
            });
            // Lets go about 100 ms later, while the save below may already be trying.
            other.Start();
            Assert.True(Write(host, "newer", "400"));
            other.Join();
            Hold();
            Assert.True(Write(host, "newest", "500"));
        }
        // The host is gone by now, so it's the next start that has to finish the last save.
        LetGo();
        Assert.Equal(("newest", "500"), Saved);

        void Hold()
        {
            // A finished save leaves a file here that would be in the folder's way. On the first
            // call there is none, and File.Delete does nothing.
            File.Delete(PathOf("preferences.json.old"));
            Directory.CreateDirectory(Path.GetDirectoryName(held)!);
            File.WriteAllText(held, "");
        }

        void LetGo() => Directory.Delete(Path.GetDirectoryName(held)!, recursive: true);
    }

    /// <summary>A folder is synchronised, or comes back from a backup, while the game runs.</summary>
    [Fact]
    public void WhatOthersBringTakesNoPlaceAndIsKeptOnceARun()
    {
        Save("old", "200");
        string older = File.ReadAllText(PathOf("preferences.json"));
        using (var host = new Host(new() { DataFolder = folder }))
        {
            // The host now knows the market's content and that there are no letters, so it can
            // tell when somebody else has changed either.
            Assert.Equal(("old", null), (Read(host, "data/market"), Read(host, "data/letters")));
            host.Storage.Write("data/letters", "none"u8.ToArray());
            File.WriteAllText(PathOf("data/letters"), "theirs");
            Assert.True(Write(host, "new", "300"));
            foreach (string evening in new[] { "theirs", "theirs, later" })
            {
                File.WriteAllText(PathOf("data/market"), evening);
                File.WriteAllText(PathOf("preferences.json"), older);
                // The game's own values win, and the file found in their place is put aside as
                // .other.
                Assert.True(Write(host, "new", "300"));
            }
        }
        Assert.Equal(("new", "300"), Saved);
        string[] kept = Directory.GetFiles(folder, "*.other*", SearchOption.AllDirectories);
        Assert.Equal(["letters.other", "market.other", "preferences.json.other"], kept.Select(Path.GetFileName).Order());
        // The second evening's file has not replaced the first one, so a folder that is
        // synchronised again and again doesn't fill up.
        Assert.Equal("theirs", File.ReadAllText(PathOf("data/market.other")));
    }

    [Fact]
    public void WhatTheGameFailsOnStaysUnlessTheFileBeforeTookItsPlace()
    {
        Save("old", "200");
        Save("new", "200");
        // The third argument checks what was read and throws if it is the refused text. With null
        // it compares the text with itself and so refuses whatever it gets.
        string? Take(string? refused) =>
            With(host => host.Storage.Read("data/market", Encoding.UTF8.GetString, read => Assert.NotEqual(refused ?? read, read)));
        // Neither the file nor the one before it is accepted, so both have to stay where they are.
        Assert.Throws<UnusableFileException>(() => Take(null));
        Assert.Equal(["market", "market.old"], Directory.GetFiles(PathOf("data")).Select(Path.GetFileName).Order());
        // Only the newer one is refused: the older takes its place, and the newer is kept as
        // .damaged.
        Assert.Equal("old", Take("new"));
        Assert.Equal("new", File.ReadAllText(PathOf("data/market.damaged")));
    }

    /// <summary>The game saves in passing, and the player does something more and leaves: the other thread may still be busy.</summary>
    [Fact]
    public void OfTwoSavesTheLaterOneHolds()
    {
        // Eight megabytes keep the background save busy long enough for the second save to
        // overtake it. As this is a race, it is run ten times.
        byte[] large = new byte[8 << 20];
        for (int i = 0; i < 10; i++)
        {
            using (var host = new Host(new() { DataFolder = folder }))
            {
                Array.Fill(large, (byte)i);
                host.Storage.Write("data/statistics", large);
                host.Storage.Write("data/market", "begun"u8.ToArray());
                host.Preferences.Set("purse", "begun");
                host.Storage.SaveInBackground();
                // Changes the market while its earlier content may still be on its way to disk;
                // that must neither mix with this nor land after it.
                host.Storage.Write("data/market", Encoding.UTF8.GetBytes($"done {i}"));
                host.Preferences.SetInt("purse", i);
                Assert.True(host.Storage.Save());
                Assert.Equal($"done {i}", Read(host, "data/market"));
            }
            Assert.Equal(($"done {i}", $"{i}"), Saved);
        }
    }

    [Fact]
    public void OnlyOneProgramPlaysInAFolder()
    {
        int Play() => new Player("Game", static options => new Host(options)).Run(["--headless", "--data", folder, "--after", "0.1"]);
        Assert.Equal(0, Play());
        // Holds the file as a running game does. FileMode.Open needs it to exist, so the first run
        // must have left it behind.
        using (File.Open(PathOf("playing"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(1, Play());
        Assert.Equal(0, Play());
    }

    [Fact]
    public void WhereNothingCanBeSavedThePlayerHearsItAtOnce()
    {
        string? told = null;
        var player = new Player("Game", static options => new Host(options)) { Explain = failure => told = failure.GetType().Name };
        // As little use as the file of another user.
        Directory.CreateDirectory(PathOf("playing"));
        // The tuple is filled from left to right, so Play has run by the time told is read.
        Assert.Equal((1, nameof(NoFolderException)), (Play(), told));
        Directory.Delete(PathOf("playing"));
        // Each write to /dev/full fails for want of space, so here the folder can be claimed but
        // not written to. Elsewhere no link is made and the game runs as usual.
        if (OperatingSystem.IsLinux())
            File.CreateSymbolicLink(PathOf(".writable"), "/dev/full");
        Assert.Equal(OperatingSystem.IsLinux() ? 2 : 0, Play());

        int Play() => player.Run(["--headless", "--data", folder, "--after", "0.1"]);
    }

    /// <summary>Else nothing at all happens when they open the game.</summary>
    [Theory]
    [InlineData(1, nameof(DamagedProgramException))]
    [InlineData(2, null)]
    public void ThePlayerHearsThatAPartOfTheProgramIsMissing(int failures, string? expected)
    {
        string? told = null;
        var player = new Player("Game", Open) { Explain = failure => told = failure.GetType().Name };
        // With 1 only the first Open throws, and the player can still explain the failure. With 2
        // the next one throws as well and Explain is not reached, but Run must return 1 all the
        // same.
        Assert.Equal((1, expected), (player.Run(["--headless", "--data", folder, "--after", "0.1"]), told));

        Host Open(HostOptions options) =>
            failures-- > 0
                ? throw new TypeInitializationException("Pictures", new DllNotFoundException("No library that draws"))
                : new Host(options);
    }

    [Fact]
    public void WhoeverGoesAwayWithoutAWordIsNotPlaying()
    {
        using var host = new Host(new() { LeftAloneAfter = 600 });
        var heard = new List<bool>();
        new SceneObject("Listener").Add(new Listener { Heard = heard });
        // Runs in steps of one second and ends one second short of the limit.
        host.Run(599, 1);
        Assert.Empty(heard);
        host.Run(900, 1);
        // Fifteen more minutes bring a single message, not one for each further step.
        Assert.Equal([false], heard);
        // A touch is enough to count as being back.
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
