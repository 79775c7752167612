using System.IO.Compression;
using Varoland;

namespace Journeys;

/// <summary>A game as it was saved: where its shelves stand, and the number that it has until somebody plays on.</summary>
sealed record GameState(SortedSet<int> Shelves, long Number);

/// <summary>Where somebody plays now and then: the game is kept in a folder between, and whatever comes up is read and answered.</summary>
sealed class Computer(string name, Household household, Uri? server = null) : IDisposable
{
    /// <summary>Friends trade large amounts, so that a few goods from presents don't count.</summary>
    public const int UNIT = 1000;

    /// <summary>Whoever never pauses has what they did saved before long.</summary>
    const double LONGEST_UNSAVED = 12;

    const double FRAME = 0.3;
    const string QUESTION = "Two games found";

    /// <summary>Longer than the game waits before it looks for another one at the server.</summary>
    const double PEACE = 4;

    const double PATIENCE = 8;

    /// <summary>What isn't urgent leaves some time to play after the last news.</summary>
    const double LONGEST_QUEUE = 45;

    Host? host;
    HomeServer? home;

    (int Wood, int Ice) noted;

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
    public bool IsAlone { get; private set; }

    /// <summary>Which server the game there has, if it isn't alone.</summary>
    public Uri? Server { get; private set; }

    /// <summary>Whether the player takes the game at the server when they are asked.</summary>
    public Func<bool> TakesOther { get; set; } = static () => true;

    public int Questions { get; private set; }

    /// <summary>What Anna has decided here to do without. On another computer she may go on with it all the same.</summary>
    public HashSet<string> GivenUp { get; } = [];

    /// <summary>The presents of the day that were taken here: their dates, and their places in the row.</summary>
    public List<(DateTime Date, int Day)> Presents { get; } = [];

    void Note(string what) => household.Notes.Add($"{name} {what}");

    // ---- on and off ----

    /// <summary>Up to the open curtain: what the game wants to say comes next.</summary>
    /// <param name="isAlone">Without the server, with the one that every game brings.</param>
    public void Open(bool isAlone = false)
    {
        IsAlone = isAlone;
        Server = isAlone ? null : server ?? household.Server.Address;
        home = isAlone ? new() : null;
        host = Game.Open(
            new()
            {
                DataFolder = Folder,
                Width = 960,
                Height = 540,
                Server = Server,
                Seed = 1,
            },
            home: home
        );
        var clock = host.Clock;
        seatedAt = 0;
        clock.LocalTime = () => (household.Calendar.Now + ClockError).LocalDateTime.AddSeconds(clock.RealNow - seatedAt);
        host.Frame();
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        Begin();
        isOpening = true;
        Await(static () => TheGame.Market is { IsLoaded: true });
        isOpening = false;
        new SceneObject("Witness", host.PersistentRoot).With(new Witness(Remember));
        HavePeace();
        Note($"on with {string.Join(' ', Purchases)}");
    }

    bool isOpening;

    static void HavePeace()
    {
        ThePeople.Controller.IsSpawnEnabled = false;
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
    }

    public void StartOver()
    {
        Note("starts over");
        Host.Enter();
        var before = TheGame.Market;
        Leave();
        TheGame.ResetGame(skipIntro: true);
        Await(() => TheGame.Market is { IsLoaded: true } market && market != before);
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        HavePeace();
        Host.SkipLessons();
        Settle();
        BeginAnew();
    }

    // ---- what was done in which game ----

    Memory Memory { get; } = household.Memory ?? new();
    Belongings? seen;
    long number;
    readonly List<string> deeds = [];
    readonly List<string> extras = [];

    /// <summary>The game that runs here as it was saved last.</summary>
    public Moment Now { get; private set; } = Moment.Beginning;

    /// <summary>The same as it was found here.</summary>
    public Moment AtStart { get; private set; } = Moment.Beginning;

    /// <summary>The market whose game gives way to another one. Until then it may still be saved.</summary>
    Market? left;

    /// <summary>The next game is one from before, or a new one.</summary>
    public void Leave() => left = TheGame.Market;

    /// <summary>Behind other windows the game may still ask about a copy that the server has lost since.</summary>
    public bool HasOldQuestion { get; set; }

    /// <summary>A later version of the game runs there.</summary>
    public bool IsUpdated { get; set; }

    /// <summary>A computer's clock may be wrong, for days.</summary>
    public TimeSpan ClockError { get; set; }

    double didAt;

    /// <summary>Something that Anna does now. It counts from the next save on.</summary>
    public void Did(string deed)
    {
        Note(deed);
        deeds.Add($"{deed} ({household.Notes.Count})");
        household.Done.Add(deeds[^1]);
        didAt = Host.Clock.RealNow;
    }

