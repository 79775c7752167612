/*
 * Shows one letter of the inbox in a row and passes the player's answer to a handler. Update is
 * the way in: it keeps the letter and the handler, then sets the sender, the hint, the stamp or
 * trade ticket, and the layout of answers. Describe decides both the text and the layout from the
 * letter's tag, and Validate overrules the layout if the letter has been answered or is being
 * answered. The row changes nothing in the letter itself; the handler does the work and calls
 * Update again to show the outcome.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Answers the buttons of letters.</summary>
public interface IInboxOptionHandler
{
    void OnSingleOptionSelected(InboxEntity entity);
    void OnDualOptionSelected(InboxEntity entity, bool result);
}

/// <summary>A letter: who wrote it, what it says, a stamp that shows what it is about, and what can be answered.</summary>
public sealed partial class UIInboxItem : Component
{
    /// <summary>
    /// These numbers are the positions of the children in Answers, so change both together.
    /// </summary>
    public const int LAYOUT_OPTION_OPEN = 0;
    public const int LAYOUT_OPTION_DUAL = 1;
    public const int LAYOUT_OPTION_ACCEPTED = 2;
    public const int LAYOUT_OPTION_DECLINED = 3;
    public const int LAYOUT_OPTION_WAITING = 4;

    /// <summary>
    /// Stands in the text for goods that a letter doesn't name.
    /// </summary>
    const string UNKNOWN = "?";

    readonly UILayouts options = new();
    readonly Image ground = new() { IsPointerTarget = false };
    readonly Image colour = new() { IsPointerTarget = false };
    SceneObject isNew = null!;
    SceneObject face = null!;
    SceneObject stamp = null!;
    SceneObject postmark = null!;
    SceneObject trade = null!;
    Text label = null!;
    Text hint = null!;
    Image avatar = null!;
    Image flag = null!;
    Image sign = null!;
    (Image Icon, Text Amount) give;
    (Image Icon, Text Amount) get;
    Button open = null!;
    Button accept = null!;
    Button decline = null!;
    /// <summary>
    /// Both are set by Update, which must run before a button can be tapped.
    /// </summary>
    InboxEntity m_Entity = null!;
    IInboxOptionHandler m_Handler = null!;

    public InboxEntity Entity => m_Entity;
    public int CurrentOptionLayout => options.Shown;

    protected override void Created()
    {
        // The handlers read the fields at the moment of the tap, so a row that is given another
        // letter answers for that one without new wiring.
        open.OnTap(() => m_Handler.OnSingleOptionSelected(m_Entity));
        accept.OnTap(() => m_Handler.OnDualOptionSelected(m_Entity, true));
        decline.OnTap(() => m_Handler.OnDualOptionSelected(m_Entity, false));
    }

    public void Update(InboxEntity entity, IInboxOptionHandler handler)
    {
        (m_Entity, m_Handler) = (entity, handler);
        // The ground and the dot follow Noticed as it is now; a later change shows only with the
        // next Update.
        ground.Color = ResourceManager.GetColor(entity.Noticed ? "dialog_background" : "general_white");
        isNew.Active = !entity.Noticed;
        // A letter without a sender's Id shows the player's own name and face. An Id that is
        // empty, not null, isn't replaced, and ShowPlayer then hides both.
        ShowPlayer(entity.Player?.Id != null ? entity.Player : Self);
        var (text, option) = Describe(entity);
        hint.Value = text;
        ShowStamp(entity, isDone: option is LAYOUT_OPTION_ACCEPTED or LAYOUT_OPTION_DECLINED);
        options.Shown = option;
        // A trade that can't be read can only be declined.
        accept.Object.Active = entity.Tag != InboxTag.TRADE_REQUEST || new TradeEntity(entity).IsReadable;
    }

    /// <summary>
    /// Built anew at each use, so a changed name or avatar shows with the next Update.
    /// </summary>
    static PlayerEntity Self =>
        new()
        {
            Id = ThePlayer.GetPlayerId(),
            Name = ThePlayer.GetPlayerName(),
            AvatarId = ThePlayer.GetPlayerAvatarId(),
            CountryCode = TheLanguage.CountryCode.ToString(),
        };

    void ShowPlayer(PlayerEntity player)
    {
        bool isKnown = !string.IsNullOrEmpty(player.Id);
        label.Object.Active = face.Active = isKnown;
        if (!isKnown)
            return;
        label.Value = player.Name ?? "";
        flag.Picture = UIPlayerItem.FlagOf(player.CountryCode);
        UIComponentExtensions.SetupAvatarImage(avatar, player.AvatarId);
    }

    // ---- what it says ----

    /// <summary>The letter's own line, which goes on from its sender's name.</summary>
    public static string TextOf(InboxEntity item) => Describe(item).Text;

    /// <summary>
    /// Finds the text and the layout in two steps: the tag gives a first pair, then Validate may
    /// replace the layout. A friend request that was accepted keeps the words of the request, but
    /// shows LAYOUT_OPTION_ACCEPTED instead of the two buttons.
    /// </summary>
    static (string Text, int Option) Describe(InboxEntity item)
    {
        bool isOwn = item.Data.SenderId == ThePlayer.GetPlayerId();
        // The player's own trades and gifts wait for the other side and so get no buttons. An
        // unknown tag has no text and counts as accepted, which leaves nothing to press.
        var (key, option) = item.Tag switch
        {
            InboxTag.QUIZ_REQUEST => ("quiz_request", LAYOUT_OPTION_DUAL),
            InboxTag.QUIZ_DECLINE => ("quiz_declined", LAYOUT_OPTION_DECLINED),
            InboxTag.QUIZ_FINISH => ("quiz_finished", LAYOUT_OPTION_ACCEPTED),
            InboxTag.FRIEND_REQUEST => ("friend_request", LAYOUT_OPTION_DUAL),
            InboxTag.FRIEND_ACCEPT => ("friend_accepted", LAYOUT_OPTION_ACCEPTED),
            InboxTag.FRIEND_DECLINE => ("friend_declined", LAYOUT_OPTION_DECLINED),
            InboxTag.TRADE_REQUEST => isOwn ? ("trade", LAYOUT_OPTION_WAITING) : ("trade_request", LAYOUT_OPTION_DUAL),
            InboxTag.TRADE_ACCEPT => ("trade_accepted", LAYOUT_OPTION_ACCEPTED),
            InboxTag.TRADE_DECLINE => ("trade_declined", LAYOUT_OPTION_DECLINED),
            InboxTag.GIFT_REQUEST => isOwn ? ("gift_pending", LAYOUT_OPTION_WAITING) : ("gift", LAYOUT_OPTION_OPEN),
            InboxTag.GIFT_ACCEPT => ("gift_claimed", LAYOUT_OPTION_ACCEPTED),
            InboxTag.HOME_BRANCH_WIN => ("home_branch", LAYOUT_OPTION_OPEN),
            _ => ("", LAYOUT_OPTION_ACCEPTED),
        };
        return (key == "" ? "" : Format(key, item), Validate(option, item));
    }

    /// <summary>
    /// Completes the key, so that "trade" becomes "social_inbox_hint_trade", and fills in the rank
    /// or the goods.
    /// </summary>
    static string Format(string key, InboxEntity item)
    {
        key = "social_inbox_hint_" + key;
        if (item.Tag == InboxTag.HOME_BRANCH_WIN)
            return LanguageManager.GetString(key, item.Data.Rank);
        var (given, asked) = GoodsOf(item);
        // If one side is missing, both become "?". Letters that aren't about goods come through
        // here as well.
        return given == null || asked == null
            ? LanguageManager.GetString(key, UNKNOWN, UNKNOWN)
            : LanguageManager.GetString(key, given.InWords(), asked.InWords());
    }

    /// <summary>
    /// Only the first entry of each side counts. No list gives null, but a list that is there must
    /// have at least one entry.
    /// </summary>
    static (Quantity? Given, Quantity? Asked) GoodsOf(InboxEntity item) =>
        (item.Data.SenderTradeValue?[0], item.Data.RecipientTradeValue?[0]);

    /// <summary>What was answered can't be answered again.</summary>
    static int Validate(int option, InboxEntity item) =>
        option is LAYOUT_OPTION_ACCEPTED or LAYOUT_OPTION_DECLINED
            ? option
            : item.Option switch
            {
                InboxOptionTag.ACCEPTED => LAYOUT_OPTION_ACCEPTED,
                InboxOptionTag.DECLINED => LAYOUT_OPTION_DECLINED,
                _ => TheInbox.IsAnswering(item) ? LAYOUT_OPTION_WAITING : option,
            };

    // ---- the stamp ----

    void ShowStamp(InboxEntity item, bool isDone)
    {
        var (given, asked) = GoodsOf(item);
        // The pattern ends before the &&, so the null checks hold for the three tags alike. A
        // trade without its goods gets an ordinary stamp, with the mail sign.
        bool isTrade =
            item.Tag is InboxTag.TRADE_REQUEST or InboxTag.TRADE_ACCEPT or InboxTag.TRADE_DECLINE && given != null && asked != null;
        stamp.Active = !isTrade;
        trade.Active = isTrade;
        if (isTrade)
        {
            // The player's own side comes first.
            bool isOffered = item.Tag == InboxTag.TRADE_REQUEST && item.Data.SenderId != ThePlayer.GetPlayerId();
            // If a friend gives 10 and asks for 3, the player sees 3 on the left and 10 on the
            // right. In other trade letters the given goods stay on the left.
            ShowGoods(give, isOffered ? asked! : given!);
            ShowGoods(get, isOffered ? given! : asked!);
            return;
        }
        // The ranges rest on the numbers of InboxTag: a tag placed between the first and last of a
        // group gets that group's sign.
        var (icon, color) = item.Tag switch
        {
            >= InboxTag.QUIZ_REQUEST and <= InboxTag.QUIZ_FINISH => ("quiz", "FBE3A2"),
            >= InboxTag.FRIEND_REQUEST and <= InboxTag.FRIEND_DECLINE => ("friends", "BFE6FA"),
            InboxTag.GIFT_REQUEST or InboxTag.GIFT_ACCEPT => ("gift", "FFD3DC"),
            InboxTag.HOME_BRANCH_WIN => ("trophy", "D9CCF8"),
            _ => ("mail", "DDF3EC"),
        };
        colour.Color = Color.Parse(color);
        sign.Picture = Kit.IconOf(icon);
        postmark.Active = isDone;
    }

    /// <summary>
    /// The tuple is a copy, but its icon and text are the row's own objects, so the change shows.
    /// </summary>
    static void ShowGoods((Image Icon, Text Amount) part, Quantity goods)
    {
        part.Icon.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)goods.Currency}");
        part.Amount.Value = UIRequiredResourceItem.GetShortText(goods.Amount);
    }
}
