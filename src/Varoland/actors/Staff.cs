namespace Varoland;

/// <summary>An employee: wanders until there is a job of the kind it does, and goes to do it.</summary>
public sealed class Staff : Actor
{
    /// <summary>Something to do, and who does it.</summary>
    public sealed class Job
    {
        public Job(int id, Intent intent, Staff actor, Interactable target)
        {
            (ID, Intent, Actor, Target) = (id, intent, actor, target);
            actor.SetJob(this);
        }

        public int ID { get; }
        public Intent Intent { get; }
        public Staff Actor { get; }
        public Interactable Target { get; }
        public bool IsActive { get; set; }

        /// <summary>Tells whether there is still something to do, and frees the employee if not.</summary>
        public bool Validate()
        {
            if (!Actor.IsAlive())
                return IsActive = false;
            IsActive = Actor.Accept(Intent) && Target.IsAlive() && JobKinds.Of(Intent).Holds(Target);
            if (!IsActive)
                Actor.CancelJob();
            return IsActive;
        }

        public override string ToString() => $"Job[id: {ID}, intent: {Intent}, Actor: {Actor}, target: {Target}]";
    }

    public const int INACTIVITY_TIME_MIN = 30;
    public const int INACTIVITY_TIME_MAX = 120;
    const float GRAB_SECONDS = 1.5f;
    const int LIFTER_MOUNT = 2;

    /// <summary>Farther than any shelf keeps it from the door.</summary>
    const float CLIMB = 20;
    const float STEP_SECONDS = 0.9f;

    Job? m_Job;
    Intent m_LastJobConstraint;
    bool m_InactivityRoutineRunning;

    /// <summary>Where it works may have been turned when it leaves.</summary>
    Vector2 wayIn;

    public new StaffEntity Entity => (StaffEntity)base.Entity;
    public int MarketLevel
    {
        get => Entity.MarketLevel;
        private set => Entity.MarketLevel = value;
    }

    protected override ActorEntity CreateEntity() => new StaffEntity();

    protected override string CreateName() =>
        ResourceManager.GetStaffNames(IsMale) is { Length: > 0 } names ? names.Random()! : base.CreateName();

    public override void Init(ActorEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        CurrentState = State.IDLE;
        // What somebody did in an earlier version may be no job any more.
        if (!JobKinds.All.Any(job => job.Intent == JobConstraint))
            Entity.m_JobConstraint = Intent.CLEAN_UP;
        m_LastJobConstraint = JobConstraint;
    }

    public override List<SceneObject> FindShoppingCartMountPoints(int marketLevel, int upgradeLevel) =>
        [.. AllBelow<ShoppingCartMount>(inactive: true).Where(static m => m.Level == LIFTER_MOUNT).Select(static m => m.Object)];

    public bool UpgradeMarketLevel()
    {
        if (MarketLevel >= TheGame.MARKET_LEVEL_MAXIMUM)
            return false;
        MarketLevel++;
        Entity.ID = new IDFactory(Entity.ID ?? "").ReplaceAttribute(IDFactory.ATTRIBUTE_MARKET_LEVEL, MarketLevel).Build();
        return true;
    }

    // ---- jobs ----

    public Job? GetJob() => m_Job;

    public bool HasJob()
    {
        if (m_Job is { Target: var target } && !target.IsAlive())
            m_Job = null;
        return m_Job != null;
    }

    public void SetJob(Job? job)
    {
        m_Job = job;
        if (HasJob())
            job!.IsActive = true;
    }

    public bool CancelJob()
    {
        var job = m_Job;
        m_Job = null;
        job?.IsActive = false;
        CurrentState = State.IDLE;
        return job != null;
    }

    public bool Accept(Intent intent) => intent == JobConstraint && !IsAwaitingFirstJob;

    /// <summary>The only kind of job that it does.</summary>
    public Intent JobConstraint
    {
        get => Entity.JobConstraint;
        set
        {
            bool isNew = value != Entity.JobConstraint;
            Entity.JobConstraint = value;
            if (isNew)
                OnJobConstraintChanged(value);
        }
    }