    /// <summary>All that was done in the game that runs here.</summary>
    public IEnumerable<string> Deeds => Now.Deeds.Concat(deeds);

    /// <summary>It is the game that was saved here last, whatever was noted aside since.</summary>
    void Begin()
    {
        seen = TheGame.SavedBelongings;
        AtStart = Now;
        hasServed = false;
        explained = Now == Moment.Beginning ? CashManager.GetValue(Currency.MONEY) : Now.Money;
        deeds.Clear();
        extras.Clear();
        number = TheGame.SaveNumber;
        Memory.Keep(number, seen, Now);
    }

    public void PlayForWeeks() => Host.SendManyCopies(Remember);

    void Remember()
    {
        // Without power nothing is saved any more.
        if (host!.Failure != null || ReferenceEquals(seen, TheGame.SavedBelongings))
            return;
        seen = TheGame.SavedBelongings;
        long before = number;
        number = TheGame.SaveNumber;
        bool isOther = left != null && left != TheGame.Market;
        if (isOther)
            left = null;
        if ((Memory.Find(number, seen) ?? (number == before ? null : Memory.Find(number))) is { } known)
        {
            Now = known;
            explained = known.Money;
        }
        else
        {
            int money = seen.m_Purse.Find(static q => q.Currency == Currency.MONEY)!.Amount;
            // The game collects what is still open when it ends.
            if (money != Now.Money)
                extras.Add($"money {money} {household.NewNumber()}");
            extras.AddRange(TheAchievables.GetAchievedTrophyTags().Select(static t => $"{t}"));
            if (isOther)
                Now = Moment.Beginning;
            Memory.Keep(
                number,
                seen,
                Now = new(Now.Deeds.Union(deeds), Now.Extras.Union(extras), TheGame.Market is { IsLoaded: true } ? Marks : Now.Marks, money)
            );
        }
        deeds.Clear();
        extras.Clear();
    }

    /// <summary>Another game than the one that was found here goes on from now on, as Anna wanted it.</summary>
    public void BeginAnew()
    {
        Host.Enter();
        TheGame.Save();
        Remember();
        AtStart = Now;
        left = null;
        explained = CashManager.GetValue(Currency.MONEY);
    }

    /// <summary>What lies in the purse if all that has come and gone since is known.</summary>
    int explained;

    /// <summary>All that this game ever had is there, and nothing besides.</summary>
    public void AssertSame()
    {
        Host.Enter();
        household.AssertThat(Marks == Now.Marks, $"{name} shows {Marks} in place of {Now.Marks}");
        int money = CashManager.GetValue(Currency.MONEY);
        // By a wrong clock she may have been away so shortly that the money for it comes without a word.
        if (ClockError != default && money - explained is > 0 and < AbsenceDuty.WORTH_MENTIONING)
            explained = money;
        household.AssertThat(money == explained || hasServed || household.HasStaff, $"{name} has {money} in place of {explained}");
    }

    /// <summary>Customers leave money, also later.</summary>
    bool hasServed;

    public void Serve()
    {
        Host.Enter();
        hasServed = true;
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            shelf.FillUp(null, false);
        int before = CashManager.GetValue(Currency.MONEY);
        ThePeople.Controller.IsSpawnEnabled = true;
        Settle(30);
        ThePeople.Controller.IsSpawnEnabled = false;
        int now = CashManager.GetValue(Currency.MONEY);
        extras.Add($"customers {household.NewNumber()}");
        explained = now;
        Note($"serves customers for {now - before}");
    }

    /// <summary>Another job for the one who works there.</summary>
    public void ChangeJob()
    {
        Host.Enter();
        household.HasStaff = true;
        var worker = ThePeople.Staff is [var first, ..] ? first : ThePeople.Controller.SpawnStaff(1)[0];
        Did("job");
        worker.JobConstraint = worker.JobConstraint == Intent.CLEAN_UP ? Intent.FILL_UP : Intent.CLEAN_UP;
        Host.Frame();
    }

    /// <summary>What can be seen of all deeds.</summary>
    public string Marks
    {
        get
        {
            Host.Enter();
            var jobs = ThePeople.Staff.Select(static s => s.JobConstraint);
            return string.Join(
                ", ",
                [TheGame.Market!.Name, ThePlayer.GetStoreID(), $"{TheAchievables.CurrentQuest?.Tag}", .. jobs, string.Join(' ', Purchases)]
            );
        }
    }

