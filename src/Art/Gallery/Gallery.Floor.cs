using SkiaSharp;

namespace Art;

/// <summary>
/// What stands on the market's floor, around the near corner of its cell. There are thousands of combinations, so they aren't listed: their
/// names tell what to draw.
/// </summary>
public static partial class Gallery
{
    const string ELEMENTS = "Textures/Elements/", SHELF_GOODS = "Textures/Products/";
    const string TURNED = "turned", SHADOW = "shadow", WHOLE = "whole";

    static Drawing? FindFurniture(string path)
    {
        bool isGoods = path.StartsWith(SHELF_GOODS, StringComparison.OrdinalIgnoreCase);
        if (!isGoods && !path.StartsWith(ELEMENTS, StringComparison.OrdinalIgnoreCase)) return null;
        string[] words = path[(path.LastIndexOf('/') + 1)..].ToLowerInvariant().Split('_');
        bool turned = words[^1] == TURNED, shadow = words[^1] == SHADOW, whole = words[^1] == WHOLE;
        if (turned || shadow || whole) words = words[..^1];
        int market = Number('m'), level = Number('l');
        switch (words)
        {
            case ["product", _, _, _, _, _, _] when isGoods && Group() is { } group && Products.Find(group, Last()) is { } product:
                // The goods alone, as they lie over the picture of the shelf; or both in one for lists.
                var state = (Freshness)(Number('s') - 1);
                var room = Shelves.Bounds(group, market, state);
                int fill = Number('x') switch { 3 => 3, 2 => 1, _ => 0 };
                return whole ? new(room, Filled) : new(room, g => g.Addition(
                    () => Outlined(g, room, () => Shelves.Draw(g, group, market, 0, turned, 0, level)), () => Filled(g), room));

                void Filled(Pen g) => Outlined(g, room, () => Shelves.Draw(g, group, market, fill, turned, Last(), level, product, state));
            case ["shelf", _, _, _] when Group() is { } group:
                return shadow ? Cast(1, 1, Shelves.Height(group))
                    : Stand(Shelves.Bounds(group, market), g => Shelves.Draw(g, group, market, 0, turned, 0, level));
            case ["checkout", _, _] or ["checkout", _, _, ['n', ..]] when market > 0:
                return shadow ? Cast(0.55f, 2, 0.5f)
                    : Stand(Room(turned ? 2 : 1, turned ? 1 : 2, 1.75f),
                        g => Furniture.Checkout(g, null, default!, Math.Max(1, Number('n')), market, null, turned, level));
            // Over the till itself, one of the two.
            case ["checkout", _, _, "1" or "2"] when market >= 4 && !shadow:
                return Stand(Room(turned ? 2 : 1, turned ? 1 : 2, 1.75f), g => Furniture.TillLamp(g, words[^1] == "1", turned, level));
            case ["bakingstation", _, _] when market > 0:
                return shadow ? Cast(2, 2, 1.1f) : Stand(Room(2, 2, level > 1 ? 2.1f : 1.5f),
                    g => Structures.Bakery(g, market, turned, level: level));
            case ["cartstack", ..] when market is >= 2 and <= 5:
                return CartStack(market, level, Number('x') switch { 1 => 0, 2 => Furniture.FEW_CARTS, _ => Furniture.MOST_CARTS },
                    words[^1][0] == 'p' ? Number('p') : null);
            case ["decor", _, _] when Enum.IsDefined((DecorType)Last()):
                var decoration = (DecorType)Last();
                return shadow ? new(Room(1, 1, 0), g => Iso.RoundShadow(g, 0.5f, 0.5f, 0.36f))
                    : Stand(Room(1, 1, Decor.Height(decoration) + 0.4f), g => Middle(g, () => Decor.Draw(g, decoration)));
            case ["rubbish", _] when !shadow && Enum.IsDefined((RubbishTag)Last()):
                return Stand(Room(1, 1, 0.5f), g => Middle(g, () => Decor.Rubbish(g, (RubbishTag)Last())));
            default:
                return null;
        }

        int Number(char letter) =>
            int.TryParse(Array.Find(words, w => w.Length > 1 && w[0] == letter && char.IsDigit(w[1]))?[1..], out int n) ? n : 0;
        int Last() => int.TryParse(words[^1], out int n) ? n : -1;
        ProductGroup? Group() => (ProductGroup)Number('g') is var g && Products.Groups.ContainsKey(g) ? g : null;
    }

