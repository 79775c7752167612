namespace Varoland;

// Large menus with a page behind each tab.
static partial class Kit
{
    public const float MenuWidth = 996;
    public const float MenuHeight = 640;
}
