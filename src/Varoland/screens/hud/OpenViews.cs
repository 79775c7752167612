namespace Varoland;

/// <summary>What the player has opened, the latest last, and how each is closed.</summary>
sealed class OpenViews
{
    readonly List<(UIComponent View, Action Close)> views = [];

    public void Set(UIComponent view, bool isOpen, Action close)
    {
        views.RemoveAll(v => v.View == view);
        if (isOpen)
            views.Add((view, close));
    }

    public List<UIComponent> Shown => [.. views.Select(static v => v.View).Where(static v => v.Alive() is { IsActive: true })];

    /// <summary>False when nothing is open.</summary>
    public bool CloseLatest()
    {
        // Some views hide without being asked.
        views.RemoveAll(static v => v.View.Alive() is not { IsActive: true });
        if (views is not [.., var (_, close)])
            return false;
        close();
        return true;
    }
}
