/*
 * Drives the sound manager with silent one-second clips and checks which sources play, how loud
 * they are and what the mixer groups are set to. Time passes only through host.Run, so the
 * expected moments follow from the clip length and the fade times. Playing and SourceOf look at
 * the audio sources below the manager, while Volume reads a mixer group. The two are separate
 * levels: crossfades are checked on sources, switches and transitions on groups.
 */
namespace Varoland.Tests;

public sealed class SoundManagerTests : SmallHost
{
    /// <summary>Every sound is there, lasts a second and is silent; one is missing.</summary>
    sealed class Clips : IAudioClips
    {
        readonly Dictionary<string, AudioClip> made = [];

        public AudioClip? Find(string path)
        {
            if (path.EndsWith("FX_SELL_DONATE"))
                return null;
            // Clips are kept by path, so asking twice gives the same instance. The delegate throws
            // when it is invoked, so a test that made something call it would fail.
            return made.TryGetValue(path, out var clip)
                ? clip
                : made[path] = new(path, 1, static () => throw new InvalidOperationException());
        }
    }

    readonly SoundManager sounds;

    public SoundManagerTests()
    {
        // The clips are put in place before TheSounds is first used here, so that the manager
        // finds these.
        host.Clips = new Clips();
        sounds = TheSounds;
    }

    /// <summary>
    /// Cuts the folder prefix off, so that "Sounds/FX_CLEAN" compares as "FX_CLEAN". A playing
    /// source must have a clip.
    /// </summary>
    string[] Playing =>
        [.. sounds.AllBelow<AudioSource>().Where(static s => s.IsPlaying).Select(static s => s.Clip!.Name["Sounds/".Length..])];

    float Volume(SoundGroup group) => host.Mixer[group.ToString()].Volume;

    float SourceOf(SoundTag tag) => sounds.AllBelow<AudioSource>().First(s => s.Clip?.Name == "Sounds/" + tag).Volume;

    [Theory]
    [InlineData(SoundTag.NONE, SoundGroup.FX)]
    [InlineData(SoundTag.FX_MATCH3_SPECIAL_2, SoundGroup.FX)]
    [InlineData(SoundTag.AMBIENT_MARKET, SoundGroup.AMBIENT)]
    [InlineData(SoundTag.VOICE_STAFF_SEND_MALE, SoundGroup.VOICE)]
    public void ASoundsNameTellsItsGroup(SoundTag tag, SoundGroup group) => Assert.Equal(group, tag.GetSoundType());

    [Fact]
    public void TheMarketsMurmurLeavesPauses()
    {
        // Sorted from quiet to loud, the step one tenth of the way up may have at most a thirtieth
        // of the median's power. With a median of 0.3 that is 0.01, which only a sound with real
        // gaps reaches.
        double[] power = [.. Art.Sound.Level.Steps(Art.Sound.Ambience.All[nameof(SoundTag.AMBIENT_MARKET)]()).Order()];
        Assert.InRange(power[power.Length / 10], 0, power[power.Length / 2] / 30);
    }

    [Fact]
    public void OneSoundIsHeardOnceButSeveralTogether()
    {
        sounds.Play(SoundTag.FX_UI_OPEN);
        host.Run(0.6);
        // Played again at 0.6 s, the one-second clip starts over: it still sounds at 1.3 s, when
        // the first run would have ended, and is over by 1.7 s.
        sounds.Play(SoundTag.FX_UI_OPEN);
        sounds.Play(SoundTag.FX_UI_CLOSE);
        // This is the tag whose clip Find returns as null, so it must be passed over without an
        // error or a source that plays.
        sounds.Play(SoundTag.FX_SELL_DONATE);
        Assert.Equal(["FX_UI_CLOSE", "FX_UI_OPEN"], Playing.Order());
        host.Run(0.7);
        Assert.True(sounds.IsPlaying(SoundTag.FX_UI_OPEN));
        host.Run(0.4);
        Assert.Empty(Playing);
        // Sources that have finished are used again, so one more sound must not add another
        // source.
        int before = sounds.AllBelow<AudioSource>().Count;
        sounds.Play(SoundTag.FX_CLEAN);
        Assert.Equal(before, sounds.AllBelow<AudioSource>().Count);
    }

