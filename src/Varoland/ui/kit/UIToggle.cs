namespace Varoland;

/// <summary>A toggle that can sparkle for something new behind it.</summary>
public abstract class UIToggle : UIComponent
{
    const float EFFECT_SCALE = 0.75f;

    Toggle? toggle;
    bool isNew;

    public Toggle Toggle => toggle.Alive() ?? (toggle = Below<Toggle>(inactive: true)!);

    public bool IsNew
    {
        get => isNew;
        set
        {
            isNew = value;
            OnIsNewChanged(value);
        }
    }

    protected Effect? NewEffect
    {
        get => field.Alive();
        private set;
    }

    void OnIsNewChanged(bool value)
    {
        NewEffect ??= CreateNewEffect();
        if (!value)
            NewEffect?.Stop(true);
        else if (NewEffect is { } effect)
        {
            ResetEffectTransform(effect.Object);
            effect.Play();
        }
    }

    Effect? CreateNewEffect()
    {
        if (EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_TAB, Vector3.Zero, Object, 0) is not { } effect)
            return null;
        ResetEffectTransform(effect.Object);
        effect.PlayOnAwake = false;
        effect.Stop(true);
        return effect;
    }

    protected static void ResetEffectTransform(SceneObject effect)
    {
        effect.LocalPosition = Vector3.Zero;
        effect.LocalScale = new(EFFECT_SCALE);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        isNew = false;
        NewEffect?.Stop(true);
    }
}

/// <summary>The toggle of a tab menu: a normal and a focused look, and perhaps a badge.</summary>
public sealed class UIMainMenuToggle : UIToggle
{
    public const int NORMAL = 0;
    public const int FOCUSED = 1;
    const int TITLE = 0;
    const int BADGE = 1;

    SceneObject[] looks = [];
    List<LocalizedText>[] labels = [];

    public bool Focused { get; private set; }
    public bool HasTag => labels.Length > 0 && labels.All(l => l.Count > 1);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        looks = [Toggle.Object.Child(NORMAL)!, Toggle.Object.Child(FOCUSED)!];
        labels = [.. looks.Select(l => l.AllBelow<LocalizedText>(inactive: true))];
    }

    public void Init(int index, string titleResId)
    {
        Init(CanvasTag.SCREEN);
        foreach (var texts in labels)
            texts[TITLE].Key = titleResId;
    }

    public void SetFocused(bool focused)
    {
        Focused = focused;
        looks[NORMAL].Active = !focused;
        looks[FOCUSED].Active = focused;
        if (NewEffect is not { } effect)
            return;
        effect.Object.SetParent(looks[focused ? FOCUSED : NORMAL], keepWorldPlace: false);
        ResetEffectTransform(effect.Object);
        if (IsNew)
            effect.Play();
        else
            effect.Stop(false);
    }

    /// <summary>Shows a text on the badge as it is.</summary>
    public void SetTag(string tag)
    {
        if (!HasTag)
            return;
        foreach (var texts in labels)
            texts[BADGE].SetText(tag);
    }

    public void SetTagVisibility(bool visible)
    {
        if (!HasTag)
            return;
        foreach (var texts in labels)
            texts[BADGE].Object.Parent!.Active = visible;
    }

    public void StopEffect() => NewEffect?.Stop(false);
}
