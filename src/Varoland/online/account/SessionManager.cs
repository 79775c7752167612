namespace Varoland;

/// <summary>Counts the seconds of play until somebody reports them.</summary>
public sealed class SessionManager : Singleton<SessionManager>
{
    Routine? counting;

    /// <summary>What the server hasn't heard of yet.</summary>
    public int PlayTime { get; set; }

    /// <summary>Goes on for as long as the game runs, however often it is started.</summary>
    public void StartSession() => counting ??= StartRoutine(CountSeconds());

    IEnumerator<Wait> CountSeconds()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            PlayTime++;
        }
    }
}
