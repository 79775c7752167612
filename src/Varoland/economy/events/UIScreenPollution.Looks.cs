using static Engine.Building;

namespace Varoland;

partial class UIScreenPollution
{
    /// <summary>How much of the window's width the event's bar takes.</summary>
    const float CLOCK = 0.3f;

    [Template("Prefabs/UI/UIScreenPollution")]
    static SceneObject Looks()
    {
        var pollution = new UIScreenPollution { m_Background = new() };
        return Filling("UIScreenPollution", pollution)
            .Add(
                Filling("Content", new CanvasGroup()).Add(Filling("Background", pollution.m_Background, new Lengthwise())),
                // A child of the wiping surface, so that a swipe that begins on the clock wipes, too.
                UISpecialEventBar.Looks()
            );
    }

    /// <summary>The ground is a wide picture: in an upright window it is turned, not squeezed.</summary>
    sealed class Lengthwise : Component
    {
        protected override void Activated() => EachFrame();

        protected override void EachFrame()
        {
            if (Object is not { Rect: { } rect, Parent.Rect.Size: var window })
                return;
            bool isUpright = window.X < window.Y;
            Object.LocalAngles = new(0, 0, isUpright ? 90 : 0);
            rect.SizeDelta = isUpright ? new(window.Y - window.X, window.X - window.Y) : default;
        }
    }

    [Template("Prefabs/Events/Freeze")]
    static SceneObject Freeze() => Litter(6, 4, 178, 3);

    [Template("Prefabs/Events/Leave")]
    static SceneObject Leave() => Litter(7, 4, 192, 7);

    [Template("Prefabs/Events/Confetti")]
    static SceneObject Confetti() => Litter(8, 4, 156, 11);

    /// <summary>Pieces all over the window, each a little off its place in the rows.</summary>
    static SceneObject Litter(int columns, int rows, float size, int seed)
    {
        var chance = new Random(seed);
        var holder = Filling("Litter");
        for (int i = 0; i < columns * rows; i++)
        {
            var piece = Kit.Icon("Piece", null, size * (0.85f + 0.3f * chance.NextSingle())).With(new UIPollutionObject());
            var place = new Vector2(Near(i % columns) / columns, Near(i / columns) / rows);
            // The clock has the lower left corner.
            if (i < columns)
                place.X = float.Lerp(CLOCK, 1, place.X);
            piece.Rect!.AnchorMin = piece.Rect.AnchorMax = place;
            holder.Add(piece);
        }
        return holder;

        float Near(int place) => place + 0.25f + 0.5f * chance.NextSingle();
    }
}
