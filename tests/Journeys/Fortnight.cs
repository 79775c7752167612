using Varoland;
using static Journeys.FickleServer;

namespace Journeys;

/// <summary>Kinds of things that some have in their lives, and others not.</summary>
enum Life
{
    TRADES,
    LOST_ANSWERS,
    NO_NETWORK_AT_FIRST,
    POWER_CUTS,
    EVENINGS_AT_HOME,
    SIGNING_OUT,
    STARTING_OVER,
    WRONG_CLOCKS,
    SERVER_SET_BACK,
    OPEN_WINDOWS,
    CUSTOMERS,
    THROWN_LETTERS,
    QUARRELS,
    PRESENTS,
    LATER_VERSIONS,
    TWO_CLUBS,
    MANY_WEEKS,
}

/// <summary>Plays what was planned, and looks after each evening whether Anna has what she should have.</summary>
sealed class Fortnight(Household home)
{
    const int DAYS = 14;

    static readonly Mood[] Moods = [Mood.Refusing, Mood.Forgetful, Mood.Distracted, Mood.Silent];

    /// <summary>What can make two games of one.</summary>
    static readonly Life[] Dividing =
    [
        Life.LOST_ANSWERS,
        Life.NO_NETWORK_AT_FIRST,
        Life.POWER_CUTS,
        Life.EVENINGS_AT_HOME,
        Life.SERVER_SET_BACK,
        Life.LATER_VERSIONS,
    ];

    readonly Household household = home;
    readonly List<Computer> computers = [home.Laptop, home.Desktop, home.Add("Tablet")];

    /// <summary>Where Anna sits.</summary>
    Computer? at;

    /// <summary>The server's copy when she sat down.</summary>
    Moment there = Moment.Beginning;

    /// <summary>The server has answered everything since then.</summary>
    bool isHeard;

    /// <summary>It has forgotten trades, and hears of them again when those who made them come back.</summary>
    bool isSetBack;

    /// <summary>The games that were played without an account.</summary>
    readonly Dictionary<Computer, Moment> guests = [];

    /// <summary>Where Anna's own game is played, whichever club she has it from.</summary>
    readonly HashSet<Computer> own = [home.Laptop, home.Desktop];

    public static string? Play(List<Act<Fortnight>> plan)
    {
        using var household = new Household { IsCalm = false };
        try
        {
            var fortnight = new Fortnight(household);
            foreach (var act in plan)
                act.Do(fortnight);
            fortnight.End();
            return null;
        }
        catch (Exception e)
        {
            string diary = e.Message.EndsWith(household.Diary, StringComparison.Ordinal) ? "" : $"\n{household.Diary}\n{e.StackTrace}";
            return $"{e.Message}{diary}";
        }
    }

    // ---- the plan ----

