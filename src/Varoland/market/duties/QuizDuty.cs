namespace Varoland;

/// <summary>The quiz sign, and what a quiz brings.</summary>
public sealed class QuizDuty : MarketDuty
{
    /// <summary>Seconds after which whoever has tapped the sign hears that there is no quiz, though the server may still answer.</summary>
    const float LONGEST_WAIT = 3;

    bool isAsking;

    protected override void Started()
    {
        var quizzes = QuizManager.GetInstance();
        quizzes.OnQuizSolvedEvent.Listen(this, OnQuizSolvedEvent);
        quizzes.OnQuizCanceledEvent.Listen(this, OnQuizCanceledEvent);
        quizzes.OnQuizErrorEvent.Listen(this, OnQuizErrorEvent);
        ThePlayer.OnPlayerSignedInEvent.Listen(this, Load);
    }

    public void Load(PlayerEntity? player = null)
    {
        QuizManager.GetInstance().SendResults();
        if (TheFloor.QuizSign != null)
            QuizManager.GetInstance().Load();
    }

    // ---- offering one ----

    public void Offer()
    {
        var dialogs = TheDialogs;
        if (!ThePlayer.IsSignedIn)
            dialogs.CreateDualDialog(
                LanguageManager.GetString("dialog_not_signed_in_title"),
                LanguageManager.GetString("dialog_not_signed_in_message"),
                UIDialogDual.MODE_DUAL,
                iconResId: "Textures/UI/ui_icon_dialog_exclamation",
                listener: (_, id) =>
                {
                    if (id == UIDialogDual.BUTTON_POSITIVE)
                        UISocialMenuTabAccount.Show();
                }
            );
        else if (QuizManager.GetInstance().HasQuiz(QuizManager.TYPE_SINGLE))
            OfferQuiz();
        else if (Replace(ref isAsking, true))
        {
            // The server may have been silent when the market opened, or be another one by now.
            QuizManager.GetInstance().Load(_ => OnAsked());
            Delay(LONGEST_WAIT, OnAsked);
        }
    }

    void OnAsked()
    {
        if (IsDestroyed || !Replace(ref isAsking, false))
            return;
        CancelDelay(OnAsked);
        if (QuizManager.GetInstance().HasQuiz(QuizManager.TYPE_SINGLE))
            SayWhenFree(OfferQuiz);
        else
            ShowNoQuizDialog();
    }

    void OfferQuiz() =>
        TheDialogs.CreateQuizGameDialog(
            TheInbox.GetQuizMatchableFriends().Count > 0 ? UIDialogQuizGame.TYPE_MULTIPLAYER_SELECTION : UIDialogMiniGame.TYPE_START,
            listener: (dialog, id) =>
            {
                if (id == UIDialogMiniGame.BUTTON_POSITIVE)
                    StartQuiz(((UIDialogQuizGame)dialog).OpponentPlayer);
            }
        );

    /// <summary>Plays alone, or challenges a friend. Before the first quiz it is explained.</summary>
    public void StartQuiz(PlayerEntity? opponent) =>
        SlideShowTag.VARO_GENIUS.ShowOnce(
            () =>
                QuizManager
                    .GetInstance()
                    .Start(opponent, isStarted =>
                    {
                        if (!isStarted)
                            ShowNoQuizDialog();
                    }),
            usePassiveMode: true
        );

    /// <summary>Plays what a friend has sent. The listener learns whether it came to that.</summary>
    public void AcceptChallenge(InboxEntity item, Action<bool>? listener = null) =>
        QuizManager
            .GetInstance()
            .Load(item.Data.QuizId, quiz =>
            {
                var (quizzes, match) = (QuizManager.GetInstance(), item.Data.QuizMatch);
                var challenger = ThePlayer.GetFriend(match.ChallengerId);
                bool canPlay = quiz != null && challenger != null;
                if (canPlay)
                {
                    // Saved before the game begins: should the player leave, the friend still gets a result.
                    QuizManager.Keep(match);
                    TheInbox.UpdateInboxItem(item, InboxOptionTag.ACCEPTED);
                }
                listener?.Invoke(canPlay);
                if (quiz == null)
                    ShowNoQuizDialog();
                else if (challenger == null)
                {
                    Host.Log.Warning("Quiz Multiplayer - Challenging player not in friendlist: " + match.ChallengerId);
                    quizzes.OnQuizError(quiz);
                }
                else
                {
                    quiz.Match = match;
                    Market.UI_ADAPTER.SetSocialMenuVisibility(false, -1, 0);
                    quizzes.Start(quiz, challenger);
                }
            });

