/*
 * Follows one customer's shopping list in a panel that slides in and out. SetCustomer takes the
 * customer, starts a routine that refreshes the list every second, and shows the panel. Want notes
 * whether the panel should be seen and starts a clip; OnAnimationEnd settles IsActive and calls
 * Want again, so a wish made during a slide isn't lost. Init must run first, since without its
 * listener isInAnimation would stay true after the first slide. StepAside and ComeBack hide and
 * show the panel without giving up the customer.
 */
namespace Varoland;

/// <summary>The list of a customer whom the player helps: it stays in sight, and shelves offer what is on it.</summary>
public sealed partial class UIStickyShoppingList : Component
{
    public const int SHOPPING_LIST_COLUMN_COUNT = 3;
    public const int SHOPPING_LIST_ITEM_HEIGHT = 110;
    public const int SHOPPING_LIST_HEIGHT_EXTENDED = 400;
    public const int SHOPPING_LIST_HEIGHT_COLLAPSED = 280;
    public const float SHOPPING_LIST_ITEM_SCALE = 0.8f;
    public const float UPDATE_INTERVAL_SECONDS = 1;
    public const int BUTTON_BACKGROUND = 0;
    public const int BUTTON_CANCEL = 1;
    public const int BUTTON_MORE = 2;
    public const string ANIM_TRIGGER_SHOW = "Show";
    public const string ANIM_TRIGGER_HIDE = "Hide";
    public const string ANIM_TRIGGER_BUBBLE = "Bubble";
    /// <summary>
    /// Two rows of three hold six wishes; the seventh brings the button for more.
    /// </summary>
    const int ROWS_IN_SIGHT = 2;

    SceneObject panel = null!;
    Animator animator = null!;
    Text textName = null!;
    Button ground = null!;
    Button cancel = null!;
    Button more = null!;
    SceneObject moreFace = null!;
    UIShoppingList shoppingList = null!;
    ScrollView scrollView = null!;
    Customer? customer;
    bool isExtended;
    bool isInAnimation;
    bool isWanted;

    public Event<Action> OnCancelClickEvent { get; } = new();

    /// <summary>It is shown in full.</summary>
    public bool IsActive { get; private set; }

    static MarketObserver? Observer => TheGame.Market?.Observer;

    public bool IsExtended
    {
        get => isExtended;
        set
        {
            isExtended = value;
            // Its arrow tells which way the panel goes.
            moreFace.LocalScale = new(1, value ? 1 : -1, 1);
            var rect = Object.Rect!;
            // Only the root is resized; the panel fills it and follows.
            rect.Size = new(rect.Width, value ? SHOPPING_LIST_HEIGHT_EXTENDED : SHOPPING_LIST_HEIGHT_COLLAPSED);
            ResetScroll();
        }
    }

    public void Init()
    {
        animator.Ended += OnAnimationEnd;
        shoppingList.SetScale(SHOPPING_LIST_ITEM_SCALE);
        // The place in this array becomes the id, so the order must match BUTTON_BACKGROUND,
        // BUTTON_CANCEL and BUTTON_MORE.
        foreach (var (id, button) in new[] { ground, cancel, more }.Index())
        {
            button.ClearListeners();
            button.Clicked += () => OnClick(id);
        }
        panel.Active = false;
    }

    /// <summary>
    /// Rounds up: 6 wishes give 8 / 3 = 2 rows, 7 give 9 / 3 = 3, and none give 0.
    /// </summary>
    public static int GetRowCount(int count) => (count + SHOPPING_LIST_COLUMN_COUNT - 1) / SHOPPING_LIST_COLUMN_COUNT;

    /// <summary>
    /// Null also when the customer is gone while the field still holds it, so ask here before using
    /// the customer.
    /// </summary>
    public Customer? GetCustomer() => customer.Alive();

    public void SetCustomer(Customer shown)
    {
        if (shown == GetCustomer() || shown.ShoppingList is not { } list)
            return;
        // Takes leave of the former customer first: the observer hears null now, and of the new
        // list with the next Invalidate.
        Clear();
        customer = shown;
        textName.Value = shown.Name;
        shoppingList.SetCustomer(shown);
        bool hasMore = GetRowCount(list.Count) > ROWS_IN_SIGHT;
        more.Object.Active = hasMore;
        // Stays extended only if there is more to see. The assignment runs the setter even when
        // the value stays the same, which also resets the scroll for the new list.
        IsExtended &= hasMore;
        Follow();
        if (IsActive)
            Bubble();
        else
            Show();
    }

