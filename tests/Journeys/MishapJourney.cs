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
        var host = Game.Open(
            new()
            {
                DataFolder = data ?? folder,
                Seed = 4,
                Width = width,
                Height = height,
            }
        );
        host.Clock.LocalTime = () => now;
        host.Frame();
        GameManager.GetInstance().StartGame(skipIntro: true);
        host.Hand.Until(
            static () => GameManager.GetInstance().Market is { IsLoaded: true } && !SceneLoader.GetInstance().IsActive,
            15,
            "the market"
        );
        host.Hand.Wait(1);
        return host;
    }

    static int Shelves => ElementManager.GetInstance().GetElementCount<Shelf>();

    [Fact]
    public void WhatWasSavedSurvivesAKillADamagedFileAndAClockSetBack()
    {
        var host = Open();
        host.CloseDialogs();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        GameManager.GetInstance().Save();
        host.Hand.Wait(0.5);
        GameManager.GetInstance().Save();
        host.Hand.Wait(0.5);
        Playing.PutUp(ProductGroup.BACKERY, 5, 5);
        host.Dispose(); // The power went off.

        now = now.AddDays(-3);
        host = Open();
        Assert.InRange(Shelves, 1, 2);
        int money = CashManager.GetValue(Currency.MONEY);
        host.CloseDialogs();
        Assert.InRange(CashManager.GetValue(Currency.MONEY), money, money + 500);
        host.Dispose();

        foreach (string file in Directory.GetFiles(folder, "market*", SearchOption.AllDirectories))
            File.WriteAllText(file, "garbage");
        host = Open();
        Assert.True(DialogManager.GetInstance().IsDialogShown());
        Assert.NotEmpty(Directory.GetFiles(folder, "*damaged*", SearchOption.AllDirectories));
        host.Dispose();
    }

    [Fact]
    public void WhereNothingCanBeWrittenOneCanStillPlay()
    {
        string file = Path.Combine(folder, "full");
        File.WriteAllText(file, "");
        var host = Open(Path.Combine(file, "data"));
        host.SkipLessons();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        GameManager.GetInstance().Save();
        host.Hand.Wait(2);
        Assert.Equal(1, Shelves);
        GameManager.GetInstance().SetAutoSaveInterval(10);
        host.Hand.Until(() => host.Hand.Sees("Saving doesn’t work right now"), 15, "the warning");
        host.Hand.Wait(0.5);
        host.Keep("mishap-full-disk");
        host.Hand.Click("YesButton");
        host.Hand.Wait(15);
        Assert.False(host.Hand.Sees("Saving doesn’t work right now"), "Once is enough");
        Assert.Contains(host.Log.Lines, static l => l.Level != LogLevel.Info);
        host.Dispose();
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
