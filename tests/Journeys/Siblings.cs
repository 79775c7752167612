using System.Net;
using System.Text.RegularExpressions;
using Varoland;

namespace Journeys;

/// <summary>
/// Jo, Kim and Lea share a laptop, and some families another one. They know of it what they see, and do what somebody does who sits down and
/// finds another one's market: they look wherever the game shows a way. Whatever has happened, that must lead to their own, with its latest
/// evening, and nobody is asked which of two games goes on.
/// </summary>
sealed class Siblings : IDisposable
{
    const int EVENINGS = 14;
    const int CLUBS = 2;
    const int LAPTOPS = 2;

    static readonly string[] Persons = ["Jo", "Kim", "Lea"];

    /// <summary>A market as whoever plays it remembers it.</summary>
    sealed class OwnMarket(string person, int number)
    {
        public string Person => person;

        /// <summary>Somebody may have two, and finds the right one by its name.</summary>
        public string Name => $"{person}'s {number}";

        /// <summary>Nobody has as much ice as somebody else.</summary>
        public int Ice => number;

        /// <summary>As much wood tells how often it was played.</summary>
        public int Wood { get; set; }

        /// <summary>On which laptop its player is signed in where.</summary>
        public HashSet<(int Laptop, int Club)> Accounts { get; } = [];

        /// <summary>Where there is an account for it, which nobody opens twice.</summary>
        public HashSet<int> Clubs { get; } = [];

        public void Join(int laptop, int club)
        {
            Accounts.Add((laptop, club));
            Clubs.Add(club);
        }

        /// <summary>Where it was played last. From elsewhere there is only a way to it if that was at a club, in an account.</summary>
        public (int Laptop, int? Club) Latest { get; set; }

        /// <summary>It went with its account when that was left there, and only earlier evenings may be found elsewhere.</summary>
        public int? LeftAt { get; set; }
    }

    /// <summary>The disk is full, or the power goes, so many frames after one game has begun to make way for another.</summary>
    sealed record Trouble(bool IsDiskFull, int Frames);

    sealed class PowerCutException : Exception;

    readonly Folders folders = new();
    readonly FickleServer[] clubs = [.. Enumerable.Range(0, CLUBS).Select(static _ => FickleServer.Start().Result)];
    readonly HomeServer[] homes = [.. Enumerable.Range(0, LAPTOPS).Select(static _ => new HomeServer())];
    readonly string[] disks;
    int laptop;
    readonly List<OwnMarket> markets = [];
    readonly List<string> notes = [];
    Host? host;

    /// <summary>What somebody plays now.</summary>
    OwnMarket? mine;
    Trouble? trouble;
    int begun;

    Siblings()
    {
        disks = [.. homes.Select(_ => folders.New())];
        Array.ForEach(clubs, static c => c.HasProducts = false);
    }

    Host Host => host!;

    /// <summary>Which of the clubs the game is at, or home.</summary>
    int? Place => Endpoints.Server is { } server ? Array.FindIndex(clubs, c => c.Address.Port == server.Port) : null;

    public void Dispose()
    {
        host?.Dispose();
        Array.ForEach(homes, static h => h.Dispose());
        foreach (var club in clubs)
            club.DisposeAsync().AsTask().Wait();
        folders.Dispose();
    }

    public static string? Play(List<Act<Siblings>> plan)
    {
        using var siblings = new Siblings();
        try
        {
            foreach (var act in plan)
                siblings.Do(act);
            siblings.End();
            return null;
        }
        catch (Exception e)
        {
            return $"{e.Message}\n{string.Join('\n', siblings.notes)}\n{e.StackTrace}";
        }
    }

    // ---- the plan ----

