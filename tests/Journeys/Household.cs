using System.Globalization;
using Varoland;

namespace Journeys;

/// <summary>Anna, who has a laptop and a desktop computer, her friend Ben, and the server between them.</summary>
sealed class Household : IDisposable
{
    const string ANNA = "Anna";
    const string BEN = "Ben";
    const int STOCK = 100 * Computer.UNIT;

    readonly List<Computer> computers = [];
    readonly List<int> places;
    readonly FickleServer club;
    readonly Lazy<FickleServer> otherClub;
    readonly string ben;

    /// <summary>Each server knows Anna by another ID.</summary>
    readonly Dictionary<FickleServer, string> annas = [];
    string Anna => annas.GetValueOrDefault(Server, "");

    public Household(int seed = 1)
    {
        var random = new Random(seed + HostOptions.Luck);
        places = [.. Enumerable.Range(0, 49).Select(static i => i / 7 * 10 + i % 7).OrderBy(_ => random.Next())];
        Server = club = Serve();
        otherClub = new(Serve);
        Ben = new(BEN, this, Server.Always);
        Memory = new();
        (Laptop, Desktop) = (Add("Laptop"), Add("Desktop"));
        Ben.Open();
        ben = Begin(Ben, BEN);
        Laptop.Open();
        annas[club] = Begin(Laptop, ANNA);
        MakeFriends();
        Laptop.PlayOn();
        Laptop.Quit();
        Desktop.Open();
        SignIn(Desktop);
        Desktop.PlayOn();
        Desktop.Quit();
        Notes.Clear();

        FickleServer Serve()
        {
            var server = FickleServer.Start(Calendar).Result;
            server.HasProducts = false;
            return server;
        }
    }

    public Folders Folders { get; } = new();

    /// <summary>A Monday after the day on which tests live: evenings at home, by that day's time, bring no hours that a server counts again.</summary>
    public Calendar Calendar { get; } = new() { Now = new(2026, 6, 8, 18, 0, 0, TimeSpan.Zero) };

    /// <summary>Where Anna plays, or did so last.</summary>
    public FickleServer Server { get; private set; }

    /// <summary>Ben doesn't come there.</summary>
    public bool IsInOtherClub => Server != club;
    public bool HasOtherClub => otherClub.IsValueCreated && annas.ContainsKey(otherClub.Value);
    public Computer Laptop { get; }
    public Computer Desktop { get; }
    public Computer Ben { get; }
    public Computer[] Annas => [Laptop, Desktop];

    /// <summary>Of Anna's games. Before she begins there is none.</summary>
    public Memory? Memory { get; private set; }

    public Moment MomentAtServer =>
        !IsKnown ? Moment.Beginning
        : Memory!.AtServer(Server.File, Anna) is { } moment ? moment
        : throw new InvalidOperationException("Nobody has saved such a game\n" + Diary);

    /// <summary>Anna goes to one of her clubs, and whatever happens to her with servers happens there.</summary>
    public void GoTo(bool isOther)
    {
        var before = Server;
        Server = isOther ? otherClub.Value : club;
        if (Server != before)
            (Server.Is, before.Is) = (before.Is, FickleServer.Mood.Honest);
    }

    /// <summary>A server that she has yet to join would forget her.</summary>
    public void KeepCopy()
    {
        if (IsKnown)
            Server.KeepCopy();
    }

    /// <summary>She has been at the club, and has an account there.</summary>
    public bool IsKnown => Anna != "";

    /// <summary>A later version of the game has saved Anna's copy.</summary>
    public bool IsUpdatedAtServer
    {
        get
        {
            if (!IsKnown)
                return false;
            using var data = Memory.Open(Server.File);
            using var question = data.CreateCommand();
            question.CommandText = "select count(*) from saved_games where player = @player and version <> @version";
            question.Parameters.AddWithValue("@player", Anna);
            question.Parameters.AddWithValue("@version", Game.Version);
            return (long)question.ExecuteScalar()! > 0;
        }
    }

    /// <summary>The server is honest again so many seconds after Anna has sat down.</summary>
    public double? NetworkAfter { get; set; }

    /// <summary>Somebody works in Anna's market, and buys goods.</summary>
    public bool HasStaff { get; set; }

    /// <summary>The presents from friends that somebody has opened.</summary>
    public List<string> Unwrapped { get; } = [];

    /// <summary>All that Anna ever did, wherever that was.</summary>
    public HashSet<string> Done { get; } = [];

    /// <summary>What she has decided to do without, or lost with the power.</summary>
    public HashSet<string> GivenUp { get; } = [];

