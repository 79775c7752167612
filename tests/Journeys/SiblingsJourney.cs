using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;
using Varoland;

namespace Journeys;

/// <summary>
/// Jo and Kim share a computer. They play at home and at two servers where their friends are, with games that they find there or begin. They sign
/// in and out, make way for each other and begin all over, drawn by lot. Now and then the power goes, also while one game makes way for another.
/// Whoever comes to a server with the game that was left there is known, with any other they are not, and nobody is asked which one to keep.
/// SIBLINGS=100 plays more of it.
/// </summary>
public sealed class SiblingsJourney : IDisposable
{
    const int EVENINGS = 14;
    const int CLUBS = 2;
    const string NEW = "new";

    readonly Folders folders = new();
    readonly HomeServer home = new();
    readonly List<string> diary = [];
    readonly string folder;
    Random random = null!;
    Host host = null!;

    /// <summary>Which of the clubs they are at, or neither.</summary>
    int? club;
    bool isCut;
    int begun;

    /// <summary>What is so, and what was so if the power went before one game had made way for another.</summary>
    State state = new();
    State? earlier;

    public SiblingsJourney() => folder = folders.New();

    public void Dispose()
    {
        host.End();
        home.Dispose();
        folders.Dispose();
    }

    /// <summary>A game as this computer knows it, by the number that is its ice.</summary>
    /// <param name="Wood">Tells how often it was played.</param>
    /// <param name="IsHere">It is played, or waits for its player. Else only servers have it.</param>
    /// <param name="Before">The game that comes back when this one's account goes.</param>
    sealed record Known(int Wood = 0, bool IsHere = true, int? Before = null)
    {
        /// <summary>Who its player is at home, and at each club where they are signed in.</summary>
        public string? AtHome { get; init; }
        public string? AtFirst { get; init; }
        public string? AtSecond { get; init; }

        public string? At(int? club) =>
            club == null ? AtHome
            : club == 0 ? AtFirst
            : AtSecond;

        public Known With(int? club, string? account) =>
            club == null ? this with { AtHome = account }
            : club == 0 ? this with { AtFirst = account }
            : this with { AtSecond = account };
    }

    sealed record State
    {
        /// <summary>The game that is played, or none if it has just begun.</summary>
        public int? Now { get; set; }
        public Dictionary<int, Known> Games { get; init; } = [];

        /// <summary>What each club has of which game, by their accounts.</summary>
        public Dictionary<(int Club, string Account), (int Game, int Wood)> Accounts { get; init; } = [];

        public State Copy() =>
            new()
            {
                Now = Now,
                Games = new(Games),
                Accounts = new(Accounts),
            };

        /// <summary>The one that would have followed it follows in its place.</summary>
        public void LeaveOut(int game)
        {
            foreach (var (other, known) in Games.Where(g => g.Value.Before == game).ToList())
                Games[other] = known with { Before = Games[game].Before };
        }
    }

