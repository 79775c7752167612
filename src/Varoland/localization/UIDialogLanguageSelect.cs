namespace Varoland;

/// <summary>The flags as a list with the countries' names.</summary>
public sealed partial class UIDialogLanguageSelect : UIDialogLanguageSelectIcons
{
    const float SHOWN_SECONDS = 0.5f;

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

    protected override void Select(int index)
    {
        base.Select(index);
        CenterSelected();
    }

    void CenterSelected()
    {
        if (SelectedItem >= 0 && Count > 1)
            view.VerticalPosition = 1 - SelectedItem / (Count - 1f);
    }
}
