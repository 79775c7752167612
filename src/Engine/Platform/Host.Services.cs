namespace Engine;

public sealed partial class Host
{
    /// <summary>What this host draws on.</summary>
    public Screen Screen { get; private set; } = null!;

    /// <summary>Where pictures come from.</summary>
    public IPictures? Pictures { get; set; }

    public Preferences Preferences => field ??= new(this);

    void CreateServices()
    {
        Screen = Options.Screen ?? new MemoryScreen(Options.Width, Options.Height);
    }

    void StepServices() => Layouts.Run();

    public Tweens Tweens => field ??= new(this);

    void UpdateServices()
    {
        Tweens.Advance(Clock.FrameDelta);
        Layouts.RunFrame(this);
    }

    void Draw()
    {
        var canvas = Screen.Begin();
        Canvases.DrawWorld(canvas);
        Canvases.DrawScreen(canvas);
        Screen.End();
    }

    void SaveServices() => Preferences.Save();

    void DisposeServices()
    {
        Canvases.Dispose();
        Fonts.Dispose();
        Screen.Dispose();
    }
}
