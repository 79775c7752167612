namespace Varoland;

/// <summary>
/// A trophy's level that brings nothing but the honour: it slides in at the edge of the market and goes by itself. Neither the floor nor
/// any dialog waits for it; a press leads to the other trophies.
/// </summary>
public sealed partial class UITrophyBanner : UIComponent
{
    public const float SECONDS = 5;
    const float SLIDE_SECONDS = 0.4f;
    const float STAR_SECONDS = 0.5f;
    const float STAR_DELAY = 0.25f;

    readonly Image[] stars = new Image[AchievableEntity.LEVEL_MAXIMUM + 1];
    SceneObject panel = null!;
    Button button = null!;
    Image picture = null!;
    Text title = null!;
    SceneObject decorCard = null!;
    Image decor = null!;
    float remaining;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active: false);
        Wire(button, () =>
        {
            IsActive = false;
            OnClick(UIMainMenu.TAB_TROPHIES);
        });
    }

    public void Show(AchievableEntity trophy)
    {
        picture.Picture = trophy.GetIcon(true);
        title.Value = trophy.GetTitle();
        decor.Picture = trophy.GetDecor();
        decorCard.Active = decor.Picture != null;
        remaining = SECONDS;
        IsActive = true;
        UISlide.Move(panel, true, 1, SLIDE_SECONDS, static () => { });
        foreach (var (level, star) in stars.Index())
        {
            star.SetEarned(level <= trophy.Level);
            if (level <= trophy.Level)
                star.Object.ScaleTo(Vector3.Zero, Vector3.One, STAR_SECONDS, delay: SLIDE_SECONDS + level * STAR_DELAY);
        }
        SoundManager.GetInstance().Play(SoundTag.FX_UI_QUEST_DONE);
    }

    // What covers it doesn't take its time.
    protected override void EachFrame()
    {
        if (remaining <= 0 || !IsActive || DialogManager.GetInstance().IsDialogShown())
            return;
        remaining -= Time.Delta;
        if (remaining <= 0)
            UISlide.Move(panel, false, 1, SLIDE_SECONDS, () => IsActive = false);
    }
}
