using System.Numerics;

namespace Engine;

/// <summary>
/// Root of an interface. On the screen canvas world positions are window pixels and its scale is window height over
/// <see cref="ReferenceHeight"/>; a canvas inside the floor lies in the world and faces its camera.
/// </summary>
public sealed class Canvas : Component
{
    float? fixedHeight;
    (int Width, int Height, float Reference) fitted;
    Camera? camera;
    Matrix4x4 view;

    /// <summary>The window's height in canvas units: 768, and 900 for windows that are nearly square.</summary>
    public float ReferenceHeight
    {
        get => fixedHeight ?? Host.Canvases.StandardHeight;
        set
        {
            fixedHeight = value;
            if (Object != null)
                Fit();
        }
    }

    /// <summary>Lies in the world instead of over the window.</summary>
    public bool InWorld
    {
        get;
        set
        {
            if (!Replace(ref field, value) || fitted == default)
                return;
            // It had taken the window's measures until now.
            fitted = default;
            Object.LocalScale = Vector3.One;
            Fit();
        }
    }

    /// <summary>The camera that sees this canvas in the world; by default the first one there is.</summary>
    public Camera? Camera
    {
        get => camera.Alive() ?? (InWorld ? camera = Host.Find<Camera>() : null);
        set => (camera, InWorld) = (value, value != null);
    }

    /// <summary>Canvases of a higher order lie on top.</summary>
    public int Order
    {
        get;
        set
        {
            if (Replace(ref field, value))
                Object?.Host.LookChanged();
        }
    }

    /// <summary>Window pixels for one canvas unit.</summary>
    public float ScaleFactor => InWorld ? 1 : Host.Screen.Height / ReferenceHeight;

    /// <summary>The window's size changed.</summary>
    public Event<Action> Resized { get; } = new();

    protected internal override void Created()
    {
        if (Object.Rect == null)
            Add<RectTransform>();
        Fit();
    }

    protected internal override void Activated()
    {
        Host.Canvases.Add(this);
        Fit();
    }

    protected internal override void Deactivated() => Host.Canvases.Remove(this);

    /// <summary>Takes the window's size. The host calls it when that changes.</summary>
    internal void Fit()
    {
        if (InWorld || Object.Rect is not { } rect)
            return;
        var screen = Host.Screen;
        var now = (screen.Width, screen.Height, ReferenceHeight);
        if (fitted == now || screen.Height == 0)
            return;
        bool first = fitted == default;
        fitted = now;
        float scale = ScaleFactor;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f);
        rect.SizeDelta = new Vector2(screen.Width, screen.Height) / scale;
        Object.LocalScale = new(scale, scale, scale);
        Object.LocalPosition = new(screen.Width / 2f, screen.Height / 2f, 0);
        if (!first)
            Resized.Tell();
    }

    /// <summary>Turns a canvas of the world towards its camera and finds out where that sees it; false if it can't be seen.</summary>
    internal bool Aim()
    {
        if (!InWorld)
            return true;
        if (Camera is not { Size: > 0 } seen)
            return false;
        Object.Rotation = seen.Object.Rotation;
        view = seen.ViewOf(Host.Screen.Width, Host.Screen.Height);
        Depth = Vector3.Transform(Object.Position, view).Z;
        return true;
    }

    /// <summary>How far the camera was away when it was last aimed at.</summary>
    internal float Depth { get; private set; }

    /// <summary>From the units of an object below to window pixels, both with y upwards.</summary>
    internal Matrix3x2 ToPixels(SceneObject what)
    {
        var m = InWorld ? what.ShownToWorld * view : what.LocalToWorld;
        return new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
    }
}

/// <summary>Fades everything below it and decides whether it catches the pointer.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha
    {
        get;
        set
        {
            if (Replace(ref field, value))
                Object?.Host.LookChanged();
        }
    } = 1;

    public bool BlocksPointer { get; set; } = true;

    protected override void EnabledChanged() => Host.LookChanged();

    protected internal override void Activated() => Host.LookChanged();

    protected internal override void Destroyed() => Host.LookChanged();
}
