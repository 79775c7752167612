namespace Varoland;

/// <summary>Says what unlocks a thing: a trophy or a market level.</summary>
public sealed partial class UIConditionLabel : UIComponent
{
    LocalizedText hint = null!;
    LocalizedText what = null!;
    Image icon = null!;

    /// <summary>Without a hint the name has the height for itself.</summary>
    bool HasHint
    {
        set
        {
            hint.Object.Active = value;
            what.Object.Fill(38, value ? 15.5f : 3, 5.5f, 3);
        }
    }

    public void SetCondition(AchievableTag tag)
    {
        HasHint = true;
        if (TheAchievables.GetTrophy(tag, 0) is { } trophy)
            what.SetText(trophy.GetTitle());
        ShowIcon("Textures/UI/ui_icon_trophy");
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
        ShowIcon(isForSupplier ? "Textures/UI/Icons/truck" : "Textures/UI/ui_icon_keys");
    }

    void ShowIcon(string path) => icon.Picture = SpriteLoader.GetInstance().TryGetSprite(path);
}
