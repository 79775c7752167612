/*
 * Shows one trophy as an icon above a row of stars; Looks builds the parts once, and Show sets
 * them for a trophy and a level.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>A trophy with a star for each level that was reached.</summary>
public sealed class UIDetailTrophy : Component
{
    public const float WIDTH = 67;

    /// <summary>
    /// Levels count from 0, so there is one star more than the highest level.
    /// </summary>
    readonly SceneObject[] stars = new SceneObject[AchievableEntity.LEVEL_MAXIMUM + 1];
    Image icon = null!;

    [Template("Prefabs/UI/UIDetailTrophy")]
    static SceneObject Looks()
    {
        var trophy = new UIDetailTrophy();
        var row = Rect("Stars", WIDTH, 21, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0);
        foreach (int i in Enumerable.Range(0, trophy.stars.Length))
            row.Add(Icon("Star" + i, IconOf("star"), 20).Out(out trophy.stars[i]));
        return Rect("Trophy", 0, 0, trophy).Add(Icon("Icon", null, 63).Pin(0.5f, 1).Out(out trophy.icon), row);
    }

    /// <summary>
    /// Level 0 lights one star and level 2 three; a level below 0 lights none. Stars beyond the
    /// level are switched off, so the row stays centred.
    /// </summary>
    public void Show(AchievableEntity trophy, int level)
    {
        icon.Picture = trophy.GetIcon(true);
        foreach (var (i, star) in stars.Index())
            star.Active = level >= i;
    }
}
