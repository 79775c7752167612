using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIAccount
{
    const float WIDTH = 640;
    const float HEIGHT = 398;
    const float NAME_ABOVE = 37;
    const float ABOVE_ADDRESS = 150;

    public static SceneObject Looks()
    {
        var account = new UIAccount { hint = Words("", 20, Ink, "Bold") };
        var buttons = Rect("Buttons", 0, 0, new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle }, new EqualLetters())
            .Bottom(68)
            .Add(
                Choice("SignIn", "dialog_account_button_sign_in", Green).Out(out account.signIn).Out(out account.signInWords),
                Choice("Skip", "dialog_account_button_skip", Sky).Out(out account.skip),
                Choice("Statistics", "dialog_account_button_statistics", Sky).Out(out account.statistics),
                Choice("SignOut", "dialog_account_button_sign_out", Coral).Out(out account.signOut),
                Choice("Change", "dialog_account_button_alone", Sky).Out(out account.change).Out(out account.changeWords),
                account.Address(),
                Choice("CancelSignIn", "general_button_cancel", Coral).Out(out account.cancel)
            );
        return Rect("Account", WIDTH, HEIGHT)
            .Add(
                Loading("Waiting").Out(out account.waiting).Out(out account.waitingFor),
                Logo().Out(out account.logo),
                account.Profile().Out(out account.profile),
                Rect("Hint", 0, 0, account.hint).Bottom(80, 28, 82),
                buttons
            )
            .With(account);
    }

    static SceneObject Choice(string name, string key, Color color) =>
        WordButton(name, key, 256, 60, color).With(new LayoutElement { Width = 256, Height = 60 });

    /// <summary>A press copies it.</summary>
    SceneObject Address()
    {
        var button = TextButton("Address", "", 256, 60, Sky, Sign("copy"))
            .With(new LayoutElement { Width = 256, Height = 60 })
            .Out(out address);
        addressWords = button.Find("Label")!.Get<Text>()!;
        addressSign = button.Find("Icon")!.Get<Image>()!;
        return button;
    }

    static SceneObject Logo() =>
        Rect("Logo", 0, 0)
            .Top(213, 0, 7)
            .Add(Icon("Pass", IconOf("Textures/Social/account"), 178).At(78, 0), Pemby.Standing(213).At(-92, 0));

    SceneObject Profile()
    {
        (label, status, id) = (Label("", 37, Ink, "Black"), Label("", 20, InkSoft), Label("", 16, InkSoft, "Bold"));
        label.Align = status.Align = id.Align = TextAlign.Left | TextAlign.Middle;
        label.Wrap = false;
        indicator = new GrayScaleImage
        {
            Picture = IconOf("Textures/Social/online"),
            KeepAspect = true,
            IsPointerTarget = false,
        };
        // Laid out like a pass: picture on the left, lines beside it.
        var ground = new Shape
        {
            Style = new()
            {
                Radius = 21,
                Fill = Color.Parse("FFEBDD"),
                FillBottom = Color.Parse("FFDCCB"),
            },
            IsPointerTarget = false,
        };
        return Rect("Profile", 0, 0, ground)
            .Top(206, 0, 7)
            .Add(
                UIPlayerItem.Face(164, out avatar, out flag).Pin(0, 0.5f, 43),
                Rect("Name", 370, 53, label).Pin(0, 0.5f, 242, NAME_ABOVE),
                Rect("Indicator", 34, 34, indicator).Pin(0, 0.5f, 242, -7),
                Rect("Status", 327, 40, status).Pin(0, 0.5f, 284, -7),
                Rect("Id", 370, 23, id).Pin(0, 0.5f, 242, -46)
            );
    }
}
