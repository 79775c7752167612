namespace Varoland;

/// <summary>Covers changes of scene, and shows how far a download is.</summary>
public sealed class SceneLoader : Singleton<SceneLoader>
{
    public const float LOADING_MINIMUM_SECONDS = 0.5f;
    const float MARKET_PICTURE_SCALE = 0.5f;

    SceneObject content = null!;
    SceneObject? groupProgress;
    Image? imageProgress;
    bool autoHide;
    string pendingScene = "";

    /// <summary>The market as it looked before the scanner was opened, for its background.</summary>
    public Picture? MarktScreenShot { get; private set; }

    public bool IsActive
    {
        get => content.IsActiveInHierarchy;
        set
        {
            if (value)
                Show();
            else
                Hide();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        content = Host.Templates.Build("Prefabs/Loading", Object) ?? new SceneObject("Loading", Object);
        groupProgress = content.Find("Progress");
        imageProgress = groupProgress?.Below<Image>(inactive: true, name: "Color");
        Host.SceneLoaded.Listen(this, OnSceneLoaded);
        Hide();
    }

    public void Load(string sceneName, bool autoHide, float delay)
    {
        pendingScene = sceneName;
        this.autoHide = autoHide;
        Show();
        if (sceneName == Scene.BARCODEGAME.GetName() && Host.Find<CameraController>() is { } camera)
            camera.GetScreenshot(MARKET_PICTURE_SCALE, picture =>
            {
                MarktScreenShot = picture;
                Go();
            });
        else
            Go();

        void Go()
        {
            if (delay <= 0)
                LoadPendingScene();
            else
                Delay(delay, LoadPendingScene);
        }
    }

    void LoadPendingScene()
    {
        // What it still earned in this frame would be another game's, or come twice.
        Host.SceneRoot.Destroy();
        Host.LoadScene(pendingScene);
    }

    void OnSceneLoaded()
    {
        if (autoHide)
            Delay(LOADING_MINIMUM_SECONDS, Hide);
    }

    public void Show()
    {
        // A delayed Hide of the last scene change must not uncover this one.
        CancelDelay(Hide);
        if (groupProgress != null)
            groupProgress.Active = false;
        content.Active = true;
    }

    /// <summary>Stays up until the scene itself hides it: for scenes that are not ready as soon as they are loaded.</summary>
    public void Hold() => CancelDelay(Hide);

    public void Hide() => content.Active = false;

    public void HideDelayed(float delay)
    {
        if (delay > 0)
            Delay(delay, Hide);
        else
            Hide();
    }

    /// <summary>Shows from 0 to 1 how far something is, while the overlay is up.</summary>
    public void SetProgress(float progress)
    {
        if (!IsActive)
            return;
        if (imageProgress != null)
            imageProgress.FillAmount = progress;
        if (progress > 0 && groupProgress != null)
            groupProgress.Active = true;
    }
}
