using System.Numerics;

namespace Engine;

/// <summary>
/// Rows, columns and grids place the objects below them. Each child keeps its own size, unless a <see cref="LayoutElement"/> states
/// another or a <see cref="SizeFitter"/> gives it the size of its content. Changes are arranged before the next step's or frame's end.
/// </summary>
public static class Layout
{
    /// <summary>Arranges an object and all below it at once, also while it is hidden, so that sizes can be read on the next line.</summary>
    public static void Rebuild(SceneObject what)
    {
        TouchBelow(what);
        what.Host.Layouts.Run(hiddenToo: true);
    }

    /// <summary>Runs once, after the next layout and before it is drawn.</summary>
    public static void Then(Component owner, Action action) => owner.Host.Layouts.After.Add((owner, action));

    static void TouchBelow(SceneObject what)
    {
        Touch(what);
        foreach (var child in what.Children)
            TouchBelow(child);
    }

    /// <summary>The object's content changed: it gets arranged again, with everything above whose size hangs on it.</summary>
    internal static void Touch(SceneObject what)
    {
        SceneObject? top = null;
        for (var o = what; o?.Rect is { } rect && (rect.Group != null || rect.Fitter != null); o = o.Parent)
        {
            top = o;
            if (rect.Fitter == null)
                break;
        }
        if (top != null)
            what.Host.Layouts.Add(top.Rect!);
    }

    /// <summary>The size that an object takes in a layout.</summary>
    internal static float Wanted(SceneObject what, int axis, bool willGrow)
    {
        var element = what.Get<LayoutElement>();
        float stated = element?.Stated(axis) ?? -1;
        if (stated < 0)
            stated =
                Fits(what, axis) ? ContentOf(what, axis)
                : willGrow ? 0
                : what.Rect!.Size[axis];
        return Math.Max(stated, element?.Least(axis) ?? 0);
    }

    internal static bool Fits(SceneObject what, int axis) => what.Rect?.Fitter is { Enabled: true } f && (axis == 0 ? f.Width : f.Height);

    /// <summary>The size of what is in an object: its arranged children, else its text or picture.</summary>
    internal static float ContentOf(SceneObject what, int axis)
    {
        if (what.Rect!.Group is { Enabled: true } group)
            return group.ContentSize(axis);
        if (what.Get<Graphic>() is { } graphic)
            return axis == 0 ? graphic.WantedWidth : graphic.WantedHeight;
        return what.Rect.Size[axis];
    }
}

/// <summary>What waits for being arranged.</summary>
internal sealed class Layouts
{
    const int MOST_ROUNDS = 8;

    readonly List<RectTransform> waiting = [];
    readonly List<RectTransform> resized = [];
    readonly List<RectTransform> now = [];

    public List<(Component Owner, Action Action)> After { get; } = [];

    /// <summary>The layout of a frame that is about to be drawn.</summary>
    public void RunFrame(Host host)
    {
        Run();
        if (After.Count == 0)
            return;
        var calls = After.ToArray();
        After.Clear();
        foreach (var (owner, action) in calls)
            if (!owner.IsDestroyed)
                host.Guard(owner, action);
        Run();
    }

    public void Add(RectTransform top)
    {
        if (top.IsWaiting)
            return;
        top.IsWaiting = true;
        waiting.Add(top);
    }

    /// <summary>The rectangle may have another size now.</summary>
    public void Check(RectTransform rect)
    {
        if (rect.IsChecked)
            return;
        rect.IsChecked = true;
        resized.Add(rect);
    }

    public void Run(bool hiddenToo = false)
    {
        // Arranging may resize what holds further groups; contradicting wishes end after some rounds.
        for (int round = 0; round < MOST_ROUNDS && (waiting.Count > 0 || resized.Count > 0); round++)
        {
            for (int i = 0; i < resized.Count; i++)
            {
                resized[i].IsChecked = false;
                if (!resized[i].IsDestroyed && resized[i].Size != resized[i].ArrangedSize)
                    Layout.Touch(resized[i].Object);
            }
            resized.Clear();
            now.AddRange(waiting);
            waiting.Clear();
            foreach (var top in now)
            {
                top.IsWaiting = false;
                // What is hidden gets arranged when it is shown.
                if (top.IsDestroyed || !(hiddenToo || top.Object.IsActiveInHierarchy))
                    continue;
                Arrange(top.Object, 0, isTop: true);
                Arrange(top.Object, 1, isTop: true);
            }
            now.Clear();
        }
    }

    static void Arrange(SceneObject what, int axis, bool isTop)
    {
        if (what.Rect is not { } rect)
            return;
        if (isTop && Layout.Fits(what, axis))
        {
            var size = rect.Size;
            size[axis] = Math.Max(Layout.ContentOf(what, axis), what.Get<LayoutElement>()?.Least(axis) ?? 0);
            rect.Size = size;
        }
        rect.ArrangedSize = rect.Size;
        if (rect.Group is not { Enabled: true } group)
            return;
        group.Arrange(axis);
        foreach (var child in group.Items)
            Arrange(child, axis, isTop: false);
    }
}

/// <summary>What an object asks of the layout that holds it.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>Its size in the layout; below 0 its own.</summary>
    public float Width
    {
        get;
        set => Change(ref field, value);
    } = -1;
    public float Height
    {
        get;
        set => Change(ref field, value);
    } = -1;

    public float MinWidth
    {
        get;
        set => Change(ref field, value);
    }
    public float MinHeight
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Its share of the room that is left over; what grows starts from nothing, not from its own size.</summary>
    public float GrowWidth
    {
        get;
        set => Change(ref field, value);
    }
    public float GrowHeight
    {
        get;
        set => Change(ref field, value);
    }

    internal float Stated(int axis) => axis == 0 ? Width : Height;

    internal float Least(int axis) => axis == 0 ? MinWidth : MinHeight;

    internal float Grow(int axis) => axis == 0 ? GrowWidth : GrowHeight;

    void Change<T>(ref T field, T value)
    {
        if (Replace(ref field, value) && Object != null)
            Touch();
    }

    void Touch()
    {
        Layout.Touch(Object);
        if (Object.Parent?.Rect != null)
            Layout.Touch(Object.Parent);
    }

    protected internal override void Created() => Touch();
}

/// <summary>Gives its object the size of its content: of arranged children, a text or a picture.</summary>
public sealed class SizeFitter : Component
{
    public bool Width
    {
        get;
        set => Change(ref field, value);
    }
    public bool Height
    {
        get;
        set => Change(ref field, value);
    }

    void Change(ref bool field, bool value)
    {
        if (Replace(ref field, value) && Object != null)
            Layout.Touch(Object);
    }

    protected internal override void Created()
    {
        GetOrAdd<RectTransform>().Fitter = this;
        Layout.Touch(Object);
    }

    protected internal override void Activated() => Layout.Touch(Object);

    protected override void EnabledChanged() => Layout.Touch(Object);
}
