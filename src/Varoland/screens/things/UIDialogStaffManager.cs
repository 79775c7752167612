/*
 * Lets the player plan the jobs of several employees and apply them in one go. The longer Init
 * builds a row for each employee, and a tap runs Choose, which notes the job in row.Chosen.
 * Invalidate then redraws all rows, because one choice can lock or free a till for the others. The
 * plan reaches JobConstraint when OnButtonClick gets BUTTON_ACCEPT, so any other way out drops it.
 */
namespace Varoland;

/// <summary>Everybody's jobs in one list; they change together.</summary>
public sealed partial class UIDialogStaffManager : UIDialog
{
    public const int BUTTON_ACCEPT = 1;

    const float CHECK_ANIM_DURATION = 0.25f;

    Button beside = null!;
    Button cancel = null!;
    Button accept = null!;
    SceneObject list = null!;
    SceneObject panel = null!;
    readonly List<UIStaffManagerItem> rows = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(accept, () => OnButtonClick(BUTTON_ACCEPT));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
    }

    public void Init(DialogManager.OnDialogClickListener? listener, List<Staff> allStaff, bool cancelable)
    {
        Init(listener, cancelable);
        var jobs = UIStaffMenu.Jobs;
        foreach (var staff in allStaff)
        {
            var row = Host.Templates.Build("Prefabs/UI/UIStaffManagerItem", list)!.Get<UIStaffManagerItem>()!;
            row.Show(staff);
            rows.Add(row);
            foreach (var (job, choice) in row.Jobs)
            {
                // A row may have buttons for jobs that UIStaffMenu.Jobs does not list; those are
                // hidden.
                choice.Button.Object.Active = jobs.Exists(j => j.Intent == job);
                Wire(choice.Button, () => Choose(row, job));
            }
        }
        // Both calls need the complete set of rows: Fit measures the list, and the locks depend on
        // a count over all rows.
        Fit();
        Invalidate();
    }

    /// <summary>
    /// Only work at the till is limited, to as many rows as there are checkouts. With two checkouts
    /// and two cashiers chosen, a third row is locked until one of the two picks something else. A
    /// row that already has the job is never locked, so its own tick stays free.
    /// </summary>
    bool IsLocked(UIStaffManagerItem row, Intent job) =>
        job == Intent.CASH_UP
        && row.Chosen != Intent.CASH_UP
        && rows.Count(static r => r.Chosen == Intent.CASH_UP) >= TheFloor.GetElementCount<Checkout>();

    /// <summary>The mark pops up, be it a tick or a lock.</summary>
    void Choose(UIStaffManagerItem row, Intent job)
    {
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        bool isLocked = IsLocked(row, job);
        // A tap on a locked job keeps the former choice and just makes the lock pop up.
        if (!isLocked)
            row.Chosen = job;
        // Has to come before the animation, since it activates the tick or lock that is about to
        // grow.
        Invalidate();
        var choice = row.Jobs[job];
        (isLocked ? choice.Lock : choice.Check).ScaleTo(Vector3.Zero, Vector3.One, CHECK_ANIM_DURATION, "easeOutBack");
    }

    void Invalidate()
    {
        foreach (var row in rows)
        foreach (var (job, choice) in row.Jobs)
        {
            choice.Ground.Active = choice.Check.Active = row.Chosen == job;
            choice.Lock.Active = IsLocked(row, job);
        }
    }

    public override void OnButtonClick(int id)
    {
        base.OnButtonClick(id);
        // Cancel and a click beside the dialog end here and leave the staff as they were. On
        // accept, employees who are no longer alive are passed over.
        if (id != BUTTON_ACCEPT)
            return;
        // Cashiers leave their tills before others take them over.
        foreach (var row in rows.OrderBy(static r => r.Staff.JobConstraint == Intent.CASH_UP ? 0 : 1).ToArray())
            if (row.Staff.IsAlive())
                row.Staff.JobConstraint = row.Chosen;
    }
}
