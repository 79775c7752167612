namespace Varoland;

/// <summary>
/// One cell of an element: its pictures, one above the other, the shadow below them, the box that the pointer hits and the obstacle that
/// people walk around.
/// </summary>
public sealed class ElementPart : Component
{
    /// <summary>Shadows and what lies on the floor come before everything that stands there.</summary>
    public const int SHADOW_ORDER = -1;

    const float SPRITE_LAYER_DISTANCE = 0.02f;
    const float DROP_SHADOW_DISTANCE = 0.2f;
    const float LIFTING_DURATION_PER_UNIT = 0.075f;
    const float FLAT_HEIGHT = 0.01f;
    const int FIRST_ORDER = 4;

    /// <summary>How high the camera sees the far corner of a cell, and what stands upright.</summary>
    static readonly float CellTop = MathF.Sqrt(2) * MathF.Sin(float.DegreesToRadians(CameraController.ISO_ROTATION_X));
    static readonly float Upright = MathF.Cos(float.DegreesToRadians(CameraController.ISO_ROTATION_X));

    BoxCollider? m_Collider;
    NavObstacle? m_Obstacle;
    List<SpriteRenderer>? m_Sprites;
    SpriteRenderer? m_DropShadow;
    SceneObject? spritesParent;
    SpriteLayers? m_SpriteLayers;
    Vector2 m_Position;
    bool m_Flipped;
    bool isHidden;
    int m_RenderMode;
    float m_Height;

    public BoxCollider? Collider => m_Collider ??= Below<BoxCollider>(inactive: true);
    public NavObstacle? Obstacle => m_Obstacle ??= Below<NavObstacle>(inactive: true);
    public SpriteRenderer? DropShadow => m_DropShadow ??= Below<SpriteRenderer>(inactive: true);

    /// <summary>The pictures from the lowest to the highest, without the shadow.</summary>
    public List<SpriteRenderer> Sprites => m_Sprites ??= [.. AllBelow<SpriteRenderer>(inactive: true).Skip(1)];

    /// <summary>What is lifted and turned; collider and obstacle stay on the ground.</summary>
    public SceneObject SpritesParent => spritesParent ??= Sprites.FirstOrDefault()?.Object.Parent ?? Object;

    public SpriteRenderer this[int index]
    {
        get => Sprites[index];
        set => Sprites[index] = value;
    }
    public int Count => Sprites.Count;
    public float LiftingSize { get; private set; } = 1;

    /// <summary>How high its pictures reach, as the camera sees them.</summary>
    public float Top => m_SpriteLayers?.Values.Max(static l => l.Sprite?.Bounds.Top ?? 0) ?? 0;

    /// <summary>The cells, seen from this part's own, that its pictures cover; they decide what it overlaps.</summary>
    public void SetFootprint(Vector2 size)
    {
        var depth = SpritesParent.GetOrAdd<DepthGroup>();
        bool isCell = size == Vector2.One;
        depth.Anchor = isCell ? new(0.5f, 0, 0.5f) : default;
        depth.Size = isCell ? default : size;
    }

    public void Init(string name, Vector2 position)
    {
        Object.Name = name;
        m_Position = position;
        SetPosition(position);
    }

    public void SetPosition(Vector2 position) => Object.LocalPosition = position.SwitchYZ();

    public void SetLiftingSize(float liftingSize) => LiftingSize = liftingSize;

    // ---- pictures ----

    public void UpdateSprites(SpriteLayers? spriteLayers, bool flipped)
    {
        m_SpriteLayers = spriteLayers;
        StopRoutines(nameof(UpdateSprites));
        StartRoutine(UpdateSpritesRoutine(flipped), nameof(UpdateSprites));
    }

    IEnumerator<Wait> UpdateSpritesRoutine(bool flipped)
    {
        if (m_SpriteLayers == null != isHidden)
            Switch(isHidden);
        if (m_SpriteLayers is { } layers)
        {
            while (Count > layers.Count)
            {
                var last = Sprites[^1];
                Sprites.Remove(last);
                last.Object.DestroyNow();
                yield return Wait.Step;
            }
            for (int i = 0; i < layers.Count; i++)
            {
                if (i >= Count)
                {
                    Sprites.Add(new SceneObject("", SpritesParent).Add<SpriteRenderer>());
                    yield return Wait.Step;
                }
                Sprites[i].Object.Name = layers.Values[i].Sprite?.Name ?? "";
                Sprites[i].Order = FIRST_ORDER + i;
            }
        }
        SetFlipped(flipped);
    }

