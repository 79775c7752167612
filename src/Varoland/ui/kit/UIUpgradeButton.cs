/*
 * Offers the next level of an element or the purchase of a booster on one button. Init binds an
 * entity and its currency icon, and Invalidate writes texts and look from the current state, again
 * on each resume. IsValid is asked twice there: without costs for what the button says, with costs
 * for whether it looks payable.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Upgrades all things of a kind, or buys a booster. It says what is missing.</summary>
public sealed partial class UIUpgradeButton : UIComponent
{
    const double PAUSE_SECONDS = 0.7;

    Button button = null!;
    Text top = null!;
    Text bottom = null!;
    Image cash = null!;

    public Entity? Entity { get; private set; }

    /// <summary>
    /// Both kinds of entity keep their price in different places; anything else costs 0 in MONEY.
    /// </summary>
    public float Price =>
        Entity switch
        {
            ElementEntity e => e.UpgradePrice,
            BoosterEntity b => b.Price.Amount,
            _ => 0,
        };
    public Currency Currency =>
        Entity switch
        {
            ElementEntity e => e.Currency,
            BoosterEntity b => b.Price.Currency,
            _ => Currency.MONEY,
        };

    public void Init(Entity entity)
    {
        Init(CanvasTag.SCREEN);
        Entity = entity;
        Wire(button, () => OnClick(BUTTON_CANCEL));
        // The next one has its price where this one had it.
        button.PauseSeconds = PAUSE_SECONDS;
        cash.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_pricing_" + (int)Currency);
        Invalidate();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        Invalidate();
    }

    public void Invalidate()
    {
        // OnResume can come before Init has set an entity, and then there is nothing to show.
        if (Entity == null || TheGame.Market is not { } market)
            return;
        if (market.Level >= TheGame.MARKET_LEVEL_MAXIMUM && Entity is ShelfEntity)
        {
            Object.Active = false;
            return;
        }
        // A locked or fully upgraded element shows the requirement and no icon. One that merely
        // costs too much still shows its price, but SetPayable makes it look out of use.
        bool isPossible = IsValid(true);
        top.Value = LanguageManager.GetString(Entity is BoosterEntity ? "ui_inventory_purchase" : "ui_inventory_upgrade");
        bottom.Value = isPossible
            ? ((int)Price).ToString("N0", CultureInfo.CurrentCulture)
            : LanguageManager.GetString("ui_inventory_upgrade_requirement");
        cash.Object.Active = isPossible;
        button.SetPayable(IsValid(false));
    }

    /// <summary>The next level can be had here; with costs, also now.</summary>
    public bool IsValid(bool ignoreCosts)
    {
        // Only elements can be locked or fully upgraded, so a booster goes straight on to the
        // question of costs.
        if (Entity == null || Entity is ElementEntity element && (element.IsFullyUpgraded || element.IsLocked()))
            return false;
        return ignoreCosts || CashManager.Validate(Currency, Price, true);
    }
}
