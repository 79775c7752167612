namespace Varoland.Tests;

public sealed class CloudSaveTests() : OnlineHost(Folder)
{
    static readonly string Folder = Path.Combine(Path.GetTempPath(), "varoland-" + Guid.NewGuid().ToString("N"));

    static CloudSaveManager Cloud => CloudSaveManager.GetInstance();

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Saves the market under this name.</summary>
    void Save(string name)
    {
        market.Name = name;
        Assert.True(TheGame.SaveMarket(market, 0, null));
    }

    string? Saved()
    {
        var found = new Found();
        TheGame.LoadMarket(found);
        return found.Name;
    }

    sealed class Found : ISaveable<MarketEntity>
    {
        public string? Name;

        public MarketEntity? GetEntity() => null;

        public void OnPreSave(MarketEntity entity) { }

        public void OnPostSave(MarketEntity entity) { }

        public void OnLoad(MarketEntity? entity) => Name = entity?.Name;
    }

    [Fact]
    public void AGameComesBackFromTheServerAlsoWithoutThisMachinesKey()
    {
        Assert.False(Answer<bool>(done => Cloud.CommitSaveGame(true, done)));
        ThePlayer.SetPlayerId(Join("Anna").Id);
        // There is no game yet.
        Assert.False(Answer<bool>(done => Cloud.CommitSaveGame(true, done)));
        Save("Old corner");
        Assert.True(Answer<bool>(done => Cloud.CommitSaveGame(true, done)));
        string id = ThePlayer.GetPlayerId();
        var (_, archive) = Answer<string?, byte[]?>(done => new SavegameWebService().GetSaveGame(id, (_, sum, data) => done(sum, data)));
        using (var zip = new System.IO.Compression.ZipArchive(new MemoryStream(archive!)))
            Assert.Contains("Old corner", new StreamReader(zip.GetEntry("market1.dat")!.Open()).ReadToEnd());

        Save("New corner");
        // What isn't in the archive stays.
        Assert.True(TheGame.SaveMarket(market, 1, null));
        TheInbox.Add(new InboxEntity());
        TheInbox.Save();
        Assert.True(Answer<bool>(done => Cloud.TryRestoreSaveGame(id, done)));
        Assert.Equal(("Old corner", true, 1), (Saved(), host.Storage.Exists(SaveUtils.GetPath("market2")), TheInbox.Count));
        Assert.False(File.Exists(Cloud.GetCloudSavePath("data")));
    }

    /// <summary>Else the server would soon have two players where there is one.</summary>
    [Fact]
    public void WhoeverIsNewAtAServerIsKnownThereAfterAPowerCut()
    {
        ThePlayer.CreatePlayer();
        Hear(static () => ThePlayer.IsPlayerCreated);
        Hear(() => !host.Storage.IsBusy);
        Assert.Contains(ThePlayer.GetPlayerId(), File.ReadAllText(Path.Combine(Folder, Preferences.FILE_NAME)));
    }

    /// <summary>Else the new game would pass for the one that was left, and soon take its place at the server.</summary>
    [Fact]
    public void AGameThatArrivesWhenItsPlayerHasSignedOutIsNotTheNextOne()
    {
        string anna = Join("Anna").Id!;
        ThePlayer.SetPlayerId(anna);
        Save("Anna's");
        bool isSent = false;
        Cloud.CommitSaveGame(true, done => isSent = done);
        host.Frame();
        ThePlayer.ClearPlayer();
        Cloud.BeginAnew();
        Hear(() => isSent);
        Assert.False(KnownCopies.IsOfThisGame(Answer<SaveGameMetaEntity?>(done => Cloud.LoadMetaData(anna, done))!));
    }

    /// <summary>Else the friend could never challenge the player again.</summary>
    [Fact]
    public void AFriendHearsOfAQuizWhicheverGameGoesOn()
    {
        string anna = Join("Anna").Id!,
            ben = Join("Ben").Id!;
        ThePlayer.SetPlayerId(anna);
        Save("Corner");
        TheGame.Save();
        Assert.True(Answer<bool>(static done => Cloud.CommitSaveGame(true, done)));
        var result = new QuizMatchEntity { ChallengerId = ben, OpponentId = anna };
        QuizManager.Keep(result);
        Assert.True(Answer<bool>(done => Cloud.TryRestoreSaveGame(anna, done)));
        Assert.True(QuizManager.IsKept(result));
        // But another player has nothing to do with it.
        ThePlayer.SetPlayerId(ben);
        Assert.True(Answer<bool>(done => Cloud.TryRestoreSaveGame(anna, done)));
        Assert.False(QuizManager.IsKept(result));
    }

