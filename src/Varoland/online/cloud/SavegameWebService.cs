using System.Globalization;

namespace Varoland;

/// <summary>What the server knows of a saved game without sending it.</summary>
public sealed class JsonSaveGameMeta
{
    public string? UserId { get; set; }
    public string? AppVersion { get; set; }

    /// <summary>Ticks of local time.</summary>
    public string? GameSavedOn { get; set; }
}

public sealed class SaveGameMetaEntity
{
    public SaveGameMetaEntity() { }

    public SaveGameMetaEntity(JsonSaveGameMeta json)
    {
        Id = json.UserId;
        Version = Version.TryParse(json.AppVersion, out var version) ? version : null;
        _ = long.TryParse(json.GameSavedOn, NumberStyles.Integer, CultureInfo.InvariantCulture, out long ticks);
        Date = new(ticks >= 0 && ticks <= DateTime.MaxValue.Ticks ? ticks : 0);
    }

    public string? Id { get; }
    public Version? Version { get; }
    public DateTime Date { get; } = Time.Local;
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

    const string KEY_LATEST_DATE = "CLOUD_SAVE_SENT";

    /// <summary>The date of what this machine has sent last, whether the answer came or not.</summary>
    public static long LatestDate
    {
        get => TheOptions.GetLong(KEY_LATEST_DATE);
        private set => TheOptions.SetLong(KEY_LATEST_DATE, value);
    }

    public void UpdateSaveGame(string userId, byte[] content, Action<bool>? callback)
    {
        long time = LatestDate = Time.Local.Ticks;
        // Known after a crash, too: else the player would have to choose between two copies of one game.
        Host.Current.Storage.SaveAside();
        var request = CreateRequest(GetUri(API_PATH_SAVE_GAME, QUERY_PARAMETER_USER_ID + userId), "POST", (request, answer) =>
            HandleResponse(request, answer, (code, _, _, _) =>
            {
                if (IsSuccess(code))
                    TheOptions.SetLong(Option.CLOUD_SAVE_TIMESTAMP, time);
                callback?.Invoke(IsSuccess(code));
            })
        );
        request.Form =
        [
            new(FORM_DATA_SAVE_GAME, content, "data.zip"),
            new(FORM_DATA_APP_VERSION, Game.Version),
            new(FORM_DATA_TIMESTAMP, time.ToString(CultureInfo.InvariantCulture)),
        ];
        string checksum = Security.Checksum(content).ToString(CultureInfo.InvariantCulture);
        request
            .AddHeader(HEADER_FIELD_ACCEPT, CONTENT_TYPE_APPLICATION_JSON)
            .AddHeader(HEADER_FIELD_AUTHORIZATION, Security.GetAuthHeader(checksum))
            .Send();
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

    /// <summary>The callback gets a record without data if there is no save, and nothing if the server didn't answer.</summary>
    public void GetSaveGameMeta(string userId, Action<SaveGameMetaEntity?> callback) =>
        Send(
            "GET",
            API_PATH_SAVE_GAME_META,
            [QUERY_PARAMETER_USER_ID + userId],
            null,
            (code, _, answer, _) =>
            {
                if (code is ResponseCode.NOT_FOUND or ResponseCode.NO_DATA)
                    callback(new());
                else
                    callback(IsSuccess(code) && WireFormat.TryRead<JsonSaveGameMeta>(answer!.Text) is { } meta ? new(meta) : null);
            },
            isJson: false
        );
}
