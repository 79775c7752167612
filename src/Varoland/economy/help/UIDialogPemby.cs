/*
 * Shows either a plain message or the news that the market has grown, with a card for each new
 * customer group. Init with a canvas wires the buttons; the other two fill in the contents. The
 * one for a market first calls the one for plain texts, which clears the cards, and only then adds
 * the cheering, the groups and the confetti, so that order must stay. UpdateItems switches between
 * the two forms.
 */
namespace Varoland;

/// <summary>The mascot has something to say: a greeting, or that the market has grown and who comes now.</summary>
public sealed partial class UIDialogPemby : UIDialog
{
    public const int BUTTON_POSITIVE = 1;

    /// <summary>So many new groups of customers can be introduced at once.</summary>
    public const int MOST_GROUPS = 3;

    public const float HEIGHT = 306;
    public const float HEIGHT_WITH_ITEMS = 469;
    const float STANDING = 256;
    const float CHEERING_SCALE = 1.1f;
    const float CONFETTI_SCALE = 1.8f;

    /// <summary>Here children come last.</summary>
    const int PARENTS_FIRST_LEVEL = 3;

    /// <summary>A group of customers that comes from now on.</summary>
    sealed record Card(SceneObject Object, Image Female, Image Male, Text Name);

    /// <summary>
    /// Looks sets these fields while it builds the template, so they can be used from Init on.
    /// </summary>
    Button beside = null!;
    Button accept = null!;
    Pemby pemby = null!;
    Text title = null!;
    Text message = null!;
    Text button = null!;
    SceneObject panel = null!;
    SceneObject news = null!;
    SceneObject rays = null!;
    /// <summary>
    /// Filled once by Looks with MOST_GROUPS entries; UpdateItems reuses them and only shows or
    /// hides them.
    /// </summary>
    readonly List<Card> cards = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(accept, () => OnButtonClick(BUTTON_POSITIVE));
    }

    public void Init(string titleText, string messageText, string buttonText, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(listener, cancelable, usePassiveMode: true);
        (title.Value, message.Value, button.Value) = (titleText, messageText, buttonText);
        // An empty list takes away cards, rays and extra height that an earlier market message may
        // have left.
        UpdateItems([]);
    }

    public void Init(Market market, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        // The level is part of the key: level 3 reads "dialog_market_upgrade_suffix_m3", and the
        // result is put into the message. A new level needs its own text.
        string kind = LanguageManager.GetString("dialog_market_upgrade_suffix_m" + market.Level);
        string text = LanguageManager.GetString("dialog_market_upgrade_message", kind);
        Init(
            LanguageManager.GetString("dialog_market_upgrade_title"),
            text,
            LanguageManager.GetString("dialog_market_upgrade_button_ok"),
            listener,
            cancelable
        );
        pemby.SetState(Pemby.STATE_CHEER);
        // Takes the groups of exactly this level, not of earlier ones, in the order of their enum
        // values. If there are none, the dialog keeps its plain, low form.
        var groups = Enum.GetValues<CustomerGroup>().Where(g => g.GetMarketLevel() == market.Level);
        UpdateItems([.. market.Level == PARENTS_FIRST_LEVEL ? groups.Reverse() : groups]);
        var confetti = EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, Vector3.Zero, Content, 0);
        confetti.Object.LocalScale = new(CONFETTI_SCALE);
        confetti.Play();
    }

    /// <summary>
    /// The loop runs over the cards, not the groups, so groups beyond the last card are left out
    /// without an error.
    /// </summary>
    void UpdateItems(CustomerGroup[] groups)
    {
        news.Active = rays.Active = groups.Length > 0;
        pemby.Object.LocalScale = new(groups.Length > 0 ? CHEERING_SCALE : 1);
        panel.Rect!.Height = groups.Length > 0 ? HEIGHT_WITH_ITEMS : HEIGHT;
        foreach (var (i, card) in cards.Index())
        {
            // With two groups, cards 0 and 1 are shown and card 2 is hidden. Skipping the hidden
            // card also keeps groups[2] from being read past the end.
            card.Object.Active = i < groups.Length;
            if (!card.Object.Active)
                continue;
            // The enum's number names both text and pictures: 4 gives "customer_group_4" and a
            // sprite ending in "female_4". Renumbering CustomerGroup would mix them up.
            int group = (int)groups[i];
            card.Name.Value = LanguageManager.GetString("customer_group_" + group);
            (card.Female.Picture, card.Male.Picture) = (Find("female"), Find("male"));

            Picture? Find(string who) => SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_customer_group_{who}_{group}");
        }
    }

    public override void OnButtonClick(int id)
    {
        // Both wired buttons come through here, so a press beside the panel sounds like one on the
        // button.
        TheSounds.Play(SoundTag.FX_UI_COLLECT);
        base.OnButtonClick(id);
    }
}
