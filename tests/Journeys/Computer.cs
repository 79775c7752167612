using System.IO.Compression;
using Varoland;

namespace Journeys;

/// <summary>A game as it was saved: where its shelves stand, and the number that it has until somebody plays on.</summary>
sealed record GameState(SortedSet<int> Shelves, long Number);

/// <summary>Where somebody plays now and then: the game is kept in a folder between, and whatever comes up is read and answered.</summary>
sealed class Computer(string name, Household household, Uri server) : IDisposable
{
    /// <summary>Friends trade large amounts, so that a few goods from presents don't count.</summary>
    public const int UNIT = 1000;

    /// <summary>What the player has done is on the disk after so many seconds without anything new.</summary>
    const double SAVED_AFTER = 2;

    const double FRAME = 0.1;
    const string QUESTION = "Two games found";

    /// <summary>Longer than the game waits before it looks for another one at the server.</summary>
    const double PEACE = 4;

    const double PATIENCE = 8;

    /// <summary>What isn't urgent leaves some time to play after the last news.</summary>
    const double LONGEST_QUEUE = 45;

    Host? host;
    HomeServer? home;

    readonly List<(int Place, double At)> boughtAt = [];
    (int Wood, int Ice) noted;

    /// <summary>Bought in the very last moment before the power went, if it did.</summary>
    int[]? atRisk;

    /// <summary>When the player sat down, in the game's time.</summary>
    double seatedAt;

    /// <summary>The game that runs there, which is the current one from now on.</summary>
    public Host Host
    {
        get
        {
            host!.Enter();
            return host;
        }
    }

    public string Name => name;
    public string Folder { get; } = household.Folders.New();
    public bool IsOn => host != null;

    /// <summary>Whether the player takes the game at the server when they are asked.</summary>
    public Func<bool> TakesOther { get; set; } = static () => true;

    public int Questions { get; private set; }

    /// <summary>The presents of the day that were taken here: their dates, and their places in the row.</summary>
    public List<(DateTime Date, int Day)> Presents { get; } = [];

    void Note(string what) => household.Notes.Add($"{name} {what}");

    // ---- on and off ----

    /// <summary>Up to the open curtain: what the game wants to say comes next.</summary>
    /// <param name="isAlone">Without the server, with the one that every game brings.</param>
    public void Open(bool isAlone = false)
    {
        home = isAlone ? new() : null;
        host = Game.Open(
            new()
            {
                DataFolder = Folder,
                Width = 960,
                Height = 540,
                Server = isAlone ? null : server,
                Seed = 1,
            },
            home: home
        );
        var clock = host.Clock;
        seatedAt = 0;
        clock.LocalTime = () => household.Calendar.Now.LocalDateTime.AddSeconds(clock.RealNow - seatedAt);
        host.Frame();
        // The first start asks all this.
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        TheLanguage.SetLanguage(Language.EN);
        TheLanguage.AreaCountryCode = Language.EN;
        Left = Saved;
        if (atRisk != null)
            household.GoOnWith([], atRisk.Except(Left.Shelves));
        atRisk = null;
        boughtAt.Clear();
        Await(static () => TheGame.Market is { IsLoaded: true });
        new SceneObject("Witness", host.PersistentRoot).With(new Witness(Watch));
        ThePeople.Controller.IsSpawnEnabled = false;
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        Note($"on with {string.Join(' ', Purchases)}");
    }

    /// <summary>The game as it was found here, before anything from elsewhere could take its place.</summary>
    public GameState Left { get; private set; } = new([], 0);

    /// <summary>Of the latest save that was seen here.</summary>
    long number;

    void Watch()
    {
        household.NoteSave(number, TheGame.SaveNumber);
        number = TheGame.SaveNumber;
    }

    /// <summary>Sees the very last save, too.</summary>
    sealed class Witness(Action watch) : Component
    {
        protected override void AppQuitting() => watch();
    }

    public static GameState Saved
    {
        get
        {
            var found = new Found();
            TheGame.LoadMarket(found);
            return found.State;
        }
    }

    sealed class Found : ISaveable<MarketEntity>
    {
        public GameState State { get; private set; } = new([], 0);

        public MarketEntity? GetEntity() => null;