    /// <summary>Sees the very last save, too.</summary>
    sealed class Witness(Action watch) : Component
    {
        protected override void EachFrame() => watch();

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
        while (Host.Storage.IsBusy)
            Rest();
        Remember();
        household.AssertThat(deeds.Count == 0 || Host.Clock.RealNow - didAt < LONGEST_UNSAVED, $"Not saved: {string.Join(", ", deeds)}");
        Note("killed");
        household.GivenUp.UnionWith(deeds);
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
        AtStart = Now;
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
    }

    bool HasNews =>
        household.Server.Waiting > 0
        || TheDialogs.IsDialogShown()
        || TheDialogs.HasPendingDialogs
        || TheGame.Market is { Observer.SavedGames.IsWaiting: true };

    /// <summary>The same until something is so.</summary>
    public void Await(Func<bool> isSo)
    {
        for (var end = DateTime.UtcNow.AddSeconds(120); !isSo(); Live())
            Assert.True(
                DateTime.UtcNow < end,
                string.Join("\n", Host.Log.Lines.Where(static l => !l.Text.Contains("Auto save")).TakeLast(30))
            );
    }

    /// <summary>Tells whether something has happened that may not be over yet.</summary>
    bool Live()
    {
        // The game's time waits for server and disk, however busy this machine is.
        for (
            var end = DateTime.UtcNow.AddMinutes(2);
            Host.Web.Pending > household.Server.Waiting
                || Host.Storage.IsBusy
                || (household.Server.Waiting == 0 && !Host.State<ServerSearch.Course>().Asking.IsCompleted);
            household.AssertThat(DateTime.UtcNow < end, $"{Host.Web.Pending} requests of {name} have no answer")
        )
            Rest();
        Host.Frame(FRAME);
        if (Host.Clock.RealNow - seatedAt > household.NetworkAfter)
            (household.Server.Is, household.NetworkAfter) = (FickleServer.Mood.Honest, null);
        LosePatience();
        Remember();
        return Read() || SceneLoader.GetInstance().IsActive || TheGame.Market is not { IsLoaded: true };
    }

    /// <summary>Games give up a silent server after some seconds of the real world, which are too long for a test.</summary>
    void LosePatience()
    {
        if (household.Server.Waiting == 0)
            heardAt = Host.Clock.RealNow;
        else if (Host.Clock.RealNow - heardAt > PATIENCE)
        {
            // Some may have begun to wait only now.
            for (; household.Server.Waiting > 0; Rest())
                household.Server.HangUp();
        }
    }

    double heardAt;

    void Rest()
    {
        Thread.Sleep(1);
        Host.Frame(0.0001);
        Remember();
    }

