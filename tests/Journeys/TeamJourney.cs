using Varoland;

namespace Journeys;

/// <summary>Hiring, giving jobs, and making the supplier better, all by hand.</summary>
public sealed class TeamJourney
{
    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    public void ATeamIsHiredAndEverybodyGetsAJob(int width, int height, Language language)
    {
        var host = Playing.Begin(8, width, height);
        TheLanguage.SetLanguage(language);
        host.GrowTo(3);
        var (floor, people) = (TheFloor, ThePeople);
        var room = floor.StaffRoom!;
        int team = people.Staff.Count,
            level = room.Level;
        host.Hand.Click(room.Object.Find("Touch")!);
        host.Hand.Wait(0.8);
        Keep("team-1-hire");
        host.Hand.Click("Shuffle");
        host.Hand.Wait(0.5);
        var wanted = TheUI!.Find<UIDialogStaff>()!.Candidate!;
        // They wait while the player looks for what is missing.
        host.Hand.Click(TheUI!.Find<UIDialogStaff>()!.Object.Find("Cancel")!);
        host.Hand.Wait(0.8);
        host.Hand.Click(room.Object.Find("Touch")!);
        host.Hand.Wait(0.8);
        Assert.Same(wanted, TheUI!.Find<UIDialogStaff>()!.Candidate);
        int money = CashManager.GetValue(Currency.MONEY);
        float price = room.UpgradePrice;
        host.Hand.Click("Hire");
        host.Hand.Wait(0.8);
        Assert.Equal((team + 1, level + 1, money - (int)price), (people.Staff.Count, room.Level, CashManager.GetValue(Currency.MONEY)));
        Assert.Equal((wanted.IsMale, wanted.Variation), (people.Staff[^1].IsMale, people.Staff[^1].Entity.Variation));

        // A full team is told of, too.
        room.Level = room.LevelMax;
        host.Hand.Click(room.Object.Find("Touch")!);
        host.Hand.Wait(0.8);
        Assert.True(host.Hand.Sees(LanguageManager.GetString("dialog_staff_room_full_title")));
        Keep("team-1-full");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.8);
        room.Level = level + 1;

        // The sign of a till that nobody sits at leads to the plan of who does what.
        floor.Checkouts[1].AskForCashier(true);
        host.Hand.Wait(0.3);
        host.Hand.Click(floor.Checkouts[1].Below<SpriteIndicator>()!);
        host.Hand.Wait(0.8);
        Assert.True(TheUI!.Find<UIDialogStaffManager>() is { IsActive: true });
        TheDialogs.Cancel();
        host.Hand.Wait(0.8);

        host.Hand.Click(people.Staff[0]);
        host.Hand.Wait(1);
        Keep("team-2-job");
        var jobs = TheUI!.Find<UIStaffMenu>()!.AllBelow<UIActionWheelItem>();
        host.Hand.Click(jobs[0]);
        host.Hand.Wait(1);
        host.Hand.Click(jobs[0]);
        host.Hand.Wait(0.8);
        Assert.Equal(Intent.CASH_UP, people.Staff[0].JobConstraint);

        // So it is when the menu is left by a key.
        host.Hand.Click(people.Staff[0]);
        host.Hand.Wait(1);
        host.Hand.Click(jobs[2]);
        host.Hand.Wait(1);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.8);
        Assert.Equal(UIStaffMenu.Jobs[2].Intent, people.Staff[0].JobConstraint);

        // The list knows the job that was chosen just before.
        host.Hand.Click(people.Staff[0]);
        host.Hand.Wait(1);
        host.Hand.Click(jobs[1]);
        host.Hand.Wait(1);
        host.Hand.Click(TheUI!.Find<UIStaffMenu>()!.AllBelow<UIActionWheel>()[1].Items[0]);
        host.Hand.Wait(0.8);
        Assert.Equal(UIStaffMenu.Jobs[1].Intent, TheUI!.Find<UIDialogStaffManager>()!.Below<UIStaffManagerItem>()!.Chosen);
        var rows = TheUI!.Find<UIDialogStaffManager>()!.Object.Find("View")!.Find("Content")!.Children;
        host.Hand.Click(rows[0].Find("Job1")!);
        host.Hand.Click(rows[1].Find("Job1")!);
        host.Hand.Click(rows[2].Find("Job1")!);
        host.Hand.Click(rows[0].Find("Job3")!);
        host.Hand.Wait(0.3);
        Keep("team-3-list");
        host.Hand.Click("Accept");
        host.Hand.Wait(0.8);
        // Two tills, two cashiers: the third was refused until somebody left.
        Assert.Equal([Intent.FILL_UP, Intent.CASH_UP, Intent.CLEAN_UP], people.Staff.Select(static s => s.JobConstraint));

        // The camera went to the people.
        TheUI!.CameraController!.CenterCamera(floor.Supplier, CameraController.ZoomHalf, pushZoom: false);
        host.Hand.Wait(1);
        host.Hand.Click(floor.Supplier!.Object.Find("Touch")!);
        host.Hand.Wait(0.8);
        Keep("team-4-supplier");
        int supplier = floor.Supplier.Level;
        host.Hand.Click("Upgrade");
        host.Hand.Wait(0.5);
        Assert.Equal(supplier + 1, floor.Supplier.Level);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(TheGame.PassiveMode);
        host.End();

        void Keep(string name) => host.Keep($"{name}-{width}");
    }
}
