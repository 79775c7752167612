/*
 * Builds the inherited search dialog with its own title and invitation.
 */
namespace Varoland;

partial class UIDialogAddFriends
{
    [Template("Prefabs/UI/UIDialogAddFriends")]
    static SceneObject Looks() => new UIDialogAddFriends().Looks("dialog_add_friends_title", "help_social_5");
}
