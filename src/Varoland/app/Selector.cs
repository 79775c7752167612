namespace Varoland;

/// <summary>Something that the player can select.</summary>
public interface ISelectable
{
    void OnSelected(Selector selector);
    void OnDeselected();
}

/// <summary>The selection changed.</summary>
public sealed class SelectionEvent(ISelectable? newSelection, ISelectable? oldSelection, int level, int oldLevel) : BaseEvent
{
    public ISelectable? Selection => newSelection;
    public ISelectable? OldSelection => oldSelection;
    public int Level => level;
    public int OldLevel => oldLevel;

    public T? TryGetObject<T>()
        where T : class => newSelection as T;

    /// <summary>The same thing was selected again in the same way.</summary>
    public bool IsEqual() => newSelection == oldSelection && level == oldLevel;

    /// <summary>The same thing was selected again in another way.</summary>
    public bool IsLevelSwitch() => newSelection == oldSelection && level != oldLevel;

    public override string ToString() =>
        $" [Selection: {newSelection}, OldSelection: {oldSelection}, Level: {level}, OldLevel: {oldLevel}]";
}

/// <summary>Holds the one selected thing of the game, and how it was selected: 0 by a tap, 1 by a long press or as newly built.</summary>
public sealed class Selector : Singleton<Selector>
{
    ISelectable? selection;
    ISelectable? previous;
    Element? latestElement;

    public ISelectable? Selection => Living(selection);
    public ISelectable? PreviousSelection => Living(previous);

    /// <summary>Kept when it is no longer selected.</summary>
    public Element? LatestSelectedElement => latestElement.Alive();

    public int Level { get; private set; }
    public int PreviousLevel { get; private set; }
    public bool HasSelection => Selection != null;

    public bool IsSelected(ISelectable? selectable) => selectable != null && Selection == selectable;

    public bool ChangeSelection(ISelectable? newSelection, int level, bool clearOnEquality)
    {
        var old = Selection;
        int oldLevel = Level;
        if (newSelection != old)
            old?.OnDeselected();
        else if (level == oldLevel)
        {
            old?.OnDeselected();
            if (clearOnEquality)
                newSelection = null;
        }
        previous = Selection;
        selection = newSelection;
        (Level, PreviousLevel) = (level, oldLevel);
        if (newSelection is Element element)
            latestElement = element;
        newSelection?.OnSelected(this);
        EventManager.GetInstance().Invoke(new SelectionEvent(Selection, PreviousSelection, Level, PreviousLevel));
        return true;
    }

    /// <summary>Drops the selection; a full clear doesn't tell it, because it is gone already.</summary>
    public bool Clear(bool fullClear)
    {
        if (!fullClear)
            return ChangeSelection(null, 0, false);
        selection = null;
        return ChangeSelection(null, Level, true);
    }

    static ISelectable? Living(ISelectable? thing) => thing is IMortal { IsDestroyed: true } ? null : thing;
}
