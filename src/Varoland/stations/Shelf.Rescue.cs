namespace Varoland;

// A market never comes to a standstill.
public sealed partial class Shelf
{
    /// <summary>
    /// Who has neither goods nor money, nor anybody about to pay, could never sell anything again. The mascot then pays for one load.
    /// </summary>
    public void HelpOut(int product)
    {
        int price = GetFillUpValue(product);
        if (price <= CashManager.GetValue(Currency.MONEY) || UsesPackages || !IsEverythingSoldOut())
            return;
        CashManager.DoTransaction(Currency.MONEY, price, false);
        isNextLoadGift = true;
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_standstill_title"),
            LanguageManager.GetString("dialog_standstill_message"),
            UIDialogDual.MODE_POSTIVE,
            iconResId: "Textures/UI/ui_icon_dialog_pemby"
        );
    }

    bool isNextLoadGift;

    /// <summary>With something at least, if not with what it had.</summary>
    bool CanBeFilled =>
        UsesPackages
            ? Enumerable.Range(1, Entity.GetProductCount(true)).Any(i => ProductGroupExtensions.GetPackageCount(Type, i) > 0)
            : Entity.GetFirstFilling() <= CashManager.GetValue(Currency.MONEY);

    static bool IsEverythingSoldOut() =>
        TheFloor.GetElements<Shelf>().TrueForAll(static s => s.IsNeedingFillUp && !s.CanBeFilled)
        && TheFloor.Checkouts.TrueForAll(static t => t.Amount == 0)
        && ThePeople.Customers.TrueForAll(static c => c.Amount == 0);
}
