namespace Varoland;

/// <summary>One running effect.</summary>
public sealed partial class Effect : Component;
