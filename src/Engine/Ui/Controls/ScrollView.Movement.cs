using System.Numerics;

namespace Engine;

// Drags, glides, springs and the wheel.
public sealed partial class ScrollView
{
    /// <summary>Canvas units for a notch of the wheel at a sensitivity of 1.</summary>
    const float NOTCH = 14;

    const float WHEEL_RATE = 16;
    const float SPRING_RATE = 14;
    const float RUBBER_BAND = 0.55f;

    /// <summary>Speed lost each second besides the part, so that a glide ends instead of creeping on.</summary>
    const float FRICTION = 60;

    /// <summary>The part of its speed that gliding content keeps each second.</summary>
    const float KEPT_SPEED = 0.12f;

    /// <summary>A press on content that is faster only stops it.</summary>
    const float CATCH_SPEED = 250;

    protected internal override void Created()
    {
        if (!isAsked)
            NormalizedPosition = asked;
    }

    protected internal override void Activated()
    {
        if (isAsked)
            Layout.Then(this, Settle);
    }

    protected internal override void EachFrame()
    {
        if (Content is not { } content || isAsked)
            return;
        var excess = Excess;
        if (knownSize != ContentSize - Viewport.Size)
        {
            // New rows appear below; what is seen stays where it is.
            scrolled = Vector2.Clamp(scrolled, Vector2.Zero, excess);
        }
        else
        {
            var at = Read(content);
            for (int axis = 0; axis < 2; axis++)
                if (excess[axis] > 0 && MathF.Abs(at[axis] - scrolled[axis]) > 0.05f)
                    scrolled[axis] = at[axis];
            if (!isDragging)
                Glide(excess, Math.Min(Host.Clock.RealDelta, 0.1f));
        }
        Put();
    }

    void Glide(Vector2 excess, float seconds)
    {
        var fast = speed.At(Host.Clock.RealNow);
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanMove(axis))
            {
                fast[axis] = wheelLeft[axis] = 0;
                continue;
            }
            float at = scrolled[axis],
                end = Math.Clamp(at, 0, excess[axis]),
                v = fast[axis];
            if (wheelLeft[axis] != 0)
            {
                float part = MathF.Abs(wheelLeft[axis]) < 0.5f ? wheelLeft[axis] : wheelLeft[axis] * (1 - MathF.Exp(-WHEEL_RATE * seconds));
                wheelLeft[axis] -= part;
                at = Math.Clamp(at + part, 0, excess[axis]);
                v = 0;
            }
            else if (at != end)
            {
                // A spring that comes to rest without swinging.
                float over = at - end,
                    pull = (v + SPRING_RATE * over) * seconds,
                    rest = MathF.Exp(-SPRING_RATE * seconds);
                over = (over + pull) * rest;
                v = (v - SPRING_RATE * pull) * rest;
                bool isThere = MathF.Abs(over) < 0.3f && MathF.Abs(v) < 12;
                at = isThere ? end : end + over;
                if (isThere)
                    v = 0;
            }
            else if (v != 0)
            {
                at += v * seconds;
                v *= MathF.Pow(KEPT_SPEED, seconds);
                v -= MathF.Sign(v) * Math.Min(MathF.Abs(v), FRICTION * seconds);
            }
            (scrolled[axis], fast[axis]) = (at, v);
        }
        speed.Set(fast);
    }

    // ---- the player's hand ----

    public void OnInitializePotentialDrag(PointerEvent e)
    {
        if (speed.At(Host.Clock.RealNow).Length() > CATCH_SPEED)
            e.Clickable = null;
        speed.Set(Vector2.Zero);
        wheelLeft = Vector2.Zero;
    }

    public bool WantsDrag(PointerEvent e)
    {
        float across = MathF.Abs(e.Total.X),
            along = MathF.Abs(e.Total.Y);
        return (across >= along && CanMove(0)) || (along >= across && CanMove(1));
    }

    public void OnBeginDrag(PointerEvent e)
    {
        Settle();
        isDragging = true;
        wheelLeft = Vector2.Zero;
        // The way that made it a drag doesn't count, or the content would jump; all beyond that does, or it would lag behind a fling.
        float way = e.DeltaUnits.Length();
        var from = way > Pointer.DRAG_THRESHOLD ? e.Position - e.Delta * (1 - Pointer.DRAG_THRESHOLD / way) : e.Position;
        dragFrom = Host.Canvases.ToLocal(Viewport.Object, from);
        dragStart = scrolled;
        var (excess, view) = (Excess, Viewport.Size);
        for (int axis = 0; axis < 2; axis++)
        {
            float over = scrolled[axis] - Math.Clamp(scrolled[axis], 0, excess[axis]);
            dragStart[axis] += Unstretch(over, view[axis]) - over;
        }
        speed.Begin(scrolled, Host.Clock.RealNow);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging)
            return;
        var (excess, view) = (Excess, Viewport.Size);
        var wanted = dragStart + Flip(e.PositionIn(Viewport.Object) - dragFrom);
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanMove(axis))
                continue;
            float end = Math.Clamp(wanted[axis], 0, excess[axis]);
            scrolled[axis] = end + Stretch(wanted[axis] - end, view[axis]);
        }
        speed.Note(scrolled, Host.Clock.RealNow);
        Put();
    }

    public void OnEndDrag(PointerEvent e)
    {
        isDragging = false;
        speed.Set(Inertia ? speed.At(Host.Clock.RealNow) : Vector2.Zero);
    }

    /// <summary>The further beyond its end, the harder the content follows.</summary>
    static float Stretch(float over, float view) => MathF.Sign(over) * (1 - 1 / (MathF.Abs(over) * RUBBER_BAND / view + 1)) * view;

    static float Unstretch(float seen, float view)
    {
        float part = Math.Min(MathF.Abs(seen) / view, 0.9f);
        return MathF.Sign(seen) * (1 / (1 - part) - 1) * view / RUBBER_BAND;
    }

    public void OnScroll(PointerEvent e)
    {
        var turned = Host.Keyboard.Shift ? new Vector2(-e.Scroll.Y, 0) : e.Scroll;
        var outer = Object.Parent?.Above<ScrollView>();
        // A row of cards in a list leaves the wheel to the list; alone it moves sideways.
        if (!CanMove(1) && turned.Y != 0 && !(outer?.CanMove(1) ?? false))
            turned = new(turned.X - turned.Y, 0);
        var by = new Vector2(CanMove(0) ? turned.X : 0, CanMove(1) ? -turned.Y : 0);
        if (by == Vector2.Zero)
        {
            if (Events.Nearest<IScroll>(Object.Parent) is { } above)
                Events.Send<IScroll>(above, e, static (h, e) => h.OnScroll(e));
            return;
        }
        Settle();
        speed.Set(Vector2.Zero);
        // Only as far as there is content, so that turning back answers at once.
        var to = Vector2.Clamp(scrolled + wheelLeft + by * NOTCH * Sensitivity, Vector2.Zero, Excess);
        wheelLeft = to - scrolled;
    }

    void LetGo()
    {
        isDragging = false;
        speed.Set(Vector2.Zero);
        wheelLeft = Vector2.Zero;
    }

    protected override void EnabledChanged() => LetGo();

    protected internal override void Deactivated() => LetGo();
}
