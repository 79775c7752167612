namespace Backend;

/// <summary>How often something was done, and the sum of the values that came with it.</summary>
sealed record Count(string What, int Times, long Sum);

/// <summary>Counts what players do; /api/reports shows it. Nothing tells who did it.</summary>
sealed class Reports : IKeepingResource
{
    /// <summary>The game does some hundreds of things; who made up more would fill the disk.</summary>
    const int MOST_KINDS = 20_000;

    const int MOST_SHOWN = 1000;

    const int LONGEST = 500;

    internal sealed record Report(
        string Category,
        string Action,
        string Label,
        string Screen,
        string Timing,
        long? Value,
        string DimensionValue
    );

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapPost("/reports", (Report report, HttpContext caller) =>
            {
                string[] parts = [report.Category, report.Action, report.Label, report.DimensionValue, report.Screen, report.Timing];
                string what = string.Join(' ', parts.Where(static part => part != ""));
                long value = report.Value ?? 0;
                if (data.Write($"update counts set times = times + 1, total = total + {value} where what = {what}") > 0)
                    return Results.Ok();
                if (caller.Site().IsOpen && !caller.Limits().Reports.Allows(Site.PlaceOf(caller.Connection)))
                    return Limits.Reached;
                data.Write(
                    $"""
                    insert into counts (what, times, total) select {what}, 1, {value}
                    where (select count(*) from counts) < {MOST_KINDS} and length({what}) < {LONGEST}
                    """
                );
                return Results.Ok();
            })
            .ForAll();

        api.MapGet("/reports", () =>
                data.Read($"select * from counts order by times desc limit {MOST_SHOWN}", static row => new Count(
                    row.Text("what"),
                    row.Int("times"),
                    row.Long("total")
                ))
            )
            .WithMetadata(new Unsigned())
            .ForAll();
    }
}
