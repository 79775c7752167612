namespace Varoland;

// What the market answers to the player's deeds.
public sealed partial class MarketObserver
{
    const float CUSTOMER_HAPPINESS_BOOST = 0.5f;

    public void OnBoosterActivation(BoosterEntity booster) => OnBoosterActivation(booster.Type);

    public void OnBoosterActivation(BoosterType type)
    {
        var (achievables, elements) = (AchievableManager.GetInstance(), ElementManager.GetInstance());
        switch (type)
        {
            case BoosterType.CLEAN_UP:
                Announce(type, SoundTag.FX_BOOSTER_1, EffectTag.BOOSTER_1, () =>
                {
                    foreach (var rubbish in elements.GetElements<Rubbish>()) rubbish.CleanUp(false);
                    achievables.Increment(AchievableTag.TROPHY_BOOSTER_CLEAN_UP, 1);
                });
                break;
            case BoosterType.FILL_UP:
                Announce(type, SoundTag.FX_BOOSTER_2, EffectTag.BOOSTER_2, () =>
                {
                    foreach (var shelf in elements.GetElements<Shelf>()) (shelf.Saturation, shelf.Health) = (1, 1);
                    achievables.Increment(AchievableTag.TROPHY_BOOSTER_FILL_UP, 1);
                });
                break;
            case BoosterType.HAPPINESS:
                Announce(type, SoundTag.FX_BOOSTER_3, EffectTag.BOOSTER_3, () =>
                {
                    foreach (var customer in ActorManager.GetInstance().Customers) customer.AddHappiness(CUSTOMER_HAPPINESS_BOOST);
                    Context.HappinessHistory = [.. Enumerable.Repeat(1f, HAPPINESS_HOSTORY_LENGHT)];
                    Context.Happiness = 1;
                    EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, EffectManager.CURRENCY_EFFECT_DURATION_SHORT);
                    achievables.Increment(AchievableTag.TROPHY_BOOSTER_HAPPINESS, 1);
                });
                break;
        }
    }

    /// <summary>Whoever finds less than was left is told why, before anything else.</summary>
    static void TellOfDamagedSaves(Action then)
    {
        if (SaveUtils.Damaged is not [var file, ..])
        {
            then();
            return;
        }
        string kind = file.IsRecovered ? "damaged" : "lost";
        SaveUtils.ForgetDamaged();
        DialogManager.GetInstance().CreateDualDialog(LanguageManager.GetString($"dialog_save_{kind}_title"),
            LanguageManager.GetString($"dialog_save_{kind}_message").Replace("{0}", file.KeptAs), UIDialogDual.MODE_POSTIVE,
            iconResId: "Textures/UI/ui_icon_dialog_exclamation", listener: (_, _) => then());
    }

    static void Announce(BoosterType type, SoundTag sound, EffectTag effect, Action action)
    {
        SoundManager.GetInstance().Play(sound);
        DialogManager.GetInstance().ShowSuccessDialog("Textures/UI/ui_icon_currency_10" + (int)type, effect, action, playSound: false);
    }
}
