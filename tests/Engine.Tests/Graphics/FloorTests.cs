using SkiaSharp;

namespace Engine.Tests;

public sealed class FloorTests : IDisposable
{
    readonly Host host = new(new() { Width = 400, Height = 300 });
    readonly Camera camera;

    public FloorTests()
    {
        var eye = new SceneObject("Camera") { LocalRotation = Angles.ToRotation(new(35, 45, 0)) };
        camera = eye.Add<Camera>();
        (camera.Size, camera.Background) = (3, Color.Parse("A5D870"));
        eye.Position = Vector3.Transform(new(0, 0, -20), eye.Rotation);
    }

    public void Dispose() => host.Dispose();

    static Picture Block(string name, Color color, float width = 1, float height = 1) =>
        new(name, new(-width / 2, 0, width, height), density =>
        {
            int w = (int)MathF.Round(width * density), h = (int)MathF.Round(height * density);
            using var surface = SKSurface.Create(new SKImageInfo(w + 2, h + 2, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            using var paint = new SKPaint { Color = SKColor.Parse(color.ToHex()) };
            surface.Canvas.DrawRect(1, 1, w, h, paint);
            return new(surface.Snapshot(), new(1 + w / 2f, 1 + h));
        });

    SpriteRenderer Stand(Picture picture, float x, float z, SceneObject? parent = null)
    {
        var card = new SceneObject(picture.Name, parent) { LocalRotation = camera.Object.Rotation, LocalPosition = new(x, 0, z) };
        var sprite = card.Add<SpriteRenderer>();
        sprite.Picture = picture;
        return sprite;
    }

    SKColor At(float x, float y)
    {
        using var image = SKBitmap.Decode(host.Screen.ToPng());
        return image.GetPixel((int)x, (int)y);
    }

    SKColor Above(Vector3 world, float up = 0.5f)
    {
        var seen = camera.ToScreen(world);
        return At(seen.X, 300 - seen.Y - up * 50);
    }

    [Fact]
    public void Near_things_cover_far_ones_whatever_their_order_in_the_tree()
    {
        Stand(Block("near", Color.Parse("FF0000")), 0, 0);
        Stand(Block("far", Color.Parse("0000FF")), 0.5f, 0.5f);
        host.Frame();
        Assert.Equal(SKColors.Red, Above(Vector3.Zero, 0.7f));
        Assert.Equal(SKColors.Blue, Above(new(0.5f, 0, 0.5f), 0.9f));
        Assert.Equal(SKColor.Parse("A5D870"), At(5, 5));
    }
}
