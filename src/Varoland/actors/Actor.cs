namespace Varoland;

/// <summary>
/// A walking figure of the market: a timed state machine whose handlers return the seconds to their next turn, an avatar that shows
/// it and a navigator that walks it.
/// </summary>
public abstract partial class Actor : Indicatable, ISelectable
{
    public enum State
    {
        IDLE,
        MOVING,
        WAITING,
        INTERACTING,
        UNREACHABLE,
    }

    /// <summary>Does one turn of a state and returns the seconds until the next.</summary>
    public delegate float Action();

    public const int AGE_GROUP_CHILD = 0;
    public const int AGE_GROUP_ADULT = 1;
    public const int AGE_GROUP_SENIOR = 2;
    public const float DEFAULT_UPDATE_INTERVAL = 0.25f;

    /// <summary>Less than any two places of a line are apart.</summary>
    protected const float LINE_STEP = 0.1f;

    const float UNREACHABLE_PAUSE = 3;
    const float STEP_OVER = 1.5f;

    public static readonly Vector3 DIRECTION_SOUTH = new(-100, 0, 0);
    public static readonly Vector3 DIRECTION_NORTH = new(100, 0, 0);
    public static readonly Vector3 DIRECTION_WEST = new(0, 0, 100);
    public static readonly Vector3 DIRECTION_EAST = new(0, 0, -100);

    SceneObject? dropShadow;
    Element? m_BoundElement;
    Routine? m_UpdateStateRoutine;
    Intent m_CurrentIntent;
    State m_CurrentState;

    public Event<System.Action> OnClickEvent { get; } = new();

    /// <summary>Unique among the actors of a market.</summary>
    public string UDID { get; set; } = "";

    public Intent CurrentIntent
    {
        get => m_CurrentIntent;
        set
        {
            OnIntentChanged(value, m_CurrentIntent);
            m_CurrentIntent = value;
        }
    }

    public State CurrentState
    {
        get => m_CurrentState;
        set
        {
            OnStateChanged(value, m_CurrentState);
            m_CurrentState = value;
        }
    }

    /// <summary>What the actor works at or heads for.</summary>
    public Interactable? CurrentInteractable
    {
        get => field.Alive();
        protected internal set;
    }

    public Navigator? Navigator => field.Alive() ?? (field = Below<Navigator>(inactive: true));

    public bool IsPaused { get; private set; }

    /// <summary>The cart, basket, bag or lifter that the actor carries.</summary>
    public ShoppingCart? ShoppingCart
    {
        get => field.Alive();
        set;
    }

    public new ActorEntity Entity => (ActorEntity)(base.Entity ??= CreateEntity());

    protected virtual ActorEntity CreateEntity() => new();

    public string ID => Entity.ID ?? "";
    public new string Name
    {
        get => Entity.Name ?? "";
        set => Entity.Name = value;
    }
    public bool IsMale => Entity.IsMale;
    public Vector2 SpawnPosition
    {
        get => Entity.SpawnPosition;
        set => Entity.SpawnPosition = value;
    }

    /// <summary>Where it stands on the floor: x and z of the world.</summary>
    public Vector2 Position
    {
        get => new(Object.Position.X, Object.Position.Z);
        protected set => Object.Position = new(value.X, Object.Position.Y, value.Y);
    }

    protected SceneObject ContentGroup => Object.Children[1];
    Presence? Presence => field.Alive() ?? (field = ContentGroup.Get<Presence>());

    /// <summary>The drop shadow: the last sprite of the figure when first asked for.</summary>
    protected SceneObject? TheShadow => dropShadow.Alive() ?? (dropShadow = AllBelow<SpriteRenderer>().LastOrDefault()?.Object);

    public bool IsBound => GetBoundElement() != null;
    public int NavigationPriority
    {
        get => Navigator?.Priority ?? 0;
        protected set
        {
            if (Navigator is { } n)
                n.Priority = value;
        }
    }

    // ---- life ----

