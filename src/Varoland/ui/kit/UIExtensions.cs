namespace Varoland;

public static class UIExtensions
{
    const float SWELLING = 0.08f;
    const float SWELL_SECONDS = 0.14f;

    /// <summary>What receives something answers with its size.</summary>
    public static void Swell(this SceneObject pill) =>
        pill.Tween(SWELL_SECONDS, t => pill.LocalScale = new(1 + SWELLING * MathF.Sin(t * MathF.PI)));

    /// <summary>Gives a button one listener, whatever it had before, and the sound of a tap.</summary>
    public static void OnTap(this Button button, Action listener)
    {
        button.ClearListeners();
        button.Clicked += () =>
        {
            SoundManager.GetInstance().Play(SoundTag.FX_UI_BUTTON_TAP);
            listener();
        };
    }

    /// <summary>The colours of a button: at rest, under the pointer, pressed, out of use. States that aren't named keep theirs.</summary>
    public static void SetStateColors(this Button button, params Color[]? colors) => button.Get<PressLook>()?.SetColors(colors);

    public static PressLook SetColors(this PressLook look, params Color[]? colors)
    {
        if (colors is not { Length: > 0 })
            return look;
        float radius = look.Style.Radius;
        look.Style = Kit.ButtonStyle(colors[0], radius);
        if (colors.Length > 1)
            look.Over = Kit.ButtonStyle(colors[1], radius);
        if (colors.Length > 2)
            look.Pressed = Kit.ButtonStyle(colors[2], radius);
        if (colors.Length > 3)
            look.Disabled = Kit.ButtonStyle(colors[3], radius);
        return look;
    }

    /// <summary>Puts a rectangle where another one is, moved by an offset.</summary>
    public static void ApplyAnchoredPosition(this RectTransform transform, RectTransform other, Vector2 offset)
    {
        transform.AnchorMin = other.AnchorMin;
        transform.AnchorMax = other.AnchorMax;
        transform.Pivot = other.Pivot;
        transform.AnchoredPosition = other.AnchoredPosition + offset;
    }
}

public static class UIComponentExtensions
{
    const int AVATAR_COUNT = 15;
    const int OPTIONS_IN_SIGHT = 3;

    /// <summary>Shows the picture of an avatar, 0 to 14.</summary>
    public static void SetupAvatarImage(Image image, int id) =>
        image.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_avatar_{Math.Clamp(id, 0, AVATAR_COUNT - 1) + 1}");

    public static void SetupFriendsDropdown(
        Dropdown dropdown,
        List<PlayerEntity> friends,
        PlayerEntity? preselectedPlayer = null,
        Action<int>? onValueChangedListener = null
    )
    {
        if (onValueChangedListener != null)
        {
            dropdown.ClearListeners();
            dropdown.Changed += onValueChangedListener;
        }
        if (dropdown.Object.Parent is { } frame)
            frame.Active = true;
        var loader = SpriteLoader.GetInstance();
        dropdown.SetOptions([
            .. friends.Select(f => new Dropdown.Option(f.Name ?? "", loader.TryGetSprite($"Textures/UI/ui_avatar_{f.AvatarId + 1}"))),
        ]);
        if (friends.Count == 0)
            return;
        if (dropdown.AllBelow<Image>(inactive: true).Find(i => i.Name.StartsWith("FadeMask")) is { } mask)
            mask.Object.Active = friends.Count > OPTIONS_IN_SIGHT;
        if (preselectedPlayer != null && friends.IndexOf(preselectedPlayer) is >= 0 and var index)
            dropdown.Value = index;
    }
}
