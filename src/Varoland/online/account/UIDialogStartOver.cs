namespace Varoland;

/// <summary>
/// Asks before a market is deleted, and shows whose it is: whoever sits at somebody else's computer and only wants to begin gets a market of their
/// own.
/// </summary>
public sealed partial class UIDialogStartOver : UIDialogDual
{
    public const int BUTTON_NEW = 10;

    LocalGame game = null!;

    public void Init(LocalGame game, DialogManager.OnDialogClickListener? listener)
    {
        this.game = game;
        Init(
            LanguageManager.GetString("dialog_reset_game_title"),
            $"{LanguageManager.GetString("dialog_reset_game_message")}\n\n"
                + LanguageManager.GetString("dialog_reset_game_other_message", LanguageManager.GetString("page_players_new")),
            MODE_FINAL,
            listener
        );
        CreateCustomComponent("Prefabs/UI/UIDialogComponentStartOver");
    }

    /// <summary>It also asks whether this is somebody else's market, and whoever says yes to that deletes nothing.</summary>
    protected override (string Yes, string No) FinalAnswers => ("dialog_reset_game_button_delete", "dialog_reset_game_button_keep");

    protected override void InitCustomComponent(SceneObject part)
    {
        var cards = part.Find("Cards")!;
        UIDialogWhoPlays.Add(cards, game, () => OnButtonClick(BUTTON_NEGATIVE));
        UIDialogWhoPlays.AddNew(cards, () => OnButtonClick(BUTTON_NEW));
    }
}
