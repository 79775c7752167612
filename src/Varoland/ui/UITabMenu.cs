namespace Varoland;

/// <summary>A full-screen view with one toggle a page. Pages are made when first selected and kept.</summary>
public abstract partial class UITabMenu : UIComponent
{
    public const string TAB_NAME_PREFIX = "Tab";
    const int NONE = -1;
    const float OVERLAY_SECONDS = 1;

    readonly Dictionary<int, UIMenuTab> tabs = [];
    Button beside = null!;
    Button cancel = null!;
    SceneObject tabParent = null!;
    Animator popUp = null!;
    int currentTab = NONE;
    bool isInitialized;
    bool overlayClickEnabled;

    /// <summary>One row a page, in the order of the toggles.</summary>
    protected internal abstract IReadOnlyList<MenuPage> Pages { get; }

    public List<UIMainMenuToggle> Toggles { get; } = [];
    public int Count => Toggles.Count;
    public UIMenuTab this[int index] => tabs[index];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(beside, OnOverlayCLick);
        Wire(cancel, () => OnClick(BUTTON_CANCEL));
        for (int i = 0; i < Toggles.Count; i++)
        {
            int index = i;
            Toggles[i].Toggle.ClearListeners();
            Toggles[i].Toggle.Changed += _ => OnToggleValueChanged(index);
            Toggles[i].Init(Pages[i].TitleKey);
        }
        base.Init(canvas, active);
        isInitialized = true;
        if (active)
            PopUp();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        overlayClickEnabled = false;
        if (isInitialized)
        {
            PopUp();
            if (currentTab == NONE)
                SetFirstTab();
        }
        CancelDelay(SetOverlayClickEnabled);
        Delay(OVERLAY_SECONDS, SetOverlayClickEnabled);
    }

    void PopUp()
    {
        TheSounds.Play(SoundTag.FX_UI_OPEN);
        popUp.SetTrigger(UIDialog.TRIGGER_POP_UP);
    }

    // A second tap on the button that opened the menu must not close it.
    void SetOverlayClickEnabled() => overlayClickEnabled = true;

    void OnOverlayCLick()
    {
        if (overlayClickEnabled)
            OnClick(BUTTON_CANCEL);
    }

    // ---- pages ----

    public int GetCurrentTab() => currentTab;

    public T? GetTab<T>(int tab)
        where T : UIMenuTab => tabs.GetValueOrDefault(tab) as T;

    public void SetFirstTab() => SetCurrentTab(0, 0);

    /// <summary>Below 0 it stays where the player left it; a new menu begins with its first page.</summary>
    public void OpenAt(int tab, int sub)
    {
        if (tab >= 0 || currentTab == NONE)
            SetCurrentTab(Math.Max(0, tab), sub);
    }

    public bool SetCurrentTab(int tab, int sub)
    {
        if (tab == currentTab)
        {
            if (sub > 0)
                tabs[tab].SetSub(sub);
            return false;
        }
        int oldTab = currentTab;
        currentTab = tab;
        if (!tabs.ContainsKey(tab))
            AddTab(tab);
        for (int i = 0; i < Count; i++)
        {
            if (tabs.TryGetValue(i, out var page))
                page.IsActive = i == tab;
            Toggles[i].SetFocused(i == tab);
        }
        if (sub > 0)
            tabs[tab].SetSub(sub);
        Toggles[tab].Toggle.IsOn = true;
        OnTabChanged(oldTab, tab);
        return true;
    }

    void AddTab(int index)
    {
        var page = Pages[index].Create(TAB_NAME_PREFIX + (index + 1));
        page.LinkedToogle = Toggles[index];
        page.Object.SetParent(tabParent, keepWorldPlace: false);
        tabs[index] = page;
    }

    protected virtual void OnTabChanged(int oldTab, int newTab) { }

    protected virtual void OnToggleValueChanged(int toggle)
    {
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        if (Toggles[toggle].Toggle.IsOn)
            SetCurrentTab(toggle, 0);
    }
}
