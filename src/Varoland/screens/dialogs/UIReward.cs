using System.Globalization;

namespace Varoland;

/// <summary>A picture of something won, with its amount.</summary>
public sealed class UIReward : UIComponent
{
    const string QUESTION = "Textures/UI/ui_icon_dialog_question";
    const float EFFECT_DELAY = 0.1f;
    const float COUNT_SECONDS = 0.8f;

    /// <summary>Where the picture stands when a number needs room below it.</summary>
    public const float ABOVE_AMOUNT = 13;

    /// <summary>So much larger is a picture that has the box for itself.</summary>
    const float ALONE = 1.35f;

    Image icon = null!;
    Text amountText = null!;
    Effect? effect;
    bool showsEffect;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        icon = AllBelow<Image>(inactive: true).First(static i => i.Name == "icon");
        amountText = Below<Text>(inactive: true)!;
    }

    /// <summary>What a quest brings; it sparkles as soon as it is earned.</summary>
    public void SetReward(QuestEntity? quest)
    {
        if (quest is { PresentSize: not PresentTag.NONE and var present })
            SetReward(present, !quest.IsPending);
        else
            SetReward(quest?.Quantity, quest is { IsPending: false });
    }

    public void SetReward(Quantity? quantity, bool showEffect)
    {
        string amount = quantity?.Amount.ToString("N0", CultureInfo.CurrentCulture) ?? "";
        if (quantity?.Currency == Currency.HAPPINESS)
            amount = LanguageManager.GetString("units_percent", quantity.Amount);
        Show(quantity == null ? QUESTION : $"Textures/UI/ui_icon_currency_{(int)quantity.Currency}", amount, showEffect);
    }

    public void SetReward(PresentTag presentSize, bool showEffect) =>
        Show("Textures/UI/ui_icon_present_" + (int)presentSize, "", showEffect);

    public void SetReward(string picture, int amount, bool showEffect) =>
        Show(picture, amount > 0 ? amount.ToString("N0", CultureInfo.CurrentCulture) : "", showEffect);

    /// <summary>Lets the amount grow before the player's eyes.</summary>
    public void CountUp(int amount)
    {
        if (amount < 2)
            return;
        amountText.Object.Tween(
            COUNT_SECONDS,
            t => amountText.Value = ((int)(t * amount)).ToString("N0", CultureInfo.CurrentCulture),
            "easeOutCubic",
            EFFECT_DELAY,
            icon.Object.Swell
        );
    }

    void Show(string picture, string amount, bool showEffect)
    {
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite(picture);
        amountText.Value = amount;
        amountText.Object.Parent!.Active = amount.Length > 0;
        icon.Object.Rect!.AnchoredPosition = new(0, amount.Length > 0 ? ABOVE_AMOUNT : 0);
        icon.Object.LocalScale = new(amount.Length > 0 ? 1 : ALONE);
        showsEffect = showEffect;
        Delay(EFFECT_DELAY, ValidateEffect);
    }

    void ValidateEffect()
    {
        if (showsEffect)
            effect = effect.Alive() ?? EffectManager.GetInstance().CreateEffect(EffectTag.REWARD, Vector3.Zero, icon.Object, 0);
        if (showsEffect)
            effect!.Play();
        else
            effect.Alive()?.Stop(false);
    }
}

