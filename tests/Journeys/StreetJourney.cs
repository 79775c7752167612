using Varoland;

namespace Journeys;

/// <summary>What lies around the market answers, too.</summary>
public sealed class StreetJourney
{
    [Fact]
    public void TheSignLeadsToItsNameAndVehiclesLikeToBeTapped()
    {
        var host = Playing.Begin(2);
        host.GrowTo(2);
        host.CloseDialogs();
        var market = TheGame.Market!;
        var sign = market.Environment!.Sign!;
        host.Hand.Click(sign);
        host.Hand.Wait(0.8);
        Assert.Equal(UIMainMenu.TAB_MARKET, market.UI_ADAPTER.MainMenu!.GetCurrentTab());
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.8);

        host.Hand.Hold(sign.Object, 0.8);
        host.Hand.Wait(0.8);
        host.Hand.Click(TheUI!.Find<UIDialogEditText>()!.Below<InputField>()!);
        host.Hand.Press(Key.A, Key.LeftControl);
        host.Hand.Type("Corner & Co");
        host.Keep("street-1-name");
        host.Hand.Click("Yes");
        host.Hand.Wait(0.8);
        Assert.Equal("Corner & Co", market.Name);
        host.Keep("street-2-sign");

        var parked = market.Environment.AllBelow<EnvironmentToy>().Find(t => t.Name == "vehicle" && host.Hand.CanPress(t.Object))!;
        var before = parked.Get<SpriteRenderer>()!.Picture;
        host.Hand.Click(parked);
        host.Hand.Wait(1);
        Assert.NotSame(before, parked.Get<SpriteRenderer>()!.Picture);

        Vehicle? driving = null;
        host.Hand.Until(
            () => (driving = market.Environment.AllBelow<Vehicle>().Find(v => host.Hand.CanPress(v.Object))) != null,
            60,
            "a vehicle that passes"
        );
        host.Hand.Click(driving!);
        Assert.True(driving!.IsSpeedUp);
        host.Keep("street-3-traffic");
        host.End();
    }
}
