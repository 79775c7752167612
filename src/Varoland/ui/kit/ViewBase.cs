namespace Varoland;

/// <summary>A child view that takes turns with others in one panel.</summary>
public class ViewBase : Component
{
    public ViewsBase? Parent { get; set; }
}
