/*
 * Shows one of several faces depending on Type: the choice between playing alone and against a
 * friend, the state or result of a match, or the usual texts of a game dialog. Init stores players
 * and scores and works out MatchResult before it hands over to the base, and Invalidate then
 * switches the parts and fills them. Players, scores and cards share one order, challenger first,
 * and active says which place is the local player's. The choice of a friend ends up in
 * OpponentPlayer, where the caller can read it.
 */
namespace Varoland;

/// <summary>
/// All that the quiz says before and after: it offers a game alone or against a friend, tells what was won, and who won against whom.
/// </summary>
public sealed partial class UIDialogQuizGame : UIDialogMiniGame
{
    public const int TYPE_MULTIPLAYER_SELECTION = 4;
    public const int TYPE_MULTIPLAYER_PENDING = 5;
    public const int TYPE_MULTIPLAYER_RESULT = 6;
    public const int RESULT_LOSE = 0;
    public const int RESULT_WIN = 1;
    public const int RESULT_DRAW = 2;
    /// <summary>
    /// Index into matchPlayers, matchScores and cards. The two must stay 0 and 1, as 1 - i is used
    /// to get the other side.
    /// </summary>
    const int CHALLENGER = 0;
    const int CHALLENGED = 1;

    /// <summary>A player with the points of a match.</summary>
    sealed record Card(SceneObject Object, Image Avatar, Text Name, Image Ground, Text Score);

    /// <summary>
    /// The controls from here to hint are filled by Looks while it builds the tree.
    /// </summary>
    Button single = null!;
    Button versus = null!;
    Dropdown friendChoice = null!;
    SceneObject selection = null!;
    SceneObject result = null!;
    SceneObject versusMark = null!;
    SceneObject presentMark = null!;
    Text hint = null!;
    readonly List<Card> cards = [];
    PlayerEntity?[] matchPlayers = new PlayerEntity?[2];
    int[] matchScores = [0, 0];
    /// <summary>
    /// Place of the local player; it stays at the challenger's when there is no match.
    /// </summary>
    int active = CHALLENGER;
    PresentTag present;
    /// <summary>
    /// In the order of the dropdown, whose index is used to look up the friend.
    /// </summary>
    List<PlayerEntity> friends = [];

    /// <summary>For the local player.</summary>
    public int MatchResult { get; private set; } = RESULT_DRAW;

    public PlayerEntity? ActivePlayer => matchPlayers[active];

    /// <summary>Whom the player will play against; nobody for a game alone.</summary>
    public PlayerEntity? OpponentPlayer
    {
        get => matchPlayers[1 - active];
        private set => matchPlayers[1 - active] = value;
    }

    // ---- what it says ----

    protected override string Game => "quiz";
    protected override string HeaderIcon => "Textures/UI/ui_icon_header_quiz";
    protected override int[] Heights { get; } = [500, 400, 360, 500, 500, 500];

    /// <summary>A small present stands for all that can be won.</summary>
    protected override Picture? Preview => SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_present_" + (int)PresentTag.SMALL);

    /// <summary>
    /// Lends the two match types the texts of the ordinary ones: choosing reads like a start, a
    /// lost match like a failure, a win or a draw like a reward. A pending match keeps its own
    /// type.
    /// </summary>
    protected override int TextType =>
        Type switch
        {
            TYPE_MULTIPLAYER_SELECTION => TYPE_START,
            TYPE_MULTIPLAYER_RESULT => MatchResult == RESULT_LOSE ? TYPE_FAILED : TYPE_REWARD,
            _ => Type,
        };

    protected override void ShowReward(UIReward view) => view.SetReward(present, showEffect: true);

    // ---- showing it ----

    public override void Init(CanvasTag canvas, bool active = true)
    {
        // Versus acts as the positive button, since the play button is hidden during the choice.
        // Single stays within the dialog and reports nothing yet.
        base.Init(canvas, active);
        Wire(versus, () => OnButtonClick(BUTTON_POSITIVE));
        Wire(single, OnSingleplayerClicked);
    }