    public static List<Act<Fortnight>> Plan(int seed)
    {
        var random = new Random(seed + HostOptions.Luck);
        var plan = new List<Act<Fortnight>>();
        // Few kinds at once find more than all of them: some only go wrong where others don't get in the way.
        var life = Enum.GetValues<Life>().Where(_ => random.Next(5) < 2).ToHashSet();
        // What only a server knew is gone when it is set back.
        if (life.Contains(Life.SERVER_SET_BACK))
            life.ExceptWith([Life.SIGNING_OUT, Life.STARTING_OVER]);
        // Whoever hasn't heard for so long what became of a copy may be asked once more. Two computers that were apart for so long, each at another
        // club, know that they have one game, but not which is the later: in the end she plays on both.
        if (life.Contains(Life.MANY_WEEKS))
            life.ExceptWith([Life.SERVER_SET_BACK, Life.LOST_ANSWERS, Life.NO_NETWORK_AT_FIRST, Life.POWER_CUTS, Life.TWO_CLUBS]);
        int places = random.Next(1, 4);
        for (int day = 1; day <= DAYS; day++)
        {
            Add($"Day {day}", static f => f.household.BeginDay());
            if (Has(Life.WRONG_CLOCKS) && Chance(0.2))
            {
                var (place, error) = (random.Next(places), TimeSpan.FromHours(random.Next(-72, 72)));
                Add($"Computer {place} is wrong by {error.TotalHours} hours", f => f.computers[place].ClockError = error);
            }
            if (Has(Life.LATER_VERSIONS) && Chance(0.2))
            {
                int place = random.Next(places);
                Add($"Computer {place} gets a later version", f => f.Update(f.computers[place]));
            }
            if (Has(Life.SERVER_SET_BACK) && Chance(0.3))
                Add("The server keeps a copy", static f => f.household.KeepCopy());
            for (int evenings = random.Next(5) == 0 ? 2 : 1; evenings > 0; evenings--)
                Spend(random.Next(places), isFirst: day == 1);
            if (Has(Life.SERVER_SET_BACK) && Chance(0.2))
                Add("The server goes on with its copy", static f => f.GoBack());
            if (Has(Life.TRADES))
                BeBen();
        }
        // Each club may have an evening that another computer's game lacks, or the one that is there when she has signed out.
        bool hasApart = Has(Life.TWO_CLUBS) && (places > 1 || Has(Life.SIGNING_OUT) || Has(Life.STARTING_OVER));
        if (!life.Overlaps(Dividing) && !hasApart)
            Add("Nobody was asked", static f => f.household.AssertThat(f.household.Questions == 0, "There was a needless question"));
        return plan;

        bool Has(Life kind) => life.Contains(kind);

        bool Chance(double part) => random.NextDouble() < part;

        void Add(string words, Action<Fortnight> act) => plan.Add(new(words, act));

        void Spend(int place, bool isFirst)
        {
            bool isAlone = Has(Life.EVENINGS_AT_HOME) && Chance(0.3);
            if (Has(Life.LOST_ANSWERS))
                Feel();
            if (Has(Life.NO_NETWORK_AT_FIRST) && Chance(0.3))
            {
                double seconds = random.NextDouble() * 12;
                var mood = Chance(0.5) ? Mood.Refusing : Mood.Silent;
                Add($"The server is {mood} for {seconds:0.0} s", f => f.Feel(mood, seconds));
            }
            // The laptop has yet to hear of what the other computer did before.
            bool isOther = Has(Life.TWO_CLUBS) && !isFirst && Chance(0.4);
            string where =
                isAlone ? " without the server"
                : isOther ? " in the other club"
                : "";
            Add($"Sits down at {place}{where}", f => f.Sit(place, isAlone, isOther));
            for (int deeds = random.Next(0, 5); deeds > 0; deeds--)
            {
                Do();
                if (Chance(0.7))
                {
                    double seconds = random.NextDouble() * 5;
                    Add($"Waits {seconds:0.0} s", f => f.at?.Settle(seconds));
                }
                if (Has(Life.LOST_ANSWERS) && Chance(0.3))
                    Feel();
            }
            if (Chance(0.3))
                Add("Plays on", static f => f.at?.PlayOn());
            if (Has(Life.MANY_WEEKS) && Chance(0.2))
                Add("Plays for many weeks", static f => f.PlayForWeeks());
            if (Has(Life.POWER_CUTS) && Chance(0.3))
                Add("The power goes", static f => f.GetUp(static c => c.Kill()));
            else if (Has(Life.OPEN_WINDOWS) && Chance(0.3))
                Add("Leaves it on", static f => f.GetUp(static c => c.LookAway()));
            else
                Add("Quits", static f => f.GetUp(static c => c.Quit()));
        }

        void Feel()
        {
            var mood = Chance(0.3) ? Moods[random.Next(Moods.Length)] : Mood.Honest;
            Add($"The server is {mood}", f => f.Feel(mood));
        }

        void Do()
        {
            int number = random.Next(1000);
            bool isYes = Chance(0.7);
            var (wood, ice) = (random.Next(1, 4), random.Next(1, 4));
            switch (random.Next(16))
            {
                case 0 or 1 or 2:
                    Add("Buys", static f => f.Buy());
                    break;
                case 3:
                    Add($"Calls the market {number}", f => f.Do($"market {number}", () => TheGame.Market!.Name = $"Market {number}"));
                    break;
                case 4:
                    Add($"Lives near {number}", f => f.Do($"branch {number}", () =>
                        {
                            ThePlayer.SetStoreID($"DE{number}");
                            ThePlayer.UpdatePlayer();
                        }));
                    break;
                case 5 when Has(Life.TRADES):
                    Add($"Offers {wood} wood", f => f.at?.Offer(wood, ice));
                    break;
                case 6 when Has(Life.TRADES):
                    Add($"Offers {ice} ice", f => f.at?.Offer(-wood, -ice));
                    break;
                case 7 when Has(Life.TRADES):
                    Add($"Says {(isYes ? "yes" : "no")}", f => f.at?.AnswerAll(isYes));
                    break;
                case 8 when Has(Life.THROWN_LETTERS):
                    Add("Throws letters away", static f => f.at?.EmptyPost());
                    break;
                case 9 when Has(Life.SIGNING_OUT):
                    Add("Signs out", static f => f.SignOut());
                    break;
                case 10 when Has(Life.STARTING_OVER) && number < 300:
                    Add("Starts over", static f => f.StartOver());
                    break;
                case 11 when Has(Life.CUSTOMERS):
                    Add("Serves customers", static f => f.Serve());
                    break;
                case 12:
                    Add("Swaps the quest", static f => f.Do("quest", static () =>
                        {
                            TheAchievables.NextQuest();
                            TheGame.NotePlaying();
                        }));
                    break;
                case 13 when Has(Life.CUSTOMERS):
                    Add("Gives somebody another job", static f => f.at?.ChangeJob());
                    break;
                case 14 when Has(Life.PRESENTS):
                    Add("Gives a present", static f => f.at?.GiveIfPossible());
                    break;
                case 15 when Has(Life.QUARRELS) && isYes:
                    Add("Answers friends", static f => f.at?.AnswerFriends());
                    break;
                case 15 when Has(Life.QUARRELS):
                    Add("Sends a quiz", static f => f.at?.Challenge());
                    break;
            }
        }

        void BeBen()
        {
            bool isYes = Chance(0.7);
            Add($"Ben says {(isYes ? "yes" : "no")}", f => f.household.Ben.AnswerAll(isYes));
            var (wood, ice) = (random.Next(1, 4), random.Next(1, 4));
            if (Has(Life.QUARRELS) && Chance(0.2))
                Add("Ben ends the friendship, or asks for it", static f => f.household.Ben.Quarrel("Anna"));
            if (Has(Life.QUARRELS) && Chance(0.2))
                Add("Ben sends a quiz", static f => f.household.Ben.Challenge());
            if (Has(Life.QUARRELS) && Chance(0.5))
                Add("Ben answers friends", static f => f.household.Ben.AnswerFriends());
            if (Has(Life.PRESENTS) && Chance(0.3))
                Add("Ben gives a present", static f => f.household.Ben.GiveIfPossible());
            if (Chance(0.3))
                Add($"Ben offers {wood} wood", f =>
                {
                    f.household.Ben.Offer(wood, ice);
                    f.household.Ben.Settle();
                });
        }
    }

