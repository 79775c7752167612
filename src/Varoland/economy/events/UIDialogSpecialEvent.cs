/*
 * Shows a special event in one of two states: as an offer with a start and a close button, or as a
 * reminder of a running event with a single confirming button. One Init wires the buttons; the
 * other takes the event and its type and lets Invalidate fill the window. Once visible, the dialog
 * follows the manager's timer event. OnCancel also cancels the manager's current event if it is
 * the one shown here and isn't running.
 */
namespace Varoland;

/// <summary>Offers an event to the player, and tells again what it is about while it runs.</summary>
public sealed partial class UIDialogSpecialEvent : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const int BUTTON_START = 2;
    public const int TYPE_START = 1;
    public const int TYPE_RUNNING = 2;
    public static int WaitForInput => 3;
    const int SHOWN_REWARDS = 2;

    SpecialEvent m_SpecialEvent = null!;
    UITimer m_CountdownBar = null!;
    readonly List<UIReward> m_Rewards = [];
    Text title = null!;
    Text m_Message = null!;
    Image icon = null!;
    SceneObject m_Flag = null!;
    Button buttonStart = null!;
    Button buttonPositive = null!;
    Button m_CloseButton = null!;

    public int Type { get; private set; }
    public Quantity[] Reward { get; private set; } = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(m_CloseButton, () => OnButtonClick(BUTTON_CANCEL));
        // The ids don't follow the fields' names: buttonStart, shown for an offer, reports
        // BUTTON_POSITIVE, and buttonPositive, shown for a running event, reports BUTTON_START.
        Wire(buttonStart, () => Answer(TYPE_START, BUTTON_POSITIVE));
        Wire(buttonPositive, () => Answer(TYPE_RUNNING, BUTTON_START));
    }

    public void Init(SpecialEvent specialEvent, int type, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(listener, cancelable, usePassiveMode: true);
        (m_SpecialEvent, Type) = (specialEvent, type);
        // Reads m_SpecialEvent and Type, so both must be set before.
        Invalidate();
    }

    void Answer(int type, int id)
    {
        // Set before the click is passed on, so that a listener that reads Type finds the state
        // that was answered.
        Type = type;
        base.OnButtonClick(id);
    }

    void Invalidate()
    {
        // Any type other than TYPE_RUNNING counts as an offer.
        bool isOffer = Type != TYPE_RUNNING;
        m_CloseButton.Object.Active = buttonStart.Object.Active = isOffer;
        buttonPositive.Object.Active = !isOffer;
        title.Value = m_SpecialEvent.GetTitle();
        m_Message.Value = m_SpecialEvent.GetMessage();
        icon.Picture = m_SpecialEvent.GetIcon();
        // This is the full duration; for a running event OnVisibilityChanged replaces it with the
        // time left.
        UpdateCountdown(m_SpecialEvent.GetDuration());
        if (m_SpecialEvent.GetPresentTag() is not PresentTag.NONE and var present)
            SetReward(present);
        else
            SetReward(m_SpecialEvent.GetReward());
        var tag = m_SpecialEvent.GetTag();
        // Only tags from TOMBOLA onwards in the enum can get the flag. The hint is switched off as
        // soon as the flag is up, so it marks the first showing and not the next.
        m_Flag.Active = tag >= SpecialEventTag.TOMBOLA && tag.IsHintAcive();
        if (m_Flag.Active)
            tag.SetHintActive(false);
    }

    /// <summary>
    /// Rounded up, so 0.2 seconds still show as 1, and 0 comes only when the time is up.
    /// </summary>
    void UpdateCountdown(float remaining) => m_CountdownBar.Time = (int)MathF.Ceiling(remaining);

    /// <summary>What can't be known yet is a question mark.</summary>
    void SetReward(Quantity[] quantities)
    {
        Reward = quantities;
        // An empty array gives one cell with null, one quantity gives one cell, and three give the
        // first two.
        Quantity?[] shown = quantities.Length == 0 ? [null] : [.. quantities.Take(SHOWN_REWARDS)];
        for (int i = 0; i < m_Rewards.Count; i++)
        {
            m_Rewards[i].Object.Active = i < shown.Length;
            if (i < shown.Length)
                m_Rewards[i].SetReward(shown[i], false);
        }
    }

    void SetReward(PresentTag present)
    {
        // A present takes the first cell alone.
        for (int i = 0; i < m_Rewards.Count; i++)
            m_Rewards[i].Object.Active = i == 0;
        m_Rewards[0].SetReward(present, false);
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        var events = SpecialEventManager.GetInstance();
        if (!visible)
            return;
        if (Type == TYPE_RUNNING)
            UpdateCountdown(events.Remaining);
        events.OnSpecialEventTimerEvent.Listen(this, OnSpecialEventTimerEvent);
    }

    void OnSpecialEventTimerEvent(SpecialEvent specialEvent, float time, float duration) => UpdateCountdown(duration - time);

    public override bool OnConfirm()
    {
        (m_CloseButton.Object.Active ? m_CloseButton : buttonPositive).Click();
        return true;
    }

    /// <summary>An offer that is pushed aside is declined; what runs already goes on.</summary>
    public override void OnCancel()
    {
        base.OnCancel();
        if (!m_SpecialEvent.IsRunning && SpecialEventManager.GetInstance().CurrentEvent == m_SpecialEvent)
            SpecialEventManager.GetInstance().CancelEvent();
    }
}
