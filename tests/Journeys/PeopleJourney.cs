using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Somebody taps people who walk between the shelves.</summary>
public sealed class PeopleJourney
{
    /// <summary>From their middle; they themselves are narrower.</summary>
    const float BESIDE = 0.5f;

    [Fact]
    public void WhoWalksIsMetAlsoALittleBesideButNeverInPlaceOfAThing()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        CheatManager.GetInstance().CreateDemoMarkt();
        host.Hand.Wait(2);
        for (int i = 0; i < 8; i++)
            ThePeople.Controller.SpawnCustomer(1, true);
        var camera = TheUI!.CameraController!.MainCamera;
        int people = 0,
            things = 0;
        for (int i = 0; i < 40; i++)
        {
            host.Hand.Wait(0.25);
            foreach (var actor in ThePeople.Actors.Where(static a => a.Object.IsActiveInHierarchy))
            {
                var right = Vector3.Normalize(new Vector3(1, 0, -1));
                var seen = camera.ToScreen(actor.Object.Position + new Vector3(0, 0.6f, 0) + right * BESIDE);
                var at = new Vector2(seen.X, seen.Y);
                var met = host.Pointer.FloorAt(at)!.Value.Object;
                // Everything else, from shelves to parked cars, stands before the area around them.
                bool hasThing = host
                    .Physics.Cast(camera.ToRay(at))
                    .Exists(static h => h.Collider.PointerOrder >= 0 && h.Object.Above<Actor>() == null);
                if (!hasThing)
                {
                    Assert.True(met.Above<Actor>() != null, met.Name);
                    people++;
                }
                else if (met.Above<Actor>() == null)
                    things++;
            }
        }
        Assert.True(people > 20 && things > 20, $"{people} people, {things} things");
        host.End();
    }

    [Fact]
    public void SignsStayBelowTheBarWhileTheirOwnersGoUnderIt()
    {
        var host = Playing.Begin(5);
        var till = TheFloor.Checkouts[0];
        var view = TheUI!.CameraController!;
        view.CenterCamera(till.Object.Position, 4, pushZoom: false);
        till.SetIndicator(IndicatorTag.CASH_UP, "1", true, 0);
        host.Hand.Wait(1);
        var bubble = till.Below<SpriteIndicator>()!.Object.Child(0)!;
        float bar = host.Screen.Height * (1 - UIMarketMain.BAR_HEIGHT / TheUI!.Find<UIMarketMain>()!.Size.Y),
            highest = 0;
        for (int i = 0; i < 12; i++)
        {
            host.Hand.Drag(new Vector2(900, 300), new Vector2(900, 340));
            host.Hand.Wait(0.4);
            float middle = view.MainCamera.ToScreen(bubble.Position).Y;
            if (bubble.LocalScale.X > 0)
                highest = Math.Max(highest, middle);
        }
        Assert.InRange(highest, bar - 60, bar - 25);
        Assert.Equal(0, bubble.LocalScale.X);
        host.End();
    }
}
