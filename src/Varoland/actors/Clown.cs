/*
 * Runs an intruder who walks into the market and then alternates between gags at shelves and
 * dances until he is sent home. Choose picks the goal and sets isDancing; OnMove notices the
 * arrival and goes through OnWait for a gag or straight to OnInteraction for a dance.
 * OnInteraction puts the state back to IDLE, so that OnIdle chooses again. Init has to run first,
 * because it creates the trigger collider that OnIdle, OnInteraction and GoHome switch. A tap can
 * lead to Answer, which sends him away or makes him choose anew.
 */
namespace Varoland;

/// <summary>Plays tricks on the shelves, and dances now and then, which everybody likes to see.</summary>
public sealed class Clown : Intruder
{
    public const float CLOWN_INTERACTION_DURATION = 1.5f;
    public const float INTERACTION_DELAY = 0.5f;
    const int TRIGGER_COLLIDER_SIZE = 3;
    const int TURN_FROM = 66;
    const float DANCE_SECONDS = 4.5f;
    const float SLOWEST = 1.35f;
    const float FASTEST = 1.65f;
    const float RADIUS = 0.25f;
    const float ANSWER_DELAY = 0.25f;
    const float ENTRANCE_RANGE = 1;
    const float EXIT_RANGE = 2;

    /// <summary>Tells the dancer who comes near.</summary>
    sealed class Audience(Clown dancer) : Component
    {
        protected override void TriggerEntered(BoxCollider other)
        {
            if (other.Object.Above<Customer>() is { } customer)
                dancer.OnSeen(customer);
        }
    }

    List<Shelf> m_ShelfList = [];
    Shelf? m_CurrentShelf;
    BoxCollider m_TriggerCollider = null!;
    bool isDancing;

    public new ClownEntity Entity => (ClownEntity)base.Entity;

    protected override ActorEntity CreateEntity() => new ClownEntity();

    public override void Init(ActorEntity entity, string customerName, Vector3 position)
    {
        base.Init(entity, customerName, position);
        // The area in which people notice the clown is larger than he is: taps there mean other things.
        var stage = new SceneObject("Stage", Object) { Layer = Layers.IGNORE_RAYCAST };
        // Starts disabled, and only a dance in OnInteraction enables it, so customers who pass him
        // on his way or during a gag don't count as audience.
        m_TriggerCollider = stage.Add<BoxCollider>();
        (m_TriggerCollider.IsTrigger, m_TriggerCollider.Enabled) = (true, false);
        (m_TriggerCollider.Center, m_TriggerCollider.Size) = (new(0, 0.5f, 0), new(TRIGGER_COLLIDER_SIZE, 1, TRIGGER_COLLIDER_SIZE));
        stage.Add(new Audience(this));
        if (Navigator?.Agent is { } agent)
            (agent.Speed, agent.Radius) = (float.Lerp(SLOWEST, FASTEST, Host.Random.NextSingle()), RADIUS);
        // Fetched once per clown; shelves that are gone by the time he chooses are filtered out in
        // Choose.
        m_ShelfList = TheFloor.GetElements<Shelf>();
        CurrentIntent = Intent.ENTER_MARKET;
    }

    // ---- its turns ----

    protected override float OnIdle()
    {
        // The next idle turn ends a dance, since OnInteraction left the trigger on for its length.
        m_TriggerCollider.Enabled = false;
        if (FoundExit)
            SetDestination(ThePeople.PositionExit);
        else if (CurrentIntent == Intent.ENTER_MARKET)
            SetDestination(ThePeople.MarketEntrance);
        else
        {
            // The draw starts at MarketExitChance, so it covers the same range that Answer leaves
            // for Choose. The chance must not exceed 100, or Next throws.
            Choose(Host.Random.Next(Entity.MarketExitChance, 100), danceAtShelf: false);
            m_Avatar?.SetExpression(Enum.GetValues<ActorAvatar.FaceExpression>().Random(Host.ScenicRandom));
        }
        return DEFAULT_UPDATE_INTERVAL;
    }

    /// <summary>Heads for a shelf or, from the record's chance on or without any shelf, for a place to dance.</summary>
    void Choose(int draw, bool danceAtShelf)
    {
        // With a DanceChance of 80, a draw of 50 leads to a shelf for a gag and 85 to a dance.
        // Without a living shelf he dances whatever the draw. After a tap danceAtShelf is true, so
        // he walks to the shelf even when he is going to dance there.
        m_CurrentShelf = m_ShelfList.FindAll(static s => s.IsAlive()).Random();
        isDancing = draw >= Entity.DanceChance || m_CurrentShelf == null;
        if (m_CurrentShelf != null && (danceAtShelf || !isDancing))
            SetDestination(m_CurrentShelf);
        else
            SetDestination(FindFreePlace());
    }

