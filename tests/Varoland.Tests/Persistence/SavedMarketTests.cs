using System.Text.Json;

namespace Varoland.Tests;

/// <summary>
/// Players come back with markets that earlier versions saved. SavedMarkets holds one and the same small market in each form that it ever
/// had, numbered in their order. After a change of the form this test leaves the newest one as SavedMarkets/today.json beside its program:
/// read it, and copy it to the others under the next number.
/// </summary>
public sealed class SavedMarketTests : OpenMarket
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Persistence", "SavedMarkets");

    public static TheoryData<int> Forms => [.. Enumerable.Range(1, int.MaxValue).TakeWhile(static form => File.Exists(PathOf(form)))];

    static string PathOf(int form) => Path.Combine(Folder, $"{form}.json");

    static byte[] SaveAgain(int form) => SaveFormat.Write(SaveFormat.Read<MarketEntity>(File.ReadAllBytes(PathOf(form))));

    [Theory]
    [MemberData(nameof(Forms))]
    public void NothingOfAnEarlierMarketIsLost(int form)
    {
        int newest = Forms.Count;
        File.WriteAllBytes(Path.Combine(Folder, "today.json"), SaveAgain(newest));
        using var expected = JsonDocument.Parse(File.ReadAllBytes(PathOf(newest)));
        using var read = JsonDocument.Parse(SaveAgain(form));
        Assert.Equal([], Lost(expected.RootElement.GetProperty("Content"), read.RootElement.GetProperty("Content"), "Market"));
    }

    /// <summary>Names what stands in the first and not in the second. Fields may be added; IDs only tell which objects are shared.</summary>
    static IEnumerable<string> Lost(JsonElement expected, JsonElement read, string path)
    {
        if (expected.ValueKind != read.ValueKind)
            return [$"{path}: {expected} is {read}"];
        return expected.ValueKind switch
        {
            JsonValueKind.Object => expected
                .EnumerateObject()
                .Where(static field => field.Name != "$id")
                .SelectMany(field =>
                    read.TryGetProperty(field.Name, out var value)
                        ? Lost(field.Value, value, $"{path}.{field.Name}")
                        : [$"{path}.{field.Name} is gone"]
                ),
            JsonValueKind.Array when expected.GetArrayLength() == read.GetArrayLength() => expected
                .EnumerateArray()
                .Zip(read.EnumerateArray())
                .SelectMany((pair, i) => Lost(pair.First, pair.Second, $"{path}[{i}]")),
            _ => expected.GetRawText() == read.GetRawText() ? [] : [$"{path}: {expected} is {read}"],
        };
    }

    [Theory]
    [MemberData(nameof(Forms))]
    public void AnEarlierMarketOpens(int form)
    {
        host.Storage.Write(SaveUtils.GetPath("market", index: 0), File.ReadAllBytes(PathOf(form)));
        Open();
        Assert.Equal((4, "Corner shop"), (market.Level, market.Name));
        var shelf = Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.Equal(("apple", 21, new Vector2(4, 3)), (shelf.Product.Name, shelf.Amount, shelf.Entity.Position));
        Assert.Equal(["Chris", "Gemma"], ThePeople.Staff.Select(static s => s.Entity.Name));
        Assert.Equal(
            (1, 1, 1, 1),
            (
                TheFloor.GetElementCount<Checkout>(),
                TheFloor.GetElementCount<BakingStation>(),
                TheFloor.GetElementCount<Decor>(),
                TheFloor.GetElementCount<Rubbish>()
            )
        );
    }
}
