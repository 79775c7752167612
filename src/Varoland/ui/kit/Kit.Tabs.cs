namespace Varoland;

// Large menus with a page behind each tab.
static partial class Kit
{
    public const float MENU_WIDTH = 996;
    public const float MENU_HEIGHT = 640;
}
