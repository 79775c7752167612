namespace Varoland;

/// <summary>One employee with a button for each job.</summary>
public sealed partial class UIStaffManagerItem : Component
{
    public sealed record Choice(Button Button, SceneObject Ground, SceneObject Check, SceneObject Lock);

    Image portrait = null!;
    Text label = null!;
    LocalizedText task = null!;

    public Dictionary<Intent, Choice> Jobs { get; } = [];
    public Staff Staff { get; private set; } = null!;

    /// <summary>The job that the employee will have when the dialog is accepted.</summary>
    public Intent Chosen
    {
        get;
        set
        {
            field = value;
            task.Key = JobKinds.All.FirstOrDefault(job => job.Intent == value)?.Text ?? "";
        }
    }

    public void Show(Staff staff)
    {
        (Staff, Chosen) = (staff, staff.JobConstraint);
        (portrait.Picture, label.Value) = (Portrait.Of(staff.Entity), staff.Name);
    }
}
