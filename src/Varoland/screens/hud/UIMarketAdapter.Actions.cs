/*
 * Answers the buttons of the menu of a selected thing and of the catalogue. A click is sorted by
 * button and kind of thing, often leads to a question, and ends in a call to Deals or to the thing
 * itself. Deals answer with the quantity that is missing, or null on success; Conclude turns this
 * into a bool and tells the player what is missing. Dialogs answer later through callbacks, so
 * some of these look again whether the thing still exists. ClearSelection ends most of the paths,
 * at times after a short delay.
 */
using System.Globalization;

namespace Varoland;

// What the buttons of the menus do: they open and close; the deals themselves are made in Deals.
public sealed partial class UIMarketAdapter
{
    /// <summary>
    /// These ids come back as the answer in ChangeProduct, which takes any other id for a question
    /// that was closed.
    /// </summary>
    public const int BUTTON_PRODUCT_SELL = 3;
    public const int BUTTON_PRODUCT_DONATE = 4;

    /// <summary>After a refill the player sees the full shelf before the menu goes.</summary>
    public const float ELEMENT_ACTION_DELAY = 0.33f;

    static string Text(string key, params object?[] gaps) => LanguageManager.GetString(key, gaps);

    static string Number(float value) => value.ToString("N0", CultureInfo.CurrentCulture);

    // ---- the menu of a thing ----

    void OnElementMenuClick(int id)
    {
        // Without a living element only the cancel case can match; the other cases need a thing of
        // their kind, and a click on them does nothing.
        var element = selectedElement.Alive();
        switch (id, element)
        {
            case (UIComponent.BUTTON_CANCEL, _):
                TheSounds.Play(SoundTag.FX_UI_CLOSE);
                ClearSelection();
                break;
            case (UIElementMenu.BUTTON_APPLY, Shelf shelf):
                ChangeProduct(shelf, elementMenu!.GetProductIndex());
                break;
            case (UIElementMenu.BUTTON_APPLY, Advertisement sign):
                sign.Apply();
                ClearSelection();
                break;
            case (UIElementMenu.BUTTON_APPLY, BakingStation station):
                station.OfferGame();
                break;
            // The selection is kept and only its grip changes, so nothing is cleared here.
            case (UIElementMenu.BUTTON_CONSTRUCTION_MODE, { }):
                TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
                Selector.GetInstance().ChangeSelection(element, Grip.TAKE, false);
                break;
            case (UIElementMenu.BUTTON_FILL_UP, Shelf shelf):
                // The menu stays open when something was missing, so that the player can choose
                // again.
                if (Conclude(Deals.FillUp(shelf)))
                    Delay(ELEMENT_ACTION_DELAY, () => Leave(shelf));
                break;
            case (UIElementMenu.BUTTON_ORDER, Shelf shelf):
                // Without a terminal on the floor no game starts, yet the selection is cleared all
                // the same.
                TheFloor.OrderingTerminal?.StartGame(new(shelf.Type, shelf.Entity.Choice));
                ClearSelection();
                break;
            case (UIElementMenu.BUTTON_DONATE, Shelf shelf):
                ShowDonationDialog(shelf);
                break;
            case (UIElementMenu.BUTTON_UPGRADE, { }):
                ShowElementUpgradeDialog(element.Entity);
                break;
        }
    }

    /// <summary>True when a deal was made; else the player is told what is missing for it.</summary>
    internal static bool Conclude(Quantity? missing, Action? back = null)
    {
        // Null stands for success here. The optional way back is handed on to the dialog, for
        // callers that want to return to their own question.
        if (missing != null)
            ShowInsufficientResourcesDialog(missing, back);
        return missing == null;
    }

    void ChangeProduct(Shelf shelf, int product)
    {
        // Checked before the stock is touched: when something is missing, the player is told and
        // keeps both goods and product.
        if (!Conclude(Deals.CheckProduct(shelf, product)))
            return;
        // A shelf with nothing worth keeping is filled at once; otherwise the old goods have to be
        // sold or donated first.
        if (shelf.IsBlank || shelf.IsSpoiled || shelf.IsEmpty)
            Fill();
        else
            ShowShelfProductChangedDialog(shelf, id =>
            {
                // Only an answer empties the shelf; a player who closes the question keeps the goods.
                if (id == BUTTON_PRODUCT_DONATE)
                    shelf.Donate();
                else if (id == BUTTON_PRODUCT_SELL)
                    Deals.SellGoods(shelf);
                else
                    return;
                // Runs only after the goods have been sold or donated, as the other answers have
                // returned by now.
                Fill();
            });

        void Fill()
        {
            // The menu is hidden at once, but the selection stays for another 0.33 seconds while
            // the new goods are seen.
            shelf.ChangeProduct(product, true, true);
            SetElementMenuVisibility(false, null);
            Delay(ELEMENT_ACTION_DELAY, () => Leave(shelf));
        }
    }

