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
                Announce(SoundTag.FX_BOOSTER_1, EffectTag.BOOSTER_1);
                foreach (var rubbish in elements.GetElements<Rubbish>()) rubbish.CleanUp(false);
                achievables.Increment(AchievableTag.TROPHY_BOOSTER_CLEAN_UP, 1);
                break;
            case BoosterType.FILL_UP:
                Announce(SoundTag.FX_BOOSTER_2, EffectTag.BOOSTER_2);
                foreach (var shelf in elements.GetElements<Shelf>()) (shelf.Saturation, shelf.Health) = (1, 1);
                achievables.Increment(AchievableTag.TROPHY_BOOSTER_FILL_UP, 1);
                break;
            case BoosterType.HAPPINESS:
                Announce(SoundTag.FX_BOOSTER_3, EffectTag.BOOSTER_3);
                Context.HappinessHistory = [.. Enumerable.Repeat(1f, HAPPINESS_HOSTORY_LENGHT)];
                Context.Happiness = 1;
                foreach (var customer in ActorManager.GetInstance().Customers) customer.AddHappiness(CUSTOMER_HAPPINESS_BOOST);
                achievables.Increment(AchievableTag.TROPHY_BOOSTER_HAPPINESS, 1);
                break;
        }
    }

    static void Announce(SoundTag sound, EffectTag effect)
    {
        SoundManager.GetInstance().Play(sound);
        var middle = UI.GetInstance()?.CameraController?.CameraTarget.Position ?? default;
        EffectManager.GetInstance().CreateEffect(effect, middle, null, EffectManager.CURRENCY_EFFECT_DURATION_MEDIUM);
    }
}
