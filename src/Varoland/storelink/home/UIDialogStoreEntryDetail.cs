using System.Globalization;

namespace Varoland;

/// <summary>All about one store, and the choice to make it the player's home.</summary>
public sealed class UIDialogStoreEntryDetail : UIDialog
{
    const int ZoomOfStreet = 18;
    const int DaysToSettle = 7;
    const string Picture = "Textures/UI/ui_social_btn_popup_header_homestore";

    readonly HomeBranchWebService locationService = new();
    Action<bool>? setDirty;
    Store? store;
    int followers;
    bool isUserStore;

    protected internal override int Slot => DialogManager.DIALOG_TYPE_OVERLAY;

    static PlayerManager Player => PlayerManager.GetInstance();
    static DialogManager Dialogs => DialogManager.GetInstance();

    SceneObject Find(string name) => Object.Find(name, inactive: true)!;

    public void InitDetailView(string storeCode, Action<bool>? setDirty, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener);
        this.setDirty = setDirty;
        foreach (string name in new[] { "Background", "Close" })
            Wire(name, () => OnButtonClick(BUTTON_CANCEL));
        foreach (string name in new[] { "Select", "Deselect" })
            Wire(name, Click);
        Find("Sheet").Find("Details", inactive: true)!.Active = false;
        isUserStore = Player.GetStoreID() == storeCode;
        locationService.GetStoreInfo(storeCode, found =>
        {
            if (IsDestroyed)
                return;
            Host.Log.Info("Get Store Info " + storeCode);
            Find("Loading").Active = false;
            if (found == null)
                Dialogs.CreateNoConnectionDialog();
            else
                Fill(found);
        });
    }

    void Fill(Store found)
    {
        store = found;
        var map = Below<MapView>(inactive: true)!;
        map.Settle(GeoLocationDownloader.GetInstance().geoLocationData?.GeoData ?? []);
        map.SetCenter(found.Longitude, found.Latitude, ZoomOfStreet);
        map.RemoveMarkers();
        map.Add(new() { Place = map.Center, Picture = Host.Pictures?.Find("Textures/Map/marker_store") });
        bool hasAddress = !string.IsNullOrEmpty(found.StreetName) || !string.IsNullOrEmpty(found.City);
        Set("Address", hasAddress ? found.StreetName + "\n" + found.City : "-");
        Set("Opening", string.IsNullOrEmpty(found.OpeningHours) ? "-" : found.OpeningHours);
        Set("Points", found.ThisWeekHighscorePoints.ToString("N0", CultureInfo.CurrentCulture));
        SetFollowers(found.NumberOfFollowers);
        Find("Details").Active = true;
        SetButton(!isUserStore);
    }

    void Set(string name, string text) => Find(name).Get<Text>()!.Value = text;

    void SetFollowers(int count)
    {
        followers = Math.Max(0, count);
        Set("Followers", followers.ToString("N0", CultureInfo.CurrentCulture));
    }

    void SetButton(bool select) => (Find("Select").Active, Find("Deselect").Active) = (select, !select);

    // ---- moving ----

    public void Click()
    {
        if (store == null)
            return;
        if (isUserStore)
            ChangeUserStore(remove: true);
        else if (string.IsNullOrEmpty(Player.GetStoreID()))
            SetUserStore(store.StoreCode);
        else
            CheckChange();
    }

    /// <summary>A player who has moved lately stays for a while. Only the server knows since when.</summary>
    void CheckChange() =>
        Player.GetPlayerDetails(
            (_, player) =>
            {
                if (IsDestroyed)
                    return;
                if (RankView.ReadDate(player?.HFC) is { } chosen && chosen.AddDays(DaysToSettle) >= Time.Local)
                    Ask("homebranch_errorMsg_title", "homebranch_newStore", null);
                else
                    ChangeUserStore(remove: false);
            }
        );

    void ChangeUserStore(bool remove) =>
        Ask("homebranch_popup_title", "homebranch_popup_text", () => SetUserStore(remove ? "" : store!.StoreCode));

    static void Ask(string title, string text, Action? yes) =>
        Dialogs.CreateDualDialog(
            LanguageManager.GetString(title),
            LanguageManager.GetString(text),
            UIDialogDual.MODE_DUAL,
            SoundTag.FX_UI_OPEN,
            Picture,
            (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    yes?.Invoke();
            }
        );

    void SetUserStore(string? code)
    {
        Player.SetStoreID(code);
        Player.UpdatePlayer();
        setDirty?.Invoke(true);
        if (IsDestroyed)
            return;
        isUserStore = !string.IsNullOrEmpty(code);
        SetButton(!isUserStore);
        SetFollowers(followers + (isUserStore ? 1 : -1));
    }

    /// <summary>A question about it lies on top, and goes first.</summary>
    public override bool OnConfirm() =>
        Dialogs.IsDialogShown(DialogManager.DIALOG_TYPE_NORMAL) && Dialogs.Cancel(DialogManager.DIALOG_TYPE_NORMAL);
}
