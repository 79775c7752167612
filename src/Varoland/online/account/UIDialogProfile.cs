namespace Varoland;

/// <summary>Asks who runs the market: its name, the player's, and one of fifteen faces.</summary>
public sealed class UIDialogProfile : UIDialog
{
    public const int AVATAR_COUNT = 15;
    public const int BUTTON_OK = 1;

    InputField m_EditMarket = null!;
    InputField m_EditPlayer = null!;
    SceneObject m_ButtonLeft = null!;
    SceneObject m_ButtonRight = null!;
    Image m_ImageAvatar = null!;
    int m_CurrentAvatarIndex;

    static PlayerManager Player => PlayerManager.GetInstance();

    public string MarketName
    {
        get => m_EditMarket.Text;
        set => m_EditMarket.Text = value;
    }
    public string PlayerName
    {
        get => m_EditPlayer.Text;
        set => m_EditPlayer.Text = value;
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var fields = AllBelow<InputField>(inactive: true);
        (m_EditMarket, m_EditPlayer) = (fields[0], fields[1]);
        (m_ButtonLeft, m_ButtonRight) = (Object.Find("ButtonLeft")!, Object.Find("ButtonRight")!);
        m_ImageAvatar = Object.Find("Avatar")!.Get<Image>()!;
        m_ButtonLeft.Get<Button>()!.OnTap(() => Turn(-1));
        m_ButtonRight.Get<Button>()!.OnTap(() => Turn(1));
        Wire("OkButton", () => OnButtonClick(BUTTON_OK));
    }

    public void Init(DialogManager.OnDialogClickListener? listener, bool cancelable)
    {
        Init(listener, cancelable, usePassiveMode: false, destroyOnDismiss: false);
        m_EditMarket.Placeholder!.Value = LanguageManager.GetString("dialog_market_name_hint");
        MarketName = GameManager.GetInstance().Market?.Name ?? "";
        m_EditPlayer.Placeholder!.Value = PlayerName = Player.GetPlayerName();
        if (!Player.HasPlayerAvatar())
            Player.SetPlayerAvatarId(0);
        SetCurrentAvatarIndex(Player.GetPlayerAvatarId());
    }

    void Turn(int by)
    {
        SetCurrentAvatarIndex(m_CurrentAvatarIndex + by);
        m_ImageAvatar.Object.Swell();
    }

    void SetCurrentAvatarIndex(int index)
    {
        m_CurrentAvatarIndex = Math.Clamp(index, 0, AVATAR_COUNT - 1);
        m_ButtonLeft.Active = m_CurrentAvatarIndex > 0;
        m_ButtonRight.Active = m_CurrentAvatarIndex < AVATAR_COUNT - 1;
        UIComponentExtensions.SetupAvatarImage(m_ImageAvatar, m_CurrentAvatarIndex);
    }

    public override void OnButtonClick(int id)
    {
        if (id == BUTTON_OK)
        {
            if (GameManager.GetInstance().Market is { } market)
                market.Name = MarketName;
            if (PlayerName != "")
                Player.SetPlayerName(PlayerName);
            Player.SetPlayerAvatarId(m_CurrentAvatarIndex);
            Player.CreatePlayer();
        }
        base.OnButtonClick(id);
    }
}
