namespace Engine;

/// <summary>Opens pages in the player's browser.</summary>
public sealed class Links(Host host)
{
    /// <summary>How the system does it; without a window nothing does.</summary>
    public Func<Uri, bool>? Opener { get; set; }

    /// <summary>The latest one opened nowhere, and the next one hardly will: there may be no browser.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Only web pages: whatever else a link names, such as a file or a program, is refused. True if the system took it.</summary>
    public bool Open(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            host.Log.Warning("Only links to web pages are opened");
            return false;
        }
        HasFailed = Opener?.Invoke(address) != true;
        return !HasFailed;
    }
}
