namespace Varoland;

/// <summary>Says what unlocks a thing: a trophy or a market level.</summary>
public sealed partial class UIConditionLabel : UIComponent
{
    const string TROPHY = "Textures/UI/ui_icon_trophy";
    const string KEYS = "Textures/UI/ui_icon_keys";

    LocalizedText hint = null!;
    LocalizedText what = null!;
    Image icon = null!;
    SceneObject pair = null!;

    /// <summary>Without a hint the name has the height for itself.</summary>
    bool HasHint
    {
        set
        {
            hint.Object.Active = value;
            what.Object.Fill(38, value ? 15.5f : 3, 5.5f, 3);
        }
    }

    /// <summary>A trophy, and the market that it needs as well if that is larger than the present one.</summary>
    public void SetCondition(AchievableTag tag, int marketLevel)
    {
        bool isTwofold = marketLevel > TheGame.Market?.Level;
        HasHint = true;
        hint.SetText(
            isTwofold ? LanguageManager.GetString("general_market_level", marketLevel) : LanguageManager.GetString("ui_inventory_condition")
        );
        if (TheAchievables.GetTrophy(tag, 0) is { } trophy)
            what.SetText(trophy.GetTitle());
        ShowIcon(TROPHY, isTwofold);
    }

    public void SetCondition(ElementEntity entity)
    {
        HasHint = false;
        // If the market is large enough, the supplier's level is what is missing.
        bool isForSupplier = entity is ShelfEntity && entity.m_MarketLevel <= TheGame.Market?.Level;
        what.SetText(
            isForSupplier
                ? LanguageManager.GetString("ui_supplier_level", ProductGroupExtensions.GetSupplierLevel(((ShelfEntity)entity).Type, 1))
                : LanguageManager.GetString("general_market_level", entity.m_MarketLevel)
        );
        ShowIcon(isForSupplier ? "Textures/UI/Icons/truck" : KEYS);
    }

    void ShowIcon(string path, bool isTwofold = false)
    {
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite(path);
        icon.Object.Active = !isTwofold;
        pair.Active = isTwofold;
    }
}
