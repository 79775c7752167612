using System.Globalization;

namespace Varoland;

/// <summary>What the player has of a currency and, if any is needed, how much.</summary>
public sealed partial class UIRequiredResourceItem : UIComponent
{
    public const string VALUE_DIVIDER = " / ";
    const int MILLION = 1_000_000;

    Image label = null!;
    Image icon = null!;
    Text amountText = null!;
    SceneObject? check;
    UICost cost = null!;
    Button? button;

    public Currency Currency { get; private set; }
    public int Amount { get; private set; }
    public Quantity Price => new(Currency, Amount);
    public int GlobalAmount => CashManager.GetValue(Currency);
    public bool IsValid => GlobalAmount >= Amount;
    public bool IsRequired => Amount > 0;

    /// <summary>Leads to where more of it comes from.</summary>
    public void Wire(Action lead) => button!.OnTap(lead);

    /// <summary>What the rest would cost at the exchange, if the player can pay that.</summary>
    public void ShowCost(Quantity? rest)
    {
        cost.Show(rest);
        amountText.Object.Fill(46, 0, rest == null ? 38 : UICost.WIDTH + 12, 0.5f);
    }

    public void Set(Currency currency, int amount)
    {
        (Currency, Amount) = (currency, amount);
        NotifyDataSetChanged();
    }

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        amountText.Value = GetShortText(GlobalAmount) + (IsRequired ? VALUE_DIVIDER + GetShortText(Amount) : "");
        label.Color = ResourceManager.GetColor(IsValid ? "signal_positive" : "signal_negative");
        check?.Active = IsValid;
        button?.Enabled = !IsValid;
        if (SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)Currency}") is { } picture)
            icon.Picture = picture;
    }

    /// <summary>Numbers with more than so many digits are given in millions.</summary>
    public static string GetShortText(long amount, int digits = 6)
    {
        if (amount < Math.Pow(10, digits))
            return amount.ToString("N0", CultureInfo.CurrentCulture);
        string format = amount < 100 * MILLION ? "N1" : "N0";
        return LanguageManager.GetString("units_million_short", ((double)amount / MILLION).ToString(format, CultureInfo.CurrentCulture));
    }
}
