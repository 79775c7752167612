using Varoland;

namespace Journeys;

/// <summary>Opens each screen as the game does, with something to show.</summary>
static class Screens
{
    static DialogManager Dialogs => DialogManager.GetInstance();

    static string Text(string key) => LanguageManager.GetString(key);

    public static readonly (string Name, Func<UIComponent> Open)[] All =
    [
        ("LanguageSelect", static () => Dialogs.CreateLanguageSelectDialog()!),
        ("LanguageSelectIcons", static () => Dialogs.CreateLanguageSelectDialogIcons()!),
        ("DualDialog", static () => Dialogs.CreateDualDialog(Text("dialog_reset_game_title"), Text("dialog_reset_game_message"),
            UIDialogDual.MODE_DUAL)!),
    ];

    public static void Close() { }
}
