namespace Varoland;

/// <summary>A title, a message, perhaps a picture and a part of its own, and up to two answers.</summary>
public partial class UIDialogDual : UIDialog
{
    public const int MODE_POSTIVE = 0;
    public const int MODE_NEGATIVE = 1;
    public const int MODE_DUAL = 2;
    public const int MODE_NO_BUTTON = 3;

    /// <summary>Like a dual one, but yes can't be undone: no is the green answer, and the one that Return gives.</summary>
    public const int MODE_FINAL = 4;

    /// <summary>Like a dual one, but nobody else can say which answer is right, and Return gives none.</summary>
    public const int MODE_CHOICE = 5;
    public const int BUTTON_POSITIVE = 1;
    public const int BUTTON_NEGATIVE = 2;
    const float LAYOUT_SECONDS = 0.01f;

    Button beside = null!;
    Button positive = null!;
    Button negative = null!;
    SceneObject answers = null!;
    SceneObject yes = null!;
    SceneObject no = null!;
    LocalizedText title = null!;
    LocalizedText message = null!;
    Image icon = null!;
    LayoutElement customGroup = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(positive, () => OnButtonClick(BUTTON_POSITIVE));
        Wire(negative, () => OnButtonClick(BUTTON_NEGATIVE));
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, (_, _, _) => ShowPrice());
    }

    public virtual void Init(
        string? title,
        string? message,
        int mode,
        DialogManager.OnDialogClickListener? listener,
        string? iconResId = null,
        bool cancelable = true,
        bool usePassiveMode = false,
        bool uiSensitive = true,
        int maxFontSize = -1
    )
    {
        Init(listener, cancelable, usePassiveMode, true, uiSensitive);
        price = null;
        this.title.SetText(title);
        this.message.SetText(message);
        if (maxFontSize >= 0)
            this.message.FontSize = maxFontSize;
        if (!string.IsNullOrEmpty(iconResId))
            icon.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResId);
        // Without answers the row is hidden, else its space stays.
        answers.Active = mode != MODE_NO_BUTTON;
        (yes.Active, no.Active) = (mode != MODE_NEGATIVE, mode != MODE_POSTIVE);
        bool isFinal = mode == MODE_FINAL;
        if (mode != MODE_CHOICE)
            (isFinal || mode == MODE_NEGATIVE ? negative : positive).Object.Add(new MainButton());
        if (isFinal)
        {
            Say(positive, FinalAnswers.Yes, Kit.Coral);
            Say(negative, FinalAnswers.No, Kit.Green);
        }
    }

    /// <summary>What the answers to a question are called whose yes can't be undone.</summary>
    protected virtual (string Yes, string No) FinalAnswers => ("general_button_yes", "general_button_no");

    /// <summary>For answers that a sign can't give.</summary>
    public void NameAnswers(string yes, string no)
    {
        Say(positive, yes, Kit.Green);
        Say(negative, no, Kit.Sky);
    }

    /// <summary>For a yes that does something of its own.</summary>
    public void SignYes(string sign) => positive.Object.Find("Sign")!.Get<Image>()!.Picture = Kit.Sign(sign);

    (IReadOnlyList<Quantity> Costs, Func<string, string> Say)? price;

    /// <summary>Yes costs something. The message names the first of the costs, which is red while they are too much.</summary>
    public void SetPrice(IReadOnlyList<Quantity> costs, Func<string, string> say)
    {
        message.Markup = true;
        price = (costs, say);
        ShowPrice();
    }

    /// <summary>The market goes on meanwhile, and others earn and spend.</summary>
    void ShowPrice()
    {
        if (price is not var (costs, say))
            return;
        bool canPay = CashManager.Validate(costs, true);
        string amount = costs[0].Amount.ToString("N0", System.Globalization.CultureInfo.CurrentCulture);
        message.SetText(say(canPay ? amount : $"<color={ResourceManager.GetColor("signal_negative").ToHex()}>{amount}</color>"));
        positive.SetPayable(canPay);
    }

    // ---- a part of its own between message and buttons ----

    protected virtual void InitCustomComponent(SceneObject part) { }

    protected void CreateCustomComponent(string id)
    {
        if (customGroup.Object.Child(0) is { } present)
            InitCustomComponent(present);
        else
            StartRoutine(CustomRoutine(customGroup, id));
    }

    IEnumerator<Wait> CustomRoutine(LayoutElement group, string id)
    {
        yield return Wait.Step;
        if (ResourceManager.GetPrefab(id) is not { } build)
            yield break;
        var part = build(group.Object);
        InitCustomComponent(part);
        yield return Wait.Seconds(LAYOUT_SECONDS);
        group.MinHeight = (part.Child(0) ?? part).Rect!.SizeDelta.Y;
    }
}
