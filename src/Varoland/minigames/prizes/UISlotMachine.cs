namespace Varoland;

/// <summary>The prize machine: a coin for a pull, and building materials for what the reels show.</summary>
public sealed partial class UISlotMachine : UIComponent
{
    public const int TURNS = 1;
    public const int COST = 1;
    public const int BUTTON_CLOSE = 0;
    public const int BUTTON_LEVER = 1;

    const float MIN_SPIN = 2;
    const float MAX_SPIN = 5;
    const float MIN_BETWEEN = 0.5f;
    const float MAX_BETWEEN = 1.25f;
    const float REST_PAUSE = 0.1f;

    /// <summary>Between reels that are stopped by hand.</summary>
    const float LEAST_BETWEEN = 0.12f;

    /// <summary>The second half of a double click stops nothing.</summary>
    const double LEAST_SPIN = 0.4;
    const float PRIZE_DELAY = 0.25f;
    const float PRIZE_SECONDS = 1;

    /// <summary>Long enough to read what it is.</summary>
    const float READING_SECONDS = 1.6f;
    const float EFFECT_SECONDS = 2.5f;
    const float PRIZE_BEND = 120;
    const float PRIZE_SIZE = 1.5f;
    const float LANDED_SIZE = 0.45f;
    const float LEVER_SECONDS = 0.22f;
    const float LEVER_DOWN = -140;

    /// <summary>For three different goods, for a pair, and for three of a kind.</summary>
    static readonly int[] Rewards = [1, 2, 6];

    readonly List<UISlotView> slots = [];

    /// <summary>What the player has of each, with the icon to which more of it flies.</summary>
    readonly Dictionary<Currency, (UICounterBar Bar, SceneObject Icon)> stock = [];

    Button closeButton = null!;
    Button leverButton = null!;
    Button background = null!;
    UICounterBar coinBar = null!;
    Text header = null!;
    SceneObject prize = null!;
    Image prizePicture = null!;
    Text prizeAmount = null!;
    Text prizeName = null!;
    SceneObject rays = null!;
    SceneObject lever = null!;
    SceneObject knob = null!;
    Effect? leverEffect;
    Currency[] drawn = [];
    int winner;
    Quantity gain = new();
    double pulledAt;
    bool isHurried;

    /// <summary>Raised when the player knows that there is no coin left.</summary>
    public Event<Action> OnInsufficientCoinEvent { get; } = new();

    /// <summary>From the pull until the prize has arrived.</summary>
    public bool SlotsRunning { get; private set; }

    /// <summary>Pulls since it was opened.</summary>
    public int Played { get; private set; }