    /// <summary>The challenger waits for an answer: until the server has it, the player can give it again.</summary>
    public static void DeclineChallenge(InboxEntity item, Action? listener = null) =>
        QuizManager
            .GetInstance()
            .PublishMultiplayerDecline(item.Data.QuizMatch, isSent =>
            {
                if (isSent)
                    TheInbox.UpdateInboxItem(item, InboxOptionTag.DECLINED);
                listener?.Invoke();
            });

    public static void ShowNoQuizDialog() => SayWhenFree(static () => Regret("dialog_no_quiz"));

    /// <summary>The server may have answered late, while something else is played.</summary>
    static void SayWhenFree(Action say) => TheDialogs.WhenFree(say, Patience.NONE);

    // ---- how it ended ----

    void OnQuizSolvedEvent(QuizEntity quiz, int score, int correctAnswerCount, PresentTag present)
    {
        if (quiz.Match is not { } match)
            OnQuizReward(quiz, correctAnswerCount, present);
        else if (match.State == QuizMatchTag.FINISHED)
            SayWhenFree(() => OnMatchFinished(match));
        else
            SayWhenFree(() => TheDialogs.CreateQuizGameDialog(UIDialogQuizGame.TYPE_MULTIPLAYER_PENDING, quizMatch: match));
    }

    public void OnQuizReward(QuizEntity quiz, int correctAnswerCount, PresentTag reward)
    {
        if (reward == PresentTag.NONE)
            return;
        Observer.ShowPresent(reward);
        if (correctAnswerCount == quiz.Count)
            TheAchievables.Increment(AchievableTag.TROPHY_QUIZ_MASTER, 1);
    }

    /// <summary>Both have played. A player who didn't lose gets a present; then comes the next result, if there is one.</summary>
    /// <param name="onRead">
    /// Runs together with the present: whoever keeps one without the other loses it, or gets it twice. A result without it isn't told again, so
    /// its present doesn't wait until it is read.
    /// </param>
    public void OnQuizMatchReward(QuizMatchEntity quizMatch, PresentTag reward, Action? onRead = null)
    {
        Host.Log.Info("OnQuizMatchReward: " + quizMatch);
        if (reward == PresentTag.NONE)
            return;
        var result = TheDialogs.CreateQuizGameDialog(UIDialogQuizGame.TYPE_MULTIPLAYER_RESULT, quizMatch: quizMatch, listener: (read, _) =>
        {
            if (onRead != null)
                Conclude((UIDialogQuizGame)read);
        });
        if (onRead == null && result != null)
            Conclude(result);

        void Conclude(UIDialogQuizGame told)
        {
            onRead?.Invoke();
            if (told.MatchResult == UIDialogQuizGame.RESULT_LOSE)
                TheInbox.DoNotify();
            else
                Observer.ShowPresent(reward, static (_, _) => TheInbox.DoNotify());
        }
    }

    void OnQuizCanceledEvent(QuizEntity quiz)
    {
        if (quiz.Match is { State: QuizMatchTag.FINISHED } match)
            SayWhenFree(() => OnMatchFinished(match));
    }

    void OnMatchFinished(QuizMatchEntity match)
    {
        OnQuizMatchReward(match, PresentTag.MEDIUM);
        if (QuizManager.IsKept(match))
            TheDialogs.WhenFree(static () => Regret("dialog_quiz_result_kept"));
    }

    static void OnQuizErrorEvent(QuizEntity? quiz) => SayWhenFree(static () => Regret("dialog_quiz_game_error"));
}
