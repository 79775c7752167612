/*
 * Adds nothing to UIMenuTab but a type of its own.
 */
namespace Varoland;

public sealed class UISocialMenuTabAccount : UIMenuTab;
