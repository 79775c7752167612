namespace Varoland;

/// <summary>What people tune, such as a price: a saved record takes it from the lists of today.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TermAttribute : Attribute;
