namespace Varoland;

/// <summary>The first scene: the splash picture, and the questions of the first start.</summary>
static class LoaderScene
{
    [Scene("AssetDownloader")]
    static void Build()
    {
        var window = Host.Current.Screen;
        string street = Backdrop.PathFor("Textures/Splash/blank/" + PictureFor((float)window.Width / window.Height));
        var place = Kit.Picture("Splash", street, 1800, 900);
        place.Add<Backdrop>();
        var next = Host.Current.Pictures?.Find(Backdrop.PathFor("Textures/Story/story_1"));
        var name = Kit.Picture("Name", "Textures/Splash/name", 752, 200).Pin(0.5f, 1, 0, -36);
        var screen = Kit.Interface(Kit.Ground("Ground", Color.Parse("35BBB4"), Kit.Teal), place, name).Below<Canvas>()!;
        screen.Object.Add(
            new AssetDownloader
            {
                Splash = place,
                Title = name,
                Prepare = () => place.Get<Backdrop>()!.Prepare(screen.ScaleFactor, next),
            }
        );
    }

    /// <summary>Each shape of window has a picture that fits.</summary>
    internal static string PictureFor(float aspect) =>
        aspect < 1.5f ? "splash_4_3"
        : aspect is > 1.5f and < 1.7f ? "splash_16_10"
        : "splash_16_9";
}
