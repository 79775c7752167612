namespace Varoland;

/// <summary>Messages of other players.</summary>
public sealed class UISocialMenuTabInbox : UIMenuTab;
