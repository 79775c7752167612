using System.Globalization;
using Varoland;

namespace Journeys;

/// <summary>
/// Jo and Kim share a computer. They play at home and at the server where their friends are, sign in and out there, and begin all over, drawn
/// by lot. Now and then the power goes, also while one game makes way for another. Each of them has their own game wherever they are, and
/// nobody is asked which one to keep. SIBLINGS=100 plays more of it.
/// </summary>
public sealed class SiblingsJourney : IDisposable
{
    const int EVENINGS = 14;

    readonly Folders folders = new();
    readonly HomeServer home = new();
    readonly List<string> diary = [];
    readonly string folder;
    readonly Sibling[] siblings = [new("Jo"), new("Kim")];
    Sibling now;
    Random random = null!;
    Host host = null!;
    bool isOut;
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

        /// <summary>As the server knows it.</summary>
        public Purse? Account { get; set; }

        /// <summary>It comes back when they sign out.</summary>
        public Purse? Before { get; set; }
        public bool IsSignedIn { get; set; }
        public bool IsKnownAtHome { get; set; }
    }

    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.Parse(System.Environment.GetEnvironmentVariable("SIBLINGS") ?? "2", CultureInfo.InvariantCulture))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public async Task EachHasAGameOfTheirOwn(int seed)
    {
        await using var server = await Backend.GameServer.Start();
        random = new(seed + HostOptions.Luck);
        for (int evening = 1; evening <= EVENINGS; evening++)
        {
            if (!isCut)
                isOut = evening > 1 && random.Next(2) == 0;
            isCut = false;
            Open(isOut ? server.Address : null);
            for (int deeds = random.Next(1, 4); deeds > 0 && !isCut; deeds--)
                switch (random.Next(8))
                {
                    case 0 when !isOut:
                        StartOver();
                        break;
                    case 1 or 2 when !isOut:
                        GiveWay();
                        break;
                    case < 4 when isOut && now.IsSignedIn:
                        SignOut();
                        break;
                    case < 4 when isOut:
                        SignIn();
                        break;
                    default:
                        Play();
                        break;
                }
            host.End();
        }
    }

    // ---- what they do ----

    void Open(Uri? server)
    {
        Note(isOut ? "is out" : "is at home");
        host = Game.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
                DataFolder = folder,
                Server = server,
            },
            home: isOut ? null : home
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
        host.Hand.Wait(3);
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

    void SignIn()
    {
        Note("signs in");
        bool isNew = now.Account == null;
        Press("SignIn", isNew ? "Somebody new" : now.Name);
        now.IsSignedIn = true;
        if (!isNew)
        {
            var before = (now.Before, now.Game, false);
            (now.Before, now.Game) = (now.Game, now.Account);
            AwaitAnotherGame(() => (now.Before, now.Game, now.IsSignedIn) = before);
            return;
        }
        now.Before = null;
        host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
        host.Hand.Wait(1);
        TheUI!.Find<UIDialogProfile>()!.PlayerName = now.Name;
        host.Hand.Click("OkButton");
        host.Hear(static () => ThePlayer.IsSignedIn);
        Settle();
    }

    void SignOut()
    {
        Note("signs out");
        Press("SignOut", "");
        var before = (now.Game, now.Before, true);
        (now.Game, now.Before, now.IsSignedIn) = (now.Before, null, false);
        AwaitAnotherGame(() => (now.Game, now.Before, now.IsSignedIn) = before);
    }

    void StartOver()
    {
        Note("starts over");
        var before = TheGame.Market;
        TheGame.ResetGame(skipIntro: true);
        host.Hand.Until(() => TheGame.Market is { } market && market != before, 30, "another market");
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        (now.Game, now.Before, now.IsSignedIn) = (null, null, false);
        Arrive();
    }

    // ---- what comes of it ----

    void Note(string what) => diary.Add($"{now.Name} {what}");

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
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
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
        if (undo != null && CashManager.GetValue(Currency.ICE) != (now.Game?.Ice ?? 0))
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
        if (!isOut)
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

    void Check()
    {
        var found = new Purse(CashManager.GetValue(Currency.ICE), CashManager.GetValue(Currency.WOOD));
        Assert.True(found == now.Game, $"{now.Name} has {found} in place of {now.Game}\n{string.Join('\n', diary)}");
        if (!isOut)
            return;
        Assert.True(ThePlayer.IsSignedIn == now.IsSignedIn, $"{now.Name} is signed in: {ThePlayer.IsSignedIn}\n{string.Join('\n', diary)}");
        if (now.IsSignedIn)
            now.Account = now.Game;
    }
}
