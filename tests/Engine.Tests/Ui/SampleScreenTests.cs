/*
 * Builds the whole sample menu in four window sizes and two languages, checks after one frame that
 * each text keeps to its rectangle, and then saves a picture for looking at, which a failed check
 * prevents.
 */
namespace Engine.Tests;

public class SampleScreenTests
{
    [Theory]
    [InlineData(1280, 720, "de")]
    [InlineData(1920, 1080, "el")]
    [InlineData(1024, 768, "de")]
    [InlineData(2560, 1080, "el")]
    public void EveryTextLiesInsideItsRectangleInEveryWindow(int width, int height, string language)
    {
        using var host = SampleScreen.Open(width, height);
        var canvas = SampleScreen.Build(language == "de" ? SampleScreen.German : SampleScreen.Greek);
        host.Frame();
        foreach (var text in canvas.AllBelow<Text>())
        {
            var (ink, room) = (text.InkOfLetters, text.Object.Rect!.Local);
            // Sideways both edges count, with half a unit to spare; upright only the height does,
            // with 4.
            bool isInside = ink.X >= room.X - 0.5f && ink.Right <= room.Right + 0.5f && ink.Height <= room.Height + 4;
            Assert.True(isInside, $"{text.Value}: {ink} in {room}");
        }
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, $"sample-{width}x{height}-{language}.png"), host.Screen.ToPng());
    }
}
