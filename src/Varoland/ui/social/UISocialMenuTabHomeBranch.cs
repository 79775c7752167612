namespace Varoland;

/// <summary>The store where the player likes to shop.</summary>
public sealed class UISocialMenuTabHomeBranch : UIMenuTab;
