using System.Globalization;
using Varoland;

namespace Journeys;

/// <summary>
/// Anna plays one game on two computers, an evening here and an evening there, and trades with Ben. FORTNIGHTS=1000 plays more of them than
/// a build can wait for, FORTNIGHT=17 only the one that has failed.
/// </summary>
public sealed class FortnightJourney
{
    const int FORTNIGHTS = 4;
    const int AT_ONCE = 4;

    [Fact]
    public async Task WhoeverPlaysOnTwoComputersPlaysOneGame()
    {
        int count = Read("FORTNIGHTS") ?? FORTNIGHTS,
            next = 0;
        if (Read("FORTNIGHT") is { } failed)
            (next, count) = (failed - 1, failed);
        var faults = new List<string>();
        await Task.WhenAll(
            Enumerable
                .Range(0, AT_ONCE)
                .Select(_ =>
                    Task.Factory.StartNew(
                        () =>
                        {
                            while (Interlocked.Increment(ref next) is var seed && seed <= count)
                                if (Play(seed) is { } fault)
                                    lock (faults)
                                        faults.Add(fault);
                        },
                        TaskCreationOptions.LongRunning
                    )
                )
        );
        Assert.True(faults.Count == 0, string.Join("\n\n", faults));
    }

    static int? Read(string variable) =>
        int.TryParse(System.Environment.GetEnvironmentVariable(variable), CultureInfo.InvariantCulture, out int number) ? number : null;

    static string? Play(int seed)
    {
        using var household = new Household(seed);
        try
        {
            new Fortnight(household, new Random(seed), isWild: seed % 2 == 0).Play();
            return null;
        }
        catch (Exception e)
        {
            string diary = e.Message.EndsWith(household.Diary, StringComparison.Ordinal) ? "" : $"\n{household.Diary}\n{e.StackTrace}";
            return $"Seed {seed}: {e.Message}{diary}";
        }
    }

    /// <param name="isWild">Computers lose their power, the server says nothing or the wrong thing, and Anna doesn't always take advice.</param>
    sealed class Fortnight(Household household, Random random, bool isWild)
    {
        const int DAYS = 14;

        static readonly FickleServer.Mood[] Moods =
        [
            FickleServer.Mood.Honest,
            FickleServer.Mood.Refusing,
            FickleServer.Mood.Forgetful,
            FickleServer.Mood.Distracted,
            FickleServer.Mood.Silent,
        ];

        bool Chance(double part) => random.NextDouble() < part;

        FickleServer.Mood NextMood => isWild && Chance(0.3) ? Moods[random.Next(Moods.Length)] : FickleServer.Mood.Honest;

        void SetMood(FickleServer.Mood mood)
        {
            if (mood != household.Server.Is)
                household.Notes.Add($"The server is {mood}");
            household.Server.Is = mood;
        }

        public void Play()
        {
            household.IsCalm = !isWild;
            foreach (var computer in household.Annas)
                computer.TakesOther = () => !isWild || Chance(0.7);
            for (int day = 1; day <= DAYS; day++)
            {
                household.BeginDay();
                Spend(household.Annas[random.Next(2)]);
                if (Chance(0.2))
                    Spend(household.Annas[random.Next(2)]);
                int presents = household.Presents.Where(p => p.Date == household.Calendar.Now.Date).Count();
                household.AssertThat(presents > 0, "No present today");
                household.AssertThat(presents == 1 || isWild, "Two presents today");
                BeBen();
            }
            SetMood(FickleServer.Mood.Honest);
            Settle();
        }

        /// <summary>An evening, or a part of one.</summary>
        void Spend(Computer computer)
        {
            SetMood(NextMood);
            Open(computer);
            SetMood(NextMood);
            for (int deeds = random.Next(1, 4); deeds > 0; deeds--)
            {
                Do(computer);
                computer.Settle(random.Next(1, 4));
            }
            household.Buy(computer);
            if (Chance(0.3))
                computer.PlayOn();
            SetMood(NextMood);
            if (isWild && Chance(0.2))
            {
                computer.Settle(random.NextDouble() * 2);
                computer.Kill();
            }
            else if (Chance(0.2))
                computer.LookAway();
            else
                computer.Quit();
        }

        void Do(Computer computer)
        {
            switch (random.Next(6))
            {
                case 0:
                    household.Buy(computer);
                    break;
                case 2:
                    computer.Offer(random.Next(1, 4), random.Next(1, 4));
                    break;
                case 3:
                    computer.Offer(-random.Next(1, 4), -random.Next(1, 4));
                    break;
                case 4:
                    computer.AnswerAll(Chance(0.7));
                    break;
                case 5:
                    computer.EmptyPost();
                    break;
            }
        }

        void BeBen()
        {
            household.Ben.AnswerAll(Chance(0.7));
            if (Chance(0.3))
                household.Ben.Offer(random.Next(1, 4), random.Next(1, 4));
            household.Ben.Settle();
        }

        void Open(Computer computer)
        {
            var there = household.AtServer;
            if (computer.IsOn)
                computer.LookBack();
            else
                computer.Open();
            bool isHonest = household.Server.Is == FickleServer.Mood.Honest;
            computer.Settle();
            var now = computer.Purchases;
            var lost = computer.Left.Shelves.Union(isHonest ? there.Shelves : []).Intersect(household.Bought).Except(now);
            household.AssertThat(!lost.Any(), $"{string.Join(' ', lost)} given up without a question");
            if (!isWild)
                household.AssertWhole(computer);
        }

        /// <summary>In the end both computers have one game, and no trade is open.</summary>
        void Settle()
        {
            foreach (var computer in household.Annas.Concat(household.Annas))
            {
                household.BeginDay();
                Open(computer);
                computer.AnswerAll(true);
                computer.Quit();
                household.Ben.AnswerAll(true);
            }
            var (ben, anna) = (household.Ben.Goods, (0, 0));
            foreach (var computer in household.Annas)
            {
                Open(computer);
                household.AssertWhole(computer);
                anna = computer.Goods;
                household.AssertThat((anna.Item1 + ben.Wood, anna.Item2 + ben.Ice) == (200, 200), $"Anna has {anna} and Ben {ben}");
                computer.Quit();
            }
        }
    }
}
