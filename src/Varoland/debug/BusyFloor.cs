/*
 * Builds a scene out of an open market, walking figures, glitter and a canvas full of signs,
 * registered as a template under its path. Build puts all of it below one object. After that only
 * Strolling acts, moving its figure at each frame by the clock and its own number, so the walkers
 * share no state.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>
/// A full market with everything that frames can hold at once, for measuring: <c>--show Debug/BusyFloor --measure 10</c>.
/// </summary>
static class BusyFloor
{
    const int PEOPLE = 70;
    /// <summary>
    /// Divided evenly among the panels, five on each. The titles count with a fixed 5, so change it
    /// there too if this ratio changes.
    /// </summary>
    const int SIGNS = 60;
    const int PANELS = 12;

    [Template("Debug/BusyFloor")]
    static SceneObject Build()
    {
        var floor = new SceneObject("BusyFloor");
        floor.Add(DemoMarkets.Open(4));
        for (int i = 0; i < PEOPLE; i++)
            floor.Add(Walker(i));
        for (int i = 0; i < 3; i++)
            floor.Add(new SceneObject("Glitter") { LocalPosition = new(3 + i * 4, 0.5f, 4) }.With(Glitter()));

        var canvas = new SceneObject("Canvas", floor);
        canvas.Add<Canvas>();
        for (int i = 0; i < PANELS; i++)
        {
            // Two rows of six: i % 6 is the column and i / 6 the row. The offsets run from 20 in
            // the first column to -20 in the last, so another number of panels needs another
            // layout.
            var panel = Rect("Panel" + i, 150, 84, new Shape { Style = Kit.CardStyle })
                .Pin(i % 6 / 5f, i / 6, (i % 6 - 2.5f) * -8, i < 6 ? 8 : -8);
            for (int k = 0; k < SIGNS / PANELS; k++)
                panel.Add(Rect("Sign", 140, 16, Kit.Title($"Goods {i * 5 + k}", 13, Kit.Ink)).At(0, 30 - k * 15));
            canvas.Add(panel);
        }
        return floor;
    }

    /// <summary>
    /// The renderer goes on before Strolling, which fetches it from the same object and can't do
    /// without it.
    /// </summary>
    static SceneObject Walker(int number)
    {
        var walker = new SceneObject("Walker" + number);
        walker.Add<PuppetRenderer>();
        walker.Add(new Strolling { Number = number });
        return walker;
    }

    static ParticleSystem Glitter()
    {
        var system = new ParticleSystem();
        // Falls back to the second picture if the star isn't found; the entry is null if neither
        // is.
        system.Particles.Style = new()
        {
            Pictures =
            [
                Host.Current.Pictures?.Find("Textures/Effects/star") ?? Host.Current.Pictures?.Find("Textures/UI/ui_icon_indicator_new"),
            ],
            Rate = 66,
            Life = (1.3f, 1.7f),
            Size = (0.1f, 0.2f),
            Speed = (0.4f, 1.4f),
            Spin = (-90, 90),
            Seconds = 1,
        };
        system.Particles.Loop = true;
        return system;
    }

    /// <summary>Walks to and fro along an aisle.</summary>
    sealed class Strolling : Component
    {
        public int Number { get; init; }
        PuppetRenderer figure = null!;

        /// <summary>
        /// Neighbouring numbers share an entry of People: 0 and 1 are him and her of the first, 2
        /// and 3 of the second. The closing call sets place and pose at once, without waiting for a
        /// frame.
        /// </summary>
        protected override void Created()
        {
            figure = Get<PuppetRenderer>()!;
            var (_, him, her) = Art.Figures.People[Number / 2 % Art.Figures.People.Length];
            figure.Look = Host.State<Wardrobe>().Wear(Number % 2 == 0 ? him : her);
            EachFrame();
        }

        protected override void EachFrame()
        {
            // Worked out from the clock instead of added up, so the path doesn't depend on the
            // frame rate. The share of Number spreads the walkers along the way.
            double time = Host.Clock.Now * 0.5 + Number * 1.37;
            // A round is 20 long: z goes from 1 to 11 in the first half and back in the second. At
            // 4 it is 5, seen from behind; at 14 it is 7, from the front.
            float along = (float)(time % 20);
            bool back = along < 10;
            float x = 0.5f + Number % 14,
                z = 1 + (back ? along : 20 - along);
            Object.LocalPosition = new(x, 0, z);
            (figure.IsBack, figure.Mirrored) = (back, true);
            // The offset by Number keeps the figures from walking in step.
            figure.Pose = Art.Clips.Walk.At((float)(Host.Clock.Now + Number * 0.3));
        }
    }
}
