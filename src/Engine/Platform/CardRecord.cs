namespace Engine;

/// <summary>Remembers how a graphics card did here, so that a bad one is tried once and not at every start.</summary>
public sealed class CardRecord(string? dataFolder)
{
    const string GOOD = "good";

    /// <summary>Begun and never ended: after the second time it seems to take the whole program down.</summary>
    const string BEGUN = "begun";
    const string BEGUN_AGAIN = "begun again";

    readonly string? path = dataFolder == null ? null : Path.Combine(dataFolder, "cache", "card");
    string state = "";

    public string Name { get; private set; } = "";

    /// <summary>Its trial goes on.</summary>
    public bool IsOpen => state is BEGUN or BEGUN_AGAIN;

    /// <summary>Whether a card of that name is better left alone. If not, its trial begins.</summary>
    public bool Refuses(string card)
    {
        Name = card;
        string[] lines = path != null && File.Exists(path) ? File.ReadAllLines(path) : [];
        state = lines is [var known, var last, ..] && known == card ? last : "";
        if (state is not ("" or GOOD or BEGUN))
            return true;
        if (state != GOOD)
            Write(state == "" ? BEGUN : BEGUN_AGAIN);
        return false;
    }

    public void Accept() => Write(GOOD);

    /// <summary>Leaves it alone from the next start on.</summary>
    public void Refuse(string why) => Write(why);

    /// <summary>The program ended well; the trial goes on next time.</summary>
    public void Close()
    {
        if (path != null && IsOpen)
            File.Delete(path);
    }

    void Write(string now)
    {
        state = now;
        if (path == null)
            return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllLines(path, [Name, now]);
        }
        // It will be tried again.
        catch (Exception e) when (Files.IsRefusal(e)) { }
    }
}
