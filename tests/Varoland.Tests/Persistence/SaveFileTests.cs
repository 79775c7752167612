/*
 * Saves and loads small markets through SaveUtils and SaveFormat on real files, then damages,
 * moves or locks those files to see what comes back. The tests share one temporary folder, which
 * the constructor makes and Dispose deletes. SaveUtils is static and works with the host entered
 * last: a test opens a second Host on the same folder to see only what is on disk, and must call
 * host.Enter() before it goes on with its own. Saves lie in the data folder, the two key files one
 * level above.
 */
using System.Security.Cryptography;

namespace Varoland.Tests;

public sealed class SaveFileTests : SmallHost
{
    /// <summary>
    /// Takes whatever is loaded into Record, null included, so a test reads the outcome there.
    /// WhileSaving runs inside OnPreSave, which lets a test begin a second save or throw in the
    /// middle of one.
    /// </summary>
    sealed class Owner(MarketEntity? record) : ISaveable<MarketEntity>
    {
        public MarketEntity? Record = record;
        public Action? WhileSaving;

        public MarketEntity? GetEntity() => Record;

        public void OnPreSave(MarketEntity entity) => WhileSaving?.Invoke();

        public void OnPostSave(MarketEntity entity) { }

        public void OnLoad(MarketEntity? entity) => Record = entity;
    }

    /// <summary>
    /// Hands over a customer where a market is expected, to put a record of the wrong class under
    /// the market's file name.
    /// </summary>
    sealed class OwnerOfMore : ISaveable<CustomerEntity>
    {
        public CustomerEntity? GetEntity() => new() { ID = "Customer_g1_male" };

        public void OnPreSave(CustomerEntity entity) { }

        public void OnPostSave(CustomerEntity entity) { }

        public void OnLoad(CustomerEntity? entity) { }
    }

    /// <summary>The least that is a market.</summary>
    static MarketEntity Shop(string name) =>
        new()
        {
            ID = "Market_m1",
            Name = name,
            Level = 1,
            Size = new(7, 7),
            Elements = [new CheckoutEntity()],
        };

    /// <summary>
    /// Static, because the base constructor needs the path before this instance has any fields. All
    /// tests of the class therefore use the same path, which works as xUnit runs them one after
    /// another.
    /// </summary>
    static readonly string Folder = Path.Combine(Path.GetTempPath(), "varoland-" + Guid.NewGuid().ToString("N"));

