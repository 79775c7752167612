namespace Varoland;

/// <summary>
/// Holds the quizzes that can be played, alone or against a friend, starts them and tells the server and the market how they ended.
/// </summary>
public sealed partial class QuizManager
{
    /// <summary>Places of the player's own quiz and of the one against a friend.</summary>
    public const int TYPE_SINGLE = 0;
    public const int TYPE_MULTIPLAYER = 1;

    readonly QuizWebService m_Service = new();

    public Event<Action<QuizEntity?>> OnQuizLoadEvent { get; } = new();

    /// <summary>With the score, the number of right answers and the size of the present.</summary>
    public Event<Action<QuizEntity, int, int, PresentTag>> OnQuizSolvedEvent { get; } = new();

    public Event<Action<QuizEntity>> OnQuizCanceledEvent { get; } = new();
    public Event<Action<QuizEntity?>> OnQuizErrorEvent { get; } = new();

    public static QuizManager GetInstance() => Host.Current.State<QuizManager>();

    public QuizEntity?[] CurrentQuiz { get; } = new QuizEntity?[2];

    /// <summary>The friend of the running match; none when the player plays alone.</summary>
    public PlayerEntity? CurrentOpponent { get; private set; }

    static string PlayerID => ThePlayer.GetPlayerId();

    public bool HasQuiz(int type) => CurrentQuiz[type] != null;

    // ---- getting a quiz ----

    internal const string KEY_SOLVED = "QUIZ_SOLVED";

    /// <summary>What each server's player has solved, as long as the server doesn't know: it would ask the same once more.</summary>
    static Dictionary<string, string> Unheard
    {
        get => WireFormat.TryRead<Dictionary<string, string>>(TheOptions.GetString(KEY_SOLVED) ?? "") ?? [];
        set => TheOptions.SetString(KEY_SOLVED, value.Count > 0 ? WireFormat.Write(value) : null);
    }

    /// <summary>Asks for new questions, in the language that the player reads.</summary>
    public void Load(Action<QuizEntity?>? onQuizLoadListener = null)
    {
        CurrentQuiz[TYPE_SINGLE] = null;
        if (Unheard.GetValueOrDefault(PlayerID) is not { } solved)
            Ask(onQuizLoadListener);
        else
            m_Service.PublishQuiz(PlayerID, solved, isKnown =>
            {
                if (!isKnown)
                {
                    OnLoaded(TYPE_SINGLE, null, onQuizLoadListener);
                    return;
                }
                Unheard = new(Unheard.Where(u => u.Value != solved));
                Ask(onQuizLoadListener);
            });
    }

    void Ask(Action<QuizEntity?>? onQuizLoadListener)
    {
        string language = ResourceManager.CultureOf(TheLanguage.Language).Name;
        m_Service.GetQuiz(PlayerID, language, quiz => OnLoaded(TYPE_SINGLE, quiz, onQuizLoadListener));
    }

    /// <summary>Asks for the quiz of a challenge.</summary>
    public void Load(string? quizId, Action<QuizEntity?>? onQuizLoadListener)
    {
        CurrentQuiz[TYPE_SINGLE] = null;
        m_Service.GetQuizById(quizId, quiz => OnLoaded(TYPE_SINGLE, quiz, onQuizLoadListener));
    }

    /// <summary>Opens a match against a friend.</summary>
    public void LoadMultiplayer(PlayerEntity opponent, Action<QuizEntity?>? onQuizLoadListener)
    {
        CurrentQuiz[TYPE_MULTIPLAYER] = null;
        var match = new QuizMatchEntity { ChallengerId = PlayerID, OpponentId = opponent.Id };
        m_Service.GetMultiplayerQuiz(match, quiz =>
        {
            quiz?.Match = match;
            OnLoaded(TYPE_MULTIPLAYER, quiz, onQuizLoadListener);
        });
    }

    void OnLoaded(int type, QuizEntity? quiz, Action<QuizEntity?>? listener)
    {
        CurrentQuiz[type] = quiz;
        listener?.Invoke(quiz);
        OnQuizLoadEvent.Tell(quiz);
    }

    // ---- playing ----

    /// <summary>Plays alone, or with an opponent opens a match against them. The listener learns whether there was anything to play.</summary>
    public void Start(PlayerEntity? opponent, Action<bool>? onQuizStartEventListener = null) =>
        Start(null, opponent, onQuizStartEventListener);

