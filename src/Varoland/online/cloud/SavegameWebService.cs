using System.Globalization;
using Backend;

namespace Varoland;

/// <summary>What the server knows of a saved game without sending it.</summary>
public sealed class JsonSaveGameMeta
{
    public string? UserId { get; set; }
    public string? AppVersion { get; set; }

    /// <summary>Ticks of local time.</summary>
    public string? GameSavedOn { get; set; }

    // Not every server tells them.
    public string? Earlier { get; set; }
    public string? Market { get; set; }
    public string? Level { get; set; }
    public string? Money { get; set; }
    public string? State { get; set; }
    public string? PlayedOn { get; set; }
    public string? Began { get; set; }
}

public sealed class SaveGameMetaEntity
{
    public SaveGameMetaEntity() => Date = PlayedOn = Time.Local;

    public SaveGameMetaEntity(JsonSaveGameMeta json)
    {
        Id = json.UserId;
        Version = Version.TryParse(json.AppVersion, out var version) ? version : null;
        Date = DateOf(json.GameSavedOn) ?? new();
        PlayedOn = DateOf(json.PlayedOn) ?? Date;
        Name = HasData ? Date.Ticks : 0;
        Earlier = [.. (json.Earlier ?? "").Split(' ').Select(NumberOf).Where(static date => date > 0)];
        TellsAllEarlier = json.Earlier != null && Earlier.Count < GameServer.MOST_EARLIER_COPIES;
        State = NumberOf(json.State);
        Began = json.Began ?? "";
        Facts = new(json.Market ?? "", json.Level.ToInt(0), json.Money.ToInt(0));
    }

    static long NumberOf(string? text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;

    /// <summary>Nothing if it isn't known.</summary>
    internal static DateTime? DateOf(string? text) =>
        NumberOf(text) is > 0 and var ticks && ticks <= DateTime.MaxValue.Ticks ? new(ticks) : null;

    public string? Id { get; }
    public Version? Version { get; }
    public DateTime Date { get; }

    /// <summary>When somebody last did something in it. Earlier games only tell when they sent it.</summary>
    public DateTime PlayedOn { get; }

    /// <summary>Its date, or 0 if there is none.</summary>
    public long Name { get; }

    /// <summary>The names of the copies that it builds on, or whose place it has taken.</summary>
    public IReadOnlyCollection<long> Earlier { get; } = [];

    /// <summary>There are no more of them. Some servers tell none, and none tells more than a certain number.</summary>
    public bool TellsAllEarlier { get; }

    /// <summary>The save that it holds, or 0 if the server doesn't say.</summary>
    public long State { get; }

    /// <summary>When the game began. Empty if an earlier version or server has kept it.</summary>
    public string Began { get; } = "";

    public GameFacts Facts { get; } = new("", 0, 0);
    public bool HasData => Version != null;

    public override string ToString() =>
        $"Meta[Id: {Id}, Version: {Version}, "
        + $"Date: {Date.ToString("dd.MM.yyyy hh:mm:ss", CultureInfo.InvariantCulture)} ({Date.Ticks}), HasData: {HasData}]";
}

/// <summary>One saved game for each player.</summary>
public sealed class SavegameWebService : VaroWebService
{
    public const string API_PATH_SAVE_GAME = "savegame";
    public const string API_PATH_SAVE_GAME_META = "savegame/metadata";

    static readonly TimeSpan MetaPatience = TimeSpan.FromSeconds(10);

    /// <summary>The answer of a server that holds a copy from elsewhere.</summary>
    const int PRECONDITION_FAILED = 412;

    /// <summary>The server has kept another copy in place of the latest one that was sent.</summary>
    public bool WasRefused => LatestStatusCode == PRECONDITION_FAILED;

    public void UpdateSaveGame(string userId, byte[] content, Action<bool>? callback, long state = 0) =>
        CreateUpload(userId, content, state, callback).Send();

    /// <summary>Nobody can wait for it longer than a moment: the game ends.</summary>
    public bool UpdateSaveGameAtOnce(string userId, byte[] content, long state, TimeSpan patience)
    {
        bool isSent = false;
        CreateUpload(userId, content, state, isTaken => isSent = isTaken).SendAtOnce(patience);
        return isSent;
    }

