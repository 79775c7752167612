namespace Varoland;

// Other players: a menu of their own behind the player's picture.
public sealed partial class UIMarketAdapter
{
    UISocialMenu? socialMenu;

    public UISocialMenu? SocialMenu => socialMenu.Alive();

    /// <summary>With a tab of 0 or more it opens there.</summary>
    public void SetSocialMenuVisibility(bool visible, int index, int sub)
    {
        if ((SocialMenu?.IsActive ?? false) == visible) return;
        GameManager.GetInstance().PassiveMode = visible;
        if (visible)
        {
            socialMenu = Show<UISocialMenu>(CanvasTag.SCREEN);
            socialMenu!.RemoveAllListeners();
            socialMenu.OnClickEvent += OnSocialMenuClick;
            socialMenu.OpenAt(index, sub);
        }
        else socialMenu!.IsActive = false;
        SetMainActive(socialMenu, !visible);
        OnMenuVisibilityChanged(visible);
    }

    void OnSocialMenuClick(int id)
    {
        if (id != UIComponent.BUTTON_CANCEL) return;
        SoundManager.GetInstance().Play(SoundTag.FX_UI_CLOSE);
        SetSocialMenuVisibility(false, -1, 0);
    }

    /// <summary>Post that nobody has read yet comes first.</summary>
    void OnUserAvatarClick() =>
        SetSocialMenuVisibility(true, InboxManager.GetInstance().HasNew ? UISocialMenu.TAB_INBOX : -1, 0);
}
