namespace Varoland.Tests;

public class DrawnSoundsTests
{
    const float Ceiling = 0.72f, Click = 0.03f;

    [Fact]
    public void EffectsAreHeardNeitherBreakNorClick()
    {
        var sounds = new DrawnSounds();
        var faults = new List<string>();
        foreach (string name in Art.Sound.Sounds.All.Keys)
        {
            var clip = sounds.Find("Sounds/" + name)!;
            var heard = new float[(int)Math.Round(clip.Seconds * Speaker.Rate) * 2];
            clip.Open().Read(heard);
            float peak = heard.Max(MathF.Abs), first = MathF.Abs(heard[0]), last = MathF.Abs(heard[^1]);
            if (!(peak is > 0.01f and < Ceiling) || first > Click || last > Click) faults.Add($"{name}: {first:0.000} {peak:0.000} {last:0.000}");
        }
        Assert.Empty(faults);
    }
}
