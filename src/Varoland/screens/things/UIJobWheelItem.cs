namespace Varoland;

/// <summary>A job on the wheel, with its name.</summary>
public sealed partial class UIJobWheelItem : UIActionWheelItem
{
    LocalizedText label = null!;

    public void Show(JobKind job)
    {
        SetIcon(job.Icon);
        label.Key = job.Text;
    }
}
