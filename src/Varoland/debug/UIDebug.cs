namespace Varoland;

/// <summary>The developers' panel.</summary>
public sealed class UIDebug : Component
{
    /// <summary>Opens it; not to be seen in pictures.</summary>
    public Button? m_FoldOutButton;
}
