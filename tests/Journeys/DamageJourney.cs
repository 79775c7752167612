using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Varoland;

namespace Journeys;

/// <summary>Whatever happens to its files, a game opens its market, and what the player owns is what was owned at one moment.</summary>
public sealed class DamageJourney(DamageJourney.Shop shop) : IClassFixture<DamageJourney.Shop>, IDisposable
{
    readonly Folders folders = new();

    public void Dispose() => folders.Dispose();

    /// <summary>A game that was saved twice, with more in it the second time.</summary>
    public sealed class Shop : IDisposable
    {
        readonly Folders folders = new();

        public string Folder { get; }
        public string[] Owned { get; }

        public Shop()
        {
            Folder = folders.New();
            var host = Playing.Begin(3, 640, 360, folder: Folder);
            Owned = [Buy(1), Buy(5)];
            // Everybody has saved twice now; the end of the program is not to add a third time.
            host.Fail(new("The power went off"));
            host.Dispose();
        }

        static string Buy(int x)
        {
            Assert.True(Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, x, 5).OnPurchase());
            StatisticsManager.GetInstance().AddCustomerNumber(0, 1);
            TheHelp.SetActive(HelpTag.MARKET_5, x == 1, false);
            TheInbox.Items.Add(new() { ID = $"{x}" });
            TheAchievables.Increment(AchievableTag.TROPHY_ORDERING_TERMINAL, 1);
            TheGame.Save(Assert.True);
            return Possessions;
        }

