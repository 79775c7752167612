using System.Globalization;

namespace Varoland;

/// <summary>Upgrades all things of a kind, or buys a booster. It says what is missing.</summary>
public sealed class UIUpgradeButton : UIComponent
{
    const int TEXT_TOP = 0;
    const int TEXT_BOTTOM = 1;

    List<Text> texts = [];
    Image? cash;

    public Entity? Entity { get; private set; }

    public float Price =>
        Entity switch
        {
            ElementEntity e => e.UpgradePrice,
            BoosterEntity b => b.Price.Amount,
            _ => 0,
        };
    public Currency Currency => Entity is BoosterEntity booster ? booster.Price.Currency : Currency.MONEY;

    public void Init(Entity entity)
    {
        Init(CanvasTag.SCREEN);
        Entity = entity;
        Wire(Below<Button>(inactive: true)!, () => OnClick(BUTTON_CANCEL));
        texts = AllBelow<Text>(inactive: true);
        cash = AllBelow<Image>(inactive: true)[^1];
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
        if (Entity == null || GameManager.GetInstance().Market is not { } market)
            return;
        if (market.Level >= GameManager.GetInstance().MARKET_LEVEL_MAXIMUM && Entity is not BoosterEntity)
        {
            Object.Active = false;
            return;
        }
        bool isPossible = IsValid(true),
            isAffordable = IsValid(false);
        texts[TEXT_TOP].Value = LanguageManager.GetString(Entity is BoosterEntity ? "ui_inventory_purchase" : "ui_inventory_upgrade");
        texts[TEXT_BOTTOM].Value = isPossible
            ? ((int)Price).ToString("N0", CultureInfo.CurrentCulture)
            : LanguageManager.GetString("ui_inventory_upgrade_requirement");
        cash!.Object.Active = isPossible;
        Alpha = isAffordable ? 1 : 0.5f;
    }

    /// <summary>The next level can be had here; with costs, also now.</summary>
    public bool IsValid(bool ignoreCosts)
    {
        if (Entity is null or ElementEntity { Level: >= ElementEntity.LEVEL_MAX_DEFAULT } || (Entity as ElementEntity)?.IsLocked() == true)
            return false;
        return ignoreCosts || CashManager.Validate(Currency, Price, true);
    }
}
