namespace Varoland;

/// <summary>The mascot has something to say: a greeting, or that the market has grown and who comes now.</summary>
public sealed class UIDialogPemby : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const float HEIGHT = 306;
    public const float HEIGHT_WITH_ITEMS = 469;
    const float CONFETTI_SCALE = 1.8f;

    /// <summary>Here children come last.</summary>
    const int PARENTS_FIRST_LEVEL = 3;

    Text title = null!;
    Text message = null!;
    Text button = null!;
    SceneObject panel = null!;
    SceneObject news = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var buttons = AllBelow<Button>(inactive: true);
        Wire(buttons[0], () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(buttons[1], () => OnButtonClick(BUTTON_POSITIVE));
        (panel, news) = (Object.Find("Panel")!, Object.Find("New")!);
        (title, message, button) = (TextOf("Title"), TextOf("Message"), TextOf("Label"));

        Text TextOf(string name) => Object.Find(name)!.Get<Text>()!;
    }

    public void Init(string titleText, string messageText, string buttonText, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(listener, cancelable);
        (title.Value, message.Value, button.Value) = (titleText, messageText, buttonText);
        UpdateItems([]);
    }

    public void Init(Market market, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        string kind = LanguageManager.GetString("dialog_market_upgrade_suffix_m" + market.Level);
        string text = LanguageManager.GetString("dialog_market_upgrade_message", kind);
        Init(
            LanguageManager.GetString("dialog_market_upgrade_title"),
            text,
            LanguageManager.GetString("dialog_market_upgrade_button_ok"),
            listener,
            cancelable
        );
        Below<Pemby>(inactive: true)!.SetState(Pemby.STATE_CHEER);
        var groups = Enum.GetValues<CustomerGroup>().Where(g => g.GetMarketLevel() == market.Level);
        UpdateItems([.. market.Level == PARENTS_FIRST_LEVEL ? groups.Reverse() : groups]);
        var confetti = EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, Vector3.Zero, Content, 0);
        confetti.Object.LocalScale = new(CONFETTI_SCALE);
        confetti.Play();
    }

    void UpdateItems(CustomerGroup[] groups)
    {
        news.Active = groups.Length > 0;
        panel.Rect!.Height = groups.Length > 0 ? HEIGHT_WITH_ITEMS : HEIGHT;
        foreach (var (i, card) in news.Find("items")!.Children.Index())
        {
            card.Active = i < groups.Length;
            if (!card.Active)
                continue;
            int group = (int)groups[i];
            card.Find("name")!.Get<Text>()!.Value = LanguageManager.GetString("customer_group_" + group);
            foreach (string who in new[] { "female", "male" })
            {
                string path = $"Textures/UI/ui_customer_group_{who}_{group}";
                card.Find(who)!.Get<Image>()!.Picture = SpriteLoader.GetInstance().TryGetSprite(path);
            }
        }
    }

    public override void OnButtonClick(int id)
    {
        SoundManager.GetInstance().Play(SoundTag.FX_UI_COLLECT);
        base.OnButtonClick(id);
    }
}
