namespace Varoland;

/// <summary>The flags as a list with the countries' names.</summary>
public sealed partial class UIDialogLanguageSelect : UIDialogLanguageSelectIcons
{
    const float SHOWN_SECONDS = 0.5f;
    const float GLIDE_SECONDS = 0.4f;

    ScrollView view = null!;

    /// <summary>Shows the player's own country first, then where the list begins.</summary>
    public override void Activate(List<Language>? languages = null, bool showText = false, bool useCountry = false)
    {
        base.Activate(languages, showText, useCountry);
        StartRoutine(ScrollToTop());
    }

    IEnumerator<Wait> ScrollToTop()
    {
        yield return Wait.Seconds(SHOWN_SECONDS);
        view.VerticalPosition = 1;
    }

    /// <summary>Leads the eye to where the choice goes: a list that jumps would put another country under the pointer unseen.</summary>
    protected override void Select(int index)
    {
        bool isFirst = SelectedItem < 0;
        base.Select(index);
        if (SelectedItem < 0 || Count < 2)
            return;
        float from = view.VerticalPosition,
            to = 1 - SelectedItem / (Count - 1f);
        view.Object.StopTweens();
        if (isFirst)
            view.VerticalPosition = to;
        else
            view.Object.Tween(GLIDE_SECONDS, t => view.VerticalPosition = float.Lerp(from, to, t), "easeOutQuad");
    }
}
