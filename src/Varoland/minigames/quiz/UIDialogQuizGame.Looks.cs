/*
 * Builds the dialog's tree and, while doing so, stores the parts that change later in the fields
 * of the same instance. Looks creates the dialog first, then Selection and Result fill its fields,
 * and Notice puts the whole together. Init and Invalidate use these fields, so they can only run
 * on a dialog built this way.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogQuizGame
{
    [Template("Prefabs/UI/UIDialogQuizGame")]
    static SceneObject Looks()
    {
        // The instance has to exist before the tree, since Selection and Result are instance
        // methods that write to it.
        var dialog = new UIDialogQuizGame();
        return Notice(dialog, UIQuizGame.Frame, false, dialog.Selection(), dialog.Result());
    }

    /// <summary>
    /// Each Out hands over the control just built, so a part replaced here must still fill its
    /// field, or Wire and OfferFriends meet null.
    /// </summary>
    SceneObject Selection() =>
        selection = Filling("Selection")
            .Fill(31, 74, 31, 28)
            .Add(
                Icon("Mark", UIQuizGame.Art("versus"), 128).Pin(0.5f, 1, 0, -7),
                Rect("Who", 0, 0, Words("dialog_quiz_game_friend", 23, Ink)).Top(40, 0, 145),
                Choice("Single", "single", "dialog_quiz_game_button_single", Sky).Pin(0, 0).Out(out single),
                Choice("Versus", "versus", "dialog_quiz_game_button_versus", Green).With(new MainButton()).Pin(1, 0).Out(out versus),
                FriendChoice("Friends", 398).Pin(0.5f, 1, 0, -196).Out(out friendChoice)
            );

    static SceneObject Choice(string name, string picture, string key, Color color)
    {
        var face = Filling("Face")
            .Add(
                Filling("Words", Edged(key, 23, color)).Fill(71, 3, 14, 8.5f),
                Icon("Icon", UIQuizGame.Art(picture), 54).Pin(0, 0.5f, 11.5f, 3)
            );
        return Pressable(name, 263, 74, color, face);
    }

    /// <summary>
    /// Player1 must be built before Player2: Player appends to cards, and ShowMatch finds the
    /// challenger at 0 and the challenged at 1.
    /// </summary>
    SceneObject Result() =>
        result = Filling("Result")
            .Fill(31, 68, 31, 78)
            .Add(
                Rect("Hint", 0, 0, hint = Label("", 20, Ink)).Top(60, 0, 7),
                Rect("Players", 0, 0, new Row { Spacing = 11.5f, Align = TextAlign.Center | TextAlign.Middle })
                    .Top(249, 0, 71)
                    .Add(Player("Player1"), Icon("VersusMark", UIQuizGame.Art("versus"), 85).Out(out versusMark), Player("Player2")),
                Icon("Present", IconOf("gift"), 92).Pin(1, 0, 21, -60).Out(out presentMark)
            );

    SceneObject Player(string name)
    {
        Text label = Label("", 20, Ink),
            score = Label("", 20, Color.White);
        // White, because ShowPlayer later sets its colour to that of won or lost.
        var ground = new Image
        {
            Style = new() { Radius = 20, Fill = Color.White },
            IsPointerTarget = false,
        };
        var card = Rect(name, 213, 238, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Avatar", null, 125).Pin(0.5f, 1, 0, -11.5f).Out(out Image avatar),
                Rect("Name", 196, 43, label).Pin(0.5f, 0, 0, 55),
                Rect("Color", 178, 40, ground).Pin(0.5f, 0, 0, 14).Add(Filling("Score", score).Fill(8.5f, 0, 8.5f, 1.5f))
            );
        // Keeps the parts that ShowPlayer fills, so it need not search the tree by name.
        cards.Add(new(card, avatar, label, ground, score));
        return card;
    }
}
