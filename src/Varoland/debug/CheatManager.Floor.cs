/*
 * Carries out the commands for upgrades, checkouts, shelves and customers. Each method gets the
 * typed words, picks what to do by the first one and reads the later ones as a number, group or
 * amount. Changes go straight to the elements on the floor, or through Market and ThePeople where
 * more than one value is involved. A word that fits no branch does nothing.
 */
namespace Varoland;

// Commands for what stands and walks in the market.
public sealed partial class CheatManager
{
    static void Upgrade(Words w)
    {
        // Other spellings are brought to one word here, so the tests below need to know only that
        // one. A new alias belongs in this switch.
        string what = w[0] switch
        {
            "checkouts" => "checkout",
            "carts" => "cartstation",
            "staff" => "staffroom",
            "shelfs" => "shelves",
            var word => word,
        };
        // Both are settled before DoUpgrade is called, so the rest of the command goes by the
        // level the market had at the start.
        bool isAll = what == "all",
            hasStructures = Market.Level > 1;
        // From level 2 on, the bare command raises the staff room first and then the market;
        // "market" raises the market alone.
        if (what == "" && hasStructures)
            Raise(TheFloor.StaffRoom);
        if (what is "" or "market")
            Market.DoUpgrade();
        if (what == "dialog")
            Market.Observer.ShowUpgradeDialog();
        if (isAll || what == "shelves")
            foreach (var shelf in TheLists.Shelfs.Where(static s => s.MarketLevel <= Market.Level && !s.IsFullyUpgraded))
                if (Market.Entity.UpgradeInfo.Contains(shelf.ID!))
                    Market.UI_ADAPTER.Upgrade(shelf);
        // "shelves" raises the first checkout too. With no checkout on the floor, Raise gets null
        // and does nothing.
        if (isAll || what is "checkout" or "shelves")
            Raise(TheFloor.Checkouts.FirstOrDefault());
        // At level 1 the command ends here, so parking, carts, staff room and supplier are left
        // alone even with "all".
        if (!hasStructures)
            return;
        if (isAll || what == "parking")
            Raise(TheFloor.Parking);
        if (isAll || what == "cartstation")
            Raise(TheFloor.CartStation);
        if (isAll || what == "staffroom")
            Raise(TheFloor.StaffRoom);
        // The supplier doesn't go through Raise: its entry is set to the highest level at once,
        // and then the environment, if there is one, is told to show it.
        if ((isAll || what == "supplier") && TheFloor.Supplier is { } supplier)
        {
            Market.Entity.UpdateUpgradeInfo(supplier.Entity, false, maxLevel: true);
            Market.Environment?.UpgradeSupplier(true);
        }

        static void Raise(Element? kind)
        {
            // The pattern fails for null as well as for a fully upgraded element, so callers may
            // pass a structure that isn't there.
            if (kind is { IsFullyUpgraded: false })
                Market.Upgrade(kind.Entity, false);
        }
    }

    static void Checkouts(Words w)
    {
        foreach (var checkout in TheFloor.Checkouts)
        {
            if (w[0] == "clear")
                checkout.Amount = 0;
            if (w[0] == "fill")
                checkout.Saturation = w.Amount(1);
            if (w[0] != "capacity")
                continue;
            // An amount of exactly 0.5 stands for the capacity listed for this checkout's level,
            // or the present one if the list has none. Other amounts count in hundredths: 0.25
            // gives 25.
            checkout.Entity.Capacity =
                w.Amount(1) == 0.5f
                    ? TheLists.TryGetCheckout(checkout.MarketLevel, checkout.Level)?.Capacity ?? checkout.Capacity
                    : (int)(w.Amount(1) * 100);
        }
    }

    static void Shelves(Words w)
    {
        // "all" becomes 0, which the filter treats as NONE and lets each shelf pass. As the group
        // takes the second word, the amount is read from the third.
        var group = (ProductGroup)(w[1] == "all" ? 0 : w.Number(1));
        foreach (var shelf in TheFloor.GetElements<Shelf>().Where(s => group == ProductGroup.NONE || s.Type == group))
            switch (w[0])
            {
                case "clear":
                    shelf.Amount = 0;
                    break;
                case "fill":
                    (shelf.Saturation, shelf.Health) = (w.Amount(2), 1);
                    break;
                case "health":
                    shelf.Health = w.Amount(2);
                    break;
                case "degeneration":
                    // As with the checkouts, 0.5 asks for the listed value, here that of the
                    // product on the shelf.
                    shelf.Degeneration =
                        w.Amount(2) == 0.5f
                            ? TheLists.TryGetProduct(shelf.Type, shelf.Product.Index)?.Degeneration ?? shelf.Degeneration
                            : w.Amount(2);
                    break;
                case "upgrade":
                    shelf.UpgradeLevel();
                    break;
                case "downgrade":
                    shelf.DowngradeLevel();
                    break;
            }
    }

    void Customers(Words w)
    {
        // The order of the spawn cases matters. "spawn false" switches spawning off, "spawn 5 2"
        // sends five of group 2, "spawn 5" five without a given group. The fallback of -1 keeps a
        // missing group apart from group 0.
        switch (w[0])
        {
            case "spawn" when w[1] is "true" or "false":
                ThePeople.Controller.IsSpawnEnabled = w[1] == "true";
                break;
            case "spawn" when w.Number(2, -1) >= 0:
                ThePeople.Controller.SpawnCustomer((CustomerGroup)w.Number(2), Math.Max(1, w.Number(1)), false);
                break;
            case "spawn":
                ThePeople.Controller.SpawnCustomer(Math.Max(1, w.Number(1)), false);
                break;
            case "remove":
                foreach (var customer in FirstOf(ThePeople.Customers, w.Number(1)))
                    ThePeople.RemoveCustomer(customer);
                break;
            case "assist" or "help" or "shop":
                // Picks the customer with the most entries among those still shopping, and does
                // nothing if nobody is.
                if (
                    ThePeople.Customers.Where(static c => c.IsWorkingOnShoppingList).MaxBy(static c => c.ShoppingList!.Count) is { } longest
                )
                    Market.Observer.OnStickyShoppingListStateChanged(longest);
                break;
            case "happiness" or "happy":
                foreach (var customer in ThePeople.Customers)
                    customer.AddHappiness(1);
                EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, 1);
                break;
            case "impulse":
                // FindAll makes a list of its own, chosen once before the loop. The test on Count
                // keeps Random away from an empty list.
                var tempted = ThePeople.Customers.FindAll(static c => c.IsWorkingOnShoppingList && !c.HasImpulsiveBuy);
                for (int i = 0; i < w.Number(1, 1) && tempted.Count > 0; i++)
                    tempted.Random()!.TriggerImpulsiveBuy(TheFloor.GetElements<Shelf>().Random());
                break;
        }
    }

    /// <summary>So many of them, or all where no number is given.</summary>
    static IEnumerable<T> FirstOf<T>(List<T> all, int count) => count > 0 ? all.Take(count) : all;
}
