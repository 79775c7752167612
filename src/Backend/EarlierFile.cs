using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.Data.Sqlite;

namespace Backend;

/// <summary>The server once kept a list for each kind of record in one file of JSON. What stands there is taken over once.</summary>
sealed class EarlierFile(string database, ILogger log)
{
    sealed record Notification(string Id, string ForId, string SenderId, NotificationType NotificationType, NotificationData Data)
    {
        public int NotificationHandledType { get; init; }
    }

    sealed class NoNull : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }

    static readonly JsonSerializerOptions Tolerant = new() { Converters = { new NoNull() } };

    readonly string file = Path.ChangeExtension(database, ".json");
    Dictionary<string, JsonElement> lists = [];

    public void TakeOver(Database data)
    {
        if (!File.Exists(file))
            return;
        try
        {
            lists = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(file)) ?? [];
        }
        catch (JsonException e)
        {
            log.LogError("{File} is damaged, and the server begins anew: {Reason}", file, e.Message);
        }
        Take<Player>(player => Players.Keep(data, player));
        Take<SaveGame>(game => SaveGames.Keep(data, game));
        Take<Friendship>(tie => Friendships.Keep(data, tie));
        Take<Trade>(trade => Trades.Keep(data, trade));
        Take<Notification>(letter =>
            data.Notify(letter.ForId, letter.SenderId, letter.NotificationType, letter.Data, letter.Id, letter.NotificationHandledType)
        );
        Take<QuizPlayer>(player => Quizzes.Keep(data, player));
        Take<QuizMatch>(match => Quizzes.Keep(data, match));
        Take<Count>(count => Reports.Keep(data, count));
    }

    void Take<T>(Action<T> keep)
    {
        if (!lists.TryGetValue(typeof(T).Name, out var list) || list.ValueKind != JsonValueKind.Array)
            return;
        foreach (var record in list.EnumerateArray())
            try
            {
                if (record.Deserialize<T>(Tolerant) is { } understood)
                    keep(understood);
            }
            catch (Exception e) when (e is JsonException or SqliteException)
            {
                log.LogWarning("One {Kind} of {File} is left there: {Reason}", typeof(T).Name, file, e.Message);
            }
    }

    /// <summary>For people who want to look something up.</summary>
    public void SetAside()
    {
        if (File.Exists(file))
            File.Move(file, file + ".old", overwrite: true);
    }
}
