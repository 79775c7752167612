/*
 * Builds the scenery of one market as a tree of scene objects, from what the Gallery lists for
 * that market and season. Family turns a path into a factory, and Build does the work: it lays the
 * ground, stands up the things, and adds walkable ground, car parks, traffic and animals. All of
 * it hangs on one corner object, so positions in the helpers are relative to that corner. Place,
 * on the same corner, keeps the things so that their pictures can change later. The order matters
 * in Build, since later steps use what earlier ones made.
 */
using Art;

namespace Varoland;

/// <summary>The places around the five market floors: ground, walls, streets, houses and trees, in the colours of the season.</summary>
static class Surroundings
{
    const string PATH = "Prefabs/Environments/Environment_m";

    /// <summary>Below everything that lies or stands on it.</summary>
    const int GROUND_ORDER = -10;

    /// <summary>How far around the middle of the floor one can ever see, in squares of ground.</summary>
    const int COLUMNS = 7;
    const int ROWS = 4;

    /// <summary>
    /// Pictures are flat, so whatever holds one is turned by the camera's two angles. Colliders,
    /// obstacles and walkable ground sit on objects without this turn, because they have to follow
    /// the ground.
    /// </summary>
    static readonly Vector3 ToCamera = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0);

    /// <summary>
    /// Answers with a factory and builds nothing yet; null means that the path is none of these.
    /// Case is ignored, and only the one character after the prefix counts: "…Environment_m3" leads
    /// to Build(3), "…Environment_m6" to null.
    /// </summary>
    public static Func<SceneObject>? Family(string path) =>
        path.StartsWith(PATH, StringComparison.OrdinalIgnoreCase)
        && path.Length > PATH.Length
        && path[PATH.Length] is >= '1' and <= '5' and var level
            ? () => Build(level - '0')
            : null;

    /// <summary>
    /// Takes the market's number from 1 to 5. Tables that begin at zero, such as Levels.Sizes, are
    /// read with market - 1.
    /// </summary>
    static SceneObject Build(int market)
    {
        var season = (Season)SeasonManager.GetCurrentSeason();
        // The market puts its surroundings one cell in from its corner.
        var place = new Place(market, season);
        var corner = new SceneObject("Place") { LocalPosition = new(-1, 0, -1) }.With(place, new NavPoints());
        Lay(corner, market, season);
        Host.Current.Find<CameraController>()?.SetBackgroundColor(SeasonManager.GetColor(SeasonManager.GetCurrentSeason()));
        // Parked vehicles are drawn by lot once, and this list is used from here on. Asking the
        // Gallery again for its things would give sizes that no longer match the vehicles shown.
        var things = Gallery.PlaceOf(market, season).Things.ConvertAll(Park);
        foreach (var thing in things)
        {
            // A thing's X and Y both lie on the ground, so its Y becomes the scene's Z.
            var stood = new SceneObject(thing.Name) { LocalPosition = new(thing.X, 0, thing.Y), LocalAngles = ToCamera };
            if (thing.Name == "sign")
                stood.With(new MarketSign());
            // Only things that have a toy for their name react to taps this way, and only a toy
            // with a vehicle is also repainted.
            if (EnvironmentToy.Of(thing.Name) is { } toy)
            {
                stood.Layer = Layers.ENVIRONMENT_TOY;
                stood.With(toy);
                if (thing.Vehicle is { } parked)
                    toy.OnClickEvent.Listen(toy, Repainter(stood, parked));
            }
            // Place gets the object together with its thing, as it later looks things up by name
            // or service to hide them or swap their pictures.
            place.Add(stood, thing);
            corner.Add(
                stood.With(
                    DepthOf(thing),
                    new SpriteRenderer
                    {
                        Picture = thing.Vehicle is { } car
                            ? Find(car, car.Body, car.Accent)
                            : Find(Gallery.PictureOf(market, season, thing)),
                    }
                )
            );
        }
        // Gets the list with the vehicles already exchanged, so that people walk around the cars
        // that really stand there.
        LayWays(corner, market, season, things);
        // A car park has no picture here, just a box 0.02 high, flat on the ground, that can be
        // tapped.
        foreach (var park in Gallery.PlaceOf(market, season).CarParks)
            corner.Add(
                new SceneObject("Car park") { LocalPosition = new(park.Left, 0, park.Top), Layer = Layers.PARKING }.With(
                    new Touchable(),
                    new BoxCollider { Center = new(park.Width / 2, 0, park.Height / 2), Size = new(park.Width, 0.02f, park.Height) }
                )
            );
        corner.Add(
            new SceneObject("Traffic").With(
                new VehicleController
                {
                    Lanes =
                    [
                        .. Gallery
                            .PlaceOf(market, season)
                            .Lanes.Select(static l => (new Vector2(l.From.X, l.From.Y), new Vector2(l.To.X, l.To.Y))),
                    ],
                }
            )
        );
        // Has to come after the loop over the things, because it looks for the ducks among the
        // corner's children.
        Settle(corner, market, season);
        // The corner keeps its shift of one cell inside this outer object, so the outer one can be
        // positioned without losing it.
        return new SceneObject("Environment").Add(corner);
    }

    /// <summary>Ground that belongs to something: a tap on it means that.</summary>
    sealed class Touchable : InputEventBehaviour;

    /// <summary>What hangs on a wall counts where the wall begins: else it would be drawn over an oven that stands against it.</summary>
    static DepthGroup DepthOf(Thing thing) =>
        !thing.Hangs ? new() { Size = new(thing.W, thing.D) }
        : thing.W > thing.D ? new() { Anchor = new(thing.W / 2, 0, thing.D) }
        : new() { Anchor = new(thing.W, 0, thing.D / 2) };

    /// <summary>Each time others have parked there: anything but a bus or a lorry.</summary>
    static Thing Park(Thing thing)
    {
        if (thing.Vehicle is not { } parked)
            return thing;
        // The upper bound is exclusive, so only kinds numbered below Bus are drawn.
        var kind = (Ride)VehicleController.Chance.Next((int)Ride.Bus);
        // With -1 no earlier colour is ruled out; the accent still differs from the body.
        var (body, accent) = Vehicle.Colorize(-1, -1);
        // Negative when the new vehicle is shorter. Half of it is taken from the position and all
        // of it added to the size, so the middle stays: from 4 with length 2, one unit longer
        // gives 3.5 with length 3, and the middle is 5 both times.
        float longer = Vehicles.Length(kind) - Vehicles.Length(parked.Kind);
        var (x, y) = parked.Turned ? (longer, 0f) : (0f, longer);
        return thing with
        {
            X = thing.X - x / 2,
            Y = thing.Y - y / 2,
            W = thing.W + x,
            D = thing.D + y,
            Vehicle = new(kind, parked.Turned, VehicleController.Chance.Next(2) == 0, body, accent),
        };
    }

    // Every tap gives a parked vehicle two new colours.
    static Action Repainter(SceneObject vehicle, Parked parked)
    {
        // Kept by the returned action, one pair for each vehicle, so that every tap can avoid the
        // colours of the tap before.
        var colors = (parked.Body, parked.Accent);
        return () =>
        {
            colors = Vehicle.Colorize(colors.Body, colors.Accent);
            // The sprite is added only after this action is made, but a tap comes later still, so
            // it is there by then.
            vehicle.Get<SpriteRenderer>()!.Picture = Find(parked, colors.Body, colors.Accent);
        };
    }

    /// <summary>
    /// The colours come from the arguments, not from the parked vehicle's own Body and Accent,
    /// which stay as they were first drawn.
    /// </summary>
    static Engine.Picture? Find(Parked parked, int body, int accent) =>
        Find(Gallery.VehicleOf(parked.Kind, body, accent, parked.Back, parked.Turned));

    // People walk on the floor and the pavements, and around everything that stands there.
    static void LayWays(SceneObject corner, int market, Season season, List<Thing> things)
    {
        var stage = Gallery.PlaceOf(market, season);
        var (wide, deep) = Levels.Sizes[market - 1];
        // The Shelter works out its corners from this object's place, so it shares the object and
        // the size of the floor.
        corner.Add(new SceneObject("Floor").With(new NavSurface { Size = new(wide, deep) }, new Shelter { Size = new(wide, deep) }));
        foreach (var walk in stage.Walks)
            corner.Add(
                new SceneObject("Walk") { LocalPosition = new(walk.Left, 0, walk.Top) }.With(
                    new NavSurface { Size = new(walk.Width, walk.Height) }
                )
            );
        // An object of its own, since the thing's own one is turned to the camera and can be
        // hidden by Place; the obstacle stays upright and is not hidden with it.
        foreach (var thing in things)
            corner.Add(
                new SceneObject("Obstacle") { LocalPosition = new(thing.X, 0, thing.Y) }.With(
                    new NavObstacle { Center = new(thing.W / 2, 0, thing.D / 2), Size = new(thing.W, 1, thing.D) }
                )
            );

        // Handed out in the order of the marks: of three "way" marks the first becomes
        // Level_Entrance, the second Level_Exit and the third Level_Way.
        string[] ends = ["Level_Entrance", "Level_Exit"];
        int way = 0;
        foreach (var (name, x, y, _) in stage.Marks)
        {
            // One gate serves both ways.
            string[] points = name switch
            {
                "entrance" => ["Market_Entrance", "Market_Exit"],
                "way" => [way < ends.Length ? ends[way++] : "Level_Way"],
                _ => [],
            };
            foreach (string point in points)
                corner.Add(new SceneObject(point) { LocalPosition = new(x, 0, y) });
        }
    }

    // The owl's perches, the ducks' pond, and the board of the tombola.
    static void Settle(SceneObject corner, int market, Season season)
    {
        var marks = Gallery.PlaceOf(market, season).Marks;
        // Starts inactive, so the board stays unseen until it is switched on.
        foreach (var (_, x, y, _) in marks.Where(static m => m.Name == "tombola"))
            corner.Add(
                new SceneObject("Tombola_Sign")
                {
                    LocalPosition = new(x, 0, y),
                    LocalAngles = ToCamera,
                    Active = false,
                }.With(new DepthGroup { Size = Vector2.One }, new SpriteRenderer { Picture = Find("Textures/Events/Tombola_Sign") })
            );
        // The owl hangs below a "Perch" object because Owl.Spawn moves its parent. The owl's own
        // shift, which lifts it to the height of the perch, therefore survives each move; it is
        // taken from the first perch and serves for all.
        var perches = marks.Where(static m => m.Name == "perch").ToList();
        if (perches.Count > 0)
            corner.Add(
                new SceneObject("Perch") { LocalAngles = ToCamera }
                    .With(new DepthGroup())
                    .Add(
                        new SceneObject("Owl")
                        {
                            LocalPosition = new(0, -Iso.P(0, 0, perches[0].Z).Y, 0),
                            Layer = Layers.ENVIRONMENT_TOY,
                        }.With(
                            new SpriteRenderer { Picture = Find(Gallery.OwlOf(hooting: false)) },
                            // Order: in front of its perch.
                            new Owl
                            {
                                BigCollider = true,
                                SpawnPoints = [.. perches.Select(static p => new Vector3(p.X - 0.1f, 0, p.Y - 0.1f))],
                            }
                        )
                    )
            );

        // Pond leads with the first duck and has distances for two followers, so three ducks are
        // the limit. Where there are ducks, there must also be "pond" marks at two different spots
        // or more, as each route ends elsewhere than it began.
        var ducks = corner.Children.Where(static c => c.Name == "duck").ToList();
        if (ducks.Count > 0)
            corner.Add(
                new SceneObject("Pond") { Layer = Layers.ENVIRONMENT_TOY }.With(
                    new Pond
                    {
                        Ducks = ducks,
                        Waypoints = [.. marks.Where(static m => m.Name == "pond").Select(static m => new Vector3(m.X, 0, m.Y))],
                    }
                )
            );
    }

    static void Lay(SceneObject corner, int market, Season season)
    {
        // Sizes are halved to reach the middle; a floor as wide as it is deep has x = 0.
        var (wide, deep) = Levels.Sizes[market - 1];
        // The middle of the floor in the picture, in squares.
        float x = (wide - deep) / 2f * Iso.ACROSS / Gallery.SQUARE_WIDTH,
            y = -(wide + deep) / 2f * Iso.RISE / Gallery.SQUARE_HEIGHT;
        var ground = new SceneObject("Ground") { LocalAngles = ToCamera };
        // Rounding down first covers the part of a square at the edge: x = 0.5 gives columns -7 to
        // 7, x = 0 gives -7 to 6. The squares get no position, so column and row act only through
        // the picture that is chosen.
        for (int column = (int)MathF.Floor(x) - COLUMNS; column < x + COLUMNS; column++)
        for (int row = (int)MathF.Floor(y) - ROWS; row < y + ROWS; row++)
            ground.Add(
                new SceneObject("Square").With(
                    new SpriteRenderer { Order = GROUND_ORDER, Picture = Find(Gallery.GroundOf(market, season, column, row)) }
                )
            );
        corner.Add(ground);
    }

    /// <summary>
    /// Without a store of pictures this is null, and the scenery is still built, only without
    /// anything drawn.
    /// </summary>
    static Engine.Picture? Find(string path) => Host.Current.Pictures?.Find(path);
}
