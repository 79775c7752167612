using System.Globalization;

namespace Varoland;

/// <summary>A picture of something won, with its amount.</summary>
public sealed partial class UIReward : UIComponent
{
    const string QUESTION = "Textures/UI/ui_icon_dialog_question";
    const float EFFECT_DELAY = 0.1f;
    const float COUNT_SECONDS = 0.8f;

    /// <summary>Where the picture stands when a number needs room below it.</summary>
    public const float ABOVE_AMOUNT = 13;

    /// <summary>So much larger is a picture that has the box for itself.</summary>
    const float ALONE = 1.35f;

    Image icon = null!;
    SceneObject amountBox = null!;
    Text amountText = null!;
    Effect? effect;
    bool showsEffect;

    /// <summary>What a quest brings; it sparkles as soon as it is earned.</summary>
    public void SetReward(QuestEntity? quest)
    {
        if (quest is { PresentSize: not PresentTag.NONE and var present })
            SetReward(present, !quest.IsPending);
        else
            SetReward(quest?.Quantity, quest is { IsPending: false });
    }

    public void SetReward(Quantity? quantity, bool showEffect)
    {
        string amount = quantity?.Amount.ToString("N0", CultureInfo.CurrentCulture) ?? "";
        if (quantity?.Currency == Currency.HAPPINESS)
            amount = LanguageManager.GetString("units_percent", quantity.Amount);
        Show(quantity == null ? QUESTION : $"Textures/UI/ui_icon_currency_{(int)quantity.Currency}", amount, showEffect);
    }

    /// <summary>Not won, but to be paid: red as long as it can't be.</summary>
    public void SetPrice(Quantity price)
    {
        SetReward(price, false);
        amountText.Color = CashManager.Validate(price, true) ? Kit.Ink : Kit.Coral;
    }

    public void SetReward(PresentTag presentSize, bool showEffect) =>
        Show("Textures/UI/ui_icon_present_" + (int)presentSize, "", showEffect);

    public void SetReward(string picture, int amount, bool showEffect) =>
        Show(picture, amount > 0 ? amount.ToString("N0", CultureInfo.CurrentCulture) : "", showEffect);

    /// <summary>Lets the amount grow before the player's eyes.</summary>
    public void CountUp(int amount)
    {
        if (amount < 2)
            return;
        amountText.Object.Tween(
            COUNT_SECONDS,
            t => amountText.Value = ((int)(t * amount)).ToString("N0", CultureInfo.CurrentCulture),
            "easeOutCubic",
            EFFECT_DELAY,
            icon.Object.Swell
        );
    }

    void Show(string picture, string amount, bool showEffect)
    {
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite(picture);
        amountText.Value = amount;
        amountBox.Active = amount.Length > 0;
        icon.Object.Rect!.AnchoredPosition = new(0, amount.Length > 0 ? ABOVE_AMOUNT : 0);
        icon.Object.LocalScale = new(amount.Length > 0 ? 1 : ALONE);
        showsEffect = showEffect;
        Delay(EFFECT_DELAY, ValidateEffect);
    }

    void ValidateEffect()
    {
        if (showsEffect)
            effect = effect.Alive() ?? EffectManager.GetInstance().CreateEffect(EffectTag.REWARD, Vector3.Zero, icon.Object, 0);
        if (showsEffect)
            effect!.Play();
        else
            effect.Alive()?.Stop(false);
    }
}