    public static List<Act<Siblings>> Plan(int seed)
    {
        var random = new Random(seed + HostOptions.Luck);
        var plan = new List<Act<Siblings>>();
        int persons = random.Next(2, Persons.Length + 1),
            laptops = random.Next(1, LAPTOPS + 1);
        for (int evening = 1; evening <= EVENINGS; evening++)
        {
            string person = Persons[random.Next(persons)];
            int? club = random.Next(2) == 0 ? random.Next(CLUBS) : null;
            bool isUsual = random.Next(3) == 0;
            int laptop = random.Next(laptops);
            Add($"{person} sits down at laptop {laptop} {(isUsual ? "as usual" : At(club))}", s =>
                s.Sit(person, laptop, isUsual ? null : club, isUsual)
            );
            int way = random.Next(CLUBS);
            if (laptops > 1 && random.Next(4) > 0)
                Add($"Takes the market along {At(way)}", s => s.TakeAlong(way));
            for (int deeds = random.Next(1, 4); deeds > 0; deeds--)
                Do();
        }
        return plan;

        void Add(string words, Action<Siblings> act) => plan.Add(new(words, act));

        void Do()
        {
            int frames = random.Next(150);
            switch (random.Next(14))
            {
                case 0:
                    Add("Opens an account", static s => s.OpenAccount());
                    break;
                case 1:
                    Add("Signs out", static s => s.SignOut());
                    break;
                case 2:
                    Add("Starts all over", static s => s.StartOver());
                    break;
                case 3:
                    Add("Begins another market", static s => s.BeginAnother());
                    break;
                case 4:
                    Add("Goes home or back to the club", static s => s.ChangePlace());
                    break;
                case 5:
                    Add($"The power goes {frames} frames after the next change", s => s.trouble = new(false, frames));
                    break;
                case 6:
                    Add($"The disk is full for {frames} frames at the next change", s => s.trouble = new(true, frames));
                    break;
                case 7:
                    // After as long as that another laptop may ask which game goes on, although it holds nothing new.
                    if (laptops == 1)
                        Add("Plays for many weeks", static s => s.PlayForWeeks());
                    break;
                default:
                    Add("Plays", static s => s.PlayOn());
                    break;
            }
        }
    }

    static string At(int? place) => place is { } club ? $"at club {club}" : "at home";

    void Do(Act<Siblings> act)
    {
        try
        {
            act.Do(this);
        }
        catch (PowerCutException)
        {
            Note("The power goes");
            Close();
            mine = null;
        }
    }

    /// <summary>Everybody looks for all that is theirs.</summary>
    void End()
    {
        trouble = null;
        foreach (var market in markets.Concat(markets).ToList())
        {
            Open(null, market.Latest.Laptop);
            LookFor(market);
        }
    }

    // ---- what they do ----

    void Sit(string person, int at, int? club, bool isUsual)
    {
        var market = markets.FindLast(m => m.Person == person);
        if (market != null && market.Latest.Laptop != at)
            if (market.Latest.Club is { } way)
                market.LeftAt = way;
            else
                at = market.Latest.Laptop;
        Open(club, at, isUsual);
        if (market != null)
            LookFor(market);
        else
            Begin(person);
    }

    void PlayOn()
    {
        if (mine == null)
            return;
        mine.Wood++;
        CashManager.DoTransaction(Currency.WOOD, 1, false);
        Note("plays");
        Save(mine);
    }

    void PlayForWeeks()
    {
        if (mine == null || Place == null || !ThePlayer.IsSignedIn)
            return;
        Note("plays for many weeks");
        Host.SendManyCopies();
        PlayOn();
    }

    void BeginAnother()
    {
        if (mine != null)
            Begin(mine.Person);
    }

    /// <summary>In a market that nobody has played yet, wherever the game offers one.</summary>
    void Begin(string person)
    {
        mine = null;
        for (int tries = 0; Found.Ice != 0; tries++)
        {
            AssertThat(tries < 5, $"{person} can't begin");
            if (Place == null)
                Change("SignIn", () => Choose(null));
            else if (ThePlayer.IsSignedIn)
                SignOthersOut();
            else
                Enter(null, isOwn: false);
        }
        mine = new(person, ++begun);
        markets.Add(mine);
        CashManager.DoTransaction(Currency.ICE, mine.Ice, false);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        TheGame.Market!.Name = mine.Name;
        ThePlayer.SetPlayerName(person);
        ThePlayer.SetPlayerAvatarId(1);
        Note("begins");
        SayWhoTheyAre();
        if (Place is { } club && ThePlayer.IsSignedIn)
            mine.Join(laptop, club);
        Save(mine);
    }

