namespace Varoland;

/// <summary>Knows how the stores of the player's country stand together on a map, for each of its scales.</summary>
public sealed class HomeBranchDownloader : Singleton<HomeBranchDownloader>, ISaveable<HomeBranchDownloader.HomeBranchData>
{
    /// <summary>Longitude and latitude.</summary>
    public sealed class C
    {
        public float X { get; set; }
        public float Y { get; set; }
    }

    /// <summary>A store of a group: its code and where it stands.</summary>
    public sealed class M
    {
        public C? P { get; set; }
        public string? S { get; set; }
    }

    /// <summary>Stores that share a marker at one scale: where it stands, who they are, and which scale.</summary>
    public sealed class Groups
    {
        public C? C { get; set; }
        public M[]? M { get; set; }
        public C? Tp { get; set; }
        public int Z { get; set; }
    }

    public sealed class HomeBranchData : CountryRecord
    {
        public List<Groups> Groups = [];
    }

    /// <summary>Nothing until the first answer has come.</summary>
    public HomeBranchData? homeBranchData;

    HomeBranchWebService? m_Service;
    CountryCode loadedCountry;

    public Event<Action> OnLoadFinished { get; } = new();

    HomeBranchWebService Service => m_Service ??= new();

    public static string GetFilePath(CountryCode country) => "homeBranch_" + country;

    public bool CanDoWithout => true;

    public HomeBranchData? GetEntity() => homeBranchData;

    public void OnPreSave(HomeBranchData entity) { }

    public void OnPostSave(HomeBranchData entity) { }

    public void Save(CountryCode country) => SaveUtils.Save(this, GetFilePath(country));

    public void Load(CountryCode country)
    {
        loadedCountry = country;
        SaveUtils.Load(this, GetFilePath(country));
    }

    public void OnLoad(HomeBranchData? cached) => Service.GetHomeBranchGroupsByCountry(loadedCountry, cached?.LastModified, loaded =>
        {
            if (loaded == null && cached == null)
                return;
            homeBranchData = loaded ?? cached;
            OnLoadFinished.Tell();
            if (loaded == null)
                return;
            Host.Log.Info($"Load Data: {loaded.Groups.Count}");
            Save(loaded.CountryCode);
        });
}
