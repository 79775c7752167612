namespace Varoland;

/// <summary>
/// Everybody who walks: "Prefabs/Actors/" and the ID of their record. Below "Root" are the front and the back view with an animator each,
/// and the places where carts hang, also one for each view.
/// </summary>
static class FigureTemplates
{
    // States of the animators; a trigger of the same name starts them.
    public const string TAP = Actor.ANIM_TRIGGER_CHEER;
    public const string GRAB = Actor.ANIM_TRIGGER_GRAB;
    public const string FILL_UP = Actor.ANIM_TRIGGER_FILL_UP;
    public const string CLEAN_UP = Actor.ANIM_TRIGGER_CLEAN_UP;
    public const string CASH_UP = Actor.ANIM_TRIGGER_CASH_UP;
    public const string DANCE = "Dance";
    public const string GAG = "Gag";
    public const string LOCOMOTION = "Locomotion";

    /// <summary>Parameters: above 0 while it walks; the kind of cart in its hands.</summary>
    public const string SPEED = Actor.ANIM_VALUE_SPEED;
    public const string STATE = Actor.ANIM_VALUE_STATE;

    /// <summary>The objects before the figure to which carts are hung, in world units ahead of a grown person.</summary>
    public const string CART = "Cart";
    public const float CART_AHEAD = 0.58f;

    public const string PATH = "Prefabs/Actors/";
    const int MOST_MARKET_LEVEL = 5;

    public static IEnumerable<string> Paths => Looks.Keys.Select(static id => PATH + id);

    public static Func<SceneObject>? Family(string path) =>
        path.StartsWith(PATH, StringComparison.OrdinalIgnoreCase) && Looks.TryGetValue(path[PATH.Length..], out var look)
            ? () => Build(look)
            : null;

    static readonly Dictionary<string, Art.IFigure> Looks = Dress();

    static Dictionary<string, Art.IFigure> Dress()
    {
        var looks = new Dictionary<string, Art.IFigure>(StringComparer.OrdinalIgnoreCase);
        for (int i = 0; i < Art.Figures.People.Length; i++)
        {
            var (_, him, her) = Art.Figures.People[i];
            looks[$"Customer_g{i + 1}_male"] = him;
            looks[$"Customer_g{i + 1}_female"] = her;
        }
        for (int level = 2; level <= MOST_MARKET_LEVEL; level++)
        {
            looks[$"Staff_m{level}_male"] = Art.Figures.Staff(1, level);
            looks[$"Staff_m{level}_female"] = Art.Figures.Staff(0, level);
        }
        for (int i = 0; i < Art.Figures.Clowns.Length; i++)
            looks[$"Clown_{i + 1}"] = Art.Figures.Clowns[i];
        looks["Pug"] = Art.Pug.Pack[0];
        return looks;
    }

    static SceneObject Build(Art.IFigure look)
    {
        bool isGuest = Art.Figures.People.Any(p => ReferenceEquals(p.Him, look) || ReferenceEquals(p.Her, look));
        var root = new SceneObject("Root")
            .Add(View("Front"), View("Back"), Cart("Front"), Cart("Back"))
            .With(new Figure { Look = look, IsGuest = isGuest });
        if (look is Art.Pug)
            root.Add(Dust());
        return new SceneObject("Figure").Add(root);
    }

    /// <summary>What four quick paws stir up.</summary>
    static SceneObject Dust()
    {
        var dust = new ParticleSystem();
        dust.Particles.Style = new()
        {
            Pictures = [Host.Current.Pictures?.Find("Textures/Effects/puff")],
            Colors = [Color.Parse("EBDCC3")],
            Rate = 7,
            Life = (0.4f, 0.7f),
            Size = (0.1f, 0.2f),
            Shrink = 1.6f,
            Speed = (0.1f, 0.25f),
            Spread = 60,
            Alpha = 0.6f,
            StaysBehind = true,
        };
        dust.Particles.Loop = true;
        return new SceneObject("Dust").With(dust);
    }

    static SceneObject View(string name) =>
        new SceneObject(name) { Active = name == "Front" }.With(new Animator { Clips = Clips }, new PuppetRenderer());

    static SceneObject Cart(string view)
    {
        var cart = new SceneObject(CART + view);
        for (int level = 1; level <= MOST_MARKET_LEVEL; level++)
            cart.Add(new SceneObject("Mount" + level).With(new ShoppingCartMount { Level = level }));
        return cart;
    }

    // The figure itself knows how they look; here they only take their time. The second is the one after a tap.
    static AnimationClip[] Clips =>
        [
            new(LOCOMOTION, 1) { Loops = true },
            new(TAP, Art.Clips.Tap.Length),
            new(GRAB, Art.Clips.GrabHigh.Length),
            new(FILL_UP, Art.Clips.FillUp.Length),
            new(CLEAN_UP, 3),
            new(CASH_UP, Art.Clips.Till.Length),
            new(DANCE, Art.Clips.Dance.Length),
            new(GAG, Art.Clips.Gag.Length),
            new(Actor.ANIM_VALUE_JUMP, Art.Pug.Jump.Length),
        ];
}
