/*
 * Announces a reward, a wrapped present or a trophy, and books the reward when the dialog is
 * hidden. The Init overloads all pass through the one with a text and rewards; the others then
 * replace the cells or the stage it has set up, so that call must come first. The field reward
 * holds what is still to be booked, and OnVisibilityChanged hands it over, whichever way the
 * dialog was closed.
 */
namespace Varoland;

/// <summary>Shows what was won; when it goes, the wallet has it: once, however it ends.</summary>
public sealed partial class UIDialogReward : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const float AUTO_DISMISS_SECONDS = 8;
    public const float EFFECT_SPEED = 20;
    public const float ANIM_STARS_DURAION = 0.66f;
    public const float ANIM_STARS_DELAY = 0.33f;

    readonly UIReward[] cells = new UIReward[3];
    /// <summary>
    /// One star for each level, level 0 included.
    /// </summary>
    readonly Image[] stars = new Image[AchievableEntity.LEVEL_MAXIMUM + 1];
    Button beside = null!;
    Button collect = null!;
    Quantity[] reward = [];
    /// <summary>
    /// Chooses how the wallet gets the reward on hiding: unwrapped if it was taken in beforehand,
    /// or else as a new transaction.
    /// </summary>
    bool isBooked;
    Text message = null!;
    Text hint = null!;
    Image trophy = null!;
    SceneObject decorCard = null!;
    Image decor = null!;
    SceneObject trophyGroup = null!;
    SceneObject rewardGroup = null!;

    /// <summary>
    /// The present dialog names this same number among those its queued box cancels.
    /// </summary>
    protected internal override int Slot => DialogManager.DIALOG_TYPE_REWARD;

    /// <summary>
    /// Empty again once the dialog has been hidden.
    /// </summary>
    public IReadOnlyList<Quantity> Reward => reward;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_POSITIVE));
        Wire(collect, () => OnButtonClick(BUTTON_POSITIVE));
    }

    /// <param name="isBooked">The wallet has it already, wrapped.</param>
    public void Init(string text, Quantity[] rewards, DialogManager.OnDialogClickListener listener, bool cancelable, bool isBooked = false)
    {
        Init(listener, cancelable, usePassiveMode: true);
        this.isBooked = isBooked;
        (trophyGroup.Active, rewardGroup.Active) = (false, true);
        message.Value = text;
        SetReward(rewards);
        TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
    }

    /// <summary>A present that is opened afterwards.</summary>
    public void Init(string text, PresentTag size, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(text, [], listener, cancelable);
        ShowPresent(size);
    }

    /// <summary>Rewards that stay a surprise until they are in the wallet.</summary>
    public void Init(Quantity[] rewards, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(LanguageManager.GetString("ui_glimmark_reward_message"), rewards, listener, cancelable);
        ShowPresent(PresentTag.SMALL);
    }

    /// <summary>
    /// Changes only the cells, not the field reward, so the real quantities are still booked on
    /// hiding. It must follow SetReward, which would otherwise set the cells again.
    /// </summary>
    void ShowPresent(PresentTag size)
    {
        for (int i = 0; i < cells.Length; i++)
            cells[i].Object.Active = i == 0;
        cells[0].SetReward("Textures/UI/ui_icon_present_" + (int)size, 1, false);
    }

    /// <summary>A trophy with its stars, or a quest with its reward.</summary>
    public void Init(AchievableEntity achievable, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        // Only a quest brings a quantity; a trophy passes an empty list, so nothing is added for
        // it.
        Init(achievable.GetPraise(), achievable is QuestEntity quest ? [quest.Quantity] : [], listener, cancelable);
        if (achievable is not QuestEntity)
            SetTrophy(achievable);
    }

    /// <summary>
    /// Runs after the common Init and turns round its choice of group.
    /// </summary>
    void SetTrophy(AchievableEntity won)
    {
        (trophyGroup.Active, rewardGroup.Active) = (true, false);
        hint.Value = won.GetMessage();
        trophy.Picture = won.GetIcon(true);
        foreach (var (i, star) in stars.Index())
        {
            // Levels count from 0: level 0 lights one star, level 1 two. The earned ones start
            // after 0.33, 0.66 and 0.99 seconds, and each grows for 0.66.
            bool isEarned = i <= won.Level;
            star.SetEarned(isEarned);
            if (isEarned)
                star.Object.ScaleTo(Vector3.Zero, Vector3.One, ANIM_STARS_DURAION, delay: (i + 1) * ANIM_STARS_DELAY);
        }
        // Without a decor picture the whole card goes, not just the image on it.
        decor.Picture = won.GetDecor();
        decorCard.Active = decor.Picture != null;
    }

    /// <summary>
    /// Keeps the whole array but shows only as many as there are cells: of five rewards three are
    /// seen and five are booked.
    /// </summary>
    void SetReward(Quantity[] rewards)
    {
        reward = rewards;
        for (int i = 0; i < cells.Length; i++)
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
            Delay(AUTO_DISMISS_SECONDS, () => CloseAlone(BUTTON_POSITIVE));
            return;
        }
        // Stops the countdown, so that it can't close the dialog after it has gone.
        CancelDelay();
        // The field is emptied before the booking, so hiding a second time books an empty list
        // instead of the same reward again.
        var won = reward;
        reward = [];
        if (isBooked)
            CashManager.GetInstance().Unwrap(won);
        else
            CashManager.DoTransaction(won, false);
    }

    /// <summary>A lesson goes on after its reward, also when something else pushes that aside.</summary>
    public override void OnCancel() => OnButtonClick(BUTTON_POSITIVE);

    public override bool OnConfirm()
    {
        OnButtonClick(BUTTON_POSITIVE);
        return true;
    }

    /// <summary>
    /// Presses, cancelling and confirming all come through here, so each of them plays the sound.
    /// </summary>
    public override void OnButtonClick(int id)
    {
        TheSounds.Play(SoundTag.FX_UI_COLLECT);
        base.OnButtonClick(id);
    }
}
