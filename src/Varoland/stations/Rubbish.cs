namespace Varoland;

/// <summary>Dirt on the floor.</summary>
public sealed class Rubbish : Element
{
    public delegate void OnCleanUpListener(Rubbish rubbish, bool isAutoClean);

    public event OnCleanUpListener? OnCleanUpEvent;

    public new RubbishEntity Entity => (RubbishEntity)base.Entity;

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Obstacle = Entity.Obstacle;
    }

    public override bool IsSelectionEnabled(int level) => false;
    public override bool UpgradeLevel() => false;
    public override bool UpgradeMarketLevel() => false;
    public void ActivateCollision(Actor actor) { }
    public void ValidateHelp() { }

    public void CleanUp(bool isAutoClean)
    {
        OnCleanUpEvent?.Invoke(this, isAutoClean);
        TryToDelete(0);
    }
}