    public virtual void Init(ActorEntity entity, string name, Vector3 position)
    {
        Forget();
        Init(entity);
        Object.SetLayerBelow(Layers.ACTOR);
        Object.Name = name;
        // Switched on again below, it looks for ground at the new place.
        Navigator?.IsActive = false;
        Object.Position = position;
        if (string.IsNullOrEmpty(Name) || Name.Equals(ID, StringComparison.OrdinalIgnoreCase))
            Name = CreateName();
        if (Navigator is { } navigator)
        {
            navigator.TargetUnreachableEvent.Listen(this, OnTaregtUnreachable);
            navigator.IsActive = true;
        }
        Invalidate();
        if (GameManager.DEBUG_CONSOLE)
            SetInfoText(name);
    }

    /// <summary>Figures are used again, and the next person doesn't go on with what the last one did.</summary>
    void Forget()
    {
        CancelDelay();
        CurrentInteractable = null;
        (m_CurrentIntent, m_CurrentState) = (Intent.NONE, State.IDLE);
        awaitedState = null;
        m_IsGrabbing = IsAnimationPending = false;
    }

    /// <summary>Shows the figure and lets it go on. A menu that holds the game still keeps new figures still as well.</summary>
    public virtual void OnResume(bool resumeNavigator)
    {
        m_Avatar?.Show(m_AnimatorEnabled);
        Presence?.Come();
        if (TheShadow is { } shadow)
            shadow.Active = true;
        IsPaused = false;
        ResumeIndicator();
        if (IsBound)
            return;
        if (Navigator is { } navigator)
        {
            if (resumeNavigator)
            {
                // The player may have put up something that walls it in.
                if (Host.Navigation.Snap(Object.Position, ThePeople.MarketEntrance, STEP_OVER) is { } outside)
                    Object.Position = outside;
                navigator.Resume(false, true);
                navigator.IsUpdateEnabled = true;
            }
            navigator.OnDirectionChangedEvent.Listen(this, OnDirectionChanged);
        }
        m_UpdateStateRoutine?.Stop();
        m_UpdateStateRoutine = StartRoutine(UpdateStateRoutine((float)Host.Random.NextDouble() * 0.1f));
        SetAnimationValue(ANIM_VALUE_SPEED, WalkingSpeed, false);
    }

    /// <summary>Stands still, or is gone as long as it would be in the way.</summary>
    public virtual void OnPause(bool pauseNavigator)
    {
        IsPaused = true;
        if (TheGame.IsFloorCleared)
        {
            m_Avatar?.EnableAnimator(false);
            Presence?.Leave(Vanish);
            PauseIndicator();
        }
        else
        {
            m_Avatar?.Stand();
            Presence?.Come();
            if (TheShadow is { } shadow)
                shadow.Active = true;
        }
        if (IsBound)
            return;
        if (Navigator is { } navigator)
        {
            if (pauseNavigator)
                navigator.Pause();
        }
        m_UpdateStateRoutine?.Stop();
        m_UpdateStateRoutine = null;
    }

    protected virtual void Vanish()
    {
        m_Avatar?.Hide();
        TheShadow?.Active = false;
    }

    // ---- the state machine ----

    /// <summary>Whoever cheers for the new shop does nothing else, and has patience.</summary>
    protected static bool IsCelebrating => TheGame.Market is { Observer.Greetings.IsCelebrating: true };

    IEnumerator<Wait> UpdateStateRoutine(float delaySeconds)
    {
        yield return Wait.Seconds(delaySeconds);
        while (true)
        {
            while (IsCelebrating)
                yield return Wait.Frame;
            var action = GetAction(CurrentState);
            if (CurrentState == State.IDLE)
                CurrentInteractable?.RemoveActor(this);
            var lastState = CurrentState;
            UpdateNavigationPriority(lastState);
            float seconds = action();
            yield return Wait.Seconds(seconds);
            if (lastState == State.INTERACTING)
                CurrentInteractable?.RemoveHead(this);
        }
    }

    /// <summary>Picks the handler of a state and readies the figure for it.</summary>
    protected virtual Action GetAction(State state)
    {
        if (state == State.MOVING)
        {
            if (IsAnimationPending)
            {
                SetAnimationValue(ANIM_VALUE_SPEED, 0f, false);
                SetAnimationValue(ANIM_VALUE_STATE, 0, false);
                Navigator?.Pause();
                m_Avatar?.SetAnimator(false);
            }
            else
                Navigator?.FindBack();
            return OnMove;
        }
        StandStill();
        return state switch
        {
            State.IDLE => OnIdle,
            State.WAITING => OnWait,
            State.INTERACTING => OnInteraction,
            _ => OnUnreachable,
        };
    }

