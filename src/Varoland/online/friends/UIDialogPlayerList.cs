/*
 * Runs a dialog with a search field and one visible layout at a time. Derived classes supply
 * OnSearchClicked, set CurrentLayout to LAYOUT_LOADING when they ask, and then to a result, or
 * call Fail. Whether a search is running is read from the answer alone, and field and button are
 * locked by it.
 */
namespace Varoland;

/// <summary>Finds players by a text.</summary>
public abstract partial class UIDialogPlayerList : UIDialog
{
    /// <summary>
    /// Matches none of the layouts, so the place stays empty.
    /// </summary>
    public const int LAYOUT_NONE = -1;
    public const int LAYOUT_SEARCH = 0;
    public const int LAYOUT_EMPTY = 1;
    public const int LAYOUT_LIST = 2;
    public const int LAYOUT_LOADING = 3;

    readonly UILayouts layouts = new();
    UIAnswer answer = null!;
    InputField search = null!;
    Button searchButton = null!;
    Button cancel = null!;
    Button beside = null!;

    protected UIPlayerList List { get; } = new();

    public string SearchText => search.Text.Trim();

    /// <summary>
    /// Setting it also starts or ends the waiting, so the ring can't outlast its layout.
    /// </summary>
    public int CurrentLayout
    {
        get => layouts.Shown;
        protected set
        {
            layouts.Shown = value;
            if (value == LAYOUT_LOADING)
                answer.Wait();
            else
                answer.End();
            // Must come after the answer has changed, because it reads IsSearching from there.
            LetWrite();
        }
    }

    /// <summary>No player was found because the server didn't answer.</summary>
    protected void Fail()
    {
        // Goes past CurrentLayout, whose setter would start the ring again. The failure shares the
        // layout with the ring, and since nothing is awaited any more, the player can write again.
        layouts.Shown = LAYOUT_LOADING;
        answer.Fail();
        LetWrite();
    }

    void LetWrite() => searchButton.Object.Active = search.Interactable = !IsSearching;

    protected bool IsSearching => answer.IsWaiting;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        CurrentLayout = LAYOUT_SEARCH;
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
        searchButton.OnTap(OnSearchClicked);
        search.Changed += static _ => CloseHelp();
        // Asking again searches for what stands in the field now, not for the text that failed.
        answer.Retried.Listen(this, OnSearchClicked);
        search.Placeholder!.Value = LanguageManager.GetString(Endpoints.IsHome ? "social_friends_button_name" : "dialog_add_friends_hint");
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
            search.Activate();
    }

    /// <summary>Whoever writes has understood, and means the search with Return.</summary>
    static void CloseHelp()
    {
        if (TheDialogs.GetDialog<UIDialogHelp>(DialogManager.DIALOG_TYPE_HELP) is { IsActive: true } help)
            help.OnButtonClick(BUTTON_CANCEL);
    }

    /// <summary>
    /// Called by the button and by a retry, so it must cope with an empty text.
    /// </summary>
    protected abstract void OnSearchClicked();
}
