namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogLine(LogLevel Level, string Text, Exception? Failure)
{
    public override string ToString() => Failure == null ? Text : $"{Text}: {Failure}";
}

/// <summary>The log of a host. It always keeps the first errors, so that tests can ask for them; the rest only while switched on.</summary>
public sealed class Log
{
    const int KEPT = 500;
    readonly Queue<LogLine> lines = new();
    readonly List<LogLine> errors = [];
    readonly HashSet<string> said = [];
    bool isTelling;

    public bool Enabled { get; set; } = true;

    /// <summary>From this level on, lines are written to the console as well.</summary>
    public LogLevel? Echo { get; set; }

    public IEnumerable<LogLine> Lines => lines;
    public IReadOnlyList<LogLine> Errors => errors;
    public int ErrorCount { get; private set; }

    /// <summary>What a listener writes itself is kept, but not told again.</summary>
    public Event<Action<LogLine>> Written { get; } = new();

    public void Info(string text) => Write(new(LogLevel.Info, text, null));

    public void Warning(string text) => Write(new(LogLevel.Warning, text, null));

    public void Error(string text, Exception? failure = null) => Write(new(LogLevel.Error, text, failure));

    /// <summary>Says each text only once in the host's life, for things that are asked for again and again.</summary>
    public void Once(string text)
    {
        if (said.Add(text))
            Warning(text);
    }

    void Write(LogLine line)
    {
        if (line.Level == LogLevel.Error)
        {
            ErrorCount++;
            if (errors.Count < KEPT)
                errors.Add(line);
        }
        else if (!Enabled)
            return;
        lines.Enqueue(line);
        if (lines.Count > KEPT)
            lines.Dequeue();
        if (line.Level >= Echo)
            Terminal.Say(line);
        if (isTelling)
            return;
        isTelling = true;
        Written.TellNow(l => l(line));
        isTelling = false;
    }
}
