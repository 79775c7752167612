namespace Varoland;

/// <summary>A kind of structure or shelf, and whether it is as good as it can be in this market.</summary>
public sealed partial class UIMarketUpgradeItem : Component
{
    Button button = null!;
    Image label = null!;
    Image icon = null!;
    SceneObject check = null!;
    SceneObject upgrade = null!;

    public bool IsMissing { get; private set; }

    /// <summary>Leads to where the upgrade is to be had.</summary>
    public void Wire(Action lead) =>
        button.OnTap(() =>
        {
            if (IsMissing)
                lead();
        });

    /// <param name="canPay">Whether it can be the next thing to do.</param>
    public void Show(bool isKnown, bool isGrey, bool isDone, bool canPay)
    {
        IsMissing = isKnown && !isDone;
        Object.Active = isKnown;
        if (!isKnown)
            return;
        (icon.Grey, icon.Color) = isGrey ? (1, Color.White.WithAlpha(0.5f)) : (0, Color.White);
        button.Enabled = upgrade.Active = !isDone;
        upgrade.Get<Shape>()!.Style = upgrade.Get<Shape>()!.Style! with { Fill = canPay ? Kit.Green : Kit.Grey };
        check.Active = isDone;
        label.Color = ResourceManager.GetColor(isDone ? "signal_positive" : "signal_negative");
    }
}
