/*
 * A distinct type of UIMenuTab, with no members added.
 */
namespace Varoland;

public sealed class UISocialMenuTabLeaderboard : UIMenuTab;
