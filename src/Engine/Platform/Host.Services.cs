using System.Diagnostics;
using SkiaSharp;

namespace Engine;

public sealed partial class Host
{
    long drawn;

    /// <summary>What this host draws on.</summary>
    public Screen Screen { get; private set; } = null!;

    /// <summary>Where pictures come from.</summary>
    public IPictures? Pictures { get; set; }

    public Preferences Preferences => field ??= new(this);

    /// <summary>The player's files.</summary>
    public Storage Storage => field ??= new(this);

    /// <summary>Pictures as they were drawn.</summary>
    public Rasters Rasters => field ??= new(this);

    /// <summary>What the cameras see.</summary>
    public Floor Floor => field ??= new(this);

    public Web Web => web ??= new(this);
    Web? web;

    public Links Links => field ??= new(this);

    public Notices Notices { get; } = new();

    /// <summary>Opens a camera that films in about so many pixels across and down; nothing where there is none.</summary>
    public Func<int, int, IWebcam?> OpenWebcam { get; set; } = static (_, _) => null;

    void CreateServices()
    {
        Screen = Options.Screen ?? new MemoryScreen(Options.Width, Options.Height);
        Screen.BeforePicture = DrawStill;
        if (!Options.Silent)
            Speaker.Open();
    }

    /// <summary>Where one can walk, and who does.</summary>
    public Navigation Navigation { get; } = new();

    void StepServices()
    {
        Layouts.Run();
        Navigation.Step();
        Physics.Step();
    }

    public Tweens Tweens => field ??= new(this);

    void UpdateServices()
    {
        Tweens.Advance(Clock.FrameDelta);
        Layouts.RunFrame(this);
        Speaker.Update();
    }

    internal FrameTimes LastFrame { get; private set; }

    void Draw()
    {
        // Without a window, pictures are drawn when a caller asks for them.
        if (Screen is MemoryScreen { DrawsEachFrame: false })
            return;
        if (Screen.IsLive)
            Gliding.Show(Clock.StepPart);
        bool isNew = Prepare() || Screen.IsDamaged;
        var moved = Canvases.TakeMoved();
        SKRectI?[] parts = isNew ? [null] : moved;
        foreach (var part in parts)
        {
            Screen.Part = part;
            DrawAll();
        }
        drawn = Stopwatch.GetTimestamp();
        if (parts.Length == 0)
            return;
        changedAt = Clock.RealNow;
        foreach (var part in parts)
        {
            Screen.Part = part;
            Screen.Show();
        }
        Screen.Part = null;
    }

    double changedAt;

    /// <summary>Seconds since the window last showed something new.</summary>
    internal double SinceChange => Clock.RealNow - changedAt;

    /// <summary>Draws the floor; true if anything looks different.</summary>
    bool Prepare()
    {
        if (Rasters.BeginFrame())
            LookChanged();
        return Floor.Update() | Canvases.HasChanged();
    }

    void DrawAll()
    {
        var canvas = Screen.Begin();
        int whole = canvas.Save();
        if (Screen.Part is { } part)
            canvas.ClipRect(part);
        Floor.Draw(canvas);
        Canvases.DrawWorld(canvas);
        Canvases.DrawScreen(canvas);
        canvas.RestoreToCount(whole);
        Screen.End();
    }

    /// <summary>Draws until nothing wants to be drawn finer.</summary>
    void DrawStill()
    {
        Enter();
        for (int i = 0, look = -1; i < 4 && look != LookVersion; i++)
        {
            look = LookVersion;
            Prepare();
            int arrived = Rasters.Arrived;
            DrawAll();
            if (Screen.IsLive)
                continue;
            // Particles of the interface don't wait for their pictures.
            Rasters.Settle();
            if (arrived != Rasters.Arrived)
                LookChanged();
        }
        // The player hasn't seen this one: the next is to be shown as a whole.
        if (Screen.IsLive)
            LookChanged();
    }

    /// <summary>What the window shows, as PNG; drawn anew in a size of its own if a scale is given.</summary>
    public byte[] ToPng(float scale = 1)
    {
        if (scale == 1)
            return Screen.ToPng();
        using var other = new MemoryScreen((int)(Screen.Width * scale), (int)(Screen.Height * scale));
        return ToPng(other);
    }

    /// <summary>The same, drawn anew on another screen.</summary>
    public byte[] ToPng(Screen other)
    {
        var shown = Screen;
        try
        {
            Screen = other;
            other.BeforePicture = DrawStill;
            Canvases.Fit();
            return other.ToPng();
        }
        finally
        {
            other.BeforePicture = null;
            Screen = shown;
            Canvases.Fit();
            LookChanged();
        }
    }

    void SaveServices() => Storage.Save();

    void DisposeServices()
    {
        Speaker.Dispose();
        Canvases.Dispose();
        Fonts.Dispose();
        Floor.Dispose();
        Rasters.Dispose();
        web?.Dispose();
        Screen.Dispose();
    }
}