    /// <summary>At home and in a new account the game asks for a name.</summary>
    void SayWhoTheyAre()
    {
        if (ThePlayer.IsPlayerCreated || Place != null && !ThePlayer.HasAccount)
            return;
        ThePlayer.CreatePlayer();
        Host.Hear(static () => ThePlayer.IsPlayerCreated);
    }

    void OpenAccount()
    {
        if (mine == null || Place is not { } club || ThePlayer.IsSignedIn)
            return;
        Enter(mine.Clubs.Contains(club) ? mine : null);
        AssertThat(IsThere(mine), "The market hasn't come along");
        SayWhoTheyAre();
        if (ThePlayer.IsSignedIn)
            mine.Join(laptop, club);
    }

    /// <summary>An account is the only way from one laptop to the other.</summary>
    void TakeAlong(int club)
    {
        if (mine is not { } market)
            return;
        if (Place == null)
        {
            Open(club, laptop);
            LookFor(market);
        }
        OpenAccount();
        PlayOn();
    }

    void SignOut()
    {
        if (mine == null || Place == null || !ThePlayer.IsSignedIn)
            return;
        SignOthersOut();
        mine = null;
    }

    /// <summary>Whoever's account it is finds their market there when they sign in again.</summary>
    void SignOthersOut()
    {
        var left = markets.Find(static m => m.Ice == Found.Ice);
        int club = Place!.Value;
        int? before = left?.LeftAt;
        Note("signs out");
        Host.Browse("");
        // Should the power go, they may have signed out already.
        left?.Accounts.Remove((laptop, club));
        if (left?.Latest.Laptop == laptop)
            left.LeftAt = club;
        Change("SignOut", () =>
        {
            Host.Hand.Wait(0.6);
            Host.Hand.Click("YesButton");
        });
        if (left == null || !ThePlayer.IsSignedIn || Found.Ice != left.Ice)
            return;
        left.Accounts.Add((laptop, club));
        left.LeftAt = before;
    }

    void StartOver()
    {
        if (mine == null)
            return;
        Note("starts all over");
        markets.Remove(mine);
        string person = mine.Person;
        mine = null;
        TheGame.ResetGame(skipIntro: false);
        Host.Hand.Until(static () => Scenes.Current == Varoland.Scene.LOADER, 10, "a new beginning");
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        Settle();
        Begin(person);
    }

    /// <summary>As the account's page offers it.</summary>
    void ChangePlace()
    {
        if (mine == null || !ServerSearch.CanChange)
            return;
        Note(Place == null ? "goes to the others" : "goes home");
        Change(Place == null ? "Play together" : "Play alone");
        LookFor(mine);
    }

    // ---- how they find what is theirs ----

    /// <summary>First where they are, then at home, then at each club.</summary>
    void LookFor(OwnMarket market)
    {
        mine = market;
        // A disk without room may have kept the game from coming the first time.
        for (int round = 1; round <= 2; round++)
            foreach (int? there in new[] { Place, null, 0, 1 })
            {
                if (there != Place)
                    Open(there, laptop);
                if (IsThere(market))
                    return;
                if (Place == null)
                    Change("SignIn", () => Choose(market));
                else
                {
                    if (ThePlayer.IsSignedIn)
                        SignOthersOut();
                    // Without room on the disk they may still be there.
                    if (!ThePlayer.IsSignedIn && !IsThere(market))
                        Enter(market);
                }
                if (IsThere(market))
                    return;
            }
        AssertThat(false, $"{market.Name} can't be found");
    }

    static (int Ice, int Wood) Found => (CashManager.GetValue(Currency.ICE), CashManager.GetValue(Currency.WOOD));