    /// <summary>Does what it came for, or stands in line for it.</summary>
    protected void TakeTurn(Interactable at)
    {
        at.StandInLine(this, 0);
        CurrentState = at.CanInteract(this, 0) ? State.INTERACTING : State.WAITING;
    }

    protected void StandStill()
    {
        Navigator?.Pause();
        SetAnimationValue(ANIM_VALUE_SPEED, 0f, false);
    }

    float OnUnreachable()
    {
        StandStill();
        CurrentState = State.IDLE;
        return UNREACHABLE_PAUSE;
    }

    protected abstract float OnIdle();
    protected abstract float OnMove();
    protected abstract float OnWait();
    protected abstract float OnInteraction();

    protected virtual void OnIntentChanged(Intent newIntent, Intent oldIntent) { }

    protected virtual void OnStateChanged(State newState, State oldState) { }

    /// <summary>Sets whom others give way to in a state.</summary>
    protected virtual void UpdateNavigationPriority(State state) { }

    protected virtual string CreateName() => ID;

    // ---- walking ----

    float WalkingSpeed => (Navigator?.RelativeSpeed ?? 0) * 0.05f + 0.95f;

    protected void SetWalkingSpeed() => SetAnimationValue(ANIM_VALUE_SPEED, WalkingSpeed, false);

    public void SetDestination(Vector3 position)
    {
        if (Navigator is not { } navigator)
            return;
        navigator.IsActive = true;
        navigator.SetDestination(position);
        var way = navigator.Agent.NextPosition - Object.Position;
        if (way != Vector3.Zero)
            LookInDirection(Vector3.Normalize(way), true);
        navigator.Pause();
        if (IsAnimationPending)
        {
            SetAnimationValue(ANIM_VALUE_SPEED, 0f, false);
            SetAnimationValue(ANIM_VALUE_STATE, 0, false);
            m_Avatar?.SetAnimator(false);
            return;
        }
        navigator.IsUpdateEnabled = true;
        navigator.Resume(false, true);
        SetWalkingSpeed();
        CurrentState = State.MOVING;
    }

    public void SetDestination(Interactable interactable) => SetDestination(interactable.GetWaitingPosition(this, 0));

    public bool UpdateDestination(Interactable? interactable, float distance) =>
        interactable.IsAlive() && UpdateDestination(interactable!.GetWaitingPosition(this, 0), distance);

    /// <summary>Walks on when the point lies at least so far from the current destination; tells whether it does.</summary>
    public bool UpdateDestination(Vector3 position, float distance)
    {
        if (Navigator is not { } navigator || !navigator.UpdateDestination(position, distance))
            return false;
        navigator.IsUpdateEnabled = true;
        navigator.Resume(false, true);
        SetWalkingSpeed();
        return true;
    }

    public bool IsDestinationInRange(float tolerance) => Navigator?.IsDestinationInRange(tolerance) ?? false;

    public bool IsDestinationReachableFromCurrentPos(Vector3 destination) => Navigator?.CalculatePathFromPos(destination) ?? false;

    public Vector3 GetDestination() => Navigator?.GetDestination() ?? Vector3.Zero;

    /// <summary>The way is blocked: the figure says so, forgets where it was going and thinks again.</summary>
    protected virtual void OnTaregtUnreachable()
    {
        SetIndicator(IndicatorTag.EMOTICON_WAY_BLOCKED, "", false, 4);
        CurrentInteractable?.RemoveActor(this);
        CurrentInteractable = null;
        CurrentState = State.IDLE;
    }

    /// <summary>So far ahead, as a cosine, somebody may walk past where they look: else they would turn to and fro on a winding way.</summary>
    const float STILL_AHEAD = 0.5f;

    void OnDirectionChanged(Vector3 direction, bool updateCart)
    {
        if (IsPaused && !IsBound)
            return;
        var way = m_Avatar?.Way ?? default;
        LookInDirection(Vector3.Dot(way, Vector3.Normalize(direction)) > STILL_AHEAD ? way : direction, updateCart);
    }