        public void OnPreSave(MarketEntity entity) { }

        public void OnPostSave(MarketEntity entity) { }

        public void OnLoad(MarketEntity? entity) => State = entity == null ? State : StateOf(entity);
    }

    static GameState StateOf(MarketEntity market) => new(PlacesOf(market.m_Elements), market.m_SaveNumber);

    public void Quit()
    {
        Note("off");
        Host.Quit();
        Host.Frame();
        var log = Host.Log;
        End();
        Assert.Equal("", string.Join("\n", log.Errors));
    }

    /// <summary>The power goes: nothing reaches the disk or the server any more.</summary>
    public void Kill()
    {
        Note("killed");
        double at = Host.Clock.RealNow;
        atRisk = [.. Enumerable.Reverse(boughtAt).TakeWhile(b => at - (at = b.At) < SAVED_AFTER).Select(static b => b.Place)];
        var mood = household.Server.Is;
        household.Server.Is = FickleServer.Mood.Refusing;
        Host.Fail(new("The power is off"));
        End();
        household.Server.Is = mood;
    }

    /// <summary>The game stays open behind other windows.</summary>
    public void LookAway()
    {
        Note("is left on");
        Host.SetFocused(false);
        while (Host.Web.Pending > household.Server.Waiting)
            Rest();
        GetUp();
    }

    public void LookBack()
    {
        seatedAt = Host.Clock.RealNow;
        Left = new(Purchases, TheGame.SaveNumber);
        Note($"still on with {string.Join(' ', Purchases)}");
        Host.SetFocused(true);
    }

    void GetUp()
    {
        household.Calendar.Now += TimeSpan.FromSeconds(Host.Clock.RealNow - seatedAt);
        household.NoteLeaving(this);
    }

    void End()
    {
        GetUp();
        Dispose();
    }

    public void Dispose()
    {
        host?.Dispose();
        home?.Dispose();
        (host, home) = (null, null);
    }

    // ---- what comes up ----

    /// <summary>Plays on until nothing has come up for a while, and the server has said all that it will.</summary>
    public void Settle(double peace = PEACE)
    {
        Host.Enter();
        double end = Time.RealNow + peace,
            latest = end + LONGEST_QUEUE;
        while (Time.RealNow < end || HasNews && Time.RealNow < latest)
            if (Live())
                end = Time.RealNow + peace;
        if (Goods != noted)
            Note($"has {noted = Goods}");
        if (choice is not { } games)
            return;
        choice = null;
        household.GoOnWith(Purchases, games);
    }

    bool HasNews =>
        household.Server.Waiting > 0
        || TheDialogs.IsDialogShown()
        || TheDialogs.HasPendingDialogs
        || TheGame.Market is { Observer.SavedGames.IsWaiting: true };

    /// <summary>The same until something is so.</summary>
    public void Await(Func<bool> isSo)
    {
        for (var end = DateTime.UtcNow.AddSeconds(40); !isSo(); Live())
            Assert.True(
                DateTime.UtcNow < end,
                string.Join("\n", Host.Log.Lines.Where(static l => !l.Text.Contains("Auto save")).TakeLast(30))
            );
    }

    /// <summary>Tells whether something has happened that may not be over yet.</summary>
    bool Live()
    {
        // The game's time waits for server and disk, however busy this machine is.
        while (
            Host.Web.Pending > household.Server.Waiting
            || Host.Storage.IsBusy
            || (household.Server.Waiting == 0 && !Host.State<ServerSearch.Course>().Asking.IsCompleted)
        )
            Rest();
        Host.Frame(FRAME);
        LosePatience();
        Watch();
        return Read() || SceneLoader.GetInstance().IsActive || TheGame.Market is not { IsLoaded: true };
    }

    /// <summary>Games give up a silent server after some seconds of the real world, which are too long for a test.</summary>
    void LosePatience()
    {
        if (household.Server.Waiting == 0)
            heardAt = Host.Clock.RealNow;
        else if (Host.Clock.RealNow - heardAt > PATIENCE)
        {
            household.Server.HangUp();
            while (household.Server.Waiting > 0)
                Rest();
        }
    }

    double heardAt;

