/*
 * Checks that preferences survive damage and failed saves. Keep and Money each open a host of
 * their own over the same folder, so what Money gives has come from disk, not from memory.
 */
namespace Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    /// <summary>
    /// Hides the class of the same name here, which is why System.IO.File is written out below.
    /// </summary>
    string File => Path.Combine(folder, "preferences.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    T With<T>(Func<Host, T> use)
    {
        using var host = new Host(new() { DataFolder = folder });
        return use(host);
    }

    bool Keep(string money) =>
        With(host =>
        {
            host.Preferences.Set("money", money);
            return host.Preferences.Save();
        });

    string? Money => With(host => host.Preferences.Get("money"));

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"money":""")]
    public void DamagedOnesAreSetAsideAndTheOnesBeforeAreRead(string damaged)
    {
        Assert.Null(Money);
        Assert.True(Keep("200"));
        Assert.True(Keep("300"));
        System.IO.File.WriteAllText(File, damaged);
        // The save of 300 kept the file with 200 beside it, and that one steps in.
        Assert.Equal("200", Money);
        Assert.Equal(damaged, System.IO.File.ReadAllText(File + ".damaged"));
    }

    [Fact]
    public void OneWrongBitChangesNoBalance()
    {
        Keep("200");
        Keep("300");
        byte[] whole = System.IO.File.ReadAllBytes(File);
        var read = new HashSet<string?>();
        for (int bit = 0; bit < whole.Length * 8; bit++)
        {
            byte[] damaged = [.. whole];
            damaged[bit / 8] ^= (byte)(1 << (bit % 8));
            System.IO.File.WriteAllBytes(File, damaged);
            // Each round damages the whole file anew by one bit. Either the bit does no harm and
            // 300 is read, or the file is refused and 200 steps in. A null or a third sum would
            // show up in the set.
            read.Add(Money);
        }
        Assert.Equal(["200", "300"], read.Order());
    }

    [Fact]
    public void OnesWithoutASumAreReadAsWell()
    {
        System.IO.File.WriteAllText(File, """{"money":"200"}""");
        Assert.Equal("200", Money);
    }

    [Fact]
    public void AFullDiskIsToldAndKeepsTheOldOnes()
    {
        Keep("200");
        // Stands for a disk that takes nothing more.
        Directory.CreateDirectory(File + ".new");
        // A save writes to the .new file first, so failing there leaves the real one untouched.
        Assert.False(Keep("300"));
        Assert.Equal("200", Money);
    }
}
