namespace Varoland;

/// <summary>The social menu's page of the player's own account.</summary>
public sealed partial class UISocialMenuTabAccount : UIMenuTab
{
    UIAccount account = null!;

    static UIMarketAdapter? Menus => TheGame.Market?.UI_ADAPTER;

    public static void Show() => Menus?.SetSocialMenuVisibility(true, UISocialMenu.TAB_ACCOUNT, 0);

    public static void Hide() => Menus?.SetSocialMenuVisibility(false, -1, 0);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        account.IsWide = true;
        account.Left.Listen(this, static () =>
        {
            Hide();
            // Who has an account now still needs a name.
            var player = ThePlayer;
            if (!player.IsPlayerCreated && player.GetPlayerSubId() != PlayerManager.DEFAULT_PLAYER_SUB_ID)
                TheGame.Market?.Observer.ShowProfileDialog(false);
        });
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        account.Show();
    }
}
