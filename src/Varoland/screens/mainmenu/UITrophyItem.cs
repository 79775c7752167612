/*
 * Shows one trophy whose levels are separate entities under the same Tag. UpdateTrophy picks the
 * next level and the one before it, and fills the card from both. It ends with ShowNew, which
 * starts or stops the sparkle. Tag has to be set before that, and Notice later marks the levels as
 * seen.
 */
namespace Varoland;

/// <summary>A trophy: what was reached, and what comes next.</summary>
public sealed partial class UITrophyItem : UIComponent
{
    readonly Image[] stars = new Image[AchievableEntity.LEVEL_MAXIMUM + 1];
    Image picture = null!;
    LocalizedText title = null!;
    LocalizedText message = null!;
    Image progress = null!;
    SceneObject check = null!;
    Effect? newEffect;

    public AchievableTag Tag { get; set; }

    /// <summary>The level that was reached, or the first one.</summary>
    public AchievableEntity? Entity { get; private set; }

    public bool IsNew { get; private set; }

    public void UpdateTrophy()
    {
        var levels = TheAchievables.GetTrophies(Tag);
        // The last level stands in once none is pending. The levels must not be empty and must be
        // sorted by Level, since Level serves as an index below.
        var next = levels.FirstOrDefault(static t => t.IsPending) ?? levels[^1];
        // If next has level 2, reached is levels[1]; at level 0 both are the same entity.
        var reached = next.Level > 0 ? levels[next.Level - 1] : next;
        Entity = reached;
        title.SetText(next.GetTitle());
        message.SetText(next.GetMessage());
        picture.Picture = reached.GetIcon(false);
        float part = next.Level > 0 ? next.GetProgress(reached) : next.Progress;
        progress.FillAmount = part;
        check.Active = part >= 1;
        // A star without a level of its own counts as not earned.
        foreach (var (level, star) in stars.Index())
            star.SetEarned(levels.ElementAtOrDefault(level) is { IsComplete: true });
        ShowNew(reached is { IsComplete: true, Noticed: false });
    }

    void ShowNew(bool isNew)
    {
        IsNew = isNew;
        // An effect that still lives is played again instead of making a second one.
        if (isNew && newEffect.Alive() == null)
        {
            newEffect = EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ITEM, Vector3.Zero, picture.Object, 0);
            newEffect.Object.LocalPosition = Vector3.Zero;
        }
        if (isNew)
            newEffect!.Play();
        else
            newEffect.Alive()?.Stop(false);
    }

    /// <summary>The player has seen it; it sparkles on until the page is shown again.</summary>
    public void Notice()
    {
        if (!IsNew)
            return;
        IsNew = false;
        foreach (var level in TheAchievables.GetTrophies(Tag))
            level.Noticed = true;
    }
}
