namespace Backend;

/// <summary>A line in which whoever is doubted least is next.</summary>
/// <param name="places">For so many at once.</param>
sealed class Line(int places)
{
    readonly PriorityQueue<TaskCompletionSource, (long Doubt, long Number)> waiting = new();
    int free = places;
    long latest;

    /// <param name="leaves">Ends the waiting of those who don't want it any more.</param>
    public async Task Wait(long doubt, CancellationToken leaves)
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (waiting)
        {
            if (free > 0)
            {
                free--;
                return;
            }
            waiting.Enqueue(turn, (doubt, latest++));
        }
        using var leaving = leaves.Register(() =>
        {
            lock (waiting)
                if (waiting.Remove(turn, out _, out _))
                    turn.SetCanceled(leaves);
        });
        await turn.Task;
    }

    public void Release()
    {
        lock (waiting)
            if (waiting.TryDequeue(out var next, out _))
                next.SetResult();
            else
                free++;
    }
}
