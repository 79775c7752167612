namespace Backend;

/// <summary>How often something was done, and the sum of the values that came with it.</summary>
sealed record Count(string What)
{
    public int Times { get; set; }
    public long Sum { get; set; }
}

/// <summary>Counts what players do; /api/reports shows it. Nothing tells who did it.</summary>
sealed class Reports : IResource
{
    internal sealed record Report(
        string Category,
        string Action,
        string Label,
        string Screen,
        string Timing,
        long? Value,
        string DimensionValue
    );

    public void Map(RouteGroupBuilder api, Store store)
    {
        var counts = store.All<Count>();

        api.MapPost("/reports", (Report report) =>
        {
            string[] parts = [report.Category, report.Action, report.Label, report.DimensionValue, report.Screen, report.Timing];
            string what = string.Join(' ', parts.Where(static part => part != ""));
            var count = counts.Find(c => c.What == what);
            if (count == null)
                counts.Add(count = new(what));
            count.Times++;
            count.Sum += report.Value ?? 0;
        });

        api.MapGet("/reports", () => counts.OrderByDescending(static c => c.Times)).WithMetadata(new Unsigned());
    }
}
