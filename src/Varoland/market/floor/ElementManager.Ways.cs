namespace Varoland;

/// <summary>Whether people get to everything that they need.</summary>
public sealed partial class ElementManager
{
    ShutWays shutBefore = new([], []);

    /// <summary>While something is lifted nothing else moves, so that each cell on its way needn't have a plan of its own.</summary>
    FloorPlan? planAround;

    void PlanAround(Element lifted)
    {
        var plan = planAround = Plan();
        if (lifted.IsPendingConstruction)
            plan.Take(lifted.Entity);
        shutBefore = plan.FindShut();
        // It leaves a place that others may shut in.
        plan.Take(lifted.Entity);
        shutBefore.Floor.UnionWith(plan.FindShut().Floor);
    }

    /// <summary>To what the lifted thing shuts the way where it is now; that may be itself.</summary>
    public ShutWays FindNewlyShut(Element lifted)
    {
        var plan = planAround ?? Plan();
        plan.Take(lifted.Entity);
        plan.Put(lifted.Entity, lifted.Entity.Position);
        return plan.FindShut().Since(shutBefore);
    }

    /// <summary>Turns something where it stands, unless nobody would get to it, or to something else, any more.</summary>
    public bool TurnInPlace(Element element)
    {
        var before = Plan().FindShut();
        if (!Map.FlipElement(element, out _, false))
            return false;
        if (Plan().FindShut().Since(before).IsNothing)
            return true;
        Map.FlipElement(element, out _, false);
        return false;
    }

    /// <summary>Rubbish is in nobody's way: it is cleared away sooner or later.</summary>
    FloorPlan Plan() => new(Map.Size, Map.GetElements().Where(static e => e is not Rubbish).Select(static e => e.Entity));

    /// <summary>What nobody gets to before the market grows needn't be reached afterwards.</summary>
    public void NoteShutOff()
    {
        var plan = Plan();
        foreach (var thing in plan.Things)
            thing.m_ShutStandpoints = plan.GetShutStandpoints(thing);
    }

    /// <summary>
    /// Takes something new to the nearest place where it shuts nothing off: one where it hides nothing, or else is seen at least. Where there is
    /// none, it may be turned, and in the end comes where the player is warned.
    /// </summary>
    bool FindPlace(ElementEntity record, Vector2 near)
    {
        var plan = Plan();
        return TryPlace(HidesNothing) || TryPlace(IsInView) || TryPlace() || TryPlace(withRoom: false, worst: Harm.STRUCTURE, turns: true);

        bool TryPlace(Func<ElementEntity, Vector2, bool>? suits = null, bool withRoom = true, Harm worst = Harm.NONE, bool turns = false)
        {
            // The plan knows nothing of rubbish.
            if (!plan.TryPlace(record, near, withRoom, worst, at => Map.IsFree(record, at) && suits?.Invoke(record, at) != false, turns))
                return false;
            record.Position = plan.CellOf(record);
            return true;
        }
    }

    /// <summary>From the gate to the last cell of its mat.</summary>
    const float MAT = 1.6f;

    /// <summary>Everybody passes there.</summary>
    internal static bool IsAtGate(float x, float y) =>
        Vector3.Distance(ThePeople.Controller.Alive()?.MarketEntrance ?? new(-MAT, 0, -MAT), new(x + 0.5f, 0, y + 0.5f)) <= MAT;

    /// <summary>Nothing stands between it and the player, who looks along the diagonal, and it keeps out of the way.</summary>
    bool IsInView(ElementEntity record, Vector2 at) =>
        IsFreeBeside(record, at, -1) && !ElementMap.CellsOf(record, at).Any(static c => IsAtGate(c.X, c.Y));

    /// <summary>It is seen, and stands before nothing either.</summary>
    bool HidesNothing(ElementEntity record, Vector2 at) => IsInView(record, at) && IsFreeBeside(record, at, 1);

