/*
 * Holds the type and revulsion of a piece of dirt, together with the rules that follow from its
 * type alone.
 */
namespace Varoland;

/// <summary>
/// RubbishWeight compares numbers: 1 to 4 and BOXES weigh 1, the rest 0.5, so renumbering the tags
/// shifts the weights.
/// </summary>
public static class RubbishTagExtensions
{
    /// <summary>Dirt never blocks the way.</summary>
    public static bool IsObstacle(this RubbishTag type) => false;

    /// <summary>How much it spoils the mood.</summary>
    public static float RubbishWeight(this RubbishTag type) => (int)type is >= 1 and <= 4 or (int)RubbishTag.BOXES ? 1 : 0.5f;

    /// <summary>What people let fall.</summary>
    public static bool IsDropable(this RubbishTag type) => type is RubbishTag.EGGS or RubbishTag.JUICE;
}

public sealed class RubbishEntity : ElementEntity
{
    public RubbishTag m_Type;
    public float m_Revulsion = 1;

    public RubbishTag Type
    {
        get => m_Type;
        set => m_Type = value;
    }
    public float Revulsion
    {
        get => m_Revulsion;
        set => m_Revulsion = value;
    }
    public bool Obstacle => m_Type.IsObstacle();

    /// <summary>
    /// Empty, because Rubbish.GetAccessPoint works out the sides to sweep from by itself.
    /// </summary>
    public override IEnumerable<Standpoint> GetStandpoints(Vector2 at) => [];

    public override string ToString() => $"Rubbish[{RecordText.Inner(base.ToString())}, Type: {Type}, Revulsion: {Revulsion}]";
}