    // ---- what Anna does ----

    void Sit(int place, bool isAlone = false, bool isOther = false)
    {
        if (at != null)
            GetUp(static c => c.Quit());
        at = computers[place];
        household.GoTo(isOther);
        // She joins with the game that she has, not with a new one.
        if (!household.IsKnown && !own.Contains(at))
            household.GoTo(isOther = false);
        if (at.IsOn && at.Server != (isAlone ? null : household.Server.Address))
            at.Quit();
        household.Server.IsVisitorUpdated = at.IsUpdated;
        there = household.MomentAtServer;
        isHeard = !isAlone && household.Server.Is == Mood.Honest;
        if (at.IsOn)
            at.LookBack();
        else
            at.Open(isAlone);
        at.Settle();
        at.Host.Enter();
        // What a later version has saved can't go on here, and stays where it is.
        isHeard &= at.IsUpdated || !household.IsUpdatedAtServer;
        if (!ThePlayer.IsSignedIn && isHeard)
            SignIn();
        Check();
    }

    /// <summary>What was done here or lay at the server is there, unless Anna was asked.</summary>
    void Check()
    {
        at!.AssertSame();
        var due = at.AtStart.Deeds;
        if (isHeard && ThePlayer.IsSignedIn)
            due = due.Union(there.Deeds);
        at.GivenUp.ExceptWith(at.Now.Deeds);
        var lost = due.Except(at.Now.Deeds).Except(household.GivenUp).Except(at.GivenUp);
        household.AssertThat(
            lost.IsEmpty,
            $"{at.Name} lacks {string.Join(", ", lost)} and has {at.Now.Marks}. It had {at.AtStart.Marks}, the server {there.Marks}"
        );
        if (!isHeard || !ThePlayer.IsSignedIn)
            return;
        at.FetchPost();
        at.Settle(0.5);
        if (isHeard && !isSetBack && !household.IsInOtherClub)
            household.AssertTrades(at);
    }

    void SignIn()
    {
        var due = there.Deeds;
        if (own.Add(at!))
            guests[at!] = at!.Now;
        else
            due = due.Union(at!.Now.Deeds);
        household.SignIn(at);
        var lost = due.Except(at.Now.Deeds).Except(household.GivenUp).Except(at.GivenUp);
        household.AssertThat(lost.IsEmpty, $"{at.Name} lacks {string.Join(", ", lost)} after signing in");
    }

    void Do(string deed, Action act)
    {
        if (at == null)
            return;
        at.Host.Enter();
        at.Did(deed);
        act();
        at.Host.Frame();
    }

    void Buy()
    {
        if (at?.CanBuy != true)
            return;
        household.Buy(at);
        at.Host.Frame();
    }

