using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class MapView
{
    static readonly Color Land = Color.Parse("E2F0C4");

    /// <summary>Fills its place, with two keys for those without a wheel.</summary>
    public static SceneObject Looks(string name)
    {
        var land = new Shape
        {
            Style = new() { Radius = 17, Fill = Land },
        };
        return Filling(name, land, new Clip { Radius = 17 }, new MapView(), new MarkerCluster(), new Keys());
    }

    /// <summary>They come when the map has laid out its ground, to lie on top.</summary>
    sealed class Keys : Component
    {
        protected override void Started()
        {
            var map = Get<MapView>()!;
            foreach (var (i, (sign, step)) in new[] { ("–", -1), ("+", 1) }.Index())
            {
                var key = Pressable(
                    "Zoom" + sign,
                    47,
                    47,
                    Sky,
                    Filling("Face").Add(Filling("Sign", Title(sign, 31, Deep(Sky, 0.55f))).Fill(0, 0, 0, 5.5f))
                );
                key.Get<Button>()!.Clicked += () => map.SetZoom(map.Zoom + step);
                Object.Add(key.Pin(1, 0, -11.5f, 11.5f + 54 * i));
            }
        }
    }
}
