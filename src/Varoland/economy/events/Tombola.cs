/*
 * Runs a chain of draws: the view spins, OnSpinCompletedEvent picks a customer, and the player has
 * to click that customer before the next draw. m_CurrentWinner is the one being looked for and is
 * null between a find and the next draw. Finds are added to Progress after a delay, and both this
 * delay and the retry for lack of candidates are dropped by Release. Unlike most goals, a partly
 * reached one still wins when time runs out.
 */
namespace Varoland;

/// <summary>The wheel draws a winner among the customers, and the player looks for them.</summary>
public sealed class Tombola : SpecialEvent
{
    public const float NEXT_WINNER_DELAY_SECONDS = 2.5f;
    const int POINTS_PER_WINNER = 10;
    const float SIGN_SECONDS = 2;

    readonly List<string> m_WinnerUDIDs = [];
    UITombola? m_UITombola;
    Customer? m_CurrentWinner;

    public override SpecialEventTag GetTag() => SpecialEventTag.TOMBOLA;

    public override void Init()
    {
        // Level 2 asks for three winners.
        Count = MarketLevel + 1;
        base.Init();
        m_UITombola = TheUI?.Hide<UITombola>(CanvasTag.SCREEN);
        m_UITombola?.OnSpinCompletedEvent.Listen(this, OnSpinCompletedEvent);
    }

    public override void OnStart()
    {
        base.OnStart();
        EventManager.GetInstance().AddListener<SelectionEvent>(this, OnSelectionEvent);
        ThePeople.OnActorDeletedEvent.Listen(this, OnActorDeleted);
        TheGame.Market?.Environment?.SetTombolaSignEnabled(true);
        DrawNextWinner();
    }

    void DrawNextWinner() => Show(static view => view.ChooseWinner());

    void Show(Action<UITombola> what)
    {
        // After Release the view is gone, and a late call ends here.
        if (m_UITombola.Alive() is not { } view)
            return;
        view.IsActive = true;
        what(view);
        TheSounds.Play(SoundTag.FX_UI_OPEN);
    }

    /// <summary>A customer who is in the market already can be found at once, and so goes first.</summary>
    public void OnSpinCompletedEvent()
    {
        // The sort is stable, so within each of the two groups the order of Customers decides;
        // with no candidate the result is null.
        m_CurrentWinner = ThePeople
            .Customers.Where(c => c.Object.IsActiveInHierarchy && !c.IsDoneShopping && !m_WinnerUDIDs.Contains(c.UDID))
            .OrderBy(static c => c.InsideMarket() ? 0 : 1)
            .FirstOrDefault();
        if (m_CurrentWinner is { } winner)
        {
            // Noted when drawn, not when found, so a winner who leaves can't be drawn again.
            m_WinnerUDIDs.Add(winner.UDID);
            Show(view => view.SetWinner(winner));
            var person = winner.Entity;
            Host.Log.Info(
                $"Winner[{winner.UDID}, gender: {(person.IsMale ? "male" : "female")}, hair: {person.GetHairColor()}, name: {person.Name}]"
            );
        }
        else
        {
            // No answer yet: the ticket goes, and the tombola runs on.
            m_UITombola.Alive()?.HideTicket();
            m_UITombola.Alive()?.IsActive = false;
            // Tries again every 2.5 seconds until a candidate turns up or Release cancels the
            // delay.
            Delay(NEXT_WINNER_DELAY_SECONDS, OnSpinCompletedEvent);
        }
    }

    void OnSelectionEvent(SelectionEvent selectionEvent)
    {
        // The object outlives the end by a few seconds, so clicks can still arrive when nothing is
        // running.
        if (IsRunning && selectionEvent.TryGetObject<Customer>() is { } customer)
            OnCustomerClick(customer);
    }

    public void OnCustomerClick(Customer customer)
    {
        // Between two draws there is no winner, so a click on any customer shows FAILED. Wrong
        // clicks cost no progress.
        bool isWinner = m_CurrentWinner != null && m_CurrentWinner.UDID == customer.UDID;
        customer.HideIndicator();
        customer.SetIndicator(isWinner ? IndicatorTag.SUCCESS : IndicatorTag.FAILED, "", false, SIGN_SECONDS);
        Selector.GetInstance().Clear(false);
        if (!isWinner)
            return;
        // Cleared at once, so a second click on the same customer can't count twice, and their
        // leaving doesn't set off a new draw.
        m_CurrentWinner = null;
        TheDialogs.ShowSuccessDialog("Textures/UI/ui_icon_tobola_tickets", playSound: false);
        m_UITombola.Alive()?.HideTicket();
        EffectManager
            .GetInstance()
            .CreateEffect(EffectTag.BALLONS, customer.Object.Position + new Vector3(0.25f, 1.5f, 0.25f), customer.Object, 0);
        TheSounds.Play(SoundTag.FX_EVENT_TOMBOLA_TICKET);
        Delay(NEXT_WINNER_DELAY_SECONDS, UpdateProgress);
    }

    void UpdateProgress()
    {
        Progress++;
        // The increment may reach Count and end the event through the Progress setter; then
        // nothing more is drawn.
        if (IsRunning)
            DrawNextWinner();
    }

    // Somebody else gets the prize of a winner who went home.
    void OnActorDeleted(Actor actor)
    {
        // Picks a replacement directly, without another spin of the wheel.
        if (m_CurrentWinner != null && actor.UDID == m_CurrentWinner.UDID)
            OnSpinCompletedEvent();
    }

    public override void OnTimerExpiration()
    {
        // A winner who was found in the last moment counts.
        if (IsDelayPending(UpdateProgress))
            Progress++;
        // The increment above may have ended it already, and OnEnd must not run twice. With Count
        // 3, one counted and one pending find give Progress 2: that doesn't end it, but succeeds
        // here.
        if (IsRunning)
            OnEnd(Progress > 0);
    }

    protected override void Release()
    {
        // Otherwise a pending find or retry could still fire after the end.
        CancelDelay();
        m_CurrentWinner = null;
        if (m_UITombola.Alive() is { } view)
        {
            view.HideTicket();
            view.Object.Destroy();
        }
        m_UITombola = null;
        TheGame.Market?.Environment?.SetTombolaSignEnabled(false);
    }

    public override Quantity[] GetReward()
    {
        if (!IsSuccessful)
            return [];
        var points = new Quantity(Currency.VARO_POINTS, POINTS_PER_WINNER * Progress);
        // At level 2, all three winners give 30 points and one of COINS; two give 20 points alone.
        return Progress == Count ? [points, new(Currency.COINS, 1)] : [points];
    }
}
