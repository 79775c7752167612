namespace Varoland.Tests;

/// <summary>A host with nothing in it but what a test puts there. Errors in its log fail the test.</summary>
public abstract class SmallHost : IDisposable
{
    /// <summary>Only for what never comes: a machine may be very busy.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    protected readonly Host host;
    protected DateTime now = Circumstances.Start;

    /// <summary>A fault that the test causes itself.</summary>
    protected string? wantedFault;

    protected SmallHost(string? dataFolder = null, Uri? server = null, int seed = 1)
    {
        host = new(
            new()
            {
                Seed = seed,
                DataFolder = dataFolder,
                Server = server,
            }
        );
        host.Clock.LocalTime = () => now;
    }

    protected SceneObject Make(string name, params ReadOnlySpan<Component> parts)
    {
        var made = new SceneObject(name);
        foreach (var part in parts)
            made.Add(part);
        return made;
    }

    /// <summary>Runs frames until it is so.</summary>
    protected void Hear(Func<bool> isSo)
    {
        for (var end = DateTime.UtcNow + Patience; !isSo() && DateTime.UtcNow < end; host.Frame())
            Thread.Sleep(2);
        Assert.True(isSo());
    }

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        host.Enter();
        Assert.Equal("", string.Join("\n", host.Log.Errors.Where(e => wantedFault == null || !$"{e}".Contains(wantedFault))));
        host.Dispose();
    }
}
