/*
 * Checks Animator clips, easing curves and tweens by running a Host for stretches of game time and
 * looking at the scene in between. Figure builds the animated object for the Animator tests, while
 * the tween tests make their own objects. Callbacks write into heard, so its content shows what
 * was reported and in which order. xUnit makes a new instance for each test, so neither host nor
 * heard is shared, and Dispose adds to each test the check that no error was logged.
 */
namespace Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    readonly Host host = new(new() { Seed = 1 });
    readonly List<string> heard = [];

    public void Dispose()
    {
        Assert.Equal(0, host.Log.ErrorCount);
        host.Dispose();
    }

    /// <summary>
    /// The arm rests at x = 1 and not at zero, so that a return to rest differs from a reset to the
    /// origin. Wave lasts 1 and lifts the arm by t, so its height shows how far the clip has come.
    /// </summary>
    Animator Figure()
    {
        var figure = new SceneObject("Figure");
        figure.Add(new SceneObject("Arm") { LocalPosition = new(1, 0, 0) });
        var animator = figure.Add<Animator>();
        animator.Clips =
        [
            new("Stand", 2) { Loops = true },
            new AnimationClip("Wave", 1, static (parts, t) => (parts["Arm"].Move, parts["Arm"].Scale) = (new(0, t, 0), new(2, 1))).At(
                0.5f,
                _ => heard.Add("swish")
            ),
            new("Walk", 1) { Loops = true },
        ];
        animator.Ended += heard.Add;
        host.Frame();
        return animator;
    }

    [Fact]
    public void ATriggerPlaysItsClipOnceAndEverythingComesToRestAgain()
    {
        var animator = Figure();
        var arm = host.Find("Arm")!;
        Assert.Equal("Stand", animator.State);
        animator.SetTrigger("Wave");
        // No clip has this name: Wave must play on undisturbed, and Dispose finds no error logged.
        animator.SetTrigger("Somersault");
        host.Run(0.7);
        Assert.Equal(("Wave", 2f), (animator.State, arm.LocalScale.X));
        Assert.Equal(0.7f, arm.LocalPosition.Y, 0.03f);
        // Now 1.2 have passed, more than the length of Wave. The looping Stand reports no end, so
        // heard holds only the swish and Wave.
        host.Run(0.5);
        Assert.Equal(("Stand", 1f, 0f), (animator.State, arm.LocalScale.X, arm.LocalPosition.Y));
        Assert.Equal(["swish", "Wave"], heard);
    }

    [Fact]
    public void WhatIsHiddenMidwayRestsAndTellsNobody()
    {
        var animator = Figure();
        animator.SetTrigger("Wave");
        // Stops before 0.5, where the swish would be heard.
        host.Run(0.3);
        animator.Object.Active = false;
        host.Run(1);
        Assert.Equal(new Vector3(1, 0, 0), host.Find("Arm", inactive: true)!.LocalPosition);
        // A trigger set while the figure is hidden is dropped: had it been kept, the swish would
        // be heard within the next second.
        animator.SetTrigger("Wave");
        animator.Object.Active = true;
        host.Run(1);
        Assert.Equal("Stand", animator.State);
        Assert.Empty(heard);
    }

    [Fact]
    public void ParametersChooseWhatIsPlayedAtRest()
    {
        var animator = Figure();
        animator.Choose = static a => a.GetFloat("Speed") > 0 ? "Walk" : "Stand";
        animator.SetFloat("Speed", 1);
        host.Run(0.1);
        Assert.Equal("Walk", animator.State);
        animator.SetTrigger("Wave");
        host.Run(0.1);
        Assert.Equal("Wave", animator.State);
        // Wave is over after 1.1, and Choose is asked again. Speed is still 1, so Walk comes back
        // and not Stand.
        host.Run(1);
        Assert.Equal("Walk", animator.State);
    }

    /// <summary>
    /// The values follow from the usual formulas at 0.5: easeOutQuart is 1 - 0.5^4 = 0.9375, and
    /// easeOutBack overshoots 1 on its way.
    /// </summary>
    [Theory]
    [InlineData("linear", 0.5f)]
    [InlineData("easeInQuad", 0.25f)]
    [InlineData("easeOutQuart", 0.9375f)]
    [InlineData("easeInOutQuint", 0.5f)]
    [InlineData("easeOutBack", 1.0876975f)]
    public void CurvesHaveTheirNames(string name, float half)
    {
        var ease = Ease.Named(name);
        Assert.Equal(half, ease(0.5f), 0.0001f);
        // Rounded, as the ends of easeOutBack are sums of fractions that need not cancel out
        // exactly in floats.
        Assert.Equal((0f, 1f), (MathF.Round(ease(0), 5), MathF.Round(ease(1), 5)));
    }

    [Fact]
    public void ATweenBeginsAtItsStartWaitsAndEndsExactly()
    {
        var thing = new SceneObject("Thing");
        thing.MoveTo(new(4, 0, 0), new(8, 0, 0), 0.5f, delay: 0.5f, ended: () => heard.Add("there"));
        thing.ScaleTo(default, Vector3.One, 0.2f);
        // No frame has run yet: the start values are set at once, even for the move that still
        // waits.
        Assert.Equal((4f, 0f), (thing.Position.X, thing.LocalScale.X));
        host.Run(0.4);
        Assert.Equal((4f, 1f), (thing.Position.X, thing.LocalScale.X));
        // After 1.1 both the delay and the move, 0.5 each, are over. The end is compared without
        // tolerance.
        host.Run(0.7);
        Assert.Equal(8, thing.Position.X);
        Assert.Equal(["there"], heard);
    }

    [Fact]
    public void AStoppedOrDestroyedOneIsSilent()
    {
        var stopped = new SceneObject("Stopped");
        var destroyed = new SceneObject("Destroyed");
        foreach (var thing in new[] { stopped, destroyed })
            thing.Tween(0.2f, static _ => { }, ended: () => heard.Add(thing.Name));
        stopped.StopTweens();
        destroyed.Destroy();
        host.Run(0.5);
        Assert.Empty(heard);
        Assert.Equal(0, host.Tweens.Count);
    }
}
