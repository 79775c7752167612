namespace Varoland;

// A larger market opens: who comes now, what is new in it, and what there is to learn.
public sealed partial class MarketObserver
{
    const float NEW_QUEST_DELAY = 0.5f;

    public void ShowUpgradeDialog()
    {
        AchievableManager.GetInstance().NextQuest();
        if (UI.GetInstance() == null)
            return;
        StartRoutine(
            OnceVisible(() =>
                DialogManager.GetInstance().CreateMarketUpgradeDialog(Context, SoundTag.FX_UI_LEVEL_UP, (_, _) => ShowAround(NewThings()))
            )
        );
    }

    (HelpTag Help, Vector3? Place)[] NewThings()
    {
        var elements = ElementManager.GetInstance();
        return Context.Level switch
        {
            2 =>
            [
                (HelpTag.MARKET_7, PlaceOf(elements.CartStation)),
                (HelpTag.MARKET_8, PlaceOf(elements.Parking)),
                (HelpTag.ADVERTISEMENT_1, PlaceOf(elements.Advertisement)),
                (HelpTag.ORDERING_TERMINAL_1, PlaceOf(elements.OrderingTerminal)),
                (HelpTag.STAFF_ROOM_1, PlaceOf(elements.StaffRoom)),
                (HelpTag.BILLBOARD_1, PlaceOf(elements.Billboard)),
            ],
            3 => [(HelpTag.QUIZ_SIGN_1, PlaceOf(elements.QuizSign))],
            4 => [(HelpTag.BAKING_STATION_1, PlaceOf(elements.BakingStation))],
            _ => [],
        };

        static Vector3? PlaceOf(Element? element) => element?.GetCenter();
    }

    /// <summary>Goes from one new thing to the next; what is known already is passed by.</summary>
    void ShowAround(ReadOnlySpan<(HelpTag Help, Vector3? Place)> things)
    {
        for (int i = 0; i < things.Length; i++)
        {
            var rest = things[(i + 1)..].ToArray();
            if (!HelpManager.GetInstance().Validate(this, things[i].Help, (_, _) => ShowAround(rest), HELP_DELAY))
                continue;
            if (things[i].Place is { } place)
                UI.GetInstance()?.CameraController?.CenterCamera(place, CameraController.ZoomHalf);
            return;
        }
        if (Tutorial.IsActive)
            Delay(NEW_QUEST_DELAY, ValidateNewQuestDialog);
        else
            Greet(false);
    }
}
