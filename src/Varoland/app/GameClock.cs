namespace Varoland;

/// <summary>
/// The game's time of day and calendar. Game time runs with the engine's, and each new day of the player's begins at seven in
/// the morning of the next game day. The server's time is known from the backend's answers only.
/// </summary>
public sealed class GameClock
{
    const string KEY_TIME = "Uc2WZWPdT2";
    const string KEY_DAY = "FF4psJ4HXF";
    const string KEY_YEAR = "FF4psJ4HXF_YEAR";
    internal static readonly string[] Keys = [KEY_TIME, KEY_DAY, KEY_YEAR];
    const int SECONDS_PER_DAY = 86400;
    const int SECONDS_PER_HOUR = 3600;
    const int DAYS_PER_MONTH = 31;
    const float MORNING = 7 * SECONDS_PER_HOUR;

    double startTime;
    double startTimeReal;
    int dayOfYear;
    int year;
    long serverTicks;
    double serverTicksReadAt;
    DateTime serverTicksReadOn;

    public GameClock() => Restore();

    public static GameClock GetInstance() => Host.Current.State<GameClock>();

    /// <summary>Seconds of game time since the market opened.</summary>
    public float Time => (float)(startTime + Engine.Time.Now - startTimeReal);

    /// <summary>Whole seconds since midnight.</summary>
    public float Daytime => (long)Time % SECONDS_PER_DAY;

    public int HourOfDay => (int)Daytime / SECONDS_PER_HOUR;
    public int Days => (int)(Time / SECONDS_PER_DAY);
    public int Months => Days / DAYS_PER_MONTH;

    /// <summary>
    /// The server's date and time in ticks, or 0 as long as no answer of the backend carried one. It goes on between the answers:
    /// how long a player was away is measured by it.
    /// </summary>
    public long ServerTimestamp
    {
        get => serverTicks == 0 ? 0 : Math.Min(serverTicks + SinceAnswer.Ticks, DateTime.MaxValue.Ticks);
        set => (serverTicks, serverTicksReadAt, serverTicksReadOn) = (value, Engine.Time.RealNow, Engine.Time.Local.ToUniversalTime());
    }

    /// <summary>While the computer sleeps, only its own clock goes on; and that one can be set back.</summary>
    TimeSpan SinceAnswer
    {
        get
        {
            var (running, passed) = (
                TimeSpan.FromSeconds(Engine.Time.RealNow - serverTicksReadAt),
                Engine.Time.Local.ToUniversalTime() - serverTicksReadOn
            );
            return running > passed ? running : passed;
        }
    }

    /// <summary>Reads the stored time again. After a reset of the game there is none, and a new calendar begins.</summary>
    public void Restore()
    {
        var options = TheOptions;
        startTime = options.GetFLoat(KEY_TIME, MORNING);
        startTimeReal = Engine.Time.Now;
        dayOfYear = (int)options.GetFLoat(KEY_DAY, 0);
        // Earlier games kept the day alone.
        year = options.GetInt(KEY_YEAR, Engine.Time.Local.Year);
        TurnDay();
    }

    static (int, int) Today => (Engine.Time.Local.DayOfYear, Engine.Time.Local.Year);

    /// <summary>Midnight has passed since the game's day began.</summary>
    public bool IsDayOver => (dayOfYear, year) != Today;

    /// <summary>Goes on to the next morning if a new day of the player's has begun, and tells whether it has.</summary>
    public bool TurnDay()
    {
        if (!IsDayOver)
            return false;
        (dayOfYear, year) = Today;
        startTime += Engine.Time.Now - startTimeReal;
        startTimeReal = Engine.Time.Now;
        startTime += SECONDS_PER_DAY - startTime % SECONDS_PER_DAY + MORNING;
        return true;
    }

    public void Commit()
    {
        var options = TheOptions;
        options.SetFloat(KEY_TIME, Time);
        options.SetFloat(KEY_DAY, dayOfYear);
        options.SetInt(KEY_YEAR, year);
    }

    public override string ToString() =>
        $"Clock: [Time: {Time}, StartTime: {startTime}, Daytime: {Daytime}, HourOfDay: {HourOfDay}, Days: {Days}, Months: {Months}, "
        + $"ServerTimestamp: {ServerTimestamp}]";
}
