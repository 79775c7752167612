namespace Varoland;

/// <summary>Somebody who came to make trouble. The player taps it wherever it rests, until it has had enough.</summary>
public abstract class Intruder : Actor
{
    protected const float SIGN_SECONDS = 3;
    const int PLACES_TO_TRY = 5;

    /// <summary>The next tap can send it away.</summary>
    protected bool m_IsClickable;

    /// <summary>The player has sent it away.</summary>
    public Event<Action<Intruder>> OnLeaveMarketEvent { get; } = new();

    /// <summary>It is on its way out and takes no more taps.</summary>
    public bool FoundExit { get; private set; }

    /// <summary>It rests and waits for a tap.</summary>
    public bool IsOffered => m_IsClickable && !FoundExit;

    public override bool IsSelectionEnabled(Grip grip) => false;

    /// <summary>Invites to a tap.</summary>
    protected void OfferTap()
    {
        m_IsClickable = true;
        SetIndicator(IndicatorTag.NEW, "", true, SIGN_SECONDS);
    }

    protected void SendAway()
    {
        GoHome();
        SetIndicator(IndicatorTag.SUCCESS, "", false, SpriteIndicator.DURATION_SHORT);
        OnLeaveMarketEvent.Tell(this);
    }

    /// <summary>The fun is over, won or lost.</summary>
    public void OnEventEnd()
    {
        if (!FoundExit)
            GoHome();
    }

    protected virtual void GoHome()
    {
        FoundExit = true;
        HideIndicator();
        CurrentIntent = Intent.LEAVE_MARKET;
        CurrentState = State.IDLE;
    }

    protected override void OnTaregtUnreachable()
    {
        base.OnTaregtUnreachable();
        if (CurrentIntent is Intent.LEAVE_MARKET or Intent.LEAVE_MAP && ThePeople.HasActor(this))
            ThePeople.DeleteActor(this);
    }

    /// <summary>Somewhere on the floor, or where it stands when there is no way.</summary>
    protected Vector3 FindFreePlace()
    {
        foreach (var cell in TheFloor.Map.GetFreePositions().Shuffle().Take(PLACES_TO_TRY))
        {
            var place = (cell + new Vector2(0.5f)).SwitchYZ();
            if (IsDestinationReachableFromCurrentPos(place))
                return place;
        }
        return Object.Position;
    }
}
