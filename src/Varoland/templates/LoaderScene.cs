using static Engine.Building;

namespace Varoland;

/// <summary>The first scene: the splash picture.</summary>
static class LoaderScene
{
    [Scene("AssetDownloader")]
    static void Build()
    {
        var place = Kit.Picture("Splash", "Textures/Splash/default", 1800, 900);
        place.Add<Backdrop>();
        var screen = Kit.Screen(place,
            Rect("Name", 1000, 170, Kit.Title("Varoland", 190, Kit.Deep(Kit.Teal, 0.6f))).Pin(0.5f, 1, 0, -70));
        screen.Add<AssetDownloader>();
    }
}
