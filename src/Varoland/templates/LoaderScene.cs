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
        var screen = Kit.Screen(Kit.Ground("Ground", Color.Parse("35BBB4"), Kit.Teal), place,
            Kit.Picture("Name", "Textures/Splash/name", 752, 200).Pin(0.5f, 1, 0, -36));
        screen.Add(new AssetDownloader
        {
            Splash = place,
            Prepare = () => place.Get<Backdrop>()!.Prepare(screen.Get<Canvas>()!.ScaleFactor,
                Host.Current.Pictures?.Find("Textures/Story/story_1")),
        });
    }
}
