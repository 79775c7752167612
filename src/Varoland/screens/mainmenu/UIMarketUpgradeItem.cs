namespace Varoland;

/// <summary>A kind of structure or shelf, and whether it is as good as it can be in this market.</summary>
public sealed partial class UIMarketUpgradeItem : Component
{
    /// <summary>The picture makes room for the number of upgrades.</summary>
    const float STEPS_HEIGHT = 7;
    const float STEPS_SCALE = 0.82f;

    Button button = null!;
    Image label = null!;
    Image icon = null!;
    SceneObject check = null!;
    SceneObject upgrade = null!;
    Text steps = null!;

    public bool IsMissing { get; private set; }

    /// <summary>Leads to where the upgrade is to be had.</summary>
    public void Wire(Action lead) =>
        button.OnTap(() =>
        {
            if (IsMissing)
                lead();
        });

    /// <param name="record">What the market has of it.</param>
    /// <param name="canPay">Whether it can be the next thing to do.</param>
    public void Show(ElementEntity? record, bool isKnown, bool isGrey, bool isDone, bool canPay)
    {
        IsMissing = isKnown && !isDone;
        Object.Active = isKnown;
        if (!isKnown)
            return;
        (icon.Grey, icon.Color) = isGrey ? (1, Color.White.WithAlpha(0.5f)) : (0, Color.White);
        button.Enabled = upgrade.Active = !isDone;
        upgrade.Get<Shape>()!.Style = upgrade.Get<Shape>()!.Style! with { Fill = canPay ? Kit.Green : Kit.Grey };
        check.Active = isDone;
        // Whoever has paid for one of several upgrades sees that it counts.
        int count = record?.LevelMax - 1 ?? 0;
        bool isCounted = !isDone && !isGrey && count > 1;
        steps.Value = isCounted ? $"{record!.Level - 1}/{count}" : "";
        icon.Object.Rect!.AnchoredPosition = new(0, isCounted ? STEPS_HEIGHT : 0);
        icon.Object.LocalScale = new(isCounted ? STEPS_SCALE : 1);
        label.Color = ResourceManager.GetColor(isDone ? "signal_positive" : "signal_negative");
    }
}
