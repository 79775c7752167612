namespace Varoland;

/// <summary>A till with its register.</summary>
public sealed class CheckoutEntity : StructureEntity
{
    /// <summary>So many people find room behind the one who pays.</summary>
    const int LINE = 2;

    public int m_Amount;

    [Term]
    public int m_Capacity;

    /// <summary>Money the register holds at most.</summary>
    public int Capacity
    {
        get => m_Capacity;
        set => m_Capacity = value;
    }

    /// <summary>Money in the register.</summary>
    public int Amount
    {
        get => m_Amount;
        set => m_Amount = Math.Clamp(value, 0, Math.Max(0, m_Capacity));
    }

    /// <summary>Larger tills are worked at from their near end, and the cashier sits in them.</summary>
    public (float X, float Y) Seat =>
        MarketLevel switch
        {
            3 => (0, -1),
            > 3 => (-0.5f, -0.75f),
            _ => (0, 0),
        };

    /// <summary>The way in which its line grows.</summary>
    public Vector2 Ahead => IsFlipped ? Vector2.UnitX : Vector2.UnitY;

    public override IEnumerable<Standpoint> GetStandpoints(Vector2 at)
    {
        var first = GetSide(at, false, 0, Seat.Y);
        yield return new(false, first);
        for (int i = 1; i <= LINE; i++)
            yield return new(true, first + Ahead * i);
        // In the first market the owner sits there. Others work behind either half, or at the end beside the seat.
        if (MarketLevel > 1)
            yield return new(
                false,
                GetSide(at, true, 0, Seat.Y),
                GetSide(at, true, 0, -1 - Seat.Y),
                GetSide(at, true, -0.75f, Seat.Y < 0 ? -1.75f : 0.75f)
            );
    }

    public override string ToString() => $"Checkout[{RecordText.Inner(base.ToString())}, Amount: {Amount}, Capacity: {Capacity}]";
}

public sealed class BakingStationEntity : StructureEntity
{
    /// <summary>Where the baker walks to.</summary>
    public override IEnumerable<Standpoint> GetStandpoints(Vector2 at) => [new(false, GetSide(at, false, -1))];
}

public sealed class ParkingEntity : StructureEntity;

public sealed class BillboardEntity : ElementEntity
{
    public override string ToString() => $"BillboardEntity[{RecordText.Inner(base.ToString())}]";
}

/// <summary>The waste press and what fits into it.</summary>
public sealed class CompactorEntity : StructureEntity
{
    public int m_Capacity = 100;

    public int Capacity
    {
        get => m_Capacity;
        set => m_Capacity = value;
    }

    public override string ToString() => $"{base.ToString()}[ Capacity: {Capacity}]";
}

/// <summary>Each of its steps costs goods beside the price.</summary>
public abstract class PreciousStructureEntity : StructureEntity
{
    public List<Quantity> m_AdditionalUpgradeCosts = [];

    public List<Quantity> AdditionalUpgradeCosts
    {
        get => m_AdditionalUpgradeCosts;
        set => m_AdditionalUpgradeCosts = value;
    }
    public override List<Quantity> UpgradeCosts => [.. base.UpgradeCosts, .. m_AdditionalUpgradeCosts];
}

/// <summary>Where staff is hired.</summary>
public sealed class StaffRoomEntity : PreciousStructureEntity
{
    public override string ToString() =>
        $"StaffRoom[{RecordText.Inner(base.ToString())}, LevelMax: {LevelMax}, UpgradeCosts: {UpgradeCosts.ToCString()}]";
}

/// <summary>One step of the supplier and the products that it brings.</summary>
public sealed class SupplierEntity : PreciousStructureEntity
{
    public List<Product> m_NewProducts = [];

    public List<Product> NewProducts
    {
        get => m_NewProducts;
        set => m_NewProducts = value;
    }

    public override string ToString() =>
        $"Supplier[{RecordText.Inner(base.ToString())}, LevelMax: {LevelMax}, "
        + $"NewProducts: {NewProducts.ToCString()}, UpgradeCosts: {UpgradeCosts.ToCString()}]";
}

/// <summary>A sign and the product that it shows.</summary>
public class AdvertisementEntity : StructureEntity
{
    public ProductGroup m_ProductGroup = ProductGroup.FRUITS_AND_VEGETABLES;
    public int m_ProductIndex = 1;

    public ProductGroup ProductGroup
    {
        get => m_ProductGroup;
        set => m_ProductGroup = value;
    }
    public int ProductIndex
    {
        get => m_ProductIndex;
        set => m_ProductIndex = value;
    }

    public override string ToString() =>
        $"Advertisement[{RecordText.Inner(base.ToString())}, ProductGroup: {ProductGroup}, ProductIndex: {ProductIndex}]";
}

public sealed class OrderingTerminalEntity : AdvertisementEntity
{
    public override string ToString() =>
        $"OrderingTerminal[{RecordText.Inner(base.ToString())}, ProductGroup: {ProductGroup}, ProductIndex: {ProductIndex}]";
}

public sealed class QuizSignEntity : AdvertisementEntity
{
    public override string ToString() => $"QuizSignEntity[{RecordText.Inner(base.ToString())}]";
}

/// <summary>A decoration and the trophy that unlocks it.</summary>
public sealed class DecorEntity : ElementEntity
{
    public AchievableTag m_Condition;
    public DecorType m_DecoType;

    public AchievableTag Condition
    {
        get => m_Condition;
        set => m_Condition = value;
    }
    public DecorType DecoType
    {
        get => m_DecoType;
        set => m_DecoType = value;
    }

    public override IEnumerable<Standpoint> GetStandpoints(Vector2 at) => [];

    public override bool IsLocked() => base.IsLocked() || !TheAchievables.IsTrophyAchieved(m_Condition);

    public override string ToString() => $"Decor[{RecordText.Inner(base.ToString())}, Condition: {Condition}]";
}