    bool Read()
    {
        if (SceneLoader.GetInstance().IsActive)
            return true;
        if (!TheDialogs.IsDialogShown())
            return CloseMenu();
        // What comes up by itself takes no press at once.
        Host.Hand.Wait(0.5);
        if (!TheDialogs.IsDialogShown() || SceneLoader.GetInstance().IsActive)
            return true;
        int money = CashManager.GetShown(Currency.MONEY);
        if (Host.Hand.Sees(QUESTION))
            Choose();
        else if (TheUI!.Find<UIDialogWhoPlays>() is { IsActive: true } who)
        {
            Note("is asked who plays");
            GoOnHere(who);
        }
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

    /// <summary>
    /// She wants the game that she left here, unless that was a moment ago. One in which nothing was built has no card, and waits for
    /// somebody new.
    /// </summary>
    void GoOnHere(UIDialogWhoPlays who)
    {
        var mine = CloudSaveManager.GetInstance().DescribeCurrent()?.Facts;
        var cards = who.AllBelow<GameCard>();
        if (mine == null && isOpening)
            Host.Hand.Click("Somebody new");
        else
            Host.Hand.Click((cards.Find(IsMine) ?? cards[0]).Object.Find("GameButton")!);

        bool IsMine(GameCard card) =>
            mine != null && card.AllBelow<Text>().Select(static t => t.Value).Intersect([mine.Market, $"{mine.Money:N0}"]).Count() == 2;
    }

    /// <summary>It opens with the quest of the day.</summary>
    bool CloseMenu()
    {
        if (TheUI?.Find<UIMainMenu>() is not { IsActive: true })
            return false;
        Host.Hand.Press(Key.Escape);
        return true;
    }

    void Choose()
    {
        Questions++;
        TheGame.Save();
        Remember();
        var (mine, other) = (Now, household.MomentAtServer);
        household.AssertThat(mine.MayMiss(other) || HasOldQuestion, $"{name} is asked though it has all");
        household.AssertThat(other.MayMiss(mine), $"{name} is asked though nothing was done here");
        bool takesOther = TakesOther();
        HasOldQuestion = false;
        Note($"is asked and {(takesOther ? "takes the other game" : "keeps this one")}");
        household.GiveUp(takesOther ? mine : other, takesOther ? other : mine);
        GivenUp.UnionWith((takesOther ? mine : other).Deeds);
        Host.Hand.Click(takesOther ? "FirstButton" : "SecondButton");
    }

    void Take(UIDialogDailyReward days)
    {
        var today = days.AllBelow<UIDialogDailyRewardItem>().Find(static d => d.State == UIDialogDailyRewardItem.STATE_PENDING)!;
        Presents.Add((Time.Local.Date, today.Day));
        extras.Add($"present {household.NewNumber()}");
        Note($"takes the present of day {today.Day}");
        Host.Hand.Click(today);
    }

    void Earn(int money, string what)
    {
        extras.Add($"{what} {household.NewNumber()}");
        explained += money;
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

    public bool CanBuy
    {
        get
        {
            Host.Enter();
            return CashManager.GetShown(Currency.MONEY) >= 100;
        }
    }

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
        extras.Add($"offer {household.NewNumber()}");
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

    /// <summary>As the list of friends lets her, which is once a day.</summary>
    public void GiveIfPossible()
    {
        if (Friend is not { } friend || !TheInbox.GetGiftableFriends().Contains(friend))
            return;
        Note("sends a present");
        extras.Add($"gift {household.NewNumber()}");
        TheInbox.AddGiftedPlayer(friend);
        if (Ask<bool>(done => ThePlayer.CreateGift(friend, (isSent, _) => done(isSent))))
            return;
        Note("hears that it didn't arrive");
        TheInbox.RemoveGiftedPlayer(friend);
    }

    /// <summary>Ends the friendship, or begins it again.</summary>
    public void Quarrel(string other)
    {
        if (Friend is { } friend)
        {
            Note("ends the friendship");
            Ask<bool>(done => ThePlayer.RemoveFriend(friend, done));
            return;
        }
        Note("asks for friendship");
        if (Ask<List<PlayerEntity>?>(done => ThePlayer.SearchPlayers(other, done)) is [var found, ..])
            Ask<bool>(done => ThePlayer.AddFriend(found, false, (isSent, _) => done(isSent)));
    }

    public void Challenge()
    {
        if (Friend is not { } friend || !TheInbox.GetQuizMatchableFriends().Contains(friend))
            return;
        Note("sends a quiz");
        var quizzes = QuizManager.GetInstance();
        if (Ask<QuizEntity?>(done => quizzes.LoadMultiplayer(friend, done)) != null)
            Ask<bool>(done => quizzes.PublishMultiplayerResults(0, done));
    }

    /// <summary>Becomes a friend of whoever asks, and has no time for quizzes.</summary>
    public void AnswerFriends()
    {
        FetchPost();
        foreach (var letter in TheInbox.Items.FindAll(static i => i is { ID: not null, Option: InboxOptionTag.PENDING }))
        {
            if (letter is { Tag: InboxTag.FRIEND_REQUEST, Player: { } player })
            {
                Note("says yes to a friend");
                if (Ask<bool>(done => ThePlayer.UpdateFriend(player, FriendshipTag.ACCEPTED, (isSent, _) => done(isSent))))
                    TheInbox.UpdateInboxItem(letter, InboxOptionTag.ACCEPTED);
            }
            else if (letter.Tag == InboxTag.QUIZ_REQUEST)
            {
                Note("has no time for a quiz");
                var answers = new List<bool>();
                QuizDuty.DeclineChallenge(letter, () => answers.Add(true));
                Await(() => answers.Count > 0 || IsUnheard);
                household.AssertThat(
                    letter.Option == InboxOptionTag.DECLINED || household.Server.Is != FickleServer.Mood.Honest,
                    "A quiz can't be declined"
                );
            }
        }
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

    public AnswerResult? Answer(InboxEntity letter, bool isAccepted)
    {
        extras.Add($"answer {household.NewNumber()}");
        var result = Ask<AnswerResult?>(done => TheInbox.Answer(letter, isAccepted, answer => done(answer)));
        Note($"{(isAccepted ? "accepts" : "declines")} {letter.Data.SenderTradeCSV} for {letter.Data.RecipientTradeCSV}: {result}");
        if (isAccepted && result == AnswerResult.Done && letter.Tag == InboxTag.GIFT_REQUEST)
            household.Unwrapped.Add(letter.Data.TradeId!);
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