    /// <summary>The player may have turned to something else by then.</summary>
    void Leave(Element element)
    {
        if (selectedElement == element)
            ClearSelection();
    }

    void ShowShelfProductChangedDialog(Shelf shelf, Action<int> answered)
    {
        // Packaged goods can only be donated; for others selling is offered as well.
        bool isPackaged = shelf.Type.HasPackageCurrency(shelf);
        var positive = ResourceManager.GetColor("signal_positive");
        string stock = Number(shelf.GetStockValue()),
            donation = Number(shelf.GetDonationValue());
        const string action = "Textures/UI/ui_btn_action_",
            pricing = "Textures/UI/ui_icon_pricing_";
        // The five lists belong together by position: id, picture, value, colour and pricing icon
        // of one button. A change to one needs the same change in the others, in both branches.
        TheDialogs.CreateMultiChoiceDialog(
            Text("dialog_shelf_product_changed_title"),
            Text("dialog_shelf_product_changed_message"),
            isPackaged ? [BUTTON_PRODUCT_DONATE] : [BUTTON_PRODUCT_SELL, BUTTON_PRODUCT_DONATE],
            isPackaged ? [action + "donate"] : [action + "sell", action + "donate"],
            isPackaged ? [donation] : [stock, donation],
            isPackaged ? [positive] : [positive, positive],
            isPackaged ? [pricing + 1] : [pricing + 0, pricing + 1],
            QUESTION,
            (_, id) => answered(id)
        );
        if (!isPackaged)
            TheHelp.Validate(this, HelpTag.ELEMENTS_9);
    }

    /// <summary>A heart alone doesn't tell that the shelf will be empty.</summary>
    static void ShowDonationDialog(Shelf shelf) =>
        TheDialogs.CreateDualDialog(
            Text("dialog_shelf_donate_title"),
            Text("dialog_shelf_donate_message", shelf.GetDonationValue()),
            UIDialogDual.MODE_FINAL,
            iconResId: "Textures/UI/ui_btn_action_donate",
            listener: (_, id) =>
            {
                // The shelf may have gone while the question was open.
                if (id == UIDialogDual.BUTTON_POSITIVE && shelf.IsAlive())
                    shelf.Donate();
            }
        );

    /// <summary>The same question whether the thing is upgraded on the floor or in the catalogue.</summary>
    void ShowElementUpgradeDialog(ElementEntity kind)
    {
        // A kind without upgrade texts gets no question at all.
        if (ElementKinds.Of(kind)?.UpgradeTexts is not var (title, key))
            return;
        var question = TheDialogs.CreateDualDialog(Text(title), "", UIDialogDual.MODE_DUAL, iconResId: QUESTION, listener: (_, id) =>
        {
            if (id != UIDialogDual.BUTTON_POSITIVE)
                return;
            // The selection is cleared even when the upgrade failed for want of resources.
            Upgrade(kind);
            ClearSelection();
        });
        // The message was left empty above, because it is composed here from the price text, after
        // the line about the gain if there is one. Hard spaces keep the name of a product group on
        // one line.
        question?.SetPrice(kind.UpgradeCosts, price =>
            GainOf(kind)
            + (
                kind is ShelfEntity shelf
                    ? Text(key, Text("product_group_" + (int)shelf.Type).Replace(' ', '\u00A0'), price)
                    : Text(key, price)
            )
        );
    }

