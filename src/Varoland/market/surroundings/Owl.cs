namespace Varoland;

/// <summary>Sits down near the market now and then, for a minute. A tap brings a present before it flies off.</summary>
public sealed class Owl : PlayableAnimation
{
    const float SPAWN_INTERVAL_SECONDS = 1200;
    const float DISAPPEAR_SECONDS = 60;
    const float SPAWN_CHANCE = 0.5f;
    const float HOOT_SECONDS = 0.8f;

    /// <summary>That it hoots in any second of a visit.</summary>
    public const float EFFECT_FREQUENCY = 0.1f;

    double latestAppearance;

    public Owl() =>
        ClipsToPlay = [
            new("Rest", 0),
            new("Hoot", HOOT_SECONDS, static (parts, time) =>
                parts[""].Scale = new(1, 1 + 0.08f * MathF.Sin(time / HOOT_SECONDS * MathF.Tau * 2))
            ),
        ];

    /// <summary>Above which it may sit, as seen from the corner of the floor.</summary>
    public required IReadOnlyList<Vector3> SpawnPoints { get; init; }

    public bool IsActive
    {
        get => Object.IsActiveInHierarchy;
        private set => Object.Active = value;
    }
    public bool IsPendingSpawn =>
        !IsActive && Time.Now - latestAppearance > SPAWN_INTERVAL_SECONDS && Host.ScenicRandom.NextSingle() < SPAWN_CHANCE;
    public bool IsPendingDisappear => IsActive && Time.Now - latestAppearance > DISAPPEAR_SECONDS;

    protected override void Started()
    {
        base.Started();
        OnClickEvent.Listen(this, Hoot);
        // The first visit comes after half the time.
        latestAppearance = Time.Now - SPAWN_INTERVAL_SECONDS / 2;
        IsActive = false;
    }

    /// <summary>At one of its places, or without a number at any of them.</summary>
    public bool Spawn(int position = -1)
    {
        if (IsActive || SpawnPoints.Count == 0)
            return false;
        Object.Parent!.LocalPosition =
            position < 0 ? SpawnPoints.Random(Host.ScenicRandom) : SpawnPoints[Math.Min(position, SpawnPoints.Count - 1)];
        Show(hooting: false);
        ComeOrGo(true);
        TheSounds.Play(SoundTag.FX_ENVIRONMENT_OWL);
        return true;
    }

    public bool Disappear()
    {
        if (!IsActive)
            return false;
        ComeOrGo(false);
        return true;
    }

    void ComeOrGo(bool comes)
    {
        latestAppearance = Time.Now;
        EffectManager.GetInstance().CreateEffect(EffectTag.SPAWN, Object.Position, null, 0);
        IsActive = comes;
    }

    /// <summary>Hoots without being asked.</summary>
    public void PlayAnimation()
    {
        Show(hooting: true);
        // Tappable from the first hoot on.
        Get<Animator>()?.Play(ClipsToPlay[^1].Name);
        Delay(HOOT_SECONDS, () => Show(hooting: false));
    }

    void Hoot()
    {
        Show(hooting: true);
        TheSounds.Play(SoundTag.FX_ENVIRONMENT_OWL);
        var quests = TheGame.Market!.Observer.Quests;
        var present = quests.OwePresent(PresentTag.SMALL);
        Delay(HOOT_SECONDS, () =>
        {
            // The visit may end between tap and answer: the present is given all the same.
            Disappear();
            quests.ShowQuestRewardDialog(present);
        });
    }

    void Show(bool hooting)
    {
        if (Get<SpriteRenderer>() is { } sprite)
            sprite.Picture = Host.Pictures?.Find(Art.Gallery.OwlOf(hooting));
    }
}
