namespace Varoland;

/// <summary>The other players on the game's own server, all of them made up.</summary>
static class Neighbours
{
    const string INTRODUCED = "NEIGHBOURS_INTRODUCED";

    /// <summary>Says once that they are made up, so that players don't take them for people.</summary>
    public static void Introduce()
    {
        if (Endpoints.Home == null || TheOptions.GetBool(INTRODUCED))
            return;
        TheOptions.SetBool(INTRODUCED, true);
        Show();
    }

    internal static UIDialogPemby? Show() =>
        TheDialogs.CreatePembyDialog(
            LanguageManager.GetString("dialog_neighbours_title"),
            LanguageManager.GetString("dialog_neighbours_message"),
            LanguageManager.GetString("general_button_ok")
        );
}
