namespace Varoland;

/// <summary>
/// What a small game says before and after: what is at stake, what was won, or that it was lost. A game names its texts and pictures.
/// </summary>
public abstract partial class UIDialogMiniGame : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const int BUTTON_START = 2;
    public const int TYPE_START = 1;
    public const int TYPE_REWARD = 2;
    public const int TYPE_FAILED = 3;

    /// <summary>The panel's height for each type, from the first on.</summary>
    public static readonly int[] DIALOG_HEIGHTS = [500, 400, 360];

    Button beside = null!;
    Button play = null!;
    Button close = null!;
    Image headerIcon = null!;
    Image previewIcon = null!;
    UIReward reward = null!;
    UITimer? countdown;
    SceneObject panel = null!;
    SceneObject box = null!;
    SceneObject scene = null!;
    SceneObject rays = null!;
    Image sceneGround = null!;
    MascotGraphic mascot = null!;
    Column body = null!;

    protected LocalizedText Header { get; private set; } = null!;
    protected LocalizedText Message { get; private set; } = null!;
    public int Type { get; protected set; }
    public int Reward { get; private set; }

    // ---- what a game says ----

    /// <summary>The middle of its texts' keys: "match3" for dialog_match3_game_1_title.</summary>
    protected abstract string Game { get; }

    protected abstract string HeaderIcon { get; }

    /// <summary>Who says it.</summary>
    protected virtual MascotGraphic CreateSpeaker() => new Pemby();

    /// <summary>What can be won, shown before the game.</summary>
    protected virtual Picture? Preview => null;

    protected virtual int[] Heights => DIALOG_HEIGHTS;

    /// <summary>The type whose texts it shows.</summary>
    protected virtual int TextType => Type;

    protected virtual bool HasClose => true;

    /// <summary>What a press on its cross is reported as.</summary>
    protected virtual int CloseId => BUTTON_CANCEL;

    protected SceneObject Body => body.Object;
    protected RectTransform PlayButton => play.Object.Rect!;

    protected abstract void ShowReward(UIReward view);

    // ---- showing it ----

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(play, () => OnButtonClick(BUTTON_POSITIVE));
        Wire(close, () => OnButtonClick(CloseId));
    }

    public virtual void Init(int type, int reward, DialogManager.OnDialogClickListener? listener, bool cancelable = true, int duration = 0)
    {
        Init(listener, cancelable, usePassiveMode: true);
        (Type, Reward) = (type, reward);
        countdown?.Time = duration;
        Invalidate();
    }

    /// <summary>What was won is the player's, also when something else pushes the news aside.</summary>
    public override void OnCancel()
    {
        if (Type != TYPE_START)
            OnButtonClick(BUTTON_CANCEL);
    }

    protected virtual void Invalidate()
    {
        panel.Rect!.SizeDelta = panel.Rect.SizeDelta with { Y = Heights[Type - 1] };
        Header.Key = $"dialog_{Game}_game_{TextType}_title";
        Message.Key = $"dialog_{Game}_game_{TextType}_message";
        headerIcon.Picture = SpriteLoader.GetInstance().TryGetSprite(HeaderIcon);
        previewIcon.Picture = Preview;
        box.Active = Type == TYPE_START && Preview != null;
        close.Object.Active = HasClose;
        Arrange(isOver: Type is TYPE_REWARD or TYPE_FAILED);
        if (Type == TYPE_REWARD)
            ShowReward(reward);
        Layout.Rebuild(panel);
    }
}
