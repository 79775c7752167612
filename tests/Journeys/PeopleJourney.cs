using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Somebody taps people who walk between the shelves.</summary>
public sealed class PeopleJourney
{
    /// <summary>From their middle; they themselves are narrower.</summary>
    const float Beside = 0.5f;

    [Fact]
    public void WhoWalksIsMetAlsoALittleBesideButNeverInPlaceOfAThing()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        CheatManager.GetInstance().CreateDemoMarkt();
        host.Hand.Wait(2);
        for (int i = 0; i < 8; i++)
            ActorManager.GetInstance().Controller.SpawnCustomer(1, true);
        var camera = UI.GetInstance()!.CameraController!.MainCamera;
        int people = 0,
            things = 0;
        for (int i = 0; i < 40; i++)
        {
            host.Hand.Wait(0.25);
            foreach (var actor in ActorManager.GetInstance().Actors.Where(static a => a.Object.IsActiveInHierarchy))
            {
                var right = Vector3.Normalize(new Vector3(1, 0, -1));
                var seen = camera.ToScreen(actor.Object.Position + new Vector3(0, 0.6f, 0) + right * Beside);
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
}