    /// <summary>Two players of one computer: one signs in where the other has played.</summary>
    [Fact]
    public void WhoeverComesGetsTheirOwnThingsAndTakesNobodysOnlyGame()
    {
        string anna = Join("Anna").Id!;
        ThePlayer.SetPlayerId(anna);
        CashManager.DoTransaction(Currency.WOOD, 7, false);
        TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
        Save("Anna's");
        TheGame.Save();
        var hers = Things();
        Assert.True(Answer<bool>(static done => Cloud.CommitSaveGame(true, done)));

        Cloud.BeginAnew();
        ThePlayer.SetPlayerId("ben");
        CashManager.DoTransaction(Currency.ICE, 5, false);
        TheOptions.SetBool(Option.BROCHURE_NOTICED, true);
        Save("Ben's");
        TheGame.Save();
        string beside = Path.Combine(Folder, "data.old");
        Directory.Delete(beside, recursive: true);
        Assert.True(Answer<bool>(done => Cloud.TryRestoreSaveGame(anna, done)));
        Assert.Equal(("Anna's", hers), (Saved(), Things()));
        // No server has his.
        Assert.True(File.Exists(Path.Combine(beside, "market1.dat")));

        static string Things() =>
            string.Join(
                '\n',
                Belongings
                    .Collect()
                    .m_Purse.Select(static q => $"{q.Currency}: {q.Amount}")
                    .Concat(
                        new[] { Option.DAILY_REWARD_CLAIMED, Option.BROCHURE_NOTICED }.Select(static o => $"{o}: {TheOptions.GetString(o)}")
                    )
            );
    }

    /// <summary>Else the saves would be given up, and nothing would take their place.</summary>
    [Fact]
    public void SomebodyNewBeginsWhileAnotherProgramHoldsThePictures()
    {
        Save("Anna's");
        TheGame.Save();
        // A file in its place can't be deleted as a folder, either.
        string held = SaveUtils.GetImageDirectory();
        Directory.Delete(held, recursive: true);
        File.WriteAllText(held, "");
        Cloud.BeginAnew();
        Save("Ben's");
        Assert.Equal("Ben's", Saved());
    }

    /// <summary>Whoever played on for hours without hearing of it would lose one of the two games.</summary>
    [Fact]
    public void AnotherComputersEveningStaysAndIsKnownAtOnce()
    {
        string anna = Join("Anna").Id!;
        ThePlayer.SetPlayerId(anna);
        ThePlayer.SetPlayerSubId("account");
        Save("Corner");
        Assert.True(Answer<bool>(static done => Cloud.CommitSaveGame(true, done)));
        var known = Known;
        now = now.AddMinutes(1);
        Assert.True(Answer<bool>(static done => Cloud.CommitSaveGame(true, done)));
        long elsewhere = KnownCopies.Held.Date;
        Known = known;

        now = now.AddMinutes(1);
        Assert.False(Cloud.IsInDoubt);
        Assert.False(Answer<bool>(static done => Cloud.CommitSaveGame(true, done)));
        Assert.True(Cloud.IsInDoubt);
        Assert.Equal(elsewhere, Answer<SaveGameMetaEntity?>(static done => Cloud.LoadMetaData(done))!.Name);
    }

    /// <summary>It may come back by an older copy, which must not take the place of the later one.</summary>
    [Fact]
    public void AGameThatHasGoneWithItsAccountKnowsNoCopyAnyMore()
    {
        RestingGames.Change("hers");
        ThePlayer.SetPlayerId("anna");
        KnownCopies.Held = new(5, 7);
        RestingGames.Change("another");
        RestingGames.Change("hers");
        ThePlayer.GoToServer();
        Assert.Equal(("anna", default(KnownCopy)), (ThePlayer.GetPlayerId(), KnownCopies.Held));
    }

    /// <summary>What this computer knows of the server's copies.</summary>
    static (KnownCopy Held, string? All) Known
    {
        get => (KnownCopies.Held, TheOptions.GetString(KnownCopies.KEY_KNOWN));
        set
        {
            KnownCopies.Held = value.Held;
            TheOptions.SetString(KnownCopies.KEY_KNOWN, value.All);
        }
    }

    [Theory]
    [InlineData("no archive")]
    [InlineData("")]
    public void ADamagedGameTakesNobodysPlace(string archive)
    {
        Save("Corner");
        Assert.False(Answer<bool>(done => Cloud.ExtractSaveFiles(System.Text.Encoding.ASCII.GetBytes(archive), done)));
        Assert.Equal("Corner", Saved());
    }

    [Fact]
    public void AGameComesWholeOrNotAtAll()
    {
        Save("Old corner");
        string beside = Path.Combine(Folder, "beside");
        Directory.CreateDirectory(beside);
        foreach (var (name, content) in SaveUtils.Export(["market1"]))
            File.WriteAllBytes(Path.Combine(beside, name + ".dat"), content);
        File.WriteAllText(Path.Combine(beside, "statistics.dat"), "garbage");
        Save("Corner");
        Assert.Throws<InvalidDataException>(() => SaveUtils.Import(beside));
        host.Preferences.Save();
        Assert.Equal("Corner", Saved());
    }

