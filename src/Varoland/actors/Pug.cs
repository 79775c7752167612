/*
 * Runs a pug through its visit as a loop of turns: OnIdle picks a destination by intent, OnMove
 * waits for the arrival, and OnInteraction lets it rest and offers a tap before it idles again.
 * The intent leads from the entrance to roaming, and after GoHome from the market's exit to the
 * map's, where the actor is deleted. OnClick breaks into this loop and either sends the pug home
 * or makes it run on.
 */
namespace Varoland;

/// <summary>Runs from place to place, rests a little everywhere, and leaves something behind now and then.</summary>
public sealed class Pug : Intruder
{
    public const float RUBBISH_CHANCE = 0.2f;
    public const float PUG_INTERACTION_DURATION = 3;
    const float SLOWEST = 1.5f;
    const float FASTEST = 2.5f;
    const float RADIUS = 0.25f;
    const float HOWL_INTERVAL = 6;
    const float TURN_SECONDS = 0.1f;

    static readonly RubbishTag[] Dirt = [RubbishTag.PUG_PEE, RubbishTag.PUG_PRINTS, RubbishTag.PUG_BONES, RubbishTag.PUG_POO];

    double latestHowl;

    public new PugEntity Entity => (PugEntity)base.Entity;

    protected override float SignHeight => 1.15f;

    protected override ActorEntity CreateEntity() => new PugEntity();

    public override void Init(ActorEntity entity, string customerName, Vector3 position)
    {
        base.Init(entity, customerName, position);
        if (Navigator?.Agent is { } agent)
            (agent.Speed, agent.Radius) = (float.Lerp(SLOWEST, FASTEST, Host.Random.NextSingle()), RADIUS);
        CurrentIntent = Intent.ENTER_MARKET;
        Howl();
    }

    void Howl()
    {
        latestHowl = Time.Now;
        TheSounds.Play(SoundTag.FX_EVENT_DOG_BARK);
    }

    // ---- its turns ----

    protected override float OnIdle()
    {
        StandUp();
        // Roaming has the intent GRAB_PRODUCT, which falls to the last case and gets a new free
        // place each time.
        SetDestination(
            CurrentIntent switch
            {
                Intent.ENTER_MARKET => ThePeople.MarketEntrance,
                Intent.LEAVE_MARKET => ThePeople.MarketExit,
                Intent.LEAVE_MAP => ThePeople.PositionExit,
                _ => FindFreePlace(),
            }
        );
        if (Host.Random.NextDouble() < RUBBISH_CHANCE)
            TheFloor.CreateRubbish(this, Dirt.Random());
        return DEFAULT_UPDATE_INTERVAL;
    }

    protected override float OnMove()
    {
        SetWalkingSpeed();
        if (!FoundExit && Time.Now - latestHowl > HOWL_INTERVAL)
            Howl();
        if (!IsDestinationInRange(DEFAULT_UPDATE_INTERVAL))
            return DEFAULT_UPDATE_INTERVAL;
        // Idle is set first so that the next turn sets out with the new intent; only a roaming pug
        // overrides it and rests.
        CurrentState = State.IDLE;
        switch (CurrentIntent)
        {
            case Intent.ENTER_MARKET:
                CurrentIntent = Intent.GRAB_PRODUCT;
                break;
            case Intent.LEAVE_MARKET:
                CurrentIntent = Intent.LEAVE_MAP;
                break;
            case Intent.LEAVE_MAP:
                ThePeople.DeleteActor(this);
                break;
            default:
                CurrentState = State.INTERACTING;
                break;
        }
        return DEFAULT_UPDATE_INTERVAL;
    }

    protected override float OnWait() => DEFAULT_UPDATE_INTERVAL;

    protected override float OnInteraction()
    {
        // The rest lasts as long as the returned interval, after which the idle turn makes it
        // stand up and run on.
        CurrentState = State.IDLE;
        Delay(TURN_SECONDS, LieDown);
        return PUG_INTERACTION_DURATION;
    }

    void LieDown()
    {
        // The call comes a little late, and by then a tap or the end of the event may have set the
        // pug going.
        if (FoundExit || CurrentState == State.MOVING)
            return;
        m_Avatar?.SetParticleVisibility(false);
        // With a chance of 50, draws from 0 to 49 make it lie and 50 to 99 make it sleep.
        SetAnimationValue(Host.Random.Next(100) < Entity.PugChance ? ANIM_VALUE_LYING : ANIM_VALUE_SLEEPING, true, true);
        OfferTap();
    }

    void StandUp()
    {
        m_Avatar?.SetParticleVisibility(true);
        // Both are cleared because nothing remembers which one was drawn.
        SetAnimationValue(ANIM_VALUE_LYING, false, false);
        SetAnimationValue(ANIM_VALUE_SLEEPING, false, false);
    }

    // ---- taps ----

    public override void OnClick()
    {
        TheSounds.Play(SoundTag.FX_EVENT_TAP_DOG);
        HideIndicator();
        // Read before the flag is cleared, so one rest gives one chance; further taps only make it
        // jump until it rests again.
        bool isCaught = m_IsClickable && !FoundExit;
        m_IsClickable = false;
        if (!isCaught)
            SetAnimationTrigger(ANIM_VALUE_JUMP, true, ANIM_VALUE_JUMP);
        else if (Host.Random.Next(100) >= Entity.PugChance)
            SendAway();
        else
        {
            StandUp();
            SetDestination(FindFreePlace());
        }
    }

    protected override void GoHome()
    {
        // The base sets the intent to LEAVE_MARKET, which OnMove needs to go on from this exit to
        // the end of the map.
        base.GoHome();
        StandUp();
        SetDestination(ThePeople.MarketExit);
    }
}
