namespace Varoland.Tests;

public sealed class TrackingTests : OnlineHost
{
    [Fact]
    public void OnlyThoseWhoAgreeAreCounted()
    {
        var tracking = TrackingManager.GetInstance();
        // Whoever was not asked yet has not agreed.
        tracking.LogScreen(ScreenName.MARKETTAB);
        tracking.CanSend = true;
        tracking.LogScreen(ScreenName.QUESTTAB);
        tracking.LogTiming(TimingCategoy.TUTORIAL, TimingName.VIEWTIME, 1200);
        tracking.LogEvent(TrackingCategory.STAFF, TrackingAction.CHANGEJOB, TrackingLabel.JOBID, CustomDimension.JOBID, "3");
        tracking.CanSend = false;
        tracking.LogScreen(ScreenName.HELPTAB);
        string counted = "";
        for (int i = 0; i < 200 && !(counted.Contains("QUESTTAB") && counted.Contains("JOBID 3") && counted.Contains("1200")); i++)
            counted = Answer<string>(done => host.Web.Send(new("GET", new(host.Options.Server!, "/api/reports")), a => done(a!.Text)));
        Assert.Contains("STAFF CHANGEJOB JOBID 3", counted);
        Assert.Contains("\"What\":\"TUTORIAL VIEWTIME\",\"Times\":1,\"Sum\":1200", counted);
        Assert.DoesNotContain("HELPTAB", counted);
        Assert.DoesNotContain("MARKETTAB", counted);
    }
}
