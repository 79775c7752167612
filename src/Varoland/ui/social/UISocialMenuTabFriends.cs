/*
 * Behaves just as UIMenuTab does, under a separate type.
 */
namespace Varoland;

public sealed class UISocialMenuTabFriends : UIMenuTab;
