namespace Varoland;

/// <summary>Offers a row of pictures, each with an answer of its own.</summary>
public sealed partial class UIDialogMultiChoice : UIDialogDual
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
