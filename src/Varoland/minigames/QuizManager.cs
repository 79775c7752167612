namespace Varoland;

/// <summary>Holds the questions that can be played. Without the service that sends them there are none.</summary>
public sealed class QuizManager
{
    public static QuizManager GetInstance() => Host.Current.State<QuizManager>();

    /// <summary>0 is the player's own quiz, 1 one against a friend.</summary>
    public bool HasQuiz(int type) => false;
}
