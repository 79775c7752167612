using System.Text.Json;

namespace Backend;

/// <summary>
/// Everything the server knows: a list for each kind of record, kept in one file if there is one. Of two servers with the same file only
/// the first one writes it.
/// </summary>
public sealed class Store : IDisposable
{
    readonly string? file;
    readonly FileStream? claim;
    readonly SemaphoreSlim turn = new(1);
    readonly Dictionary<string, object> lists = [];
    readonly Dictionary<string, JsonElement> unread = [];

    public Store(string? file)
    {
        if (file != null && (claim = Claim(file + ".lock")) != null)
            this.file = file;
        if (File.Exists(file))
            unread = Read(file);
        if (All<Player>().Count == 0)
            MadeUpPlayers.Move(this);
    }

    static FileStream? Claim(string file)
    {
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (IOException)
        {
            return null;
        }
    }

    Dictionary<string, JsonElement> Read(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(file)) ?? [];
        }
        catch (JsonException)
        {
            SetAside();
            return [];
        }
    }

    /// <summary>What can't be understood is kept beside, and begins anew.</summary>
    void SetAside()
    {
        if (file != null)
            File.Copy(file, file + ".damaged", overwrite: true);
    }

    /// <summary>The records of a kind, to read and to change.</summary>
    public List<T> All<T>()
    {
        string name = typeof(T).Name;
        if (!lists.TryGetValue(name, out object? list))
            lists[name] = list = unread.Remove(name, out var saved) ? Understand<T>(saved) : [];
        return (List<T>)list;
    }

    List<T> Understand<T>(JsonElement saved)
    {
        try
        {
            return saved.Deserialize<List<T>>() ?? [];
        }
        catch (JsonException)
        {
            SetAside();
            return [];
        }
    }

    internal async Task OneByOne(HttpContext context, RequestDelegate next)
    {
        await turn.WaitAsync(context.RequestAborted);
        try
        {
            await next(context);
            if (context.Request.Method != "GET")
                TrySave(context);
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Deletes a player with all that belongs to them.</summary>
    internal async Task Forget(string id)
    {
        await turn.WaitAsync();
        try
        {
            All<Player>().RemoveAll(p => p.ID == id);
            All<SaveGame>().RemoveAll(s => s.UserId == id);
            All<QuizPlayer>().RemoveAll(p => p.Id == id);
            All<Friendship>().RemoveAll(f => f.RequesterId == id || f.ReceiverId == id);
            All<Notification>().RemoveAll(n => n.ForId == id || n.SenderId == id);
            Save();
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>A full disk keeps nobody from playing: all is still known, and saved with the next change.</summary>
    void TrySave(HttpContext context)
    {
        try
        {
            Save();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            context.RequestServices.GetRequiredService<ILogger<Store>>().LogWarning("Nothing could be saved: {Reason}", e.Message);
        }
    }

    void Save()
    {
        if (file == null)
            return;
        var all = unread.ToDictionary(static e => e.Key, static e => (object)e.Value);
        foreach (var (name, list) in lists)
            all[name] = list;
        var how = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        // A program that can read it can play as any of its players.
        if (!OperatingSystem.IsWindows())
            how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var beside = new FileStream(file + ".new", how))
            JsonSerializer.Serialize(beside, all);
        File.Move(file + ".new", file, overwrite: true);
    }

    public void Dispose() => claim?.Dispose();
}
