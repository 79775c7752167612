using SkiaSharp;
using Varoland;

namespace Journeys;

/// <summary>
/// Every screen in every window size and language: all of it must be legible. With JOURNEY_PICTURES=DIR a sheet of each screen is left
/// there, and JOURNEY_SCREENS=Dialog,Menu opens only those whose names contain one of the words. JOURNEY_LANGUAGES=FI,HU
/// does so in these languages only, JOURNEY_WINDOW=640x1040 in this window only, with pictures of that size.
/// </summary>
public sealed class ScreenTour
{
    static readonly (int Width, int Height)[] Sizes = System.Environment.GetEnvironmentVariable("JOURNEY_WINDOW")?.Split('x')
        is [var width, var height]
        ? [(int.Parse(width), int.Parse(height))]
        : [(1280, 720), (1024, 768), (640, 1040), (2560, 1080)];

    public static TheoryData<Language> Languages =>
        [.. Enum.GetValues<Language>().Where(HasTexts).DistinctBy(static l => l.GetResourceCode()).Where(IsWanted)];

    static bool IsWanted(Language language) =>
        System.Environment.GetEnvironmentVariable("JOURNEY_LANGUAGES")?.Split(',').Contains($"{language}") ?? true;

    static bool HasTexts(Language language) =>
        File.Exists(Path.Combine(AppContext.BaseDirectory, "content", "Strings", $"Strings_{language.GetResourceCode()}.xml"));

    [Theory]
    [MemberData(nameof(Languages))]
    public void EveryScreenIsLegible(Language language)
    {
        var host = Playing.Begin(4, language: language);
        host.GrowTo(3);
        Screens.Prepare(host);
        var window = (MemoryScreen)host.Screen;
        string[]? wanted = System.Environment.GetEnvironmentVariable("JOURNEY_SCREENS")?.Split(',');
        var faults = new List<string>();
        var unseen = wanted == null ? Screens.Kinds.ToHashSet() : [];
        foreach (var (name, open) in Screens.All)
        {
            if (wanted != null && !wanted.Any(name.Contains))
                continue;
            window.Resize(Sizes[0].Width, Sizes[0].Height);
            host.Hand.Wait(0.1);
            var view = open();
            host.Hand.Wait(1);
            unseen.ExceptWith(host.FindAll<UIComponent>().Where(static v => v.IsActive).Select(static v => v.GetType()));
            var pictures = new List<byte[]>();
            foreach (var (width, height) in Sizes)
            {
                window.Resize(width, height);
                host.Hand.Wait(0.2);
                // The widest menus leave no room for larger letters in an upright window.
                float smallest = width < height ? 7.5f : 12;
                if ((width, height) == Sizes[0] || width < height)
                    faults.AddRange(Legible.TooSmall(view.Object, smallest).Select(fault => $"{name} {width}x{height}: {fault}"));
                faults.AddRange(Legible.Faults(host, view.Object).Select(fault => $"{name} {width}x{height}: {fault}"));
                if (Playing.Pictures != null)
                    pictures.Add(host.ToPng());
            }
            if (Playing.Pictures is { } to)
                Save(Path.Combine(to, $"tour-{name}-{language}.png"), pictures);
            Screens.Close();
            host.CloseDialogs();
        }
        faults.AddRange(unseen.Select(static s => $"{s.Name}: Screens.cs opens it nowhere"));
        if (faults.Count > 0)
            Assert.Fail(string.Join("\n", faults));
        host.End();
    }

    /// <summary>Its page has room for what the fullest step brings, in languages with long words, too.</summary>
    [Theory]
    [InlineData(2, Language.ES)]
    [InlineData(3, Language.DE)]
    public void EveryStepOfTheSupplierIsLegible(int level, Language language)
    {
        var host = Playing.Begin(4, language: language);
        host.GrowTo(level);
        for (int step = 1; !TheFloor.Supplier!.IsFullyUpgraded; step++)
        {
            TheGame.Market!.UI_ADAPTER.SetSupplierMenuVisibility(true);
            host.Hand.Wait(1);
            host.Keep($"supplier-{level}-{step}");
            var menu = TheGame.Market.UI_ADAPTER.SupplierMenu!;
            Assert.Empty(Legible.Faults(host, menu.Object));
            Assert.True(menu.Object.Find("News")!.Rect!.World.Max.X < menu.Below<UIRequiredResourcePanel>()!.Object.Rect!.World.Min.X);
            TheGame.Market.UI_ADAPTER.SetSupplierMenuVisibility(false);
            TheGame.Market.Environment!.UpgradeSupplier(maxLevel: false);
        }
        host.End();
    }

    /// <summary>Pictures on one sheet, two in a row and equally high.</summary>
    internal static void Save(string file, List<byte[]> pictures, int widest = 1280)
    {
        if (pictures.Count == 1)
        {
            File.WriteAllBytes(file, pictures[0]);
            return;
        }
        const int height = 540;
        using var sheet = new SKBitmap(960 + widest, (pictures.Count + 1) / 2 * height);
        using var canvas = new SKCanvas(sheet);
        for (int i = 0; i < pictures.Count; i++)
        {
            using var picture = SKImage.FromEncodedData(pictures[i]);
            int width = picture.Width * height / picture.Height;
            canvas.DrawImage(
                picture,
                SKRect.Create(i % 2 * 960, i / 2 * height, width, height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
        }
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(file, data.ToArray());
    }
}