    public SaveFileTests()
        : base(Folder)
    {
        Directory.CreateDirectory(Folder);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    static string FileOf(string name) => Path.Combine(Folder, "data", name);

    /// <summary>
    /// The name "market" with index 0 becomes market1.dat, the file that the tests look at and
    /// damage.
    /// </summary>
    bool Save(string name) => SaveUtils.Save(new Owner(Shop(name)), "market", null, 0);

    /// <summary>
    /// Starts from an owner without a record, so null means that nothing was loaded.
    /// </summary>
    string? Load()
    {
        var owner = new Owner(null);
        SaveUtils.Load(owner, "market", null, 0);
        return owner.Record?.Name;
    }

    [Fact]
    public void ASavedMarketComesBackAndCannotBeReadByOthers()
    {
        Assert.Null(Load());
        Assert.True(Save("Corner shop"));
        Assert.Equal("Corner shop", Load());
        Assert.DoesNotContain("Corner shop", File.ReadAllText(FileOf("market1.dat")));
        Assert.False(File.Exists(FileOf("keyfile.txt")), "Whoever copies the saves must not get the key with them");
        Assert.True(File.Exists(Path.Combine(Folder, "keyfile.txt")));
    }

    /// <summary>
    /// The lengths give an empty file, one shorter than an AES block of 16 bytes, and one of 25
    /// whole blocks, which length alone does not betray.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(400)]
    public void ADamagedFileIsSetAsideAndTheOneBeforeIsRead(int length)
    {
        Save("Before");
        Save("Now");
        byte[] damaged = new byte[length];
        File.WriteAllBytes(FileOf("market1.dat"), damaged);
        Assert.Equal("Before", Load());
        // The last value tells whether an earlier save took the place of the damaged one: true
        // here, false in AFileOfAnotherOwnerIsNoMarket, where there was none.
        Assert.Equal([new("market1.dat", "market1.dat.damaged", true)], SaveUtils.Damaged);

        // Two saves are needed again, since "Later" becomes the one before only when "Last" is
        // written. The next damaged file must take a new name, or it would overwrite the first one
        // set aside.
        Save("Later");
        Save("Last");
        File.WriteAllBytes(FileOf("market1.dat"), [1]);
        Assert.Equal("Later", Load());
        Assert.Equal(damaged, File.ReadAllBytes(FileOf("market1.dat.damaged")));
        Assert.Equal([1], File.ReadAllBytes(FileOf("market1.dat.damaged2")));
    }

    /// <summary>A bit that tips over in the middle makes only a few letters unreadable, which may all stand in one name.</summary>
    [Fact]
    public void ASingleWrongBitIsNoticedWhereverItIs()
    {
        Save("Before");
        Save("Now");
        byte[] whole = File.ReadAllBytes(FileOf("market1.dat"));
        // Steps of 16 reach each AES block once, and XOR with 4 turns a single bit of its first
        // byte. The file is written again in each round because Load sets the damaged one aside;
        // the save before must outlast all rounds.
        for (int at = 0; at < whole.Length; at += 16)
        {
            byte[] damaged = [.. whole];
            damaged[at] ^= 4;
            File.WriteAllBytes(FileOf("market1.dat"), damaged);
            Assert.Equal("Before", Load());
        }
    }

    [Fact]
    public void ACrashBetweenTheRenamesLosesNothingButTheLastMinutes()
    {
        Save("Before");
        Save("Now");
        // The state between two renames: the current file has already left its name and the new
        // one has not yet taken it. The unfinished .new file must neither be read nor stop the
        // next save.
        File.Delete(FileOf("market1.dat"));
        File.WriteAllText(FileOf("market1.dat.new"), "half");
        Assert.Equal("Before", Load());
        Assert.True(Save("Later"));
        Assert.Equal("Later", Load());
    }

    [Fact]
    public void AFullDiskIsToldAndKeepsTheOldFile()
    {
        Save("Old");
        // Stands for a disk that takes nothing more.
        Directory.CreateDirectory(FileOf("market1.dat.new"));
        // Starts as null, so that Assert.False also fails if the callback is never called.
        bool? told = null;
        SaveUtils.Save(new Owner(Shop("New")), "market", null, 0, saved => told = saved);
        Assert.False(told);
        Assert.True(SaveUtils.HasFailed);
        // Nobody loses what was played meanwhile just by going elsewhere.
        Assert.Equal("New", Load());
        // The second host knows only the disk, where "Old" still stands, while the first gave
        // "New" from memory.
        using (new Host(new() { DataFolder = Folder }))
            Assert.Equal("Old", Load());
        // Without this the static calls would not go back to the host that still holds the unsaved
        // market. Its storage can write that market as soon as the blocking folder is gone.
        host.Enter();
        Directory.Delete(FileOf("market1.dat.new"));
        Assert.True(host.Storage.Save());
        Assert.False(SaveUtils.HasFailed);
        using (new Host(new() { DataFolder = Folder }))
            Assert.Equal("New", Load());
    }

    [Fact]
    public void AFileOfAnotherOwnerIsNoMarket()
    {
        SaveUtils.Save(new OwnerOfMore(), "market", null, 0);
        Assert.Null(Load());
        Assert.Equal([new("market1.dat", "market1.dat.damaged", false)], SaveUtils.Damaged);
    }

    static string KeyFile(string name = "keyfile.txt") => Path.Combine(Folder, name);

    /// <summary>Loads with nothing left in memory.</summary>
    (string? Name, FailureException? Failure) LoadAnew()
    {
        // Load's exception is dropped because the tests look at the failure that the host has
        // noted. Entering the test's own host in the finally block keeps later calls right even
        // when some other exception gets through.
        using var other = new Host(new() { DataFolder = Folder });
        string? name = null;
        try
        {
            name = Load();
        }
        catch (FailureException) { }
        finally
        {
            host.Enter();
        }
        return (name, other.Failure);
    }

    [Fact]
    public void OneOfTwoKeysIsEnoughAndWithoutBothNothingIsTouched()
    {
        Save("Corner shop");
        string key = File.ReadAllText(KeyFile());
        // Only keyfile.txt is changed. Loading has to take the key from keyfile-copy.txt and write
        // the right text back.
        File.WriteAllText(KeyFile(), key.Replace('A', 'B'));
        Assert.Equal("Corner shop", LoadAnew().Name);
        Assert.Equal(key, File.ReadAllText(KeyFile()));

        // Keys of earlier versions stood alone.
        File.Delete(KeyFile("keyfile-copy.txt"));
        // Leaves just the key and iv lines. They must be enough to read the save, and the missing
        // copy must come back with the full text.
        File.WriteAllText(KeyFile(), string.Join('\n', key.Split('\n').Take(2)) + "\n");
        Assert.Equal("Corner shop", LoadAnew().Name);
        Assert.Equal(key, File.ReadAllText(KeyFile("keyfile-copy.txt")));

        foreach (string file in Directory.GetFiles(Folder, "keyfile*"))
            File.Delete(file);
        // With no usable key left, loading has to stop. A new keyfile.txt must not appear, and the
        // single file in data shows that the save was not set aside as damaged.
        File.WriteAllText(KeyFile("keyfile-copy.txt"), "nothing");
        Assert.IsType<LostKeyException>(LoadAnew().Failure);
        Assert.False(File.Exists(KeyFile()));
        Assert.Single(Directory.GetFiles(Path.Combine(Folder, "data")));
    }

    /// <summary>One key in some thousands makes every save begin as if it were plain.</summary>
    [Fact]
    public void NoKeyMakesASaveLookPlain()
    {
        using var aes = Aes.Create();
        // Works backwards from the wanted first block, 2 + 14 = 16 bytes. In CBC that block is the
        // encryption of plain text XOR iv, so decrypting it and XORing with the plain text gives
        // the iv. Zip stops after 16 bytes, before the market's name, so an empty name serves as
        // well as "Corner shop".
        byte[] first = aes.DecryptEcb([.. "{\""u8, .. Enumerable.Repeat((byte)200, 14)], PaddingMode.None);
        byte[] begin = [.. first.Zip(SaveFormat.Write(Shop("")), static (a, b) => (byte)(a ^ b))];
        File.WriteAllText(KeyFile(), $"key={Convert.ToHexString(aes.Key)}\niv={Convert.ToHexString(begin)}\n");
        Save("Corner shop");
        Assert.StartsWith("{\"", File.ReadAllText(FileOf("market1.dat")));
        Assert.Equal("Corner shop", LoadAnew().Name);
    }

    /// <summary>Somebody moves it away, or deletes it, and plays on.</summary>
    [Fact]
    public void AFolderThatGoesWhileTheGameRunsIsMadeAnew()
    {
        TheOptions.SetString("key", "value");
        Save("Corner shop");
        host.Preferences.Save();
        Directory.Delete(Folder, recursive: true);
        // The key went with the folder, so this save has to put it on disk again; LoadAnew could
        // not read the market otherwise.
        Save("New corner");
        // No option has changed since the last call, yet the preferences must be written again
        // because their file is gone.
        host.Preferences.Save();
        Assert.Equal("New corner", LoadAnew().Name);
        using (new Host(new() { DataFolder = Folder }))
            Assert.Equal("value", TheOptions.GetString("key"));
        host.Enter();
    }

    /// <summary>Somebody brings the saves of one computer to another, and then the key.</summary>
    [Fact]
    public void TheKeyOfAnotherGameOpensNothingAndTakesNoPlace()
    {
        Save("Corner shop");
        string key = File.ReadAllText(KeyFile());
        string other = AesEncryption.NewKeyFile();
        // A well-formed key that does not fit the save. The copy must win and return to
        // keyfile.txt, while the foreign key is kept as keyfile.txt.old.
        File.WriteAllText(KeyFile(), other);
        Assert.Equal("Corner shop", LoadAnew().Name);
        Assert.Equal(key, File.ReadAllText(KeyFile()));
        Assert.Equal(other, File.ReadAllText(KeyFile("keyfile.txt.old")));

        // Now both usual places hold the foreign key, so loading fails until the right one turns
        // up under another name that begins with "keyfile".
        foreach (string file in new[] { "keyfile.txt", "keyfile-copy.txt" })
            File.WriteAllText(KeyFile(file), other);
        Assert.IsType<LostKeyException>(LoadAnew().Failure);
        // What synchronises the folder has kept both.
        File.WriteAllText(KeyFile("keyfile (from another computer).txt"), key);
        Assert.Equal("Corner shop", LoadAnew().Name);
        Assert.Single(Directory.GetFiles(Path.Combine(Folder, "data")));
    }

    /// <summary>The files of the second arrive while the first plays.</summary>
    [Fact]
    public void TwoComputersBeginInTheSameFolder()
    {
        string elsewhere = Directory.CreateTempSubdirectory("varoland-").FullName;
        using (new Host(new() { DataFolder = elsewhere }))
            Save("Their shop");
        host.Enter();
        Save("Corner shop");
        // Overwrites the market and both key files of the game that is still running.
        foreach (string file in Directory.GetFiles(elsewhere, "*", SearchOption.AllDirectories))
            File.Move(file, Path.Combine(Folder, Path.GetRelativePath(elsewhere, file)), overwrite: true);
        Directory.Delete(elsewhere, recursive: true);
        // The running game keeps its own key and must not simply replace a market it did not
        // write: that one goes to market1.dat.other. Its key has to be kept too, as the last
        // assertion reads it.
        Save("Corner shop, later");
        Assert.Equal("Corner shop, later", LoadAnew().Name);
        // Whoever wants the other evening can have it.
        File.Move(FileOf("market1.dat.other"), FileOf("market1.dat"), overwrite: true);
        Assert.Equal("Their shop", LoadAnew().Name);
    }

    [Fact]
    public void AGameThatCannotGoOnWaitsBesideTheNextOne()
    {
        Save("Corner shop");
        Save("Corner shop");
        string beside = SaveUtils.FindPlaceBeside(Folder);
        SaveUtils.Move(Folder, beside);
        // Two nulls mean a fresh start: no market and no failure. The new game has its own folder
        // by then, which has to move away before the first can return.
        Assert.Equal((null, null), LoadAnew());
        SaveUtils.Move(Folder, SaveUtils.FindPlaceBeside(Folder));
        SaveUtils.Move(beside, Folder);
        Assert.Equal("Corner shop", LoadAnew().Name);
    }

    [Fact]
    public void WhatCannotBeOpenedIsLeftAlone()
    {
        Save("Corner shop");
        // FileShare.None keeps the file from being opened until the block ends. That is no damage,
        // so the save must not be set aside, and it loads once it is free.
        using (File.Open(FileOf("market1.dat"), FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.IsType<UnreadableFileException>(LoadAnew().Failure);
        Assert.Equal("Corner shop", LoadAnew().Name);
        Assert.Single(Directory.GetFiles(Path.Combine(Folder, "data")));
    }

    [Fact]
    public void ThePlainFormIsReadAsWell()
    {
        // Load is not told which form was written and has to find out from the file.
        SaveUtils.Save(new Owner(Shop("Plain")), "market", null, 0, encryption: false);
        Assert.Contains("Plain", File.ReadAllText(FileOf("market1.dat")));
        Assert.Equal("Plain", LoadAnew().Name);
    }

    [Fact]
    public void ASaveWithinASaveIsSkippedAndAFailingOwnerBlocksNobody()
    {
        bool? inner = null;
        // The inner save begins while the outer one is in OnPreSave. It must return false and
        // leave the outer one to succeed.
        var owner = new Owner(Shop("Outer")) { WhileSaving = () => inner = Save("Inner") };
        Assert.True(SaveUtils.Save(owner, "outer"));
        Assert.False(inner);
        // If the failed save still counted as running, "Next" would be skipped just as "Inner"
        // was.
        owner.WhileSaving = () => throw new InvalidOperationException("broken");
        Assert.False(SaveUtils.Save(owner, "outer"));
        Assert.True(Save("Next"));
    }

    [Fact]
    public void ThingsKeepTheirClassesAndStaySharedInAFile()
    {
        var shelf = new ShelfEntity
        {
            ID = "Shelf_g3_m2_l1",
            Amount = 5,
            Position = new(2, 3),
            Parts = [new(0, 0), new(1, 0)],
        };
        var till = new CheckoutEntity { Capacity = 9, Amount = 7 };
        // The shelf stands in the list twice, so that reading must give one object in both places
        // and not two equal ones.
        var market = new MarketEntity { Elements = [shelf, till, shelf], Staff = [new() { Name = "Ida" }] };
        var read = SaveFormat.Read<MarketEntity>(SaveFormat.Write(market));
        Assert.Equal(string.Join("\n", market.Elements), string.Join("\n", read.Elements));
        Assert.Equal([typeof(ShelfEntity), typeof(CheckoutEntity), typeof(ShelfEntity)], read.Elements.Select(e => e.GetType()));
        Assert.Same(read.Elements[0], read.Elements[2]);
        Assert.Equal((2, "Ida"), (read.Elements[0].Parts!.Count, read.Staff[0].Name));
    }

    /// <summary>A class that is missing in the closed list would keep the whole market from being saved.</summary>
    [Fact]
    public void EveryKindOfThingCanStandInASavedMarket()
    {
        // Gathers the classes by reflection, so a new kind is tested without a change here. Each
        // needs a constructor without parameters for Activator.
        var kinds = typeof(ElementEntity).Assembly.GetTypes().Where(t => t.IsAssignableTo(typeof(ElementEntity)) && !t.IsAbstract).ToList();
        var market = new MarketEntity { Elements = kinds.ConvertAll(k => (ElementEntity)Activator.CreateInstance(k)!) };
        Assert.Equal(kinds, SaveFormat.Read<MarketEntity>(SaveFormat.Write(market)).Elements.ConvertAll(e => e.GetType()));
    }

    [Fact]
    public void AKindThatIsGoneTakesNothingElseWithIt()
    {
        // Both things share this list and the decor comes first, so the file spells the parts out
        // there and the shelf only refers to them. Dropping the decor must keep the parts, and
        // must also drop its second place in the list.
        List<SVector2> parts = [new(0, 0), new(1, 0)];
        var gone = new DecorEntity { ID = "Decor_m2_1", Parts = parts };
        var shelf = new ShelfEntity { ID = "Shelf_g3_m2_l1", Parts = parts };
        byte[] data = SaveFormat.Write(new MarketEntity { Elements = [gone, shelf, gone, shelf] });
        string saved = System.Text.Encoding.UTF8.GetString(data).Replace(nameof(DecorEntity), "FountainEntity");
        data = System.Text.Encoding.UTF8.GetBytes(saved);
        Assert.ThrowsAny<Exception>(() => SaveFormat.Read<MarketEntity>(data));
        var read = SaveFormat.Read<MarketEntity>(data, ["FountainEntity"]);
        Assert.Equal(["Shelf_g3_m2_l1", "Shelf_g3_m2_l1"], read.Elements.Select(static e => e.ID));
        Assert.Equal(parts, read.Elements[0].Parts);
    }

    [Fact]
    public void OnlyRecordsComeOutOfAFile()
    {
        // FileInfo is a real .NET class but no record, so reading has to throw instead of creating
        // one.
        string evil = """{"Record":"MarketEntity","Content":{"m_Elements":[{"$type":"System.IO.FileInfo","m_ID":"x"}]}}""";
        Assert.ThrowsAny<Exception>(() => SaveFormat.Read<MarketEntity>(System.Text.Encoding.UTF8.GetBytes(evil)));
    }
}
