namespace Varoland.Tests;

public sealed class PlayerRecordTests
{
    [Theory]
    [InlineData("0:1500,1:20", "[MONEY: 1500], [VARO_POINTS: 20]")]
    [InlineData("", "null")]
    [InlineData(null, "null")]
    [InlineData("0:5,", "null")]
    [InlineData("0:5,7", "null")]
    [InlineData("x:5", "[MONEY: 5]")]
    [InlineData("0:abc", "[MONEY: 0]")]
    [InlineData("0:5:9", "[MONEY: 5]")]
    [InlineData("99:-3", "[99: -3]")]
    public void AmountsTravelAsText(string? text, string meaning) =>
        Assert.Equal(meaning, PlayerEntity.ToDString(PlayerEntity.FromCSV<Currency>(text)));

    [Fact]
    public void APlayerTravelsWithoutRank()
    {
        var player = new PlayerEntity
        {
            Id = "7",
            AvatarId = -1,
            Position = 9,
            SessionDuration = 60,
            Currencies = { [Currency.WOOD] = 7, [Currency.MONEY] = 2 },
        };
        string json = player.ToJson();
        Assert.Equal(
            """{"ID":"7","SU":"","RT":"","NN":"","MN":"","AD":"-1","CC":"","CR":"3:7,0:2","AC":"","""
                + "\"MS\":0,\"RK\":0,\"PT\":0,\"SD\":60,\"HFC\":\"\",\"HF\":\"\"}",
            json
        );
        var read = Assert.Single(PlayerListEntity.FromJson("{\"Data\":[" + json + "]}")!.Data);
        Assert.Equal((-1, 0, 0), (read.AvatarId, read.SessionDuration, read.Position));
        Assert.Equal(1, new PlayerEntity(new JsonPlayer { AD = "abc" }).AvatarId);
    }

    [Theory]
    [InlineData("""{"Data":[]}""", 0)]
    [InlineData("""{"Data":[{"ID":"1","new":[1]}]}""", 1)]
    [InlineData("""{"Data":[null]}""", null)]
    [InlineData("no json", null)]
    [InlineData("null", null)]
    public void AListIsReadWholeOrNotAtAll(string text, int? count) => Assert.Equal(count, PlayerListEntity.FromJson(text)?.Data.Count);
}