    public void GiveUp(Moment lost, Moment kept)
    {
        // Who chooses otherwise at each club has a game at each, and finds the one or the other.
        if (!HasOtherClub || !GivenUp.Overlaps(kept.Deeds.Except(lost.Deeds)))
            GivenUp.ExceptWith(kept.Deeds);
        GivenUp.UnionWith(lost.Deeds.Except(kept.Deeds));
    }

    /// <summary>What has happened, for whoever wonders how a fault came about.</summary>
    public List<string> Notes { get; } = [];

    int latestNumber;

    /// <summary>Tells apart what comes more than once.</summary>
    public int NewNumber() => ++latestNumber;

    public List<(DateTime Date, int Day)> Presents => [.. computers.SelectMany(static c => c.Presents).OrderBy(static p => p.Date)];
    public int Questions => computers.Sum(static c => c.Questions);
    public string Account => "account-" + ANNA;

    /// <summary>What the server knows of Anna.</summary>
    public PlayerEntity Record => Ben.Ask<PlayerEntity?>(done => ThePlayer.GetPlayerDetails(Anna, (_, player) => done(player)))!;

    /// <summary>The copy that the server keeps.</summary>
    public GameState AtServer => Ben.FetchCopy(Anna);

    /// <summary>One more computer of Anna's, on which nobody has played.</summary>
    public Computer Add(string name)
    {
        computers.Add(new(name, this));
        return computers[^1];
    }

    // ---- money for the time away ----

    DateTimeOffset left;

    /// <summary>Nothing has happened that makes two games of one.</summary>
    public bool IsCalm { get; set; } = true;

    public void NoteLeaving(Computer computer) => left = computer == Ben ? left : Calendar.Now;

    /// <summary>It begins when the game was played last, wherever that was. The server's time stands still for an evening.</summary>
    public void AssertAway(Computer computer, int earned)
    {
        int due = (int)((Calendar.Now - left).TotalHours * GameManager.ABSCENCE_EARNINGS_MONEY_PER_HOUR[0]);
        if (IsCalm && Questions == 0 && computer != Ben)
            AssertThat(Math.Abs(earned - due) <= 10, $"{earned} in place of {due} for the time away");
    }

    public void BeginDay()
    {
        Calendar.Now = new(Calendar.Now.Date.AddDays(1).AddHours(18), TimeSpan.Zero);
        Notes.Add($"{Calendar.Now:d}");
    }

    public void Buy(Computer computer)
    {
        computer.Did("shelf");
        places.Remove(computer.Buy(places));
    }

    // ---- who they are ----

    /// <summary>Somebody who has learnt how to play, and has an account.</summary>
    static string Begin(Computer computer, string name)
    {
        computer.Host.SkipLessons();
        foreach (var currency in new[] { Currency.MONEY, Currency.WOOD, Currency.ICE })
            CashManager.DoTransaction(currency, STOCK - CashManager.GetValue(currency), false);
        ThePlayer.SetPlayerName(name);
        ThePlayer.SetPlayerSubId("account-" + name);
        ThePlayer.CreatePlayer();
        computer.Await(static () => ThePlayer.IsSignedIn);
        computer.Settle();
        return ThePlayer.GetPlayerId();
    }

    void MakeFriends()
    {
        var ben = Assert.Single(Laptop.Ask<List<PlayerEntity>?>(static done => ThePlayer.SearchPlayers(BEN, done))!);
        Assert.True(Laptop.Ask<bool>(done => ThePlayer.AddFriend(ben, false, (isSent, _) => done(isSent))));
        Ben.FetchPost();
        var question = Assert.Single(TheInbox.Items);
        Assert.True(Ben.Ask<bool>(done => ThePlayer.UpdateFriend(question.Player!, FriendshipTag.ACCEPTED, (isSent, _) => done(isSent))));
        TheInbox.UpdateInboxItem(question, InboxOptionTag.ACCEPTED);
        Ben.Settle();
        Laptop.FetchPost();
        Laptop.Settle();
    }

    /// <summary>Another computer gets the game that belongs to the account.</summary>
    public void SignIn(Computer computer)
    {
        Notes.Add($"{computer.Name} signs in");
        computer.Host.SkipLessons();
        computer.Host.Browse(IsKnown ? ANNA : "Somebody new");
        Press(computer, "SignIn");
        if (IsKnown)
            computer.Await(static () => ThePlayer.IsSignedIn);
        else
        {
            if (TheFloor.GetElementCount<Shelf>() > 0)
                computer.Host.SayWhoseMarketItIs();
            computer.Host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
            computer.Host.Hand.Wait(1);
            TheUI!.Find<UIDialogProfile>()!.PlayerName = ANNA;
            computer.Host.Hand.Click("OkButton");
            computer.Host.Hear(static () => ThePlayer.IsSignedIn);
            annas[Server] = ThePlayer.GetPlayerId();
        }
        computer.Settle();
        Assert.Equal(Anna, ThePlayer.GetPlayerId());
        computer.BeginAnew();
    }

