using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Who the player is: their account, their name and their face.</summary>
static class AccountTemplates
{
    const float Width = 640;
    const float Height = 398;

    [Template("Prefabs/UI/UISocialMenuTabAccount")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabAccount(), Account());

    [Template("Prefabs/UI/UIDialogAccount")]
    static SceneObject AccountDialog()
    {
        var panel = Panel("Panel", 725, 512, Coral, 50, Account());
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_account_title_offline", 30, Coral)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        return Dialog(new UIDialogAccount(), panel);
    }

    static SceneObject Account()
    {
        var buttons = Rect("Buttons", 0, 0, new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle })
            .Bottom(68)
            .Add(
                Choice("SignIn", "dialog_account_button_sign_in", Green),
                Choice("Skip", "dialog_account_button_skip", Sky),
                Choice("Statistics", "dialog_account_button_statistics", Sky),
                Choice("SignOut", "dialog_account_button_sign_out", Coral)
            );
        return Rect("Account", Width, Height)
            .Add(Loading("Waiting"), Logo(), Profile(), Rect("Hint", 0, 0, Words("", 20, Ink, "Bold")).Bottom(80, 28, 82), buttons)
            .With(new UIAccount());
    }

    static SceneObject Choice(string name, string key, Color color) =>
        WordButton(name, key, 256, 60, color).With(new LayoutElement { Width = 256, Height = 60 });

    static SceneObject Logo() =>
        Rect("Logo", 0, 0)
            .Top(213, 0, 7)
            .Add(Icon("Pass", IconOf("Textures/Social/account"), 178).At(78, 0), PembyTemplates.Pemby(213).At(-92, 0));

    static SceneObject Profile()
    {
        Text name = Label("", 37, Ink, "Black"),
            status = Label("", 20, InkSoft),
            id = Label("", 14, InkSoft, "Bold");
        name.Align = status.Align = id.Align = TextAlign.Left | TextAlign.Middle;
        name.Wrap = false;
        var indicator = new GrayScaleImage
        {
            Picture = IconOf("Textures/Social/online"),
            KeepAspect = true,
            IsPointerTarget = false,
        };
        return Rect("Profile", 0, 0)
            .Top(206, 0, 7)
            .Add(
                PlayerTemplates.Face(164).Pin(0, 0.5f, 43),
                Rect("Name", 370, 53, name).Pin(0, 0.5f, 242, 37),
                Rect("Indicator", 34, 34, indicator).Pin(0, 0.5f, 242, -7),
                Rect("Status", 327, 31, status).Pin(0, 0.5f, 284, -7),
                Rect("Id", 370, 23, id).Pin(0, 0.5f, 242, -46)
            );
    }

    [Template("Prefabs/UI/UIDialogProfile")]
    static SceneObject ProfileDialog()
    {
        const float FieldWidth = 441;
        var panel = Panel("Panel", 612, 569, Teal, 50);
        panel
            .Find("Sheet")!
            .Add(
                PlayerTemplates.Face(164, hasFlag: false).Pin(0.5f, 1, 0, -18.5f),
                SignButton("ButtonLeft", "left", 55, Sky).Pin(0.5f, 1, -142, -73),
                SignButton("ButtonRight", "right", 55, Sky).Pin(0.5f, 1, 142, -73),
                Head("dialog_profile_market").Pin(0.5f, 1, 0, -195),
                Field("Market", "", FieldWidth, limit: 24).Pin(0.5f, 1, 0, -223),
                Head("dialog_profile_player").Pin(0.5f, 1, 0, -286),
                Field("Player", "", FieldWidth, limit: 16).Pin(0.5f, 1, 0, -314),
                Wide("Ok", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 20)
            );
        panel.Add(Rect("Title", 0, 0, Edged("dialog_profile_title", 30, Teal)).Top(44, 21, 10));
        return Dialog(new UIDialogProfile(), panel);

        static SceneObject Head(string key) => Rect("Head", FieldWidth, 26, Words(key, 18.5f, InkSoft));
    }
}