        public void Dispose() => folders.Dispose();
    }

    static string Possessions => $"{CashManager.GetValue(Currency.MONEY)} for {TheFloor.GetElementCount<Shelf>()} shelves";

    const string NOTHING = "200 for 0 shelves";

    /// <summary>What is left of the two saves: 1 and 0 for the later and the earlier one, -1 for a new game.</summary>
    void Opens(string folder, int save)
    {
        var host = Open(folder);
        Assert.Equal(save < 0 ? NOTHING : shop.Owned[save], Possessions);
        host.End();
    }

    static Host Open(string folder) =>
        Playing.Open(
            new()
            {
                DataFolder = folder,
                Width = 640,
                Height = 360,
            }
        );

    string Copy()
    {
        string folder = folders.New();
        foreach (string file in Directory.GetFiles(shop.Folder, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(folder, Path.GetRelativePath(shop.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        return folder;
    }

    public static TheoryData<string, string> Files()
    {
        var rows = new TheoryData<string, string>();
        foreach (string file in new[] { "market1", "achievables", "help", "statistics", "inbox" })
        foreach (string damage in new[] { "empty", "half", "flipped", "another's", "gone" })
            rows.Add($"data/{file}.dat", damage);
        foreach (string file in new[] { "preferences.json", "keyfile.txt", "keyfile-copy.txt", "saving.json" })
        foreach (string damage in new[] { "empty", "half", "flipped", "gone" })
            rows.Add(file, damage);
        return rows;
    }

    [Theory]
    [MemberData(nameof(Files))]
    public void OneDamagedFileCostsOneSaveAtMost(string name, string damage)
    {
        string folder = Copy(),
            file = Path.Combine(folder, name);
        byte[] content = File.Exists(file) ? File.ReadAllBytes(file) : "{}"u8.ToArray();
        switch (damage)
        {
            case "gone":
                File.Delete(file);
                break;
            case "another's":
                File.Copy(Path.Combine(folder, "data", name.Contains("help") ? "inbox.dat" : "help.dat"), file, overwrite: true);
                break;
            case "flipped":
                content[content.Length / 2] ^= 4;
                File.WriteAllBytes(file, content);
                break;
            default:
                File.WriteAllBytes(file, damage == "empty" ? [] : content[..(content.Length / 2)]);
                break;
        }
        Opens(folder, name.Contains("market") ? 0 : 1);
    }

    [Theory]
    [InlineData("market", -1)]
    [InlineData("preferences", 1)]
    [InlineData("a", 1)]
    [InlineData("s", 1)]
    public void AlsoWhereTheFileBeforeIsDamaged(string beginning, int save)
    {
        string folder = Copy();
        foreach (string file in Directory.GetFiles(folder, beginning + "*", SearchOption.AllDirectories))
            File.WriteAllText(file, "garbage");
        Opens(folder, save);
    }

    static string ReadMarket(string folder)
    {
        var key = new AesEncryption(File.ReadAllText(Path.Combine(folder, "keyfile.txt")));
        return Encoding.UTF8.GetString(key.Decrypt(File.ReadAllBytes(Path.Combine(folder, "data", "market1.dat"))));
    }

    /// <summary>Records that can be read, but make no sense: they come from a server, too.</summary>
    [Theory]
    [InlineData(@"""m_Size"":\{""x"":7,""y"":7\}", @"""m_Size"":{""x"":30000,""y"":30000}", 0)]
    [InlineData(@"""m_Level"":1", @"""m_Level"":77", 0)]
    [InlineData(@"""m_Staff"":\{""\$id"":""\d+"",""\$values"":\[", "$0null", 0)]
    [InlineData(@"""m_Staff"":\{""\$id"":""\d+"",""\$values"":\[\]\}", @"""m_Staff"":null", 1)]
    [InlineData(@"""m_HappinessHistory"":\{""\$id"":""\d+"",""\$values"":\[", "$0null", 0)]
    [InlineData(@"""m_ID"":""Shelf_g1_m1_l1""", @"""m_ID"":""Shelf_g99_m9_l9""", 1)]
    [InlineData(@"""m_ID"":""Shelf_g1_m1_l1""", @"""m_ID"":null", 1)]
    [InlineData(@"""m_Position"":\{""x"":5", @"""m_Position"":{""x"":""NaN""", 1)]
    [InlineData(@"""m_Position"":\{""x"":5", @"""m_Position"":{""x"":1", 1)]
    [InlineData(@"""m_Amount"":\d+", @"""m_Amount"":-2000000000", 1)]
    public void ARecordThatMakesNoSenseIsNoDeadEnd(string part, string instead, int save)
    {
        string folder = Copy(),
            record = ReadMarket(folder);
        Assert.Matches(part, record);
        File.WriteAllText(Path.Combine(folder, "data", "market1.dat"), Regex.Replace(record, part, instead));
        Opens(folder, save);
    }

    /// <summary>A few of them here; DAMAGES=1000 tries more than a build can wait for.</summary>
    [Fact]
    public void WhateverOneValueOfARecordBecomesAMarketOpens()
    {
        string[] values = ["null", "-1", "0", "1e30", "\"NaN\"", "\"\"", "\"Shelf_g1_m1_l1\"", "[]", "{}", "true", "2147483647"];
        int count = int.Parse(System.Environment.GetEnvironmentVariable("DAMAGES") ?? "10", CultureInfo.InvariantCulture);
        string record = ReadMarket(shop.Folder);
        var places = Regex.Matches(record, @"(?<="":)(""[^""]*""|-?[\d.]+|true|false|null)");
        var faults = new List<string>();
        for (int i = 0; i < count; i++)
        {
            var random = new Random(i + HostOptions.Luck);
            var place = places[random.Next(places.Count)];
            string value = values[random.Next(values.Length)];
            string folder = Copy();
            File.WriteAllText(
                Path.Combine(folder, "data", "market1.dat"),
                record.Remove(place.Index, place.Length).Insert(place.Index, value)
            );
            try
            {
                Open(folder).Dispose();
            }
            catch (Exception e)
            {
                faults.Add($"{i}: {record[Math.Max(0, place.Index - 60)..place.Index]}{value}: {e.Message}");
            }
            Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(folder);
        }
        Assert.Equal("", string.Join("\n", faults));
    }
}
