namespace Varoland;

/// <summary>Something that the player can select.</summary>
public interface ISelectable
{
    void OnSelected(Selector selector);
    void OnDeselected();
}

/// <summary>How something is selected, whatever the player does for it.</summary>
public enum Grip
{
    /// <summary>To see what it has to offer, as by a tap.</summary>
    TOUCH,

    /// <summary>To do something with it: a thing is lifted, a customer gets help. So does a long press, and so does buying a thing.</summary>
    TAKE,
}

/// <summary>The selection changed.</summary>
public sealed class SelectionEvent(ISelectable? newSelection, ISelectable? oldSelection, Grip grip, Grip oldGrip) : BaseEvent
{
    public ISelectable? Selection => newSelection;
    public ISelectable? OldSelection => oldSelection;
    public Grip Grip => grip;

    public T? TryGetObject<T>()
        where T : class => newSelection as T;

    /// <summary>The same thing was selected again in the same way.</summary>
    public bool IsEqual() => newSelection == oldSelection && grip == oldGrip;

    /// <summary>The same thing was selected again in another way.</summary>
    public bool IsNewGrip() => newSelection == oldSelection && grip != oldGrip;

    public override string ToString() => $" [Selection: {newSelection}, OldSelection: {oldSelection}, Grip: {grip}, OldGrip: {oldGrip}]";
}

/// <summary>Holds the one selected thing of the game, and how it was selected.</summary>
public sealed class Selector : Singleton<Selector>
{
    ISelectable? selection;
    ISelectable? previous;
    Element? latestElement;

    public ISelectable? Selection => Living(selection);
    public ISelectable? PreviousSelection => Living(previous);

    /// <summary>Kept when it is no longer selected.</summary>
    public Element? LatestSelectedElement => latestElement.Alive();

    public Grip Grip { get; private set; }
    public bool HasSelection => Selection != null;

    public bool IsSelected(ISelectable? selectable) => selectable != null && Selection == selectable;

    public bool ChangeSelection(ISelectable? newSelection, Grip grip, bool clearOnEquality)
    {
        var old = Selection;
        var oldGrip = Grip;
        if (newSelection != old)
            old?.OnDeselected();
        else if (grip == oldGrip)
        {
            old?.OnDeselected();
            if (clearOnEquality)
                newSelection = null;
        }
        previous = Selection;
        selection = newSelection;
        Grip = grip;
        if (newSelection is Element element)
            latestElement = element;
        newSelection?.OnSelected(this);
        EventManager.GetInstance().Invoke(new SelectionEvent(Selection, PreviousSelection, grip, oldGrip));
        return true;
    }

    /// <summary>Drops the selection; a full clear doesn't tell it, because it is gone already.</summary>
    public bool Clear(bool fullClear)
    {
        if (!fullClear)
            return ChangeSelection(null, Grip.TOUCH, false);
        selection = null;
        return ChangeSelection(null, Grip, true);
    }

    static ISelectable? Living(ISelectable? thing) => thing is IMortal { IsDestroyed: true } ? null : thing;
}
