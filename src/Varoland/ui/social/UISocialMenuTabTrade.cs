namespace Varoland;

/// <summary>What players offer each other.</summary>
public sealed class UISocialMenuTabTrade : UIMenuTab;
