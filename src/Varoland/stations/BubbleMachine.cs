namespace Varoland;

/// <summary>A decoration that blows bubbles.</summary>
public sealed class BubbleMachine : Decor;
