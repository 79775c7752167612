using System.Net;
using System.Text.RegularExpressions;
using Varoland;

namespace Journeys;

/// <summary>What most journeys do on their way.</summary>
static class Playing
{
    /// <summary>The game as it was left in its folder, or a new one, up to the open curtain of its market.</summary>
    public static Host Open(HostOptions options, Func<DateTime>? time = null)
    {
        var host = Game.Open(options);
        if (time != null)
            host.Clock.LocalTime = time;
        host.Frame();
        TheGame.StartGame(skipIntro: true);
        host.AwaitMarket();
        return host;
    }

    public static void AwaitMarket(this Host host) =>
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true } && !SceneLoader.GetInstance().IsActive, 15, "the market");

    /// <summary>A new game in its first market; the greeting was closed, and nothing is left to learn.</summary>
    public static Host Begin(
        int seed,
        int width = 1280,
        int height = 720,
        Language language = Language.EN,
        Uri? server = null,
        string? folder = null,
        Screen? screen = null
    )
    {
        var host = Game.Open(
            new()
            {
                Seed = seed,
                Width = width,
                Height = height,
                Server = server,
                DataFolder = folder,
                Screen = screen,
            }
        );
        host.Frame();
        TheLanguage.SetLanguage(language);
        TheGame.StartGame(skipIntro: true);
        host.Arrive(1);
        // Whatever quest chance draws isn't done by the way.
        TheAchievables.OnQuestStartedEvent.Listen(host, static (quest, _) =>
        {
            if (quest is { IsTutorial: false })
                quest.Trigger = 1_000_000;
        });
        host.SkipLessons();
        ThePeople.Controller.IsSpawnEnabled = false;
        // Nothing breaks into a journey that doesn't ask for it.
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        return host;
    }

    /// <summary>Waits for a server, which keeps to the time of the real world.</summary>
    public static void Hear(this Host host, Func<bool> isSo)
    {
        for (var end = DateTime.UtcNow.AddSeconds(120); !isSo(); host.Frame())
        {
            Assert.True(DateTime.UtcNow < end, string.Join("\n", host.Log.Lines.Select(static l => $"{l.Text} {l.Failure}").TakeLast(20)));
            Thread.Sleep(2);
        }
    }

    /// <summary>What was done is on the disk. Game time flies here, and the first save may have waited for the one before it.</summary>
    public static void AwaitSave(this Host host, double quiet = 2)
    {
        for (int save = 1; save <= 2; save++)
        {
            host.Hand.Wait(quiet);
            host.Hear(() => !host.Storage.IsBusy && host.Web.Pending == 0);
        }
    }

    /// <summary>Makes a friend of somebody whom the server knows. What they wrote each other is thrown away.</summary>
    public static void Befriend(this Host host, PlayerEntity friend)
    {
        var (friends, post) = (new FriendshipWebService(), new InboxWebService());
        var tie = new FriendshipEntity { SenderId = friend.Id, RecipientId = ThePlayer.GetPlayerId() };
        Ask<bool>(done => friends.AddFriend(tie, (isSent, _) => done(isSent)));
        Ask<bool>(done => ThePlayer.UpdateFriend(friend, FriendshipTag.ACCEPTED, (isSent, _) => done(isSent)));
        Ask<List<InboxEntity>?>(done => TheInbox.LoadPost(done));
        Assert.True(ThePlayer.HasFriends);
        TheInbox.Empty();
        var letters = Ask<List<InboxEntity>?>(done => post.GetInboxList(friend.Id!, done));
        post.RemoveInboxItems(friend.Id!, [.. letters!.Select(static l => l.ID!)]);
        host.Hear(() => host.Web.Pending == 0);

        T Ask<T>(Action<Action<T>> ask)
        {
            var answers = new List<T>();
            ask(answers.Add);
            host.Hear(() => answers.Count > 0);
            return answers[0];
        }
    }

    /// <summary>A program in place of the browser, in which the player says who they are.</summary>
    public static void Browse(this Host host, string person) =>
        host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new WebCaller();
                string text = await browser.GetStringAsync(page);
                var link = Regex.Match(text, $"href=\"([^\"]+)\"><img[^>]+>{person}<");
                if (link.Success)
                    await browser.GetStringAsync(new Uri(page, WebUtility.HtmlDecode(link.Groups[1].Value)));
            });
            return true;
        };

    /// <summary>The same at a server that others reach.</summary>
    /// <param name="button">Empty for somebody who isn't new there.</param>
    public static void FillIn(this Host host, string name, string password, string button = "new") =>
        host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new WebCaller();
                var fields = new Dictionary<string, string>
                {
                    ["name"] = name,
                    ["password"] = password,
                    [button] = "",
                };
                await browser.PostAsync(page, new FormUrlEncodedContent(fields));
            });
            return true;
        };

    /// <summary>Somebody has played here for some fifty hours: more copies have gone to this server than the game remembers.</summary>
    /// <param name="note">Hears of whatever is saved meanwhile.</param>
    public static void SendManyCopies(this Host host, Action? note = null)
    {
        host.Enter();
        for (int copy = 1; copy <= 700; copy++)
            KnownCopies.Add(new(KnownCopies.Held.Date + copy, TheGame.SaveNumber));
        TheGame.NotePlaying();
        bool isSent = false;
        TheGame.Save();
        note?.Invoke();
        CloudSaveManager.GetInstance().CommitSaveGame(listener: isDone => isSent = isDone);
        host.Hear(() =>
        {
            note?.Invoke();
            return isSent;
        });
    }

    /// <summary>Reads what becomes of the market meanwhile.</summary>
    public static void SignOut(this Host host)
    {
        host.Hand.Click("SignOut");
        host.Hand.Wait(0.6);
        host.Keep("sign-out");
        host.Hand.Click("YesButton");
    }

    /// <summary>Where several people have a market on one computer.</summary>
    public static void LetPlay(this Host host, string player)
    {
        host.Hear(() => host.Hand.Sees("Who’s playing?"));
        host.Hand.Wait(1);
        host.Hand.Click(player);
    }

    /// <summary>Asked of whoever opens an account where something was built before.</summary>
    public static void SayWhoseMarketItIs(this Host host, bool isOwn = true)
    {
        host.Hear(() => host.Hand.Sees("Whose market is this?"));
        host.Hand.Wait(1);
        host.Hand.Click(isOwn ? "YesButton" : "NoButton");
    }

    /// <summary>The first start asks all this.</summary>
    public static void AnswerFirstQuestions(Language area = Language.EN)
    {
        TheLanguage.SetLanguage(Language.EN);
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheLanguage.AreaCountryCode = area;
    }

    public static void SkipLessons(this Host host)
    {
        Tutorial.Skip();
        TheHelp.SetOff();
        TheDialogs.Cancel();
        host.Hand.Wait(0.5);
    }

    /// <summary>Pemby explains everything once more, but what somebody may drop at any moment.</summary>
    public static void ExplainAgain()
    {
        TheHelp.SetOn();
        TheHelp.SetActive(HelpTag.MARKET_4, false, false);
    }

    /// <summary>Nobody is there any more, and nobody comes.</summary>
    public static void KeepOut()
    {
        ThePeople.Controller.IsSpawnEnabled = false;
        ThePeople.Customers.ForEach(ThePeople.RemoveCustomer);
    }

    /// <summary>Reads and closes whatever comes up, until nothing does.</summary>
    public static void ReadOn(this Host host, string? picture = null)
    {
        for (int page = 1; ; page++)
        {
            // What was done is seen before it is praised.
            host.Hand.Wait(1);
            host.Listen(picture);
            if (!TheDialogs.IsDialogShown())
                return;
            if (picture != null)
                host.Keep(picture + (char)('a' + page - 1));
            // What comes up by itself takes no press at once.
            host.Hand.Wait(0.5);
            if (TheUI!.Find<UIDialogPresent>() is { IsActive: true })
                host.Unwrap();
            else
                host.Hand.Click("Collect");
        }
    }

    /// <summary>Opens a present and takes what is in it.</summary>
    public static IReadOnlyList<Quantity> Unwrap(this Host host, string? picture = null)
    {
        var present = TheUI!.Find<UIDialogPresent>()!;
        var won = present.Reward;
        host.Hand.Wait(UIDialogPresent.ANIM_POP_UP_DURATION);
        host.Hand.Click(present.Below<Button>()!);
        host.Hand.Until(() => present.IsOpen, 2, "the open box");
        host.Hand.Wait(0.6);
        if (picture != null)
            host.Keep(picture);
        host.Hand.Click("Collect");
        host.Hand.Wait(0.5);
        return won;
    }

    /// <summary>Lets Pemby explain, one bubble after the other; returns what was said.</summary>
    public static List<HelpTag> Listen(this Host host, string? picture = null)
    {
        var heard = new List<HelpTag>();
        while (true)
        {
            host.Hand.Wait(1.2);
            if (TheDialogs.GetDialog<UIDialogHelp>(DialogManager.DIALOG_TYPE_HELP) is not { IsActive: true } help)
                return heard;
            heard.Add(help.Tag);
            if (picture != null)
                host.Keep($"{picture}-{help.Tag}");
            host.Hand.Click(help.Object.Find("Close")!);
        }
    }

    public static void Arrive(this Host host, int level)
    {
        host.Hand.Until(() => TheGame.Market is { IsLoaded: true } m && m.Level == level, 15, $"level {level}");
        host.Hand.Until(() => !SceneLoader.GetInstance().IsActive, 15, "the open curtain");
        host.Hand.Until(
            static () => TheDialogs.IsDialogShown() || !TheGame.Market!.Observer.Greetings.IsCelebrating,
            15,
            "a look at what is new"
        );
        host.Hand.Wait(1.65);
        host.CloseDialogs();
    }

    /// <summary>Also those that wait for their turn: sudden wealth is celebrated.</summary>
    public static void CloseDialogs(this Host host)
    {
        var dialogs = TheDialogs;
        do
        {
            dialogs.CollectAll();
            host.Hand.Wait(0.5);
        } while (dialogs.IsDialogShown() || dialogs.HasPendingDialogs);
    }

    /// <summary>Until the market has done something. What is won meanwhile would stop everybody in it, and is collected.</summary>
    public static void Watch(this Host host, Func<bool> isSo, float atMost, string what) =>
        host.Hand.Until(
            () =>
            {
                TheDialogs.CollectAll();
                return isSo();
            },
            atMost,
            what
        );

    /// <summary>With a first shelf, without which no market grows. If nobody was let in, nobody is in the larger market, either.</summary>
    public static void GrowTo(this Host host, int level)
    {
        bool isOpen = ThePeople.Controller.IsSpawnEnabled;
        PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 1_000_000, false);
        for (int next = TheGame.Market!.Level + 1; next <= level; next++)
        {
            Assert.True(TheGame.Market!.DoUpgrade());
            host.Arrive(next);
        }
        if (!isOpen)
            KeepOut();
    }

    public static Shelf PutUp(ProductGroup group, int x, int y)
    {
        int level = TheGame.Market!.Level;
        var shelf = TheFloor.CreatShelf(TheLists.TryGetShelf(group, level, 1)!, new(x, y))!;
        shelf.FillUp(null, false);
        return shelf;
    }

    /// <summary>The folder for pictures, if any are wanted.</summary>
    public static string? Pictures { get; } =
        System.Environment.GetEnvironmentVariable("JOURNEY_PICTURES") is { } to ? Directory.CreateDirectory(to).FullName : null;

    public static void Keep(this Host host, string name)
    {
        if (Pictures is { } to)
            File.WriteAllBytes(Path.Combine(to, name + ".png"), host.ToPng());
    }

    /// <summary>Whatever has failed meanwhile fails the test.</summary>
    public static void End(this Host host)
    {
        Assert.Equal("", string.Join("\n", host.Log.Errors));
        host.Dispose();
    }
}
