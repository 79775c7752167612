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
        foreach (var (i, choice) in part.AllBelow<UIPictureChoice>(inactive: true).Index())
        {
            choice.Object.Active = i < Count;
            if (i >= Count)
                continue;
            int id = ids[i];
            choice.Show(iconResIds[i], () => OnButtonClick(id));
            choice.ShowTag(
                tagTexts is { Length: > 0 } ? tagTexts.ElementAtOrDefault(i) ?? "" : null,
                i < tagTextColors?.Length ? tagTextColors[i] : null,
                tagIconResIds?.ElementAtOrDefault(i)
            );
        }
    }
}
