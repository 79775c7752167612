namespace Varoland;

/// <summary>Gives an employee its job, and leads to the list of all.</summary>
public sealed class UIStaffMenu : UIComponent
{
    public const int BUTTON_APPLY = 1;
    public const int BUTTON_MANAGE = 10;
    const float HINT_DELAY = 0.5f;

    UIActionWheel jobWheel = null!;
    UIActionWheel actionWheel = null!;
    Staff? staff;

    public Staff? Actor => staff.Alive();

    /// <summary>What the staff of this market can do.</summary>
    public static List<JobKind> Jobs => JobKinds.Of(GameManager.GetInstance().Market?.Level ?? 1);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        var buttons = AllBelow<Button>(inactive: true);
        Wire(buttons[0], () => OnClick(BUTTON_CANCEL));
        Wire(buttons[1], () => OnClick(BUTTON_CANCEL));
        var wheels = AllBelow<UIActionWheel>(inactive: true);
        (jobWheel, actionWheel) = (wheels[0], wheels[1]);
        base.Init(canvas, active);
    }

    public void SetActor(Staff? actor)
    {
        staff = actor;
        if (actor == null)
            return;
        var jobs = Jobs;
        jobWheel.Init(
            Math.Max(0, jobs.FindIndex(job => job.Intent == actor.JobConstraint)),
            jobs.Count,
            true,
            (index, item) =>
            {
                item.SetIcon(jobs[index].Icon);
                item.TagGroup!.Below<LocalizedText>(inactive: true)!.Key = jobs[index].Text;
            },
            (_, isCurrentItem) =>
            {
                if (isCurrentItem)
                    OnClick(BUTTON_APPLY);
            },
            _ =>
            {
                // The button turns away with the wheel.
                HideHint();
                Delay(HINT_DELAY, ShowHint);
            }
        );
        actionWheel.Init(0, 1, false, static (_, item) => item.SetIcon("Textures/UI/Icons/staff"), (_, _) => OnClick(BUTTON_MANAGE), null);
    }

    /// <summary>The first lesson about jobs points at the tills.</summary>
    void ShowHint() =>
        UI.GetInstance()
            ?.Find<UIHintArrow>()
            ?.Show(
                HintTag.STAFF_JOB,
                IsActive && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_STAFF_JOB),
                jobWheel.Items[0].Object.Rect!,
                new(0, 20),
                45
            );

    void HideHint()
    {
        CancelDelay(ShowHint);
        UI.GetInstance()?.Find<UIHintArrow>()?.Hide(HintTag.STAFF_JOB);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        HideHint();
    }

    /// <summary>Whichever way the menu closes, the job in the middle is the one that was chosen.</summary>
    protected override void OnClick(int id)
    {
        var (chosen, actor) = (Jobs[jobWheel.GetCurrentItem()].Intent, Actor);
        base.OnClick(id);
        if (actor != null)
            actor.JobConstraint = chosen;
    }
}

/// <summary>Everybody's jobs in one list; they change together.</summary>
public sealed class UIDialogStaffManager : UIDialog
{
    public const int BUTTON_ACCEPT = 1;

    const float CHECK_ANIM_DURATION = 0.25f;

