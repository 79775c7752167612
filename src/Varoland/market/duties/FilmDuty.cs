namespace Varoland;

/// <summary>Now and then the player may see a sponsored film for a present.</summary>
public sealed class FilmDuty : MarketDuty
{
    internal const string KEY_FILMS_SEEN = "COMMERCIALVIDEOLINKOPENED";

    /// <summary>Whether films are offered, and since when none was.</summary>
    public AdController Offers { get; } = new();

    public void Update()
    {
        if (!Offers.IsDue || TheGame.PassiveMode || SpecialEventManager.GetInstance().IsRunning)
            return;
        NetworkHelper.InternetReachable(
            (isReachable, _) =>
            {
                if (isReachable)
                    Ask(null);
            }
        );
    }

    /// <summary>Asks for films and offers them, if there are any.</summary>
    public void Ask(Action<UIDialogAD.ClosedType>? closed)
    {
        Offers.Begin();
        var service = new VideoAdService(GameManager.DEBUG_BUILD ? VaroWebService.ENDPOINT_TEST : VaroWebService.ENDPOINT_LIVE);
        StartRoutine(
            service.GetCommercialVideoByCountry(
                TheLanguage.CountryCode,
                new()
                {
                    OnFinishedLoading = Offers.End,
                    OnResult = found =>
                    {
                        if (found?.Data is not { Count: > 0 } films)
                            return;
                        Offers.Begin();
                        Offers.CountOffer();
                        Offer(films, closed);
                    },
                }
            )
        );
    }

    /// <summary>Only who wants to see a film is stopped for it.</summary>
    void Offer(List<VideoAdService.JsonCommercialVideo> films, Action<UIDialogAD.ClosedType>? closed)
    {
        if (closed != null)
        {
            TheDialogs.WhenFree(() => Show(films, closed), Patience.LONG);
            return;
        }
        UIBanner.TellNews(
            "present",
            "dialog_video",
            () => Show(films, closed),
            () => TrackingManager.GetInstance().LogVideoCommercial(UIDialogAD.ClosedType.Abort, LinksOf(films))
        );
        Offers.End();
    }

    static IEnumerable<string> LinksOf(List<VideoAdService.JsonCommercialVideo> films) => films.Select(static f => f.Url ?? "");

    void Show(List<VideoAdService.JsonCommercialVideo> films, Action<UIDialogAD.ClosedType>? closed)
    {
        var links = LinksOf(films);
        TheDialogs.ShowAdDialog(
            films,
            seen =>
            {
                Observer.ShowPresent(PresentTag.MEDIUM);
                TheAchievables.Increment(AchievableTag.TROPHY_COMMERCIALS, 1);
                int before = TheOptions.GetInt(KEY_FILMS_SEEN);
                TrackingManager.GetInstance().LogVideoCommercial(UIDialogAD.ClosedType.Finished, links, seen, before);
            },
            type =>
            {
                if (type is UIDialogAD.ClosedType.Abort or UIDialogAD.ClosedType.Declined)
                    TrackingManager.GetInstance().LogVideoCommercial(type, links);
                Offers.End();
                closed?.Invoke(type);
            }
        );
    }
}