    [Theory]
    [InlineData("1.4.2", "5", true)]
    [InlineData("", "abc", false)]
    [InlineData(null, "-1", false)]
    public void TheServerTellsOfItsCopy(string? version, string savedOn, bool hasData)
    {
        var meta = new SaveGameMetaEntity(new JsonSaveGameMeta { AppVersion = version, GameSavedOn = savedOn });
        Assert.Equal((hasData, hasData ? 5 : 0), (meta.HasData, meta.Date.Ticks));
    }

    [Fact]
    public void TheGameFromBeforeTheAccountComesBack()
    {
        Save("Mine");
        Cloud.CreateBackup();
        host.Run(0.5);
        Save("The account's");
        TheInbox.Add(new InboxEntity());
        TheInbox.Save();
        Cloud.RestoreBackup(forceReload: false);
        host.Run(0.5);
        // Nobody reads the post of the account that has gone.
        Assert.Equal(("Mine", 0), (Saved(), TheInbox.Count));
    }

    /// <summary>While Kim plays, Jo's game rests. Another server knows Jo by another ID, and has an earlier evening.</summary>
    /// <param name="isOfAnother">Jo's sister went on with it, and has an account of her own here.</param>
    [Theory]
    [InlineData(false, "Later")]
    [InlineData(true, "Earlier")]
    public void ALaterEveningThatRestsHereIsNeverLost(bool isOfAnother, string goesOn)
    {
        TheOptions.SetString(Option.OPENING_DATE, "1");
        string jo = Join("Jo").Id!;
        ThePlayer.SetPlayerId(jo);
        Keep("Earlier");
        Assert.True(Answer<bool>(static done => Cloud.CommitSaveGame(true, done)));
        ThePlayer.SetPlayerId("elsewhere");
        ThePlayer.SetPlayerSubId(isOfAnother ? "sister" : null);
        Keep("Later");
        string later = Cloud.GetBackupPath(RestingGames.Current);
        Cloud.BeginAnew();
        Keep("Kim's");
        Assert.True(Answer<bool>(done => Cloud.TryRestoreSaveGame(jo, done)));
        Assert.Equal(goesOn, Saved());
        Assert.True(Cloud.CreateBackup());
        using var zip = System.IO.Compression.ZipFile.OpenRead(later);
        Assert.Contains("Later", new StreamReader(zip.GetEntry("market1.dat")!.Open()).ReadToEnd());

        void Keep(string name)
        {
            Save(name);
            TheGame.Save();
            Assert.True(Cloud.CreateBackup());
        }
    }

    /// <summary>Else the account's game would take the place of the only one there is.</summary>
    [Fact]
    public void NobodySignsInWhoseGameCantBeKept()
    {
        Save("Mine");
        // Stands for a disk that takes nothing more.
        string place = Cloud.GetBackupPath(RestingGames.Current) + ".new";
        Directory.CreateDirectory(place);
        Assert.False(Cloud.CreateBackup());
        Directory.Delete(place);
        Assert.True(Cloud.CreateBackup());
    }

    /// <summary>It has lost its file, and goes on with the copy of an hour ago.</summary>
    [Fact]
    public void AServerThatWasSetBackThrowsNobodyBack()
    {
        ThePlayer.SetPlayerId(Join("Anna").Id);
        Send("Old corner");
        var (before, state) = (now, TheGame.SaveNumber);
        string id = ThePlayer.GetPlayerId();
        byte[] old = Answer<byte[]?>(done => new SavegameWebService().GetSaveGame(id, (_, _, data) => done(data)))!;
        now = now.AddSeconds(2);
        Send("New corner");

        var known = Known;
        now = before;
        Assert.True(Answer<bool>(done => new SavegameWebService().UpdateSaveGame(id, old, done, state)));
        Known = known;
        now = now.AddSeconds(4);

        Assert.False(KnownCopies.IsOutdated);
        Assert.Equal(Verdict.GoOn, Answer<Verdict, SaveGameMetaEntity?>(done => Cloud.Judge(done)).Item1);
        // It needs the game again.
        Assert.True(KnownCopies.IsOutdated);
        Assert.True(Answer<bool>(done => Cloud.CommitSaveGame(true, done)));
        Assert.False(KnownCopies.IsOutdated);
        // Sent now, and played before.
        var copy = Answer<SaveGameMetaEntity?>(done => Cloud.LoadMetaData(done))!;
        Assert.Equal((now, TheGame.LatestPlay, true), (copy.Date, copy.PlayedOn, copy.PlayedOn < copy.Date));

        void Send(string name)
        {
            Save(name);
            Assert.True(Answer<bool>(done => Cloud.CommitSaveGame(true, done)));
        }
    }
}
