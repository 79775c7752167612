using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Says that a page needs an account, and leads to where there is one.</summary>
static class UISignInFirst
{
    public static SceneObject Looks()
    {
        var signIn = WordButton("SignIn", "social_button_account", 256, 60, Green).At(0, -178);
        signIn.Get<Button>()!.OnTap(static () => TheGame.Market?.UI_ADAPTER.SocialMenu?.SetCurrentTab(UISocialMenu.TAB_ACCOUNT, 0));
        return Filling("Account").Add(Nothing("Hint", IconOf("Textures/Social/account"), "social_hint_account"), signIn);
    }
}
