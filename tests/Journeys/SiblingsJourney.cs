using System.Globalization;
using Varoland;

namespace Journeys;

/// <summary>
/// Jo and Kim share a computer. They play at home and at two servers where their friends are, sign in and out there, and begin all over, drawn
/// by lot. Now and then the power goes, also while one game makes way for another. Each of them has their own game wherever they are, and
/// nobody is asked which one to keep. SIBLINGS=100 plays more of it.
/// </summary>
public sealed class SiblingsJourney : IDisposable
{
    const int EVENINGS = 14;
    const int CLUBS = 2;

    readonly Folders folders = new();
    readonly HomeServer home = new();
    readonly List<string> diary = [];
    readonly string folder;
    readonly Sibling[] siblings = [new("Jo"), new("Kim")];
    Sibling now;
    Random random = null!;
    Host host = null!;

    /// <summary>Which of the clubs they are at, or neither.</summary>
    int? club;
    bool isCut;
    int games;

    /// <summary>What is so if the power went before one game had made way for another.</summary>
    Action? undo;

    public SiblingsJourney() => (folder, now) = (folders.New(), siblings[0]);

    public void Dispose()
    {
        host.End();
        home.Dispose();
        folders.Dispose();
    }

    /// <summary>Known again by its ice. Its wood tells how often it was played.</summary>
    sealed record Purse(int Ice, int Wood = 0);

    sealed class Sibling(string name)
    {
        public string Name => name;
        public Purse? Game { get; set; }

        /// <summary>As each club knows it.</summary>
        public Purse?[] Accounts { get; } = new Purse?[CLUBS];

        /// <summary>The games with which they are signed in on this computer.</summary>
        public int?[] SignedIn { get; } = new int?[CLUBS];

        /// <summary>It comes back when they sign out.</summary>
        public Purse? Before { get; set; }
        public bool IsKnownAtHome { get; set; }

        public bool IsSignedInAt(int club) => Game != null && SignedIn[club] == Game.Ice;

