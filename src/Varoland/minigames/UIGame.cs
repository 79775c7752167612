namespace Varoland;

/// <summary>A small game that the player can leave.</summary>
public interface IGame
{
    /// <summary>Ends it as if the player had said so: what has been won until now is kept.</summary>
    void Quit();
}

/// <summary>
/// Base of every small game: what it was started with, its time, and one call for every way in which it can end. A game overrides
/// <see cref="OnReset"/>, <see cref="OnStart"/> and <see cref="OnEnd"/>, each after the base's own.
/// </summary>
public abstract partial class UIGame<TInput, TResult> : UIComponent, IGame
{
    public delegate void OnGameEventListener(UIGame<TInput, TResult> game);

    const float PERIOD = 1;
    const float LAST_SECONDS = 10;

    SceneObject countdown = null!;
    Text countdownNumber = null!;

    public Event<OnGameEventListener> OnGameEventStart { get; } = new();
    public Event<OnGameEventListener> OnGameEventEnd { get; } = new();

    /// <summary>What the game was started with.</summary>
    public TInput[]? Args { get; protected set; }

    public bool IsRunning { get; private set; }
    public bool IsTimed { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>Stands still in a game without a limit.</summary>
    public ScheduledTimer Timer { get; private set; } = new(0, PERIOD, false, null, null, false);

    public abstract TResult GetReward();

    public abstract void Quit();

    // ---- starting ----

    public virtual void StartGame(TInput[]? args) => StartGame(args, 0, false);

    public virtual void StartGame(float time = 0) => StartGame(null, time, false);

    /// <summary>With seconds of 0 it has no limit. In the background time goes on also while the game doesn't.</summary>
    public virtual void StartGame(TInput[]? args, float time, bool runInBackground)
    {
        Args = args;
        IsTimed = time > 0;
        if (IsTimed)
            Timer = new(time, PERIOD, false, OnTimerPeriod, OnTimerExpiration, runInBackground);
        OnStart();
    }

    protected virtual void OnStart()
    {
        OnReset();
        IsRunning = true;
        if (IsTimed)
            StartTimer();
        OnGameEventStart.Tell(l => l(this));
    }

    protected virtual void OnReset() => IsPaused = false;

    // ---- ending ----

    protected virtual void OnEnd(bool success)
    {
        IsRunning = false;
        if (IsTimed)
            StopTimer();
        OnGameEventEnd.Tell(l => l(this));
    }

    protected override void OnActiveStateChanged(bool active)
    {
        base.OnActiveStateChanged(active);
        if (!active && IsRunning)
            OnEnd(false);
    }

    /// <summary>Keeps the best score ever, if this one may count, and gives the room back to the market's sounds.</summary>
    protected static void Conclude(bool success, Currency bestScore, int score)
    {
        int gain = score - CashManager.GetValue(bestScore);
        if (success && gain > 0)
            CashManager.DoTransaction(bestScore, gain, false);
        var sounds = TheSounds;
        sounds.PlayCrossFade(SoundTag.MUSIC_MARKET, true);
        sounds.Play(SoundGroup.AMBIENT);
    }

    // ---- time ----

    protected override void EachFrame() => Timer.Update();

    protected void StartTimer() => Timer.Start();

    protected void StopTimer() => Timer.Stop();

    /// <summary>The last seconds can be heard.</summary>
    protected virtual void OnTimerPeriod(float time, float duration)
    {
        float remaining = duration - time;
        if (remaining < LAST_SECONDS)
            TheSounds.Play(remaining > 1 ? SoundTag.FX_EVENT_COUNTDOWN_SINGLE_A : SoundTag.FX_EVENT_COUNTDOWN_SINGLE_B);
    }

    protected virtual void OnTimerExpiration(float time, float duration) => OnEnd(true);

    public virtual void PauseGame()
    {
        IsPaused = true;
        Timer.Pause();
    }

    public virtual void ResumeGame()
    {
        IsPaused = false;
        Timer.Resume();
    }

    // ---- what all games have around them ----

    /// <summary>The game's own music; the market falls silent.</summary>
    protected static void PlayMusic(SoundTag music)
    {
        var sounds = TheSounds;
        sounds.PlayCrossFade(music, true);
        sounds.Stop(SoundGroup.AMBIENT);
    }

    /// <summary>Three, two, one; then it begins.</summary>
    protected void CountDown(Action begin) => StartRoutine(CountDownRoutine(begin));

    IEnumerator<Wait> CountDownRoutine(Action begin)
    {
        countdown.Active = true;
        for (int left = 3; left > 0; left--)
        {
            countdownNumber.Value = left.ToString(System.Globalization.CultureInfo.CurrentCulture);
            countdownNumber.Object.ScaleTo(new(1.8f, 1.8f, 1), Vector3.One, 0.3f);
            if (left < 3)
                TheSounds.Play(SoundTag.FX_EVENT_COUNTDOWN_SINGLE_A);
            for (float seen = 0; seen < 1; seen += IsPaused ? 0 : Time.Delta)
                yield return Wait.Frame;
        }
        countdown.Active = false;
        begin();
    }

    /// <summary>What was just won, popping up at a point of the window; its owner lets it go.</summary>
    protected SceneObject ShowGain(string gain, Vector3 at)
    {
        var shown = Building.Rect("Gain", 160, 90, Kit.Title(gain, 60, Kit.Deep(Kit.Coral, 0.6f)));
        Content.Add(shown);
        shown.Position = at;
        shown.ScaleTo(Vector3.Zero, Vector3.One, 0.3f);
        EffectManager.GetInstance().CreateEffect(EffectTag.SPARKLES, default, shown, 0).Play();
        return shown;
    }

    /// <summary>Explains the game once more; it waits meanwhile.</summary>
    protected void ShowHelp(SlideShowTag about)
    {
        PauseGame();
        TheDialogs.CreateSlideShowDialog(about, (_, _) => ResumeGame());
    }

    /// <summary>Nobody loses a game by a slip of the hand. It waits for the answer, if it can.</summary>
    protected void AskToQuit(string messageKey, Action quit, bool pause = true)
    {
        if (pause)
            PauseGame();
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_barcodegame_title"),
            LanguageManager.GetString(messageKey),
            UIDialogDual.MODE_FINAL,
            SoundTag.FX_UI_NOTIFICATION_ERROR,
            "Textures/UI/ui_icon_dialog_question",
            (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    quit();
                else if (pause)
                {
                    ResumeGame();
                    Selector.GetInstance().Clear(false);
                }
            },
            uiSensitive: false
        );
    }
}
