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

    /// <summary>Keeps what is to be told until the deed is done; false when there is none.</summary>
    internal static bool Postpone(Action telling)
    {
        var doing = Host.Current.State<Doing>();
        if (doing.Depth > 0)
            doing.Waiting.Enqueue(telling);
        return doing.Depth > 0;
    }

    sealed class Doing
    {
        public int Depth { get; set; }
        public Queue<Action> Waiting { get; } = new();
    }
}
