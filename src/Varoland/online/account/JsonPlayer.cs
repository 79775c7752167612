using System.Globalization;

namespace Varoland;

/// <summary>A player on the wire.</summary>
public sealed class JsonPlayer
{
    public JsonPlayer() { }

    public JsonPlayer(PlayerEntity player)
    {
        (ID, SU, RT, NN, MN) = (player.Id, player.SubId, player.PushId, player.Name, player.MarketName);
        AD = player.AvatarId.ToString(CultureInfo.InvariantCulture);
        (CC, HFC, HF) = (player.CountryCode, player.HFC, player.StoreID);
        (CR, AC) = (PlayerEntity.ToCSV(player.Currencies), PlayerEntity.ToCSV(player.Trophies));
        (MS, PT, SD) = (player.MarketLevel, player.Score, player.SessionDuration);
    }

    public string? ID { get; set; }
    public string? SU { get; set; }
    public string? RT { get; set; }
    public string? NN { get; set; }
    public string? MN { get; set; }
    public string? AD { get; set; }
    public string? CC { get; set; }
    public string? CR { get; set; }
    public string? AC { get; set; }
    public int MS { get; set; }

    /// <summary>Only the server knows the rank.</summary>
    public int RK { get; set; }

    public long PT { get; set; }
    public int SD { get; set; }
    public string? HFC { get; set; }
    public string? HF { get; set; }
}

public sealed class JsonPlayerList
{
    public List<JsonPlayer>? Data { get; set; }
}
