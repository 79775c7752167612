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
    readonly string anna;
    int? money;

    public Household(int seed = 1)
    {
        var random = new Random(seed);
        places = [.. Enumerable.Range(0, 49).Select(static i => i / 7 * 10 + i % 7).OrderBy(_ => random.Next())];
        Server = FickleServer.Start(Calendar).Result;
        Server.HasProducts = false;
        (Laptop, Desktop) = (Add("Laptop"), Add("Desktop"));
        Ben = new(BEN, this, Server.Always);
        Ben.Open();
        Begin(Ben, BEN);
        Laptop.Open();
        anna = Begin(Laptop, ANNA);
        MakeFriends();
        Laptop.PlayOn();
        Laptop.Quit();
        Desktop.Open();
        SignIn(Desktop);
        money = Money;
        Desktop.PlayOn();
        Desktop.Quit();
        Notes.Clear();
    }

    public Folders Folders { get; } = new();
    public Calendar Calendar { get; } = new() { Now = new(2026, 6, 1, 18, 0, 0, TimeSpan.Zero) };
    public FickleServer Server { get; }
    public Computer Laptop { get; }
    public Computer Desktop { get; }
    public Computer Ben { get; }
    public Computer[] Annas => [Laptop, Desktop];

    /// <summary>What has happened, for whoever wonders how a fault came about.</summary>
    public List<string> Notes { get; } = [];

    /// <summary>Shelves that Anna has bought and not given up.</summary>
    public SortedSet<int> Bought { get; } = [];

    static int Money => CashManager.GetValue(Currency.MONEY);

    public List<(DateTime Date, int Day)> Presents => [.. computers.SelectMany(static c => c.Presents).OrderBy(static p => p.Date)];
    public int Questions => computers.Sum(static c => c.Questions);
    public string Account => "account-" + ANNA;

    /// <summary>What the server knows of Anna.</summary>
    public PlayerEntity Record => Ben.Ask<PlayerEntity?>(done => ThePlayer.GetPlayerDetails(anna, (_, player) => done(player)))!;

    /// <summary>The copy that the server keeps.</summary>
    public GameState AtServer => Ben.FetchCopy(anna);

    /// <summary>One more computer of Anna's, on which nobody has played.</summary>
    public Computer Add(string name)
    {
        computers.Add(new(name, this, Server.Address));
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

    // ---- which game goes on ----

    readonly Dictionary<long, long> before = [];

    /// <summary>Somebody has played, and the game was saved.</summary>
    public void NoteSave(long earlier, long later)
    {
        // One that is known has come from the server.
        if (later != earlier && !before.ContainsValue(later))
            before.TryAdd(later, earlier);
    }

    /// <summary>Nothing was done in one game that the other lacks.</summary>
    public bool HasAll(long later, long earlier)
    {
        while (later != earlier && before.TryGetValue(later, out long previous))
            later = previous;
        return later == earlier;
    }

    public void BeginDay()
    {
        Calendar.Now = new(Calendar.Now.Date.AddDays(1).AddHours(18), TimeSpan.Zero);
        Notes.Add($"{Calendar.Now:d}");
    }

    /// <summary>One of two games goes on, and what was only in the other is gone. It may have been given up itself before.</summary>
    public void GoOnWith(IEnumerable<int> shelves, IEnumerable<int> inBoth)
    {
        Bought.ExceptWith(inBoth);
        Bought.UnionWith(shelves);
        money = null;
    }

    /// <summary>All that is paid and earned belongs to the one game.</summary>
    public void Earn(Computer where, int amount) => money += where == Ben ? 0 : amount;

    public void Buy(Computer computer)
    {
        int place = computer.Buy(places);
        places.Remove(place);
        Bought.Add(place);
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
        computer.Host.Browse(ANNA);
        Press(computer, "SignIn");
        Assert.Equal(anna, ThePlayer.GetPlayerId());
    }

    public void SignOut(Computer computer)
    {
        computer.Host.Enter();
        Notes.Add($"{computer.Name} signs out");
        computer.Host.Browse("");
        Press(computer, "SignOut");
        Assert.False(ThePlayer.IsSignedIn);
    }

    static void Press(Computer computer, string button)
    {
        UISocialMenuTabAccount.Show();
        computer.Host.Hand.Wait(0.5);
        computer.Host.Hand.Click(button);
        computer.Await(static () => Scenes.Current == Varoland.Scene.LOADER);
        computer.Settle();
    }

    // ---- what must be so ----

    public string Diary => string.Join('\n', Notes);

    public void AssertThat(bool isSo, string what) => Assert.True(isSo, $"{what}\n{Diary}");

    /// <summary>Nothing that was bought or earned is missing, or there twice.</summary>
    public void AssertWhole(Computer computer)
    {
        AssertThat(
            Bought.SetEquals(computer.Purchases),
            $"{computer.Name} lacks {string.Join(' ', Bought.Except(computer.Purchases))}, has {string.Join(' ', computer.Purchases.Except(Bought))}"
        );
        money ??= Money;
        AssertThat(money == Money, $"{computer.Name} has {Money} in place of {money}");
    }

    public void Dispose()
    {
        foreach (var computer in computers)
            computer.Dispose();
        Ben.Dispose();
        Server.DisposeAsync().AsTask().Wait();
        Folders.Dispose();
    }
}
