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

    /// <summary>Pictures as they were drawn.</summary>
    public Rasters Rasters => field ??= new(this);

    /// <summary>What the cameras see.</summary>
    public Floor Floor => field ??= new(this);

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

    internal FrameTimes LastFrame { get; private set; }

    void Draw()
    {
        // Pictures that nobody looks at are drawn when somebody asks for them.
        if (Screen is MemoryScreen { DrawsEachFrame: false } memory) memory.WhenAsked ??= DrawStill;
        else DrawFrame();
    }

    void DrawFrame()
    {
        if (Rasters.BeginFrame()) LookChanged();
        bool isNew = Floor.Update();
        isNew |= Canvases.HasChanged();
        if (isNew || Screen is not Window { IsDamaged: false })
        {
            var canvas = Screen.Begin();
            canvas.DrawImage(Floor.Picture, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), null);
            Canvases.DrawWorld(canvas);
            Canvases.DrawScreen(canvas);
            Screen.End();
            drawn = Stopwatch.GetTimestamp();
            Screen.Show();
        }
        else drawn = Stopwatch.GetTimestamp();
    }

    /// <summary>Draws until nothing wants to be drawn finer.</summary>
    void DrawStill()
    {
        Enter();
        for (int i = 0; i < 4; i++)
        {
            int look = LookVersion;
            DrawFrame();
            // What moved since the last picture is drawn roughly first, and finely once it is seen to rest.
            if (i > 0 && look == LookVersion) break;
        }
    }

    /// <summary>What the window shows, as PNG.</summary>
    public byte[] ToPng() => Screen.ToPng();

    void SaveServices() => Preferences.Save();

    void DisposeServices()
    {
        Canvases.Dispose();
        Fonts.Dispose();
        Floor.Dispose();
        Rasters.Dispose();
        Screen.Dispose();
    }
}
