/*
 * Builds the home branch tab from its component and an "Empty" notice asking for a choice.
 */
using static Varoland.Kit;

namespace Varoland;

static class HomeBranchTemplates
{
    [Template("Prefabs/UI/UISocialMenuTabHomeBranch")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabHomeBranch(), Nothing("Empty", IconOf("pin"), "homebranch_hint_choose"));
}
