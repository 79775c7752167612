namespace Varoland;

/// <summary>A kind of structure or shelf, and whether it is as good as it can be in this market.</summary>
public sealed partial class UIMarketUpgradeItem : Component
{
    Image label = null!;
    Image icon = null!;
    SceneObject check = null!;

    public bool IsDone { get; private set; }

    public void Show(bool isKnown, bool isGrey, bool isDone)
    {
        IsDone = isDone;
        Object.Active = isKnown;
        if (!isKnown)
            return;
        (icon.Grey, icon.Color) = isGrey ? (1, Color.White.WithAlpha(0.5f)) : (0, Color.White);
        check.Active = isDone;
        label.Color = ResourceManager.GetColor(isDone ? "signal_positive" : "signal_negative");
    }
}
