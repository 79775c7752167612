namespace Varoland;

/// <summary>Everything a customer has felt, the first at the top.</summary>
public sealed partial class UIFeelingHistory : Component
{
    public const string PREFIX = "feelingHistory_";

    LocalizedText end = null!;
    Customer? customer;

    public void Open(Customer? shown)
    {
        RemoveAll();
        customer = shown;
        if (shown == null)
            return;
        shown.OnFeelingAdded += AddFeeling;
        foreach (var feeling in shown.FeelingHistroy)
            AddFeeling(feeling);
        UpdateEndText();
    }

    public void Close()
    {
        if (customer.Alive() is { } shown)
            shown.OnFeelingAdded -= AddFeeling;
        customer = null;
    }

    void AddFeeling(Customer.FeelingHistoryEntry feeling)
    {
        Host.Templates.Build("Prefabs/UI/UIFeelingEntry", Object)!.Get<UIFeelingEntry>()!.Show(feeling);
        end.Object.MoveToFront();
    }

    /// <summary>Below the last feeling: it may not be the last one yet.</summary>
    public void UpdateEndText()
    {
        if (customer.Alive() is { IsDoneShopping: true })
            end.Key = PREFIX + "endShopping";
        else
            end.SetText("...");
    }

    void RemoveAll()
    {
        foreach (var row in Object.Children.Where(r => r != end.Object).ToArray())
            row.DestroyNow();
    }
}
