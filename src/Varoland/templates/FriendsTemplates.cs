/*
 * Builds the friends and leaderboard tabs through the shared SocialTemplates.Page. Each brings its
 * own component and an "Empty" notice with an icon and a text key.
 */
using static Varoland.Kit;

namespace Varoland;

static class FriendsTemplates
{
    [Template("Prefabs/UI/UISocialMenuTabFriends")]
    static SceneObject Friends() => SocialTemplates.Page(new UISocialMenuTabFriends(), Nothing("Empty", IconOf("friends"), "social_friends_hint_empty"));

    [Template("Prefabs/UI/UISocialMenuTabLeaderboard")]
    static SceneObject Leaderboard() => SocialTemplates.Page(new UISocialMenuTabLeaderboard(), Nothing("Empty", IconOf("trophy"), "social_hint_account"));
}
