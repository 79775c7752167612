namespace Varoland;

/// <summary>The actor's figure and its animators.</summary>
public abstract partial class Actor
{
    public const float ANIM_TIMEOUT_SECS = 5;
    public const string ANIM_VALUE_SPEED = "Speed";
    public const string ANIM_VALUE_STATE = "State";
    public const string ANIM_VALUE_BOUND = "Bound";
    public const string ANIM_VALUE_LYING = "lying";
    public const string ANIM_VALUE_SLEEPING = "sleeping";
    public const string ANIM_VALUE_JUMP = "jump";
    public const string ANIM_TRIGGER_CHEER = "Tap";
    public const string ANIM_TRIGGER_GRAB = "Grab";
    public const string ANIM_TRIGGER_FILL_UP = "FillUp";
    public const string ANIM_TRIGGER_CLEAN_UP = "CleanUp";
    public const string ANIM_TRIGGER_CASH_UP = "CashUp";

    public const string ANIM_STATE_LOCO = "Base Layer.Locomotion";
    public const string ANIM_STATE_CHEER = "Base Layer.Tap";
    public const string ANIM_STATE_GRAB = "Base Layer.Grab";
    public const string ANIM_STATE_FILL_UP = "Base Layer.FillUp";
    public const string ANIM_STATE_CLEAN_UP = "Base Layer.CleanUp";
    public const string ANIM_STATE_CASH_UP = "Base Layer.CashUp";

    /// <summary>A little rest after the tap animation before walking on.</summary>
    const float TAP_REST = 0.25f;

    protected ActorAvatar? m_Avatar;

    /// <summary>The figure is taking goods; taps don't interrupt it.</summary>
    protected bool m_IsGrabbing;

    string m_CurrentAnimationsState = "";
    string m_PreviousAnimationsState = "";
    string? awaitedState;
    double awaitedUntil;
    float tapSeconds;
    bool m_AnimatorEnabled = true;

    /// <summary>A tap animation plays and walking waits for it.</summary>
    public bool IsAnimationPending { get; protected set; }

    public override void Invalidate()
    {
        base.Invalidate();
        StartRoutine(RebuildRoutine());
    }

    /// <summary>The tip of a sign points at the hair and doesn't touch the face.</summary>
    protected virtual float SignHeight => 0.55f + 1.4f * (m_Avatar?.Size ?? 1);

    IEnumerator<Wait> RebuildRoutine()
    {
        if (m_Avatar != null)
        {
            OnPause(true);
            m_Avatar = null;
            foreach (var child in ContentGroup.Children.ToArray())
                child.Destroy();
            yield return Wait.Step;
        }
        if (ActorLoader.GetInstance().TryGetActor(Entity) is not { } build)
            yield break;
        var figure = build(ContentGroup);
        figure.Name = ID;
        m_Avatar = new ActorAvatar(this, figure.Find("Root")!);
        m_Indicator?.Object.LocalPosition = new(0, SignHeight, 0);
        tapSeconds = m_Avatar.Animator?.ClipLength(1) ?? 0;
        m_Avatar.EnableAnimator(m_AnimatorEnabled);
        if (TheGame.PassiveMode)
        {
            OnPause(true);
            if (TheGame.IsFloorCleared)
                Presence?.LeaveAtOnce();
        }
        else
            OnResume(true);
    }

    protected override void EachFrame()
    {
        if (IsPaused || m_Avatar is not { Root.IsActiveInHierarchy: true })
            return;
        Navigator?.DoUpdate();
        if (awaitedState != null && Time.Now >= awaitedUntil)
            HandleAnimationTimeOut();
        if (m_Avatar.Animator is not { Object.IsActiveInHierarchy: true } animator)
            return;
        m_CurrentAnimationsState = animator.State;
        if (m_CurrentAnimationsState == m_PreviousAnimationsState)
            return;
        OnAnimationsStateEnter(m_CurrentAnimationsState, m_PreviousAnimationsState, 0);
        OnAnimationsStateExit(m_PreviousAnimationsState, m_CurrentAnimationsState, 0);
        m_PreviousAnimationsState = m_CurrentAnimationsState;
    }

    protected virtual void OnAnimationsStateEnter(string state, string oldState, int layer) { }

    protected virtual void OnAnimationsStateExit(string state, string newState, int layer)
    {
        if (state == awaitedState)
            HandleAnimationTimeOut();
    }

    /// <summary>The awaited animation has ended, or never will: walking goes on.</summary>
    protected virtual void HandleAnimationTimeOut()
    {
        if (awaitedState == null)
            return;
        Navigator?.Resume(false, true);
        awaitedState = null;
    }

    void AwaitState(string? state)
    {
        if (state == null)
            return;
        awaitedState = state;
        awaitedUntil = Time.Now + ANIM_TIMEOUT_SECS;
        Navigator?.Pause();
    }

    void FaceFront(bool frontOnly)
    {
        if (frontOnly && m_Avatar != null)
            m_Avatar.IsBack = false;
    }

    public void SetAnimationValue(string key, float value, bool frontOnly)
    {
        FaceFront(frontOnly);
        if (m_Avatar?.Animator is { IsInitialized: true } animator)
            animator.SetFloat(key, value);
    }

    public void SetAnimationValue(string key, int value, bool frontOnly)
    {
        FaceFront(frontOnly);
        if (m_Avatar is { Root.IsActiveInHierarchy: true })
            m_Avatar.Animator?.SetInt(key, value);
    }

    /// <summary>With a state to wait for, the figure stands until that state has ended, or five seconds have passed.</summary>
    public void SetAnimationValue(string key, bool value, bool frontOnly, string? waitForStateCompletion = null)
    {
        if (m_Avatar == null)
            return;
        FaceFront(frontOnly);
        AwaitState(waitForStateCompletion);
        if (m_Avatar.Animator is { IsActiveAndEnabled: true } animator)
            animator.SetBool(key, value);
    }

    public void SetAnimationTrigger(string key, bool frontOnly, string? waitForStateCompletion = null)
    {
        if (m_Avatar == null)
            return;
        if (frontOnly)
            m_Avatar.SetAnimator(false);
        AwaitState(waitForStateCompletion);
        if (m_Avatar.Animator is { IsActiveAndEnabled: true } animator)
            animator.SetTrigger(key);
    }

    public bool IsAnimationState(string state) => m_Avatar?.Animator?.State == state;

    public void EnableAnimators(bool isEnabled)
    {
        m_AnimatorEnabled = isEnabled;
        m_Avatar?.EnableAnimator(isEnabled);
    }

    public virtual void TriggerTapAnimation()
    {
        if (m_Avatar == null || IsAnimationPending || m_IsGrabbing)
            return;
        IsAnimationPending = true;
        Navigator?.Pause();
        m_Avatar.SetAnimator(false);
        m_Avatar.Animator?.SetTrigger(ANIM_TRIGGER_CHEER);
        StartRoutine(WaitForAnimFinish());
    }

    protected virtual IEnumerator<Wait> WaitForAnimFinish()
    {
        yield return tapSeconds > 0 ? Wait.Seconds(tapSeconds + TAP_REST) : Wait.Frame;
        if (Navigator is { } navigator)
        {
            navigator.IsUpdateEnabled = true;
            navigator.Resume(true, false);
        }
        IsAnimationPending = false;
    }

    protected virtual void TriggerGrab(float duration) => m_IsGrabbing = true;
}
