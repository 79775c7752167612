namespace Engine;

/// <summary>A camera that films what is before the machine, until it is disposed.</summary>
public interface IWebcam : IDisposable
{
    /// <summary>
    /// The newest picture, if one came since the last call. It is the camera's own and changes with the next one: copy what is to be kept.
    /// </summary>
    Pixels? Read();

    /// <summary>It will never show anything: the player or the system said no.</summary>
    bool IsRefused { get; }
}
