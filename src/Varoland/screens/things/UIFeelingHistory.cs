namespace Varoland;

/// <summary>Everything a customer has felt and found, the first at the top; each thing once, as it ended.</summary>
public sealed partial class UIFeelingHistory : Component
{
    public const string PREFIX = "feelingHistory_";

    readonly Dictionary<object, UIFeelingEntry> rows = [];
    LocalizedText end = null!;
    Customer? customer;

    public void Open(Customer? shown)
    {
        RemoveAll();
        customer = shown;
        if (shown == null)
            return;
        shown.OnFeelingAdded.Listen(this, OnFeelingAdded);
        foreach (var feeling in shown.FeelingHistroy)
            AddFeeling(feeling);
        UpdateEndText();
    }

    public void Close() => customer = null;

    /// <summary>Those who were looked at before go on feeling.</summary>
    void OnFeelingAdded(Customer.FeelingHistoryEntry feeling)
    {
        if (ReferenceEquals(customer.Alive()?.FeelingHistroy.LastOrDefault(), feeling))
            AddFeeling(feeling);
    }

    void AddFeeling(Customer.FeelingHistoryEntry feeling)
    {
        object thing = feeling.ProductID is { } product ? IDFactory.GetProductId(product) : feeling.Emoticon;
        if (!rows.TryGetValue(thing, out var row))
        {
            rows[thing] = row = Host.Templates.Build("Prefabs/UI/UIFeelingEntry", Object)!.Get<UIFeelingEntry>()!;
            end.Object.MoveToFront();
        }
        row.Show(feeling);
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
        foreach (var row in rows.Values)
            row.Object.DestroyNow();
        rows.Clear();
    }
}
