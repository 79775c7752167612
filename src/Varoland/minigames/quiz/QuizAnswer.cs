namespace Varoland;

/// <summary>An answer that can be chosen, and how it turned out.</summary>
public sealed partial class QuizAnswer : Component
{
    public enum State
    {
        NORMAL,
        CORRECT,
        WRONG,
    }

    const float SHAKE = 9;
    const float SHAKE_SECONDS = 0.4f;
    const float PALE = 0.45f;
    const float POP_UP_SECONDS = 0.26f;

    Text words = null!;
    PressLook look = null!;
    Image sign = null!;
    Button button = null!;
    CanvasGroup veil = null!;

    public Button Button => button;
    public string Value => words.Value;

    public void Init()
    {
        // Colours are set by the state below, not by the disabled look.
        look.DisabledLetters = null;
        Show(State.NORMAL);
    }

    /// <summary>Comes up with new words.</summary>
    public void Ask(string answer, float delay)
    {
        Object.Active = true;
        words.Value = answer;
        Button.Interactable = true;
        Pale(false);
        Show(State.NORMAL);
        Object.StopTweens();
        Object.Tween(POP_UP_SECONDS, t => Object.LocalScale = new(t == 0 ? 0 : Art.Motion.Pop(t)), delay: delay);
    }

    /// <summary>Steps back behind the answers that matter now.</summary>
    public void Pale(bool isPale) => veil.Alpha = isPale ? PALE : 1;

    public void Show(State state)
    {
        look.Style = look.Disabled = Styles[(int)state];
        words.OutlineColor = Edges[(int)state];
        sign.Object.Active = state != State.NORMAL;
        sign.Picture = Kit.Sign(state == State.CORRECT ? "check" : "close");
    }

    public void Shake()
    {
        var place = Object.Rect!;
        var at = place.AnchoredPosition;
        Object.Tween(
            SHAKE_SECONDS,
            t => place.AnchoredPosition = at + new Vector2(SHAKE * (1 - t) * MathF.Sin(t * 30), 0),
            ended: () => place.AnchoredPosition = at
        );
    }
}