    public static int Coins => CashManager.GetValue(Currency.COINS);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        prize.Active = false;
        Wire(closeButton, () => OnClick(BUTTON_CLOSE));
        Wire(leverButton, OnLeverClicked);
        Wire(background, Hurry);
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, OnValueChanged);
        base.Init(canvas, active);
    }

    /// <summary>Rewards may be collected over the open machine.</summary>
    void OnValueChanged(Currency currency, int now, int before)
    {
        if (currency == Currency.COINS)
        {
            coinBar.Value = now;
            // The first coin makes the lever worth pulling again.
            if (IsActive && !SlotsRunning && before <= 0)
                Invite();
        }
        else if (stock.TryGetValue(currency, out var counter))
            counter.Bar.Value = now;
    }

    /// <summary>The screen that opens it calls this.</summary>
    public void Activate()
    {
        Played = 0;
        header.Value = LanguageManager.GetString("ui_slotmachine_header", COST, TURNS);
        foreach (var (good, (bar, _)) in stock)
            bar.SetText(bar.Value = CashManager.GetShown(good));
        coinBar.SetText(coinBar.Value = Coins);
        Invite();
        TrackingManager.GetInstance().LogScreen(ScreenName.SLOTMACHINE);
    }

    protected override void OnActiveStateChanged(bool active)
    {
        if (!active)
            EndInvitation();
        base.OnActiveStateChanged(active);
    }

    /// <summary>The lever sparkles as long as there is a coin for it.</summary>
    void Invite()
    {
        EndInvitation();
        if (Coins <= 0)
            return;
        leverEffect = EffectManager.GetInstance().CreateEffect(EffectTag.SLOT_MACHINE_LEVER, default, knob, 0);
        leverEffect.Play();
    }

    void EndInvitation()
    {
        leverEffect.Alive()?.Object.Destroy();
        leverEffect = null;
    }

    // ---- a pull ----

    void OnLeverClicked()
    {
        if (!IsActive)
            return;
        if (SlotsRunning)
        {
            Hurry();
            return;
        }
        if (!Settle())
        {
            TheDialogs.CreateDualDialog(
                LanguageManager.GetString("dialog_error_title"),
                LanguageManager.GetString("dialog_slotmachine_error_message"),
                UIDialogDual.MODE_POSTIVE,
                SoundTag.FX_UI_NOTIFICATION_ERROR,
                "Textures/UI/ui_icon_dialog_pemby_sad",
                (_, _) =>
                {
                    Selector.GetInstance().Clear(false);
                    OnInsufficientCoinEvent.Tell();
                }
            );
            return;
        }
        (SlotsRunning, isHurried, pulledAt) = (true, false, Time.RealNow);
        EndInvitation();
        TheSounds.Play(SoundTag.FX_MINIGAME_START_MACHINE);
        closeButton.Interactable = false;
        StartRoutine(Spin());
    }

    /// <summary>Pays, wins and counts. The reels only show it: whoever leaves meanwhile, however suddenly, has it all the same.</summary>
    bool Settle()
    {
        using var deed = new Deed();
        if (!CashManager.DoTransaction(Currency.COINS, COST, true))
            return false;
        drawn = [.. slots.Select(static _ => UISlotView.Goods.Random())];
        (winner, int amount) = GetPrize(drawn);
        gain = new(drawn[winner], amount);
        var achievables = TheAchievables;
        achievables.KeepSecret(this);
        CashManager.GetInstance().TakeWrapped([gain]);
        achievables.Increment(AchievableTag.QUEST_COLLECT_PREMIUM_GOODS, amount);
        achievables.Increment(AchievableTag.QUEST_SLOT_MACHINE, 1);
        achievables.Increment(AchievableTag.TROPHY_USE_SLOT_MACHINE, 1);
        achievables.Increment(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE, 1);
        return true;
    }

    /// <summary>A press on a machine that runs stops it; one more, and the prize isn't read but taken.</summary>
    void Hurry() => isHurried |= SlotsRunning && Time.RealNow - pulledAt >= LEAST_SPIN;

    Wait Pause(float seconds, float least = 0)
    {
        double begin = Time.Now;
        return Wait.Until(() => Time.Now - begin >= (isHurried ? least : seconds));
    }

    void TurnLever(float from, float to, string ease) =>
        lever.Tween(LEVER_SECONDS, t => lever.LocalAngles = new(0, 0, float.Lerp(from, to, t)), ease);

    IEnumerator<Wait> Spin()
    {
        TurnLever(0, LEVER_DOWN, "easeOutCubic");
        yield return Wait.EndOfFrame;
        foreach (var slot in slots)
            slot.StartScrolling();
        yield return Pause(Between(MIN_SPIN, MAX_SPIN));
        foreach (var (slot, good) in slots.Zip(drawn))
        {
            slot.StopScrolling(good);
            yield return Pause(Between(MIN_BETWEEN, MAX_BETWEEN), LEAST_BETWEEN);
        }
        // Only what lies still can be read.
        yield return Wait.Until(() => slots.TrueForAll(static s => s.IsResting));
        yield return Wait.Seconds(REST_PAUSE);
        Played++;
        isHurried = false;
        yield return Wait.Until(StartRoutine(Award(slots[winner], gain.Currency, gain.Amount)));
        SlotsRunning = false;
        closeButton.Interactable = true;
        TurnLever(LEVER_DOWN, 0, "easeOutBack");
        Invite();

        float Between(float least, float most) => float.Lerp(least, most, Host.Random.NextSingle());
    }

    /// <summary>A pair wins its own goods, anything else those of the middle reel.</summary>
    public static (int Slot, int Amount) GetPrize(IReadOnlyList<Currency> shown)
    {
        int different = shown.Distinct().Count();
        int slot = different == 2 ? Enumerable.Range(0, shown.Count).Last(i => shown.Take(i).Contains(shown[i])) : 1;
        return (slot, Rewards[shown.Count - different]);
    }

    // ---- the prize ----

    IEnumerator<Wait> Award(UISlotView slot, Currency good, int amount)
    {
        foreach (var equal in slots.Where(s => s.GetCenteredCurrency() == good && (amount > 1 || s == slot)))
        {
            var item = equal.GetCenteredItem();
            item.Tween(PRIZE_SECONDS, t => item.LocalScale = Vector3.One * (1 + 0.18f * MathF.Pow(MathF.Sin(t * MathF.Tau), 2)));
        }
        Vector3 start = slot.Object.Position,
            goal = stock[good].Icon.Position;
        prize.Position = start;
        prizePicture.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_currency_" + (int)good);
        prizeAmount.Value = amount + "x";
        prizeName.Value = LanguageManager.GetString($"general_currency_{(int)good}");
        var effects = EffectManager.GetInstance();
        effects.CreateEffect(EffectTag.SLOT_MACHINE_ITEM, start, Content, EFFECT_SECONDS).Play();
        if (amount == Rewards[^1])
            effects.CreateEffect(EffectTag.CONFETTI, start, Content, 0).Play();
        yield return Wait.Seconds(PRIZE_DELAY);

        prize.Active = true;
        rays.Active = prizeName.Object.Active = true;
        prize.ScaleTo(Vector3.Zero, Vector3.One * PRIZE_SIZE, PRIZE_SECONDS / 2);
        yield return Pause(READING_SECONDS);
        rays.Active = prizeName.Object.Active = false;

        // The prize flies to its counter in a curve.
        var aside = new Vector3(0, PRIZE_BEND * Host.Canvases.PixelsPerUnit, 0);
        prize.Tween(
            PRIZE_SECONDS,
            t =>
            {
                prize.Position = Vector3.Lerp(start, goal, t) + aside * (4 * t * (1 - t));
                prize.LocalScale = Vector3.One * float.Lerp(PRIZE_SIZE, LANDED_SIZE, t);
            },
            "easeInCubic"
        );
        yield return Wait.Seconds(PRIZE_SECONDS);

        prize.Active = false;
        CashManager.GetInstance().Unwrap([gain]);
        TheAchievables.EndSecret();
        TheSounds.Play(SoundTag.FX_MINIGAME_COLLECT);
        var (pill, icon) = stock[good];
        pill.Object.Swell();
        EffectManager.GetInstance().CreateEffect(EffectTag.SPARKLES, default, icon, 0).Play();
    }
}
