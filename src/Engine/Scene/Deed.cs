namespace Engine;

/// <summary>
/// While one lasts, events wait: what is paid, given and counted together is changed whole before anybody hears of it.
/// <code>using var deed = new Deed();</code>
/// </summary>
public sealed class Deed : IDisposable
{
    readonly Doing doing = Host.Current.State<Doing>();

    public Deed() => doing.Depth++;

    public void Dispose()
    {
        doing.Depth--;
        while (doing.Depth == 0 && doing.Waiting.TryDequeue(out var telling))
            telling();
    }

    internal static bool IsUnderWay => Host.Current.State<Doing>().Depth > 0;

    /// <summary>Keeps what is to be told until the deed is done.</summary>
    internal static void Postpone(Action telling) => Host.Current.State<Doing>().Waiting.Enqueue(telling);

    sealed class Doing
    {
        public int Depth { get; set; }
        public Queue<Action> Waiting { get; } = new();
    }
}