    public void SignOut(Computer computer)
    {
        computer.Host.Enter();
        Notes.Add($"{computer.Name} signs out");
        computer.Host.Browse("");
        computer.Leave();
        // What was played elsewhere since may come in this very moment. Then the question goes, and the player asks again.
        for (int tries = 0; tries < 2 && ThePlayer.IsSignedIn; tries++)
        {
            Press(computer, "SignOut");
            computer.Host.Hand.Wait(0.6);
            if (computer.Host.Hand.Choices.Any())
                computer.Host.Hand.Click("YesButton");
            computer.Await(static () => Scenes.Current == Varoland.Scene.LOADER);
            computer.Settle();
        }
        Assert.False(ThePlayer.IsSignedIn);
        computer.BeginAnew();
    }

    /// <summary>At home somebody else plays from now on.</summary>
    public void GiveWay(Computer computer)
    {
        Notes.Add($"{computer.Name} is somebody else's");
        // Pemby has something to say there.
        UISocialMenuTabAccount.Show();
        computer.Host.CloseDialogs();
        computer.Leave();
        Press(computer, "SignIn");
        computer.Host.LetPlay("Somebody new");
        computer.Await(static () => Scenes.Current == Varoland.Scene.LOADER);
        computer.Settle();
        computer.BeginAnew();
    }

    static void Press(Computer computer, string button)
    {
        UISocialMenuTabAccount.Show();
        computer.Host.Hand.Wait(0.5);
        computer.Host.Hand.Click(button);
    }

    // ---- what must be so ----

    /// <summary>What the server knows of Anna's and Ben's trades tells how much each of them has.</summary>
    public void AssertTrades(Computer whose)
    {
        string player = whose == Ben ? ben : annas[club];
        var (wood, ice) = (100, 100);
        var open = new List<(int Wood, int Ice)>();
        using var data = Memory.Open(club.File);
        using var question = data.CreateCommand();
        question.CommandText = "select giver, given, received, status from trades where given <> ''";
        using var trades = question.ExecuteReader();
        while (trades.Read())
        {
            bool isOwn = trades.GetString(0) == player;
            var (price, goods) = (Read(trades.GetString(isOwn ? 1 : 2)), Read(trades.GetString(isOwn ? 2 : 1)));
            if (trades.GetInt32(3) == 1)
                (wood, ice) = (wood - price.Wood + goods.Wood, ice - price.Ice + goods.Ice);
            else if (isOwn && trades.GetInt32(3) == 0)
                open.Add(price);
        }
        // Who was told that an offer hadn't arrived pays for it when the friend agrees.
        AssertThat(CanBe(whose.Goods, 0), $"{whose.Name} has {whose.Goods} in place of {(wood, ice)} less {string.Join(" and ", open)}");

        bool CanBe((int Wood, int Ice) left, int next) =>
            left == (wood, ice)
            || next < open.Count && (CanBe((left.Wood + open[next].Wood, left.Ice + open[next].Ice), next + 1) || CanBe(left, next + 1));

        static (int Wood, int Ice) Read(string goods)
        {
            int amount = int.Parse(goods.Split(':')[1], CultureInfo.InvariantCulture) / Computer.UNIT;
            return goods.Split(':')[0] == $"{(int)Currency.WOOD}" ? (amount, 0) : (0, amount);
        }
    }

    public string Diary => string.Join('\n', Notes);

    /// <summary>Presents that the server has brought from one player to the other.</summary>
    public int CountGifts(bool isFromAnna)
    {
        using var data = Memory.Open(club.File);
        using var question = data.CreateCommand();
        question.CommandText = "select count(*) from trades where given = '' and giver = @giver";
        question.Parameters.AddWithValue("@giver", isFromAnna ? annas[club] : ben);
        return Convert.ToInt32(question.ExecuteScalar(), CultureInfo.InvariantCulture);
    }

    public void AssertThat(bool isSo, string what) => Assert.True(isSo, $"{what}\n{Diary}");

    /// <summary>Nothing that was done or earned anywhere is missing, or there twice.</summary>
    public void AssertWhole(Computer computer)
    {
        computer.AssertSame();
        var lost = Done.Except(GivenUp).Except(computer.Deeds).ToList();
        AssertThat(lost.Count == 0, $"{computer.Name} lacks {string.Join(", ", lost)}");
    }

    public void Dispose()
    {
        foreach (var computer in computers)
            computer.Dispose();
        Ben.Dispose();
        club.DisposeAsync().AsTask().Wait();
        if (otherClub.IsValueCreated)
            otherClub.Value.DisposeAsync().AsTask().Wait();
        Folders.Dispose();
    }
}
