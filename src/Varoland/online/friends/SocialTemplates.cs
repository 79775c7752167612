using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The menu of all that has to do with other players.</summary>
static class SocialTemplates
{
    [Template("Prefabs/UI/UISocialMenu")]
    static SceneObject Menu() =>
        UITabMenu.TabMenu(
            new UISocialMenu(),
            Coral,
            ["mail", "friends", "Textures/Social/trade", "trophy", "pin", "Textures/Social/account"],
            UISocialMenu.TAB_INBOX,
            static () => Badge("Badge", Rose, 24).Pin(1, 1, 5.5f, 7)
        );

    /// <summary>A page with its own parts.</summary>
    public static SceneObject Page(UIMenuTab tab, params ReadOnlySpan<SceneObject> parts) =>
        Filling(tab.GetType().Name, tab).Add(Filling("Content", new CanvasGroup()).Add(parts));

    /// <summary>Stands on pages that need an account.</summary>
    public static SceneObject SignInFirst() =>
        Filling("Account", new UISignInFirst())
            .Add(
                Nothing("Hint", IconOf("Textures/Social/account"), "social_hint_account"),
                WordButton("SignIn", "social_button_account", 256, 60, Green).At(0, -178)
            );
}
