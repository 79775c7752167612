using System.Diagnostics;
using System.Globalization;
using Varoland;

namespace Journeys;

/// <summary>
/// A game in a process of its own buys, sells, upgrades and saves until it is killed. Whatever the moment: market, purse and statistics
/// must come back as they were together, and nothing older than the last save. KILLS=5000 kills more often than a build can wait for.
/// </summary>
public sealed class KillJourney : IDisposable
{
    const int KILLS = 24;
    const int AT_ONCE = 4;
    const string LOG_NAME = "lived.txt";
    const string SAVED = "saved";
    const string GROW = "grow";
    const string SHARE = "share";

    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("varoland-");

    public void Dispose() => root.Delete(recursive: true);

    static int Kills => int.Parse(System.Environment.GetEnvironmentVariable("KILLS") ?? $"{KILLS}", CultureInfo.InvariantCulture);

    [Fact]
    public async Task WhateverTheMomentOfDeathPurseAndMarketBelongTogether()
    {
        int kills = Kills;
        var faults = new List<string>();
        int saves = 0;
        var dead = new Queue<Task<string>>();
        for (int i = 0; i < kills + AT_ONCE; i++)
        {
            if (i >= AT_ONCE)
            {
                string folder = await dead.Dequeue();
                var (fault, saved) = Examine(folder);
                saves += saved;
                if (fault != null)
                    faults.Add(fault);
                Directory.Delete(folder, recursive: true);
            }
            if (i < kills)
                dead.Enqueue(LiveAndDie(root.CreateSubdirectory($"{i}").FullName, new Random(i + HostOptions.Luck)));
        }
        Assert.Equal("", string.Join("\n", faults));
        Assert.True(saves > kills, "They must have saved, or nothing is proved");
    }

    /// <summary>Whoever dies while the market grows has paid for all that the next level brings, or for nothing.</summary>
    [Fact]
    public async Task WhateverTheMomentOfDeathAMarketHasGrownOnceOrNotYet()
    {
        const int levels = 5;
        const int longestStep = 800;
        string whole = await LiveAndDie(root.CreateSubdirectory("whole").FullName, static log => StepsOf(log).Length == levels, GROW);
        string[] steps = StepsOf(new(Path.Combine(whole, LOG_NAME)));
        for (int i = 0; i < Kills / 4; i++)
        {
            var random = new Random(i + HostOptions.Luck);
            int step = random.Next(1, levels);
            string folder = await LiveAndDie(
                root.CreateSubdirectory($"grown-{i}").FullName,
                log => StepsOf(log).Length >= step,
                GROW,
                random.Next(longestStep)
            );
            using var host = Open(folder);
            host.Frame();
            Assert.Contains(Grown, steps);
            Assert.Empty(host.Log.Errors);
        }

        static string[] StepsOf(FileInfo log) =>
            log.Exists ? [.. File.ReadAllLines(log.FullName).Where(static l => l.StartsWith("level", StringComparison.Ordinal))] : [];
    }

    /// <summary>Two people take turns at one computer. Whoever's turn it was, both find their own market as it was saved last.</summary>
    [Fact]
    public async Task WhateverTheMomentOfDeathEverybodyHasTheirMarket()
    {
        const int longestLife = 8;
        const int longestTurn = 200;
        var faults = new List<string>();
        for (int i = 0; i < Kills / 2; i++)
        {
            var random = new Random(i + HostOptions.Luck);
            int life = random.Next(1, longestLife);
            string folder = await LiveAndDie(
                root.CreateSubdirectory($"shared-{i}").FullName,
                log => log.Exists && File.ReadAllLines(log.FullName).Length > life,
                SHARE,
                random.Next(longestTurn)
            );
            string[] saved = File.ReadAllLines(Path.Combine(folder, LOG_NAME));
            using var host = Open(folder);
            List<string> found = [Turn];
            foreach (var game in CloudSaveManager.GetInstance().FindResting())
            {
                GiveWay(host, game);
                found.Add(Turn);
            }
            // The very last save may not have been told any more.
            foreach (var own in saved.GroupBy(static s => s[0]))
                if (!found.Contains(own.Last()) && !found.Contains(NextOf(own.Last())))
                    faults.Add($"{i}: {string.Join(" | ", found)} after {string.Join(" | ", saved)}");
        }
        Assert.Equal("", string.Join("\n", faults));
    }

