/*
 * Fills avatar pictures and a dropdown of friends. Options keep the order of the list, so the
 * dropdown's value is an index into friends.
 */
namespace Varoland;

public static class UIComponentExtensions
{
    const int AVATAR_COUNT = 15;

    /// <summary>Shows the picture of an avatar, 0 to 14.</summary>
    public static void SetupAvatarImage(Image image, int id) =>
        image.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_avatar_{Math.Clamp(id, 0, AVATAR_COUNT - 1) + 1}");

    public static void SetupFriendsDropdown(
        Dropdown dropdown,
        List<PlayerEntity> friends,
        PlayerEntity? preselectedPlayer = null,
        Action<int>? onValueChangedListener = null
    )
    {
        // Without a new listener the present ones stay; with one they are cleared first, so that a
        // second setup doesn't report each change twice.
        if (onValueChangedListener != null)
        {
            dropdown.ClearListeners();
            dropdown.Changed += onValueChangedListener;
        }
        if (dropdown.Object.Parent is { } frame)
            frame.Active = true;
        var loader = SpriteLoader.GetInstance();
        dropdown.SetOptions([
            .. friends.Select(f => new Dropdown.Option(f.Name ?? "", loader.TryGetSprite($"Textures/UI/ui_avatar_{f.AvatarId + 1}"))),
        ]);
        // IndexOf gives -1 for a player who isn't in the list, and then no value is set here.
        if (preselectedPlayer != null && friends.IndexOf(preselectedPlayer) is >= 0 and var index)
            dropdown.Value = index;
    }
}
