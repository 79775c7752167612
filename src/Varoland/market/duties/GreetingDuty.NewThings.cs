namespace Varoland;

// New things wear a star until the player taps them. Then they are explained, one at a time, and do what they were tapped for.
public sealed partial class GreetingDuty
{
    static (HelpTag Help, Element? Thing)[] Things
    {
        get
        {
            var elements = TheFloor;
            return
            [
                (HelpTag.MARKET_7, elements.CartStation),
                (HelpTag.MARKET_8, elements.Parking),
                (HelpTag.ADVERTISEMENT_1, elements.Advertisement),
                (HelpTag.ORDERING_TERMINAL_1, elements.OrderingTerminal),
                (HelpTag.STAFF_ROOM_1, elements.StaffRoom),
                (HelpTag.BILLBOARD_1, elements.Billboard),
                (HelpTag.QUIZ_SIGN_1, elements.QuizSign),
                (HelpTag.BAKING_STATION_1, elements.BakingStation),
            ];
        }
    }

    static IEnumerable<Element> NewThings =>
        Things.Where(static t => t.Thing != null && TheHelp.IsActive(t.Help)).Select(static t => t.Thing!);

    /// <summary>First the first colleague is to be tapped, who wears a star, too.</summary>
    public static void MarkNewThings()
    {
        if (Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_STAFF_JOB))
            return;
        foreach (var thing in NewThings)
            thing.SetIndicator(IndicatorTag.NEW, "", true, 0);
    }

    /// <summary>Explains a thing that is tapped for the first time; tells whether there is something to say.</summary>
    public bool Explain(Element tapped)
    {
        var help = Array.Find(Things, t => t.Thing == tapped).Help;
        if (!TheHelp.IsActive(help))
            return false;
        // As for any other thing that is tapped beside it.
        Market.UI_ADAPTER.SetInventoryMenuVisibility(false);
        if (!TheHelp.Validate(tapped, help, (_, _) => Use(tapped), 0))
            return false;
        tapped.HideIndicator(IndicatorTag.NEW);
        TheUI?.CameraController?.CenterCamera(tapped.GetCenter(), CameraController.ZoomHalf);
        StopRoutines(REST);
        StartRoutine(Rest(), REST);
        return true;
    }

    /// <summary>Whoever has upgraded a thing knows it, also if the market's page led there.</summary>
    public static void Know(ElementEntity upgraded)
    {
        foreach (var (help, thing) in Things)
            if (thing?.Entity.GetType() == upgraded.GetType())
                TheHelp.SetActive(help, false, false);
    }

    static void Use(Element explained)
    {
        TheUI?.CameraController?.PopZoom();
        // Who presses a button beside the bubble wants what that does.
        if (explained.IsAlive() && !TheHelp.IsLeaving)
            TheFloor.Controller.PerformClick(explained);
    }

    /// <summary>Nobody has to wait because the owner is listening.</summary>
    IEnumerator<Wait> Rest()
    {
        TheGame.HoldPassiveMode(this, true);
        while (TheHelp.IsExplaining)
            yield return Wait.Frame;
        TheGame.HoldPassiveMode(this, false);
    }
}
