/*
 * Creates effects through the EffectManager and checks their look, their lifetime and where they
 * are placed. The constructor gives the host pictures and the effects' templates, without which
 * there would be no look to test. A duration of 0 leaves the time to the template, and a parent
 * decides whether an effect belongs to the interface or to the world.
 */
namespace Varoland.Tests;

public sealed class EffectTests : SmallHost
{
    readonly EffectManager effects;

    public EffectTests()
    {
        host.Pictures = new DrawnPictures();
        host.Templates.Families.Add(Effects.Family);
        effects = EffectManager.GetInstance();
    }

    [Fact]
    public void EveryTagHasALookOfItsOwn()
    {
        foreach (var tag in Enum.GetValues<EffectTag>())
        {
            var effect = effects.CreateEffect(tag, default, null, 0);
            // An effect without a template is still created with the look of another, so the
            // template itself has to be asked for.
            Assert.True(host.Templates.Has("Prefabs/Effects/Effect_" + tag));
            Assert.NotEmpty(effect.Particles);
            Assert.All(effect.Particles, static p => Assert.All(p.Particles.Style!.Pictures, Assert.NotNull));
        }
        Assert.DoesNotContain(host.Log.Lines, static l => l.Level == LogLevel.Warning);
    }

    [Fact]
    public void WhatHasNoTemplateLooksLikeCleaningUpButKeepsItsName()
    {
        // SNOW alone has a template, as the test above demands; the addition "17" makes it
        // SNOW_17, which has none. The equal duration shows that CLEAN_UP stepped in.
        var effect = effects.CreateEffect(EffectTag.SNOW, "17", new(1, 2, 3), null, 0);
        Assert.Equal(
            ("SNOW", EffectTag.SNOW, "SNOW_17", new Vector3(1, 2, 3)),
            (effect.Name, effect.Tag, effect.ComplexTag, effect.Object.Position)
        );
        Assert.Equal(effects.CreateEffect(EffectTag.CLEAN_UP, default, null, 0).Duration, effect.Duration);
    }

    [Fact]
    public void ItGoesAfterItsTimeOrItsTemplates()
    {
        // One gets its time from the caller, one from its template, and the third has no end until
        // somebody asks for it.
        var asked = effects.CreateEffect(EffectTag.RAIN, default, null, 2.5f);
        var own = effects.CreateEffect(EffectTag.SPARKLES, default, null, 0);
        var kept = effects.CreateEffect(EffectTag.SHELF_SPARKLES, "m2", default, null, 0);
        host.Run(2.4);
        // At 2.4 seconds only the template's time is over; at 2.6 the asked 2.5 are too.
        Assert.Equal((false, true, false), (asked.IsDestroyed, own.IsDestroyed, kept.IsDestroyed));
        host.Run(0.2);
        Assert.Equal((true, false), (asked.IsDestroyed, kept.IsDestroyed));
        // A delay of 1 ends between 1.9 and 2.1 seconds, so the effect stays about a second longer
        // than the delay says.
        kept.DestroyDelayed(1);
        host.Run(1.9);
        Assert.False(kept.IsDestroyed);
        host.Run(0.2);
        Assert.True(kept.IsDestroyed);
    }

    /// <summary>Smileys don't move on to somebody else when the view does.</summary>
    [Fact]
    public void WhatSomebodyGivesStaysOverTheirPlace()
    {
        CameraRig.Build();
        Make("CanvasScreen", new Canvas());
        var giver = new Customer();
        Make("Customer", giver).Position = new(1, 0, 1);
        var effect = effects.CreateCurrencyEffect(Currency.HAPPINESS, 9, giver)!;
        var camera = host.Find<CameraController>()!;
        host.Run(1);
        float before = At().X;
        camera.CenterCamera(new Vector3(3, 0, 0));
        host.Run(3);
        // The camera went towards greater X, so the place of the customer moves left on the
        // screen, and the effect has to move with it.
        Assert.True(before - At().X > 0.05f);
        var seen = camera.MainCamera.ToScreen(giver.Object.Position);
        Assert.Equal(seen.X / host.Screen.Width, At().X, 0.01f);

        // The effect lies in the interface, where its anchor is a share of the screen. Hence the
        // customer's pixel is divided by the width.
        Vector2 At() => effect.Object.Rect!.AnchorMin;
    }

    [Fact]
    public void InTheInterfaceItIsDrawnThere()
    {
        var canvas = Make("CanvasScreen", new Canvas());
        var effect = effects.CreateEffect(EffectTag.SPARKLES, default, canvas, 0);
        Assert.True(effect.IsUI);
        Assert.Equal(canvas.Position, effect.Object.Position);
        Assert.False(effects.CreateEffect(EffectTag.SPARKLES, default, null, 0).IsUI);
    }
}
