/*
 * Packs a folder into a zip and unpacks it again, both as routines that run on a component while
 * the host steps through frames. xUnit builds the class anew for each test, so each has a
 * temporary folder and a list of its own. Write lays down source files under that folder, and Pack
 * turns its "data" part into an archive whose bytes the tests read or unpack. The callbacks put
 * their path into the shared list, which tells when a routine has ended, so Pack clears it before
 * anything is unpacked.
 */
using System.IO.Compression;

namespace Varoland.Tests;

public sealed class ZipArchiverTests : SmallHost
{
    readonly string folder = Directory.CreateTempSubdirectory("varoland-").FullName;
    readonly Component owner;
    readonly List<string> done = [];

    /// <summary>
    /// The renderer draws nothing here; it only gives the routines a component to run on.
    /// </summary>
    public ZipArchiverTests() => owner = Make("Owner", new SpriteRenderer()).Get<SpriteRenderer>()!;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    string Write(string path, int length)
    {
        string file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, [.. Enumerable.Range(0, length).Select(static i => (byte)(i * i >> 3))]);
        return file;
    }

    /// <summary>
    /// With names, only the files that match them are packed; without any, the whole "data" folder
    /// is. The list must still be empty after the start and filled one frame later, so the callback
    /// may not come from within StartRoutine.
    /// </summary>
    byte[] Pack(params string[] names)
    {
        string archive = Path.Combine(folder, "packed.zip");
        owner.StartRoutine(ZipArchiver.CreateZipFile(archive, Path.Combine(folder, "data"), names, done.Add));
        Assert.Empty(done);
        host.Frame();
        Assert.Equal([archive], done);
        done.Clear();
        return File.ReadAllBytes(archive);
    }

    [Fact]
    public void ChosenFilesComeBackFromAnArchiveAPieceAFrame()
    {
        string help = Write("data/help.dat", 600_000);
        Write("data/help3.dat", 10);
        Write("data/images/help.png", 0);
        // Zip keeps times in steps of two seconds, so an odd second would not come back the same.
        File.SetLastWriteTime(help, new(2026, 2, 3, 4, 5, 6));
        byte[] archive = Pack("help");
        using (var packed = new ZipArchive(new MemoryStream(archive)))
        {
            Assert.Equal(["help.dat", "images/help.png"], packed.Entries.Select(static e => e.FullName));
            Assert.Equal(new(2026, 2, 3, 4, 5, 6), packed.Entries[0].LastWriteTime.DateTime);
        }

        string place = Path.Combine(folder, "unpacked");
        owner.StartRoutine(ZipArchiver.ExtractZipFile(archive, place, done.Add));
        var sizes = new List<long>();
        // The first piece of 262144 bytes is there before any further frame, as FileInfo.Length
        // throws for a missing file. 600,000 bytes take two whole pieces and a rest of 75,712, and
        // the callback comes a frame after the last.
        for (; done.Count == 0; host.Frame())
            sizes.Add(new FileInfo(Path.Combine(place, "help.dat")).Length);
        Assert.Equal([262144, 524288, 600_000], sizes);
        Assert.Equal([place], done);
        Assert.Equal(File.ReadAllBytes(help), File.ReadAllBytes(Path.Combine(place, "help.dat")));
        Assert.Equal(0, new FileInfo(Path.Combine(place, "images", "help.png")).Length);
    }

    [Fact]
    public void AnEmptyFolderMakesAnEmptyArchive()
    {
        Directory.CreateDirectory(Path.Combine(folder, "data"));
        Assert.Empty(new ZipArchive(new MemoryStream(Pack())).Entries);
    }

    [Fact]
    public void NothingIsWrittenOutsideTheFolder()
    {
        using var archive = new MemoryStream();
        // The inner using has to end before the bytes are taken, because ZipArchive writes its
        // directory only when disposed.
        using (var packing = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (string name in new[] { "../out.txt", Path.Combine(folder, "out.txt"), "a/../../out.txt", "in.txt" })
            {
                using var entry = packing.CreateEntry(name).Open();
                entry.WriteByte(1);
            }
        // Unpacking goes one folder deeper than the one searched below, so that "../out.txt" would
        // land where the search finds it. Such entries are passed over: "in.txt" still arrives and
        // the callback still comes.
        owner.StartRoutine(ZipArchiver.ExtractZipFile(archive.ToArray(), Path.Combine(folder, "unpacked"), done.Add));
        host.Frame();
        Assert.Single(done);
        Assert.Equal(["in.txt"], Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(Path.GetFileName));
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    [InlineData(0.99)]
    public void ADamagedArchiveCallsNobodyBack(double place)
    {
        Write("data/help.dat", 5000);
        byte[] archive = Pack();
        // Flips bits in eight bytes that end at the given share of the archive: near its start, in
        // its middle, and near its end, where a zip has its directory. XOR with a value other than
        // zero changes every byte it meets.
        for (int i = 0, at = (int)(place * archive.Length); i < 8; i++)
            archive[at - i] ^= 0x5a;
        // Stepped by hand instead of by the owner, so that the exception reaches the assertion.
        var steps = ZipArchiver.ExtractZipFile(archive, Path.Combine(folder, "unpacked"), done.Add);
        Assert.Throws<InvalidDataException>(() =>
        {
            while (steps.MoveNext()) { }
        });
        Assert.Empty(done);
    }
}
