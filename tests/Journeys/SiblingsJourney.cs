namespace Journeys;

/// <summary>
/// Two weeks of the laptop that Jo, Kim and Lea share, at home and at two servers where their friends are, drawn by lot. SIBLINGS=100 plays more
/// of them.
/// </summary>
public sealed class SiblingsJourney
{
    [Fact]
    public Task WhateverHappensEverybodyHasTheirMarket() => new Lives<Siblings>("SIBLING", 4, Siblings.Plan, Siblings.Play).Play();
}