    static Task<string> LiveAndDie(string folder, Random random)
    {
        const int longestLife = 20_000;
        int life = random.Next(longestLife);
        return LiveAndDie(folder, log => log.Exists && log.Length > life, "", random.Next(10));
    }

    static async Task<string> LiveAndDie(string folder, Func<FileInfo, bool> isTime, string life, int afterwards = 0)
    {
        var log = new FileInfo(Path.Combine(folder, LOG_NAME));
        using var game = Process.Start("dotnet", [typeof(KillJourney).Assembly.Location, folder, life]);
        try
        {
            for (var waited = Stopwatch.StartNew(); !isTime(log); log.Refresh())
            {
                Assert.True(waited.Elapsed.TotalSeconds < 60 && !game.HasExited, "The game did not play");
                await Task.Delay(1);
            }
            await Task.Delay(afterwards);
        }
        finally
        {
            game.Kill();
            await game.WaitForExitAsync();
        }
        return folder;
    }

    /// <summary>What is wrong with what was left, and how often it had been saved.</summary>
    static (string? Fault, int Saves) Examine(string folder)
    {
        string[] lived = File.ReadAllLines(Path.Combine(folder, LOG_NAME));
        int saves = lived.Count(static l => l == SAVED),
            latest = Array.LastIndexOf(lived, SAVED);
        using var host = Open(folder);
        string found = State;
        if (SaveUtils.Damaged.Count > 0)
            return ($"{SaveUtils.Damaged[0]} after {saves} saves", saves);
        // The save itself was of the state before it.
        return lived[Math.Max(0, latest - 1)..].Contains(found)
            ? (null, saves)
            : ($"after {saves} saves {found}, but the last were {string.Join(" | ", lived.TakeLast(6))}", saves);
    }

    // ---- the game that is killed ----

    static Host Open(string folder)
    {
        var host = Game.Open(
            new()
            {
                DataFolder = folder,
                Width = 640,
                Height = 360,
            }
        );
        host.Frame();
        TheGame.StartGame(skipIntro: true);
        while (TheGame.Market is not { IsLoaded: true })
            host.Frame();
        return host;
    }

    /// <summary>Three files and the preferences have a part in it.</summary>
    static string State =>
        $"{StatisticsManager.GetInstance().GetEntity()!.CustomerNumber[0]} deeds, "
        + string.Join(' ', CashManager.GetInstance().GetValues().Where(static v => v.Value != 0).Select(static v => $"{v.Key}:{v.Value}"))
        + string.Concat(
            TheFloor
                .GetElements<Shelf>()
                .Where(static s => s.IsAlive())
                .Select(static s => $", {s.ID} {s.Position.X} {s.Position.Y} {s.Amount}")
                .Order()
        );

