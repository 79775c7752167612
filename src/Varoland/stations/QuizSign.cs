/*
 * Runs the lamps of the quiz sign at intervals and passes a click on to the market's observer.
 * OnUpdate has to be called repeatedly; once the interval is over it starts BlinkRoutine, with a
 * sequence chosen by whether a quiz is available. The routine hands one lamp pattern after another
 * to the environment.
 */
namespace Varoland;

/// <summary>Opens the quiz. Its lamps run now and then, and livelier while there is one to play.</summary>
public sealed class QuizSign : Element<QuizSignEntity>
{
    const float BLINK_ANIMATION_INTERVAL = 6;
    const float BLINK_ANIMATION_TICK_DURATION = 0.33f;
    const float PAUSE = 0.1f;
    const int ALL = 0b1111;

    // One step after another; each bit is a lamp that is lit.
    static readonly int[] BLINK_SEQUENCE_OFFLINE = [1, 0b11, 0b101, 0b1001, 1, 0b11, 0b101, 0b1001, 1, 0b11, 0b101, 0b1001, 1];
    static readonly int[] BLINK_SEQUENCE_ONLINE1 = [1, 0b11, 0b111, ALL, 1, 0b11, 0b111, ALL, 1, ALL, 1, ALL, 1, ALL];

    Routine? blinking;
    double m_LastBlinkAnimStartTime;

    static bool IsQuizAvailable => QuizManager.GetInstance().HasQuiz(0);

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Movable = false;
        // Counting starts now, so the first run comes only after a full interval.
        m_LastBlinkAnimStartTime = Time.Now;
    }

    /// <summary>The market turns to it every few seconds.</summary>
    public void OnUpdate()
    {
        if (Time.Now - m_LastBlinkAnimStartTime <= BLINK_ANIMATION_INTERVAL)
            return;
        // Set before the check below, so a turn that is skipped waits a whole interval again.
        m_LastBlinkAnimStartTime = Time.Now;
        // Two online rounds last 2 * (14 * 0.33 + 0.1), about 9.4 seconds, which is longer than
        // the interval of 6. Without this check a second routine would drive the same lamps.
        if (blinking is { IsDone: false })
            return;
        blinking = StartRoutine(IsQuizAvailable ? BlinkRoutine(BLINK_SEQUENCE_ONLINE1, 2) : BlinkRoutine(BLINK_SEQUENCE_OFFLINE, 1));
    }

    static IEnumerator<Wait> BlinkRoutine(int[] sequence, int times)
    {
        for (; times > 0; times--)
        {
            foreach (int lamps in sequence)
            {
                TheGame.Market?.Environment?.ShowQuizLamps(lamps);
                yield return Wait.Seconds(BLINK_ANIMATION_TICK_DURATION);
            }
            // The last pattern stays lit during the pause and after the final round.
            yield return Wait.Seconds(PAUSE);
        }
    }

    public override bool IsSelectionEnabled(Grip grip) => false;

    public override bool IsMovementEnabled() => false;

    public override bool UpgradeLevel() => false;

    public override void OnClick()
    {
        base.OnClick();
        TheGame.Market?.Observer.OnQuizSignEvent();
    }
}