    /// <summary>Upgrades a kind, and shows it in the catalogue.</summary>
    internal bool Upgrade(ElementEntity kind)
    {
        // Nothing in the catalogue changes unless the deal was made.
        if (!Conclude(Deals.Upgrade(Context, kind)))
            return false;
        // The catalogue, if there is one, gets the id of the next level: for a kind at level 2 the
        // level in the id becomes 3.
        inventoryMenu
            .Alive()
            ?.NotifyDataSetChanged(new IDFactory(kind.ID!).ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, kind.Level + 1).Build());
        return true;
    }

    /// <summary>How much more it will hold, as a line of its own; nothing where only its look changes.</summary>
    static string GainOf(ElementEntity kind)
    {
        // Pairs the present capacity with that of the next level. A next level that the lists
        // don't know counts as 0, and so do kinds without a capacity.
        var (now, then) = kind switch
        {
            ShelfEntity shelf => (
                shelf.Capacity,
                TheLists.TryGetShelf(shelf.Type, shelf.MarketLevel, shelf.Level + 1)?.GetCapacity(shelf.Product.Index) ?? 0
            ),
            CheckoutEntity till => (till.Capacity, TheLists.TryGetCheckout(till.MarketLevel, till.Level + 1)?.Capacity ?? 0),
            CartStationEntity station => (CartRoom(station, 0), CartRoom(station, 1)),
            _ => (0, 0),
        };
        string key = kind switch
        {
            CheckoutEntity => "dialog_checkout_upgrade_gain",
            CartStationEntity => "dialog_cart_station_upgrade_gain",
            _ => "dialog_upgrade_gain",
        };
        // With 12 now and 16 then, the text gets 16 first and 12 second. Equal numbers, or a next
        // level of 0, give no line.
        return then > now ? Text(key, Number(then), Number(now)) + "\n" : "";

        // Station entities are not asked for their room; it is that of the cart with the same
        // market level and the station's level plus the given step.
        static int CartRoom(CartStationEntity station, int further) =>
            TheLists.TryGetCart(IDFactory.GetCartId(station.MarketLevel, station.Level + further, false))?.Capacity ?? 0;
    }

    void ShowStaffDialog(StaffRoom room) => TheDialogs.CreateStaffDialog([.. room.Entity.UpgradeCosts], (_, id) =>
        {
            // When something is missing, this same dialog is handed over as the way back. The
            // selection is cleared after any answer.
            if (id == UIDialogStaff.BUTTON_POSITIVE && room.IsAlive())
                Conclude(Deals.Upgrade(Context, room.Entity), () => ShowStaffDialog(room));
            ClearSelection();
        });

    // ---- the catalogue ----

    void OnInventoryMenuItemClickEvent(UIInventoryItem item, Vector2? cell)
    {
        // On its way out it still hears a second tap.
        if (InventoryMenu is not { IsActive: true })
            return;
        // The checks run in order of lock, money and space, and only the first that fails has an
        // effect. A locked item is merely logged; the other two open a dialog. The element is
        // constructed by the last condition itself.
        if (item.Entity is ElementEntity element)
        {
            TheSounds.PlayConstructionSound(element);
            if (element.IsLocked())
                Host.Log.Info($"Item: {element.ID} is locked!");
            else if (!CashManager.Validate(element.Currency, element.Price, true))
                ShowInsufficientResourcesDialog(new(element.Currency, (int)element.Price));
            else if (!TheFloor.TryConstructElement(element, cell))
                ShowInsufficientSpaceDialog();
        }
        else if (item.Entity is BoosterEntity booster)
        {
            // A booster that comes with a cell is used without a question; one without a cell is
            // confirmed first.
            if (booster.IsLocked())
                Host.Log.Info($"Item: {booster.ID} is locked!");
            else if (cell != null)
                ActivateBooster(booster);
            else
                ShowBoosterActivationDialog(booster);
        }
    }

    void ShowBoosterActivationDialog(BoosterEntity booster)
    {
        string message = Text("dialog_booster_activation_message", Text("ui_inventory_item_booster_title_" + (int)booster.Type));
        TheDialogs.CreateDualDialog(
            Text("dialog_booster_activation_title"),
            message,
            UIDialogDual.MODE_DUAL,
            iconResId: "Textures/UI/ui_icon_inventory_toggle_3",
            listener: (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    ActivateBooster(booster);
            }
        );
    }

    void ActivateBooster(BoosterEntity booster)
    {
        // The catalogue is closed before the booster is used, whichever way it was chosen.
        SetInventoryMenuVisibility(false);
        Deals.Use(Context, booster);
    }

    void OnInventoryMenuItemUpgradeClickEvent(UIInventoryItem item)
    {
        // Elements are upgraded only after a question, while a booster is bought at once, and its
        // item celebrates only if the deal was made.
        if (item.Entity is ElementEntity element)
            ShowElementUpgradeDialog(element);
        else if (item.Entity is BoosterEntity booster && Conclude(Deals.Buy(booster)))
            item.Celebrate();
    }
}
