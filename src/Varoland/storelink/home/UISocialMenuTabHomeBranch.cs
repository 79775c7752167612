/*
 * Decides what the page of the player's home store shows: the week's ranking if a home is set, a
 * list of all stores with a map if not, or an error. Evaluate makes this choice and runs again on
 * retry, on resume, after a move and when stores arrive late. For a ranking it fetches the scores,
 * then the player's details, then if needed the stores of another country, one callback starting
 * the next. ShowListView builds the list on first success and later just shows it. Init has to
 * come first, because it creates views.
 */
using System.Globalization;

namespace Varoland;

/// <summary>The store where the player likes to shop: how it does this week, or a choice of all stores, in a list and on a map.</summary>
public sealed partial class UISocialMenuTabHomeBranch : UIMenuTab
{
    public enum HomeBranchViews
    {
        List,
        Loading,
        Ranked,
        Error,
    }

    readonly HomeBranchWebService homeBranchService = new();
    readonly LocationWebService locationService = new();
    Views<HomeBranchViews> views = null!;
    ListView listView = null!;
    LoadingView loadingView = null!;
    RankView rankView = null!;
    ErrorView errorView = null!;
    Button retry = null!;
    Search searchBox = null!;
    /// <summary>
    /// Filled by InitListView and empty before. Search, markers and the default centre all work on
    /// this list.
    /// </summary>
    List<LocationManager.LocationData> storeLocations = [];
    /// <summary>
    /// Stays false if no stores were there, so the next ShowListView tries the whole setup again.
    /// </summary>
    bool listViewIsInitialized;

    /// <summary>The player moved to another store.</summary>
    public bool IsDirty { get; private set; }

    /// <summary>No stores are known.</summary>
    public bool IsError { get; private set; }

    public HomeBranchViews ActiveView => views.ActiveView;

