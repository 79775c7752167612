namespace Varoland;

/// <summary>One picture of a thing that is put together from several. Without a picture it keeps the place for one that comes later.</summary>
public sealed record SpriteLayer(Picture? Sprite, Vector2 Offset = default);

/// <summary>The pictures of one part of a thing, the lowest first.</summary>
public sealed record SpriteLayers(params IReadOnlyList<SpriteLayer> Values)
{
    const string PATH = "Textures/Elements/";

    public int Count => Values.Count;

    /// <summary>
    /// One stack for each cell that a thing covers. A whole picture belongs to the first cell; the others then only keep their place.
    /// Its further layers carry a number from 1 behind its name.
    /// </summary>
    public static List<SpriteLayers> Of(ElementEntity entity)
    {
        var loader = SpriteLoader.GetInstance();
        var pictures = Host.Current.Pictures;
        var whole = new List<SpriteLayer> { new(loader.TryGetSprite(PATH + entity.ID)) };
        while (pictures?.Find($"{PATH}{entity.ID}_{whole.Count}") is { } next) whole.Add(new(next));
        // Goods stand before the shelf.
        if (entity is ShelfEntity && whole.Count == 1) whole.Add(new(null));
        var layers = new List<SpriteLayers> { new(whole) };
        for (int i = 1; i < entity.Parts?.Count; i++) layers.Add(new(new SpriteLayer(null)));
        return layers;
    }
}
