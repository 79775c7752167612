namespace Varoland;

/// <summary>Turns when it is pressed. Who wins is decided elsewhere, once it stands still.</summary>
public sealed partial class UITombolaWheel : Component
{
    public const string ANIM_TRIGGER_SHOW = "Show";
    public const string ANIM_TRIGGER_SPIN = "Spin";
    const float FAST_SECONDS = 3;
    const float FAST_DEGREES = 1000;
    const float SLOW_SECONDS = 2;
    const float SLOW_DEGREES = 400;
    const float REST_SECONDS = 1;
    const int MORE_DEGREES = 150;

    Animator m_Animator = null!;
    Button circleButton = null!;
    Button labelButton = null!;

    public Event<Action> OnSpinCompleted { get; } = new();

    public bool IsSpinning { get; private set; }

    public void Init()
    {
        foreach (var button in new[] { circleButton, labelButton })
        {
            button.ClearListeners();
            button.Clicked += OnButtonClick;
        }
    }

    public void Show()
    {
        IsSpinning = false;
        labelButton.Object.Active = true;
        Turn(0);
        m_Animator.SetTrigger(ANIM_TRIGGER_SHOW);
    }

    void OnButtonClick()
    {
        if (IsSpinning)
            return;
        IsSpinning = true;
        labelButton.Object.Active = false;
        m_Animator.SetTrigger(ANIM_TRIGGER_SPIN);
        TheSounds.Play(SoundTag.FX_EVENT_TOMBOLA_WHEEL);
        StartRoutine(SpinRoutine());
    }

    /// <summary>Faster and faster, then slower and slower.</summary>
    IEnumerator<Wait> SpinRoutine()
    {
        for (float time = 0; time < FAST_SECONDS; time += Time.Step)
        {
            Turn(FAST_DEGREES * MathF.Pow(time / FAST_SECONDS, 2));
            yield return Wait.Step;
        }
        float seconds = SLOW_SECONDS + Host.Random.NextSingle(),
            way = SLOW_DEGREES + Host.Random.Next(MORE_DEGREES);
        for (float time = 0; time < seconds; time += Time.Step)
        {
            Turn(FAST_DEGREES + way * MathF.Sqrt(time / seconds));
            yield return Wait.Step;
        }
        yield return Wait.Seconds(REST_SECONDS);
        IsSpinning = false;
        OnSpinCompleted.Tell();
    }

    void Turn(float degrees) => circleButton.Object.LocalAngles = new(0, 0, -degrees % 360);
}
