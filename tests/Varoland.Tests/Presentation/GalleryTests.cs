using System.Collections.Concurrent;
using Art;
using SkiaSharp;

namespace Varoland.Tests;

public class GalleryTests
{
    /// <summary>Those fill their frame: whole places, and grounds of the window.</summary>
    static readonly string[] Filling = ["Textures/Story/story_", "Textures/Splash/default", "Textures/Events/Swipe_bg_"];

    /// <summary>Many at once, as the game does; each shows something and lies within its bounds.</summary>
    [Fact]
    public void NoPictureIsEmptyOrCutOff()
    {
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(Gallery.Families.SelectMany(static f => f.Paths).Distinct(), path =>
        {
            if (Filling.Any(path.StartsWith)) return;
            if (Gallery.Find(path) is not { } drawing)
            {
                faults.Add($"{path}: nobody draws it");
                return;
            }
            // Larger bounds show what would be cut off.
            var bounds = drawing.Bounds;
            float margin = Math.Max(bounds.Width, bounds.Height) * 0.1f, density = 100 / Math.Max(bounds.Width, bounds.Height);
            var (image, anchor) = new Drawing(SKRect.Inflate(bounds, margin, margin), drawing.Draw).Paint(density);
            using var pixels = SKBitmap.FromImage(image);
            image.Dispose();
            var room = new SKRect(bounds.Left * density, bounds.Top * density, bounds.Right * density, bounds.Bottom * density);
            room.Inflate(1, 1);
            int inside = 0, outside = 0;
            for (int y = 0; y < pixels.Height; y++)
                for (int x = 0; x < pixels.Width; x++)
                    if (pixels.GetPixel(x, y).Alpha > 100)
                        if (room.Contains(x + 0.5f - anchor.X, y + 0.5f - anchor.Y)) inside++;
                        else outside++;
            if (inside < 12) faults.Add($"{path}: empty");
            if (outside > 0) faults.Add($"{path}: {outside} pixels are cut off");
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults.Order()));
    }

    /// <summary>A file takes the drawing's place and room, in whatever case it is asked for; nothing outside the folder can be reached.</summary>
    [Fact]
    public void FilesReplaceDrawings()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, icons = Path.Combine(folder, "Textures", "UI");
        try
        {
            Directory.CreateDirectory(icons);
            File.WriteAllText(Path.Combine(icons, "ui_icon_trophy.svg"),
                """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20"><rect width="40" height="20" fill="#0000ff"/></svg>""");
            using (var image = SKImage.Create(new(8, 8)))
            using (var data = image.Encode(SKEncodedImageFormat.Png, 100))
                File.WriteAllBytes(Path.Combine(icons, "ui_new.png"), data.ToArray());
            File.WriteAllText(Path.Combine(icons, "ui_icon_male.png"), "no picture");
            File.WriteAllText(Path.Combine(folder, "outside.png"), "not for the game");

            using var host = new Host(new());
            var pictures = new DrawnPictures(folder);
            var trophy = pictures.Find("textures/ui/UI_ICON_TROPHY")!;
            using (var raster = trophy.Draw(20))
            {
                using var pixels = SKBitmap.FromImage(raster.Image);
                Assert.Equal(new SKColor(0, 0, 255), pixels.GetPixel((int)raster.Anchor.X, (int)raster.Anchor.Y));
                Assert.Equal(0, pixels.GetPixel((int)raster.Anchor.X, (int)raster.Anchor.Y - 8).Alpha);
            }
            Assert.False(trophy.IsLasting);
            Assert.Equal(new System.Numerics.Vector2(1), pictures.Find("Textures/UI/ui_new")!.Size);
            Assert.True(pictures.Find("Textures/UI/ui_icon_male")!.IsLasting);
            Assert.Null(pictures.Find("Textures/../outside"));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
