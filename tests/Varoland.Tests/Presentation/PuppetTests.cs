using Art;

namespace Varoland.Tests;

public sealed class PuppetTests
{
    /// <summary>A crowd has dozens of people in clothes of their own: contours of their own would take half of its memory.</summary>
    [Fact]
    public void PeopleOfOneShapeShareTheirContours()
    {
        var (_, him, _) = Figures.People[0];
        HashSet<Stencil> one = PartsOf(him),
            other = PartsOf(him.Colored(2, "12AB34").Colored(3, "3412AB"));
        Assert.InRange(one.Intersect(other).Count(), one.Count / 2, one.Count - 1);
    }

    static HashSet<Stencil> PartsOf(Look look)
    {
        var parts = new HashSet<Stencil>();
        new Puppet(look, 64).Draw(
            (Stencil part, in SkiaSharp.SKMatrix _, float _) => parts.Add(part),
            SkiaSharp.SKMatrix.Identity,
            Clips.Stand.At(0),
            false
        );
        return parts;
    }
}
