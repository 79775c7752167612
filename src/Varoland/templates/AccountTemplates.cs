/*
 * Builds the account tab by handing its component and an "Offline" notice to SocialTemplates.Page.
 */
using static Varoland.Kit;

namespace Varoland;

static class AccountTemplates
{
    [Template("Prefabs/UI/UISocialMenuTabAccount")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabAccount(), Nothing("Offline", IconOf("Textures/Social/account"), "social_hint_account"));
}
