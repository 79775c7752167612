namespace Varoland;

/// <summary>A minute at the ovens, and the packages that came out of it.</summary>
public sealed partial class UIDialogBakingGame : UIDialogMiniGame
{
    /// <summary>The lesson's arrow comes from the left: above the button it would cover the clock.</summary>
    static readonly Vector2 HintOffset = new(-96, 2);
    const float HINT_ANGLE = 90;

    public int ProductIndex { get; private set; }

    protected override string Game => "baking";
    protected override string HeaderIcon => "Textures/UI/ui_icon_dialog_baking";
    protected override Picture? Preview => SpriteLoader.GetInstance().TryGetProductUISprite(ProductGroup.BACKERY, ProductIndex);
    protected override bool HasClose => Type == TYPE_START;

    public void Init(
        int type,
        int productIndex,
        int reward,
        DialogManager.OnDialogClickListener? listener,
        bool cancelable = true,
        int duration = 0
    )
    {
        ProductIndex = productIndex;
        Init(type, reward, listener, cancelable, duration);
        if (type == TYPE_START && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_BAKING_STATION))
            SetHintArrow(HintTag.BAKING_STATION_MENU, PlayButton, HintOffset, HINT_ANGLE);
    }

    protected override void ShowReward(UIReward view)
    {
        view.SetReward(new Quantity(ProductGroupExtensions.GetPackageCurrency(ProductGroup.BACKERY, ProductIndex), Reward), true);
        view.CountUp(Reward);
    }
}