    bool IsThere(OwnMarket market)
    {
        if (Found.Ice != market.Ice)
            return false;
        bool isLatest = Found.Wood == market.Wood;
        AssertThat(
            isLatest || market.LeftAt is { } left && (left != Place || !ThePlayer.IsSignedIn),
            $"{market.Name} has {Found.Wood} wood in place of {market.Wood}"
        );
        if (!isLatest)
            return false;
        market.LeftAt = null;
        // From there it may go with its account again.
        if (market.Latest.Laptop != laptop)
            market.Latest = (laptop, ThePlayer.IsSignedIn ? Place : null);
        AssertThat(TheGame.Market!.Name == market.Name, $"{market.Name} is called {TheGame.Market.Name}");
        AssertThat(ThePlayer.GetPlayerName() == market.Person, $"The player of {market.Name} is called {ThePlayer.GetPlayerName()}");
        if (Place is { } club && market.Accounts.Contains((laptop, club)))
            AssertThat(ThePlayer.IsSignedIn, $"{market.Name} must sign in once more");
        return true;
    }

    /// <summary>Says in the browser who they are, or that nobody is there yet.</summary>
    /// <param name="isOwn">What is played here belongs to whoever opens the account.</param>
    void Enter(OwnMarket? market, bool isOwn = true)
    {
        Note(market == null ? "opens an account" : $"signs in as {market.Name}");
        bool hasSeen = false,
            isListed = false;
        Host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new WebCaller();
                string text = await browser.GetStringAsync(page);
                // When the power went, they may just have opened one.
                var link = market == null && isOwn && mine != null ? Find(mine) : Match.Empty;
                if (!link.Success)
                    link = Find(market);
                isListed = link.Success;
                if (isListed)
                    await browser.GetStringAsync(new Uri(page, WebUtility.HtmlDecode(link.Groups[1].Value)));
                hasSeen = true;

                Match Find(OwnMarket? whose) =>
                    Regex.Match(
                        text,
                        $"href=\"([^\"]+)\"><img[^>]+>{(whose == null ? "Somebody new" : $"{whose.Person}<small>{WebUtility.HtmlEncode(whose.Name)}")}<"
                    );
            });
            return true;
        };
        Change("SignIn", () =>
        {
            Host.Hear(() => hasSeen);
            if (!isListed)
                ThePlayer.LeaveBrowser();
            else if (market == null)
                Introduce(isOwn);
        });
        if (isListed && market != null && IsThere(market) && ThePlayer.IsSignedIn)
            market.Accounts.Add((laptop, Place!.Value));
    }

    /// <summary>An account is new.</summary>
    void Introduce(bool isOwn)
    {
        Host.Hear(() =>
            Host.Hand.Sees("Whose market is this?")
            || TheUI?.Find<UIDialogProfile>() is { IsActive: true }
            || Scenes.Current == Varoland.Scene.LOADER
            || ThePlayer.IsSignedIn
        );
        Host.Hand.Wait(1);
        if (Host.Hand.Sees("Whose market is this?"))
            Host.Hand.Click(isOwn ? "YesButton" : "NoButton");
    }

    void Choose(OwnMarket? market)
    {
        Host.Hear(static () => TheUI?.Find<UIDialogWhoPlays>() is { IsActive: true });
        Host.Hand.Wait(1);
        bool isListed = market != null && Host.FindAll<Text>().Exists(t => t.Plain == market.Name);
        Note($"says that {(isListed ? market!.Name : "somebody new")} plays");
        Host.Hand.Click(isListed ? market!.Name : "Somebody new");
    }

    /// <summary>One game may make way for another now.</summary>
    /// <param name="answer">What they say when the game asks.</param>
    void Change(string button, Action? answer = null)
    {
        UISocialMenuTabAccount.Show();
        Host.Hand.Wait(0.6);
        Host.CloseDialogs();
        Suffer(() =>
        {
            Host.Hand.Click(button);
            answer?.Invoke();
        });
        Settle();
    }

    /// <summary>Whatever was to go wrong does so now.</summary>
    void Suffer(Action change)
    {
        var now = trouble;
        trouble = null;
        if (now is { IsDiskFull: true })
            FillDisk(now.Frames);
        change();
        for (int frames = now?.Frames ?? 0; frames > 0; frames--)
        {
            Thread.Sleep(1);
            Host.Frame();
        }
        if (now is { IsDiskFull: true })
            MakeRoom();
        else if (now != null)
        {
            // The club has the latest evening, or it could be found here only. Without power nothing more is sent.
            CloudSaveManager.GetInstance().SendLast();
            Host.Fail(new("The power is off"));
            throw new PowerCutException();
        }
    }

    // ---- a full disk ----

    /// <summary>What the game writes to first. Something else lies there, as if nothing more could be written.</summary>
    readonly List<string> full = [];

    /// <summary>Often there is still room for some files, but not for others.</summary>
    void FillDisk(int luck)
    {
        string[] files =
        [
            Path.Combine(disks[laptop], Preferences.FILE_NAME),
            CloudSaveManager.GetInstance().GetBackupPath(RestingGames.Current),
        ];
        full.AddRange(luck % 3 == 2 ? files : [files[luck % 3]]);
        Note($"The disk has no room for {string.Join(" and ", full.Select(Path.GetFileName))}");
        Host.Hear(() => !Host.Storage.IsBusy);
        full.ForEach(static path => Directory.CreateDirectory(Path.Combine(path + ".new", "full")));
    }

    void MakeRoom()
    {
        Note("The disk has room again");
        full.ForEach(static path => Directory.Delete(path + ".new", recursive: true));
        full.Clear();
    }

    // ---- the laptop ----

    /// <param name="isUsual">Without an address it goes on where somebody is signed in.</param>
    void Open(int? club, int at, bool isUsual = false)
    {
        Close();
        laptop = at;
        host = Game.Open(
            new()
            {
                Seed = 3,
                Width = 960,
                Height = 540,
                DataFolder = disks[at],
                Server = club is { } there ? clubs[there].Address : null,
            },
            home: homes[at],
            goesOn: isUsual
        );
        Host.Frame();
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        Settle();
        Note($"is there at laptop {at} {At(Place)}");
    }

    void Close()
    {
        var log = host?.Log;
        host?.Dispose();
        host = null;
        AssertThat(log == null || !log.Errors.Any(), string.Join('\n', log?.Errors ?? []));
    }

    void Save(OwnMarket market)
    {
        Host.AwaitSave();
        market.Latest = (laptop, ThePlayer.IsSignedIn ? Place : null);
    }

    /// <summary>Long enough for all that the game asks the server, and for its questions.</summary>
    void Settle()
    {
        const float frame = 0.3f;
        const float peace = 8;
        bool hasLearnt = false;
        for (float quiet = 0; quiet < peace; quiet += frame)
        {
            Await(() => IsAsked || IsToldOfDisk || IsOpen && !ThePlayer.IsInBrowser && Host.Web.Pending == 0);
            if (IsAsked || IsToldOfDisk)
            {
                if (IsAsked)
                    Suffer(() => Choose(mine));
                else
                    Host.Hand.Click("NoButton");
                Host.Hand.Wait(0.5);
                quiet = 0;
                continue;
            }
            if (!hasLearnt)
                Host.SkipLessons();
            hasLearnt = true;
            Host.Frame(frame);
            AssertThat(!Host.Hand.Sees("Two games found"), "There is a question");
            if (TheDialogs.IsDialogShown())
                Host.CloseDialogs();
        }
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        ThePeople.Controller.IsSpawnEnabled = false;
    }

    /// <summary>The game's time flies, but waits for servers and the disk.</summary>
    void Await(Func<bool> isSo)
    {
        for (
            var end = DateTime.UtcNow.AddMinutes(2);
            !isSo();
            Host.Frame(Host.Web.Pending > 0 || Host.Storage.IsBusy || ThePlayer.IsInBrowser ? 0.0001 : 0.1)
        )
        {
            AssertThat(DateTime.UtcNow < end, "Nothing happens any more");
            Thread.Sleep(1);
        }
    }

    static bool IsAsked => TheUI?.Find<UIDialogWhoPlays>() is { IsActive: true };
    bool IsToldOfDisk => !IsOpen && Host.Hand.Sees("Saving doesn’t work right now");
    static bool IsOpen => TheGame.Market is { IsLoaded: true } && !SceneLoader.GetInstance().IsActive;

    void Note(string what) => notes.Add($"{(host == null ? "" : $"{Found} ")}{what}");

    void AssertThat(bool isSo, string what)
    {
        if (!isSo)
            Note(what);
        Assert.True(isSo, what);
    }
}
