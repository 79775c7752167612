/*
 * Builds the inbox tab through SocialTemplates.Page, with an "Empty" notice beside its component.
 */
using static Varoland.Kit;

namespace Varoland;

static class InboxTemplates
{
    [Template("Prefabs/UI/UISocialMenuTabInbox")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabInbox(), Nothing("Empty", IconOf("mail"), "social_inbox_hint_empty"));
}
