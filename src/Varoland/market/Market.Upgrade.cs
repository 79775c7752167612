using System.Globalization;

namespace Varoland;

/// <summary>Growing: a kind of element gets better, or the whole market moves up a level.</summary>
public sealed partial class Market
{
    const float UPGRADE_DELAY = 0.1f;
    const int SHELVES_FULLY_UPGRADED_LEVEL = 5;

    // ---- the next level ----

    /// <summary>Everything is fully upgraded and the next level can be paid.</summary>
    public bool UpgradeReady() =>
        Level < TheGame.MARKET_LEVEL_MAXIMUM
        && Entity.GetStructureUpgradeNumbers(out int structures) == structures
        && Entity.GetProductGroupUpgradeNumbers(out int groups) == groups
        && CashManager.Validate(UpgradePrice, true);

    /// <summary>Saves the game and moves the market up a level; false when there is none above or it can't be paid.</summary>
    public bool DoUpgrade()
    {
        if (Level >= TheGame.MARKET_LEVEL_MAXIMUM || !CashManager.Validate(UpgradePrice, true))
            return false;
        // Larger markets aren't saved without any shelf.
        if (TheFloor.GetElements<Shelf>().TrueForAll(static s => s.IsPendingConstruction))
            return false;
        Scenes.ShowLoader();
        if (Level == 1)
            for (int step = 0; step < 2; step++)
                TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE, 1);
        ThePlayer.UpdatePlayerScore(null);
        TheGame.Save(_ => Delay(UPGRADE_DELAY, Upgrade));
        return true;
    }

    /// <summary>Pays, and loads the market anew as it is on the next level.</summary>
    void Upgrade()
    {
        using var deed = new Deed();
        if (TheLists.TryGetMarket(Level + 1) is not { } next || !CashManager.DoTransaction(UpgradePrice, true))
        {
            Scenes.HideLoader(0);
            return;
        }
        Grow(next);
        TheGame.LoadMarket();
    }

    /// <summary>Puts the record of the next level in the place of the old one, and everything that stands on the floor into it.</summary>
    internal void Grow(MarketEntity next)
    {
        var old = Entity;
        var loader = TheLists;
        next.IsPendingUpgrade = true;
        next.Name = old.Name;
        next.NoticedIds = [.. old.NoticedIds];
        next.HappinessHistory = [.. old.HappinessHistory];
        next.KeepUpgrades(old);
        foreach (var known in GetIntersectProductGroups(old, next))
        foreach (var shelf in loader.Shelfs)
            if (shelf.MarketLevel == next.Level && shelf.Type == known)
                next.SetNoticed(shelf, true);

        // Else what hovers beside a till would pass for the player's way to close it.
        TheFloor.PutBack();
        TheFloor.NoteShutOff();
        var elements = TheFloor.GetElements<Element>();
        foreach (var element in elements)
            if (element.MarketLevel < next.Level)
                element.UpgradeMarketLevel();
        var shift = GetShift(old.Size, next.Size);
        TheFloor.UpgradeHomeless(next.Level, shift);
        foreach (var element in elements)
            if (element.Entity is not StructureEntity)
                element.Entity.Position += shift;

        if (next.Level == SHELVES_FULLY_UPGRADED_LEVEL)
        {
            foreach (var element in elements)
                if (element is Shelf)
                    element.UpgradeLevel();
            foreach (var group in Enum.GetValues<ProductGroup>())
                if (loader.TryGetShelf(group, next.Level, 1) is { } shelf)
                    next.UpdateUpgradeInfo(shelf, false, true);
        }
        foreach (var staff in ThePeople.Staff)
            if (staff.Entity.MarketLevel < next.Level)
                staff.UpgradeMarketLevel();
        m_Entity = next;
    }

    /// <summary>What the player put up stays in the middle of a larger floor; tills and stations keep their cells.</summary>
    internal static Vector2 GetShift(Vector2 from, Vector2 to) => new((int)((to.X - from.X) / 2), (int)((to.Y - from.Y) / 2));

    /// <summary>The groups that both offer.</summary>
    public static IEnumerable<ProductGroup> GetIntersectProductGroups(MarketEntity market1, MarketEntity market2) =>
        market1.ProductGroups.Intersect(market2.ProductGroups);

    /// <summary>What the new level brings, on its first day.</summary>
    void OnPostUpgrade()
    {
        var elements = TheFloor;
        var actors = ThePeople;
        if (Level is 3 or 4)
            elements.AddCheckout(Level, 1);
        if (Level == TheGame.MARKET_LEVEL_BAKING_STATION)
            elements.AddBakingStation(Level);
        // One for each level above the first, and one in any case at the second.
        int hired = Level == 2 ? 1 : 0;
        hired += Math.Max(0, Level - 1 - actors.Staff.Count - hired);
        if (hired > 0)
            actors.Controller.SpawnStaff(hired);
        WasteProgress = 0;
        CashManager.DoTransaction(Currency.SCORE, Level * GameManager.SCORE_PER_MARKET_UPGRADE, false);
        Observer.ShowUpgradeDialog();
    }

    // ---- a kind of element ----

    /// <summary>Pays for a record's next level and gives it to everything of that kind; shelves by their group.</summary>
    public bool Upgrade(ElementEntity? entity, bool applyOnEntity)
    {
        if (entity == null || entity.IsFullyUpgraded || entity.UpgradeCosts.TrueForAll(static c => c.Amount <= 0))
            return false;
        using var deed = new Deed();
        int price = (int)entity.UpgradePrice,
            level = entity.Level + 1;
        if (!CashManager.DoTransaction(entity.UpgradeCosts, true))
            return false;
        Entity.UpdateUpgradeInfo(entity, applyOnEntity, false);
        var achievables = TheAchievables;
        achievables.Increment(AchievableTag.QUEST_SPEND_MONEY, price);
        foreach (var element in TheFloor.GetElements<Element>())
            while (IsOfKind(element.Entity, entity) && element.Level < level && element.UpgradeLevel()) { }

        string reached = entity.GlobalUpgradeLevel.ToString(CultureInfo.InvariantCulture);
        switch (entity)
        {
            case ShelfEntity shelf:
                Sound(SoundTag.FX_UPGRADE_SHELF);
                achievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF_UPGRADE, 1);
                achievables.Increment(AchievableTag.QUEST_UPGRADE_SHELVE, 1);
                if (shelf.Type == ProductGroup.FRUITS_AND_VEGETABLES)
                    achievables.Increment(AchievableTag.TROPHY_UPGRADE_FRUITS_AND_VEGGIES, 1);
                break;
            case CheckoutEntity:
                Sound(SoundTag.FX_UPGRADE_CHECKOUT);
                achievables.Increment(AchievableTag.TUTORIAL_QUEST_CHECKOUT_UPGRADE, 1);
                Report(TrackingLabel.CHECKOUTLEVEL, CustomDimension.CHECKOUTLEVEL);
                break;
            case CartStationEntity:
                Environment?.UpgradeCartStation();
                foreach (var customer in ThePeople.Customers)
                    customer.OnCartStationUpgraded();
                Sound(SoundTag.FX_UPGRADE_CARTSTATION);
                Report(TrackingLabel.CARTSTATIONLEVEL, CustomDimension.CARTSTATIONLEVEL);
                break;
            case ParkingEntity:
                Environment?.UpgradeParking();
                Sound(SoundTag.FX_UPGRADE_PARKING);
                Report(TrackingLabel.PARKINGLOTLEVEL, CustomDimension.PARKINGLOTLEVEL);
                break;
            case StaffRoomEntity:
                Environment?.UpgradeStaffRoom();
                Sound(SoundTag.FX_UPGRADE_SHELF);
                break;
            case SupplierEntity:
                Environment?.UpgradeSupplier(false);
                Report(TrackingLabel.SUPPLIERLEVEL, CustomDimension.SUPPLIERLEVEL);
                break;
        }
        Observer.OnElementUpgraded(entity);
        return true;

        void Report(TrackingLabel label, CustomDimension dimension) =>
            TrackingManager.GetInstance().LogEvent(TrackingCategory.MARKET, TrackingAction.UPGRADE, label, dimension, reached);

        static void Sound(SoundTag sound) => TheSounds.Play(sound);
    }

    static bool IsOfKind(ElementEntity record, ElementEntity kind) =>
        record is ShelfEntity shelf && kind is ShelfEntity wanted ? shelf.Type == wanted.Type : record.GetType() == kind.GetType();
}
