namespace Varoland;

public static class UIExtensions
{
    const float SWELLING = 0.08f;
    const float SWELL_SECONDS = 0.14f;
    const float UNEARNED_ALPHA = 0.35f;

    /// <summary>What receives something answers with its size.</summary>
    public static void Swell(this SceneObject pill) =>
        pill.Tween(SWELL_SECONDS, t => pill.LocalScale = new(1 + SWELLING * MathF.Sin(t * MathF.PI)));

    /// <summary>Lights up a trophy's star, or shows that it is still to be earned.</summary>
    public static void SetEarned(this Image star, bool isEarned) =>
        (star.Grey, star.Color) = isEarned ? (0, Color.White) : (1, Color.White.WithAlpha(UNEARNED_ALPHA));

    /// <summary>Gives a button one listener, whatever it had before, and the sound of a tap.</summary>
    public static void OnTap(this Button button, Action listener)
    {
        button.ClearListeners();
        button.Clicked += () =>
        {
            TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
            listener();
        };
    }

    /// <summary>What costs too much looks out of use, but still answers with what is missing.</summary>
    public static void SetPayable(this Button button, bool canPay) => button.Get<PressLook>()!.Rests = !canPay;

    /// <summary>The colour of a button, which is lighter under the pointer.</summary>
    public static void SetColor(this Button button, Color color) => button.SetStateColors(color, Color.Lerp(color, Color.White, 0.22f));

    /// <summary>The colours of a button: at rest, under the pointer, pressed, out of use. States that aren't named keep theirs.</summary>
    public static void SetStateColors(this Button button, params Color[]? colors) => button.Get<PressLook>()?.SetColors(colors);

    public static PressLook SetColors(this PressLook look, params Color[]? colors)
    {
        if (colors is not { Length: > 0 })
            return look;
        float radius = look.Style.Radius;
        look.Style = Kit.ButtonStyle(colors[0], radius);
        if (colors.Length > 1)
            look.Over = Kit.ButtonStyle(colors[1], radius);
        if (colors.Length > 2)
            look.Pressed = Kit.ButtonStyle(colors[2], radius);
        if (colors.Length > 3)
            look.Disabled = Kit.ButtonStyle(colors[3], radius);
        return look;
    }

    /// <summary>White letters with an edge are for coloured grounds; on a grey one they are dark.</summary>
    public static void SetOnGrey(this Text text, bool isGrey) =>
        (text.Color, text.Outline) = isGrey ? (Kit.Ink, 0) : (Color.White, Kit.TITLE_OUTLINE);

    /// <summary>Puts a rectangle where another one is, moved by an offset.</summary>
    public static void ApplyAnchoredPosition(this RectTransform transform, RectTransform other, Vector2 offset)
    {
        transform.AnchorMin = other.AnchorMin;
        transform.AnchorMax = other.AnchorMax;
        transform.Pivot = other.Pivot;
        transform.AnchoredPosition = other.AnchoredPosition + offset;
    }
}
