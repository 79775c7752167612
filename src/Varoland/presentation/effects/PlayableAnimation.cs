namespace Varoland;

/// <summary>
/// Scenery that plays along: each tap plays its next movement. Clip 0 is how it rests; the others may make effects and sounds on their way.
/// </summary>
public class PlayableAnimation : InputEventBehaviour
{
    Animator animator = null!;
    SpriteRenderer? sprite;
    int currentIndex;
    bool isPendingReset;
    SpriteAlignment effectAlignment = SpriteAlignment.Custom;

    /// <summary>Picks the next movement by chance.</summary>
    public bool Randomize { get; init; }

    /// <summary>Can be tapped over its whole width, not only in the middle.</summary>
    public bool BigCollider { get; init; }

    public AnimationClip[] ClipsToPlay { get; init; } = [];
    public int Count => ClipsToPlay.Length;

    /// <summary>A tap that was not ignored.</summary>
    public Event<Action> OnClickEvent { get; } = new();

    protected override void Started()
    {
        animator = GetOrAdd<Animator>();
        animator.Clips = ClipsToPlay;
        sprite = Below<SpriteRenderer>(inactive: true);
        if (sprite?.Picture is not { } picture)
            return;
        var box = picture.Bounds;
        sprite.Object.Add(new BoxCollider { Center = new(box.Center, 0), Size = new(box.Width * (BigCollider ? 1 : 0.5f), box.Height, 1) });
    }

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        if (isPendingReset)
            return;
        if (Count > 0)
            PlayNextAnimation();
        OnClickEvent.Tell();
    }

    public void PlayNextAnimation()
    {
        if (Count < 2)
            return;
        int index = Randomize ? Host.ScenicRandom.Next(1, Count) : currentIndex + 1;
        currentIndex = index < Count ? index : 1;
        PlayAnimation(currentIndex);
    }

    public void PlayAnimation(int index)
    {
        animator.Play(ClipsToPlay[index].Name);
        ResetDelayed(ClipsToPlay[index].Seconds);
    }

    public void ResetDelayed(float delay)
    {
        if (isPendingReset)
            return;
        isPendingReset = true;
        Delay(delay, ResetAnimation);
    }

    void ResetAnimation()
    {
        isPendingReset = false;
        animator.Play(ClipsToPlay[0].Name);
    }

    // ---- what clips call on their way ----

    public void SetCurrentIndex(int index) => currentIndex = index < Count ? index : 1;

    public void PlaySound(SoundTag sound)
    {
        if (sound != SoundTag.NONE)
            TheSounds.Play(sound);
    }

    public void SetEffectAlignement(SpriteAlignment alignment) => effectAlignment = alignment;

    public void CreateEffect(EffectTag effect)
    {
        var at = (sprite?.Object ?? Object).Position + new Vector3(effectAlignment.GetOffset(), 0);
        EffectManager.GetInstance().CreateEffect(effect, at, Object, 0);
    }
}
