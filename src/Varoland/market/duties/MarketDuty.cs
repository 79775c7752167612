namespace Varoland;

/// <summary>One of the things that the market's observer looks after; it lives on the market's object as long as the observer.</summary>
public abstract class MarketDuty : Component
{
    const string SAD = "Textures/UI/ui_icon_dialog_pemby_sad";

    protected Market Market => field ??= Get<Market>()!;
    protected MarketObserver Observer => Market.Observer;

    /// <summary>Says that something can't be had; the key names its texts.</summary>
    protected static void Regret(string key) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString(key + "_title"),
            LanguageManager.GetString(key + "_message"),
            UIDialogDual.MODE_POSTIVE,
            iconResId: SAD
        );
}