    HttpRequest CreateUpload(string userId, byte[] content, long state, Action<bool>? callback)
    {
        long time = Time.Local.Ticks;
        string condition = KnownCopies.Condition;
        KnownCopies.Add(new(time, state));
        // Known after a crash, too: else the player would have to choose between two copies of one game.
        Host.Current.Storage.Save();
        var request = CreateRequest(GetUri(API_PATH_SAVE_GAME, QUERY_PARAMETER_USER_ID + userId), "POST", (request, answer) =>
            HandleResponse(request, answer, (code, _, _, _) =>
            {
                // The player may have signed out since, and the game that is played now has nothing to do with it.
                if (IsSuccess(code) && userId == ThePlayer.GetPlayerId())
                    KnownCopies.Hold(new(time, state));
                callback?.Invoke(IsSuccess(code));
            })
        );
        request.Form =
        [
            new(FORM_DATA_SAVE_GAME, content, "data.zip"),
            new(FORM_DATA_APP_VERSION, Game.Version),
            new(FORM_DATA_TIMESTAMP, time.ToString(CultureInfo.InvariantCulture)),
            new("state", state.ToString(CultureInfo.InvariantCulture)),
            new("playedOn", TheGame.LatestPlay.Ticks.ToString(CultureInfo.InvariantCulture)),
            new("began", TheGame.SavedBelongings.Opening ?? ""),
            .. GameFacts.OfThisGame.ToForm(),
        ];
        // At home nobody else sends any.
        if (!Endpoints.IsHome)
            request.AddHeader("If-Match", condition);
        string checksum = Security.Checksum(content).ToString(CultureInfo.InvariantCulture);
        return request
            .AddHeader(HEADER_FIELD_ACCEPT, CONTENT_TYPE_APPLICATION_JSON)
            .AddHeader(HEADER_FIELD_AUTHORIZATION, Security.GetAuthHeader(checksum));
    }

    /// <summary>The callback gets the sum that the server made of it, too.</summary>
    public void GetSaveGame(string userId, Action<bool, string?, byte[]?> callback) =>
        Send(
            "GET",
            API_PATH_SAVE_GAME,
            [QUERY_PARAMETER_USER_ID + userId],
            null,
            (code, _, answer, _) =>
            {
                if (IsSuccess(code))
                    callback(true, answer!.Headers.GetValueOrDefault(HEADER_FIELD_CHECKSUM), answer.Body);
                else
                    callback(false, null, null);
            },
            isJson: false
        );

    /// <summary>
    /// The callback gets a record without data if there is no save, and nothing if the server didn't answer. Much waits for it, so a silent
    /// server is given up soon.
    /// </summary>
    public void GetSaveGameMeta(string userId, Action<SaveGameMetaEntity?> callback) => CreateMetaRequest(userId, callback).Send();

    /// <inheritdoc cref="UpdateSaveGameAtOnce"/>
    public SaveGameMetaEntity? GetSaveGameMetaAtOnce(string userId, TimeSpan patience)
    {
        SaveGameMetaEntity? found = null;
        CreateMetaRequest(userId, meta => found = meta).SendAtOnce(patience);
        return found;
    }

    HttpRequest CreateMetaRequest(string userId, Action<SaveGameMetaEntity?> callback)
    {
        var request = CreateRequest(GetUri(API_PATH_SAVE_GAME_META, QUERY_PARAMETER_USER_ID + userId), (request, answer) =>
            HandleResponse(request, answer, (code, _, _, _) =>
            {
                if (code is ResponseCode.NOT_FOUND or ResponseCode.NO_DATA)
                    callback(new());
                else
                    callback(IsSuccess(code) && WireFormat.TryRead<JsonSaveGameMeta>(answer!.Text) is { } meta ? new(meta) : null);
            })
        );
        request.Timeout = MetaPatience;
        return request.AddHeader(HEADER_FIELD_AUTHORIZATION, Security.GetAuthHeader(""));
    }
}
