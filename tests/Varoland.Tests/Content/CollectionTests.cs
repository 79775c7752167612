namespace Varoland.Tests;

public sealed class CollectionTests : SmallHost
{
    [Fact]
    public void ShuffledThreeNeverKeepTheirPlaces()
    {
        var seen = Enumerable.Range(0, 60).Select(_ => string.Concat(new[] { 1, 2, 3 }.Shuffle())).ToHashSet();
        Assert.Equal(["231", "312"], seen.Order());
        Assert.Equal(["12", "21"], Enumerable.Range(0, 60).Select(_ => string.Concat(new[] { 1, 2 }.Shuffle())).Distinct().Order());
    }

    [Fact]
    public void EmptyListsAnswerToo()
    {
        Assert.Equal(
            ("[null]", "[null]", "[1, 2]"),
            (Array.Empty<int>().ToCString(), ((int[]?)null).ToCString(), new[] { 1, 2 }.ToCString())
        );
        Assert.Equal((null, 0), (Array.Empty<string>().Random(), ((int[]?)null).Random()));
    }

    [Fact]
    public void GradientsRunEvenly()
    {
        Color[] colors = [Color.Black, Color.White, Color.Magenta];
        Assert.Equal(
            [Color.Black, Color.White, Color.Magenta, new Color(0.5f, 0.5f, 0.5f)],
            new[] { -1, 0.5f, 1, 0.25f }.Select(p => colors.At(p))
        );
    }
}
