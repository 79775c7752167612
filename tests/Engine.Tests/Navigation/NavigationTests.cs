/*
 * Lets walkers loose on a small floor and checks where they go, how they keep clear of obstacles
 * and one another, and what a trigger hears of them. The constructor lays the ground and blocks
 * the row from z = 4 to 5, except for the cell from x = 6 to 7. Tests then add agents with Walker,
 * give them destinations and move time on through the shared host, frame by frame where positions
 * matter on the way. Scene objects are created without naming the host, which is made before them.
 */
namespace Engine.Tests;

/// <summary>A floor of 8 x 8 with a wall across it that leaves one cell open.</summary>
public sealed class NavigationTests : IDisposable
{
    readonly Host host = new(new() { Seed = 1 });
    readonly List<NavObstacle> wall = [];

    public NavigationTests()
    {
        new SceneObject("Ground").With(new NavSurface { Size = new(8, 8) });
        for (int x = 0; x < 8; x++)
            if (x != 6)
                wall.Add(Block(x, 4));
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The object's position is the corner of its cell, and the centre of 0.5 shifts the obstacle
    /// into the middle: Block(6, 4) covers x from 6 to 7 and z from 4 to 5. IsIn counts on this.
    /// </summary>
    static NavObstacle Block(float x, float y)
    {
        var obstacle = new NavObstacle { Center = new(0.5f) };
        new SceneObject("Block") { LocalPosition = new(x, 0, y) }.With(obstacle);
        return obstacle;
    }

    /// <summary>
    /// StoppingDistance is 0 so that tests can compare the last position with the destination
    /// exactly. At 1.5 units a second, six units take four seconds.
    /// </summary>
    static NavAgent Walker(float x, float y, int priority = 50)
    {
        var agent = new NavAgent
        {
            Priority = priority,
            Speed = 1.5f,
            StoppingDistance = 0,
        };
        new SceneObject("Walker") { LocalPosition = new(x, 0, y) }.With(agent);
        return agent;
    }

    /// <summary>
    /// Looks at the walker's position, not its outline, and takes the obstacle for one unit wide.
    /// The margin shrinks the cell on each side: for a block at (3, 4) and 0.1, only x between 3.1
    /// and 3.9 with z between 4.1 and 4.9 counts.
    /// </summary>
    static bool IsIn(NavObstacle obstacle, Vector3 at, float deep = 0.01f)
    {
        var near = obstacle.Object.Position;
        return at.X > near.X + deep && at.X < near.X + 1 - deep && at.Z > near.Z + deep && at.Z < near.Z + 1 - deep;
    }

    [Fact]
    public void ACrowdMakesRoomWithoutSteppingIntoThings()
    {
        var random = new Random(2 + HostOptions.Luck);
        // Gives the middle of a column at z = 1.5 or 7.5, one on either side of the wall, so that
        // the crowd keeps squeezing through the one gap.
        Vector3 Somewhere() => new(random.Next(8) + 0.5f, 0, random.Next(2) * 6 + 1.5f);
        var crowd = Enumerable.Range(0, 24).Select(i => Walker(i % 8 + 0.5f, i / 8 + 0.5f, i)).ToList();
        for (int i = 0; i < 3000; i++)
        {
            foreach (var walker in crowd)
                if (!walker.HasPath)
                    walker.SetDestination(Somewhere());
            host.Frame(0.02);
            // Corners may be brushed.
            Assert.DoesNotContain(crowd, w => wall.Exists(o => IsIn(o, w.Object.Position, 0.1f)));
        }
    }

    [Fact]
    public void AWalkerTakesTheGapAndNeverCrossesTheWall()
    {
        var walker = Walker(1, 1);
        Assert.True(walker.SetDestination(new(1, 0, 7)));
        float way = 0;
        var last = walker.Object.Position;
        for (int i = 0; i < 900 && walker.HasPath; i++)
        {
            host.Frame(0.02);
            Assert.DoesNotContain(wall, o => IsIn(o, walker.Object.Position));
            way += Vector3.Distance(last, walker.Object.Position);
            last = walker.Object.Position;
        }
        Assert.Equal(new(1, 0, 7), last);
        // The shortest way bends at the corners of the gap, (6, 4) and (6, 5): 5.83 + 1 + 5.39 is
        // about 12.2. The rest is leeway for a wider curve.
        Assert.InRange(way, 12, 14.5f);
    }

    [Fact]
    public void TheAnswerFollowsEveryChangeAtOnce()
    {
        // No frame runs in this test, so each answer has to take in the change just before it
        // without an update in between.
        var walker = Walker(1, 1);
        Vector3 beyond = new(2.5f, 0, 6.5f);
        Assert.True(walker.CalculatePath(beyond));
        var stopper = Block(6, 4);
        Assert.False(walker.CalculatePath(beyond));
        Assert.False(walker.SetDestination(beyond));
        Assert.Equal(PathStatus.Partial, walker.PathStatus);
        // The wall begins at z = 4, so the walker is sent to a place just before it instead.
        Assert.InRange(walker.Destination.Z, 3.5f, 4);
        stopper.Object.Position = new(0, 0, 0);
        Assert.True(walker.CalculatePath(beyond));
        stopper.Object.Position = new(6, 0, 4);
        stopper.Enabled = false;
        Assert.True(walker.CalculatePath(beyond));
        stopper.Enabled = true;
        stopper.Object.Destroy();
        Assert.True(walker.CalculatePath(beyond));
        // A quarter of a cell beside something is where one works at it.
        Assert.True(walker.CalculatePath(new(2.75f, 0, 5.25f)));
    }

    [Fact]
    public void WhoseWayIsCutFindsAnother()
    {
        var walker = Walker(6.5f, 1);
        wall[0].Enabled = false;
        Assert.True(walker.SetDestination(new(6.5f, 0, 7)));
        // One second is at most 1.5 units, so the walker is still before the wall when the gap
        // closes. The way round through the cell of wall[0] is about 12.6 units, or 8.4 of the 15
        // seconds.
        host.Run(1);
        Block(6, 4);
        host.Run(15);
        Assert.Equal(new(6.5f, 0, 7), walker.Object.Position);
    }

    [Fact]
    public void WhoIsNearEnoughStops()
    {
        var walker = Walker(1, 1);
        walker.StoppingDistance = 0.5f;
        walker.SetDestination(new(4, 0, 1));
        host.Run(5);
        Assert.False(walker.HasPath);
        Assert.InRange(walker.Object.Position.X, 3.47f, 3.54f);
    }

    [Fact]
    public void TwoWhoMeetPassEachOther()
    {
        Walker(1, 2);
        NavAgent one = Walker(1, 1.5f),
            other = Walker(7, 1.5f, 20);
        one.SetDestination(new(7, 0, 1.5f));
        other.SetDestination(new(1, 0, 1.5f));
        float nearest = FindNearest(one, other, seconds: 8);
        Assert.Equal((new(7, 0, 1.5f), new(1, 0, 1.5f)), (one.Object.Position, other.Object.Position));
        Assert.InRange(nearest, 0.25f, 1);
    }

    /// <summary>The one who makes room is a little ahead, and as fast.</summary>
    [Fact]
    public void TwoWhoGoTheSameWayDontWalkInOneAnother()
    {
        NavAgent one = Walker(1.1f, 1.5f),
            other = Walker(1, 1.5f, 20);
        one.SetDestination(new(7, 0, 1.5f));
        other.SetDestination(new(7, 0, 1.5f));
        // Two seconds are about three of the six units, so both are still walking. They began 0.1
        // apart and must have spread to at least 0.25.
        host.Run(2);
        Assert.True(one.HasPath && other.HasPath);
        Assert.InRange(Vector3.Distance(one.Object.Position, other.Object.Position), 0.25f, 1);
    }

    /// <summary>A slow one is ahead, and another one walks where there would be room to pass.</summary>
    [Fact]
    public void WhoeverIsHeldUpKeepsADistance()
    {
        NavAgent hasty = Walker(1, 1.5f),
            slow = Walker(1.5f, 1.5f, 20),
            companion = Walker(1.5f, 1.12f, 30);
        (hasty.Speed, slow.Speed, companion.Speed) = (1.25f, 0.75f, 0.75f);
        hasty.SetDestination(new(7, 0, 1.5f));
        slow.SetDestination(new(7, 0, 1.5f));
        companion.SetDestination(new(7, 0, 1.12f));
        // Unhindered, the hasty one gains 0.5 units a second and would be on top of the slow one
        // after a second.
        Assert.InRange(FindNearest(hasty, slow, seconds: 5), 0.28f, 0.5f);
    }

    float FindNearest(NavAgent one, NavAgent other, int seconds)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < 50 * seconds; i++)
        {
            host.Frame(0.02);
            nearest = Math.Min(nearest, Vector3.Distance(one.Object.Position, other.Object.Position));
        }
        return nearest;
    }

    sealed class Mat : Component
    {
        public readonly List<string> Entered = [];

        protected override void TriggerEntered(BoxCollider other) => Entered.Add(other.Name);
    }

    [Fact]
    public void ATriggerHearsOfEachEntryOnce()
    {
        var mat = new Mat();
        new SceneObject("Mat") { LocalPosition = new(3, 0, 1) }.With(mat, new BoxCollider { IsTrigger = true, Center = new(0.5f) });
        var walker = Walker(1, 1.5f);
        walker.Object.With(new Body(), new BoxCollider());
        // Crosses the whole mat, five units in about 3.3 seconds. The many frames spent inside
        // must add no further entry.
        walker.SetDestination(new(6, 0, 1.5f));
        host.Run(4);
        Assert.Equal(["Walker"], mat.Entered);
        walker.SetDestination(new(1, 0, 1.5f));
        host.Run(4);
        Assert.Equal(["Walker", "Walker"], mat.Entered);
    }

    [Fact]
    public void SixtyFivePeopleCostLittle()
    {
        var random = new Random(3 + HostOptions.Luck);
        var crowd = Enumerable.Range(0, 65).Select(_ => Walker(random.NextSingle() * 8, random.NextSingle() * 3.5f)).ToList();
        // The quietest stretch tells what they cost, the others what else the machine does.
        Assert.InRange(Enumerable.Range(0, 30).Min(_ => Walk(frames: 100)), 0, 3);

        // Gives the milliseconds per frame, averaged over the stretch and including the search for
        // new paths.
        double Walk(int frames)
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            for (int i = 0; i < frames; i++)
            {
                foreach (var agent in crowd)
                    if (!agent.HasPath)
                        agent.SetDestination(new(random.NextSingle() * 8, 0, random.NextSingle() * 8));
                host.Frame(0.02);
            }
            return watch.Elapsed.TotalMilliseconds / frames;
        }
    }
}