/// <summary>Shows what was won and, when it goes, puts it into the wallet: once, however it ends.</summary>
public sealed class UIDialogReward : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const float AUTO_DISMISS_SECONDS = 8;
    public const float EFFECT_SPEED = 20;
    public const float ANIM_STARS_DURAION = 0.66f;
    public const float ANIM_STARS_DELAY = 0.33f;
    const float UNEARNED_ALPHA = 0.35f;

    List<UIReward> cells = [];
    Quantity[] reward = [];
    PresentTag present;
    Text message = null!;
    SceneObject trophyGroup = null!;
    SceneObject rewardGroup = null!;

    protected internal override int Slot => DialogManager.DIALOG_TYPE_REWARD;

    public IReadOnlyList<Quantity> Reward => reward;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        foreach (var button in AllBelow<Button>(inactive: true))
            Wire(button, () => OnButtonClick(BUTTON_POSITIVE));
        cells = AllBelow<UIReward>(inactive: true);
        message = Object.Find("Message")!.Get<Text>()!;
        (trophyGroup, rewardGroup) = (Object.Find("trophy")!, Object.Find("reward")!);
    }

    public void Init(string text, Quantity[] rewards, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(listener, cancelable);
        (trophyGroup.Active, rewardGroup.Active) = (false, true);
        message.Value = text;
        SetReward(rewards);
        SoundManager.GetInstance().Play(SoundTag.FX_UI_QUEST_DONE);
    }

    /// <summary>A present that is opened afterwards.</summary>
    public void Init(string text, PresentTag size, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(text, [], listener, cancelable);
        ShowPresent(present = size);
    }

    /// <summary>Rewards that stay a surprise until they are in the wallet.</summary>
    public void Init(Quantity[] rewards, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(LanguageManager.GetString("ui_glimmark_reward_message"), rewards, listener, cancelable);
        ShowPresent(PresentTag.SMALL);
    }

    void ShowPresent(PresentTag size)
    {
        for (int i = 0; i < cells.Count; i++)
            cells[i].Object.Active = i == 0;
        cells[0].SetReward("Textures/UI/ui_icon_present_" + (int)size, 1, false);
    }

    /// <summary>A trophy with its stars, or a quest with its reward.</summary>
    public void Init(AchievableEntity achievable, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        string kind =
            achievable is not QuestEntity ? "trophy"
            : achievable == AchievableManager.GetInstance().DailyQuest ? "quest_daily"
            : "quest";
        string text = LanguageManager.GetString($"dialog_achievable_{kind}_message", achievable.GetTitle());
        Init(text, achievable is QuestEntity quest ? [quest.Quantity] : [], listener, cancelable);
        if (achievable is QuestEntity)
            return;
        SetTrophy(achievable);
        // The last star brings a present, too.
        if (achievable.IsMaxLevel)
            present = PresentTag.LARGE;
    }

    void SetTrophy(AchievableEntity trophy)
    {
        (trophyGroup.Active, rewardGroup.Active) = (true, false);
        Object.Find("Hint")!.Get<Text>()!.Value = trophy.GetMessage();
        trophyGroup.Find("icon")!.Get<Image>()!.Picture = trophy.GetIcon(true);
        foreach (var (i, star) in trophyGroup.Find("Stars")!.Children.Index())
        {
            bool isEarned = i <= trophy.Level;
            var image = star.Get<Image>()!;
            (image.Grey, image.Color) = isEarned ? (0, Color.White) : (1, Color.White.WithAlpha(UNEARNED_ALPHA));
            if (isEarned)
                star.ScaleTo(Vector3.Zero, Vector3.One, ANIM_STARS_DURAION, delay: (i + 1) * ANIM_STARS_DELAY);
        }
        var decor = trophy.Level == 0 ? EntityLoader.GetInstance().TryGetDecor(trophy.Tag) : null;
        trophyGroup.Find("Decor", inactive: true)!.Active = decor != null;
        if (decor != null)
            trophyGroup.Find("decor")!.Get<Image>()!.Picture = SpriteLoader
                .GetInstance()
                .TryGetSprite("Textures/UI/ui_icon_" + decor.ID!.ToLowerInvariant());
    }

    void SetReward(Quantity[] rewards)
    {
        reward = rewards;
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].Object.Active = i < rewards.Length;
            if (i < rewards.Length)
                cells[i].SetReward(rewards[i], false);
        }
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
        {
            Delay(AUTO_DISMISS_SECONDS, () => OnButtonClick(BUTTON_POSITIVE));
            return;
        }
        CancelDelay();
        var (won, next) = (reward, present);
        (reward, present) = ([], PresentTag.NONE);
        foreach (var quantity in won)
            CashManager.DoTransaction(quantity, false);
        if (next != PresentTag.NONE)
            DialogManager.GetInstance().ShowPresentDialog(next);
    }

    /// <summary>A lesson goes on after its reward, also when something else pushes that aside.</summary>
    public override void OnCancel() => OnButtonClick(BUTTON_POSITIVE);

    public override void OnButtonClick(int id)
    {
        SoundManager.GetInstance().Play(SoundTag.FX_UI_COLLECT);
        base.OnButtonClick(id);
    }
}

/// <summary>A picture that pops up for a moment; then something happens.</summary>
public sealed class UIDialogSuccess : UIDialog
{
    Action? action;

    public void Init(
        DialogManager.OnDialogClickListener listener,
        string spriteResId,
        EffectTag? effectTag,
        Action? action,
        float duration,
        bool playSound
    )
    {
        Init(listener, cancelable: false);
        this.action = action;
        var icon = AllBelow<Image>(inactive: true).First(static i => i.Name == "icon");
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite(spriteResId);
        if (playSound)
            SoundManager.GetInstance().Play(SoundTag.FX_UI_QUEST_DONE);
        if (effectTag is { } tag)
            EffectManager.GetInstance().CreateEffect(tag, Vector3.Zero, icon.Object, 0).Play();
        Delay(duration, () => OnButtonClick(BUTTON_CANCEL));
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
            return;
        // Also when another dialog takes its place, what it announced takes place.
        var announced = action;
        action = null;
        announced?.Invoke();
    }
}
