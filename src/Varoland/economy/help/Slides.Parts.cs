using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// What slides are made with; places are counted from the middle.
static partial class Slides
{
    /// <summary>A picture that moves again and again. The movement is told the time and says where the named parts are.</summary>
    static SceneObject Slide(float seconds, Action<Posing, float> move, params ReadOnlySpan<SceneObject> parts) =>
        Filling("Slide", new Animator { Clips = [new("Show", seconds, move) { Loops = true }] }).Add(parts);

    static SceneObject Piece(string name, string picture, float side, float x, float y) =>
        Icon(name, IconOf("Textures/" + picture), side).At(x, y);

    static SceneObject Goods(string name, int group, int number, float side, float x, float y) =>
        Piece(name, $"UI/ui_icon_product_g{group}_{number}", side, x, y);

    static SceneObject Box(string name, float width, float height, float x, float y, Color color, float radius = 11.5f, float lip = 0) =>
        Rect(
                name,
                width,
                height,
                new Shape
                {
                    Style = new()
                    {
                        Radius = radius,
                        Fill = color,
                        Lip = lip,
                        LipColor = Deep(color),
                    },
                    IsPointerTarget = false,
                }
            )
            .At(x, y);

    /// <summary>Its finger points at the place.</summary>
    static SceneObject Hand(float x, float y) => Piece("Hand", "Games/Hand", 92, x + 24, y - 36);

    static void Move(this PartPose part, float x, float y) => part.Move = new(x, y, 0);

    static void Grow(this PartPose part, float size) => part.Scale = new(size, size);

    /// <summary>Comes up at a time and is gone before.</summary>
    static void PopUp(this PartPose part, float time, float from)
    {
        part.Alpha = time < from ? 0 : 1;
        part.Grow(Art.Motion.Pop(Math.Clamp((time - from) / POP_SECONDS, 0, 1)));
    }

    /// <summary>Taps at these times.</summary>
    static void Tap(this PartPose hand, float time, params ReadOnlySpan<float> at)
    {
        foreach (float tap in at)
            if (MathF.Abs(time - tap) is < 0.16f and var off)
                hand.Grow(0.84f + off);
    }

    static float Key(float time, params ReadOnlySpan<float> keys) => Art.Motion.Key(time, keys);
}
