namespace Varoland;

/// <summary>Counts the seconds of play until somebody reports them.</summary>
public sealed class SessionManager : Singleton<SessionManager>
{
    int playTime;
    Routine? counting;

    /// <summary>What was counted since the last time somebody asked.</summary>
    public int GetPlayTime()
    {
        int seconds = playTime;
        playTime = 0;
        return seconds;
    }

    /// <summary>Goes on for as long as the game runs, however often it is started.</summary>
    public void StartSession() => counting ??= StartRoutine(CountSeconds());

    IEnumerator<Wait> CountSeconds()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            playTime++;
        }
    }
}
