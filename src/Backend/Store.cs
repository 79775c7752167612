using System.Text.Json;

namespace Backend;

/// <summary>Everything the server knows: a list for each kind of record, kept in one file if there is one.</summary>
public sealed class Store
{
    readonly string? file;
    readonly SemaphoreSlim turn = new(1);
    readonly Dictionary<string, object> lists = [];
    readonly Dictionary<string, JsonElement> unread = [];

    public Store(string? file)
    {
        this.file = file;
        if (File.Exists(file))
            unread = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(file))!;
        if (All<Player>().Count == 0)
            MadeUpPlayers.Move(this);
    }

    /// <summary>The records of a kind, to read and to change.</summary>
    public List<T> All<T>()
    {
        string name = typeof(T).Name;
        if (!lists.TryGetValue(name, out object? list))
            lists[name] = list = unread.Remove(name, out var saved) ? saved.Deserialize<List<T>>()! : new List<T>();
        return (List<T>)list;
    }

    internal async Task OneByOne(HttpContext context, RequestDelegate next)
    {
        await turn.WaitAsync(context.RequestAborted);
        try
        {
            await next(context);
            if (context.Request.Method != "GET")
                Save();
        }
        finally
        {
            turn.Release();
        }
    }

    void Save()
    {
        if (file == null)
            return;
        var all = unread.ToDictionary(static e => e.Key, static e => (object)e.Value);
        foreach (var (name, list) in lists)
            all[name] = list;
        File.WriteAllBytes(file + ".new", JsonSerializer.SerializeToUtf8Bytes(all));
        File.Move(file + ".new", file, overwrite: true);
    }
}
