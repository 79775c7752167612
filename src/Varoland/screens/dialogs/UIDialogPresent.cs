namespace Varoland;

/// <summary>A wrapped box: the first press opens it, the next one takes what was in it. The wallet has it from the beginning, but shows it last.</summary>
public sealed partial class UIDialogPresent : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const float ANIM_POP_UP_DURATION = 0.5f;
    public const float ANIM_OPEN_DURATION = 0.8f;
    public const float EFFECT_SPEED = 10;

    /// <summary>The part of the opening after which the box stands open.</summary>
    const float UNCOVERED = 0.2f;
    const float LID_WAY = 150;
    const float LID_TURN = -24;
    const float REWARD_SECONDS = 0.4f;
    const float REWARD_DELAY = 0.12f;

    readonly UIReward[] cells = new UIReward[3];
    Button beside = null!;
    Button collect = null!;
    SceneObject box = null!;
    Image lid = null!;
    SceneObject shine = null!;
    Text reason = null!;
    Vector2 lidPlace;
    bool isOpening;

    public bool IsOpen { get; private set; }
    public IReadOnlyList<Quantity> Reward { get; private set; } = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_POSITIVE));
        Wire(collect, () => OnButtonClick(BUTTON_POSITIVE));
        lidPlace = lid.Object.Rect!.AnchoredPosition;
    }

    public void Init(Quantity[] rewards, DialogManager.OnDialogClickListener listener, bool cancelable, bool uiSensitive)
    {
        Init(listener);
        Fill(rewards, "", cancelable, uiSensitive);
    }

    /// <param name="whatFor">Said below the greeting, unless the player has just asked for it.</param>
    void Fill(Quantity[] rewards, string whatFor, bool cancelable = false, bool uiSensitive = false)
    {
        (UsePassiveMode, IsCancelable, IsUISensitive) = (true, cancelable, uiSensitive);
        Reward = rewards;
        reason.Value = whatFor;
        foreach (var cell in cells)
            cell.Object.Active = false;
        shine.Active = collect.Object.Active = false;
        TheSounds.Play(SoundTag.FX_UI_PRESENT_NEW);
        box.ScaleTo(Vector3.Zero, Vector3.One, ANIM_POP_UP_DURATION);
    }

    /// <summary>A present that is owed until its box is seen.</summary>
    /// <param name="given">Called in the moment in which the wallet has it.</param>
    public static void ShowOwed(
        QuestEntity owed,
        DialogManager.OnDialogClickListener listener,
        Component about,
        Action given,
        Patience patience
    ) =>
        TheDialogs.Queue<UIDialogPresent>(
            d =>
            {
                var rewards = GetReward(owed.PresentSize);
                CashManager.GetInstance().TakeWrapped(rewards);
                d.Fill(rewards, owed.GetPraise());
                given();
            },
            listener,
            about,
            patience,
            cancels: [DialogManager.DIALOG_TYPE_REWARD]
        );

    /// <summary>Draws what is in a present of this size.</summary>
    public static Quantity[] GetReward(PresentTag type)
    {
        int level = TheGame.Market?.Level ?? TheGame.MARKET_LEVEL_MAXIMUM;
        // Those that later markets don't list are as before.
        var present = TheLists.Presents.FindLast(p =>
            p.Tag == type && IDFactory.GetAttributeAsInt(p.ID, IDFactory.ATTRIBUTE_MARKET_LEVEL) <= level
        );
        return [.. present?.Draw(level) ?? []];
    }

    public override void OnButtonClick(int id)
    {
        if (isOpening)
            return;
        TheSounds.Play(IsOpen ? SoundTag.FX_UI_COLLECT : SoundTag.FX_UI_PRESENT_OPEN);
        if (IsOpen)
            base.OnButtonClick(id);
        else
            Open();
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (!visible)
            CashManager.GetInstance().Unwrap(Reward);
    }

    /// <summary>What waits for the player to have it goes on, also when something else pushes it aside.</summary>
    public override void OnCancel() => base.OnButtonClick(BUTTON_POSITIVE);

    /// <summary>Nobody throws a box away unopened.</summary>
    public override bool OnConfirm()
    {
        OnButtonClick(BUTTON_POSITIVE);
        return true;
    }

    void Open()
    {
        isOpening = true;
        EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, Vector3.Zero, box.Parent, 0)?.Play();
        lid.Object.Tween(
            ANIM_OPEN_DURATION,
            t =>
            {
                lid.Object.Rect!.AnchoredPosition = lidPlace + new Vector2(0, LID_WAY * t);
                lid.Object.LocalAngles = new(0, 0, LID_TURN * t);
                lid.Color = Color.White.WithAlpha(Math.Clamp(2 - 2 * t, 0, 1));
                if (t > UNCOVERED)
                    shine.Active = true;
                if (t >= 1)
                    ShowReward();
            },
            "easeOutCubic"
        );
    }

    void ShowReward()
    {
        (IsOpen, isOpening) = (true, false);
        collect.Object.Active = true;
        // Transparent by now, but it would still be drawn in each frame.
        lid.Object.Active = false;
        for (int i = 0; i < Math.Min(cells.Length, Reward.Count); i++)
        {
            cells[i].Object.Active = true;
            cells[i].SetReward(Reward[i], false);
            cells[i].Object.ScaleTo(Vector3.Zero, Vector3.One, REWARD_SECONDS, delay: i * REWARD_DELAY);
        }
    }
}
