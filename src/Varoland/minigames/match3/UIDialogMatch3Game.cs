namespace Varoland;

/// <summary>An order for one product, won by swapping goods.</summary>
public sealed partial class UIDialogMatch3Game : UIDialogMiniGame
{
    const int TEXT_UNSOLD = 4;

    Text points = null!;
    Image reached = null!;
    SceneObject result = null!;
    int score;
    int goal;

    public Product Product { get; private set; } = new();

    protected override string Game => "match3";
    protected override string HeaderIcon => "Textures/UI/ui_icon_header_match3";

    protected override MascotGraphic CreateSpeaker() => new Quilla();

    protected override Picture? Preview => SpriteLoader.GetInstance().TryGetProductUISprite(Product);

    /// <summary>Without a shelf for the product nothing is filled.</summary>
    bool IsUnsold => TheFloor.GetShelves(Product).Count == 0;

    protected override int TextType => Type == TYPE_REWARD && IsUnsold ? TEXT_UNSOLD : Type;

    string ProductIcon => "Textures/UI/ui_icon_" + IDFactory.GetProductIconId(Product.Type, Product.Index).ToLowerInvariant();

    public void Init(
        int type,
        ProductGroup productGroup,
        int productIndex,
        int reward,
        DialogManager.OnDialogClickListener? listener,
        bool cancelable = true,
        int duration = 0,
        int score = 0,
        int goal = 0
    )
    {
        (Product, this.score, this.goal) = (new(productGroup, productIndex), score, goal);
        Init(type, reward, listener, cancelable, duration);
    }

    /// <summary>After the game, how far it went.</summary>
    protected override void Invalidate()
    {
        result.Active = Type != TYPE_START;
        points.Value = $"{score:N0} / {goal:N0}";
        reached.FillAmount = goal > 0 ? (float)score / goal : 0;
        base.Invalidate();
        if (Type == TYPE_START && IsUnsold)
            Message.Key = "dialog_match3_game_unsold_message";
        if (Type == TYPE_FAILED)
            Message.SetText(LanguageManager.GetString("dialog_match3_game_3_message", goal - score));
    }

    protected override void ShowReward(UIReward view) => view.SetReward(ProductIcon, Reward, true);
}
