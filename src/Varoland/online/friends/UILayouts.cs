namespace Varoland;

/// <summary>Several faces of one place, of which one shows: the children, in order.</summary>
public sealed class UILayouts : Component
{
    public int Shown
    {
        get;
        set
        {
            field = value;
            foreach (var (i, layout) in Object.Children.Index())
                layout.Active = i == value;
        }
    } = -1;
}
