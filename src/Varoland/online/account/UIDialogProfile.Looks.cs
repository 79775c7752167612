using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogProfile
{
    [Template("Prefabs/UI/UIDialogProfile")]
    static SceneObject Looks()
    {
        const float fieldWidth = 441;
        var dialog = new UIDialogProfile();
        var panel = Panel(
                "Panel",
                612,
                569,
                Teal,
                50,
                UIPlayerItem.Face(164, out dialog.m_ImageAvatar).Pin(0.5f, 1, 0, -18.5f),
                SignButton("ButtonLeft", "left", 55, Sky).Pin(0.5f, 1, -142, -73).Out(out dialog.m_ButtonLeft),
                SignButton("ButtonRight", "right", 55, Sky).Pin(0.5f, 1, 142, -73).Out(out dialog.m_ButtonRight),
                Head("dialog_profile_market").Pin(0.5f, 1, 0, -195),
                Field("Market", "", fieldWidth, limit: 24).Pin(0.5f, 1, 0, -223).Out(out dialog.m_EditMarket),
                Head("dialog_profile_player").Pin(0.5f, 1, 0, -286),
                Field("Player", "", fieldWidth, limit: PlayerManager.LONGEST_NAME).Pin(0.5f, 1, 0, -314).Out(out dialog.m_EditPlayer),
                Wide("Ok", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 20).Out(out dialog.buttonOk)
            )
            .Add(Rect("Title", 0, 0, Edged("dialog_profile_title", 30, Teal)).Top(44, 21, 10));
        return Dialog(dialog, panel);

        static SceneObject Head(string key) => Rect("Head", fieldWidth, 26, Words(key, 18.5f, InkSoft));
    }
}
