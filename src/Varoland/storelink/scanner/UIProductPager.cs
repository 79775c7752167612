/*
 * Shows the cards and turns clicks into events, a dialog or scrolling. InitButtons makes the
 * pages, promotions first, and UpdateContent then fills the product pages, so it needs InitButtons
 * before it and the products in the same order. Clicks meet in OnClick under one number: from 0
 * upwards it is the index of a page, below 0 a fixed button. The balance isn't watched here, so
 * whoever changes the coins has to call UpdateCoins.
 */
using System.Globalization;

namespace Varoland;

/// <summary>The products of this visit side by side, the coins that they brought, and the ways from here.</summary>
public sealed partial class UIProductPager : UIComponent
{
    /// <summary>
    /// The fixed buttons have negative ids because those from 0 upwards belong to the pages.
    /// </summary>
    public const int BUTTON_CLOSE_ID = -1;
    public const int BUTTON_TUT_ID = -2;
    public const int BONUS_BUTTON_ID = -3;
    public const int COUNTRY_BUTTON_ID = -4;

    /// <summary>Coins for each product.</summary>
    public const int ITEM_COUNT = 1;

    /// <summary>
    /// InitButtons takes the entry with the number of the page, so GLIMMARK_ICON_COUNT must not
    /// exceed the four names here.
    /// </summary>
    static readonly string[] PromotionIcons = ["gift", "star", "crown", "heart"];

    readonly List<UIProductButton> m_Buttons = [];

    readonly SnappingScrollbar scrollbar = new();
    SceneObject waiting = null!;
    UIConditionalButton bonus = null!;
    Text description = null!;
    Text coins = null!;
    Image flag = null!;
    Button country = null!;
    Button help = null!;
    Button close = null!;

    public Event<Action> OnBonusButtonClick { get; } = new();
    public Event<Action> OnCountrySelectOpened { get; } = new();

    static int Coins => CashManager.GetValue(Currency.COINS);

    public IReadOnlyList<UIProductButton> Pages => m_Buttons;

    /// <summary>
    /// Gives null for an index outside the list, negative ones included.
    /// </summary>
    public UIProductButton? Item(int index) => m_Buttons.ElementAtOrDefault(index);

    /// <summary>
    /// Leaves out the country button, which InitCountryButton wires.
    /// </summary>
    public void Init()
    {
        Clear();
        description.Value = LanguageManager.GetString("ui_product_pager_description", ITEM_COUNT);
        UpdateCoins();
        scrollbar.Init();
        Wire(close, () => OnClick(BUTTON_CLOSE_ID));
        Wire(help, () => OnClick(BUTTON_TUT_ID));
        Wire(bonus.Button, () => OnClick(BONUS_BUTTON_ID));
    }

    /// <summary>The coins, and whether they are enough for the prize machine.</summary>
    public void UpdateCoins()
    {
        coins.Value = Coins.ToString("N0", CultureInfo.CurrentCulture);
        bool canPlay = Coins >= UISlotMachine.COST;
        // The disabled text names the coins still missing: at a cost of 10 and with 7 coins it
        // would be 3.
        bonus.SetActive(
            canPlay,
            canPlay
                ? LanguageManager.GetString("ui_product_pager_btn_enabled")
                : LanguageManager.GetString("ui_product_pager_btn_disabled", UISlotMachine.COST - Coins)
        );
    }

    public void UpdateAmountScanned(int amount)
    {
        // The coins are refreshed for an amount of 0 too; only the sound needs something new.
        UpdateCoins();
        if (amount > 0)
            TheSounds.Play(SoundTag.FX_MINIGAME_END_COLLECT);
    }

    // ---- pages ----

    public void Clear()
    {
        // The objects go before the list is emptied, as the list is what leads to them.
        foreach (var page in m_Buttons)
            page.Object.Destroy();
        m_Buttons.Clear();
    }

    /// <summary>Pages before the products that take codes instead.</summary>
    public static int PromotionCount => TheGame.UseGlimmark ? GameManager.GLIMMARK_ICON_COUNT : 0;

    public void InitButtons(IReadOnlyList<EANEntity> products)
    {
        Clear();
        // Without products there are no promotion pages either, and the waiting sign shows. With 4
        // promotions and 6 products, for example, there are 10 pages: 0 to 3 for promotions, 4 to
        // 9 for products.
        int count = products.Count > 0 ? PromotionCount + products.Count : 0;
        waiting.Active = count == 0;
        for (int i = 0; i < count; i++)
        {
            // The click handler needs its own copy: all handlers would share i, which equals count
            // once the loop is over.
            int index = i;
            var page = SceneObject.Of(UIProductButton.Looks, scrollbar.Columns).Get<UIProductButton>()!;
            Wire(page.Button, () => OnClick(index));
            m_Buttons.Add(page);
            if (i < PromotionCount)
                page.InitPromotion(Kit.IconOf(PromotionIcons[i]));
        }
        // Runs once, after the last card was added.
        if (count > 0)
            scrollbar.UpdatePositions();
    }

    public void UpdateContent(IReadOnlyList<EANEntity> products, IReadOnlySet<EANEntity> scanned)
    {
        // Skip passes over the promotion pages, so the first product meets the first product page.
        // Zip ends with the shorter side, so surplus pages or products are left alone.
        foreach (var (page, product) in m_Buttons.Skip(PromotionCount).Zip(products))
            page.Init(product, scanned.Contains(product));
    }

    // ---- the country ----

    public void InitCountryButton()
    {
        Wire(country, () => OnClick(COUNTRY_BUTTON_ID));
        UpdateCountryButton(TheLanguage.CountryCode);
    }

    public void UpdateCountryButton(CountryCode code) => flag.Picture = LanguageItem.FlagOf(code);

    protected override void OnClick(int id)
    {
        switch (id)
        {
            case BUTTON_TUT_ID:
                TheDialogs.CreateSlideShowDialog(SlideShowTag.BARCODE_SCANNER);
                break;
            case BONUS_BUTTON_ID:
                OnBonusButtonClick.Tell();
                break;
            case COUNTRY_BUTTON_ID:
                OnCountrySelectOpened.Tell();
                break;
            // A product at the side is only scrolled to the middle.
            case >= 0 when Item(id) is { Disabled: false } && id != scrollbar.TargetIndexX:
                scrollbar.SetColumn(id);
                break;
            default:
                // Gets the close button, the card that is already the scroll target, and a found
                // card wherever it stands.
                base.OnClick(id);
                break;
        }
    }
}
