namespace Engine;

public sealed partial class Host
{
    public Canvases Canvases => field ??= new(this);

    public Fonts Fonts { get; } = new();

    internal Layouts Layouts { get; } = new();

    /// <summary>Grows whenever the interface may look different: as long as it stays, nothing of it needs to be drawn again.</summary>
    public int LookVersion { get; private set; }

    /// <summary>Asks for the interface to be drawn again.</summary>
    public void LookChanged() => LookVersion++;

    /// <summary>Asks for the place of one graphic to be drawn again, as nothing else changed.</summary>
    public void LookChanged(Graphic inside)
    {
        if (Screen.KeepsPicture)
            Canvases.Moved(inside);
        else
            LookChanged();
    }

    /// <summary>Turns or moves what does so all the time: only where it was and where it comes to is drawn again.</summary>
    public void MoveAlone(SceneObject what, Action move)
    {
        int version = LookVersion;
        if (Screen.KeepsPicture)
            Canvases.Moved(what);
        move();
        if (!Screen.KeepsPicture)
            return;
        Canvases.Moved(what);
        LookVersion = version;
    }
}
