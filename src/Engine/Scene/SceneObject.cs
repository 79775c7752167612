using System.Numerics;

namespace Engine;

/// <summary>
/// A node of the one tree that holds everything, floor and interface alike: a name, a place, children in order, and components.
/// Child order is draw order and search order.
/// </summary>
public sealed class SceneObject : IMortal
{
    readonly List<Component> components = [];
    readonly List<SceneObject> children = [];
    bool active = true;
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 toWorld;
    Matrix4x4 toLocal;
    bool placeKnown;
    bool wayBackKnown;

    /// <summary>A new, empty object: below its parent as the last child, or at the top of the scene.</summary>
    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        Host = parent?.Host ?? Host.Current;
        Parent = parent ?? Host.SceneRoot;
        Parent.children.Add(this);
        Parent.ChildrenChanged();
        Layer = parent?.Layer ?? 0;
        IsActiveInHierarchy = IsParentActive;
        if (Parent.IsDestroyed)
            Host.PutBelowDestroyed(this);
        Host.TreeVersion++;
    }

    internal SceneObject(Host host, string name)
    {
        Host = host;
        Name = name;
        IsActiveInHierarchy = true;
    }

    public Host Host { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>The layer of this object alone; see <see cref="Engine.Layers"/> for names.</summary>
    public int Layer { get; set; }

    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;
    public bool IsDestroyed { get; internal set; }

    /// <summary>The function that built it, for objects that are made again and again, such as rows of a list.</summary>
    public Func<SceneObject>? Template { get; internal set; }

    /// <summary>Builds an object in a way that lets <see cref="Copy"/> build it again.</summary>
    public static SceneObject Of(Func<SceneObject> build, SceneObject? parent = null) => Host.Current.Build(build, parent);

    /// <summary>A fresh copy, made by running the template's function again; below the same parent if none is given.</summary>
    public SceneObject Copy(SceneObject? parent = null) =>
        Host.Build(Template ?? throw new InvalidOperationException($"{this} was not built from a template"), parent ?? Parent);

    /// <summary>Its rectangle, for an object of the interface.</summary>
    public RectTransform? Rect { get; internal set; }

    // ---- active ----

    /// <summary>This object's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed)
                return;
            active = value;
            RefreshActive(IsParentActive);
        }
    }

    /// <summary>Switched on together with every ancestor.</summary>
    public bool IsActiveInHierarchy { get; private set; }

    bool IsParentActive => Parent is null or { IsActiveInHierarchy: true, IsDestroyed: false };

    void RefreshActive(bool parentActive)
    {
        bool now = active && parentActive;
        if (now == IsActiveInHierarchy)
            return;
        IsActiveInHierarchy = now;
        Host.TreeVersion++;
        Parent?.ChildrenChanged();
        foreach (var component in components.ToArray())
            Host.TellActive(component);
        foreach (var child in children.ToArray())
            child.RefreshActive(IsActiveInHierarchy);
    }

    // ---- place ----

    public Vector3 LocalPosition
    {
        get => Rect?.LocalPosition ?? localPosition;
        set
        {
            if (Rect != null)
                Rect.LocalPosition = value;
            else if (localPosition != value)
            {
                if (Host.Clock.IsInStep)
                    Host.Gliding.Note(this);
                localPosition = value;
                PlaceChanged();
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            PlaceChanged();
        }
    }

    /// <summary>Turns about x, y and z in degrees, z first, then x, then y.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.Of(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            PlaceChanged();
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? localRotation : Quaternion.Normalize(Parent.Rotation * localRotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (placeKnown)
                return toWorld;
            toWorld =
                Matrix4x4.CreateScale(localScale)
                * Matrix4x4.CreateFromQuaternion(localRotation)
                * Matrix4x4.CreateTranslation(LocalPosition);
            if (Parent != null)
                toWorld *= Parent.LocalToWorld;
            (placeKnown, wayBackKnown) = (true, false);
            return toWorld;
        }
    }

    internal bool IsGliding { get; set; }

    /// <summary>How far from its place it is shown, while it moves in steps.</summary>
    internal Vector3 Lag { get; set; }

    /// <summary>Where it is shown, with all that it hangs on.</summary>
    internal Matrix4x4 ShownToWorld
    {
        get
        {
            var shown = LocalToWorld;
            for (var o = this; o != null; o = o.Parent)
                shown.Translation += o.Lag;
            return shown;
        }
    }

    /// <summary>A counter that grows whenever this object's place in the world may have changed.</summary>
    public int PlaceVersion { get; private set; }

    /// <summary>Forgets the known place of this object and everything below it.</summary>
    internal void PlaceChanged()
    {
        // What moves on the floor carries signs with rectangles along, but leaves the window's interface as it was.
        if (ForgetPlace() && (Rect != null || Parent?.Rect != null))
            Host.LookChanged();
    }

    bool ForgetPlace()
    {
        PlaceVersion++;
        // An object with a known place has known ancestors: an unknown place or size ends the search.
        bool sizeWasKnown = Rect != null && Rect.Forget();
        if (!placeKnown && !sizeWasKnown)
            return false;
        placeKnown = false;
        foreach (var child in children)
            child.ForgetPlace();
        return true;
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>Cheap to ask again and again as long as the object stays where it is.</summary>
    public Matrix4x4 WorldToLocal
    {
        get
        {
            var there = LocalToWorld;
            if (wayBackKnown)
                return toLocal;
            wayBackKnown = true;
            return toLocal = Inverse(there);
        }
    }

    public Vector3 ToLocal(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    static Matrix4x4 Inverse(Matrix4x4 matrix) => Matrix4x4.Invert(matrix, out var inverse) ? inverse : Matrix4x4.Identity;

    // ---- parents and order ----

    /// <summary>Moves the object below another one, as its last child; nothing puts it at the top of the scene.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        parent ??= Host.SceneRoot;
        if (parent == Parent || IsDestroyed)
            return;
        for (var p = parent; p != null; p = p.Parent)
            if (p == this)
                throw new InvalidOperationException($"{Name} can't be put below itself");
        var (position, rotation) = (Position, Rotation);
        var scale = WorldScale;
        Parent?.children.Remove(this);
        Parent?.ChildrenChanged();
        Parent = parent;
        parent.children.Add(this);
        parent.ChildrenChanged();
        Host.TreeVersion++;
        placeKnown = true; // So that the change below reaches every child.
        PlaceChanged();
        if (keepWorldPlace)
        {
            Rotation = rotation;
            var outer = parent.WorldScale;
            LocalScale = new(Part(scale.X, outer.X), Part(scale.Y, outer.Y), Part(scale.Z, outer.Z));
            Position = position;
        }
        RefreshActive(IsParentActive);
        if (parent.IsDestroyed)
            Host.PutBelowDestroyed(this);

        static float Part(float whole, float by) => by == 0 ? whole : whole / by;
    }

    Vector3 WorldScale => Parent == null ? localScale : Parent.WorldScale * localScale;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.ChildrenChanged();
            Host.TreeVersion++;
        }
    }

    internal void ChildrenChanged()
    {
        if (Rect == null)
            return;
        Layout.Touch(this);
        Host.LookChanged();
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>The live child at the index, or nothing.</summary>
    public SceneObject? Child(int index) => index >= 0 && index < children.Count ? children[index] : null;

    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in children)
            child.SetLayerBelow(layer);
    }

    /// <summary>Marks the object, with all below it, to survive changes of scene.</summary>
    public void Persist() => SetParent(Host.PersistentRoot);

    // ---- components ----

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component that was made and filled beforehand; its creation callback runs inside this call.</summary>
    public Component Add(Component component)
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{Name} was destroyed");
        component.Object = this;
        components.Add(component);
        if (component is RectTransform rect)
        {
            Rect = rect;
            placeKnown = true; // So that the change below reaches every child.
            PlaceChanged();
        }
        Host.TreeVersion++;
        Host.Added(component);
        return component;
    }

    /// <summary>Puts objects below this one, in order, keeping the places they state.</summary>
    public SceneObject Add(params ReadOnlySpan<SceneObject> below)
    {
        foreach (var child in below)
            child.SetParent(this, keepWorldPlace: false);
        return this;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    // ---- searches: this object first, then depth first in child order ----

    public T? Below<T>(bool inactive = false, string? name = null)
        where T : class
    {
        if (IsDestroyed || (!inactive && !IsActiveInHierarchy))
            return null;
        if (name == null || Name == name)
            foreach (var component in components)
                if (component is T found && !component.IsDestroyed)
                    return found;
        foreach (var child in children)
            if (child.Below<T>(inactive, name) is { } found)
                return found;
        return null;
    }

    public List<T> AllBelow<T>(bool inactive = false, string? name = null)
        where T : class
    {
        var found = new List<T>();
        Collect(found, inactive, name);
        return found;
    }

    void Collect<T>(List<T> found, bool inactive, string? name)
        where T : class
    {
        if (IsDestroyed || (!inactive && !IsActiveInHierarchy))
            return;
        if (name == null || Name == name)
            foreach (var component in components)
                if (component is T match && !component.IsDestroyed)
                    found.Add(match);
        foreach (var child in children)
            child.Collect(found, inactive, name);
    }

    /// <summary>The first object of that exact name, this one included.</summary>
    public SceneObject? Find(string name, bool inactive = true)
    {
        if (IsDestroyed || (!inactive && !IsActiveInHierarchy))
            return null;
        if (Name == name)
            return this;
        foreach (var child in children)
            if (child.Find(name, inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>The component on this object or its nearest ancestor.</summary>
    public T? Above<T>()
        where T : class
    {
        for (var o = this; o != null; o = o.Parent)
            if (o.Get<T>() is { } found)
                return found;
        return null;
    }

    // ---- the end ----

    /// <summary>Missing for everybody at once, gone at the end of the frame.</summary>
    public void Destroy() => Host.Destroy(this);

    /// <summary>Gone before the next statement.</summary>
    public void DestroyNow()
    {
        Host.Destroy(this);
        Host.Remove(this);
    }

    /// <summary>Fully alive until seconds of game time have passed.</summary>
    public void DestroyAfter(float seconds)
    {
        if (seconds <= 0)
            Destroy();
        else
            Host.Scheduler.Delay(this, seconds, Destroy);
    }

    internal void Leave()
    {
        Parent?.children.Remove(this);
        Parent?.ChildrenChanged();
        Parent = null;
        Host.TreeVersion++;
    }

    internal void Forget(Component component)
    {
        components.Remove(component);
        if (Rect == component)
            Rect = null;
        Host.TreeVersion++;
    }

    public override string ToString() => Parent is { Parent: not null } ? $"{Parent}/{Name}" : Name;
}
