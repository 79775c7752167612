using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Who the player is: their account, their name and their face.</summary>
static class AccountTemplates
{
    const float Width = 900;
    const float Height = 560;

    [Template("Prefabs/UI/UISocialMenuTabAccount")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabAccount(), Account());

    [Template("Prefabs/UI/UIDialogAccount")]
    static SceneObject AccountDialog()
    {
        var panel = Panel("Panel", 1020, 720, Coral, 70, Account());
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_account_title_offline", 42, Coral)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return DialogTemplates.Dialog(new UIDialogAccount(), panel);
    }

    static SceneObject Account()
    {
        var buttons = Rect("Buttons", 0, 0, new Row { Spacing = 24 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Bottom(96 * Px)
            .Add(
                Choice("SignIn", "dialog_account_button_sign_in", Green),
                Choice("Skip", "dialog_account_button_skip", Sky),
                Choice("Statistics", "dialog_account_button_statistics", Sky),
                Choice("SignOut", "dialog_account_button_sign_out", Coral)
            );
        return Rect("Account", Width * Px, Height * Px)
            .Add(
                Loading("Waiting"),
                Logo(),
                Profile(),
                Rect("Hint", 0, 0, Words("", 28, Ink, "Bold")).Bottom(112 * Px, 40 * Px, 116 * Px),
                buttons
            )
            .With(new UIAccount());
    }

    static SceneObject Choice(string name, string key, Color color) =>
        WordButton(name, key, 360, 84, color).With(new LayoutElement { Width = 360 * Px, Height = 84 * Px });

    static SceneObject Logo() =>
        Rect("Logo", 0, 0)
            .Top(300 * Px, 0, 10 * Px)
            .Add(Icon("Pass", IconOf("Textures/Social/account"), 250).At(110 * Px, 0), PembyTemplates.Pemby(300).At(-130 * Px, 0));

    static SceneObject Profile()
    {
        Text name = Label("", 52, Ink, "Black"),
            status = Label("", 28, InkSoft),
            id = Label("", 20, InkSoft, "Bold");
        name.Align = status.Align = id.Align = TextAlign.Left | TextAlign.Middle;
        name.Wrap = false;
        var indicator = new GrayScaleImage
        {
            Picture = IconOf("Textures/Social/online"),
            KeepAspect = true,
            IsPointerTarget = false,
        };
        return Rect("Profile", 0, 0)
            .Top(290 * Px, 0, 10 * Px)
            .Add(
                PlayerTemplates.Face(230).Pin(0, 0.5f, 60 * Px),
                Rect("Name", 520 * Px, 74 * Px, name).Pin(0, 0.5f, 340 * Px, 52 * Px),
                Rect("Indicator", 48 * Px, 48 * Px, indicator).Pin(0, 0.5f, 340 * Px, -10 * Px),
                Rect("Status", 460 * Px, 44 * Px, status).Pin(0, 0.5f, 400 * Px, -10 * Px),
                Rect("Id", 520 * Px, 32 * Px, id).Pin(0, 0.5f, 340 * Px, -64 * Px)
            );
    }

    [Template("Prefabs/UI/UIDialogProfile")]
    static SceneObject ProfileDialog()
    {
        const float FieldWidth = 620;
        var panel = Panel("Panel", 860, 800, Teal, 70);
        panel
            .Find("Sheet")!
            .Add(
                PlayerTemplates.Face(230, hasFlag: false).Pin(0.5f, 1, 0, -26 * Px),
                SignButton("ButtonLeft", "left", 78, Sky).Pin(0.5f, 1, -200 * Px, -102 * Px),
                SignButton("ButtonRight", "right", 78, Sky).Pin(0.5f, 1, 200 * Px, -102 * Px),
                Head("dialog_profile_market").Pin(0.5f, 1, 0, -274 * Px),
                Field("Market", "", FieldWidth, limit: 24).Pin(0.5f, 1, 0, -314 * Px),
                Head("dialog_profile_player").Pin(0.5f, 1, 0, -402 * Px),
                Field("Player", "", FieldWidth, limit: 16).Pin(0.5f, 1, 0, -442 * Px),
                DialogTemplates.Wide("Ok", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 28 * Px)
            );
        panel.Add(Rect("Title", 0, 0, Edged("dialog_profile_title", 42, Teal)).Top(62 * Px, 30 * Px, 14 * Px));
        return DialogTemplates.Dialog(new UIDialogProfile(), panel);

        static SceneObject Head(string key) => Rect("Head", FieldWidth * Px, 36 * Px, Words(key, 26, InkSoft));
    }
}
