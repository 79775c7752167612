namespace Varoland;

/// <summary>Loads the products that can be scanned in the player's country, with their pictures. What is known already is not loaded again.</summary>
public sealed class EanDownloader : Downloader<object>, ISaveable<EANEntityList>
{
    public const int EAN_TEXTURE_RESOLUTION = 512;
    const int MOST_AT_ONCE = 4;
    const string FILE = "eans";
    static readonly Lock OneByOne = new();

    EANEntityList? m_EanList;
    LanguageWebService? m_Service;
    int m_RequestCounter;
    int requestCount;
    Queue<EANEntity> missing = [];
    int run;

    LanguageWebService Service => m_Service ??= new();
    public int Count => m_EanList?.Items.Count ?? 0;

    protected override void Run()
    {
        run++;
        m_RequestCounter = 0;
        OnProgress(0);
        SaveUtils.Load(this, FILE);
    }

    // ---- the list ----

    public bool CanDoWithout => true;

    public EANEntityList? GetEntity() => m_EanList;

    public void OnPreSave(EANEntityList entity) => Payload = [.. entity.Items];

    public void OnPostSave(EANEntityList entity) { }

    public void OnLoad(EANEntityList? entity)
    {
        m_EanList = entity ?? new();
        m_EanList.Restore();
        Payload = [.. m_EanList.Items];
        if (TheLanguage.AreaCountryCode is not { } area)
        {
            OnFailure();
            return;
        }
        var country = LanguageManager.GetCountryCode(area);
        if (country != m_EanList.CountryCode)
            (m_EanList.CountryCode, m_EanList.LastModDate) = (country, EANEntityList.OUTDATED);
        if (m_EanList.Items.Find(static i => i.Code.StartsWith('-')) is { } flawed)
        {
            Host.Log.Info($"Flawed Code found: {flawed.Code} attempting redownload...");
            m_EanList.LastModDate = EANEntityList.OUTDATED;
        }
        int asked = run;
        Service.GetEanList(country, m_EanList.LastModDate, (code, _, answer, lastModDate) =>
        {
            if (asked == run)
                OnEanListResponse(code, answer, lastModDate);
        });
    }

    void OnEanListResponse(ResponseCode code, WebAnswer? answer, int lastModDate)
    {
        if (code == ResponseCode.SUCCESS)
            ValidateEanList(answer!, lastModDate);
        else if (code == ResponseCode.NOT_MODIFIED)
            LoadIcons(m_EanList!.Items.FindAll(static i => !File.Exists(i.IconPath)));
        else
        {
            Host.Log.Info("EanDownloader: Failed!");
            OnFailure();
        }
    }

    void ValidateEanList(WebAnswer answer, int lastModDate)
    {
        if (
            WireFormat.TryRead<JsonEANList>(answer.Text) is not { Eans: not null } list
            || list.Eans.Exists(static e => e == null || !Uri.TryCreate(e.PI, UriKind.Absolute, out _))
        )
        {
            OnFailure();
            return;
        }
        m_EanList!.Update(list, lastModDate);
        // Saved before the pictures are loaded: the list is useful without them.
        SaveUtils.Save(this, FILE);
        LoadIcons(m_EanList.Items);
    }

    // ---- the pictures ----

    void LoadIcons(List<EANEntity> products)
    {
        requestCount = products.Count;
        missing = new(products);
        for (int i = 0; i < MOST_AT_ONCE; i++)
            LoadNextIcon();
        if (products.Count == 0)
            OnSuccess();
    }

    /// <summary>Few at once: a server with many large pictures keeps neither the memory nor all threads, which others need.</summary>
    void LoadNextIcon()
    {
        int asked = run;
        if (missing.TryDequeue(out var product))
            Service.GetEanIcon(product, (code, _, icon, _) => OnEanIconResponse(asked, product, code, icon));
    }

    /// <summary>Some servers send a picture with their errors, too: it must not take the place of a good one.</summary>
    void OnEanIconResponse(int asked, EANEntity product, ResponseCode code, WebAnswer? answer)
    {
        string? path = code == ResponseCode.SUCCESS ? product.IconPath : null;
        Host.Aside(
            () => path == null ? null : ToIcon(answer!.Body),
            icon =>
            {
                // Written here: nothing may come into the player's folder when the game has ended.
                if (icon != null)
                    SaveIcon(path!, icon);
                // Another run may have begun since, which counts its own.
                if (asked != run)
                    return;
                OnIconSettled();
                LoadNextIcon();
            }
        );
    }

    void OnIconSettled()
    {
        if (++m_RequestCounter == requestCount)
            OnSuccess();
        else
            OnProgress((float)m_RequestCounter / requestCount);
    }

    /// <summary>One after the other: small files can hold large pictures.</summary>
    static byte[]? ToIcon(byte[] file)
    {
        lock (OneByOne)
            return Pixels.Decode(file)?.Scaled(EAN_TEXTURE_RESOLUTION, EAN_TEXTURE_RESOLUTION).ToPng();
    }

    void SaveIcon(string path, byte[] icon)
    {
        try
        {
            Files.Write(path, icon);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            Host.Log.Warning($"Can't keep the picture of a product: {e.Message}");
        }
    }

    /// <summary>A country without a product has nothing to scan.</summary>
    protected override void OnSuccess()
    {
        if (Count == 0)
        {
            OnFailure();
            return;
        }
        m_EanList!.Restore();
        base.OnSuccess();
    }
}
