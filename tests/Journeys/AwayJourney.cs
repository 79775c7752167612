using Varoland;

namespace Journeys;

public sealed class AwayJourney
{
    /// <summary>Whoever works in another window needs the machine for that.</summary>
    [Fact]
    public void NothingIsDrawnWhileThePlayerIsElsewhere()
    {
        var host = Playing.Begin(3);
        host.GrowTo(3);
        TheDialogs.CreatePembyDialog("Hello", "Come in!", "Yes");
        host.Hand.Wait(2);
        Assert.True(LooksThatChange() > 20);
        host.Receive(new WindowEvent.FocusChanged(false));
        host.Frame();
        Assert.Equal(0, LooksThatChange());
        host.Receive(new WindowEvent.FocusChanged(true));
        host.Frame();
        Assert.True(LooksThatChange() > 20);
        host.End();

        int LooksThatChange()
        {
            int before = host.LookVersion;
            host.Run(1);
            return host.LookVersion - before;
        }
    }
}