    bool IsFreeBeside(ElementEntity record, Vector2 at, int away)
    {
        var own = ElementMap.CellsOf(record, at);
        return own.SelectMany(c => new[] { (c.X + away, c.Y), (c.X, c.Y + away), (c.X + away, c.Y + away) })
            .Where(c => !own.Contains(c))
            .All(c => Map[c.Item1, c.Item2] is null or Rubbish);
    }

    // ---- making room ----

    /// <summary>Things of the player that found no room when the market grew; they are kept for the next time it opens.</summary>
    public int PutAsideCount { get; private set; }

    /// <summary>With those that found none before.</summary>
    public int HomelessCount => homeless.Count;

    /// <summary>The next one stands beside the others, not in their lines.</summary>
    public void AddCheckout(int marketLevel, int level) =>
        AddNear(
            TheLists.TryGetCheckout(marketLevel, level),
            CheckoutPlace + new Vector2(CHECKOUT_SPACING * GetElements<Checkout>().Count, 0)
        );

    public void AddBakingStation(int marketLevel)
    {
        var record = TheLists.TryGetBakingStation(marketLevel);
        record?.IsFlipped = true;
        AddNear(record, BakingPlace);
    }

    /// <summary>Where there is no room, what the player put up gives way, and is put down again nearby.</summary>
    void AddNear(ElementEntity? record, Vector2 place)
    {
        if (record == null)
            return;
        NoteShutOff();
        Rearrange(plan =>
        {
            var lifted = new List<ElementEntity>();
            if (plan.TryPlace(record, place, withRoom: true))
                return homeless;
            return plan.Insert(record, place, lifted) ? [.. homeless, .. plan.PutRight(lifted)] : [.. homeless, record];
        });
    }

    /// <summary>Changes where things stand. The plan may hold new ones; what it lacks is put aside.</summary>
    void Rearrange(Func<FloorPlan, List<ElementEntity>> change)
    {
        var before = Map.GetElements()
            .Where(static e => e is not Rubbish)
            .Select(static e => (Element: e, e.Position, e.IsFlipped))
            .ToList();
        var plan = Plan();
        var aside = change(plan);
        var moved = before.FindAll(b =>
            aside.Contains(b.Element.Entity)
            || plan.CellOf(b.Element.Entity) != b.Element.Entity.Position
            || b.Element.IsFlipped != b.IsFlipped
        );
        moved.ForEach(b => Map.Erase(b.Element));
        foreach (var (element, from, wasFlipped) in moved)
        {
            if (aside.Contains(element.Entity))
            {
                Remove(element);
                continue;
            }
            var cell = plan.CellOf(element.Entity);
            ClearAway(element.Entity, cell);
            Map.SetElement(element, (int)cell.X, (int)cell.Y, element, false);
            element.OnMove(from, new(cell, 0));
            if (element.IsFlipped != wasFlipped)
                element.OnFlip();
        }
        var broken = new List<ElementEntity>();
        foreach (var record in plan.Things.Except(before.Select(static b => b.Element.Entity)).ToList())
        {
            record.Position = plan.CellOf(record);
            record.m_IsPutAside = false;
            ClearAway(record, record.Position);
            if (TryCreateElement(record) == null)
                broken.Add(record);
        }
        PutAsideCount += aside.Count(static r => !r.m_IsPutAside);
        aside.ForEach(static r => r.m_IsPutAside = true);
        homeless = [.. aside, .. broken];
    }

    /// <summary>Rubbish gives way to everything.</summary>
    void ClearAway(ElementEntity record, Vector2 cell)
    {
        foreach (var rubbish in ElementMap.CellsOf(record, cell).Select(c => Map[c.X, c.Y]).OfType<Rubbish>().ToList())
        {
            Map.Erase(rubbish);
            Remove(rubbish);
        }
    }

    void Remove(Element element)
    {
        OnElementDeleted(element);
        element.Object.DestroyNow();
    }
}