    void OnJobConstraintChanged(Intent jobConstraint)
    {
        var (elements, everybody) = (TheFloor, ThePeople.Staff);
        if (jobConstraint == Intent.CASH_UP)
        {
            if (everybody.Count(static s => s.JobConstraint == Intent.CASH_UP) > elements.Checkouts.Count)
            {
                ShowNotice("checkout");
                JobConstraint = m_LastJobConstraint;
                return;
            }
            foreach (var staff in everybody)
                staff.HideIndicator();
            TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_STAFF_JOB, 1);
        }
        else if (jobConstraint == Intent.FILL_UP && elements.GetElements<Shelf>().Count == 0)
            ShowNotice("shelf");
        CancelJob();
        UnBoundElement(true);
        m_LastJobConstraint = jobConstraint;
        TheGame.NotePlaying();
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.STAFF,
                TrackingAction.CHANGEJOB,
                TrackingLabel.JOBID,
                CustomDimension.JOBID,
                ((int)jobConstraint).ToString(System.Globalization.CultureInfo.InvariantCulture)
            );

        static void ShowNotice(string missing) =>
            TheDialogs.CreateDualDialog(
                LanguageManager.GetString($"dialog_staff_no_{missing}_title"),
                LanguageManager.GetString($"dialog_staff_no_{missing}_message"),
                UIDialogDual.MODE_POSTIVE,
                SoundTag.FX_UI_NOTIFICATION_ERROR,
                "Textures/UI/ui_icon_dialog_pemby_sad"
            );
    }

    /// <summary>Whoever was told nothing yet stands where they can be tapped for the lesson.</summary>
    bool IsAwaitingFirstJob => !Entity.IsTold && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_STAFF_JOB);

    // ---- one turn of each state ----

    protected override void UpdateNavigationPriority(State state) =>
        NavigationPriority =
            IsBound ? 0
            : state == State.MOVING ? Host.Random.Next(91, 97)
            : 99;

    protected override Action GetAction(State state)
    {
        CurrentInteractable = HasJob() ? m_Job!.Target : null;
        return base.GetAction(state);
    }

    protected override float OnIdle()
    {
        if (!m_InactivityRoutineRunning)
            StartRoutine(InactivityRoutine());
        if (IsBound || IsAwaitingFirstJob)
            return DEFAULT_UPDATE_INTERVAL;
        ClimbOut();
        if (HasJob())
            SetDestination(m_Job!.Target);
        else if (!IsAnimationPending)
            SetDestination(TheFloor.GetRandomFreePosition().SwitchYZ() + new Vector3(0.5f, 0, 0.5f));
        return DEFAULT_UPDATE_INTERVAL;
    }

    /// <summary>The player may have shut it in.</summary>
    void ClimbOut()
    {
        if (Host.Navigation.Snap(Object.Position, ThePeople.MarketEntrance, CLIMB) is { } outside && outside != Object.Position)
            StepBy(new(outside.X - Position.X, outside.Z - Position.Y));
    }

    /// <summary>What nobody gets to mustn't keep it from everything else.</summary>
    protected override void OnTaregtUnreachable()
    {
        base.OnTaregtUnreachable();
        CancelJob();
    }

    protected override float OnMove()
    {
        if (!HasJob())
        {
            if (IsDestinationInRange(0))
                CurrentState = State.IDLE;
        }
        else if (!UpdateDestination(m_Job!.Target, LINE_STEP) && IsDestinationInRange(0))
            TakeTurn(m_Job.Target);
        return DEFAULT_UPDATE_INTERVAL;
    }

    protected override float OnWait()
    {
        if (HasJob())
            UpdateDestination(m_Job!.Target, LINE_STEP);
        CurrentState = State.IDLE;
        return DEFAULT_UPDATE_INTERVAL;
    }

    protected override float OnInteraction()
    {
        if (!HasJob())
        {
            CurrentState = State.IDLE;
            return 0;
        }
        var job = m_Job!;
        TriggerGrab(GRAB_SECONDS);
        if (!job.Target.OnInteraction(this, job.Intent, out float duration))
        {
            // A colleague has done it already.
            CancelJob();
            return MathF.Max(duration, DEFAULT_UPDATE_INTERVAL);
        }
        if (job.Intent == Intent.CLEAN_UP)
            TheAchievables.Increment(AchievableTag.QUEST_STAFF_RUBBISH, 1);
        job.IsActive = false;
        SetJob(null);
        CurrentState = State.IDLE;
        return duration;
    }

    protected override void TriggerGrab(float duration)
    {
        if (CurrentInteractable == null)
            return;
        base.TriggerGrab(duration);
        Navigator?.IsUpdateEnabled = false;
        SetAnimationValue(ANIM_VALUE_SPEED, 0f, false);
        SetAnimationTrigger(ANIM_TRIGGER_GRAB, false, ANIM_STATE_GRAB);
        Delay(duration, () => m_IsGrabbing = false);
    }

    IEnumerator<Wait> InactivityRoutine()
    {
        m_InactivityRoutineRunning = true;
        yield return Wait.Seconds(Host.ScenicRandom.Next(INACTIVITY_TIME_MIN, INACTIVITY_TIME_MAX));
        if (CurrentState == State.IDLE)
            TheSounds.Play(SoundTag.VOICE_STAFF_WAIT);
        m_InactivityRoutineRunning = false;
    }

    // ---- being looked at ----

    public override void OnSelected(Selector selector)
    {
        base.OnSelected(selector);
        IsAnimationPending = true;
    }

    public override void OnDeselected()
    {
        base.OnDeselected();
        IsAnimationPending = false;
        if (!IsBound && Navigator is { } navigator)
        {
            navigator.Resume(true, true);
            navigator.IsUpdateEnabled = true;
        }
        SetWalkingSpeed();
    }

    // ---- working ----

    protected override void OnBoundElement(Element element)
    {
        base.OnBoundElement(element);
        if (element is Checkout)
            SetAnimationValue(ANIM_VALUE_BOUND, 1f, false);
        else
            Navigator?.IsActive = false;
        StepBy(wayIn = (element as IWorkstation)?.WayIn ?? default);
        FaceWork(element);
    }

    protected override void OnUnBoundElement(Element element)
    {
        base.OnUnBoundElement(element);
        SetAnimationValue(ANIM_VALUE_BOUND, 0f, false);
        StepBy(-wayIn);
        Navigator?.IsActive = true;
        Navigator?.Resume(false, true);
    }

    /// <summary>Where no way is found, behind a counter or over a shelf, the few steps are seen.</summary>
    void StepBy(Vector2 way)
    {
        if (way == default)
            return;
        Position += way;
        if (m_Avatar?.Root.Parent is { } figure)
            figure.Tween(STEP_SECONDS, t => figure.LocalPosition = way.SwitchYZ() * (t - 1));
    }

    /// <summary>Works at the nearest post of its job, without walking there.</summary>
    public void TakePost()
    {
        var posts = JobKinds.Of(JobConstraint).FindPlaces(TheFloor);
        if (posts.MinBy(p => Vector2.Distance(p.Entity.Position, Position)) is not { } post)
            return;
        Object.Position = post.GetWaitingPosition(this, 0);
        post.BoundActor(this);
    }

    void FaceWork(Element element) =>
        LookInDirection(
            element is IWorkstation station ? station.Ahead
                : element.IsFlipped ? DIRECTION_EAST
                : DIRECTION_SOUTH,
            false
        );

    public void OnCashUp()
    {
        if (GetBoundElement() is { } till)
            FaceWork(till);
        SetAnimationTrigger(ANIM_TRIGGER_CASH_UP, true);
    }

    public void OnCleanUp()
    {
        SetAnimationTrigger(ANIM_TRIGGER_CLEAN_UP, false, ANIM_STATE_CLEAN_UP);
        TheSounds.Play(SoundTag.FX_STAFF_CLEAN);
    }

    public void OnBakeUp() => SetAnimationTrigger(Host.ScenicRandom.Next(2) == 0 ? ANIM_TRIGGER_FILL_UP : ANIM_TRIGGER_CASH_UP, true);

    public void OnFillUp() => StartRoutine(FillUpRoutine());

    /// <summary>Takes the goods from the lifter beside it and puts them on the shelf.</summary>
    IEnumerator<Wait> FillUpRoutine()
    {
        ShoppingCart ??= ThePeople.SpawnLifter(this);
        ShoppingCart?.ShowCart();
        yield return Wait.Step;
        var map = TheFloor.Map;
        Vector2[] places = [Position + Vector2.UnitX, Position + Vector2.UnitY, Position - Vector2.UnitY];
        var place = places.Where(p => map.IsFree(p, false)).Append(places[0]).First();
        LookInDirection((place - Position).SwitchYZ(), true);
        SetAnimationTrigger(ANIM_TRIGGER_FILL_UP, false, ANIM_STATE_FILL_UP);
        yield return Wait.Seconds(1);
        if (CurrentInteractable is { } shelf)
        {
            LookInDirection(shelf.GetLookAtPosition(true) - Object.Position, false);
            SetAnimationTrigger(ANIM_TRIGGER_FILL_UP, false, ANIM_STATE_FILL_UP);
            yield return Wait.Seconds(0.9);
        }
        ShoppingCart?.HideCart();
    }
}