    /// <summary>
    /// Stores everything that Invalidate draws from before it calls the other Init at the end.
    /// </summary>
    public void Init(
        int type,
        int reward,
        PresentTag present,
        QuizMatchEntity? quizMatch = null,
        DialogManager.OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    )
    {
        var players = ThePlayer;
        this.present = present;
        if (quizMatch != null)
        {
            matchPlayers = [players.GetFriendOrPlayer(quizMatch.ChallengerId), players.GetFriendOrPlayer(quizMatch.OpponentId)];
            matchScores = [quizMatch.ChallengerScore, quizMatch.OpponentScore];
            // Whoever isn't the challenger is taken for the challenged.
            active = quizMatch.ChallengerId == players.GetPlayerId() ? CHALLENGER : CHALLENGED;
        }
        else
            matchPlayers[active] = players.GetPlayer();
        // Compares from the local player's side. With scores of 300 and 500 and the local player
        // challenged, 500 is compared with 300, which is a win; the challenger sees a loss. A new
        // dialog without a match has 0 and 0, a draw.
        MatchResult = matchScores[active].CompareTo(matchScores[1 - active]) switch
        {
            > 0 => RESULT_WIN,
            0 => RESULT_DRAW,
            _ => RESULT_LOSE,
        };
        Init(type, reward, listener, cancelable, duration);
    }

    protected override void Invalidate()
    {
        base.Invalidate();
        // At most one of selection, result and the common body is active, and the body takes over
        // for the types that the other two don't claim.
        selection.Active = Type == TYPE_MULTIPLAYER_SELECTION;
        result.Active = Type is TYPE_MULTIPLAYER_PENDING or TYPE_MULTIPLAYER_RESULT;
        Body.Active = !selection.Active && !result.Active;
        // Single and Versus take the place of the play button here.
        PlayButton.Object.Active = !selection.Active;
        if (Type == TYPE_REWARD)
            Message.SetText(LanguageManager.GetString("dialog_quiz_game_2_message", Reward));
        if (selection.Active)
            OfferFriends();
        if (result.Active)
            ShowMatch(Type == TYPE_MULTIPLAYER_RESULT);
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        // Asks TextType and not Type, so a won or drawn match is celebrated like a reward, and a
        // lost one isn't.
        if (!visible || TextType != TYPE_REWARD)
            return;
        TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
        EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, default, Header.Object, 0).Play();
    }

    // ---- choosing a friend ----

    void OfferFriends()
    {
        friends = [.. TheInbox.GetQuizMatchableFriends().OrderBy(static f => f.Name, StringComparer.CurrentCulture)];
        // The callback gets a position in the sorted list, so the sorting has to come first.
        UIComponentExtensions.SetupFriendsDropdown(friendChoice, friends, null, i => OpponentPlayer = friends[i]);
        // Chooses the first friend in advance, so that Versus has an opponent even if the dropdown
        // is never touched. Without friends it is null.
        OpponentPlayer = friends.FirstOrDefault();
    }

    void OnSingleplayerClicked()
    {
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        // Clears the friend chosen in advance; an empty OpponentPlayer is what marks a game alone.
        matchPlayers = new PlayerEntity?[2];
        // The same dialog goes on as an ordinary start dialog, so Invalidate must follow to swap
        // the parts before the animation plays.
        Type = TYPE_START;
        Invalidate();
        PlayPopUpAnimation();
    }

    // ---- a match ----

    void ShowMatch(bool isOver)
    {
        // A finished match gets its key from the result, such as
        // "dialog_quiz_multiplayer_hint_win".
        string key = !isOver
            ? "dialog_quiz_game_5_message"
            : "dialog_quiz_multiplayer_hint_"
                + MatchResult switch
                {
                    RESULT_WIN => "win",
                    RESULT_DRAW => "draw",
                    _ => "lose",
                };
        hint.Value = LanguageManager.GetString(key, OpponentPlayer?.Name ?? "");
        versusMark.Active = isOver;
        presentMark.Active = isOver && MatchResult != RESULT_LOSE;
        cards[CHALLENGED].Object.Active = isOver;
        // A pending match has only one score so far, so the first card shows the local player in
        // the winning colour. When it is over, the comparison with >= gives both cards that colour
        // at 300 to 300, but only the second at 300 to 500.
        if (!isOver)
            ShowPlayer(cards[CHALLENGER], ActivePlayer, matchScores[CHALLENGER], true);
        else
            foreach (int i in new[] { CHALLENGER, CHALLENGED })
                ShowPlayer(cards[i], matchPlayers[i], matchScores[i], matchScores[i] >= matchScores[1 - i]);
    }

    static void ShowPlayer(Card card, PlayerEntity? player, int score, bool hasWon)
    {
        // Without a player the card keeps what it showed before.
        if (player == null)
            return;
        card.Name.Value = player.Name ?? "";
        card.Score.Value = LanguageManager.GetString("dialog_quiz_game_score", score);
        card.Ground.Color = ResourceManager.GetColor(hasWon ? "signal_positive" : "signal_negative");
        UIComponentExtensions.SetupAvatarImage(card.Avatar, player.AvatarId);
    }
}
