namespace Varoland;

public enum SeasonTag
{
    SUMMER,
    WINTER,
    SPRING,
    FALL,
}

/// <summary>The season outside the market is the player's own. Around the market it can be seen, and now and then heard.</summary>
public sealed class SeasonManager : Component
{
    const float EFFECT_UPDATE_INTERVAL = 1;
    const float EFFECT_SOUND_FREQUENCY = 0.125f;
    const float EFFECT_FREQUENCY = 0.175f;
    const float FEATHERS_FREQUENCY = 0.75f;

    /// <summary>How far from the middle something may fall into the window, in widths of it.</summary>
    const float REACH = 0.33f;

    public static SeasonTag GetCurrentSeason() => (SeasonTag)TheOptions.GetInt(Option.CURRENT_SEASON);

    public static void SetCurrentSeason() => SetCurrentSeason(GetCurrentSeasonByDate());

    public static void SetCurrentSeason(SeasonTag season)
    {
        TheOptions.SetInt(Option.CURRENT_SEASON, (int)season);
        Host.Current.State<Calendar>().Day = Time.Local.Date;
    }

    sealed class Calendar
    {
        /// <summary>On which the season was set.</summary>
        public DateTime? Day;
    }

    /// <summary>A market opens. The game may have run for months.</summary>
    public static void TurnSeason()
    {
        if (Host.Current.State<Calendar>().Day is { } day && day != Time.Local.Date)
            SetCurrentSeason();
    }

    /// <summary>Of the lawns, and of what lies beyond them.</summary>
    public static Color GetColor(SeasonTag season) => ResourceManager.GetColor($"season_{(int)season}_primary");

    /// <summary>Before any lawn is drawn.</summary>
    public static void SowLawns()
    {
        foreach (var season in Enum.GetValues<SeasonTag>())
            Art.Seasons.Sow((Art.Season)season, GetColor(season).ToDigits());
    }

    static SeasonTag GetCurrentSeasonByDate() =>
        (Time.Local.Month * 100 + Time.Local.Day) switch
        {
            >= 1221 or < 320 => SeasonTag.WINTER,
            >= 923 => SeasonTag.FALL,
            >= 621 => SeasonTag.SUMMER,
            _ => SeasonTag.SPRING,
        };

    /// <summary>Weather belongs to the surroundings that it was made for.</summary>
    public SeasonTag CurrentSeason { get; } = GetCurrentSeason();

    protected override void Started()
    {
        if (CurrentSeason == SeasonTag.WINTER)
            snow = CreateWeather(EffectTag.SNOW);
        Repeat(EFFECT_UPDATE_INTERVAL, EFFECT_UPDATE_INTERVAL, UpdateEffects);
    }

    Effect? snow;

    protected override void Destroyed() => snow.Alive()?.Object.Destroy();

    /// <summary>Snow makes way for rain.</summary>
    public void SetRaining(bool isRaining)
    {
        if (isRaining)
            snow.Alive()?.Stop(false);
        else
            snow.Alive()?.Play();
    }

    /// <summary>An effect over the market and behind everything that can be pressed, seen from the middle of the window.</summary>
    public static Effect? CreateEffect(EffectTag tag, string? subTag, Vector2 position)
    {
        if (TheUI?.CanvasScreen.Object is not { } screen)
            return null;
        var effect = EffectManager.GetInstance().CreateEffect(tag, subTag, default, screen, 0);
        effect.Object.Rect!.AnchoredPosition = position;
        effect.Object.SiblingIndex = 1;
        return effect;
    }

    /// <summary>Falls over the whole window, but not into the market, until somebody ends it.</summary>
    public static Effect? CreateWeather(EffectTag tag)
    {
        var weather = CreateEffect(tag, null, new(0, TopOfWindow));
        if (weather != null && TheGame.Market?.Environment?.Below<Shelter>() is { } room)
            foreach (var layer in weather.AllBelow<UIParticleSystem>())
                layer.Shows = room.Shows;
        return weather;
    }

    static float TopOfWindow => TheUI?.CanvasScreen.Object.Rect?.Size.Y / 2 ?? 0;

    // ---- now and then ----

    void UpdateEffects()
    {
        if (Host.ScenicRandom.NextSingle() <= EFFECT_FREQUENCY)
            ShowSeason();
        if (Host.ScenicRandom.NextSingle() < Owl.EFFECT_FREQUENCY && TheGame.Market?.Environment?.Owl is { IsActive: true } owl)
        {
            TheSounds.Play(SoundTag.FX_ENVIRONMENT_OWL);
            if (Host.ScenicRandom.NextSingle() <= FEATHERS_FREQUENCY)
                FromAbove(EffectTag.FEATHERS, null);
            owl.PlayAnimation();
        }
    }

    void ShowSeason()
    {
        bool isHeard = Host.ScenicRandom.NextSingle() < EFFECT_SOUND_FREQUENCY;
        switch (CurrentSeason)
        {
            case SeasonTag.SPRING:
                FromAbove(EffectTag.WINDY, "2");
                break;
            case SeasonTag.FALL:
                for (int i = 0; i < (isHeard ? 3 : 1); i++)
                    FromAbove(EffectTag.WINDY, "3");
                break;
        }
        if (isHeard)
            TheSounds.Play(
                CurrentSeason switch
                {
                    SeasonTag.WINTER => SoundTag.FX_ENVIRONMENT_SNOW_STEPS,
                    SeasonTag.FALL => SoundTag.FX_ENVIRONMENT_WINDY,
                    SeasonTag.SUMMER when Host.ScenicRandom.Next(2) == 0 => SoundTag.FX_ENVIRONMENT_CHIRPING,
                    _ => Host.ScenicRandom.Next(2) == 0 ? SoundTag.FX_ENVIRONMENT_BIRDS_1 : SoundTag.FX_ENVIRONMENT_BIRDS_2,
                }
            );
    }

    void FromAbove(EffectTag tag, string? subTag)
    {
        if (TheUI?.CanvasScreen.Object.Rect?.Size is { } window)
            CreateEffect(tag, subTag, new(window.X * REACH * (Host.ScenicRandom.NextSingle() * 2 - 1), TopOfWindow));
    }
}
