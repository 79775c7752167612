using System.Globalization;

namespace Varoland.Tests;

public class ListTableTests
{
    const string SHELVES = """
        [
          // The smallest.
          {"ID": "Shelf_g1_m1_l1", "LevelMax": 2, "Price": 60, "Capacities": [18], "UpgradePrice": 430},
          {"ID": "Shelf_g8_m2_l1", "UpgradePrice": 1550,
            "Capacities": [27, 34]},
        ]

        """;

    static readonly ListTable Shelves = ListTable.Named("Shelves")!;

    static string Take(string list, params string[] rows) =>
        Shelves.Parse(list, [new(1, []), .. rows.Select(static (r, i) => new ListTable.Row(i + 2, r.Split(';')))]);

    [Fact]
    public void ChangesOnlyWhatTheTableChanges()
    {
        string[] rows = [.. Shelves.Write(SHELVES, CultureInfo.GetCultureInfo("de-DE")).Select(static r => string.Join(';', r)).Skip(1)];
        Assert.Equal([";;1;1;18;;60;;;FRUITS_AND_VEGETABLES", ";;2;1;27;;0;;;CANDIES", ";;2;1;34;;0;;;CANDIES"], rows);
        Assert.Equal(SHELVES, Take(SHELVES, rows));
        Assert.Equal(
            SHELVES
                .Replace("[18]", "[20]")
                .Replace("\"UpgradePrice\": 1550", "\"Price\": 850, \"UpgradePrice\": 1550")
                .Replace("34]", "35, 36]"),
            Take(
                SHELVES,
                ";;1;1;20;;60;;;FRUITS_AND_VEGETABLES;a note",
                ";;2;1;27;;850;;;CANDIES",
                ";;2;1;35;;850;;;CANDIES",
                ";;;;;;;;;",
                ";;2;1;36;;850;;;CANDIES"
            )
        );
        // Who isn't in the table keeps what they have.
        Assert.Equal(SHELVES.Replace("[18]", "[19]"), Take(SHELVES, ";;1;1;19;;60;;;FRUITS_AND_VEGETABLES"));
    }

    [Theory]
    [InlineData(";;1;9;18;;60;;;FRUITS_AND_VEGETABLES", "Line 2: Shelves.json has no such record")]
    [InlineData(";;1;1;18.5;;;;;FRUITS_AND_VEGETABLES", "Line 2: Capacities can't be \"18.5\"\nLine 2: Price can't be \"\"")]
    [InlineData(";;2;1;27;;850;;;CANDIES/;;2;1;34;;900;;;CANDIES", "Line 3: Price is 900 here, but 850 in line 2")]
    public void NamesWhatDoesNotFit(string rows, string faults) =>
        Assert.Equal(faults, Assert.Throws<ContentException>(() => Take(SHELVES, rows.Split('/'))).Message);

    [Fact]
    public void ReadsNumbersOfAllSpreadsheets()
    {
        var table = ListTable.Named("products")!;
        string list = """[{"ID": "Product_g5_1", "Name": "milk", "Price": 8, "Degeneration": 0.06}]""";
        Assert.Equal(
            """[{"ID": "Product_g5_1", "Name": "milk", "Price": 8.25, "Degeneration": 0.002, "RetailFactor": 2.5}]""",
            table.Parse(list, [new(1, []), new(2, "1;;;;;;;2.5;8,25;DAIRY;;;;2E-3".Split(';'))])
        );
    }
}
