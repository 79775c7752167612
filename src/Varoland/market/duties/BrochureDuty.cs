namespace Varoland;

/// <summary>The billboard shows the chain's brochure in the browser.</summary>
public sealed class BrochureDuty : MarketDuty
{
    bool isReading;

    public void Open() =>
        NetworkHelper.InternetReachable(
            (isReachable, _) =>
            {
                if (isReachable)
                    ThePlayer.LoadBrochure(OnLoaded);
                else
                    TheDialogs.CreateNoConnectionDialog();
            }
        );

    void OnLoaded(string? link)
    {
        if (this.Alive() == null)
            return;
        if (string.IsNullOrEmpty(link))
            Regret("dialog_brochure_no_data_error");
        else if (isReading = TheDialogs.OpenPage(link))
            // The browser may come up slowly, or behind the game.
            UIBanner.TellNews("pemby", "dialog_brochure", () => TheDialogs.OpenPage(link));
    }

    /// <summary>A player who comes back has read it.</summary>
    public void Count()
    {
        if (!isReading)
            return;
        isReading = false;
        TheAchievables.Increment(AchievableTag.TROPHY_BROCHURE, 1);
    }
}
