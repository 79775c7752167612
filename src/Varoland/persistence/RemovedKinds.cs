using System.Text;
using System.Text.Json.Nodes;

namespace Varoland;

/// <summary>Leaves out of a saved record what belongs to kinds of things that the game no longer has.</summary>
sealed class RemovedKinds
{
    const string ID = "$id";
    const string REFERENCE = "$ref";
    const string TYPE = "$type";
    const string VALUES = "$values";

    readonly IReadOnlyCollection<string> kinds;

    /// <summary>By its number what went with them: others may hold it, too.</summary>
    readonly Dictionary<string, JsonObject> removed = [];

    readonly List<string> names = [];

    RemovedKinds(IReadOnlyCollection<string> kinds) => this.kinds = kinds;

    public static ReadOnlySpan<byte> LeaveOut(ReadOnlySpan<byte> data, IReadOnlyCollection<string> kinds)
    {
        bool isFound = false;
        foreach (string kind in kinds)
            isFound |= data.IndexOf(Encoding.UTF8.GetBytes($"\"{kind}\"")) >= 0;
        if (!isFound || JsonNode.Parse(data) is not { } root)
            return data;
        var removal = new RemovedKinds(kinds);
        removal.Visit(root);
        Host.Current.Log.Warning($"Left out what the game no longer has: {string.Join(", ", removal.names)}");
        return Encoding.UTF8.GetBytes(root.ToJsonString());
    }

    void Visit(JsonNode? node)
    {
        if (node is JsonArray list)
            for (int i = 0; i < list.Count; i++)
                if (IsRemoved(list[i]))
                    list.RemoveAt(i--);
                else if (FindShared(list[i]) is { } shared)
                    list[i] = Apart(shared);
                else
                    Visit(list[i]);
        else if (node is JsonObject record)
            foreach (string key in record.Select(static field => field.Key).ToList())
                if (IsRemoved(record[key]))
                    record.Remove(key);
                else if (FindShared(record[key]) is { } shared)
                    record[key] = Apart(shared);
                else
                    Visit(record[key]);
    }

    bool IsRemoved(JsonNode? node)
    {
        if (FindShared(node) is { } known)
            return kinds.Contains(Read(known, TYPE));
        if (!kinds.Contains(Read(node, TYPE)))
            return false;
        names.Add(Read(node, nameof(Entity.m_ID)));
        Keep(node);
        return true;
    }

    void Keep(JsonNode? node)
    {
        foreach (var held in node is JsonArray list ? list : (node as JsonObject)?.Select(static field => field.Value) ?? [])
            Keep(held);
        if (Read(node, ID) is { Length: > 0 } id)
            removed[id] = (JsonObject)node!;
    }

    JsonObject? FindShared(JsonNode? node) => removed.GetValueOrDefault(Read(node, REFERENCE));

    /// <summary>A copy that is shared with nobody.</summary>
    JsonNode? Apart(JsonNode? node) =>
        node switch
        {
            JsonArray list => new JsonArray([.. list.Select(Apart)]),
            JsonObject record when record[VALUES] is { } values => Apart(values),
            JsonObject record when FindShared(record) is { } shared => Apart(shared),
            JsonObject record => new JsonObject(
                record.Where(static field => field.Key != ID).Select(f => KeyValuePair.Create(f.Key, Apart(f.Value)))
            ),
            _ => node?.DeepClone(),
        };

    static string Read(JsonNode? node, string key) =>
        node is JsonObject record && record[key] is JsonValue value && value.TryGetValue(out string? word) ? word : "";
}
