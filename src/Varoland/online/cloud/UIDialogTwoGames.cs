namespace Varoland;

/// <summary>The player has played on at two machines: asks which of the two games goes on, and says of both what tells them apart.</summary>
public sealed partial class UIDialogTwoGames : UIDialogDual
{
    public const int CLOUD_DOWNLOAD = 10;
    public const int CLOUD_UPLOAD = 11;

    SaveGameMetaEntity other = null!;

    public void Init(SaveGameMetaEntity other, DialogManager.OnDialogClickListener? listener)
    {
        this.other = other;
        Init(
            LanguageManager.GetString("dialog_cloud_save_sync_title"),
            LanguageManager.GetString("dialog_cloud_save_sync_message", WayToOther),
            MODE_NO_BUTTON,
            listener,
            "Textures/UI/ui_icon_dialog_question",
            cancelable: false,
            usePassiveMode: true
        );
        CreateCustomComponent("Prefabs/UI/UIDialogComponentTwoGames");
    }

    /// <summary>The one that isn't chosen can be had back by two buttons of the account's page.</summary>
    static string WayToOther =>
        $"{LanguageManager.GetString("dialog_account_button_alone")} › {LanguageManager.GetString("dialog_account_button_change")}";

    protected override void InitCustomComponent(SceneObject part)
    {
        var cards = part.AllBelow<GameCard>();
        cards[0].Show(other.Facts, other.PlayedOn, () => OnButtonClick(CLOUD_DOWNLOAD));
        cards[1].Show(GameFacts.OfThisGame, TheGame.LatestPlay, () => OnButtonClick(CLOUD_UPLOAD));
    }
}
