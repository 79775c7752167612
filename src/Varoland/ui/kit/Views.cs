namespace Varoland;

public class ViewsBase
{
    public ViewBase[] ViewTransforms { get; set; } = [];

    /// <summary>Takes the views over and hides them; called once before one is enabled.</summary>
    public void Register()
    {
        foreach (var view in ViewTransforms)
        {
            view.Parent = this;
            view.Object.Active = false;
        }
    }
}

/// <summary>Switches between the views of a panel by the names of an enumeration.</summary>
public sealed class Views<T> : ViewsBase
    where T : struct, Enum
{
    /// <summary>The name of each view, in order.</summary>
    public string[] ViewTypes { get; set; } = [];

    public T ActiveView { get; private set; }

    int IndexOf(T view) => Array.IndexOf(ViewTypes, view.ToString());

    public void Enable(T view)
    {
        int index = IndexOf(view);
        for (int i = 0; i < ViewTypes.Length; i++)
            ViewTransforms[i].Object.Active = i == index;
    }

    public TView? Enable<TView>(T view)
        where TView : class
    {
        ActiveView = view;
        Enable(view);
        return Get<TView>(view);
    }

    public TView? Get<TView>(T view)
        where TView : class => IndexOf(view) is >= 0 and var index ? ViewTransforms[index].Get<TView>() : null;
}
