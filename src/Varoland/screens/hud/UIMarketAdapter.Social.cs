namespace Varoland;

// Other players: a menu of their own behind the player's picture.
public sealed partial class UIMarketAdapter
{
    UISocialMenu? socialMenu;

    public UISocialMenu? SocialMenu => socialMenu.Alive();

    /// <summary>With a tab of 0 or more it opens there.</summary>
    public void SetSocialMenuVisibility(bool visible, int index, int sub)
    {
        if (!SetMenuVisibility(ref socialMenu, visible, OnSocialMenuClick, () => SetSocialMenuVisibility(false, -1, 0)) || !visible)
            return;
        socialMenu!.OpenAt(index, sub);
        Neighbours.Introduce();
    }

    void OnSocialMenuClick(int id)
    {
        if (IsClosing(id))
            SetSocialMenuVisibility(false, -1, 0);
    }

    /// <summary>Post that nobody has read yet comes first.</summary>
    void OnUserAvatarClick() => SetSocialMenuVisibility(true, TheInbox.HasNew ? UISocialMenu.TAB_INBOX : -1, 0);
}
