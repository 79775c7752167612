namespace Varoland;

/// <summary>Asks who runs the market: its name, the player's, and one of fifteen faces.</summary>
public sealed partial class UIDialogProfile : UIDialog
{
    public const int AVATAR_COUNT = 15;
    public const int BUTTON_OK = 1;

    InputField m_EditMarket = null!;
    InputField m_EditPlayer = null!;
    Button m_ButtonLeft = null!;
    Button m_ButtonRight = null!;
    Button buttonOk = null!;
    Image m_ImageAvatar = null!;
    int m_CurrentAvatarIndex;

    public string MarketName
    {
        get => m_EditMarket.Text;
        set => m_EditMarket.Suggest(value);
    }
    public string PlayerName
    {
        get => m_EditPlayer.Text.Trim();
        set => m_EditPlayer.Suggest(value);
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        m_ButtonLeft.OnTap(() => Turn(-1));
        m_ButtonRight.OnTap(() => Turn(1));
        Wire(buttonOk, () => OnButtonClick(BUTTON_OK));
    }

    public void Init(DialogManager.OnDialogClickListener? listener, bool cancelable)
    {
        Init(listener, cancelable, usePassiveMode: false, destroyOnDismiss: false);
        m_EditMarket.Placeholder!.Value = LanguageManager.GetString("dialog_market_name_hint");
        MarketName = TheGame.Market?.Name ?? "";
        m_EditPlayer.Placeholder!.Value = PlayerName = ThePlayer.GetPlayerName();
        SetCurrentAvatarIndex(ThePlayer.GetPlayerAvatarId());
    }

    void Turn(int by)
    {
        SetCurrentAvatarIndex(m_CurrentAvatarIndex + by);
        m_ImageAvatar.Object.Swell();
    }

    void SetCurrentAvatarIndex(int index)
    {
        m_CurrentAvatarIndex = Math.Clamp(index, 0, AVATAR_COUNT - 1);
        m_ButtonLeft.Object.Active = m_CurrentAvatarIndex > 0;
        m_ButtonRight.Object.Active = m_CurrentAvatarIndex < AVATAR_COUNT - 1;
        UIComponentExtensions.SetupAvatarImage(m_ImageAvatar, m_CurrentAvatarIndex);
    }

    public override void OnButtonClick(int id)
    {
        if (id == BUTTON_OK)
        {
            if (TheGame.Market is { } market)
                market.Name = MarketName;
            if (PlayerName != "")
                ThePlayer.SetPlayerName(PlayerName);
            ThePlayer.SetPlayerAvatarId(m_CurrentAvatarIndex);
            ThePlayer.CreatePlayer();
        }
        base.OnButtonClick(id);
    }
}
