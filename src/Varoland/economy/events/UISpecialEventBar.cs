/*
 * Keeps the bar in step with SpecialEventManager. Start and progress events redraw it through
 * UpdateProgress, timer events change just the countdown, and OnResume redraws it from the current
 * event. A tap opens the dialog for the running event, and EachFrame hides the bar once no event
 * runs.
 */
namespace Varoland;

/// <summary>The running event in a corner: what it is, how far the player has come, and the time that is left.</summary>
public sealed partial class UISpecialEventBar : UIComponent
{
    const int COUNTDOWN_BAR = 0;

    Button m_Button = null!;
    UITimer m_CountdownBar = null!;
    Image icon = null!;
    SceneObject m_Progress = null!;
    Text title = null!;
    Text m_TextProgress = null!;

    static SpecialEventManager Events => SpecialEventManager.GetInstance();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(m_Button, () => OnClick(COUNTDOWN_BAR));
        Events.OnSpecialEventStartEvent.Listen(this, UpdateProgress);
        Events.OnSpecialEventProgressEvent.Listen(this, UpdateProgress);
        Events.OnSpecialEventTimerEvent.Listen(this, OnSpecialEventTimerEvent);
        base.Init(canvas, active);
    }

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        // Without an event, or while the current one isn't running, a tap opens nothing.
        if (Events.CurrentEvent is { IsRunning: true } running)
            TheDialogs.ShowSpecialEventDialog(running, UIDialogSpecialEvent.TYPE_RUNNING);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (Events.CurrentEvent is { } current)
            UpdateProgress(current);
    }

    // Polled, since a cancelled special event tells nobody.
    protected override void EachFrame()
    {
        base.EachFrame();
        if (IsActive && !Events.IsRunning)
            IsActive = false;
    }

    void UpdateProgress(SpecialEvent current)
    {
        icon.Picture = current.GetIcon();
        title.Value = current.GetTitle();
        m_Progress.Active = current.HasProgress;
        // With a Count of 8 and a Progress of 3 it reads 3/8; with a Count of 0 it is just 3.
        m_TextProgress.Value = current.Count > 0 ? $"{current.Progress}/{current.Count}" : $"{current.Progress}";
        // The time left is used only while the event runs and some of it remains; otherwise the
        // full duration shows.
        m_CountdownBar.Time = (int)MathF.Ceiling(current.IsRunning && Events.Remaining > 0 ? Events.Remaining : current.GetDuration());
    }

    /// <summary>
    /// Here time is what has passed: 20 of 60 seconds leave 40.
    /// </summary>
    void OnSpecialEventTimerEvent(SpecialEvent specialEvent, float time, float duration) =>
        m_CountdownBar.Time = (int)MathF.Ceiling(duration - time);
}
