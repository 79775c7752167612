/*
 * Tests the life of scene objects and components: the order of their callbacks, templates and
 * scenes, destruction, routines, delayed calls, fixed steps and pauses. Make builds an object with
 * a Teller, which writes each callback as "name.event" into the shared list. Told reads and
 * empties that list, so an assertion sees only what happened since the last reading. Time moves
 * only when a test calls Frame or Run, mostly in frames of 0.02 seconds, which makes the order
 * exact.
 */
namespace Engine.Tests;

public sealed class SceneTests : IDisposable
{
    const double FRAME = 0.02;
    readonly Host host = new(new() { Width = 64, Height = 64 });
    readonly List<string> told = [];

    public void Dispose() => host.Dispose();

    string Told()
    {
        string all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    /// <summary>
    /// Reports its callbacks through Tell, and runs Doing once per frame so that a test can act in
    /// the middle of one. Doing can be set later, because some actions need objects that are made
    /// after it.
    /// </summary>
    sealed class Teller : Component
    {
        public required Action<string> Tell { get; init; }
        public Action? Doing { get; set; }

        protected override void Created() => Tell($"{Name}.created");

        protected override void Started() => Tell($"{Name}.started");

        protected override void Activated() => Tell($"{Name}.on");

        protected override void Deactivated() => Tell($"{Name}.off");

        protected override void Destroyed() => Tell($"{Name}.destroyed");

        protected override void EachFrame() => Doing?.Invoke();
    }

    Teller Make(string name, SceneObject? parent = null) => (Teller)new SceneObject(name, parent).Add(new Teller { Tell = told.Add });

    [Fact]
    public void ATemplateComesToLifeParentsFirstAndStartsWithTheNextFrame()
    {
        host.Templates.Add("Tree", () =>
        {
            // The child is made first, yet the parent is reported first. Callbacks therefore wait
            // until the template has returned its whole tree and then run from the top down.
            var child = Make("child");
            return Make("parent").Object.Add(child.Object);
        });
        var first = host.Templates.Build("Tree")!;
        Assert.Equal("parent.created parent.on child.created child.on", Told());
        host.Frame(FRAME);
        Assert.Equal("parent.started child.started", Told());

        // Names of templates are found whatever their case: it was added as "Tree".
        var second = host.Templates.Build("tree")!;
        // Hidden before its first frame, so Started is put off until the first frame after it is
        // shown again.
        second.Active = false;
        host.Frame(FRAME);
        Assert.Equal("parent.created parent.on child.created child.on parent.off child.off", Told());
        second.Active = true;
        host.Frame(FRAME);
        Assert.Equal("parent.on child.on parent.started child.started", Told());
        // Each build makes its own objects instead of handing out the first ones again.
        Assert.NotSame(first.Child(0), second.Child(0));
    }

    [Fact]
    public void WhatIsBuiltInsideACreationCallbackLeavesTheOrderOfTheOthers()
    {
        host.Templates.Add("Sign", () => Make("sign").Object);
        host.Templates.Add("Shelf", () =>
        {
            var board = Make("board");
            var rack = Make("rack").Object.Add(board.Object);
            var shelf = new SceneObject("shelf");
            shelf.Add(new Builder());
            return shelf.Add(rack);
        });
        // The shelf's Builder builds a sign while the shelf's own tree is still coming to life.
        // The sign is finished in between, and then rack and board go on in their order, parent
        // first.
        host.Templates.Build("Shelf");
        Assert.Equal("sign.created sign.on rack.created rack.on board.created board.on", Told());
    }

    sealed class Builder : Component
    {
        protected override void Created() => Host.Templates.Build("Sign");
    }

    [Fact]
    public void ATemplateThatFailsLeavesNothingBehind()
    {
        host.Templates.Add("Broken", () =>
        {
            Make("part");
            throw new InvalidOperationException("broken");
        });
        host.Templates.Add("Sound", () => Make("sound").Object);
        // The part was already made when the template threw. It must neither report anything
        // later, mixed in with the next build, nor stay in the scene.
        Assert.Throws<InvalidOperationException>(() => host.Templates.Build("Broken"));
        host.Templates.Build("Sound");
        Assert.Equal("sound.created sound.on", Told());
        Assert.Equal("sound", Assert.Single(host.SceneRoot.Children).Name);
    }

    [Fact]
    public void WhatIsPutBelowSomethingDestroyedEndsWithIt()
    {
        var parent = new SceneObject("parent");
        // The parent counts as destroyed from here on but can still take children. The ghost below
        // it is created, never activated, and destroyed with it. Persist lifts the other child out
        // in time, so that one is activated and started.
        parent.Destroy();
        int frames = 0;
        Make("ghost", parent).Doing = () => frames++;
        var saved = Make("saved", parent);
        saved.Object.Persist();
        host.Run(0.1, FRAME);
        Assert.Equal("ghost.created saved.created saved.on saved.started ghost.destroyed", Told());
        // Not even one frame may run for an object below something destroyed.
        Assert.Equal(0, frames);
        Assert.True(saved.IsActiveAndEnabled);

        // Also after it has long left the tree.
        var late = Make("late", parent);
        host.Run(0.1, FRAME);
        Assert.True(late.IsDestroyed);
    }

    sealed class Shy : Component
    {
        protected override void Activated() => Object.Active = false;
    }

    [Fact]
    public void WhoHidesItselfOnBeingShownLeavesTheOthersInStep()
    {
        var hidden = new SceneObject("hidden") { Active = false };
        Make("first", hidden);
        // Shy stands before the Teller, so it hides the object again before the Teller's turn.
        // Neither the Teller nor the child below may then hear "on", or an "off" without its "on".
        hidden.Add<Shy>();
        hidden.Add(new Teller { Tell = told.Add });
        Told();
        hidden.Active = true;
        Assert.Equal("", Told());
        Assert.False(hidden.IsActiveInHierarchy);
    }

    [Fact]
    public void ASceneComesAlthoughAListenerAndOneOfItsPartsFail()
    {
        host.Templates.AddScene("Shop", () =>
        {
            Make("door");
            throw new InvalidOperationException("no roof");
        });
        // One of the two expected errors comes from this listener, the other from the scene
        // itself. The door made before the failure stays, and SceneLoaded is still told.
        host.SceneUnloaded.Listen(host, static () => throw new InvalidOperationException("deaf"));
        host.SceneLoaded.Listen(host, () => told.Add("loaded"));
        host.LoadScene("Shop");
        host.Frame(FRAME);
        Assert.Equal("door.created door.on loaded", Told());
        Assert.Equal(2, host.Log.ErrorCount);
    }

    [Fact]
    public void DestroyedMeansMissingAtOnceAlsoForThoseWhoseTurnComesLater()
    {
        var killer = Make("killer");
        var victim = Make("victim");
        victim.Doing = () => told.Add("still here");
        host.Frame(FRAME);
        told.Clear();
        // The killer was made first and has its turn before the victim, whose "still here" must
        // therefore not appear even in this same frame.
        killer.Doing = () =>
        {
            victim.Object.Destroy();
            // Destroying twice is allowed and reported once.
            victim.Object.Destroy();
            Assert.Null(victim.Alive());
            Assert.Null(host.Find("victim", inactive: true));
            // Alive and Find treat the victim as gone at once, but its name can still be read.
            Assert.Equal("victim", victim.Name);
            killer.Object.DestroyNow();
        };
        host.Frame(FRAME);
        // A second frame shows that nothing is reported twice or left over.
        host.Frame(FRAME);
        Assert.Equal("victim.off victim.destroyed killer.off killer.destroyed", Told());
        Assert.Equal(0, host.Log.ErrorCount);
        Assert.Empty(host.SceneRoot.Children);
    }

    /// <summary>
    /// Writes a number before each wait and one more at the end: three waits give 0 to 3, and none
    /// gives just 0. The numbers show how far a routine has come.
    /// </summary>
    IEnumerator<Wait> Count(params Wait[] waits)
    {
        for (int i = 0; ; i++)
        {
            told.Add(i.ToString());
            if (i == waits.Length)
                yield break;
            yield return waits[i];
        }
    }

    [Fact]
    public void ARoutineBeginsInsideTheCallAndWaitsForWhatItSays()
    {
        var owner = Make("owner");
        var done = new TaskCompletionSource();
        told.Clear();
        var routine = owner.StartRoutine(Count(Wait.Frame, Wait.Seconds(0.1), Wait.Until(done.Task)));
        // The first number is there without a frame, since the routine runs up to its first wait
        // inside StartRoutine.
        Assert.Equal("0", Told());
        host.Frame(FRAME);
        Assert.Equal("owner.started 1", Told());
        // Four frames make 0.08 seconds, too few for the wait of 0.1. Two more make 0.12, and the
        // 2 appears.
        host.Run(0.08, FRAME);
        Assert.Equal("", Told());
        host.Run(0.04, FRAME);
        Assert.Equal("2", Told());

        // Tasks end also while the game stands still; seconds don't pass.
        host.Clock.Scale = 0;
        // Even a wait of zero seconds needs the clock to move, so this routine stops after its 0,
        // while the finished task lets the older one write its 3.
        owner.StartRoutine(Count(Wait.Seconds(0), Wait.Frame));
        done.SetResult();
        host.Run(1, FRAME);
        Assert.Equal("0 3", Told());
        Assert.True(routine.IsDone);
        host.Clock.Scale = 1;
        host.Run(0.06, FRAME);
        Assert.Equal("1 2", Told());
        Assert.Equal(0, host.Scheduler.RoutineCount);
    }

    [Fact]
    public void AFailureEndsOnlyItsOwnRoutine()
    {
        var owner = Make("owner");
        told.Clear();
        IEnumerator<Wait> Fail()
        {
            yield return Wait.Frame;
            throw new InvalidOperationException("Out of milk");
        }
        owner.StartRoutine(Fail());
        // Here the condition of the wait throws, not the routine's own body. It counts as that
        // routine's failure all the same: its 0 was written and no 1 follows.
        owner.StartRoutine(Count(Wait.Until(() => throw new InvalidOperationException("Out of bread"))));
        owner.StartRoutine(Count(Wait.Frame, Wait.Frame));
        host.Run(0.1, FRAME);
        Assert.Equal("0 0 owner.started 1 2", Told());
        Assert.Equal(2, host.Log.ErrorCount);
        Assert.Equal(0, host.Scheduler.RoutineCount);
    }

    [Fact]
    public void HidingEndsRoutinesButNotDelayedCalls()
    {
        var owner = Make("owner");
        var routine = owner.StartRoutine(Count(Wait.Frame));
        void Ring() => told.Add("ring");
        void Knock() => told.Add("knock");
        // Two delays of the same method stand side by side, and both ring. CancelDelay finds its
        // call by the method, so only the knock is dropped.
        owner.Delay(0.05f, Ring);
        owner.Delay(0.03f, Ring);
        owner.Delay(0.04f, Knock);
        owner.CancelDelay(Knock);
        owner.Object.Active = false;
        told.Clear();
        Assert.True(routine.IsDone);
        // A routine started on a hidden owner is over at once and leaves a warning. Its body
        // doesn't run, or a 0 would stand before the rings.
        Assert.True(owner.StartRoutine(Count()).IsDone);
        Assert.Single(host.Log.Lines, static l => l.Level == LogLevel.Warning);
        host.Run(0.1, FRAME);
        Assert.Equal("ring ring", Told());

        // A delay of zero doesn't call at once but waits for a frame. The owner is destroyed
        // before that, which drops the call.
        owner.Delay(0, Ring);
        Assert.Equal("", Told());
        owner.Object.Destroy();
        host.Run(0.1, FRAME);
        Assert.Equal("owner.destroyed", Told());
        Assert.Equal(0, host.Scheduler.CallCount);
    }

    [Fact]
    public void TenReloadsLeaveNothingBehind()
    {
        var kept = Make("kept");
        kept.Object.Persist();
        host.Templates.AddScene("Shop", () =>
        {
            // Each thing leaves one routine and two calls that can't end by themselves in the 0.1
            // seconds run here. If a reload forgot any, the counts would grow past 20 and 40.
            for (int i = 0; i < 20; i++)
            {
                var thing = Make("thing" + i);
                thing.StartRoutine(Count(Wait.Seconds(1000)));
                thing.Delay(1000, static () => { });
                thing.Repeat(0, 500, static () => { });
            }
        });
        for (int i = 0; i < 10; i++)
        {
            host.LoadScene("Shop");
            host.Run(0.1, FRAME);
            // The kept object isn't among the 20 children, because Persist took it out of the
            // scene's root. FindAll still finds it and gives 21.
            Assert.Equal((20, 40, 20), (host.Scheduler.RoutineCount, host.Scheduler.CallCount, host.SceneRoot.Children.Count));
        }
        Assert.True(kept.IsActiveAndEnabled);
        Assert.Equal(21, host.FindAll<Teller>().Count);
    }

    [Fact]
    public void ALongFrameCountsAThirdOfASecondAndStepsAreEven()
    {
        int steps = 0;
        new SceneObject("counter").Add(new Stepper { Each = () => steps++ });
        // Ten seconds count as 0.33. At 0.02 seconds a step that is 16 steps, with half a step
        // left over.
        host.Frame(10);
        Assert.Equal(16, steps);
        Assert.Equal(0.33, host.Clock.Now, 5);
        steps = 0;
        // 600 frames of a sixtieth make 10 seconds, hence 500 steps, although a frame's length is
        // no multiple of a step's.
        for (int i = 0; i < 600; i++)
            host.Frame(1 / 60.0);
        Assert.Equal(500, steps);
    }

    sealed class Stepper : Component
    {
        public required Action Each { get; init; }

        protected override void EachStep() => Each();
    }

    [Fact]
    public void AGameThatRunsUnfocusedHearsNothingOfPauses()
    {
        using var other = new Host(new() { RunUnfocused = true });
        foreach (var (of, expected) in new[] { (host, "focus False pause True"), (other, "") })
        {
            // A scene object is made without naming a host, so the right one has to be entered
            // before its listener is made.
            of.Enter();
            new SceneObject("listener").Add(new Listener { Tell = told.Add });
            of.Receive(new WindowEvent.FocusChanged(false));
            of.Receive(new WindowEvent.MinimizedChanged(true));
            of.Frame();
            Assert.Equal(expected, Told());
        }
    }

    sealed class Listener : Component
    {
        public required Action<string> Tell { get; init; }

        protected override void AppPaused(bool paused) => Tell($"pause {paused}");

        protected override void AppFocused(bool focused) => Tell($"focus {focused}");
    }
}
