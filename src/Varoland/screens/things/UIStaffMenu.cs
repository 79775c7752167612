namespace Varoland;

/// <summary>Gives an employee its job, and leads to the list of all.</summary>
public sealed partial class UIStaffMenu : UIComponent, IScroll
{
    public const int BUTTON_APPLY = 1;
    public const int BUTTON_MANAGE = 10;
    const float HINT_DELAY = 0.5f;

    Button beside = null!;
    Button cancel = null!;
    UIActionWheel jobWheel = null!;
    UIActionWheel actionWheel = null!;
    Staff? staff;

    public Staff? Actor => staff.Alive();

    /// <summary>What the staff of this market can do.</summary>
    public static List<JobKind> Jobs => JobKinds.Of(TheGame.Market?.Level ?? 1);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(beside, () => OnClick(BUTTON_CANCEL));
        Wire(cancel, () => OnClick(BUTTON_CANCEL));
        base.Init(canvas, active);
    }

    public void OnScroll(PointerEvent e) => UIActionWheel.Scroll(e, jobWheel, actionWheel);

    public void SetActor(Staff? actor)
    {
        staff = actor;
        if (actor == null)
            return;
        var jobs = Jobs;
        // The first lesson asks for the till: one press on it is enough.
        int chosen = IsLesson ? 0 : jobs.FindIndex(job => job.Intent == actor.JobConstraint);
        jobWheel.Init(
            Math.Max(0, chosen),
            jobs.Count,
            true,
            (index, item) => item.Show(jobs[index].Icon, jobs[index].Text),
            (_, isCurrentItem) =>
            {
                if (isCurrentItem)
                    OnClick(BUTTON_APPLY);
            },
            _ =>
            {
                // The hint points at a button that moves with the wheel: hide it until the wheel rests.
                HideHint();
                Delay(HINT_DELAY, ShowHint);
            }
        );
        actionWheel.Init(
            0,
            1,
            true,
            static (_, item) => item.Show("Textures/UI/Icons/staff", "ui_action_team"),
            (_, _) => OnClick(BUTTON_MANAGE),
            null
        );
    }

    static bool IsLesson => Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_STAFF_JOB);

    /// <summary>The first lesson about jobs points at the tills.</summary>
    void ShowHint() =>
        TheUI?.Find<UIHintArrow>()?.Show(HintTag.STAFF_JOB, IsActive && IsLesson, jobWheel.Items[0].Object.Rect!, new(0, 20), 45);

    void HideHint()
    {
        CancelDelay(ShowHint);
        TheUI?.Find<UIHintArrow>()?.Hide(HintTag.STAFF_JOB);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        HideHint();
        // Whichever way the menu closes, the job in the middle is the one that was chosen.
        Actor?.JobConstraint = Jobs[jobWheel.GetCurrentItem()].Intent;
    }
}
