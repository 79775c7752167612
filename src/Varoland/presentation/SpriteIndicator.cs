/*
 * Sets up the sprite renderers below its object as up to three icons. SetIndicator remembers tag
 * and sub-tag, places and scales the icons for that tag, finds their pictures by path and
 * activates the object; a tap goes out through IndicatorClickEvent. Place and SetIcons both count
 * in the order of the renderers found, so the ICON constants are positions in that array.
 */
namespace Varoland;

/// <summary>
/// The icon that floats over a thing and tells that something can be done or was felt there: one picture, or a bubble with a product
/// and a small mark.
/// </summary>
public sealed class SpriteIndicator : InputEventBehaviour
{
    public const float DEFAULT_SCALE = 0.75f;
    public const float EMOTICON_SCALE = 1;
    public const float PRODUCT_SCALE = 0.4f;
    public const int ICON_1 = 0;
    public const int ICON_2 = 1;
    public const int ICON_3 = 2;
    public const float DURATION_SHORT = 2;

    SpriteRenderer[] icons = [];

    /// <summary>It was tapped; the number is always 0.</summary>
    public event Action<int>? IndicatorClickEvent;

    public bool Clickable { get; set; }
    public IndicatorTag Tag { get; private set; }
    public string? SubTag { get; private set; }
    public int Count => Icons.Length;

    /// <summary>
    /// Kept once something is found; an empty result is searched for again. Inactive ones are
    /// included, since SetIcons switches off icons that a later tag may need.
    /// </summary>
    SpriteRenderer[] Icons => icons.Length > 0 ? icons : icons = [.. AllBelow<SpriteRenderer>(inactive: true)];

    public void SetIndicator(IndicatorTag tag, string? subTag)
    {
        if (tag != Tag || subTag != SubTag)
        {
            (Tag, SubTag) = (tag, subTag);
            string main = "Textures/UI/ui_icon_indicator_" + tag.ToString().ToLowerInvariant();
            switch (tag)
            {
                case IndicatorTag.FILL_UP or IndicatorTag.ADD_TO_CART:
                    Place(ICON_1, DEFAULT_SCALE, default);
                    Place(ICON_2, PRODUCT_SCALE, new(0.1f, -0.1f, 0));
                    SetIcons(main, "Textures/UI/ui_icon_" + subTag);
                    break;
                case IndicatorTag.EMOTICON_PRODUCT:
                    Place(ICON_1, EMOTICON_SCALE, default);
                    Place(ICON_2, PRODUCT_SCALE, new(0, 0.1f, 0));
                    Place(ICON_3, PRODUCT_SCALE, new(0.1f, 0, 0));
                    SetIcons("Textures/UI/ui_icon_indicator_emoticon", ProductIcon(subTag), "Textures/UI/ui_icon_failed");
                    break;
                default:
                    Place(ICON_1, DEFAULT_SCALE, default);
                    SetIcons(string.IsNullOrEmpty(subTag) ? main : $"{main}_{subTag}");
                    break;
            }
        }
        // Stands outside the comparison, so that an unchanged tag still brings back a hidden
        // indicator.
        Object.Active = true;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        IndicatorClickEvent?.Invoke(0);
    }

    void Place(int index, float scale, Vector3 at)
    {
        // With fewer renderers than the tag uses, the further icons are left out.
        if (index >= Count) return;
        Icons[index].Object.LocalScale = new(scale);
        Icons[index].Object.LocalPosition = at;
    }

    void SetIcons(params ReadOnlySpan<string> paths)
    {
        for (int i = 0; i < Count; i++)
        {
            // With one path and three renderers, the second and third are hidden but keep their
            // old pictures.
            if (i < paths.Length) Icons[i].Picture = Host.Pictures?.Find(paths[i]);
            Icons[i].Object.Active = i < paths.Length;
        }
    }

    static string ProductIcon(string? product) => "Textures/UI/ui_icon_" + product?.ToLowerInvariant();
}
