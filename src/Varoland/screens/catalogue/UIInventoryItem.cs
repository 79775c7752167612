using System.Globalization;

namespace Varoland;

/// <summary>One thing of the catalogue. A tap chooses it; dragged to the right it is placed where it is dropped.</summary>
public sealed partial class UIInventoryItem : UIComponent, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    const float DRAG_PREVIEW_SIZE = 110;
    const float DRAG_START_X_THRESHOLD = 25;
    const float DRAG_START_DISTANCE_THRESHOLD = 120;

    /// <summary>Dropped on the catalogue or so near beside it, it goes back.</summary>
    const float DROP_EDGE = 20;

    const float REDRAW_SECONDS = 0.1f;

    /// <summary>Decorations are slim and stand on a whole cell.</summary>
    const float DECOR_SIZE = 1.5f;

    Text title = null!;
    Text message = null!;
    Text price = null!;
    Text filling = null!;
    Text counter = null!;
    Image preview = null!;
    Image currency = null!;
    Image @lock = null!;
    Image field = null!;
    SceneObject priceRow = null!;
    SceneObject products = null!;
    readonly SceneObject[] stars = new SceneObject[5];
    readonly List<Image> productIcons = [];
    Button card = null!;
    SceneObject owned = null!;
    SceneObject use = null!;
    UIUpgradeButton upgradeButton = null!;
    UIConditionLabel conditionLabel = null!;
    ScrollView? scrollView;
    UIDragItem? dragPreview;
    Effect? newEffect;
    bool isNew;
    bool isLocked;
    bool isFirstMove;

    UIInventoryMenu? Menu => Above<UIInventoryMenu>();

    public Entity? Entity { get; private set; }

    public bool IsNew
    {
        get => isNew;
        private set
        {
            isNew = value;
            if (value)
                (newEffect.Alive() ?? (newEffect = CreateEffect(EffectTag.NEW_CONTENT_ITEM))).Play();
            else
                newEffect.Alive()?.Stop(true);
        }
    }

    Effect CreateEffect(EffectTag tag)
    {
        var effect = EffectManager.GetInstance().CreateEffect(tag, Vector3.Zero, field.Object, 0);
        effect.Object.LocalPosition = new(field.Object.Rect!.Local.Center, 0);
        return effect;
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(card, OnItemTap);
        base.Init(canvas, active);
    }

    public void SetEntity(Entity entity)
    {
        Entity = entity;
        // Helps point at it by its name.
        Object.Name = entity is ShelfEntity { Type: var group } ? $"{group}" : $"{entity.ID}";
        upgradeButton.Init(entity);
        upgradeButton.OnClickEvent.Listen(this, _ => Menu?.OnMenuItemUpgradeClickEvent.Tell(l => l(this)));
        var paidIn = entity is ElementEntity element ? element.Currency : ((BoosterEntity)entity).Price.Currency;
        currency.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_pricing_" + (int)paidIn);
        priceRow.Active = entity is ElementEntity;
        Invalidate();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (Entity != null)
            Invalidate();
    }

    // ---- looks ----

    public void Invalidate()
    {
        if (Entity is not { } entity || TheGame.Market == null)
            return;
        var element = entity as ElementEntity;
        IsNew = !entity.Noticed && element?.IsLocked() != true;
        if (element is { IsFullyUpgraded: true })
            element.Noticed = true;
        var loader = SpriteLoader.GetInstance();
        var shelf = entity as ShelfEntity;
        products.Active = shelf != null;
        message.Object.Active = shelf == null;
        switch (entity)
        {
            case ShelfEntity:
                int group = (int)shelf!.Type;
                title.Value = LanguageManager.GetString("product_group_" + group);
                int product = shelf.Type == ProductGroup.CAMPAIGN ? TheGame.CampaignIndex : 1;
                preview.Picture = loader.TryGetProductSprite(
                    $"Product_g{group}_m{shelf.MarketLevel}_l{shelf.Level}_x3_s1_{product}_whole",
                    shelf.Type,
                    product
                );
                field.Style = field.Style! with { Fill = Kit.GroupTint(shelf.Type) };
                ShowProducts(shelf);
                break;
            case ElementEntity:
                var (titleKey, messageKey) = TextsOf(element!);
                title.Value = LanguageManager.GetString(titleKey);
                message.Value = LanguageManager.GetString(messageKey);
                preview.Picture = loader.TryGetSprite(SpriteLayers.PATH + element!.ID);
                preview.Object.LocalScale = new(DECOR_SIZE, DECOR_SIZE, 1);
                break;
            case BoosterEntity booster:
                title.Value = LanguageManager.GetString("ui_inventory_item_booster_title_" + (int)booster.Type);
                message.Value = LanguageManager.GetString("ui_inventory_item_booster_message_" + (int)booster.Type);
                preview.Picture = loader.TryGetSprite("Textures/UI/ui_icon_currency_10" + (int)booster.Type);
                break;
        }
        NotifyDataSetChanged();
    }

    /// <summary>What the catalogue says of a thing, in all its levels; shelves are called by their group.</summary>
    public static (string Title, string Message) TextsOf(ElementEntity thing)
    {
        string name = ElementKind.InKeys(thing.Level == 0 ? thing.ID! : IDFactory.WithoutLevels(thing.ID!));
        return ("ui_inventory_item_title_" + name, "ui_inventory_item_message_" + name);
    }

    void ShowProducts(ShelfEntity shelf)
    {
        bool isSingle = shelf.IsLocked() || shelf.Type == ProductGroup.CAMPAIGN;
        int shown = isSingle ? 1 : shelf.GetProductCount(false),
            available = shelf.GetProductCount(true);
        while (productIcons.Count < shown)
            AddProduct();
        foreach (var (i, icon) in productIcons.Index())
        {
            icon.Object.Active = i < shown;
            if (i >= shown)
                continue;
            int index = shelf.Type == ProductGroup.CAMPAIGN ? TheGame.CampaignIndex : i + 1;
            icon.Picture = SpriteLoader.GetInstance().TryGetProductUISprite(shelf.Type, index);
            icon.Grey = shelf.IsLocked() || i >= available ? 1 : 0;
        }
    }

    /// <summary>Brings prices, stock and locks in line with the wallet and the market.</summary>
    public override void NotifyDataSetChanged()
    {
        if (Entity is not { } entity || TheGame.Market is not { } market)
            return;
        int count;
        if (entity is ElementEntity element)
        {
            isLocked = element.IsLocked();
            // Locked although the market is large enough: a trophy or a supplier is missing.
            bool waits = isLocked && element.MarketLevel <= market.Level;
            @lock.Object.Active = waits;
            preview.Grey = isLocked && !waits ? 1 : 0;
            preview.Color = Color.White.WithAlpha(isLocked ? 0.55f : 1);
            SetPrice(element.Price, CashManager.GetValue(element.Currency));
            count = TheFloor.GetElements<Element>().Count(e => e.ID == element.ID);
            priceRow.Active = !isLocked;
            ShowFilling(element as ShelfEntity);
            upgradeButton.Object.Active = element.HasUpgrade && !isLocked && count > 0;
            conditionLabel.Object.Active = isLocked;
            if (element is DecorEntity decor && !TheAchievables.IsTrophyAchieved(decor.Condition))
                conditionLabel.SetCondition(decor.Condition, decor.MarketLevel);
            else if (isLocked)
                conditionLabel.SetCondition(element);
            // Each market brings a star, which shines fully with the best shelf of that market.
            float reached = element.MarketLevel - 1 + (element.Level - 1f) / Math.Max(1, element.LevelMax - 1);
            foreach (var (i, star) in stars.Index())
            {
                star.Active = element is ShelfEntity && !isLocked && i < reached;
                star.Get<Image>()!.Color = Color.White.WithAlpha(reached - i >= 1 ? 1 : 0.2f + 0.4f * Math.Max(0, reached - i));
            }
        }
        else
        {
            var booster = (BoosterEntity)entity;
            isLocked = booster.IsLocked();
            filling.Object.Active = false;
            @lock.Object.Active = conditionLabel.Object.Active = false;
            foreach (var star in stars)
                star.Active = false;
            preview.Grey = isLocked ? 1 : 0;
            SetPrice(booster.Price.Amount, CashManager.GetValue(booster.Price.Currency));
            count = booster.Amount;
        }
        counter.Value = "X " + count;
        owned.Active = count > 0 && !(isLocked && entity is ElementEntity);
        use.Active = entity is BoosterEntity && !isLocked;
        if (upgradeButton.Object.Active)
            upgradeButton.Invalidate();
    }

    /// <summary>A shelf without goods sells nothing: who can't pay both is warned.</summary>
    void ShowFilling(ShelfEntity? shelf)
    {
        int cost = isLocked ? 0 : shelf?.GetFirstFilling() ?? 0;
        filling.Object.Active = cost > 0;
        if (cost == 0)
            return;
        filling.Value = LanguageManager.GetString("ui_inventory_item_filling", cost.ToString("#,0", CultureInfo.CurrentCulture));
        filling.Color = shelf!.Price + cost > CashManager.GetValue(Currency.MONEY) ? Kit.Rose : Kit.InkSoft;
    }

    void SetPrice(float amount, int balance)
    {
        price.Value = amount.ToString("#,0.##", CultureInfo.CurrentCulture);
        // What can't be paid looks so, but still answers.
        priceRow.Get<Shape>()!.Style = Kit.ButtonStyle(amount > balance ? Kit.Grey : Kit.Green, 13);
        price.SetOnGrey(amount > balance);
    }

    // ---- choosing ----

    void OnItemTap()
    {
        // A locked thing can't be taken: swell the line that says why.
        if (isLocked)
            (conditionLabel.Object.Active ? conditionLabel.Object : upgradeButton.Object).Swell();
        Choose(null);
    }

    void Choose(Vector2? cell) => Menu?.OnMenuItemClickEvent.Tell(l => l(this, cell));

    /// <summary>It was upgraded or bought.</summary>
    public void Celebrate() => Delay(REDRAW_SECONDS, () =>
        {
            Invalidate();
            CreateEffect(EffectTag.NEW_CONTENT_UPGRADE).Play();
        });

    // ---- dragging: to the right out of the catalogue, else the list moves ----

    ScrollView? List => scrollView.Alive() ?? (scrollView = Object.Above<ScrollView>());

    public void OnInitializePotentialDrag(PointerEvent e) => List?.OnInitializePotentialDrag(e);

    public void OnBeginDrag(PointerEvent e)
    {
        isFirstMove = true;
        List?.OnBeginDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        var way = e.TotalUnits;
        // A quick flick is already far away when it is first heard of.
        bool isInTime = way.Length() < DRAG_START_DISTANCE_THRESHOLD || (isFirstMove && way.X > MathF.Abs(way.Y));
        isFirstMove = false;
        if (dragPreview == null && !isLocked && way.X > DRAG_START_X_THRESHOLD && isInTime)
            StartPreview(e);
        if (dragPreview is { } shown)
            shown.Position = new(e.Position, 0);
        else
            List?.OnDrag(e);
    }

    void StartPreview(PointerEvent e)
    {
        List?.OnEndDrag(e);
        dragPreview = TheUI?.Show<UIDragItem>(CanvasTag.SCREEN);
        dragPreview?.SetSprite(preview.Picture, DRAG_PREVIEW_SIZE * ((Entity as ElementEntity)?.Height ?? 1));
        dragPreview?.Object.MoveToFront();
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (dragPreview is not { } shown)
        {
            List?.OnEndDrag(e);
            return;
        }
        shown.IsActive = false;
        dragPreview = null;
        if (Menu is { } menu && e.Position.X <= menu.EdgeAt(DROP_EDGE))
            return;
        // Building opens a menu, which would close a dialog without an answer.
        if (TheDialogs.IsDialogShown())
            return;
        TheFloor.Controller.TryGetElementPositionFromEvent(e, out var cell, true);
        Choose(cell);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        dragPreview.Alive()?.IsActive = false;
        dragPreview = null;
    }
}