    static int Main(string[] args)
    {
        if (args[0] == MortalServer.ROLE)
            return Backend.Standalone.Run(args[1..]);
        using var host = Open(args[0]);
        using var log = new FileStream(Path.Combine(args[0], LOG_NAME), FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        if (args[1] != SHARE)
            Write(State);
        Tutorial.Skip();
        TheHelp.SetOff();
        if (args[1] == GROW)
            return GrowUp(host, Write);
        if (args[1] == SHARE)
            return Share(host, Write);
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        // Nobody must outlive the test.
        for (var life = Stopwatch.StartNew(); life.Elapsed.TotalSeconds < 60; )
        {
            Do(host.Random);
            StatisticsManager.GetInstance().AddCustomerNumber(0, 1);
            Write(State);
            if (host.Random.Next(4) != 0)
                TheGame.Save(_ => Write(SAVED));
            // Long enough now and then for the game to save by itself.
            for (int frames = host.Random.Next(50) == 0 ? 80 : 1; frames > 0; frames--)
                host.Frame();
        }
        return 0;

        void Write(string line) => log.Write(System.Text.Encoding.UTF8.GetBytes(line + "\n"));
    }

    /// <summary>What growing takes and gives.</summary>
    static string Grown =>
        $"level {TheGame.Market!.Level}, {TheFloor.Checkouts.Count} tills, {TheFloor.GetElementCount<BakingStation>()} stations, "
        + $"{ThePeople.Staff.Count} staff, {string.Join(' ', CashManager.GetInstance().GetQuantities())}";

    static int GrowUp(Host host, Action<string> write)
    {
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 100_000, false);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        TheGame.Save();
        for (var life = Stopwatch.StartNew(); life.Elapsed.TotalSeconds < 60; host.Frame())
        {
            if (TheGame.Market is not { IsLoaded: true } market || SceneLoader.GetInstance().IsActive)
                continue;
            ThePeople.Controller.IsSpawnEnabled = false;
            write(Grown);
            // The largest market waits for its end.
            if (!market.DoUpgrade())
                Thread.Sleep(Timeout.Infinite);
        }
        return 0;
    }

    /// <summary>Who plays, and how often they have.</summary>
    static string Turn => $"{CashManager.GetValue(Currency.ICE)} {CashManager.GetValue(Currency.WOOD)}";

    static string NextOf(string turn) => $"{turn[0]} {int.Parse(turn[2..], CultureInfo.InvariantCulture) + 1}";

    static int Share(Host host, Action<string> write)
    {
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        Begin(1);
        GiveWay(host, null);
        Begin(2);
        for (var life = Stopwatch.StartNew(); life.Elapsed.TotalSeconds < 60; )
        {
            CashManager.DoTransaction(Currency.WOOD, 1, false);
            TheGame.Save(_ => write(Turn));
            GiveWay(host, CloudSaveManager.GetInstance().FindResting()[0]);
        }
        return 0;

        void Begin(int player)
        {
            CashManager.DoTransaction(Currency.ICE, player, false);
            Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
            TheGame.Save(_ => write(Turn));
        }
    }

    /// <summary>As the account's page does it when somebody else is chosen.</summary>
    static void GiveWay(Host host, LocalGame? next)
    {
        var before = TheGame.Market;
        WhoPlays.LetPlay(next, static outcome => Assert.Fail($"{outcome}"));
        while (
            TheGame.Market == before
            || Scenes.Current != Varoland.Scene.MARKET
            || TheGame.Market is not { IsLoaded: true }
            || SceneLoader.GetInstance().IsActive
        )
            host.Frame();
    }

    static void Do(Random random)
    {
        var elements = TheFloor;
        var shelves = elements.GetElements<Shelf>();
        var shelf = shelves.Count > 0 ? shelves[random.Next(shelves.Count)] : null;
        switch (random.Next(4))
        {
            case 0 when shelf != null:
                CashManager.DoTransaction(shelf.Currency, shelf.GetSalesValue(), false);
                elements.TryDeleteElement(shelf);
                break;
            case 1 when shelf != null:
                TheGame.Market!.Upgrade(shelf.Entity, false);
                break;
            case 2 when shelf != null:
                shelf.Amount /= 2;
                shelf.FillUp(null, true);
                break;
            default:
                if (elements.Map.GetFreePositions() is [_, ..] free && TheLists.TryGetShelf(ProductGroup.DAIRY, 1, 1) is { } record)
                    elements.CreatShelf(record, free[random.Next(free.Count)])?.OnPurchase();
                break;
        }
    }
}
