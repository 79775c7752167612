namespace Varoland;

/// <summary>A walking figure.</summary>
public abstract class Actor : Indicatable
{
    public const int AGE_GROUP_CHILD = 0, AGE_GROUP_ADULT = 1, AGE_GROUP_SENIOR = 2;

    public static readonly Vector3 DIRECTION_NORTH = new(100, 0, 0);
    public static readonly Vector3 DIRECTION_WEST = new(0, 0, 100);

    Element? boundElement;

    public Intent CurrentIntent { get; set; }
    public Interactable? CurrentInteractable { get => field.Alive(); set; }

    /// <summary>Where it stands on the floor.</summary>
    public Vector2 Position => new(Object.Position.X, Object.Position.Z);

    public Vector2 SpawnPosition { get => ((ActorEntity)Entity!).SpawnPosition; set => ((ActorEntity)Entity!).SpawnPosition = value; }

    public bool IsDestinationReachableFromCurrentPos(Vector3 destination) => true;

    public void BoundElement(Element element)
    {
        if (element == boundElement) return;
        boundElement = element;
        element.BoundActor(this);
    }

    public void UnBoundElement(bool forceUnBoundActor)
    {
        if (boundElement.Alive() is { } element && forceUnBoundActor) element.UnBoundActor(false);
        boundElement = null;
    }
}
