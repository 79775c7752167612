using System.Globalization;

namespace Varoland;

/// <summary>
/// What needs no answer: a trophy, a lesson that was learnt, a friend's letter. It slides in at the edge of the market and goes by itself.
/// Neither the floor nor any dialog waits for it; a press leads to where there is more of it.
/// </summary>
public sealed partial class UIBanner : UIComponent
{
    public const float SECONDS = 5;
    const float SHORTEST_SECONDS = 2.5f;
    const float SLIDE_SECONDS = 0.4f;
    const float STAR_SECONDS = 0.5f;
    const float STAR_DELAY = 0.25f;
    const float GAIN_WIDTH = 40;

    readonly Image[] stars = new Image[AchievableEntity.LEVEL_MAXIMUM + 1];
    SceneObject panel = null!;
    SceneObject starRow = null!;
    Button button = null!;
    Image picture = null!;
    Image gain = null!;
    Text title = null!;
    Text line = null!;
    SceneObject decorCard = null!;
    Image decor = null!;
    Action pressed = static () => { };
    float remaining;

    /// <summary>It was seen for long enough to make room for the next one.</summary>
    public bool CanGo => !IsActive || remaining < SECONDS - SHORTEST_SECONDS;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active: false);
        Wire(button, () =>
        {
            IsActive = false;
            pressed();
        });
    }

    public void ShowTrophy(AchievableEntity trophy, Action pressed)
    {
        Begin(trophy.GetIcon(true), trophy.GetTitle(), "", pressed);
        starRow.Active = true;
        decor.Picture = trophy.GetDecor();
        decorCard.Active = decor.Picture != null;
        foreach (var (level, star) in stars.Index())
        {
            star.SetEarned(level <= trophy.Level);
            if (level <= trophy.Level)
                star.Object.ScaleTo(Vector3.Zero, Vector3.One, STAR_SECONDS, delay: SLIDE_SECONDS + level * STAR_DELAY);
        }
        TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
    }

    /// <summary>A quest with what it has brought.</summary>
    public void ShowQuest(QuestEntity quest, Action pressed)
    {
        var (currency, amount) = (quest.Quantity.Currency, quest.Quantity.Amount);
        Begin(quest.GetIcon(true), quest.GetTitle(), amount.ToString("+#,0", CultureInfo.CurrentCulture), pressed, GAIN_WIDTH);
        gain.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_currency_" + (int)currency);
        gain.Object.Active = true;
        TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
    }

    public void ShowNews(Picture? about, string from, string text, Action pressed)
    {
        Begin(about, from, text, pressed);
        TheSounds.Play(SoundTag.FX_UI_OPEN);
    }

    void Begin(Picture? about, string heading, string text, Action pressed, float indent = 0)
    {
        (picture.Picture, title.Value, line.Value, this.pressed) = (about, heading, text, pressed);
        starRow.Active = decorCard.Active = gain.Object.Active = false;
        line.Object.Fill(TEXT_LEFT + indent, LINE_TOP, MARGIN, LINE_BOTTOM);
        remaining = SECONDS;
        IsActive = true;
        UISlide.Move(panel, true, 1, SLIDE_SECONDS, static () => { });
    }

    // What covers it doesn't take its time.
    protected override void EachFrame()
    {
        if (remaining <= 0 || !IsActive || TheDialogs.IsDialogShown())
            return;
        remaining -= Time.Delta;
        if (remaining <= 0)
            UISlide.Move(panel, false, 1, SLIDE_SECONDS, () => IsActive = false);
    }
}