    int Now => state.Now!.Value;
    Known Game
    {
        get => state.Games[Now];
        set => state.Games[Now] = value;
    }

    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.Parse(System.Environment.GetEnvironmentVariable("SIBLINGS") ?? "2", CultureInfo.InvariantCulture))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public async Task EachGameHasItsPlayer(int seed)
    {
        await using var first = await Backend.GameServer.Start();
        await using var second = await Backend.GameServer.Start();
        random = new(seed + HostOptions.Luck);
        for (int evening = 1; evening <= EVENINGS; evening++)
        {
            if (!isCut)
                club = evening > 1 && random.Next(2) == 0 ? random.Next(CLUBS) : null;
            isCut = false;
            Open(
                club switch
                {
                    0 => first.Address,
                    1 => second.Address,
                    _ => null,
                }
            );
            for (int deeds = random.Next(1, 4); deeds > 0 && !isCut; deeds--)
                switch (random.Next(8))
                {
                    case 0:
                        StartOver();
                        break;
                    case 1 or 2 when club == null:
                        GiveWay();
                        break;
                    case < 4 when club is { } there:
                        if (Game.At(there) is { } account)
                            SignOut(there, account);
                        else
                            SignIn(there);
                        break;
                    default:
                        // Whoever signs out at one club may find an earlier evening at the other. To play on from there makes two games of one.
                        if (!state.Accounts.Values.Any(a => a.Game == Now && a.Wood > Game.Wood))
                            Play();
                        break;
                }
            host.End();
        }
    }

    // ---- what they do ----

    void Open(Uri? server)
    {
        Note(club == null ? "is taken home" : $"is taken to club {club}");
        host = Varoland.Game.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
                DataFolder = folder,
                Server = server,
            },
            home: club == null ? home : null
        );
        host.Frame();
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        Arrive();
    }

    void Play()
    {
        CashManager.DoTransaction(Currency.WOOD, 1, false);
        Game = Game with { Wood = Game.Wood + 1 };
        Note("is played");
        // Game time flies here, and the disk may still be busy with what was before.
        for (int save = 1; save <= 2; save++)
        {
            host.Hand.Wait(2);
            host.Hear(() => !host.Storage.IsBusy);
        }
        Check();
    }

    /// <summary>At home they choose who plays.</summary>
    void GiveWay()
    {
        var others = state.Games.Where(g => g.Key != Now && g.Value.AtHome != null).Select(static g => (int?)g.Key).Append(null).ToList();
        int? next = others[random.Next(others.Count)];
        Note($"makes way for {next}");
        Press("SignIn", next is { } game ? state.Games[game].AtHome! : NEW);
        AwaitAnotherGame(() => state.Now = next);
    }

    void SignIn(int there)
    {
        var accounts = state.Accounts.Where(a => a.Key.Club == there).Select(static a => a.Key.Account).ToList();
        if (!state.Accounts.Any(a => a.Key.Club == there && a.Value.Game == Now))
            accounts.Add(NEW);
        string account = accounts[random.Next(accounts.Count)];
        var (game, wood) = account == NEW ? (Now, 0) : state.Accounts[(there, account)];
        Note($"meets the account of {(account == NEW ? "somebody new" : game)}");
        Press("SignIn", account);
        if (game != Now || wood > Game.Wood)
        {
            AwaitAnotherGame(() =>
            {
                var known = state.Games.GetValueOrDefault(game) ?? new(IsHere: false);
                if (game != Now)
                {
                    state.Games[game] = known;
                    state.LeaveOut(game);
                    known = known with { Before = Now };
                }
                state.Games[game] = (known with { Wood = known.IsHere ? Math.Max(known.Wood, wood) : wood, IsHere = true }).With(
                    there,
                    account
                );
                state.Now = game;
            });
            return;
        }
        if (account == NEW)
        {
            host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
            host.Hand.Wait(1);
            host.Hand.Click("OkButton");
        }
        Hear(static () => ThePlayer.IsSignedIn, "the account");
        Game = Game.With(there, ThePlayer.GetPlayerSubId());
        Settle();
    }

    void SignOut(int there, string account)
    {
        Note("leaves its account");
        Press("SignOut", "");
        AwaitAnotherGame(() =>
        {
            int game = Now;
            state.LeaveOut(game);
            state.Now = Game.Before is { } before && state.Games[before].IsHere ? before : null;
            // At home somebody may go on with it.
            state.Games[game] = (state.Games[game] with { IsHere = state.Games[game].AtHome != null, Before = null }).With(there, null);
        });
    }

    void StartOver()
    {
        Note("gives way to a new one");
        var before = TheGame.Market;
        // Else the club would have an earlier evening.
        bool isSent = club == null || !ThePlayer.IsSignedIn;
        if (!isSent)
            TheGame.Save(_ => CloudSaveManager.GetInstance().CommitSaveGame(listener: _ => isSent = true));
        Hear(() => isSent, "the latest copy sent");
        TheGame.ResetGame(skipIntro: true);
        host.Hand.Until(() => TheGame.Market is { } market && market != before, 30, "another market");
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        state.LeaveOut(Now);
        next = Game.Before;
        state.Games.Remove(Now);
        state.Now = null;
        Arrive();
    }

    /// <summary>What waits behind a game waits behind the one that begins in its place.</summary>
    int? next;

    // ---- what comes of it ----

    string Diary => string.Join('\n', diary);

    void Note(string what) => diary.Add($"{state.Now} {what}");

    void Hear(Func<bool> isSo, string what)
    {
        for (var end = DateTime.UtcNow.AddSeconds(40); !isSo(); host.Frame(0.01))
        {
            Assert.True(DateTime.UtcNow < end, $"Nobody ever sees {what}\n{Diary}");
            Thread.Sleep(2);
        }
    }

    void Press(string button, string account)
    {
        host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new WebCaller();
                string text = await browser.GetStringAsync(page);
                var link = Regex.Match(text, $"href=\"([^\"]+account={account})\"");
                if (link.Success)
                    await browser.GetStringAsync(new Uri(page, WebUtility.HtmlDecode(link.Groups[1].Value)));
            });
            return true;
        };
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(0.6);
        host.CloseDialogs();
        host.Hand.Click(button);
    }

    /// <summary>Everything is as it was or as it shall be, whenever the power goes.</summary>
    void AwaitAnotherGame(Action change)
    {
        var before = state.Copy();
        change();
        if (random.Next(3) == 0)
        {
            for (int frames = random.Next(60); frames > 0; frames--)
            {
                Thread.Sleep(1);
                host.Frame();
            }
            diary.Add("The power goes");
            host.Fail(new("The power is off"));
            (isCut, earlier) = (true, before);
            return;
        }
        Hear(static () => Scenes.Current == Varoland.Scene.LOADER, "another game");
        Arrive();
    }

    void Arrive()
    {
        host.AwaitMarket();
        host.SkipLessons();
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        ThePeople.Controller.IsSpawnEnabled = false;
        Settle();
    }

    /// <summary>Long enough for all that the game asks the server, and for its questions.</summary>
    void Settle()
    {
        for (int second = 0; second < 10; second++)
        {
            host.Hand.Wait(1);
            host.Hear(() => host.Web.Pending == 0);
            Assert.False(host.Hand.Sees("Two games found"), $"There is a question\n{Diary}");
            host.CloseDialogs();
        }
        if (earlier != null && Found.Ice != (state.Now ?? 0))
        {
            state = earlier;
            Note("is still there");
        }
        earlier = null;
        if (state.Now == null)
        {
            state.Now = ++begun;
            Game = new(Before: next);
            next = null;
            CashManager.DoTransaction(Currency.ICE, begun - CashManager.GetValue(Currency.ICE), false);
            Note("begins");
        }
        // At home nobody signs in.
        if (club == null && Game.AtHome == null)
        {
            if (!ThePlayer.IsSignedIn)
                ThePlayer.CreatePlayer();
            Hear(static () => ThePlayer.IsSignedIn, "who they are at home");
            Assert.DoesNotContain(ThePlayer.GetPlayerSubId(), state.Games.Values.Select(static g => g.AtHome));
            Game = Game with { AtHome = ThePlayer.GetPlayerSubId() };
        }
        // The club may have a later evening, as long as nobody has played on from an earlier one.
        if (club is { } there && Game.At(there) is { } account && state.Accounts.TryGetValue((there, account), out var copy))
            Game = Game with { Wood = Math.Max(Game.Wood, copy.Wood) };
        Check();
    }

    static (int Ice, int Wood) Found => (CashManager.GetValue(Currency.ICE), CashManager.GetValue(Currency.WOOD));

    void Check()
    {
        Assert.True(Found == (Now, Game.Wood), $"There is {Found} in place of {(Now, Game.Wood)}\n{Diary}");
        string? account = ThePlayer.IsSignedIn ? ThePlayer.GetPlayerSubId() : null;
        Assert.True(account == Game.At(club), $"The player of {Now} is {account} in place of {Game.At(club)}\n{Diary}");
        if (club is { } there && account != null)
            state.Accounts[(there, account)] = (Now, Game.Wood);
    }
}