    /// <summary>A market's cart station as full as it is, or only those carts that stand on one of its cells.</summary>
    static Drawing CartStack(int market, int level, int carts, int? cell)
    {
        bool along = market == 2;
        var room = Room(along ? 3 : 1, along ? 1 : 3, 1.7f);
        // The first cell is the near one, where the last three carts stand; two stand on each of the others.
        return Stand(room, cell is { } c
            ? g => Furniture.Stack(g, new(market, level), along, Math.Min(carts, (2 - c) * 2), Math.Min(carts, c == 0 ? 7 : (3 - c) * 2))
            : g => Furniture.CartStation(g, carts, along, market, level));
    }

    /// <summary>Lines between the cells of a floor, named after its size: grid_9x7. White, to be tinted.</summary>
    static Drawing? FindGrid(string path)
    {
        const string grid = "Textures/Ground/grid_";
        // One cell, to be tinted.
        if (path.Equals("Textures/Ground/tile", StringComparison.OrdinalIgnoreCase))
            return new(Room(1, 1, 0), g => Iso.OnTop(g, 0, 0, 0, () => g.Bar(-0.03f, -0.03f, 1.06f, 1.06f, 0.14f, Palette.White)));
        // The same without its neighbours' edges, to tint the floor.
        if (path.Equals("Textures/Ground/zone", StringComparison.OrdinalIgnoreCase))
            return new(Room(1, 1, 0), g => Iso.OnTop(g, 0, 0, 0, () => g.Bar(0.012f, 0.012f, 0.976f, 0.976f, 0.05f, Palette.White)));
        if (!path.StartsWith(grid, StringComparison.OrdinalIgnoreCase)) return null;
        if (path[grid.Length..].Split('x') is not [var w, var d] || !int.TryParse(w, out int wide)
            || !int.TryParse(d, out int deep)) return null;
        var room = Room(wide, deep, 0);
        return new(room, g => Iso.OnTop(g, 0, 0, 0, () =>
        {
            // Every cell is a tile of its own, so that one sees at once where things can stand.
            for (int x = 0; x < wide; x++)
                for (int y = 0; y < deep; y++)
                {
                    using var rim = new SKPaint { Color = Palette.Sky.Mix(Palette.White, 0.35f).A(0.95f),
                        IsStroke = true, StrokeWidth = 0.04f, IsAntialias = true };
                    g.Bar(x + 0.05f, y + 0.05f, 0.9f, 0.9f, 0.1f, Palette.White.A(0.4f));
                    g.Canvas.DrawRoundRect(x + 0.05f, y + 0.05f, 0.9f, 0.9f, 0.1f, 0.1f, rim);
                }
        }));
    }

    static void Middle(Pen g, Action draw)
    {
        var middle = Iso.P(0.5f, 0.5f);
        g.At(middle.X, middle.Y, draw);
    }

    static SKRect Room(float wide, float deep, float tall) => new Thing("", 0, 0, wide, deep, tall, _ => { }, Spread: 0.3f).Room;

    static Drawing Stand(SKRect room, Action<Pen> draw) => new(room, g => Outlined(g, room, () => draw(g)));

    static void Outlined(Pen g, SKRect room, Action draw) => g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, draw, room);

    static Drawing Cast(float wide, float deep, float tall)
    {
        var room = Room(wide, deep, 0);
        room.Inflate(0.4f, 0.3f);
        return new(room, g => Iso.Shadow(g, 0.06f, 0.04f, wide - 0.12f, deep - 0.08f, tall));
    }
}
