using System.Reflection;

namespace Varoland.Tests;

public sealed class EventRulesTests
{
    /// <summary>Whoever listens to an event of the language must remember to stop, on every way out.</summary>
    [Fact]
    public void TheGameTellsOnlyThroughEventsThatEndByThemselves() =>
        Assert.Empty(
            typeof(Game)
                .Assembly.GetTypes()
                .SelectMany(static t =>
                    t.GetEvents(
                        BindingFlags.DeclaredOnly
                            | BindingFlags.Instance
                            | BindingFlags.Static
                            | BindingFlags.Public
                            | BindingFlags.NonPublic
                    )
                )
                .Select(static e => $"{e.DeclaringType}.{e.Name}")
        );
}
