namespace Varoland;

/// <summary>One player, as the server and friends see them.</summary>
public sealed partial class PlayerEntity
{
    const int AVATAR_WHEN_UNREADABLE = 1;

    public PlayerEntity() { }

    public PlayerEntity(JsonPlayer json)
    {
        (Id, SubId, PushId, Name, MarketName) = (json.ID, json.SU, json.RT, json.NN, json.MN);
        (CountryCode, StoreID, HFC) = (json.CC, json.HF, json.HFC);
        AvatarId = json.AD.ToInt(AVATAR_WHEN_UNREADABLE);
        (MarketLevel, Position, Score) = (json.MS, json.RK, json.PT);
        Currencies = FromCSV<Currency>(json.CR);
        Trophies = FromCSV<AchievableTag>(json.AC);
    }

    /// <summary>Given by the server.</summary>
    public string? Id { get; set; }

    /// <summary>Who they are at the sign-on service; empty without an account there.</summary>
    public string? SubId { get; set; }

    public string? PushId { get; set; }
    public string? Name { get; set; }
    public string? MarketName { get; set; }
    public string? CountryCode { get; set; }
    public string? StoreID { get; set; }

    /// <summary>Which of the fifteen faces, from 0; -1 for none.</summary>
    public int AvatarId { get; set; }

    public int MarketLevel { get; set; }

    /// <summary>The rank, as the server tells it.</summary>
    public int Position { get; set; }

    public long Score { get; set; }
    public Dictionary<Currency, int> Currencies { get; set; } = [];

    /// <summary>For each trophy the highest level that was reached.</summary>
    public Dictionary<AchievableTag, int> Trophies { get; set; } = [];

    /// <summary>Seconds of play since the last report.</summary>
    public int SessionDuration { get; set; }

    /// <summary>When the home store was chosen, as the server writes it.</summary>
    public string? HFC { get; set; }

    /// <summary>Somebody without a name or a face for a text that holds no record.</summary>
    public static PlayerEntity FromJson(string? text) => new(WireFormat.TryRead<JsonPlayer>(text ?? "") ?? new());

    public string ToJson() => WireFormat.Write(new JsonPlayer(this));

    /// <summary>For the log, where nothing may stand that lets others reach the device or the account.</summary>
    public override string ToString() =>
        $"Player[Id: {Id}, SubId: {Masked(SubId)}, PushId: {Masked(PushId)}, "
        + $"Name: {Name}, MarketName: {MarketName}, Avatar: {AvatarId}, MarketLevel: {MarketLevel}, CountryCode: {CountryCode}, Position: {Position}, Score: {Score}, "
        + $"StoreID: {StoreID}, HFC: {HFC}, Currencies: [{ToDString(Currencies)}], Trophies: [{ToDString(Trophies)}]]";

    static string Masked(string? secret) => string.IsNullOrEmpty(secret) ? "" : "…";
}

public sealed class PlayerListEntity
{
    public List<PlayerEntity> Data { get; set; } = [];

    /// <summary>Reads a wrapped list; nothing if it is none.</summary>
    public static PlayerListEntity? FromJson(string text) =>
        WireFormat.TryRead<JsonPlayerList>(text)?.Data is { } list && !list.Contains(null!)
            ? new() { Data = list.ConvertAll(static p => new PlayerEntity(p)) }
            : null;
}
