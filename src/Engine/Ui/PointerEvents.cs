using System.Numerics;

namespace Engine;

// What components implement to hear of pointer and keys. An event goes to the topmost thing under the pointer or, if that doesn't
// listen, to its nearest ancestor that does; there every component hears it.

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>The press that this object took is over, wherever the pointer is now.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>Pressed and released on the same object, without a drag between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>Somewhere on the window a file was let go. Everybody active hears of it.</summary>
public interface IFileDrop
{
    void OnFileDropped(string path);
}

/// <summary>Something below was pressed and may be dragged now.</summary>
public interface IPotentialDrag
{
    void OnInitializePotentialDrag(PointerEvent e);
}

/// <summary>May leave a drag that is about to begin to something above that can be dragged as well.</summary>
public interface IDragChoice
{
    bool WantsDrag(PointerEvent e);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}

/// <summary>At most once a frame, with the movement since the last time.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}

/// <summary>Something else that was dragged is released over this object.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent e);
}

public interface IScroll
{
    void OnScroll(PointerEvent e);
}

/// <summary>Two fingers, on the window or on a trackpad.</summary>
public interface IPinch
{
    void OnBeginPinch(PinchEvent e);
    void OnPinch(PinchEvent e);
    void OnEndPinch(PinchEvent e);
}

public interface ISelect
{
    void OnSelect();
}

public interface IDeselect
{
    void OnDeselect();
}

/// <summary>Each frame while selected.</summary>
public interface IUpdateSelected
{
    void OnUpdateSelected();
}

/// <summary>An arrow key while selected.</summary>
public interface IMove
{
    void OnMove(Vector2 direction);
}

/// <summary>Return or the space bar while selected.</summary>
public interface ISubmit
{
    void OnSubmit();
}

/// <summary>Escape while selected.</summary>
public interface ICancel
{
    void OnCancel();
}

/// <summary>Takes the keyboard while selected.</summary>
public interface ITyping
{
    void OnKey(Key key);
    void OnText(string text);

    /// <summary>An input method makes a word of several keys; this is what it has so far.</summary>
    void OnComposed(string text);

    /// <summary>Such a word isn't finished.</summary>
    bool IsComposing { get; }
}