    void PlayForWeeks()
    {
        at?.Host.Enter();
        if (at == null || !isHeard || !ThePlayer.IsSignedIn)
            return;
        Do("weeks", static () => { });
        at.PlayForWeeks();
    }

    void Serve()
    {
        if (at?.Purchases.Count > 0)
            at.Serve();
    }

    /// <summary>What was played before somebody signed in here comes back.</summary>
    void SignOut()
    {
        at?.Host.Enter();
        if (at == null || !isHeard || !ThePlayer.IsSignedIn)
            return;
        at.BeginAnew();
        var left = at.Now;
        household.SignOut(at);
        own.Remove(at);
        household.AssertThat(household.MomentAtServer.HasAll(left) || at.Questions > 0, "The server lacks what was left to it");
        // Without a shelf it is a game that nobody would miss.
        if (guests.TryGetValue(at, out var guest) && guest.Deeds.Any(static d => d.StartsWith("shelf", StringComparison.Ordinal)))
            household.AssertThat(
                at.Now.HasAll(guest),
                $"{at.Name} lacks {string.Join(", ", guest.Deeds.Except(at.Now.Deeds))} in {TheGame.Market?.Name} after signing out"
            );
    }

    void StartOver()
    {
        if (at == null)
            return;
        at.BeginAnew();
        household.GiveUp(at.Now, household.MomentAtServer);
        guests.Remove(at);
        own.Remove(at);
        at.StartOver();
    }

    void Update(Computer computer)
    {
        if (computer == at)
            GetUp(static c => c.Quit());
        household.Server.IsVisitorUpdated = computer.IsUpdated;
        if (computer.IsOn)
            computer.Quit();
        computer.IsUpdated = true;
    }

    void GetUp(Action<Computer> how)
    {
        if (at == null)
            return;
        how(at);
        at = null;
    }

    // ---- what happens to her ----

    /// <param name="seconds">How long after Anna has sat down, or for good.</param>
    void Feel(Mood mood, double? seconds = null)
    {
        household.NetworkAfter = seconds;
        if (mood != household.Server.Is)
            household.Notes.Add($"The server is {mood}");
        household.Server.Is = mood;
        isHeard &= mood == Mood.Honest;
    }

    void GoBack()
    {
        if (!household.Server.HasCopy)
            return;
        household.Notes.Add("The server goes on with its copy");
        household.Server.GoBack();
        isSetBack = true;
        computers.ForEach(static c => c.HasOldQuestion = c.IsOn);
    }

    /// <summary>In the end all computers have one game, and no trade is open.</summary>
    void End()
    {
        if (at != null)
            GetUp(static c => c.Quit());
        Feel(Mood.Honest);
        if (computers.Exists(static c => c.IsUpdated))
            computers.ForEach(Update);
        // A server that was set back is told at the start what it has forgotten.
        household.Ben.Quit();
        household.Ben.Open();
        household.Ben.Settle();
        int[] places = [.. Enumerable.Range(0, computers.Count).Where(p => p < 2 || computers[p].Now != Moment.Beginning)];
        bool hasOther = household.HasOtherClub;
        foreach (int place in hasOther ? places : [])
        {
            household.BeginDay();
            Sit(place, isOther: true);
        }
        foreach (int place in places.Concat(places))
        {
            household.BeginDay();
            Sit(place);
            at!.AnswerAll(true);
            GetUp(static c => c.Quit());
            household.Ben.AnswerAll(true);
            household.Ben.AnswerFriends();
        }
        var ben = household.Ben.Goods;
        household.AssertThat(
            household.Unwrapped.Distinct().Count() == household.Unwrapped.Count || household.GivenUp.Count > 0 || isSetBack,
            "A present was opened twice"
        );
        household.AssertThat(household.CountGifts(isFromAnna: true) <= DAYS + 5, "Ben got too many presents");
        Moment? game = null;
        foreach (int place in hasOther ? places.Append(places[0]) : places)
        {
            // In the end she goes to her other club once more.
            Sit(place, isOther: game != null && place == places[0]);
            var anna = at!.Goods;
            household.AssertThat(
                isSetBack || TheInbox.QuizMatchPlayerIDs is not { Length: > 0 },
                "Ben has answered, and can't be asked for another quiz"
            );
            // What was agreed in a game that was given up only its server knew.
            household.AssertThat(
                (anna.Wood + ben.Wood, anna.Ice + ben.Ice) == (200, 200) || (isSetBack && household.Questions > 0),
                $"Anna has {anna} and Ben {ben}"
            );
            game ??= at.Now;
            household.AssertThat(game.HasAll(at.Now) && at.Now.HasAll(game), $"{at.Name} has {at.Now} in place of {game}");
            GetUp(static c => c.Quit());
        }
    }
}
