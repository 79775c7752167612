/*
 * Sets one walker per figure template into a market and lets it circle a small square. The
 * walker's number decides everything that differs: variation, bag or cart, starting place, phase
 * and gesture. Marcher computes its place anew from the clock in each frame and keeps no progress
 * of its own, so the walkers stay in step with their numbers.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>Everybody who can walk, in all directions and movements: <c>--show Debug/Parade</c>.</summary>
static class Parade
{
    /// <summary>
    /// The empty entry is a corner at which nothing is done.
    /// </summary>
    static readonly string[] States = ["", FigureTemplates.TAP, FigureTemplates.GRAB, FigureTemplates.FILL_UP, FigureTemplates.CLEAN_UP];

    [Template("Debug/Parade")]
    static SceneObject Build()
    {
        var floor = new SceneObject("Parade");
        floor.Add(new SceneObject("Market").With(new Market { Preset = TheLists.TryGetMarket(5) }), CameraRig.Build());
        int number = 0;
        foreach (string path in FigureTemplates.Paths)
            floor.Add(new SceneObject("Walker").With(new DepthGroup(), new Marcher { Number = number++, Path = path }));
        return floor;
    }

    /// <summary>Walks round a square; stops at its corners to do something.</summary>
    sealed class Marcher : Component
    {
        public required int Number { get; init; }
        public required string Path { get; init; }

        SceneObject root = null!;

        protected override void Created()
        {
            root = Host.Templates.Build(Path, Object)!.Find("Root")!;
            root.Get<Figure>()!.Variation = Number % 3;
            // Bags go to 1, 5, 9 and so on, carts to the even numbers, so nobody has both.
            root.Get<Figure>()!.HasBag = Number % 4 == 1;
            if (Number % 2 == 0)
                GiveCart();
            // Puts the figure in its place at once instead of leaving it at the origin until the
            // first frame.
            EachFrame();
        }

        void GiveCart()
        {
            bool isChild = root.Get<Figure>()!.Look.Build.Size < 0.8f;
            // Cart paths are taken in pairs, the second for small figures. Number 6 gives index 6,
            // or 7 for a child; after eight pairs number 16 starts again at the first.
            var cart = Host.Templates.Build(CartTemplates.Paths.ElementAt(Number / 2 % 8 * 2 + (isChild ? 1 : 0)), Object)!;
            // Copied first, because a new parent takes the half out of the children being walked
            // through. Each half goes to the part of the figure that carries its name.
            foreach (var half in cart.Children.ToArray())
                half.SetParent(root.Find(FigureTemplates.CART + half.Name)!, keepWorldPlace: false);
        }

        protected override void EachFrame()
        {
            const float length = 1.6f,
                rest = 1.4f;
            // A side takes 3 (1.6 of walking, 1.4 of rest), a round 12. The share per number keeps
            // the walkers from moving in unison.
            double time = (Host.Clock.Now * 0.9 + Number * 1.37) % (4 * (length + rest));
            int side = (int)(time / (length + rest));
            // Capped at the length, which makes the rest: at time 5 the walker is on side 1, and
            // the 2 left over become 1.6, the corner.
            float along = Math.Min((float)(time % (length + rest)), length);
            (float x, float z, bool back, bool mirrored) = side switch
            {
                0 => (along, 0f, true, false),
                1 => (length, along, true, true),
                2 => (length - along, length, false, false),
                _ => (0, length - along, false, true),
            };
            // Six to a row, 2.4 apart. The square takes 1.6 of that, which leaves a gap of 0.8.
            Object.LocalPosition = new(1.5f + Number % 6 * 2.4f + x, 0, 1.5f + Number / 6 * 2.4f + z);
            // Relies on the front being the first child of the root and the rear the second. One
            // of them is shown, and mirroring makes four directions out of the two.
            var (front, rear) = (root.Children[0], root.Children[1]);
            (front.Active, rear.Active) = (!back, back);
            root.LocalScale = new(mirrored ? -1 : 1, 1, 1);
            var animator = (back ? rear : front).Get<Animator>()!;
            bool rests = along >= length;
            animator.SetFloat(FigureTemplates.SPEED, rests ? 0 : 1);
            animator.SetInt(FigureTemplates.STATE, Number % 2 == 0 ? (int)CartType.CART : 0);
            // Only those without a cart, and only out of standing or walking, so that a running
            // gesture isn't triggered again in each frame of the rest.
            if (
                rests
                && Number % 2 == 1
                && animator.State is "" or FigureTemplates.LOCOMOTION
                && States[(Number + side) % States.Length] is { Length: > 0 } state
            )
                animator.SetTrigger(state);
        }
    }
}
