namespace Varoland;

/// <summary>
/// One picture of a thing that is put together from several, and how it looks turned; what has no such picture is mirrored. Without any
/// it keeps the place for one that comes later.
/// </summary>
public sealed record SpriteLayer(Picture? Sprite, Picture? Turned = null, Vector2 Offset = default)
{
    const string TURNED = "_turned";

    /// <summary>The picture at a path; what must be there and is not becomes a warning sign.</summary>
    public static SpriteLayer At(string path) => Find(path) ?? new(SpriteLoader.GetInstance().TryGetSprite(path));

    public static SpriteLayer? Find(string path) =>
        Host.Current.Pictures?.Find(path) is { } picture ? new(picture, Host.Current.Pictures.Find(path + TURNED)) : null;

    public void Show(SpriteRenderer renderer, bool turned)
    {
        renderer.Picture = turned && Turned != null ? Turned : Sprite;
        renderer.Mirrored = turned && Turned == null;
    }
}

/// <summary>The pictures of one part of a thing, the lowest first, and what it throws on the ground.</summary>
public sealed record SpriteLayers(IReadOnlyList<SpriteLayer> Values, SpriteLayer? Shadow = null)
{
    public const string PATH = "Textures/Elements/";

    const string SHADOW = "_shadow";

    public int Count => Values.Count;

    public SpriteLayers With(int index, SpriteLayer layer) =>
        this with
        {
            Values = [.. Values.Take(index), layer, .. Values.Skip(index + 1)],
        };

    /// <summary>
    /// One stack for each cell that a thing covers. A whole picture belongs to the first cell; the others then only keep their place.
    /// Its further layers carry a number from 1 behind its name.
    /// </summary>
    public static List<SpriteLayers> Of(ElementEntity entity, string variant = "")
    {
        string path = PATH + entity.ID;
        // Structures around the floor are drawn with their surroundings.
        var body = ElementKinds.Of(entity) is { IsOnFloor: true } ? SpriteLayer.At(path + variant) : SpriteLayer.Find(path) ?? new(null);
        var whole = new List<SpriteLayer> { body };
        while (SpriteLayer.Find($"{path}_{whole.Count}") is { } next)
            whole.Add(next);
        // Goods stand before the shelf.
        if (entity is ShelfEntity && whole.Count == 1)
            whole.Add(new(null));
        var layers = new List<SpriteLayers> { new(whole, SpriteLayer.Find(path + SHADOW)) };
        for (int i = 1; i < entity.Parts?.Count; i++)
            layers.Add(new([new(null)]));
        return layers;
    }
}