    public void LookInDirection(Vector3 direction, bool updateCart)
    {
        m_Avatar?.OnDirectionChanged(direction);
        if (updateCart && m_Avatar != null)
            ParkCart(m_Avatar.Way);
    }

    /// <summary>From somebody to the far end of their cart.</summary>
    const float CART_REACH = 0.8f;

    /// <summary>Brings the cart to that side, or else to where it stands in nothing. Nobody needs to look there.</summary>
    protected void ParkCart(Vector3 way)
    {
        if (ShoppingCart is not { } cart || m_Avatar is not { } avatar)
            return;
        if (cart.Type > CartType.BASKET)
        {
            var aside = new Vector3(way.Z, 0, way.X);
            Vector3[] ways = [way, avatar.CartWay, aside, -aside, -way];
            way = ways.FirstOrDefault(w => Host.Navigation.IsWalkable(Object.Position + w * CART_REACH), way);
        }
        cart.ChangeDirection(way);
        avatar.CartWay = way;
    }

    public void LookLeft(bool updateCart) => LookInDirection(m_Avatar is { IsBack: true } ? new(0, 0, 1) : new(0, 0, -1), updateCart);

    public void LookRight(bool updateCart) => LookInDirection(m_Avatar is { IsBack: true } ? new(1, 0, 0) : new(-1, 0, 0), updateCart);

    // ---- being bound to an element ----

    public Element? GetBoundElement() => m_BoundElement.Alive();

    public void BoundElement(Element element)
    {
        if (element == m_BoundElement)
            return;
        m_BoundElement = element;
        OnBoundElement(element);
        if (element.GetBoundActor() != this)
            element.BoundActor(this);
    }

    public void UnBoundElement(bool forceUnBoundActor)
    {
        if (GetBoundElement() is not { } element)
            return;
        OnUnBoundElement(element);
        if (forceUnBoundActor)
            element.UnBoundActor(false);
        m_BoundElement = null;
        // While bound to a post this actor wasn't paused with the others.
        if (IsPaused)
            OnPause(true);
    }

    protected virtual void OnBoundElement(Element element) { }

    protected virtual void OnUnBoundElement(Element element) { }

    // ---- being chosen ----

    /// <summary>Whether the player can select it so.</summary>
    public virtual bool IsSelectionEnabled(Grip grip) => true;

    public virtual void OnSelected(Selector selector)
    {
        SetAnimationValue(ANIM_VALUE_SPEED, 0f, false);
        SetAnimationValue(ANIM_VALUE_STATE, 0, false);
        Navigator?.Pause();
        if (!m_IsGrabbing)
            m_Avatar?.SetAnimator(false);
        if (IsIndicatorActive)
            HideIndicator();
    }

    public virtual void OnDeselected() { }

    public virtual void OnClick() => OnClickEvent.Tell();

    /// <summary>What a tap on the figure does, and on a sign that asks for one.</summary>
    public void Tap()
    {
        if (IsSelectionEnabled(Grip.TOUCH))
            Selector.GetInstance().ChangeSelection(this, Grip.TOUCH, false);
        OnClick();
    }

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        base.OnIndicatorClick(indicatorTag, subTag);
        if (indicatorTag == IndicatorTag.NEW)
            Tap();
    }

    public void RemoveClickListeners() => OnClickEvent.Clear();

    // ---- carts ----

    /// <summary>Where a cart of that kind hangs on the figure, the front view's place first.</summary>
    public virtual List<SceneObject> FindShoppingCartMountPoints(int marketLevel, int upgradeLevel)
    {
        int level = marketLevel == 3 && upgradeLevel == 2 ? 4 : marketLevel;
        return [.. AllBelow<ShoppingCartMount>(inactive: true).Where(m => m.Level == level).Select(m => m.Object)];
    }
}

public static class ActorExtensions
{
    /// <summary>It stands on the market's floor, not on its way there.</summary>
    public static bool InsideMarket(this Actor actor) => TheFloor.Map.IsWithinBounds(actor.Position);
}
