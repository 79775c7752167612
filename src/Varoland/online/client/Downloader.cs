/*
 * Gives long downloads a common course and keeps the objects that do them. StartDownload stores
 * the listeners and calls Run, which a subclass fills in and which reports back through OnProgress
 * and finally OnSuccess or OnFailure; both of these end in OnDownloadEvent. DownloadManager
 * creates a downloader when it is first asked for and returns the same one later, so its listeners
 * and Payload outlast a single download.
 */
namespace Varoland;

public enum DownloadEvent
{
    SUCCESS,
    FAILED,
}

/// <summary>
/// A download that takes a while and tells how far it is. It ends with exactly one call of <see cref="OnSuccess"/> or
/// <see cref="OnFailure"/>.
/// </summary>
public abstract class Downloader<T> : Component
{
    public delegate void OnDownloadEventListener(Downloader<T> downloader, T[]? payload, DownloadEvent e);
    public delegate void OnDownloadProgressListener(Downloader<T> downloader, float progress);

    OnDownloadEventListener? m_OnDownloadEventListener;
    OnDownloadProgressListener? m_OnDownloadProgressListener;

    /// <summary>What the last event carried.</summary>
    public T[]? Payload { get; protected set; }

    /// <summary>
    /// Replaces both listeners, so those of an earlier start hear nothing more. They are set before
    /// Run, which may report at once.
    /// </summary>
    public virtual void StartDownload(
        OnDownloadEventListener? onDownloadEventListener,
        OnDownloadProgressListener? onDownloadProgressListener
    )
    {
        (m_OnDownloadEventListener, m_OnDownloadProgressListener) = (onDownloadEventListener, onDownloadProgressListener);
        Run();
    }

    /// <summary>
    /// Has to set Payload before it calls OnSuccess, which passes on what is there.
    /// </summary>
    protected abstract void Run();

    protected virtual void OnProgress(float progress) => m_OnDownloadProgressListener?.Invoke(this, progress);

    protected virtual void OnSuccess()
    {
        // Listeners see a full progress before the success, even if Run never reported any.
        OnProgress(1);
        OnDownloadEvent(DownloadEvent.SUCCESS, Payload);
    }

    /// <summary>
    /// Passes on Payload as it stands, which is that of an earlier run unless Run has replaced it.
    /// </summary>
    protected virtual void OnFailure() => OnDownloadEvent(DownloadEvent.FAILED, Payload);

    protected virtual void OnDownloadEvent(DownloadEvent e, T[]? payload)
    {
        Payload = payload;
        m_OnDownloadEventListener?.Invoke(this, Payload, e);
    }
}

/// <summary>Keeps one downloader of each kind, for as long as the game runs.</summary>
public sealed class DownloadManager : Singleton<DownloadManager>
{
    readonly Dictionary<string, Component> m_Downloader = [];

    public T GetDownloader<T>()
        where T : Component, new()
    {
        string name = typeof(T).FullName!;
        if (!m_Downloader.TryGetValue(name, out var downloader))
            m_Downloader[name] = downloader = new SceneObject(name, Object).Add<T>();
        return (T)downloader;
    }

    /// <summary>
    /// Only for downloaders of object; those of another type are started through GetDownloader.
    /// </summary>
    public void StartDownload<T>(
        Downloader<object>.OnDownloadEventListener? onDownloadEventListener,
        Downloader<object>.OnDownloadProgressListener? onDownloadProgressListener
    )
        where T : Downloader<object>, new() => GetDownloader<T>().StartDownload(onDownloadEventListener, onDownloadProgressListener);
}
