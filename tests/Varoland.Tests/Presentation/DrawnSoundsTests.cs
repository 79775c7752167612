/*
 * Renders the game's sounds without a loudspeaker and measures the samples: peaks, edges, length,
 * loudness and rests. Effects are reached in two ways, as clips from DrawnSounds, which give two
 * floats for each moment, and as single takes from Effect.Render, which give one. Music is tested
 * through a Player that moves on with each Fill, so the order of those calls is the time line of
 * the test. Tests over many sounds gather their faults first, so that one run names each sound
 * that is wrong.
 */
namespace Varoland.Tests;

public class DrawnSoundsTests
{
    const float CEILING = 0.72f;
    const float CLICK = 0.03f;

    [Fact]
    public void EffectsAreHeardNeitherBreakNorClick()
    {
        var sounds = new DrawnSounds();
        var faults = new List<string>();
        foreach (string name in Art.Sound.Sounds.All.Keys)
        {
            var clip = sounds.Find("Sounds/" + name)!;
            // Twice the number of moments, since left and right follow each other. The first float
            // is thus the left side's start and the last one the right side's end.
            var heard = new float[(int)Math.Round(clip.Seconds * Speaker.RATE) * 2];
            clip.Open().Read(heard);
            float peak = heard.Max(MathF.Abs),
                first = MathF.Abs(heard[0]),
                last = MathF.Abs(heard[^1]);
            // The lower limit catches silent sounds, the upper one those near overload. A start or
            // an end far from zero would be heard as a click.
            if (!(peak is > 0.01f and < CEILING) || first > CLICK || last > CLICK)
                faults.Add($"{name}: {first:0.000} {peak:0.000} {last:0.000}");
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void NoVersionIsCutOffOrKeepsAPressWaiting()
    {
        var sounds = new DrawnSounds();
        var faults = new List<string>();
        foreach (var (name, effect) in Art.Sound.Sounds.All)
            for (int version = 0; version < effect.Takes; version++)
            {
                float[] heard = effect.Render(version);
                // A 250th of the peak is about 48 dB below it; anything quieter counts as silence
                // before the sound.
                float audible = heard.Max(MathF.Abs) / 250;
                int head = Array.FindIndex(heard, x => MathF.Abs(x) > audible);
                // The clip has to be long enough for its longest take, with one sample allowed for
                // rounding. The sound must begin within a 200th of a second, which is 5 ms.
                if (heard.Length > sounds.Find("Sounds/" + name)!.Seconds * Speaker.RATE + 1 || head > Speaker.RATE / 200)
                    faults.Add($"{name} {version}: {heard.Length} {head}");
            }
        Assert.Empty(faults);
    }

    /// <summary>Else every payment would begin with the same beeps.</summary>
    [Fact]
    public void ATillIsHeardFromAnyPlaceOfItsRound()
    {
        var clip = new DrawnSounds().Find("Sounds/" + nameof(SoundTag.AMBIENT_CHECKOUT_ATMO))!;
        float[][] heard = [.. Enumerable.Range(0, 4).Select(_ => new float[(int)(clip.Seconds * Speaker.RATE) * 2])];
        // This also fills the arrays, so the comparisons below depend on it.
        Assert.All(heard, sound => Assert.Equal(sound.Length, clip.Open().Read(sound)));
        // 40 floats are the first 20 moments; two openings that began at the same place would have
        // them in common.
        Assert.Equal(4, heard.Select(static sound => string.Join(' ', sound.Take(40))).Distinct().Count());
        // All of the round, whereever it began.
        Assert.Single(heard.Select(static sound => Math.Round(sound.Sum(static x => (double)x * x), 3)).Distinct());
    }

    /// <summary>Each family keeps its loudness, so that nothing in the game is too loud beside the rest.</summary>
    [Fact]
    public void EveryVersionIsAsLoudAsItsFamily() =>
        Assert.Empty(
            from sound in Art.Sound.Sounds.All
            from version in Enumerable.Range(0, sound.Value.Takes)
            let heard = Art.Sound.Level.Loudest(sound.Value.Render(version))
            where Math.Abs(heard - sound.Value.Family.Loudness - sound.Value.Level) > 1.5
            select $"{sound.Key}: {heard:0.0} dB"
        );

    [Fact]
    public void TheMarketsTuneRestsNowAndThen()
    {
        var player = new Art.Sound.Player(Art.Sound.Pieces.All["MUSIC_MATCH3_GAME"].Value) { RoundsBeforeRest = 1, RestSeconds = () => 20 };
        var second = new float[Speaker.RATE * 2];
        // Each call plays on from where the last one stopped and returns the peak of those
        // seconds.
        float Loudest(int seconds)
        {
            float peak = 0;
            for (int i = 0; i < seconds; i++)
            {
                player.Fill(second);
                peak = Math.Max(peak, second.Max(MathF.Abs));
            }
            return peak;
        }
        int round = (int)(player.Round / Speaker.RATE);
        // The 8 seconds after the round let its last notes fade. The next 10 lie within the rest
        // of 20, up to second 18 of it, and the last 8 reach beyond its end.
        Assert.True(Loudest(round + 8) > 0.1f);
        Assert.True(Loudest(10) < 0.01f, "not silent");
        Assert.True(Loudest(8) > 0.1f, "not playing again");
    }

    [Fact]
    public void ItRestsShorterWhenNothingElseIsHeard()
    {
        double rest = 60;
        var player = new Art.Sound.Player(Art.Sound.Pieces.All["MUSIC_MATCH3_GAME"].Value)
        {
            RoundsBeforeRest = 1,
            RestSeconds = () => rest,
        };
        // Round counts moments, hence the doubling. The first Fill ends 20 seconds after the
        // round, well within a rest of 60.
        float[] round = new float[(player.Round + 20 * Speaker.RATE) * 2],
            second = new float[Speaker.RATE * 2];
        player.Fill(round);
        player.Fill(second);
        Assert.True(second.Max(MathF.Abs) < 0.01f, "not silent");
        // 21 seconds have passed by now, more than the new 10. The tune can only return if the
        // player asks for the length again during the rest. The first of the two seconds isn't
        // checked, as the tune may still be setting in.
        rest = 10;
        player.Fill(second);
        player.Fill(second);
        Assert.True(second.Max(MathF.Abs) > 0.05f, "still resting");
    }
}
