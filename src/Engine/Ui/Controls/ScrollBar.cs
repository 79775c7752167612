using System.Numerics;

namespace Engine;

/// <summary>Shows which part of something long is seen and moves it; without a player's hand on it also a plain gauge.</summary>
public sealed class ScrollBar : Control, IPotentialDrag, IDrag
{
    float value;
    float size = 1;
    float grabbedAt;

    public event Action<float>? Changed;

    /// <summary>The bar itself, inside its track.</summary>
    public RectTransform? Handle
    {
        get => field.Alive();
        set
        {
            field = value;
            Place();
        }
    }

    /// <summary>From 0 at the lower end to 1.</summary>
    public float Value
    {
        get => value;
        set => Set(value, raise: true);
    }

    /// <summary>The part of the track that the handle fills, from 0 to 1.</summary>
    public float Size
    {
        get => size;
        set
        {
            size = Math.Clamp(value, 0, 1);
            Place();
        }
    }

    public void SetSilently(float to) => Set(to, raise: false);

    void Set(float to, bool raise)
    {
        to = Math.Clamp(to, 0, 1);
        if (to == value)
            return;
        value = to;
        Place();
        if (raise)
            Changed?.Invoke(value);
    }

    /// <summary>However long the content, the handle stays large enough to be caught.</summary>
    float Length(Vector2 track) => Math.Max(size, Math.Min(1, 24 / Math.Max(track.Y, 1)));

    void Place()
    {
        if (Handle is not { } handle)
            return;
        float length = Interactable ? Length(handle.Object.Parent?.Rect?.Size ?? Vector2.Zero) : size;
        float low = value * (1 - length);
        (handle.AnchorMin, handle.AnchorMax) = (new(0, low), new(1, low + length));
    }

    public void OnInitializePotentialDrag(PointerEvent e) => e.UsesThreshold = false;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsUsable || Handle is not { } handle)
            return;
        // Pressed beside the handle, its middle comes under the pointer.
        grabbedAt = Along(e) - handle.AnchorMin.Y;
        float length = Length(Track.Size);
        if (grabbedAt >= 0 && grabbedAt <= length)
            return;
        grabbedAt = length / 2;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        float rest = 1 - Length(Track.Size);
        if (IsUsable && rest > 0)
            Value = (Along(e) - grabbedAt) / rest;
    }

    RectTransform Track => Handle?.Object.Parent?.Rect ?? Object.Rect!;

    float Along(PointerEvent e) => (e.PositionIn(Track.Object) - Track.Local.Min).Y / Math.Max(Track.Size.Y, 1e-3f);
}
