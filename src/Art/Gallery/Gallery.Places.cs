using System.Collections.Concurrent;
using SkiaSharp;

namespace Art;

/// <summary>What lies around the market floors: the ground in squares, and everything that stands on it as a picture of its own.</summary>
public static partial class Gallery
{
    /// <summary>One square of ground, in units of the picture. Squares overlap a little, so that no line shows between them.</summary>
    public const float SQUARE_WIDTH = 6, SQUARE_HEIGHT = 4;

    const float OVERLAP = 0.03f;
    const string PLACE_FOLDER = "Textures/Environments/", SIGN_FOLDER = "Textures/Signs/";

    /// <summary>More than any service can grow.</summary>
    const int FULLY_GROWN = 7;

    static readonly ConcurrentDictionary<(int Market, Season Season, int Grown), Stage> Places = [];

    /// <summary>A place with all that its services can bring; or only what was built there, as it is when each has grown so far.</summary>
    public static Stage PlaceOf(int market, Season season, int grown = FULLY_GROWN) => Places.GetOrAdd((market, season, grown), static key =>
    {
        var place = Levels.Build(key.Market, key.Season,
            services: new(key.Grown, key.Grown, key.Grown, key.Grown, Math.Min(1, key.Grown / 4f), key.Grown > 0), planted: key.Grown == FULLY_GROWN);
        // In the game the streets have traffic of their own, and nobody stands in its way.
        place.Things.RemoveAll(t => t.Vehicle != null && !place.CarParks.Exists(park => park.Contains(SKRect.Create(t.X, t.Y, t.W, t.D))));
        return place;
    });

    /// <summary>The service that a thing belongs to, and with which it changes.</summary>
    public static Service ServiceOf(Thing thing) => thing.Name switch
    {
        "parking sign" or "charger" => Service.Parking,
        "boxes" => Service.Supplier,
        "staff room" => Service.StaffRoom,
        "cart station" => Service.CartStation,
        "compactor" or "container" => Service.Waste,
        "billboard" => Service.Billboard,
        _ => Service.None,
    };

    /// <summary>The same thing when its service has grown so far; nothing if it isn't there yet.</summary>
    public static Thing? GrownOf(int market, Season season, Thing thing, int grown) =>
        PlaceOf(market, season, grown).Things.Find(t => t.Name == thing.Name && t.X == thing.X && t.Y == thing.Y);

    public static string GroundOf(int market, Season season, int column, int row) =>
        $"{PLACE_FOLDER}m{market}_{season}/ground_{column}_{row}";

    /// <summary>Things with the same look share their picture.</summary>
    public static string PictureOf(int market, Season season, Thing thing)
    {
        var things = PlaceOf(market, season).Things;
        int first = thing.Look == null ? things.IndexOf(thing) : things.FindIndex(t => t.Look == thing.Look);
        return $"{PLACE_FOLDER}m{market}_{season}/thing_{first}";
    }

    public static string PictureOf(int market, Season season, Thing thing, int grown) => $"{PictureOf(market, season, thing)}_{grown}";

    /// <summary>A sign that shows a product, which is known by its group and its number in it, both from 1.</summary>
    public static string PictureOf(int market, Season season, Thing thing, int group, int product) =>
        $"{PictureOf(market, season, thing)}_{group}_{product}";

    /// <summary>The quiz sign with some of its lamps lit, one bit for each.</summary>
    public static string QuizSignOf(int market, Season season, int lamps) => $"{PLACE_FOLDER}m{market}_{season}/quiz_{lamps}";

    /// <summary>The sign of a market with the player's name for it.</summary>
    public static string SignOf(int market, Season season, string name) => $"{SIGN_FOLDER}m{market}_{season}/{name}";

    /// <summary>The owl above its perch.</summary>
    public static string OwlOf(bool hooting) => PLACE_FOLDER + (hooting ? "owl_hooting" : "owl");

    static void HangOwl()
    {
        Hang(OwlOf(hooting: false), new(-0.25f, -0.6f, 0.25f, 0.05f), static g => g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => Streets.Owl(g, 0), new(-0.4f, -0.7f, 0.4f, 0.1f)));
        Hang(OwlOf(hooting: true), new(-0.4f, -0.6f, 0.4f, 0.05f), static g => g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => Streets.Owl(g, 1), new(-0.5f, -0.7f, 0.5f, 0.1f)));
    }

    static Drawing? FindSign(string path)
    {
        if (!path.StartsWith(SIGN_FOLDER, StringComparison.OrdinalIgnoreCase)) return null;
        // Whatever the player wrote comes last, with all its strokes.
        if (path[SIGN_FOLDER.Length..].Split('/', 2) is not [var place, var name] || place.Split('_') is not [['m', var level], var time]
            || !Enum.TryParse<Season>(time, ignoreCase: true, out var season) || level is < '1' or > '5') return null;
        var stage = new Stage(level - '0', season);
        Building.Sign(stage, 0, 0, name);
        return Standing(stage.Things.First(static t => t.Name == "sign"));
    }

    static Drawing? FindPlace(string path)
    {
        if (!path.StartsWith(PLACE_FOLDER, StringComparison.OrdinalIgnoreCase)) return null;
        if (path[PLACE_FOLDER.Length..].Split('/', '_') is not [['m', var level], var name, var what, .. var numbers]
            || !Enum.TryParse<Season>(name, ignoreCase: true, out var season) || level is < '1' or > '5') return null;
        var place = PlaceOf(level - '0', season);
        int[] at = [.. numbers.Select(static n => int.TryParse(n, out int value) ? value : 0)];
        switch (what, at)
        {
            case ("ground", [var column, var row]):
                float x = column * SQUARE_WIDTH, y = row * SQUARE_HEIGHT;
                return new(SKRect.Inflate(SKRect.Create(x, y, SQUARE_WIDTH, SQUARE_HEIGHT), OVERLAP, OVERLAP), g =>
                {
                    g.Bar(x - 1, y - 1, SQUARE_WIDTH + 2, SQUARE_HEIGHT + 2, 0, place.Climate.Grass);
                    place.Floor(g);
                });
            case ("thing", [var index]) when index >= 0 && index < place.Things.Count:
                return Standing(place.Things[index]);
            case ("thing", [var index, var grown]) when index >= 0 && index < place.Things.Count
                && GrownOf(level - '0', season, place.Things[index], grown) is { } now:
                return Standing(now);
            case ("quiz", [var lamps]) when place.Things.Find(static t => t.Name == "quiz sign") is { } sign:
                return Standing(sign with
                {
                    Draw = g => Levels.Build(place.Market, season, services: new(Lamps: lamps)).Things
                        .First(static t => t.Name == "quiz sign").Draw(g),
                });
            case ("thing", [var index, var group, var product]) when index >= 0 && index < place.Things.Count
                && Products.Find((ProductGroup)group, product) is { } offer:
                var offering = Levels.Build(level - '0', season, services: new(Offer: offer));
                return Standing(offering.Things.First(t => t.Name == place.Things[index].Name));
            default:
                return null;
        }
    }

    static Drawing Standing(Thing thing) => new(thing.BringsShadow ? SKRect.Inflate(thing.Room, 0.5f, 0.3f) : thing.Room, g =>
    {
        if (thing.BringsShadow) thing.Shadow?.Invoke(g);
        if (thing.Contour) g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => thing.Draw(g), thing.Room);
        else thing.Draw(g);
    });
}
