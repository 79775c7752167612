namespace Varoland;

/// <summary>The quiz: one question after another, each against the clock.</summary>
public sealed partial class UIQuizGame : UIGame<QuizEntity, int>
{
    public const int LAYOUT_LOADING = 0;
    public const int LAYOUT_COUNTDOWN = 1;
    public const int LAYOUT_QUESTION = 2;
    public const int LAYOUT_IMAGE = 3;
    public const int BUTTON_HELP = 1;

    Button close = null!;
    Button help = null!;
    Button expand = null!;
    Button collapse = null!;
    Pemby quizmaster = null!;
    UICounterBar counterScore = null!;
    SceneObject layoutOpponentPanel = null!;
    Image opponentAvatar = null!;
    Text opponentName = null!;
    SceneObject[] layoutGroups = [];
    int correctAnswerCount;
    int currentLayout;
    int score;
    bool isPendingCancel;

    public QuizEntity? QuizEntity => Args?.FirstOrDefault();
    public int Duration => QuizEntity?.Duration ?? 0;
    public int Count => QuizEntity?.Count ?? 0;
    public int ScorePerQuestion => Count == 0 ? 0 : QuizEntity!.Score / Count;

    static QuizManager Quizzes => QuizManager.GetInstance();
    static PlayerEntity? OpponentPlayer => Quizzes.CurrentOpponent;
    static bool IsMultiplayer => OpponentPlayer != null;

    public int Score
    {
        get => score;
        private set => counterScore.Value = score = value;
    }

    /// <summary>What stands on the stage: one of several groups.</summary>
    public int CurrentLayout
    {
        get => currentLayout;
        private set
        {
            currentLayout = value;
            foreach (var (i, group) in layoutGroups.Index())
                group.Active = i == value;
        }
    }

    public override int GetReward() => Score;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        WireAnswers();
        Wire(close, () => OnClick(BUTTON_CANCEL));
        Wire(help, () => OnClick(BUTTON_HELP));
        Wire(expand, () => CurrentLayout = LAYOUT_IMAGE);
        Wire(collapse, () => CurrentLayout = LAYOUT_QUESTION);
    }

    // ---- a game ----

    protected override void OnStart()
    {
        base.OnStart();
        // Each question has its own time.
        StopTimer();
        PlayMusic(SoundTag.MUSIC_MATCH3_GAME);
        TheSounds.Play(SoundTag.FX_UI_OPEN);
        ShowOpponent();
        quizmaster.SetState(Pemby.STATE_WELCOME);
        CurrentLayout = LAYOUT_COUNTDOWN;
        CountDown(() =>
        {
            TheSounds.Play(SoundTag.FX_EVENT_COUNTDOWN_SINGLE_A);
            if (!SetCurrentQuestion(0))
                OnEnd(false);
        });
    }

    void ShowOpponent()
    {
        layoutOpponentPanel.Active = IsMultiplayer;
        if (OpponentPlayer is not { } opponent)
            return;
        UIComponentExtensions.SetupAvatarImage(opponentAvatar, opponent.AvatarId);
        opponentName.Value = opponent.Name ?? "";
    }

    protected override void OnReset()
    {
        base.OnReset();
        StopRoutines();
        CurrentLayout = LAYOUT_LOADING;
        Score = correctAnswerCount = 0;
        ResetQuestion();
    }

    /// <summary>Much for everything, some for the half.</summary>
    public PresentTag GetPresent(int score) =>
        QuizEntity is not { } quiz || score < quiz.Score / 2f ? PresentTag.SMALL
        : score == quiz.Score ? PresentTag.LARGE
        : PresentTag.MEDIUM;

    protected override void OnEnd(bool success)
    {
        base.OnEnd(success);
        Conclude(success, Currency.SCORE_MINI_GAME_4, Score);
        var (quiz, reward, correct, present) = (QuizEntity, Score, correctAnswerCount, GetPresent(Score));
        OnReset();
        if (isPendingCancel || quiz == null)
        {
            isPendingCancel = false;
            return;
        }
        if (!quiz.IsMultiplayer)
            TheDialogs.CreateQuizGameDialog(success ? UIDialogMiniGame.TYPE_REWARD : UIDialogMiniGame.TYPE_FAILED, reward, present);
        // The dialog only tells of it: the present is the player's from now on.
        if (quiz.IsMultiplayer || success)
            Quizzes.OnQuizSolved(quiz, reward, correct, present);
        Hide();
    }

    static void Hide() => TheGame.Market?.UI_ADAPTER.SetQuizGameVisibility(false, 0, []);

    // ---- buttons ----

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        if (id == BUTTON_CANCEL)
            AskToQuit("dialog_quiz_game_cancel_message", Quit, pause: false);
        if (id == BUTTON_HELP)
            ShowHelp(SlideShowTag.VARO_GENIUS);
    }

    public override void Quit()
    {
        // The clock went on while the player thought about it.
        if (!IsRunning || QuizEntity is not { } quiz)
            return;
        isPendingCancel = true;
        OnEnd(false);
        Hide();
        Quizzes.OnQuizCanceled(quiz);
    }

    void OnError()
    {
        var quiz = QuizEntity;
        Quit();
        Quizzes.OnQuizError(quiz);
    }
}