    void Rest()
    {
        Thread.Sleep(1);
        Host.Frame(0.0001);
    }

    bool Read()
    {
        if (!TheDialogs.IsDialogShown())
            return CloseMenu();
        // What comes up by itself takes no press at once.
        Host.Hand.Wait(0.5);
        int money = CashManager.GetShown(Currency.MONEY);
        if (Host.Hand.Sees(QUESTION))
            Choose();
        else if (Host.Hand.Sees("kept in this folder"))
            Host.Hand.Click("YesButton");
        else if (Host.Hand.Sees("Play on here"))
        {
            Note("is told of a later version");
            Host.Hand.Click("Play on here");
        }
        else if (TheUI!.Find<UIDialogDailyReward>() is { IsActive: true } days)
            Take(days);
        else
        {
            string what = TheDialogs.Shown.First().GetType().Name;
            TheDialogs.Cancel();
            int earned = CashManager.GetShown(Currency.MONEY) - money;
            Earn(earned, what);
            if (what == nameof(UIDialogEarnings))
                household.AssertAway(this, earned);
        }
        Host.Hand.Wait(0.2);
        return true;
    }

    /// <summary>It opens with the quest of the day.</summary>
    bool CloseMenu()
    {
        if (TheUI?.Find<UIMainMenu>() is not { IsActive: true })
            return false;
        Host.Hand.Press(Key.Escape);
        return true;
    }

    /// <summary>What stood in the two games of the latest question.</summary>
    IEnumerable<int>? choice;

    void Choose()
    {
        Questions++;
        TheGame.Save();
        Watch();
        var there = household.AtServer;
        var here = new GameState(Purchases, TheGame.SaveNumber);
        choice = here.Shelves.Union(there.Shelves);
        household.AssertThat(!household.HasAll(here.Number, there.Number), $"{name} is asked though it has all");
        household.AssertThat(!household.HasAll(there.Number, here.Number), $"{name} is asked though nothing was done here");
        bool takesOther = TakesOther();
        Note($"is asked and {(takesOther ? "takes the other game" : "keeps this one")}");
        Host.Hand.Click(takesOther ? "FirstButton" : "SecondButton");
    }

    void Take(UIDialogDailyReward days)
    {
        var today = days.AllBelow<UIDialogDailyRewardItem>().Find(static d => d.State == UIDialogDailyRewardItem.STATE_PENDING)!;
        Presents.Add((Time.Local.Date, today.Day));
        Note($"takes the present of day {today.Day}");
        Host.Hand.Click(today);
    }

    void Earn(int money, string what)
    {
        household.Earn(this, money);
        Note($"gets {money} from {what}");
    }

    // ---- what the player does ----

    /// <summary>Long enough for everything that the game does now and then.</summary>
    public void PlayOn()
    {
        Host.Enter();
        float usual = TheGame.AutoSaveInterval;
        TheGame.SetAutoSaveInterval(10);
        Settle(25);
        TheGame.SetAutoSaveInterval(usual);
    }

    /// <summary>Shelves are told apart by where they stand.</summary>
    public SortedSet<int> Purchases
    {
        get
        {
            Host.Enter();
            return PlacesOf(TheFloor.GetElements<Shelf>().Select(static s => s.Entity));
        }
    }

    static SortedSet<int> PlacesOf(IEnumerable<ElementEntity> things) =>
        [.. things.OfType<ShelfEntity>().Select(static s => (int)s.Position.X * 10 + (int)s.Position.Y)];

    /// <summary>Pays for a shelf and puts it on the first of these places that is free; tells where.</summary>
    public int Buy(IEnumerable<int> places)
    {
        Host.Enter();
        var record = TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!;
        // Rubbish may lie there today.
        int place = places.First(p => TheFloor.Map.IsFree(record, new(p / 10, p % 10)));
        Assert.True(TheFloor.TryConstructElement(record, new(place / 10, place % 10)));
        int money = CashManager.GetShown(Currency.MONEY);
        Assert.Null(Deals.Place(TheFloor.GetElements<Shelf>().Find(static s => s.IsPendingConstruction)!));
        UIMarketAdapter.ClearSelection();
        Assert.Contains(place, Purchases);
        boughtAt.Add((place, Host.Clock.RealNow));
        Earn(CashManager.GetShown(Currency.MONEY) - money, $"buying {place}");
        return place;
    }