    // Without pictures there is nothing to switch.
    void Switch(bool on)
    {
        isHidden = !on;
        if (DropShadow != null)
            DropShadow.Enabled = on;
        foreach (var sprite in Sprites)
            sprite.Enabled = on;
        if (Collider != null)
            Collider.Enabled = on;
        if (Obstacle != null)
            Obstacle.Enabled = on;
    }

    /// <summary>Puts another picture into a layer.</summary>
    public void SetLayer(int index, SpriteLayer layer)
    {
        if (index >= Count)
            return;
        m_SpriteLayers = m_SpriteLayers?.With(index, layer);
        layer.Show(Sprites[index], m_Flipped);
    }

    public static Vector3 GetSpritePosition(SpriteLayers spriteLayers, int index, bool flipped)
    {
        var offset = spriteLayers.Values[index].Offset;
        return new(flipped ? -offset.X : offset.X, offset.Y, -SPRITE_LAYER_DISTANCE * index);
    }

    public void SetFlipped(bool flipped)
    {
        m_Flipped = flipped;
        if (m_SpriteLayers is { } layers)
        {
            for (int i = 0; i < Math.Min(Count, layers.Count); i++)
            {
                layers.Values[i].Show(Sprites[i], flipped);
                Sprites[i].Object.LocalPosition = GetSpritePosition(layers, i, flipped);
            }
            if (DropShadow != null)
                layers.Shadow?.Show(DropShadow, flipped);
        }
        SetPosition(flipped ? m_Position.Invert() : m_Position);
    }

    /// <summary>Standing, or lying on the ground where everybody walks over it. Both are drawn as the camera sees them.</summary>
    public int RenderMode
    {
        get => m_RenderMode;
        set
        {
            m_RenderMode = value;
            SpritesParent.GetOrAdd<DepthGroup>().Order = value == Element.RENDER_MODE_FLAT ? SHADOW_ORDER : 0;
            Place();
        }
    }

    // ---- touch and ways ----

    /// <summary>Above the box, a thing answers wherever it is drawn.</summary>
    public void SetColliderBounds(int height)
    {
        SetColliderBounds(new(0.5f, height < 2 ? 0.25f : 0.75f, 0.5f), new(1, height < 2 ? 0.5f : 1.5f, 1));
        if (Collider is not { } box || (Top - CellTop) / Upright is var top && top <= box.Size.Y)
            return;
        var picture = box.Object.AllBelow<BoxCollider>(inactive: true).ElementAtOrDefault(1) ?? box.Object.Add<BoxCollider>();
        (picture.Center, picture.Size) = (new(0.5f, top / 2, 0.5f), new(1, top, 1));
        picture.Counts = ray => box.Enabled && Sprites.Exists(s => s.IsMetBy(ray));
    }

    public void SetColliderBounds(Vector3 size) => SetColliderBounds(size / 2, size);

    public void SetColliderBounds(Vector3 center, Vector3 size)
    {
        if (Collider is { } box)
            (box.Center, box.Size) = (center, size);
    }

    /// <summary>What is being moved answers the pointer also behind other things.</summary>
    public bool IsForemost
    {
        set
        {
            foreach (var box in Collider?.Object.AllBelow<BoxCollider>(inactive: true) ?? [])
                box.PointerOrder = value ? 1 : 0;
        }
    }

    // ---- lifting ----

    /// <summary>Moves to a fixed height, so that lifting and lowering in a hurry never lets anything sink.</summary>
    public void Lift(bool up)
    {
        StopRoutines(nameof(Lift));
        StartRoutine(LiftRoutine(up), nameof(Lift));
    }

    IEnumerator<Wait> LiftRoutine(bool up)
    {
        float start = m_Height,
            end = up ? LiftingSize * DROP_SHADOW_DISTANCE : 0;
        float duration = MathF.Abs(LiftingSize) * LIFTING_DURATION_PER_UNIT;
        for (float t = 0; t < duration; )
        {
            t += Time.Step;
            m_Height = float.Lerp(start, end, MathF.Min(1, MathF.Sqrt(t / duration)));
            Place();
            yield return Wait.Step;
        }
    }

    void Place() => SpritesParent.LocalPosition = new(0, m_Height + (m_RenderMode == Element.RENDER_MODE_FLAT ? FLAT_HEIGHT : 0), 0);
}
