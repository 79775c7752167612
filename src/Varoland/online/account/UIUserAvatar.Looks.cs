using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIUserAvatar
{
    public static SceneObject Me(string name)
    {
        var avatar = new UIUserAvatar { nameText = Title("", 15.5f, Ink) };
        (avatar.nameText.Outline, avatar.nameText.Wrap, avatar.nameText.MinSize) = (0.1f, false, 12);
        var tile = Tile(name, "friends", 65, Grape).With(avatar);
        tile.Find("Icon")!.Out(out avatar.picture).Name = "Avatar";
        return tile.Add(
            Rect("Name", 138, 21, avatar.nameText).Pin(0.5f, 0, 0, -8.5f),
            Badge("Badge", Rose, 26).Pin(1, 1, 8.5f, 7).Out(out avatar.badge).Out(out avatar.unread)
        );
    }
}
