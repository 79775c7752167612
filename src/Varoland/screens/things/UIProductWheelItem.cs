/*
 * Fills a wheel item for a shelf, a baking station or an advertisement. Each SetItem remembers its
 * element, changes the picture if asked, and sets the tag; shelves and baking stations also go
 * through Notice, which decides whether the effect for new products plays. NotifyDataSetChanged
 * later repeats the matching SetItem for the remembered element, without touching the picture.
 */
using System.Globalization;

namespace Varoland;

/// <summary>A product on the wheel of a menu, with what it costs there.</summary>
public sealed partial class UIProductWheelItem : UIActionWheelItem
{
    static readonly Color Affordable = Kit.Ink;

    Text tagText = null!;
    Image tagIcon = null!;
    /// <summary>
    /// What the item was last filled from; NotifyDataSetChanged picks the overload by its type.
    /// </summary>
    Element? element;
    /// <summary>
    /// Made when first needed and then used again; if it is no longer alive, IsNew makes another.
    /// </summary>
    Effect? newEffect;
    bool isNew;

    /// <summary>The player sees it here for the first time.</summary>
    public bool IsNew
    {
        get => isNew;
        set
        {
            isNew = value;
            if (value)
                (newEffect.Alive() ?? (newEffect = CreateNewEffect())).Play();
            else
                newEffect.Alive()?.Stop(true);
        }
    }

    Effect CreateNewEffect()
    {
        // The item's object is the parent, so a local position of zero keeps the effect on the
        // item as the wheel moves.
        var effect = EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ITEM, Vector3.Zero, Object, 0);
        effect.Object.LocalPosition = Vector3.Zero;
        return effect;
    }

    /// <summary>Product 1 is the first; the campaign has only the one of this month.</summary>
    int IndexOf(ProductGroup group) => group == ProductGroup.CAMPAIGN ? TheGame.CampaignIndex : StartIndex + 1;

    /// <summary>What a refill of the shelf with this product costs.</summary>
    public void SetItem(Shelf shelf, bool updateIcon)
    {
        element = shelf;
        int product = IndexOf(shelf.Type);
        if (updateIcon)
            SetIcon(shelf.Type, product);
        // The balance must be in the same unit as the price: packages of this product for a
        // package currency, money otherwise.
        if (shelf.Type.HasPackageCurrency(shelf))
            SetPrice(shelf.GetPackageFillUpPrice(), ProductGroupExtensions.GetPackageCount(shelf.Type, product), 2);
        else
            SetPrice(shelf.GetFillUpValue(product), CashManager.GetValue(Currency.MONEY), 0);
        Notice(shelf.Type);
    }

    /// <summary>What baking it costs.</summary>
    public void SetItem(BakingStation bakingStation, bool updateIcon)
    {
        element = bakingStation;
        if (updateIcon)
            SetIcon(ProductGroup.BACKERY, StartIndex + 1);
        SetPrice(BakingStation.GetBakingPrice(StartIndex + 1), CashManager.GetValue(Currency.MONEY), 0);
        Notice(ProductGroup.BACKERY);
    }

    /// <summary>
    /// An advertisement has no price, so it is never marked as new, and an ordering terminal alone
    /// gets a tag, with a word in place of a number.
    /// </summary>
    public void SetItem(Advertisement advertisement, bool updateIcon)
    {
        element = advertisement;
        if (updateIcon)
            SetIcon(advertisement.LastSelectedProductGroup, IndexOf(advertisement.LastSelectedProductGroup));
        IsNew = false;
        HasTag = advertisement is OrderingTerminal;
        if (HasTag)
            SetTag(LanguageManager.GetString("ui_action_order"), Affordable, "header_match3");
    }

    /// <summary>
    /// Asks the market whether this product was seen before and stores it at once, so the next item
    /// that asks for the same key gets false. The key joins group and number, as in "BACKERY_2" for
    /// a StartIndex of 1.
    /// </summary>
    void Notice(ProductGroup group)
    {
        var market = TheGame.Market!.Entity;
        string id = $"{group}_{StartIndex + 1}";
        IsNew = !market.IsNoticed(id);
        if (IsNew)
            market.SetNoticed(id, true);
    }

    void SetIcon(ProductGroup type, int index) => Picture.Picture = SpriteLoader.GetInstance().TryGetProductUISprite(type, index);

    void SetPrice(int price, int balance, int icon)
    {
        HasTag = true;
        // A balance equal to the price is enough: 50 for 50 keeps the normal colour, 49 turns it
        // to the negative one.
        var color = balance < price ? ResourceManager.GetColor("signal_negative") : Affordable;
        // The number picks the currency's sprite, as in "ui_icon_pricing_0" for money.
        SetTag(price.ToString(CultureInfo.InvariantCulture), color, "pricing_" + icon);
    }

    void SetTag(string text, Color color, string icon)
    {
        (tagText.Value, tagText.Color) = (text, color);
        tagIcon.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + icon);
        // Comes after the text is set, because the width is taken from what the text wants.
        FitTag();
    }

    /// <summary>Prices change while the menu is open.</summary>
    public override void NotifyDataSetChanged()
    {
        // With no element, or one that is gone, no case matches and the item stays as it is.
        switch (element.Alive())
        {
            case Shelf shelf:
                SetItem(shelf, false);
                break;
            case BakingStation station:
                SetItem(station, false);
                break;
            case Advertisement advertisement:
                SetItem(advertisement, false);
                break;
        }
    }
}
