/*
 * Loads a store by its code, shows its facts and a map, and lets the player take it as home or
 * give it up. InitDetailView wires the buttons and asks the web service, whose answer goes to
 * Fill. From then on Click leads to SetUserStore, directly or by way of a question. The answers of
 * the web service and of the player lookup may come when the dialog is gone, so both check
 * IsDestroyed before touching it.
 */
using System.Globalization;

namespace Varoland;

/// <summary>All about one store, and the choice to make it the player's home.</summary>
public sealed partial class UIDialogStoreEntryDetail : UIDialog
{
    const int ZOOM_OF_STREET = 18;
    const int DAYS_TO_SETTLE = 7;
    const string STORE_PICTURE = "Textures/UI/ui_social_btn_popup_header_homestore";

    readonly HomeBranchWebService locationService = new();
    SceneObject loading = null!;
    SceneObject details = null!;
    MapView map = null!;
    Text address = null!;
    Text opening = null!;
    Text points = null!;
    Text fans = null!;
    Button select = null!;
    Button deselect = null!;
    Button close = null!;
    Button beside = null!;
    /// <summary>
    /// Told true once the update of the player, begun in SetUserStore, calls back.
    /// </summary>
    Action<bool>? setDirty;
    Store? store;
    /// <summary>
    /// Kept as a number, so that the player's own move can be counted without loading the store
    /// again.
    /// </summary>
    int followers;
    bool isUserStore;

    protected internal override int Slot => DialogManager.DIALOG_TYPE_OVERLAY;

    public void InitDetailView(string storeCode, Action<bool>? setDirty, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener);
        this.setDirty = setDirty;
        Wire(beside, () => OnButtonClick(BUTTON_CANCEL));
        Wire(close, () => OnButtonClick(BUTTON_CANCEL));
        Wire(select, Click);
        Wire(deselect, Click);
        // Hidden until Fill has written the facts; if no store is found they stay hidden.
        details.Active = false;
        // Decides which button Fill shows and what a click means. SetUserStore keeps it up to
        // date.
        isUserStore = ThePlayer.GetStoreID() == storeCode;
        locationService.GetStoreInfo(storeCode, found =>
        {
            if (IsDestroyed)
                return;
            Host.Log.Info("Get Store Info " + storeCode);
            loading.Active = false;
            if (found == null)
                TheDialogs.CreateNoConnectionDialog();
            else
                Fill(found);
        });
    }

    internal void Fill(Store found)
    {
        store = found;
        map.Settle(GeoLocationDownloader.GetInstance().geoLocationData?.GeoData ?? []);
        map.SetCenter(found.Longitude, found.Latitude, ZOOM_OF_STREET);
        map.RemoveMarkers();
        // Takes its place from the map's centre, so SetCenter has to come first.
        map.Add(new() { Place = map.Center, Picture = Host.Pictures?.Find("Textures/Map/marker_store") });
        // The dash appears if both street and city are missing. With a city alone the first line
        // stays empty.
        bool hasAddress = !string.IsNullOrEmpty(found.StreetName) || !string.IsNullOrEmpty(found.City);
        address.Value = hasAddress ? StoreEntry.Address(found.StreetName, found.StreetNumber) + "\n" + found.City : "-";
        opening.Value = string.IsNullOrEmpty(found.OpeningHours) ? "-" : found.OpeningHours;
        points.Value = found.ThisWeekHighscorePoints.ToString("N0", CultureInfo.CurrentCulture);
        SetFollowers(found.NumberOfFollowers);
        details.Active = true;
        SetButton(!isUserStore);
    }

    void SetFollowers(int count)
    {
        // Keeps the count from going below zero: leaving a store with 0 followers gives -1, shown
        // as 0.
        followers = Math.Max(0, count);
        fans.Value = followers.ToString("N0", CultureInfo.CurrentCulture);
    }

    void SetButton(bool canSelect) => (select.Object.Active, deselect.Object.Active) = (canSelect, !canSelect);

    // ---- moving ----

    public void Click()
    {
        // No store is there until Fill has run. After that there are three ways: giving up this
        // home asks first, a first home is set at once, and changing from another home goes
        // through CheckChange.
        if (store == null)
            return;
        if (isUserStore)
            ChangeUserStore(remove: true);
        else if (string.IsNullOrEmpty(ThePlayer.GetStoreID()))
            SetUserStore(store.StoreCode);
        else
            CheckChange();
    }

    /// <summary>A player who has moved lately stays for a while. Only the server knows since when.</summary>
    void CheckChange() =>
        ThePlayer.GetPlayerDetails(
            (_, player) =>
            {
                if (IsDestroyed)
                    return;
                // A home chosen 6 days ago refuses the change, one chosen 8 days ago lets it go on
                // to the question. Without a readable date the question comes, too.
                if (RankView.ReadDate(player?.HFC) is { } chosen && chosen.AddDays(DAYS_TO_SETTLE) >= Time.Local)
                    Ask("homebranch_errorMsg_title", "homebranch_newStore", null);
                else
                    ChangeUserStore(remove: false);
            }
        );

    /// <summary>
    /// An empty code stands for no home. The store is read when the player says yes, and Click has
    /// made sure that there is one.
    /// </summary>
    void ChangeUserStore(bool remove) =>
        Ask("homebranch_popup_title", "homebranch_popup_text", () => SetUserStore(remove ? "" : store!.StoreCode));

    /// <summary>
    /// With no action for yes the dialog merely tells something, and either answer changes nothing.
    /// </summary>
    static void Ask(string title, string text, Action? yes) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString(title),
            LanguageManager.GetString(text),
            UIDialogDual.MODE_DUAL,
            SoundTag.FX_UI_OPEN,
            STORE_PICTURE,
            (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    yes?.Invoke();
            }
        );

    void SetUserStore(string? code)
    {
        ThePlayer.SetStoreID(code);
        // Who looks up the new store's place before the server knows of the move would be shown the old one.
        ThePlayer.UpdatePlayer(_ => setDirty?.Invoke(true));
        // The move itself is already under way and goes on without the dialog; what follows
        // concerns the display.
        if (IsDestroyed)
            return;
        isUserStore = !string.IsNullOrEmpty(code);
        SetButton(!isUserStore);
        // Follows the move at once: 12 becomes 13 on joining and 12 again on leaving.
        SetFollowers(followers + (isUserStore ? 1 : -1));
    }

    /// <summary>A question about it lies on top, and goes first.</summary>
    public override bool OnConfirm() =>
        TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_NORMAL) && TheDialogs.Cancel(DialogManager.DIALOG_TYPE_NORMAL);
}
