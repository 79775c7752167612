namespace Varoland;

/// <summary>
/// Presses the waste that each refill leaves. Somebody of the staff keeps it going; when it is full, boxes gather beside the shelves until
/// the player empties it.
/// </summary>
public sealed class Compactor : Workstation<CompactorEntity>
{
    public const float PRODUCTION_INTERVAL_SECONDS = 20;
    public const float PRODUCTION_UNITS_PER_INTERVAL = 0.075f;

    /// <summary>About as long as a game takes.</summary>
    const int GAME_SECONDS = 300;

    /// <summary>Before its mouth.</summary>
    static readonly Vector2 Workplace = new(0.4f, -0.75f);

    int m_Amount;

    /// <summary>Tells the amounts before and after, and whether it is full now.</summary>
    public Event<Action<int, int, bool>> OnAmountChangedEvent { get; } = new();

    public int Capacity => Entity.Capacity;
    public float Saturation => MathF.Min(1, Shelf.GetSaturation(Amount, Capacity));
    public bool IsEmpty => Amount == 0;
    public bool IsFull => Saturation >= 1;

    public int Amount
    {
        get => m_Amount;
        private set
        {
            int old = m_Amount;
            if (value == old)
                return;
            m_Amount = value;
            OnAmountChanged(old, value);
        }
    }

    public override bool IsSelectionEnabled(Grip grip) => false;

    public override bool IsMovementEnabled() => false;

    // ---- waste ----

    /// <summary>Takes waste as far as it fits; tells whether all of it did.</summary>
    public bool AddAmount(int value)
    {
        bool fits = Capacity >= Amount + value;
        Amount = Math.Min(Capacity, Amount + value);
        return fits;
    }

    public void SetSaturation(float saturation) => Amount = (int)MathF.Round(Math.Clamp(saturation, 0, 1) * Capacity);

    void OnAmountChanged(int oldValue, int newValue)
    {
        if (!IsFull)
            HideIndicator(IndicatorTag.COMPACT_UP);
        else
        {
            SetIndicator(IndicatorTag.COMPACT_UP, null, true, 0);
            TheSounds.Play(SoundTag.FX_WASTEPRESS_FULL);
        }
        OnAmountChangedEvent.Tell(l => l(oldValue, newValue, IsFull));
        TheGame.Market?.Environment?.ShowServices();
        if (newValue < oldValue)
            EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ELEMENT, Object.Position + Vector3.UnitY, null, 0);
        if (GameManager.DEBUG_CONSOLE)
            SetInfoText($"{Amount} / {Capacity} ({Saturation * 100:0}%)");
    }

    // ---- pressing by hand ----

    public override void OnClick()
    {
        base.OnClick();
        TheDialogs.CreateBlockGameDialog(
            UIDialogMiniGame.TYPE_START,
            0,
            static (_, id) =>
            {
                if (id == UIDialogMiniGame.BUTTON_POSITIVE)
                    StartGame();
            },
            duration: GAME_SECONDS
        );
    }

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        base.OnIndicatorClick(indicatorTag, subTag);
        if (indicatorTag == IndicatorTag.COMPACT_UP)
            StartGame();
    }

    static void StartGame() => TheGame.Market!.UI_ADAPTER.SetBlockGameVisibility(true, 0, UIBlockGame.COLUMNS);

    // ---- the one who works here ----

    /// <summary>It stands behind the wall: inside, the way ends there.</summary>
    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY)
    {
        var (at, size) = (base.GetAccessPoint(actor, back, offsetX, offsetY), TheGame.Market!.Size);
        at = new(Math.Clamp(at.X, 0.5f, size.X - 0.5f), 0, Math.Clamp(at.Z, 0.5f, size.Y - 0.5f));
        // Snap to the ground, as a shelf may stand at that point.
        return Host.Navigation.Snap(at) ?? at;
    }

    protected override void OnBoundActor(Actor actor)
    {
        base.OnBoundActor(actor);
        actor.Object.Position = base.GetAccessPoint(null, false, Workplace.X, Workplace.Y);
        actor.LookInDirection(Ahead, false);
    }

    protected override void OnUnBoundActor(Actor actor)
    {
        base.OnUnBoundActor(actor);
        actor.Object.Position = GetAccessPoint(actor, false, 0, 0);
    }

    protected override float TurnOverChance => 0.75f;
    public override Vector3 Ahead => IsFlipped ? Actor.DIRECTION_NORTH : Actor.DIRECTION_WEST;

    protected override float ProductionSeconds => PRODUCTION_INTERVAL_SECONDS;

    protected override void Produce() => Amount -= Math.Min(Amount, (int)(Capacity * PRODUCTION_UNITS_PER_INTERVAL));
}
