namespace Varoland;

/// <summary>
/// A short challenge that breaks into the day. It is offered first, runs once the player joins in, and ends when its goal is reached or
/// its time is up.
/// </summary>
public abstract class SpecialEvent : InputEventHandler
{
    public delegate void OnSpecialEventListener(SpecialEvent e);

    public const float DESTROY_DELAY_SECONDS = 3;
    public const int NEAR_TIME_LIMIT_SECONDS = 5;

    int m_Progress;

    public Event<OnSpecialEventListener> OnSpecialEventStart { get; } = new();
    public Event<OnSpecialEventListener> OnSpecialEventEnd { get; } = new();
    public Event<OnSpecialEventListener> OnSpecialEventProgress { get; } = new();

    /// <summary>Steps to success; 0 when it is won in another way.</summary>
    public int Count { get; protected set; }

    /// <summary>So many variants it has, numbered from 1; 0 where there is only one.</summary>
    public virtual int VariantCount => 0;

    /// <summary>Which variant it is; -1 where there is only one.</summary>
    public int SubTag { get; protected set; } = -1;

    public bool IsRunning { get; private set; }
    public bool IsSuccessful { get; private set; }

    public bool HasProgress => Progress > 0 || Count > 0;
    public bool HasSubTag => SubTag != -1;

    public int Progress
    {
        get => m_Progress;
        set
        {
            m_Progress = value;
            OnProgressChanged(value);
        }
    }

    protected static int MarketLevel => TheGame.Market?.Level ?? 1;

    /// <summary>The entry of a table for the market's level; higher ones share the last.</summary>
    protected static int ByLevel(params ReadOnlySpan<int> table) => table[Math.Clamp(MarketLevel - 1, 0, table.Length - 1)];

    public abstract SpecialEventTag GetTag();

    /// <summary>What is won, unless a present is.</summary>
    public abstract Quantity[] GetReward();

    public virtual PresentTag GetPresentTag() => PresentTag.NONE;

    public float GetDuration() => GetTag().GetDuration(MarketLevel);

    // ---- its life ----

    /// <summary>It is about to be offered: decides what there will be to do.</summary>
    public virtual void Init() => PlayStartSound();

    /// <summary>The player joins in.</summary>
    public virtual void OnStart()
    {
        IsRunning = true;
        OnSpecialEventStart.Tell(l => l(this));
    }

    public virtual void OnEnd(bool success)
    {
        (IsRunning, IsSuccessful) = (false, success);
        TheSounds.Stop(SoundTag.FX_EVENT_COUNTDOWN);
        TheSounds.Play(success ? SoundTag.FX_UI_LEVEL_UP : SoundTag.FX_EVENT_FAIL);
        OnSpecialEventEnd.Tell(l => l(this));
        Object.DestroyAfter(DESTROY_DELAY_SECONDS);
        Release();
    }

    /// <summary>Lets go of whatever it holds. Called at its end, and once more when it goes, which may come without an end.</summary>
    protected virtual void Release() { }

    protected override void Destroyed()
    {
        if (GameManager.TryGetInstance() != null)
            Release();
        base.Destroyed();
    }

    /// <summary>About once a second while it runs.</summary>
    public virtual void OnTimerUpdate(float time, float duration)
    {
        var sounds = TheSounds;
        if (duration - time <= NEAR_TIME_LIMIT_SECONDS && !sounds.IsPlaying(SoundTag.FX_EVENT_COUNTDOWN))
            sounds.Play(SoundTag.FX_EVENT_COUNTDOWN);
    }

    public virtual void OnTimerExpiration() => OnEnd(false);

    void OnProgressChanged(int progress)
    {
        OnSpecialEventProgress.Tell(l => l(this));
        if (Count > 0 && progress == Count)
            OnEnd(true);
    }

    // ---- how it is told ----

    public string GetTitle() => GetText("title");

    public virtual string GetMessage() => GetText("message", Count);

    public Picture? GetIcon() => SpriteLoader.GetInstance().TryGetSprite(IconOf(SubTag));

    protected virtual string IconOf(int variant) => "Textures/UI/ui_icon_special_event_" + NumberOf(variant);

    protected virtual void PlayStartSound() => TheSounds.Play(SoundTag.FX_EVENT_START);

    string NumberOf(int variant) => variant == -1 ? $"{(int)GetTag()}" : $"{(int)GetTag()}_{variant}";

    string KeyOf(int variant, string part) => $"dialog_special_event_{NumberOf(variant)}_{part}";

    string GetText(string part, params object?[] gaps) => LanguageManager.GetString(KeyOf(SubTag, part), gaps);

    /// <summary>What is missing to offer it, one fault a line.</summary>
    public IEnumerable<string> Check(Host host)
    {
        foreach (int variant in VariantCount == 0 ? [-1] : Enumerable.Range(1, VariantCount))
        {
            foreach (string key in new[] { KeyOf(variant, "title"), KeyOf(variant, "message") })
                if (LanguageManager.GetString(key) == "")
                    yield return $"{GetTag()}: there is no text {key}";
            if (host.Pictures is { } pictures && pictures.Find(IconOf(variant)) == null)
                yield return $"{GetTag()}: there is no picture {IconOf(variant)}";
        }
    }
}
