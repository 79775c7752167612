namespace Varoland;

/// <summary>Products that go well together on one board.</summary>
public sealed class Match3TypePack
{
    public string? Name { get; set; }
    public Product[] Data { get; set; } = [];

    public bool Contains(Product? product) => product != null && Data.Contains(product);
}