    protected override float OnMove()
    {
        SetWalkingSpeed();
        // The way out is tested first and ends in his removal; the last branch excludes FoundExit,
        // so a leaving clown starts no further turn.
        if (FoundExit && Vector3.Distance(Object.Position, ThePeople.PositionExit) < EXIT_RANGE)
            ThePeople.DeleteActor(this);
        else if (CurrentIntent == Intent.ENTER_MARKET && Vector3.Distance(Object.Position, ThePeople.MarketEntrance) < ENTRANCE_RANGE)
        {
            CurrentIntent = Intent.GRAB_PRODUCT;
            CurrentState = State.IDLE;
        }
        else if (!FoundExit && IsDestinationInRange(DEFAULT_UPDATE_INTERVAL))
            CurrentState = isDancing ? State.INTERACTING : State.WAITING;
        return DEFAULT_UPDATE_INTERVAL;
    }

    protected override float OnWait()
    {
        OfferTap();
        FaceShelf();
        CurrentState = State.INTERACTING;
        return CLOWN_INTERACTION_DURATION;
    }

    void FaceShelf()
    {
        if (m_CurrentShelf.Alive() is { } shelf)
            LookInDirection(shelf.GetCenter() - Object.Position, false);
    }

    protected override float OnInteraction()
    {
        // Set before the turn plays, so OnIdle follows once the returned seconds are over.
        CurrentState = State.IDLE;
        PlayRandomSound();
        if (isDancing)
        {
            m_TriggerCollider.Enabled = true;
            SetAnimationTrigger(FigureTemplates.DANCE, true);
            return DANCE_SECONDS;
        }
        if (m_CurrentShelf.Alive() is { } shelf)
        {
            SetAnimationTrigger(FigureTemplates.GAG, false);
            EffectManager.GetInstance().CreateEffect(EffectTag.CLOWNS, shelf.GetCenter() + new Vector3(0, 0.5f, 0), shelf.Object, 2);
            // The gag comes half a second into a turn of 1.5 seconds, and PlayGag looks at the
            // shelf again by then.
            Delay(INTERACTION_DELAY, PlayGag);
        }
        return CLOWN_INTERACTION_DURATION;
    }

    // ---- gags ----

    void PlayGag()
    {
        // The player may have lifted the shelf meanwhile.
        if (m_CurrentShelf.Alive() is not { } shelf || shelf.IsInConstructionMode())
            return;
        // Draws 66 to 99, about a third, turn the shelf. The rest clear it if it has goods but
        // isn't healthy, and otherwise swap its goods, except in the cases below that turn it too.
        if (Host.Random.Next(100) >= TURN_FROM)
            Turn(shelf);
        else if (!shelf.IsEmpty && !shelf.IsHealthy)
            Clear(shelf);
        // The shelf of the month has only one product that anybody wants.
        else if (shelf.Product.Index == 1 || shelf.Type == ProductGroup.CAMPAIGN)
            Turn(shelf);
        else
            shelf.SwapGoods(1);
    }

    void Clear(Shelf shelf)
    {
        Host.Log.Info("Clearing Shelf");
        shelf.Amount = 0;
        TheFloor.CreateRubbish(this, Enum.GetValues<RubbishTag>().Where(static t => t.IsDropable()).Random());
    }

    static void Turn(Shelf shelf)
    {
        // OnFlip follows only a turn that succeeded; the bounce shows in either case.
        if (TheFloor.TurnInPlace(shelf))
            shelf.OnFlip();
        shelf.Bounce();
    }

    void OnSeen(Customer customer)
    {
        // Each entry into the trigger counts, also a second one by the same customer.
        TheAchievables.Increment(AchievableTag.QUEST_DECOR_PASSED, 1);
        customer.OnDekorColliderEntered(this);
    }

    void PlayRandomSound()
    {
        // Of five equal draws, 0 and 1 laugh, 2 sounds the horn, and 3 and 4 stay silent.
        int draw = Host.ScenicRandom.Next(5);
        if (draw <= 2)
            TheSounds.Play(draw == 2 ? SoundTag.FX_EVENT_CLOWNS_HORN : SoundTag.FX_EVENT_CLOWNS_LAUGHING);
    }

    // ---- taps ----

    public override void OnClick()
    {
        if (isDancing && !FoundExit)
            return;
        HideIndicator();
        Host.Log.Info("On Clown click");
        if (CurrentState == State.MOVING)
            TriggerTapAnimation();
        PlayRandomSound();
        if (m_IsClickable && !FoundExit && CurrentState != State.MOVING)
            Delay(ANSWER_DELAY, Answer);
        // Cleared by taps that get no answer too, such as one while he walks.
        m_IsClickable = false;
    }

    void Answer()
    {
        int draw = Host.Random.Next(100);
        // He may have been sent home during the delay before the answer.
        if (FoundExit)
            return;
        if (draw < Entity.MarketExitChance)
            SendAway();
        else
            Choose(draw, danceAtShelf: true);
    }

    protected override void GoHome()
    {
        base.GoHome();
        // Without this flag OnInteraction can't switch the trigger on again after it is disabled
        // here.
        isDancing = false;
        m_TriggerCollider.Enabled = false;
        SetDestination(ThePeople.PositionExit);
    }
}
