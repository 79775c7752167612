using SkiaSharp;

namespace Varoland;

/// <summary>Puts a drawn place on the floor: its grounds, and each of its things as a picture of its own.</summary>
static class Scenery
{
    /// <summary>The ground is cut into squares of this size, so that only what is in view takes memory; they overlap a little.</summary>
    const int GroundOrder = -100;
    const float Piece = 6, Overlap = 0.05f;

    /// <param name="name">Tells this place from others, for pictures that are kept on disk.</param>
    /// <param name="around">The part of the ground that is ever seen, in cells.</param>
    public static void Add(SceneObject parent, Art.Stage stage, string name, SKRect around)
    {
        foreach (var ground in Ground(stage, name, around)) Card("Ground", parent, default, GroundOrder, ground);
        var looks = new Dictionary<object, Picture>();
        for (int i = 0; i < stage.Things.Count; i++)
        {
            var thing = stage.Things[i];
            object look = thing.Look ?? (object)thing;
            if (!looks.TryGetValue(look, out var picture)) looks[look] = picture = PictureOf(thing, $"{name}/{thing.Look ?? $"{thing.Name}{i}"}");
            var card = Card(thing.Name, parent, new(thing.X, 0, thing.Y), 0, picture);
            card.Add(new DepthGroup { Size = new(thing.W, thing.D) });
        }
    }

    static SceneObject Card(string name, SceneObject parent, Vector3 at, int order, Picture picture)
    {
        var card = new SceneObject(name, parent)
        {
            LocalPosition = at, LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0),
        };
        card.Add(new SpriteRenderer { Picture = picture, Order = order });
        return card;
    }

    static Picture PictureOf(Art.Thing thing, string name)
    {
        var room = thing.Room;
        return new(name, new(room.Left, -room.Bottom, room.Width, room.Height), density =>
        {
            var sprite = Art.Sprite.Bake(density, room, thing.Draw);
            return new(sprite.Image, new(sprite.Anchor.X, sprite.Anchor.Y));
        }) { IsLasting = true };
    }

    static IEnumerable<Picture> Ground(Art.Stage stage, string name, SKRect around)
    {
        float left = Art.Iso.P(around.Left, around.Bottom).X, right = Art.Iso.P(around.Right, around.Top).X;
        float top = Art.Iso.P(around.Right, around.Bottom).Y, bottom = Art.Iso.P(around.Left, around.Top).Y;
        for (float y = top; y < bottom; y += Piece)
            for (float x = left; x < right; x += Piece)
            {
                var room = new SKRect(x, y, x + Piece + Overlap, y + Piece + Overlap);
                var drawing = new Art.Drawing(room, g =>
                {
                    g.Bar(room.Left - 1, room.Top - 1, room.Width + 2, room.Height + 2, 0, stage.Climate.Grass);
                    lock (stage) stage.Floor(g);
                });
                yield return new($"{name}/ground {x:F0} {y:F0}", new(room.Left, -room.Bottom, room.Width, room.Height), density =>
                {
                    var (image, anchor) = drawing.Paint(density);
                    return new(image, new(anchor.X, anchor.Y));
                }) { IsLasting = true };
            }
    }
}
