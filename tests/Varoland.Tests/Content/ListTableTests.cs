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

    const string HEADER = "ID;MarketLevel;Level;Capacities;Price;Type";

    /// <summary>Columns and rows may stand anywhere.</summary>
    static string Take(string list, string header, params string[] rows)
    {
        List<ListTable.Row> table = [.. rows.Prepend(header).Select(static (r, i) => new ListTable.Row(i + 1, r.Split(';')))];
        return Shelves.Parse(list, Shelves.Arrange(list, table));
    }

    [Fact]
    public void ChangesOnlyWhatTheTableChanges()
    {
        string[] written = [.. Shelves.Write(SHELVES, CultureInfo.GetCultureInfo("de-DE")).Select(static r => string.Join(';', r))];
        Assert.Equal("Shelf_g8_m2_l1 2;;2;1;34;;0;;;CANDIES", written[^1]);
        Assert.Equal(SHELVES, Take(SHELVES, written[0], written[1..]));
        Assert.Equal(SHELVES, Take(SHELVES, written[0], [.. written[1..].Reverse()]));
        Assert.Equal(
            SHELVES
                .Replace("[18]", "[20]")
                .Replace("\"UpgradePrice\": 1550", "\"Price\": 850, \"UpgradePrice\": 1550")
                .Replace("34]", "35, 36]"),
            Take(
                SHELVES,
                "Price;note;ID;Type;Level;MarketLevel;Capacities",
                "850;;Shelf_g8_m2_l1 3;CANDIES;1;2;36",
                "850;;Shelf_g8_m2_l1;CANDIES;1;2;27",
                ";;;;;;",
                "850;cheap;Shelf_g8_m2_l1 2;CANDIES;1;2;35",
                "60;;Shelf_g1_m1_l1;FRUITS_AND_VEGETABLES;1;1;20"
            )
        );
        // Who isn't in the table keeps what they have.
        Assert.Equal(SHELVES.Replace("[18]", "[19]"), Take(SHELVES, HEADER, "Shelf_g1_m1_l1;1;1;19;60;FRUITS_AND_VEGETABLES"));
    }

    const string SWEETS = "Shelf_g8_m2_l1;2;1;27;850;CANDIES";

    [Theory]
    [InlineData("ID;MarketLevel;Level;Capacities;Cost;Type", SWEETS, "The first row must name each of these columns once: Price")]
    [InlineData("MarketLevel;Level;Capacities;Price;Type;Type", SWEETS, "The first row must name each of these columns once: ID, Type")]
    [InlineData(HEADER, ";2;1;27;850;CANDIES", "Line 2: Shelves.json has no record \"\"")]
    [InlineData(HEADER, "Shelf_g9_m9_l9;2;1;27;850;CANDIES", "Line 2: Shelves.json has no record \"Shelf_g9_m9_l9\"")]
    [InlineData(HEADER, "Shelf_g8_m2_l1;3;1;27;850;CANDIES", "Line 2: MarketLevel of Shelf_g8_m2_l1 is 2, not \"3\"")]
    [InlineData(HEADER, SWEETS + "/" + SWEETS, "Line 3: Shelf_g8_m2_l1 appears twice")]
    [InlineData(HEADER, "Shelf_g8_m2_l1 2;2;1;27;850;CANDIES", "Line 2: there is a Shelf_g8_m2_l1 2, but no 1")]
    [InlineData(
        HEADER,
        "Shelf_g1_m1_l1;1;1;18.5;;FRUITS_AND_VEGETABLES",
        "Line 2: Capacities can't be \"18.5\"\nLine 2: Price can't be \"\""
    )]
    [InlineData(HEADER, SWEETS + "/Shelf_g8_m2_l1 2;2;1;34;900;CANDIES", "Line 3: Price is 900 here, but 850 in line 2")]
    public void NamesWhatDoesNotFit(string header, string rows, string faults) =>
        Assert.Equal(faults, Assert.Throws<ContentException>(() => Take(SHELVES, header, rows.Split('/'))).Message);

    [Fact]
    public void WhoLikesWhatIsATableToo()
    {
        const string list = """
            [
              {"ID": "Customer_g1", "ShoppingList": ["Product_g5_1", "Product_g1_1"]}, // The first.
              {"ID": "Customer_g14", "ShoppingList": ["Product_g1_2"]}
            ]
            """;
        var table = ListTable.Named("Customers")!;
        string[][] written = [.. table.Write(list, CultureInfo.InvariantCulture)];
        Assert.Equal("Name;Type;Index;ECO;PARENTS", string.Join(';', written[0]));
        Assert.Contains("carrot;FRUITS_AND_VEGETABLES;2;;1", written.Select(static r => string.Join(';', r)));
        Assert.Equal(list, Take([.. written.Reverse().Prepend(written[0]).SkipLast(1)]));
        Assert.Equal(
            list.Replace("\"Product_g5_1\", \"Product_g1_1\"", "\"Product_g5_1\", \"Product_g1_2\"")
                .Replace("[\"Product_g1_2\"]}\n", "[]}\n"),
            Take(
                ["PARENTS", "Index", "ECO", "Type", "note"],
                ["yes", "2", "1", "'FRUITS_AND_VEGETABLES'", ""],
                ["0", "1", "-1", "FRUITS_AND_VEGETABLES"],
                ["", "", "", "", ""]
            )
        );
        Assert.Equal(
            "Line 2: there is no product DAIRY 77\nLine 4: DAIRY 1 appears twice",
            Assert.Throws<ContentException>(() => Take(written[0], ["", "DAIRY", "77"], ["", "DAIRY", "1"], ["", "DAIRY", "1"])).Message
        );

        string Take(params string[][] rows) => table.Take(list, [.. rows.Select(static (r, i) => new ListTable.Row(i + 1, r))]);
    }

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
