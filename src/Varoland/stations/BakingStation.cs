using System.Globalization;

namespace Varoland;

/// <summary>While a baker works here, packages for the bakery shelves come out.</summary>
public sealed class BakingStation : Workstation<BakingStationEntity>
{
    public const float PRODUCTION_INTERVAL_SECONDS = 30;
    public const int PRODUCTION_UNITS_PER_INTERVAL = 1;
    const int BAKING_PRICE = 75;

    int m_LatestProductionIndex = -1;

    /// <summary>Chosen last in its menu, from 0.</summary>
    public int LastSelectedProductIndex { get; set; }

    /// <summary>What it costs to bake by hand.</summary>
    public static int GetBakingPrice(int index) => BAKING_PRICE;

    protected override float SignHeight => 1.3f;

    public override void OnDeletion()
    {
        base.OnDeletion();
        UnBoundActor(true);
    }

    public override void OnSelected(Selector selector)
    {
        base.OnSelected(selector);
        if (IsIndicatorActive)
            HideIndicator();
    }

    public override bool IsMovementEnabled() => true;

    public override bool IsSellable() => false;

    // ---- being wanted ----

    bool ShowsWish => IsIndicatorActive && IsIndicatorClickable && IndicatorTag == IndicatorTag.BAKE_UP;

    /// <summary>Shows what a shelf waits for, as long as one does.</summary>
    public void UpdateWish()
    {
        if (TheFloor.GetElements<Shelf>().Find(static s => s.IsMissingPackage) is { } shelf)
            ShowWish(shelf.Entity.Choice);
        else if (ShowsWish)
            HideIndicator();
    }

    void ShowWish(int product)
    {
        if (ShowsWish || !IsIndicatorActive)
            SetIndicator(IndicatorTag.BAKE_UP, product.ToString(CultureInfo.InvariantCulture), true, 0);
    }

    /// <summary>The player wants a product of which there is no package: this is where they come from.</summary>
    public void PointOut(int product)
    {
        ShowWish(product);
        ShakeIndicator();
        TheUI?.CameraController?.Show(this, CameraController.ZoomHalf);
    }

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        base.OnIndicatorClick(indicatorTag, subTag);
        if (indicatorTag != IndicatorTag.BAKE_UP)
            return;
        LastSelectedProductIndex = int.Parse(subTag, CultureInfo.InvariantCulture) - 1;
        TheFloor.Controller.PerformClick(this);
    }

    // ---- baking by hand ----

    /// <summary>Offers the game for the product of its menu; who doesn't play comes back there.</summary>
    public void OfferGame()
    {
        int product = LastSelectedProductIndex + 1,
            price = GetBakingPrice(product);
        if (!CashManager.Validate(Currency.MONEY, price, true))
        {
            UIMarketAdapter.ShowInsufficientResourcesDialog(new(Currency.MONEY, price));
            return;
        }
        UIMarketAdapter.ClearSelection();
        TheDialogs.CreateBakingGameDialog(
            UIDialogMiniGame.TYPE_START,
            product,
            listener: (_, id) =>
            {
                if (id != UIDialogMiniGame.BUTTON_POSITIVE || !CashManager.DoTransaction(Currency.MONEY, price, true))
                {
                    Selector.GetInstance().ChangeSelection(this, Grip.TOUCH, false);
                    return;
                }
                TheSounds.Play(SoundTag.FX_BUILD_MONEY);
                SlideShowTag.BAKING_STATION.ShowOnce(
                    () => TheGame.Market!.UI_ADAPTER.SetBakingGameVisibility(true, product, UIBakingGame.MAX_OVEN_COUNT),
                    usePassiveMode: true
                );
            },
            duration: UIBakingGame.DURATION
        );
    }

    // ---- the baker ----

    public override bool CanInteract(Actor actor, int queue) => actor is Staff;

    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY) =>
        base.GetAccessPoint(actor, back, offsetX - 1, offsetY);

    protected override float TurnOverChance => 0.5f;
    public override Vector3 Ahead => IsFlipped ? Actor.DIRECTION_SOUTH : Actor.DIRECTION_EAST;
    public override Vector2 WayIn => IsFlipped ? new(-0.6f, 1.125f) : new(1.125f, -0.6f);
    protected override float ProductionSeconds => PRODUCTION_INTERVAL_SECONDS;

    protected override void Produce()
    {
        int count = ProductGroup.BACKERY.CountOffered();
        // Never the same twice in a row, unless there is no other.
        int index = Enumerable.Range(1, count).Where(i => i != m_LatestProductionIndex || count == 1).Random();
        if (index == 0)
            return;
        m_LatestProductionIndex = index;
        CashManager.DoTransaction(
            ProductGroupExtensions.GetPackageCurrency(ProductGroup.BACKERY, index),
            PRODUCTION_UNITS_PER_INTERVAL,
            false
        );
        if (ShowsWish)
            HideIndicator();
        SetIndicator(IndicatorTag.BAKE_UP, index.ToString(CultureInfo.InvariantCulture), false, 2);
    }
}
