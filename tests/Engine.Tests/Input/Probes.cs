/*
 * Records pointer events as lines of text, such as "button down", for tests to compare. The two
 * components share the work by event type, clicks and hovering in one, drags, drops and scrolling
 * in the other, and can be given the same list so that their lines mix in order.
 */
namespace Engine.Tests;

/// <summary>Writes down every pointer event that reaches its object.</summary>
sealed class Listener : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
{
    public List<string> Heard { get; init; } = [];
    public Action<string>? Then { get; set; }

    public void OnPointerEnter(PointerEvent e) => Note("enter");

    public void OnPointerExit(PointerEvent e) => Note("exit");

    public void OnPointerDown(PointerEvent e) => Note("down");

    public void OnPointerUp(PointerEvent e) => Note("up");

    public void OnPointerClick(PointerEvent e) => Note("click");

    /// <summary>
    /// Writes the line before it calls Then, which may destroy the object.
    /// </summary>
    void Note(string what)
    {
        Heard.Add(Name + " " + what);
        Then?.Invoke(what);
    }
}

sealed class DragListener : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IDrop, IScroll
{
    public List<string> Heard { get; init; } = [];
    public Action<string>? Then { get; set; }

    public void OnInitializePotentialDrag(PointerEvent e) => Note("may drag");

    public void OnBeginDrag(PointerEvent e) => Note("begin");

    /// <summary>
    /// Rounds to whole numbers and ignores the machine's culture, giving "drag 30 -30".
    /// </summary>
    public void OnDrag(PointerEvent e) => Note(FormattableString.Invariant($"drag {e.Delta.X:0} {e.Delta.Y:0}"));

    public void OnEndDrag(PointerEvent e) => Note("end");

    public void OnDrop(PointerEvent e) => Note("drop of " + e.Dragged?.Name);

    public void OnScroll(PointerEvent e) => Note(FormattableString.Invariant($"scroll {e.Scroll.Y:0.#}"));

    void Note(string what)
    {
        Heard.Add(Name + " " + what);
        Then?.Invoke(what);
    }
}
