using SkiaSharp;

namespace Art;

/// <summary>A drawing with the room it takes, in its own units, y pointing down.</summary>
public sealed record Drawing(SKRect Bounds, Action<Pen> Draw)
{
    /// <summary>The picture at so many pixels a unit, and the pixel of it where the drawing's point (0, 0) lies.</summary>
    public (SKImage Image, SKPoint Anchor) Paint(float density)
    {
        // Whole pixels, and a clear one around, so that a moving picture has soft edges.
        int left = (int)MathF.Floor(Bounds.Left * density) - 1, top = (int)MathF.Floor(Bounds.Top * density) - 1;
        int right = (int)MathF.Ceiling(Bounds.Right * density) + 1, bottom = (int)MathF.Ceiling(Bounds.Bottom * density) + 1;
        using var surface = SKSurface.Create(new SKImageInfo(right - left, bottom - top, SKImageInfo.PlatformColorType,
            SKAlphaType.Premul));
        surface.Canvas.Translate(-left, -top);
        surface.Canvas.Scale(density);
        Draw(new Pen(surface.Canvas));
        return (surface.Snapshot(), new(-left, -top));
    }
}

/// <summary>Every picture of the game by its path.</summary>
public static partial class Gallery
{
    static readonly Dictionary<string, Func<Drawing>> Rooms = new(StringComparer.OrdinalIgnoreCase);

    static Gallery()
    {
        HangIndicators();
        HangSigns();
        HangEffects();
        HangStory();
        HangName();
        HangIcon();
        HangFlags();
        HangCurrencies();
        HangBadges();
        HangButtons();
        HangSketches();
        HangEvents();
        HangLitter();
        HangBakery();
        HangPress();
        HangOwl();
        HangRewards();
        HangGames();
        HangLamps();
        HangOnline();
        HangPeople();
        HangHelp();
    }

    /// <summary>The drawing at the path, whatever its letters' case; nothing if there is none.</summary>
    public static Drawing? Find(string path) =>
        Rooms.TryGetValue(path, out var drawing) ? drawing() : FindFurniture(path) ?? FindGrid(path) ?? FindCart(path) ?? FindSign(path)
        ?? FindBale(path) ?? FindPlace(path) ?? FindVehicle(path) ?? FindOrnament(path);

    static void Hang(string path, SKRect bounds, Action<Pen> draw)
    {
        var drawing = new Drawing(bounds, draw);
        Rooms[path] = () => drawing;
    }
}
