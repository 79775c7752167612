namespace Varoland;

/// <summary>A page of a tab menu: what its toggle says and shows, its class, and under which name visits are counted, if they are.</summary>
public sealed record MenuPage(string TitleKey, string Icon, Func<string, UIMenuTab> Create, ScreenName? Screen)
{
    public static MenuPage Of<T>(string titleKey, string icon, ScreenName? screen = null)
        where T : UIMenuTab, new() => new(titleKey, icon, static name => TheUI!.Create<T>(CanvasTag.SCREEN, name, true)!, screen);
}