    /// <summary>What somebody else's server keeps for a player.</summary>
    public GameState FetchCopy(string player)
    {
        byte[]? copy = Ask<byte[]?>(done => new SavegameWebService().GetSaveGame(player, (_, _, data) => done(data)));
        if (copy == null)
            return new([], 0);
        using var zip = new ZipArchive(new MemoryStream(copy));
        var market = new MemoryStream();
        zip.GetEntry("market1.dat")!.Open().CopyTo(market);
        return StateOf(SaveFormat.Read<MarketEntity>(market.ToArray()));
    }

    /// <summary>The answer, or nothing from a silent server.</summary>
    public T? Ask<T>(Action<Action<T>> ask)
    {
        Host.Enter();
        var answers = new List<T>();
        ask(answers.Add);
        Await(() => answers.Count > 0 || IsUnheard);
        return answers.SingleOrDefault();
    }

    bool IsUnheard => household.Server.Is == FickleServer.Mood.Silent && Host.Web.Pending <= household.Server.Waiting;

    public static string Purse => string.Join(' ', CashManager.GetInstance().GetValues().Where(static v => v.Value != 0));

    /// <summary>What the game there says.</summary>
    public T Look<T>(Func<T> what)
    {
        Open();
        var read = what();
        Quit();
        return read;
    }

    // ---- friends ----

    /// <summary>Large units of wood and ice.</summary>
    public (int Wood, int Ice) Goods
    {
        get
        {
            Host.Enter();
            return (CashManager.GetValue(Currency.WOOD) / UNIT, CashManager.GetValue(Currency.ICE) / UNIT);
        }
    }

    /// <summary>Unknown as long as the server doesn't tell.</summary>
    public PlayerEntity? Friend
    {
        get
        {
            Host.Enter();
            if (!ThePlayer.HasFriends)
                Ask<List<PlayerEntity>?>(static done => ThePlayer.LoadFriends(done));
            return ThePlayer.GetFriends(FriendshipTag.ACCEPTED).SingleOrDefault();
        }
    }

    /// <summary>Offers wood for ice, or ice for wood if the amounts are below 0.</summary>
    public void Offer(int wood, int ice)
    {
        if (Friend is not { } friend)
            return;
        Note($"offers {wood} wood for {ice} ice");
        if (wood > 0)
            TheInbox.Offer(friend, new(Currency.WOOD, wood * UNIT), new(Currency.ICE, ice * UNIT));
        else
            TheInbox.Offer(friend, new(Currency.ICE, -ice * UNIT), new(Currency.WOOD, -wood * UNIT));
    }

    public void Give()
    {
        Note("sends a present");
        Assert.True(Ask<bool>(done => ThePlayer.CreateGift(Friend!, (isSent, _) => done(isSent))));
        Settle();
    }

    public void EmptyPost()
    {
        Note("throws all letters away");
        Host.Enter();
        TheInbox.Empty();
        Settle();
    }

    public void FetchPost() => Ask<List<InboxEntity>?>(static done => TheInbox.DoUpdate(done));

    /// <summary>Questions that wait for an answer.</summary>
    public List<InboxEntity> OpenLetters
    {
        get
        {
            Host.Enter();
            return TheInbox.Items.FindAll(static i =>
                i is { ID: not null, Option: InboxOptionTag.PENDING, Tag: InboxTag.TRADE_REQUEST or InboxTag.GIFT_REQUEST }
            );
        }
    }

    public AnswerResult Answer(InboxEntity letter, bool isAccepted)
    {
        var result = Ask<AnswerResult>(done => TheInbox.Answer(letter, isAccepted, done));
        Note($"{(isAccepted ? "accepts" : "declines")} {letter.Data.SenderTradeCSV} for {letter.Data.RecipientTradeCSV}: {result}");
        return result;
    }

    /// <summary>Looks for new post and answers all of it.</summary>
    public void AnswerAll(bool isAccepted)
    {
        FetchPost();
        foreach (var letter in OpenLetters)
            Answer(letter, isAccepted);
        Settle();
    }
}