    void Follow()
    {
        // Stops the former routine first, or each new customer would add another one.
        StopRoutines(nameof(UpdateRoutine));
        StartRoutine(UpdateRoutine(), nameof(UpdateRoutine));
    }

    IEnumerator<Wait> UpdateRoutine()
    {
        // Ends by itself within one interval after Clear. While the panel is hidden it keeps
        // running but refreshes nothing.
        while (customer != null)
        {
            yield return Wait.Seconds(UPDATE_INTERVAL_SECONDS);
            if (IsActive)
                Invalidate();
        }
    }

    void Invalidate()
    {
        if (GetCustomer() is not { ShoppingList: { } list } shown)
            return;
        // Once the customer has stopped working on the list, its end is reported instead of a
        // refresh; the argument is true if the list still has an amount left.
        if (!shown.IsWorkingOnShoppingList)
        {
            Observer?.OnStickyShoopingListCompleted(list.Amount > 0);
            return;
        }
        shoppingList.Invalidate();
        MarketObserver.OnStickyShoppingListUpdate(list);
    }

    void ResetScroll() => scrollView.VerticalPosition = 1;

    void OnClick(int id)
    {
        switch (id)
        {
            case BUTTON_MORE:
                IsExtended = !IsExtended;
                break;
            case BUTTON_CANCEL:
                // Hide clears the customer first, so those who listen to the cancel event find
                // none.
                Hide();
                OnCancelClickEvent.Tell();
                break;
            case BUTTON_BACKGROUND:
                Bubble();
                if (GetCustomer() is { } shown)
                    TheUI?.CameraController?.Show(shown, CameraController.ZoomFocus);
                break;
        }
    }

    // ---- showing and hiding; a wish that comes while it moves is carried out when it has arrived ----

    public void Show()
    {
        if (!IsActive)
            TheSounds.Play(SoundTag.FX_UI_OPEN);
        Want(true);
    }

    public void Hide()
    {
        if (IsActive)
            TheSounds.Play(SoundTag.FX_UI_CLOSE);
        // The customer is dropped at once, although the panel is still sliding out.
        Clear();
        Want(false);
    }

    public void Bubble()
    {
        // Left out during a slide. It doesn't set isInAnimation itself, and OnAnimationEnd takes
        // no notice of its end.
        if (!isInAnimation)
            animator.SetTrigger(ANIM_TRIGGER_BUBBLE);
    }

    /// <summary>The display steps aside for something else. The customer goes on shopping, and the player goes on helping.</summary>
    public void StepAside() => IsActive = isInAnimation = panel.Active = false;

    public void ComeBack()
    {
        // The list may have been completed while this panel was hidden.
        Invalidate();
        // Asked after Invalidate, so that a customer who was dropped in answer to the completion
        // doesn't bring the panel back.
        if (GetCustomer() == null)
            return;
        Follow();
        Want(true);
    }

    void Clear()
    {
        // Without a customer nothing is reported, so hiding twice tells the observer only once.
        if (customer == null)
            return;
        customer = null;
        MarketObserver.OnStickyShoppingListUpdate(null);
    }

    void Want(bool visible)
    {
        // Noted even if nothing can start now. Hide during the opening slide, for example, only
        // leaves false here; OnShown then sets IsActive and calls Want(false), which starts the
        // closing slide.
        isWanted = visible;
        if (isInAnimation || visible == IsActive)
            return;
        isInAnimation = panel.Active = true;
        animator.SetTrigger(visible ? ANIM_TRIGGER_SHOW : ANIM_TRIGGER_HIDE);
    }

    void OnAnimationEnd(string clip)
    {
        if (clip is ANIM_TRIGGER_SHOW)
            OnShown();
        else if (clip is ANIM_TRIGGER_HIDE)
            OnHidden();
    }

    void OnShown()
    {
        (isInAnimation, IsActive) = (false, true);
        if (HasSigns())
            TheHelp.Validate(this, HelpTag.SHOPPING_ASSITS_2, null, 0.1f, HasSigns);
        // Must come after the two flags are set, as Want does nothing while isInAnimation is true.
        // If the wish hasn't changed, it equals IsActive and nothing moves.
        Want(isWanted);

        // The shelves may have sold out meanwhile.
        bool HasSigns() => IsActive && GetCustomer() is { } shown && AssistanceDuty.CanHelp(shown);
    }

    void OnHidden()
    {
        isInAnimation = IsActive = panel.Active = false;
        // If the panel was wanted again during the slide, it opens at once.
        Want(isWanted);
    }
}
