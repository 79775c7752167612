namespace Varoland;

/// <summary>What costs time without being seen, for measuring: <c>--show Debug/BusyWays --measure 10</c>.</summary>
static class BusyLogic
{
    const int Objects = 5000;
    const int Routines = 300;
    const int Walkers = 65;

    /// <summary>Many objects, each with a little to do every frame, and some with a routine.</summary>
    [Template("Debug/BusyLogic")]
    static SceneObject Build()
    {
        var root = new SceneObject("BusyLogic");
        for (int i = 0; i < Objects; i++)
            new SceneObject("Thing" + i, i % 10 == 0 ? root : root.Child(root.Children.Count - 1)!).With(new Busy { Works = i < Routines });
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
        const int Width = 16,
            Depth = 18;
        var root = new SceneObject("BusyWays").With(new NavSurface { Size = new(Width, Depth) });
        for (int x = 1; x < Width - 1; x++)
        for (int z = 2; z < Depth - 1; z += 3)
            if (x % 6 != 0)
                root.Add(new SceneObject("Shelf") { LocalPosition = new(x, 0, z) }.With(new NavObstacle { Center = new(0.5f) }));
        for (int i = 0; i < Walkers; i++)
            root.Add(
                new SceneObject("Walker") { LocalPosition = new(0.5f + i % Width, 0, 0.5f + i / Width % 2) }.With(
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
            if (!agent.HasPath)
                agent.SetDestination(new(Host.Random.NextSingle() * 16, 0, Host.Random.NextSingle() * 18));
        }
    }
}
