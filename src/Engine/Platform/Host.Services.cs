namespace Engine;

public sealed partial class Host
{
    /// <summary>What this host draws on.</summary>
    public Screen Screen { get; private set; } = null!;

    /// <summary>Pointer and keys.</summary>
    public Pointer Pointer { get; private set; } = null!;

    /// <summary>Where pictures come from.</summary>
    public IPictures? Pictures { get; set; }

    void CreateServices()
    {
        Screen = new MemoryScreen(Options.Width, Options.Height);
        Pointer = new Pointer(this);
    }

    void StepServices() { }

    void UpdateServices() { }

    void Draw() { }

    void SaveServices() { }

    void DisposeServices() => Screen.Dispose();
}
