using System.Numerics;

namespace Engine;

/// <summary>Chooses a number by dragging a handle along a line.</summary>
public sealed class Slider : Control, IPotentialDrag, IDrag, IMove
{
    float value;

    public event Action<float>? Changed;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Changed = null;

    public float Min
    {
        get;
        set => Fit(ref field, value);
    }
    public float Max
    {
        get;
        set => Fit(ref field, value);
    } = 1;
    public bool WholeNumbers { get; set; }

    /// <summary>Set by code it tells its listeners like the player does, and only when it changes.</summary>
    public float Value
    {
        get => value;
        set => Set(value, raise: true);
    }

    public void SetSilently(float to) => Set(to, raise: false);

    /// <summary>From 0 at the left end to 1.</summary>
    public float Fraction => Max > Min ? Math.Clamp((value - Min) / (Max - Min), 0, 1) : 0;

    /// <summary>Spans its parent up to the value.</summary>
    public RectTransform? Fill
    {
        get => field.Alive();
        set => Put(ref field, value);
    }

    /// <summary>Stands at the value.</summary>
    public RectTransform? Handle
    {
        get => field.Alive();
        set => Put(ref field, value);
    }

    public override bool TakesTab => true;

    void Fit(ref float field, float to)
    {
        field = to;
        if (Object != null)
            Set(value, raise: true);
    }

    void Put(ref RectTransform? field, RectTransform? part)
    {
        field = part;
        Place();
    }

    void Set(float to, bool raise)
    {
        if (float.IsNaN(to))
            return;
        to = Math.Clamp(WholeNumbers ? MathF.Round(to) : to, Min, Math.Max(Min, Max));
        bool isNew = to != value;
        value = to;
        Place();
        if (isNew && raise)
            Changed?.Invoke(value);
    }

    void Place()
    {
        if (Fill is { } fill)
            (fill.AnchorMin, fill.AnchorMax) = (Vector2.Zero, new(Fraction, 1));
        if (Handle is { } handle)
            (handle.AnchorMin, handle.AnchorMax) = (handle.AnchorMin with { X = Fraction }, handle.AnchorMax with { X = Fraction });
    }

    protected internal override void Created()
    {
        base.Created();
        Set(value, raise: false);
    }

    // ---- the player's hand ----

    public void OnInitializePotentialDrag(PointerEvent e) => e.UsesThreshold = false;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (!IsUsable)
            return;
        // The handle's middle runs along what holds it.
        var track = Handle?.Object.Parent?.Rect ?? Object.Rect!;
        float at = (e.PositionIn(track.Object) - track.Local.Min).X / Math.Max(track.Size.X, 1e-3f);
        Value = float.Lerp(Min, Max, Math.Clamp(at, 0, 1));
    }

    public void OnMove(Vector2 direction)
    {
        if (IsUsable)
            Value += (WholeNumbers ? 1 : (Max - Min) / 20) * (direction.X + direction.Y);
    }
}
