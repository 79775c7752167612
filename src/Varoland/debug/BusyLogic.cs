/*
 * Builds two scenes for measuring hidden cost: one with thousands of small objects, one with a
 * crowd finding its way between shelves. Each template method puts its whole scene together and
 * returns the root; from then on the components do the work frame by frame. Busy carries the load
 * of the first scene, and Restless keeps the walkers of the second on the move.
 */
namespace Varoland;

/// <summary>What costs time without being seen, for measuring: <c>--show Debug/BusyWays --measure 10</c>.</summary>
static class BusyLogic
{
    const int OBJECTS = 5000;
    const int ROUTINES = 300;
    const int WALKERS = 65;

    /// <summary>Many objects, each with a little to do every frame, and some with a routine.</summary>
    [Template("Debug/BusyLogic")]
    static SceneObject Build()
    {
        var root = new SceneObject("BusyLogic");
        // Thing0 goes under the root, Thing1 to Thing9 under Thing0, Thing10 under the root again,
        // which makes 500 groups of ten. Index 0 has to go to the root, since the other branch
        // needs a last child to hang things on.
        for (int i = 0; i < OBJECTS; i++)
            new SceneObject("Thing" + i, i % 10 == 0 ? root : root.Child(root.Children.Count - 1)!).With(new Busy { Works = i < ROUTINES });
        return root;
    }

    sealed class Busy : Component
    {
        public bool Works { get; init; }
        float age;

        protected override void EachFrame() => age += Host.Clock.FrameDelta;

        protected override void Started()
        {
            if (Works)
                StartRoutine(Work());
        }

        IEnumerator<Wait> Work()
        {
            while (true)
            {
                Object.LocalPosition = new(Host.Random.NextSingle(), 0, 0);
                yield return Host.Random.Next(3) switch
                {
                    0 => Wait.Frame,
                    1 => Wait.Step,
                    _ => Wait.Seconds(0.1),
                };
            }
        }
    }

    /// <summary>A crowd between rows of shelves, each on the way to somewhere else.</summary>
    [Template("Debug/BusyWays")]
    static SceneObject Ways()
    {
        const int width = 16,
            depth = 18;
        var root = new SceneObject("BusyWays").With(new NavSurface { Size = new(width, depth) });
        // Five rows of shelves at z 2, 5, 8, 11 and 14, with gaps at x 6 and 12 to walk through.
        for (int x = 1; x < width - 1; x++)
        for (int z = 2; z < depth - 1; z += 3)
            if (x % 6 != 0)
                root.Add(new SceneObject("Shelf") { LocalPosition = new(x, 0, z) }.With(new NavObstacle { Center = new(0.5f) }));
        for (int i = 0; i < WALKERS; i++)
            root.Add(
                new SceneObject("Walker") { LocalPosition = new(0.5f + i % width, 0, 0.5f + i / width % 2) }.With(
                    new NavAgent { Priority = i, Speed = 1.2f },
                    new Restless()
                )
            );
        return root;
    }

    sealed class Restless : Component
    {
        protected override void EachFrame()
        {
            var agent = Get<NavAgent>()!;
            // 16 and 18 repeat width and depth from Ways and have to change with them.
            if (!agent.HasPath)
                agent.SetDestination(new(Host.Random.NextSingle() * 16, 0, Host.Random.NextSingle() * 18));
        }
    }
}
