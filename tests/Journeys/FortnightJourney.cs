namespace Journeys;

/// <summary>
/// Two weeks of Anna's life with one game on several computers and at two servers, drawn by lot: what a player can do meets what can happen
/// to her. FORTNIGHTS=1000 plays more of them.
/// </summary>
public sealed class FortnightJourney
{
    [Fact]
    public Task WhateverHappensAnnaHasOneGame() => new Lives<Fortnight>("FORTNIGHT", 4, Fortnight.Plan, Fortnight.Play).Play();
}
