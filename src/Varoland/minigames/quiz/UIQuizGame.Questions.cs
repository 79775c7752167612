using System.Globalization;

namespace Varoland;

// A question, its time, and what the answer was worth.
public sealed partial class UIQuizGame
{
    const float BLINK_ANIMATION_PERIOD = 0.5f;
    const float POP_UP_ANIMATION_TIME = 0.5f;
    const float POP_UP_DELAY = 0.1f;
    const float ANSWER_DELAY = 0.07f;
    const float GAIN_DELAY = 0.7f;
    const float GAIN_SECONDS = 0.4f;
    const int BLINK_ANIMATION_COUNT = 5;
    const int LAST_SECONDS = 3;

    static readonly Color LampOff = Color.Parse("2F62B4");

    readonly List<int> answerIndices = [];
    readonly List<Image> lamps = [];
    Text textProgress = null!;
    Text textQuestion = null!;
    Text textTime = null!;
    Image imageTimerProgress = null!;
    readonly List<Image> images = [];
    readonly List<QuizAnswer> answers = [];
    SceneObject layoutImagePreview = null!;
    int currentQuestionIndex;
    int correctAnswerIndex;
    int secondsLeft;

    public QuizEntity.QuestionEntity? CurrentQuestion => QuizEntity?[currentQuestionIndex];

    /// <summary>For each question the place of the answer that was chosen; -1 for none.</summary>
    public IReadOnlyList<int> AnswerIndecies => answerIndices;

    public IReadOnlyList<QuizAnswer> Answers => answers;

    /// <summary>The place at which the right answer stands now.</summary>
    public int CorrectAnswerIndex => correctAnswerIndex;

    void WireAnswers()
    {
        foreach (var (i, answer) in answers.Index())
        {
            answer.Init();
            Wire(answer.Button, () => OnAnswerClicked(i));
        }
    }

    void ResetQuestion()
    {
        layoutImagePreview.Active = false;
        answerIndices.Clear();
        textProgress.Value = $"1/{Count}";
        foreach (var (i, lamp) in lamps.Index())
        {
            lamp.Object.Active = i < Count;
            lamp.Color = LampOff;
        }
        ShowTime(0);
    }

    // ---- asking ----

    public bool NextQuestion() => SetCurrentQuestion(currentQuestionIndex + 1);

    public bool PreviousQuestion() => SetCurrentQuestion(currentQuestionIndex - 1);

    bool SetCurrentQuestion(int index)
    {
        if (QuizEntity?[index] is not { } question)
            return false;
        currentQuestionIndex = index;
        CurrentLayout = LAYOUT_LOADING;
        if (question.Tag == QuizEntity.Type.IMAGE)
            WebImageLoader.LoadInto(this, images, question.Extra, isLoaded =>
            {
                if (isLoaded)
                    Ask(question);
                else
                    OnError();
            });
        else
            Ask(question);
        return true;
    }

    void Ask(QuizEntity.QuestionEntity question)
    {
        layoutImagePreview.Active = question.Tag == QuizEntity.Type.IMAGE;
        CurrentLayout = LAYOUT_QUESTION;
        textProgress.Value = $"{currentQuestionIndex + 1}/{Count}";
        textQuestion.Value = question.Text ?? "";
        textQuestion.Object.ScaleTo(Vector3.Zero, Vector3.One, POP_UP_ANIMATION_TIME, "easeOutQuart", POP_UP_DELAY);
        // Return would press once more what the hand has pressed last.
        Host.Pointer.Select(null);
        string[] offered = question.Offer(answers.Count, Host.Random);
        correctAnswerIndex = Array.IndexOf(offered, question.CorrectAnswer);
        foreach (var (i, answer) in answers.Index())
            if (i < offered.Length)
                answer.Ask(offered[i], POP_UP_DELAY + (i + 1) * ANSWER_DELAY);
            else
                answer.Object.Active = false;
        Host.Log.Info($"Quiz - Question: {currentQuestionIndex + 1} of {Count} (correct: {correctAnswerIndex + 1})");
        Light(currentQuestionIndex, Kit.Sun);
        secondsLeft = Duration;
        StartTimer();
    }

