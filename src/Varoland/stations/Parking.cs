namespace Varoland;

/// <summary>The car park; a better one brings more customers.</summary>
public sealed class Parking : Element
{
    SceneObject[] levels = [];

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        SetNavMeshEnabled(false);
    }

    public override bool IsMovementEnabled() => false;

    /// <summary>Takes the two looks of the car park and shows the one of its level.</summary>
    public void SetEnvironment(SceneObject? root)
    {
        if (root is not { Children: [var first, var second, ..] }) return;
        levels = [first, second];
        ShowLevel();
    }

    void ShowLevel()
    {
        for (int i = 0; i < levels.Length; i++) levels[i].Active = i == Level - 1;
    }

    public override bool UpgradeLevel()
    {
        if (!base.UpgradeLevel()) return false;
        ShowLevel();
        return true;
    }
}
