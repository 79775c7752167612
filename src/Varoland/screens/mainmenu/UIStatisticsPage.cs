namespace Varoland;

/// <summary>A page that shows one of several views, as the player chooses.</summary>
public abstract partial class UIStatisticsPage : UIComponent
{
    UIChoices choices = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        choices.Changed.Listen(this, Show);
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        Show(choices.Chosen);
    }

    protected abstract void Show(int choice);
}
