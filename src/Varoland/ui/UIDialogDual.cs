namespace Varoland;

/// <summary>A title, a message, perhaps a picture and a part of its own, and up to two answers.</summary>
public class UIDialogDual : UIDialog
{
    public const int MODE_POSTIVE = 0;
    public const int MODE_NEGATIVE = 1;
    public const int MODE_DUAL = 2;
    public const int MODE_NO_BUTTON = 3;
    public const int BUTTON_POSITIVE = 1;
    public const int BUTTON_NEGATIVE = 2;
    public const int TEXT_TITLE = 0;
    public const int TEXT_MESSAGE = 1;
    const float LAYOUT_SECONDS = 0.01f;

    Image? imageIcon;
    LayoutElement? customGroup;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Buttons = AllBelow<Button>();
        int[] ids = [BUTTON_BACKGROUND, BUTTON_POSITIVE, BUTTON_NEGATIVE];
        for (int i = 0; i < Buttons.Count; i++)
        {
            Buttons[i].ClearListeners();
            if (i >= ids.Length)
                continue;
            int id = ids[i];
            Buttons[i].Clicked += () => OnButtonClick(id);
        }
        Texts = AllBelow<LocalizedText>(inactive: true);
        customGroup = AllBelow<LayoutElement>(inactive: true).Find(e => e.Name.Equals("custom", StringComparison.OrdinalIgnoreCase));
        imageIcon = AllBelow<Image>(inactive: true).Find(i => i.Name.Equals("icon", StringComparison.OrdinalIgnoreCase));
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
        Texts[TEXT_TITLE].SetText(title);
        Texts[TEXT_MESSAGE].SetText(message);
        if (maxFontSize >= 0)
            Texts[TEXT_MESSAGE].FontSize = maxFontSize;
        if (!string.IsNullOrEmpty(iconResId) && imageIcon != null)
            imageIcon.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResId);
        // The row of answers would leave a hole.
        Buttons[1].Object.Parent!.Parent!.Active = mode != MODE_NO_BUTTON;
        SetButtonVisibility(1, mode is not (MODE_NEGATIVE or MODE_NO_BUTTON));
        SetButtonVisibility(2, mode is not (MODE_POSTIVE or MODE_NO_BUTTON));
    }

    // ---- a part of its own between message and buttons ----

    protected virtual void InitCustomComponent(SceneObject part) { }

    protected void CreateCustomComponent(string id)
    {
        if (customGroup == null)
            return;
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

/// <summary>Asks for a line of text.</summary>
public sealed class UIDialogEditText : UIDialogDual
{
    InputField? inputField;
    string pendingEditHint = "";
    string pendingEditText = "";

    public string Text => inputField?.Text ?? pendingEditText;

    public void Init(
        string? title,
        string? message,
        string? editHint,
        string? editText,
        DialogManager.OnDialogClickListener? listener,
        bool cancelable = true
    )
    {
        Init(title, message, MODE_POSTIVE, listener, "Textures/UI/ui_icon_dialog_quest", cancelable);
        (pendingEditHint, pendingEditText) = (editHint ?? "", editText ?? "");
        CreateCustomComponent("Prefabs/UI/UIDialogComponentEditText");
    }

    protected override void InitCustomComponent(SceneObject part)
    {
        inputField = part.Below<InputField>(inactive: true)!;
        inputField.ClearListeners();
        inputField.Placeholder?.Value = pendingEditHint;
        inputField.Text = pendingEditText;
        // The player can write at once.
        inputField.Activate();
    }
}

/// <summary>Offers a row of pictures, each with an answer of its own.</summary>
public sealed class UIDialogMultiChoice : UIDialogDual
{
    int[] ids = [];
    string[] iconResIds = [];
    string[]? tagTexts;
    string[]? tagIconResIds;
    Color[]? tagTextColors;

    public int Count => ids.Length;

    public void Init(
        string? title,
        string? message,
        int[] ids,
        string[] iconResIds,
        string[]? tagTexts,
        Color[]? tagTextColors,
        string[]? tagIconResIds,
        string? iconResId,
        DialogManager.OnDialogClickListener? listener,
        bool showCancel = true,
        bool cancelable = true,
        bool uiSensitive = true,
        bool usePassiveMode = false
    )
    {
        Init(title, message, showCancel ? MODE_NEGATIVE : MODE_NO_BUTTON, listener, iconResId, cancelable, usePassiveMode, uiSensitive);
        (this.ids, this.iconResIds, this.tagTexts, this.tagTextColors, this.tagIconResIds) = (
            ids,
            iconResIds,
            tagTexts,
            tagTextColors,
            tagIconResIds
        );
        CreateCustomComponent("Prefabs/UI/UIDialogComponentMultiChoice");
    }

    protected override void InitCustomComponent(SceneObject part)
    {
        var buttons = part.AllBelow<Button>(inactive: true);
        for (int i = 0; i < buttons.Count; i++)
        {
            var button = buttons[i];
            SetButtonVisibility(button, i < Count);
            button.ClearListeners();
            if (i >= Count)
                continue;
            int id = ids[i];
            button.Clicked += () => OnButtonClick(id);
            button.Get<Image>()!.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResIds[i]);
            if (button.Object.Child(0) is { } tag)
                SetTag(tag, i);
        }
    }

    void SetTag(SceneObject tag, int i)
    {
        tag.Active = tagTexts is { Length: > 0 };
        if (!tag.Active)
            return;
        if (tag.Below<Text>(inactive: true) is { } text)
        {
            text.Value = i < tagTexts!.Length ? tagTexts[i] : "";
            if (i < tagTextColors?.Length)
                text.Color = tagTextColors[i];
        }
        if (
            i < tagIconResIds?.Length
            && tag.AllBelow<Image>(inactive: true).Find(m => m.Name.Equals("image", StringComparison.OrdinalIgnoreCase)) is { } image
        )
            image.Picture = SpriteLoader.GetInstance().TryGetSprite(tagIconResIds[i]);
    }
}

/// <summary>Shows a long text until it is accepted.</summary>
public sealed class UIDialogScrollText : UIDialog
{
    public const int BUTTON_ACCEPT = 1;

    public void Init(string key, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener, false, false, false, false);
        Wire(Below<Button>(inactive: true)!, () => OnButtonClick(BUTTON_ACCEPT));
        Below<LocalizedText>(inactive: true)!.Key = key;
        Below<ScrollView>(inactive: true)!.VerticalPosition = 1;
    }
}