    // ---- the clock ----

    protected override void EachFrame()
    {
        base.EachFrame();
        // The clock's bar stops with the answer.
        if (!IsActive || !Timer.IsRunning)
            return;
        float progress = Timer.GetTimerProgress();
        ShowTime(progress);
        int left = (int)MathF.Ceiling(Duration * (1 - progress));
        if (left == secondsLeft)
            return;
        secondsLeft = left;
        OnTimerPeriod(Duration - left, Duration);
    }

    void ShowTime(float progress)
    {
        imageTimerProgress.FillAmount = progress;
        int left = (int)MathF.Ceiling(Duration * (1 - progress));
        textTime.Value = left.ToString(CultureInfo.CurrentCulture);
        imageTimerProgress.Color = textTime.Color = left > LAST_SECONDS ? Kit.Ink : Kit.Rose;
    }

    /// <summary>Only the last seconds tick.</summary>
    protected override void OnTimerPeriod(float time, float duration)
    {
        float left = duration - time;
        if (left is <= 0 or > LAST_SECONDS)
            return;
        textTime.Object.Swell();
        TheSounds.Play(left > 1 ? SoundTag.FX_EVENT_COUNTDOWN_SINGLE_A : SoundTag.FX_EVENT_COUNTDOWN_SINGLE_B);
    }

    protected override void OnTimerExpiration(float time, float duration)
    {
        ShowTime(1);
        CurrentLayout = LAYOUT_QUESTION;
        Resolve(-1);
    }

    // ---- the answer ----

    void OnAnswerClicked(int index)
    {
        StopTimer();
        Resolve(index);
    }

    void Resolve(int index)
    {
        bool isRight = index == correctAnswerIndex;
        foreach (var (i, answer) in answers.Index())
        {
            answer.Button.Interactable = false;
            answer.Pale(i != index && i != correctAnswerIndex);
        }
        Light(answerIndices.Count, isRight ? Kit.Green : Kit.Close);
        answerIndices.Add(index);
        TheSounds.Play(isRight ? SoundTag.FX_UI_COLLECT : SoundTag.FX_EVENT_FAIL);
        quizmaster.SetState(isRight ? Pemby.STATE_CHEER : Pemby.STATE_SAD);
        if (isRight)
            Celebrate(answers[index].Object);
        else if (index >= 0)
        {
            answers[index].Show(QuizAnswer.State.WRONG);
            answers[index].Shake();
        }
        StartRoutine(ShowCorrectAnswer(answers[correctAnswerIndex], isRight));
    }

    /// <summary>The points fly to the others.</summary>
    void Celebrate(SceneObject chosen)
    {
        correctAnswerCount++;
        Score += ScorePerQuestion;
        var gain = ShowGain($"+{ScorePerQuestion}", chosen.ToWorld(new(0, chosen.Rect!.Height * 0.8f, 0)));
        gain.MoveTo(gain.Position, counterScore.Object.Position, GAIN_SECONDS, "easeInQuart", GAIN_DELAY, () =>
        {
            gain.Destroy();
            counterScore.Object.Swell();
        });
    }

    void Light(int lamp, Color color)
    {
        if (lamp >= lamps.Count)
            return;
        lamps[lamp].Color = color;
        lamps[lamp].Object.Swell();
    }

    /// <summary>It shines; if the player missed it, it blinks. Then the quiz goes on.</summary>
    IEnumerator<Wait> ShowCorrectAnswer(QuizAnswer answer, bool wasChosen)
    {
        for (int i = 0; i < BLINK_ANIMATION_COUNT; i++)
        {
            answer.Show(wasChosen || i % 2 == 0 ? QuizAnswer.State.CORRECT : QuizAnswer.State.NORMAL);
            yield return Wait.Seconds(BLINK_ANIMATION_PERIOD);
        }
        while (IsPaused)
            yield return Wait.Frame;
        quizmaster.SetState(Pemby.STATE_HINT);
        if (!NextQuestion())
            OnEnd(Score > 0);
    }
}