    static GeoLocationDownloader Stores => GeoLocationDownloader.GetInstance();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        // Names and views are matched by position, so the views must stand in the order of the
        // enum: list, loading, ranked, error.
        views = new() { ViewTypes = Enum.GetNames<HomeBranchViews>(), ViewTransforms = [listView, loadingView, rankView, errorView] };
        base.Init(canvas, active);
        views.Register();
        retry.OnTap(Evaluate);
        Stores.OnLoadFinished.Listen(this, OnStoresLoaded);
        HomeBranchDownloader.GetInstance().OnLoadFinished.Listen(this, OnGroupsLoaded);
        Evaluate();
    }

    void OnStoresLoaded()
    {
        // Late stores matter if the page failed for want of them; otherwise what is shown stays.
        if (IsError && Stores.geoLocationData != null)
            Evaluate();
    }

    void OnGroupsLoaded()
    {
        // Groups that come before the list is built are not lost: InitListView calls InitMarkers
        // itself.
        if (listViewIsInitialized)
            InitMarkers();
    }

    // ---- which face? ----

    public void Evaluate() => Evaluate(isKnown: false);

    /// <param name="isKnown">What is shown stays until there is something newer.</param>
    void Evaluate(bool isKnown)
    {
        bool isReachable = false;
        // The result is read on the next line, so this relies on the callback having run by then.
        NetworkHelper.InternetReachable((reachable, _) => isReachable = reachable);
        if (!isReachable)
        {
            views.Enable<ErrorView>(HomeBranchViews.Error)!.SetError(ErrorView.ErrorCode.NoInternet);
            return;
        }
        // Cleared after the network check, so that a move stays marked while there is no
        // connection.
        IsDirty = false;
        string? home = ThePlayer.GetStoreID();
        if (string.IsNullOrEmpty(home))
        {
            ShowListView();
            return;
        }
        if (!isKnown)
            views.Enable<LoadingView>(HomeBranchViews.Loading);
        homeBranchService.GetStoreHighscore(home, around =>
        {
            // A refresh that got no answer leaves the old ranking in place.
            if (IsDestroyed || (isKnown && around == null))
                return;
            // Without scores, or if the home is not among them, there is no ranking to show and
            // the list takes its place.
            if (around?.Find(s => s.StoreCode == home) is not { } own)
            {
                ShowListView();
                return;
            }
            // Since when it is the player's home only the server knows.
            ThePlayer.GetPlayerDetails(
                (_, player) =>
                {
                    if (IsDestroyed)
                        return;
                    // If the details are missing the ranking is shown all the same, and the stored
                    // time is left as it was.
                    if (player != null)
                        ThePlayer.SetStoreTime(player.HFC);
                    ShowRanking(own, around);
                }
            );
        });
    }

    void ShowRanking(StoreHighScore own, List<StoreHighScore> around)
    {
        // Not null: Evaluate found this score by comparing its code with the player's home.
        string home = own.StoreCode!;
        var known = Stores.geoLocationData?.GeoData ?? [];
        // Only the stores of the player's country are kept; a home abroad stays, and its neighbours are there, too.
        if (known.Exists(s => s.storeID == home) || !Enum.TryParse(own.CountryCode, ignoreCase: true, out CountryCode country))
            Show(known);
        else
            locationService.GetGeoLocationByCountry(country, null, found =>
            {
                if (!IsDestroyed)
                    Show(found?.GeoData ?? []);
            });

        void Show(List<LocationManager.LocationData> places)
        {
            // A home that is in neither list still gets a row, with its code in place of the
            // street.
            var place = places.Find(s => s.storeID == home) ?? new() { storeID = home, StreetName = home };
            views
                .Enable<RankView>(HomeBranchViews.Ranked)!
                .Init(new(GetStore(place, _ => CreateDialog(home)), own), RankedStores(around, home, places));
        }
    }

    /// <summary>The others, as far as it is known where they are.</summary>
    public List<RankView.RankedStore> RankedStores(
        List<StoreHighScore> list,
        string myStoreId,
        List<LocationManager.LocationData>? places = null
    ) =>
        [
            .. from score in list
            where score.StoreCode != myStoreId
            let place = (places ?? Stores.geoLocationData?.GeoData)?.Find(s => s.storeID == score.StoreCode)
            where place != null
            select new RankView.RankedStore(GetStore(place, s => CreateDialog(s.StoreCode!)), score),
        ];

    public static Store GetStore(LocationManager.LocationData place, Action<Store> callback)
    {
        var store = new Store
        {
            StoreCode = place.storeID,
            Longitude = place.longitude,
            Latitude = place.latitude,
            StreetName = place.StreetName,
            StreetNumber = place.StreetNumber?.ToString(CultureInfo.InvariantCulture),
            Zip = place.Zip,
            City = place.City,
        };
        // Set after the store is made, because the action hands this very store to the callback.
        store.OnStoreClicked = () => callback(store);
        return store;
    }

    // ---- all stores ----

    public void ShowListView()
    {
        if (listViewIsInitialized)
            views.Enable<ListView>(HomeBranchViews.List);
        else
            InitListView(() => listViewIsInitialized = true);
    }

    void InitListView(Action onFinish)
    {
        storeLocations = Stores.geoLocationData?.GeoData ?? [];
        // Missing stores and an empty list both count as an error, but loading is started just for
        // the missing ones. An empty answer is thus not asked for again and again.
        IsError = storeLocations.Count == 0;
        if (IsError)
        {
            views.Enable<ErrorView>(HomeBranchViews.Error);
            if (Stores.geoLocationData == null)
                LoadStores();
            // Leaves without onFinish, so the list still counts as not set up.
            return;
        }
        // Reached once: after onFinish ShowListView no longer comes here, so the search is not
        // listened to twice.
        searchBox.OnSearchExpressionChanged.Listen(this, OnSearch);
        views.Enable<ListView>(HomeBranchViews.List);
        listView.InitView(storeLocations, CreateDialog);
        InitMarkers();
        onFinish();
    }

    /// <summary>At the start of the game the server didn't answer, or the player's country wasn't known yet.</summary>
    static void LoadStores()
    {
        // Nothing can be asked for without a country; the error stays until a later Evaluate tries
        // again.
        if (TheLanguage.AreaCountryCode is not { } area)
            return;
        // When the stores have come, OnStoresLoaded runs Evaluate and the list can be built.
        HomeBranchDownloader.GetInstance().Load(LanguageManager.GetCountryCode(area));
        Stores.Load(LanguageManager.GetCountryCode(area));
    }

    void OnSearch(string text)
    {
        text = text.Trim();
        // The address as its row says it.
        Show(s => Contains(StoreEntry.Address(s.StreetName, s.StreetNumber)) || Contains(s.City));

        // Upper and lower case count the same. An empty search finds all stores, even one without
        // street or city; with any other text a missing value doesn't match.
        bool Contains(string? where) => where?.Contains(text, StringComparison.CurrentCultureIgnoreCase) ?? text == "";
    }

    /// <summary>
    /// Filters the full list and not the rows now shown, so a shorter search text brings stores
    /// back.
    /// </summary>
    void Show(Predicate<LocationManager.LocationData> wanted) => listView.UpdateData(storeLocations.FindAll(wanted));

    public void CreateDialog(string storeCode) => TheDialogs.CreateStoreEntryDetailDialog(storeCode, OnMoved, (_, _) =>
        {
            // Runs when the dialog is answered. A ranking stays as it is unless the player has
            // moved.
            if (IsDirty || views.ActiveView != HomeBranchViews.Ranked)
                Evaluate();
        });

    void OnMoved(bool isDirty)
    {
        // While a store's dialog is open only this mark is set, and the dialog's closing leads to
        // Evaluate.
        IsDirty = isDirty;
        // The server may answer only after the store's page was closed.
        if (!IsDestroyed && !TheDialogs.Shown.OfType<UIDialogStoreEntryDetail>().Any())
            Evaluate();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        // The page can be resumed before Init has made the views.
        if (views == null!)
            return;
        isCentered = false;
        FollowPlayer();
        // The network may have come back since, and the week goes on.
        if (views.ActiveView is HomeBranchViews.Error or HomeBranchViews.Ranked)
            Evaluate(isKnown: views.ActiveView == HomeBranchViews.Ranked);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        // Ends what FollowPlayer began; OnResume starts it anew.
        LocationManager.GetInstance().StopAsync();
    }
}
