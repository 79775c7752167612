namespace Varoland;

/// <summary>Pages about how the market works.</summary>
public sealed partial class UIMainMenuTabHelp : UIPagedTab
{
    protected override string SwipeValue => "1";
}
