/*
 * Builds the inbox page by giving the shared layout of UILetterPage its empty state, with a button
 * to add friends, and a button to clear.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISocialMenuTabInbox
{
    [Template("Prefabs/UI/UISocialMenuTabInbox")]
    static SceneObject Looks()
    {
        // Made first, because the out arguments fill its fields while its own Looks is being
        // called.
        var tab = new UISocialMenuTabInbox();
        return tab.Looks(
            Filling("Empty")
                .Add(
                    Nothing("Hint", IconOf("mail"), "social_inbox_hint_empty"),
                    UISocialMenu
                        .IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", 284, Green)
                        .At(0, -178)
                        .Out(out tab.addFriends)
                ),
            UISocialMenu.IconButton("Clear", "social_inbox_button_clear", "bin", 256, Coral).Pin(0, 0.5f).Out(out tab.clear)
        );
    }
}
