/*
 * Switches a tab between two prebuilt looks by activating one and hiding the other. Titles and
 * badge texts are written to both looks, so a switch needs no refresh. The effect for new content
 * exists once and moves to whichever look is active.
 */
namespace Varoland;

/// <summary>The toggle of a tab menu: a normal and a focused look, and perhaps a badge.</summary>
public sealed partial class UIMainMenuToggle : UIToggle
{
    public const int NORMAL = 0;
    public const int FOCUSED = 1;

    readonly SceneObject[] looks = new SceneObject[FOCUSED + 1];
    readonly LocalizedText[] titles = new LocalizedText[FOCUSED + 1];
    readonly SceneObject[] badges = new SceneObject[FOCUSED + 1];
    readonly LocalizedText?[] badgeTexts = new LocalizedText?[FOCUSED + 1];

    public bool Focused { get; private set; }
    public bool HasTag => badgeTexts[NORMAL] != null;

    public void Init(string titleResId)
    {
        Init(CanvasTag.SCREEN);
        foreach (var title in titles)
            title.Key = titleResId;
    }

    public void SetFocused(bool focused)
    {
        Focused = focused;
        looks[NORMAL].Active = !focused;
        looks[FOCUSED].Active = focused;
        if (NewEffect is not { } effect)
            return;
        // A child of the hidden look would not show, so the effect changes its parent first. Its
        // place and scale are then set again for the new parent.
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
        foreach (var text in badgeTexts)
            text?.SetText(tag);
    }

    public void SetTagVisibility(bool visible)
    {
        // Without a badge the entries of badges are null, and the loop below would fail on them.
        if (!HasTag)
            return;
        foreach (var badge in badges)
            badge.Active = visible;
    }

    public void StopEffect() => NewEffect?.Stop(false);
}
