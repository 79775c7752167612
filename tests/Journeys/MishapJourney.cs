using Varoland;

namespace Journeys;

/// <summary>A game that is treated badly: killed, damaged, put on a full disk, and looked at through the wrong windows.</summary>
public sealed class MishapJourney : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("varoland").FullName;
    DateTime now = new(2026, 5, 4, 18, 0, 0);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    Host Open(string? data = null, int width = 640, int height = 360)
    {
        var host = Playing.Open(
            new()
            {
                DataFolder = data ?? folder,
                Seed = 4,
                Width = width,
                Height = height,
            },
            () => now
        );
        host.Hand.Wait(1);
        return host;
    }

    static int Shelves => TheFloor.GetElementCount<Shelf>();

    [Fact]
    public void WhatWasSavedSurvivesAKillADamagedFileAndAClockSetBack()
    {
        var host = Open();
        host.CloseDialogs();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        TheGame.Save();
        host.Hand.Wait(0.5);
        TheGame.Save();
        host.Hand.Wait(0.5);
        Playing.PutUp(ProductGroup.BACKERY, 5, 5);
        host.Dispose(); // The power went off.

        now = now.AddDays(-3);
        host = Open();
        Assert.InRange(Shelves, 1, 2);
        int money = CashManager.GetValue(Currency.MONEY);
        host.CloseDialogs();
        Assert.InRange(CashManager.GetValue(Currency.MONEY), money, money + 500);
        host.End();

        foreach (string file in Directory.GetFiles(folder, "market*", SearchOption.AllDirectories))
            File.WriteAllText(file, "garbage");
        host = Open();
        Assert.True(TheDialogs.IsDialogShown());
        Assert.NotEmpty(Directory.GetFiles(folder, "*damaged*", SearchOption.AllDirectories));
        host.End();
    }

    /// <summary>Stands for a crash: what is on the disk now is all that there is.</summary>
    string CopyOfDisk()
    {
        string copy = Path.Combine(folder, "copy");
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        return copy;
    }

    [Fact]
    public void ANewGameHasNothingOfTheOldOne()
    {
        var host = Open();
        host.CloseDialogs();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        CashManager.DoTransaction(Currency.MONEY, 5000, false);
        TrackingManager.GetInstance().CanSend = true;
        TheGame.Save();
        // Won, but not yet collected.
        TheDialogs.ShowPresentDialog(PresentTag.LARGE);
        TheDialogs.WhenFree(static () => CashManager.DoTransaction(Currency.MONEY, 700, false));
        TheGame.ResetGame(skipIntro: true);
        host.Hand.Until(() => !File.Exists(Path.Combine(folder, "data", "market1.dat")), 5, "the end of the old game");
        string crashed = CopyOfDisk();
        host.Arrive(1);
        Check();
        host.End();

        host = Open(crashed);
        Check();
        host.End();

        static void Check()
        {
            Assert.Equal((200, 0), (CashManager.GetValue(Currency.MONEY), Shelves));
            Assert.All(CashManager.GetInstance().GetValues(), static v => Assert.True(v.Value == 0 || v.Key == Currency.MONEY));
            Assert.False(TrackingManager.GetInstance().CanSend);
        }
    }

    [Fact]
    public void AMarketThatWasLeftLeavesNothingBehind()
    {
        var host = Open();
        host.SkipLessons();
        var left = Leave(host);
        host.Arrive(1);
        for (int i = 0; i < 10 && left.IsAlive; i++)
        {
            host.Hand.Wait(0.5);
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.False(left.IsAlive);
        host.End();

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Leave(Host host)
        {
            var elements = TheFloor;
            elements.CreateElement(TheLists.Decors[0].Twin() as DecorEntity);
            Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
            ThePeople.Controller.IsSpawnEnabled = true;
            host.Hand.Wait(60);
            TheGame.LoadMarket();
            return new(TheGame.Market);
        }
    }

    [Fact]
    public void WhereNothingCanBeWrittenOneCanStillPlay()
    {
        string file = Path.Combine(folder, "full");
        File.WriteAllText(file, "");
        var host = Open(Path.Combine(file, "data"));
        host.SkipLessons();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        TheGame.Save();
        host.Hand.Wait(2);
        Assert.Equal(1, Shelves);
        host.Hand.Until(() => host.Hand.Sees("Saving doesn’t work right now"), 15, "the warning");
        host.Hand.Wait(0.5);
        host.Keep("mishap-full-disk");
        host.Hand.Click("YesButton");
        host.Hand.Wait(15);
        Assert.False(host.Hand.Sees("Saving doesn’t work right now"), "Once is enough");
        Assert.Contains(host.Log.Lines, static l => l.Level != LogLevel.Info);
        host.End();
    }

    [Theory]
    [InlineData(320, 200)]
    [InlineData(5120, 1440)]
    [InlineData(500, 1000)]
    public void EveryWindowHasRoomForWhatMatters(int width, int height)
    {
        var host = Open(null, width, height);
        host.Keep($"mishap-{width}");
        host.CloseDialogs();
        host.Hand.Click("Button0");
        host.Hand.Wait(0.6);
        host.Hand.Click("Toggle1");
        Assert.Single(host.Listen($"mishap-{width}"));
        host.Keep($"mishap-menu-{width}");
        host.Hand.Click("Cancel");
        host.Hand.Wait(0.6);
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Keep($"mishap-build-{width}");
        host.Hand.Click("Close");
        host.Hand.Wait(0.5);
        host.End();
    }
}
