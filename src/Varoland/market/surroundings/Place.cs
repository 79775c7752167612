using Art;

namespace Varoland;

/// <summary>The things around a market's floor. Some come, go and change with the services that they belong to.</summary>
public sealed class Place(int market, Season season) : Component
{
    readonly List<(SceneObject Object, Thing Thing)> things = [];

    public void Add(SceneObject what, Thing thing) => things.Add((what, thing));

    /// <summary>Shows each service as far as it has grown.</summary>
    public void Show(Func<Service, int> levelOf)
    {
        foreach (var (what, thing) in things)
        {
            if (Gallery.ServiceOf(thing) is not (not Service.None and var service))
                continue;
            int level = levelOf(service);
            bool wasActive = what.Active;
            what.Active = Gallery.GrownOf(market, season, thing, level) != null;
            // No sparkle for what stood there when the market opened.
            if (what.Active && !wasActive && TheGame.Market is { IsLoaded: true })
                EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ELEMENT, what.Position + Vector3.UnitY, null, 0);
            // Picture for the reached level; things that come one by one keep theirs.
            if (what.Active && !thing.BringsShadow && what.Get<SpriteRenderer>() is { } sprite)
                sprite.Picture = Host.Pictures?.Find(Gallery.PictureOf(market, season, thing, level));
        }
    }

    public SceneObject? Find(string name) => things.Find(t => t.Thing.Name == name).Object;

    /// <summary>Puts a product on the sign of that name.</summary>
    public void ShowProduct(string name, Product product)
    {
        var (what, thing) = things.Find(t => t.Thing.Name == name);
        if (what?.Get<SpriteRenderer>() is { } sprite)
            sprite.Picture = Host.Pictures?.Find(Gallery.PictureOf(market, season, thing, (int)product.Type, product.Index))
                ?? sprite.Picture;
    }

    /// <summary>Shows what is left in the cart station.</summary>
    public void ShowCarts(CartStation station)
    {
        if (Find("cart station")?.Get<SpriteRenderer>() is { } sprite)
            sprite.Picture = Host.Pictures?.Find(SpriteLayers.PATH + IDFactory.GetCartStackId(station)) ?? sprite.Picture;
    }

    public void ShowQuizLamps(int lamps)
    {
        if (Find("quiz sign")?.Get<SpriteRenderer>() is { } sprite)
            sprite.Picture = Host.Pictures?.Find(Gallery.QuizSignOf(market, season, lamps)) ?? sprite.Picture;
    }

    /// <summary>Lets the pointer meet an element wherever its things stand, and hangs its signs over the first of them.</summary>
    public void Give(Element? element, params ReadOnlySpan<string> names)
    {
        if (element == null)
            return;
        bool isFirst = true;
        foreach (var (what, thing) in things)
        {
            if (!names.Contains(thing.Name))
                continue;
            var size = new Vector3(thing.W, thing.Tall, thing.D);
            var touch = new SceneObject("Touch", element.Object) { Layer = Varoland.Layers.ELEMENT, Position = what.Position };
            var box = new BoxCollider { Center = size / 2, Size = size };
            // Some things are still to come. A press a little beside is forgiven, but over the low trolleys it is meant for the shelves behind them.
            var sprite = element is CartStation ? what.Get<SpriteRenderer>() : null;
            box.Counts = ray => what.Active && sprite?.IsMissedBy(ray) != true;
            touch.Add(box);
            if (isFirst)
                element.SignPlace = what.Position - element.Object.Position + size with { X = size.X / 2, Z = size.Z / 2 };
            isFirst = false;
        }
        // The surroundings have obstacles of their own where something is drawn.
        element.Obstacle = false;
        if (!isFirst)
            element.SetColliderEnabled(false);
    }
}
