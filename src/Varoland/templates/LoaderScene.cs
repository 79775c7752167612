/*
 * Layers the ground, the splash picture and the name on a canvas and hands them to
 * AssetDownloader. Prepare is a function, so the canvas's scale factor and the first story picture
 * are read when it is called, not while building.
 */
namespace Varoland;

/// <summary>The first scene: the splash picture, and the questions of the first start.</summary>
static class LoaderScene
{
    [Scene("AssetDownloader")]
    static void Build()
    {
        var place = Kit.Picture("Splash", "Textures/Splash/default", 1800, 900);
        place.Add<Backdrop>();
        var name = Kit.Picture("Name", "Textures/Splash/name", 752, 200).Pin(0.5f, 1, 0, -36);
        var screen = Kit.Interface(Kit.Ground("Ground", Color.Parse("35BBB4"), Kit.Teal), place, name).Below<Canvas>()!;
        screen.Object.Add(new AssetDownloader
        {
            Splash = place, Title = name,
            Prepare = () => place.Get<Backdrop>()!.Prepare(screen.ScaleFactor, Host.Current.Pictures?.Find("Textures/Story/story_1")),
        });
    }
}