    [Fact]
    public void SwitchesMuteTheirGroupsAndAreRemembered()
    {
        sounds.SoundEnabled = false;
        // The sound switch leaves one group, the last in enum order, at its usual -2.
        Assert.Equal([-80, -80, -80, -2], Enum.GetValues<SoundGroup>().Select(Volume));
        // The default given here is true, so only a value that was really stored can make this
        // false.
        Assert.False(TheOptions.GetBool("LmADG97NFx", true));
        sounds.SoundEnabled = true;
        sounds.SetVolume(SoundGroup.AMBIENT, 0.5f);
        sounds.SetVolume(SoundGroup.FX, 0.5f);
        // Half volume lies midway between -80 and the group's full level: (-80 - 2) / 2 = -41 for
        // AMBIENT and (-80 + 0) / 2 = -40 for FX.
        Assert.Equal((-41, -40), (Volume(SoundGroup.AMBIENT), Volume(SoundGroup.FX)));
    }

    [Fact]
    public void AVideoSilencesEverythingAndGivesItBackAsItWas()
    {
        // With music off beforehand, the levels differ between groups, so putting them all back to
        // one standard level would be noticed.
        sounds.MusicEnabled = false;
        float[] before = [.. Enum.GetValues<SoundGroup>().Select(Volume)];
        sounds.MuteForAdVideo(true);
        // The second call must not take the muted -80 for the levels to return to.
        sounds.MuteForAdVideo(true);
        Assert.All(Enum.GetValues<SoundGroup>(), g => Assert.Equal(-80, Volume(g)));
        sounds.MuteForAdVideo(false);
        Assert.Equal(before, Enum.GetValues<SoundGroup>().Select(Volume));
    }

    [Fact]
    public void MusicTakesOverInThreeSeconds()
    {
        sounds.PlayCrossFade(SoundTag.MUSIC_MARKET, true);
        host.Run(3.1);
        Assert.Equal(1, SourceOf(SoundTag.MUSIC_MARKET), 0.01f);
        sounds.PlayCrossFade(SoundTag.MUSIC_BAKING_GAME, true);
        host.Run(1.5);
        // Halfway through the three seconds the old music is already silent while the new one has
        // reached 0.5, so the old one leaves in half the time.
        Assert.Equal(0, SourceOf(SoundTag.MUSIC_MARKET), 0.03f);
        Assert.Equal(0.5f, SourceOf(SoundTag.MUSIC_BAKING_GAME), 0.03f);
        // Another change of mind silences what was coming.
        sounds.PlayCrossFade(SoundTag.MUSIC_MATCH3_GAME, true);
        Assert.False(sounds.IsPlaying(SoundTag.MUSIC_BAKING_GAME));
        host.Run(3.1);
        Assert.Equal(["MUSIC_MATCH3_GAME"], Playing);
    }

    [Fact]
    public void MusicThatPlaysIsNotBegunAgain()
    {
        sounds.PlayCrossFade(SoundTag.MUSIC_MARKET, true);
        // Four seconds outlast both the fade and the one-second clip, so the source that is still
        // playing is a looping one at full volume.
        host.Run(4);
        var source = sounds.AllBelow<AudioSource>().First(static s => s.IsPlaying);
        int starts = source.Starts;
        sounds.PlayCrossFade(SoundTag.MUSIC_MARKET, true);
        // A tag outside the music group must not disturb the music either: neither its start count
        // nor its volume may change.
        sounds.PlayCrossFade(SoundTag.FX_CLEAN);
        host.Run(1);
        Assert.Equal((starts, 1f), (source.Starts, source.Volume));
    }

    [Fact]
    public void AmbienceChangesBehindAShortSilence()
    {
        sounds.Play(SoundTag.AMBIENT_CAR_ATMO, true);
        sounds.PlayTransition(SoundTag.AMBIENT_MARKET, true);
        host.Run(0.08);
        // The group is turned down first and the clip is swapped only then, so the old ambience is
        // still the one playing at 0.08 s.
        Assert.Equal(["AMBIENT_CAR_ATMO"], Playing);
        Assert.True(Volume(SoundGroup.AMBIENT) < -20);
        host.Run(0.5);
        Assert.Equal(["AMBIENT_MARKET"], Playing);
        Assert.Equal(-2, Volume(SoundGroup.AMBIENT));
        sounds.SoundEnabled = false;
        // A transition raises the group again at its end, but must respect the switch: with sound
        // off it ends at -80, not at -2.
        sounds.PlayTransition(SoundTag.AMBIENT_CAR_ATMO, true);
        host.Run(0.5);
        Assert.Equal(-80, Volume(SoundGroup.AMBIENT));
    }

    [Fact]
    public void GoodsSoundLikeThemselves()
    {
        // This group has no fill sound, and asking for it must stay silent rather than fail.
        sounds.PlayFillSound(ProductGroup.CAMPAIGN);
        Assert.Empty(Playing);
        sounds.PlayFillSound(ProductGroup.PET);
        Assert.Equal(["FX_FILL_ANIMAL"], Playing);
    }
}