    readonly List<(Staff Staff, SceneObject Row)> rows = [];
    readonly Dictionary<Staff, Intent> chosen = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire("Accept", () => OnButtonClick(BUTTON_ACCEPT));
        Wire("Cancel", () => OnButtonClick(BUTTON_CANCEL));
        Wire(Below<Button>(inactive: true)!, () => OnButtonClick(BUTTON_BACKGROUND));
    }

    public void Init(DialogManager.OnDialogClickListener? listener, List<Staff> allStaff, bool cancelable)
    {
        Init(listener, cancelable);
        var list = Object.Find("View")!.Find("Content")!;
        var jobs = UIStaffMenu.Jobs;
        foreach (var staff in allStaff)
        {
            var row = Host.Templates.Build("Prefabs/UI/UIStaffManagerItem", list)!;
            row.Find("Portrait")!.Get<Image>()!.Picture = Portrait.Of(staff.Entity);
            row.Find("Name")!.Get<Text>()!.Value = staff.Name;
            chosen[staff] = staff.JobConstraint;
            rows.Add((staff, row));
            foreach (var job in JobKinds.All)
            {
                var button = row.Find("Job" + (int)job.Intent)!;
                button.Active = jobs.Contains(job);
                Wire(button.Get<Button>()!, () => Choose(staff, job.Intent));
            }
        }
        Invalidate();
    }

    bool IsLocked(Staff staff, Intent job) =>
        job == Intent.CASH_UP
        && chosen[staff] != Intent.CASH_UP
        && chosen.Values.Count(static j => j == Intent.CASH_UP) >= ElementManager.GetInstance().GetElementCount<Checkout>();

    /// <summary>The mark pops up, be it a tick or a lock.</summary>
    void Choose(Staff staff, Intent job)
    {
        SoundManager.GetInstance().Play(SoundTag.FX_UI_BUTTON_TAP);
        bool isLocked = IsLocked(staff, job);
        if (!isLocked)
            chosen[staff] = job;
        Invalidate();
        rows.Find(r => r.Staff == staff)
            .Row.Find("Job" + (int)job)!
            .Find(isLocked ? "Lock" : "Check")!
            .ScaleTo(Vector3.Zero, Vector3.One, CHECK_ANIM_DURATION, "easeOutBack");
    }

    void Invalidate()
    {
        foreach (var (staff, row) in rows)
        foreach (var job in JobKinds.All.Select(static j => j.Intent))
        {
            var button = row.Find("Job" + (int)job)!;
            button.Find("Chosen")!.Active = chosen[staff] == job;
            button.Find("Check")!.Active = chosen[staff] == job;
            button.Find("Lock")!.Active = IsLocked(staff, job);
        }
    }

    public override void OnButtonClick(int id)
    {
        base.OnButtonClick(id);
        if (id != BUTTON_ACCEPT)
            return;
        // Cashiers leave their tills before others take them over.
        foreach (var (staff, job) in chosen.OrderBy(static c => c.Key.JobConstraint == Intent.CASH_UP ? 0 : 1).ToArray())
            if (staff.IsAlive())
                staff.JobConstraint = job;
    }
}

/// <summary>Somebody who would like to work here, and what that costs.</summary>
public sealed class UIDialogStaff : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    const float WAVE_DELAY_SECONDS = 3;

    List<UIReward> rewards = [];
    StaffPreview preview = null!;
    double lastWave = double.NegativeInfinity;

    public StaffEntity? Candidate => preview.Entity;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        rewards = AllBelow<UIReward>(inactive: true);
        preview = Below<StaffPreview>(inactive: true)!;
        base.Init(canvas, active);
        Wire(Below<Button>(inactive: true)!, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire("Cancel", () => OnButtonClick(BUTTON_CANCEL));
        Wire("Shuffle", () =>
        {
            SoundManager.GetInstance().Play(SoundTag.FX_UI_BUTTON_TAP);
            Shuffle();
        });
        Wire("Hire", () => OnButtonClick(BUTTON_POSITIVE));
        if (Candidate == null)
            Shuffle();
    }

    public void Init(Quantity[] costs, DialogManager.OnDialogClickListener? listener, bool cancelable)
    {
        Init(listener, cancelable);
        for (int i = 0; i < rewards.Count; i++)
        {
            rewards[i].Object.Active = i < costs.Length;
            if (i < costs.Length)
                rewards[i].SetReward(costs[i], false);
        }
    }

    void Shuffle()
    {
        preview.Shuffle();
        // An employee who is shown for a moment says hello.
        if (Time.Now - lastWave > WAVE_DELAY_SECONDS)
        {
            lastWave = Time.Now;
            preview.Wave();
        }
        ElementManager.GetInstance().StaffRoom?.NextActorEntity = Candidate;
    }
}