    /// <summary>Plays a quiz that is known already, such as that of a friend's challenge.</summary>
    public void Start(QuizEntity? quiz, PlayerEntity? opponent, Action<bool>? onQuizStartEventListener = null)
    {
        CurrentOpponent = opponent;
        if (opponent == null)
            Show(quiz ?? CurrentQuiz[TYPE_SINGLE], null, onQuizStartEventListener);
        else if (quiz == null)
            LoadMultiplayer(opponent, loaded => Show(loaded, opponent, onQuizStartEventListener));
        else
        {
            CurrentQuiz[TYPE_MULTIPLAYER] = quiz;
            // A challenge came by way of the player's own quiz; a player who plays alone afterwards wants questions that are new.
            if (CurrentQuiz[TYPE_SINGLE] == quiz)
                Load();
            Show(quiz, opponent, onQuizStartEventListener);
        }
    }

    /// <summary>Who waited for the server may have begun something else, which comes to its end first.</summary>
    void Show(QuizEntity? quiz, PlayerEntity? opponent, Action<bool>? listener)
    {
        if (quiz == null)
        {
            listener?.Invoke(false);
            return;
        }
        TheGame.Market?.UI_ADAPTER.PlayWhenFree(screens =>
        {
            CurrentOpponent = opponent;
            if (opponent != null)
                CurrentQuiz[TYPE_MULTIPLAYER] = quiz;
            screens.SetQuizGameVisibility(true, quiz.Duration, [quiz]);
            listener?.Invoke(true);
        });
    }

    // ---- how it ended ----

    /// <summary>A game that counts is over.</summary>
    public void OnQuizSolved(QuizEntity quiz, int score, int correctAnswerCount, PresentTag reward)
    {
        if (quiz.Match is { } match)
            PublishMultiplayerResults(score, isPublished =>
            {
                // A challenge that the friend never gets is none.
                if (!isPublished && match.State == QuizMatchTag.PENDING)
                    OnQuizError(quiz);
                else
                    OnQuizSolvedEvent.Tell(l => l(quiz, score, correctAnswerCount, reward));
            });
        else
        {
            // Solved questions bring nothing a second time, however long the server takes for new ones.
            CurrentQuiz[TYPE_SINGLE] = null;
            Unheard = new(Unheard) { [PlayerID] = quiz.ID! };
            // The present doesn't wait for the server: the window may close before it answers.
            OnQuizSolvedEvent.Tell(l => l(quiz, score, correctAnswerCount, reward));
            Load();
        }
    }

    /// <summary>The player left. In a match that counts as no point.</summary>
    public void OnQuizCanceled(QuizEntity quiz)
    {
        if (quiz.IsMultiplayer)
            PublishMultiplayerResults(0, _ => OnQuizCanceledEvent.Tell(quiz));
        else
            OnQuizCanceledEvent.Tell(quiz);
    }

    public void OnQuizError(QuizEntity? quiz)
    {
        if (quiz is { IsMultiplayer: true })
        {
            ResetMultiplayer();
            SendResults();
        }
        OnQuizErrorEvent.Tell(quiz);
    }

    public void PublishMultiplayerResults(int score, Action<bool>? onQuizPublishListener)
    {
        if (CurrentQuiz[TYPE_MULTIPLAYER]?.Match is not { } match)
            return;
        bool isChallenger = match.ChallengerId == PlayerID;
        if (isChallenger)
            match.ChallengerScore = score;
        else
        {
            match.OpponentScore = score;
            Keep(match);
        }
        var opponent = CurrentOpponent;
        Publish(match, isChallenger ? QuizMatchTag.PENDING : QuizMatchTag.FINISHED, isPublished =>
        {
            if (isPublished && isChallenger && opponent != null)
                TheInbox.AddQuizMatchPlayer(opponent);
            if (isPublished && !isChallenger)
                Forget(match);
            onQuizPublishListener?.Invoke(isPublished);
        });
    }

    /// <summary>The server may have heard it before, and its answer got lost.</summary>
    public void PublishMultiplayerDecline(QuizMatchEntity quizMatch, Action<bool>? onQuizPublishListener) =>
        Publish(quizMatch, QuizMatchTag.DECLINED, isPublished => onQuizPublishListener?.Invoke(isPublished || m_Service.HadEnded));

    void Publish(QuizMatchEntity match, QuizMatchTag state, Action<bool>? listener) =>
        m_Service.PublishMultiplayerQuiz(match, state, isPublished =>
        {
            listener?.Invoke(isPublished);
            // Another match may have begun while the server was thinking.
            if (CurrentQuiz[TYPE_MULTIPLAYER]?.Match?.Id == match.Id)
                ResetMultiplayer();
        });

    public void ResetMultiplayer() => (CurrentOpponent, CurrentQuiz[TYPE_MULTIPLAYER]) = (null, null);
}