        /// <summary>Whoever signs out at one club may find an earlier evening at the other. To play on from there makes two games of one.</summary>
        public bool IsLater(Purse? other) => other != null && other.Ice == Game?.Ice && other.Wood > Game.Wood;
    }

    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.Parse(System.Environment.GetEnvironmentVariable("SIBLINGS") ?? "2", CultureInfo.InvariantCulture))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public async Task EachHasAGameOfTheirOwn(int seed)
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
                    case 0 when club == null:
                        StartOver();
                        break;
                    case 1 or 2 when club == null:
                        GiveWay();
                        break;
                    case < 4 when club is { } there:
                        if (now.IsSignedInAt(there))
                            SignOut(there);
                        else
                            SignIn(there);
                        break;
                    default:
                        if (!now.Accounts.Any(now.IsLater))
                            Play();
                        break;
                }
            host.End();
        }
    }

    // ---- what they do ----

    void Open(Uri? server)
    {
        Note(club == null ? "is at home" : $"is at club {club}");
        host = Game.Open(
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
        now.Game = now.Game! with { Wood = now.Game.Wood + 1 };
        Note($"plays {now.Game}");
        // Game time flies here, and the disk may still be busy with what was before.
        for (int save = 1; save <= 2; save++)
        {
            host.Hand.Wait(2);
            host.Hear(() => !host.Storage.IsBusy);
        }
        Check();
    }

    void GiveWay()
    {
        var before = now;
        now = siblings[now == siblings[0] ? 1 : 0];
        Note("takes over");
        Press("SignIn", now.IsKnownAtHome ? now.Name : "Somebody new");
        AwaitAnotherGame(() => now = before);
    }

    void SignIn(int there)
    {
        Note("signs in");
        var account = now.Accounts[there];
        Press("SignIn", account == null ? "Somebody new" : now.Name);
        var (before, game, earlier) = (now.Before, now.Game!, now.SignedIn[there]);
        bool isSame = account?.Ice == game.Ice;
        if (account != null && (!isSame || now.IsLater(account)))
        {
            (now.Before, now.Game, now.SignedIn[there]) = (isSame ? before : game, account, account.Ice);
            AwaitAnotherGame(() => (now.Before, now.Game, now.SignedIn[there]) = (before, game, earlier));
            return;
        }
        if (account == null)
        {
            // The game is the account's from now on, unless it has come by another one.
            if (!now.SignedIn.Contains(game.Ice))
                now.Before = null;
            host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
            host.Hand.Wait(1);
            TheUI!.Find<UIDialogProfile>()!.PlayerName = now.Name;
            host.Hand.Click("OkButton");
        }
        now.SignedIn[there] = game.Ice;
        Hear(static () => ThePlayer.IsSignedIn, "the account");
        Settle();
    }

    void SignOut(int there)
    {
        Note("signs out");
        Press("SignOut", "");
        var (game, before) = (now.Game, now.Before);
        (now.Game, now.Before, now.SignedIn[there]) = (before, null, null);
        AwaitAnotherGame(() => (now.Game, now.Before, now.SignedIn[there]) = (game, before, game!.Ice));
    }

    void StartOver()
    {
        Note("starts over");
        var before = TheGame.Market;
        TheGame.ResetGame(skipIntro: true);
        host.Hand.Until(() => TheGame.Market is { } market && market != before, 30, "another market");
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        (now.Game, now.Before) = (null, null);
        Array.Clear(now.SignedIn);
        Arrive();
    }

    // ---- what comes of it ----

    void Note(string what) => diary.Add($"{now.Name} {what}");

    void Hear(Func<bool> isSo, string what)
    {
        for (var end = DateTime.UtcNow.AddSeconds(40); !isSo(); host.Frame(0.01))
        {
            Assert.True(DateTime.UtcNow < end, $"{now.Name} never sees {what}\n{string.Join('\n', diary)}");
            Thread.Sleep(2);
        }
    }

    void Press(string button, string person)
    {
        host.Browse(person);
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(0.6);
        host.CloseDialogs();
        host.Hand.Click(button);
    }

    /// <summary>Everything is as it was or as it shall be, whenever the power goes.</summary>
    void AwaitAnotherGame(Action undo)
    {
        if (random.Next(3) == 0)
        {
            for (int frames = random.Next(60); frames > 0; frames--)
            {
                Thread.Sleep(1);
                host.Frame();
            }
            Note("has no power");
            host.Fail(new("The power is off"));
            (isCut, this.undo) = (true, undo);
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
            Assert.False(host.Hand.Sees("Two games found"), $"{now.Name} is asked\n{string.Join('\n', diary)}");
            host.CloseDialogs();
        }
        if (undo != null && Found != (now.Game ?? new(0)))
        {
            undo();
            Note("has the same game as before");
        }
        undo = null;
        if (now.Game == null)
        {
            now.Game = new(++games);
            CashManager.DoTransaction(Currency.ICE, games - CashManager.GetValue(Currency.ICE), false);
        }
        if (club == null)
            BeKnownAtHome();
        Check();
    }

    void BeKnownAtHome()
    {
        ThePlayer.SetPlayerName(now.Name);
        if (ThePlayer.IsPlayerCreated)
            ThePlayer.UpdatePlayer();
        else
            ThePlayer.CreatePlayer();
        host.Hear(() => ThePlayer.IsSignedIn && host.Web.Pending == 0);
        now.IsKnownAtHome = true;
    }

    static Purse Found => new(CashManager.GetValue(Currency.ICE), CashManager.GetValue(Currency.WOOD));

    void Check()
    {
        Assert.True(Found == now.Game, $"{now.Name} has {Found} in place of {now.Game}\n{string.Join('\n', diary)}");
        if (club is not { } there)
            return;
        bool isSignedIn = now.IsSignedInAt(there);
        Assert.True(ThePlayer.IsSignedIn == isSignedIn, $"{now.Name} is signed in: {ThePlayer.IsSignedIn}\n{string.Join('\n', diary)}");
        if (isSignedIn)
            now.Accounts[there] = now.Game;
        else
            // Whoever comes with another game leaves as a stranger.
            now.SignedIn[there] = null;
    }
}
