namespace Engine;

/// <summary>Takes what the mouse and the keyboard do and brings it to the objects below.</summary>
public sealed class Pointer(Host host)
{
    internal void ReadWindow() { }

    internal void Dispatch() => _ = host;
}
