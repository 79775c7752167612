using System.Globalization;

namespace Varoland;

/// <summary>
/// What needs no answer: a trophy, a lesson that was learnt, a friend's letter. It slides in at the edge of the market and goes by itself.
/// Neither the floor nor any dialog waits for it; a press leads to where there is more of it.
/// </summary>
public sealed partial class UIBanner : UIComponent
{
    public const float SECONDS = 5;

    /// <summary>News have more to read, and some of them something to decide.</summary>
    public const float NEWS_SECONDS = 9;
    const float LAST_SECONDS = 2.5f;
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
    Action? ignored;
    InboxEntity? letter;
    float remaining;

    /// <summary>It was seen for long enough to make room for the next one.</summary>
    public bool CanGo => !IsActive || remaining < LAST_SECONDS;

    public bool IsAt(Box place) => IsActive && panel.Rect!.World.Overlaps(place);

    // ---- what brings nothing to decide is no reason to stop the player: from elsewhere they hear of it in the market ----

    public static void TellOfTrophy(AchievableEntity trophy) =>
        Tell((banner, play) => banner.ShowTrophy(trophy, () => play.SetMainMenuVisibility(true, UIMainMenu.TAB_TROPHIES, 0)));

    /// <param name="told">What comes next can be spoken of only now.</param>
    public static void TellOfQuest(QuestEntity quest, Action told) =>
        Tell(
            (banner, play) =>
            {
                banner.ShowQuest(quest, () => play.SetMainMenuVisibility(true, UIMainMenu.TAB_QUESTS, 0));
                told();
            }
        );

    /// <summary>Says the texts of that name, with a title and a message.</summary>
    /// <param name="ignored">It went without a press.</param>
    public static void TellNews(string icon, string text, Action pressed, Action? ignored = null) =>
        Tell(
            (banner, _) =>
            {
                banner.ShowNews(
                    SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_dialog_" + icon),
                    LanguageManager.GetString(text + "_title"),
                    LanguageManager.GetString(text + "_message"),
                    pressed
                );
                banner.ignored = ignored;
            }
        );

    public static void TellOfPost(ReceivedNotification message, string icon) =>
        Tell(
            (banner, play) =>
            {
                // The player may have found it meanwhile.
                if (message.Letter is { Noticed: true })
                    return;
                banner.ShowNews(SpriteLoader.GetInstance().TryGetSprite("Textures/UI/" + icon), message.Title, message.Text, () =>
                    play.SetSocialMenuVisibility(true, UISocialMenu.TAB_INBOX, 0)
                );
                banner.letter = message.Letter;
            }
        );

    /// <summary>How it stands with the server that the player has chosen.</summary>
    public static void TellOfServer(string state) =>
        Tell(
            (banner, _) =>
                banner.ShowNews(
                    SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_dialog_friends"),
                    Endpoints.Server?.Authority ?? Game.NAME,
                    LanguageManager.GetString($"banner_server_{state}_message"),
                    UISocialMenuTabAccount.Show
                )
        );

    /// <summary>Another product is the special of the month: its shelves have sold the last one and bought the new one.</summary>
    public static void TellOfCampaign(Shelf shelf, int got, int paid) =>
        Tell(
            (banner, _) =>
                banner.ShowNews(
                    SpriteLoader.GetInstance().TryGetProductUISprite(shelf.Type, shelf.Product.Index),
                    LanguageManager.GetString($"product_group_{(int)shelf.Type}"),
                    LanguageManager.GetString("banner_campaign_message", got, paid),
                    () => TheUI?.CameraController?.Show(shelf, CameraController.ZoomFocus)
                )
        );

    static void Tell(Action<UIBanner, UIMarketAdapter> show) =>
        TheDialogs.WhenFree(
            () =>
            {
                if (TheGame.Market?.UI_ADAPTER is { MarketMain: { } main } play)
                    show(main.Banner, play);
            },
            Patience.ASIDE
        );

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active: false);
        Wire(button, () =>
        {
            IsActive = false;
            ignored = null;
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
        remaining = NEWS_SECONDS;
        TheSounds.Play(SoundTag.FX_UI_OPEN);
    }

    void Begin(Picture? about, string heading, string text, Action pressed, float indent = 0)
    {
        End();
        (picture.Picture, title.Value, line.Value, this.pressed) = (about, heading, text, pressed);
        starRow.Active = decorCard.Active = gain.Object.Active = false;
        line.Object.Fill(TEXT_LEFT + indent, LINE_TOP, MARGIN, LINE_BOTTOM);
        remaining = SECONDS;
        IsActive = true;
        UISlide.Move(panel, true, 1, SLIDE_SECONDS, static () => { });
    }

    // The time for reading stands still while a dialog covers the banner.
    protected override void EachFrame()
    {
        if (letter is { Noticed: true })
            End();
        if (remaining <= 0 || !IsActive || TheDialogs.IsDialogShown())
            return;
        remaining -= Time.Delta;
        if (remaining <= 0)
            UISlide.Move(panel, false, 1, SLIDE_SECONDS, End);
    }

    void End()
    {
        IsActive = false;
        letter = null;
        var unheard = ignored;
        ignored = null;
        unheard?.Invoke();
    }
}
