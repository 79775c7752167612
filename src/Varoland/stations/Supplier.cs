namespace Varoland;

/// <summary>Decides by its level which products the market can sell. Its lorry comes and goes.</summary>
public sealed class Supplier : Element<SupplierEntity>
{
    const float TRUCK_DELAY_SECONDS_MIN = 60;
    const float TRUCK_DELAY_SECONDS_MAX = 120;
    const float TRUCK_ANIM_DURATION_SECONDS = 20;
    const float TRUCK_SOUND_SECONDS = 4;

    /// <summary>It is around the corner already.</summary>
    const float TRUCK_CALLED_SECONDS = 5;
    const string DRIVE = "drive";
    static readonly Vector3 TruckWay = new(0, 0, 50);

    SceneObject? m_Truck;
    Vector3 parkedAt;

    /// <summary>It has left, or is about to.</summary>
    bool isAway;

    public float Progress => Entity.Progress;

    /// <summary>What the next level brings; at the highest one, its own record.</summary>
    public SupplierEntity UpgradeEntity => IsFullyUpgraded ? Entity : TheLists.TryGetSupplier(MarketLevel, Level + 1) ?? Entity;

    public override bool IsSelectionEnabled(Grip grip) => grip == Grip.TOUCH && Clickable && MarketLevel != GameManager.LEGACY_SUPPLIER;

    public override bool IsMovementEnabled() => false;

    public override bool UpgradeLevel()
    {
        if (IsFullyUpgraded)
            return false;
        var groups = UpgradeEntity.NewProducts.Select(p => p.Type).ToHashSet();
        var elements = TheFloor;
        foreach (var shelf in elements.GetElements<Shelf>())
            if (groups.Contains(shelf.Type))
                shelf.PlayNewContentEffect();
        elements.Advertisement?.PlayNewContentEffect();
        return base.UpgradeLevel();
    }

    // ---- the lorry ----

    /// <summary>Half of the time it is on its way when the market opens.</summary>
    public void SetTruck(SceneObject? truck)
    {
        if (truck == null)
            return;
        (m_Truck, parkedAt) = (truck, truck.Position);
        isAway = Host.ScenicRandom.NextDouble() < 0.5;
        if (isAway)
            truck.Position = parkedAt + TruckWay;
        Schedule();
    }

    void Schedule() => Delay(float.Lerp(TRUCK_DELAY_SECONDS_MIN, TRUCK_DELAY_SECONDS_MAX, (float)Host.ScenicRandom.NextDouble()), Drive);

    /// <summary>Whoever is told of the lorry sees it come, or turn back.</summary>
    public void CallTruck()
    {
        if (!isAway || m_Truck.Alive() is not { } truck)
            return;
        float near = 1 - Vector3.Distance(truck.Position, parkedAt) / TruckWay.Length();
        float from = IsDelayPending(Drive) ? TRUCK_ANIM_DURATION_SECONDS - TRUCK_CALLED_SECONDS : TRUCK_ANIM_DURATION_SECONDS * near * near;
        CancelDelay(Drive);
        StopRoutines(DRIVE);
        StartRoutine(DriveRoutine(comes: true, from), DRIVE);
    }

    void Drive()
    {
        // A star over its place would hang in the air.
        if (!isAway && IndicatorTag == IndicatorTag.NEW)
            Schedule();
        else
            StartRoutine(DriveRoutine(comes: isAway, 0), DRIVE);
    }

    IEnumerator<Wait> DriveRoutine(bool comes, float from)
    {
        isAway = !comes;
        if (!comes)
            TheSounds.Play(SoundTag.FX_TRUCK_PARKING);
        bool isHeard = !comes;
        for (float t = from; t < TRUCK_ANIM_DURATION_SECONDS && m_Truck.Alive() is { } truck; )
        {
            t += Time.Step;
            float part = MathF.Min(1, t / TRUCK_ANIM_DURATION_SECONDS);
            truck.Position = parkedAt + TruckWay * (comes ? 1 - MathF.Sqrt(part) : part * part);
            if (!isHeard && TRUCK_ANIM_DURATION_SECONDS - t < TRUCK_SOUND_SECONDS)
            {
                isHeard = true;
                TheSounds.Play(SoundTag.FX_TRUCK_PARKING);
            }
            yield return Wait.Step;
        }
        Schedule();
    }
}
