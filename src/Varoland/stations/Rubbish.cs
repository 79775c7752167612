namespace Varoland;

/// <summary>A piece of dirt on the floor: it spoils the mood of everybody who walks into it once, until somebody cleans it away.</summary>
public sealed class Rubbish : Element<RubbishEntity>
{
    public delegate void OnCleanUpListener(Rubbish rubbish, bool isAutoClean);

    public const float INTERACTION_DURATION_CLEAN_UP = 3;
    public const int REWARD_MONEY_BASE = 10;
    public const int REWARD_MONEY_PILE = 150;
    public const int REWARD_VP_BASE = 1;
    const float SIDE = 1.25f;

    /// <summary>What lies further away belongs to another heap.</summary>
    const float HEAP_RADIUS = 1.5f;

    readonly HashSet<Customer> customers = [];

    /// <summary>Everything that its broom calls for; empty where another one's broom does.</summary>
    readonly List<Rubbish> heap = [];
    bool isInitialized;

    /// <summary>Raised once; true when an employee cleaned.</summary>
    public Event<OnCleanUpListener> OnCleanUpEvent { get; } = new();

    public RubbishTag Type => Entity.Type;

    protected override float SignHeight => 0.1f;

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Obstacle = Entity.Obstacle;
        RenderMode = RENDER_MODE_FLAT;
        // Its part has a collider for the pointer; this one only tells who comes near.
        Object.Layer = Layers.IGNORE_RAYCAST;
        var area = Add<BoxCollider>();
        (area.IsTrigger, area.Center) = (true, new(0.5f));
        EffectManager.GetInstance().CreateEffect(EffectTag.RUBBISH, GetCenter(), Object, 0);
    }

    /// <summary>One broom calls for a whole heap. It stays where it is as long as that piece lies there.</summary>
    public static void CallForHeaps()
    {
        var first = new List<Rubbish>();
        foreach (var piece in TheFloor.GetElements<Rubbish>().OrderByDescending(static r => r.heap.Count > 0))
        {
            piece.heap.Clear();
            var near = first.Find(f => Vector2.Distance(f.Entity.Position, piece.Entity.Position) <= HEAP_RADIUS);
            (near ?? piece).heap.Add(piece);
            if (near != null)
                piece.HideIndicator();
            else
            {
                first.Add(piece);
                piece.SetIndicator(IndicatorTag.CLEAN_UP, null, true, 0);
            }
        }
    }

    // ---- customers who walk into it ----

    /// <summary>From now on it is noticed, but never by who dropped it.</summary>
    public void ActivateCollision(Actor spawner)
    {
        if (spawner is Customer customer)
            customers.Add(customer);
        isInitialized = true;
    }

    protected override void TriggerEntered(BoxCollider other)
    {
        if (isInitialized && other.Object.Above<Customer>() is { } customer && customers.Add(customer))
            customer.OnRubbishColliderEntered(this);
    }

    // ---- cleaning ----

    public override bool IsSelectionEnabled(Grip grip) => false;

    public override bool UpgradeLevel() => false;

    public override bool UpgradeMarketLevel() => false;

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        base.OnIndicatorClick(indicatorTag, subTag);
        if (indicatorTag != IndicatorTag.CLEAN_UP)
            return;
        foreach (var piece in heap.ToArray())
            piece.CleanByHand();
    }

    public override void OnSingleClick(PointerEvent e)
    {
        base.OnSingleClick(e);
        CleanByHand();
    }

    void CleanByHand()
    {
        if (!Clickable)
            return;
        // A few things less on the floor are worth no question about two games, but what was won by that is.
        if (TheAchievables.Increment(AchievableTag.QUEST_CLEAN_UP, 1) | TheAchievables.Increment(AchievableTag.TROPHY_CLEAN_UP, 1))
            TheGame.NotePlaying();
        TheSounds.Play(SoundTag.FX_CLEAN);
        TheHelp.Skip(HelpTag.MARKET_4);
        CleanUp(false);
        // The rest of a double click goes to what is still seen there, not to the shelf behind it.
        SetColliderEnabled(true);
    }

    public override bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        if (intent != Intent.CLEAN_UP || !Clickable)
            return base.OnInteraction(actor, intent, out duration);
        duration = INTERACTION_DURATION_CLEAN_UP;
        CleanUp(true);
        (actor as Staff)?.OnCleanUp();
        return true;
    }

    /// <summary>The one way a piece leaves the floor. Employees clean for their wage, everybody else gets a reward.</summary>
    public void CleanUp(bool isAutoClean)
    {
        OnCleanUpEvent.Tell(l => l(this, isAutoClean));
        Clickable = false;
        HideIndicator();
        TryToDelete(float.Lerp(0.5f, 1, (float)Host.Random.NextDouble()));
        EffectManager.GetInstance().CreateEffect(EffectTag.CLEAN_UP, GetCenter() + new Vector3(0, 0.25f, 0), null, 0);
        if (!isAutoClean)
            Reward();
    }

    void Reward()
    {
        if (Type == RubbishTag.PILE)
            CashManager.DoTransaction(Currency.MONEY, REWARD_MONEY_PILE, false);
        else if (Type is RubbishTag.EGGS or RubbishTag.FOOTPRINTS or RubbishTag.JUICE)
        {
            if (Host.Random.Next(2) == 0)
                CashManager.DoTransaction(Currency.VARO_POINTS, REWARD_VP_BASE, false);
            else
                CashManager.DoTransaction(Currency.MONEY, REWARD_MONEY_BASE, false);
        }
    }

    /// <summary>The nearest free side from which somebody can sweep; the origin when there is none.</summary>
    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY)
    {
        var at = Entity.Position;
        Vector2[] sides =
        [
            at + new Vector2(0.5f, SIDE),
            at + new Vector2(0.5f, 1 - SIDE),
            at + new Vector2(SIDE, 0.5f),
            at + new Vector2(1 - SIDE, 0.5f),
        ];
        var map = TheFloor.Map;
        // A quarter of a step beyond the floor's first row would still count as that row.
        return sides
            .Where(s => s is { X: >= 0, Y: >= 0 } && map.IsFree(s, true))
            .OrderBy(s => actor == null ? 0 : Vector2.Distance(s, actor.Position))
            .Select(s => s.SwitchYZ())
            .FirstOrDefault();
    }

    /// <summary>The first piece is explained as soon as the player looks at the market, unless it is gone by then.</summary>
    public void ValidateHelp()
    {
        if (TheUI?.Find<UIMarketMain>() is not { } screen)
            return;
        if (!Clickable || !TheHelp.IsActive(HelpTag.MARKET_4))
            return;
        if (screen is not { IsActive: true, SemiVisible: false })
            screen.OnResumeEvent.Listen(this, ValidateHelp);
        else if (TheHelp.Validate(this, HelpTag.MARKET_4, isSo: () => Clickable))
            Host.Find<CameraController>()?.Show(Object.Position, CameraController.ZoomHalf);
    }
}
