namespace Varoland;

/// <summary>Products of a country on the wire.</summary>
public sealed class JsonEANList
{
    public List<JsonEan> Eans { get; set; } = [];
}

public sealed class JsonEan
{
    public int ID { get; set; } = -1;

    /// <summary>The number under its barcode.</summary>
    public string EC { get; set; } = "";

    public string PT { get; set; } = "";

    /// <summary>Where its picture is.</summary>
    public string PI { get; set; } = "";

    /// <summary>Grown with care, or paid fairly.</summary>
    public bool F { get; set; }

    public override string ToString() => $"[ID: {ID}, EC: {EC}, PT: {PT}, PI: {PI}, F: {F}]";
}

/// <summary>A product that can be found in a store, and scanned.</summary>
public sealed class EANEntity : Entity
{
    const string ICON_IMAGE_EXTENSION = ".png";

    public string m_Name = "";
    public string m_Code = "";
    public string m_IconUrl = "";
    public bool m_IsFairBio;

    public string Name => m_Name;
    public string Code => m_Code;
    public string IconUrl => m_IconUrl;
    public bool IsFairBio => m_IsFairBio;

    [NotSaved]
    public Picture? Icon { get; private set; }

    /// <summary>Codes come from outside, and must not lead to other folders.</summary>
    public string IconPath => Path.Combine(SaveUtils.GetImageDirectory(), Uri.EscapeDataString(Code) + ICON_IMAGE_EXTENSION);

    /// <summary>Finds its picture again. The file is read when the picture is seen.</summary>
    public void Restore()
    {
        var (path, room) = (IconPath, EanDownloader.EAN_TEXTURE_RESOLUTION);
        Icon = null;
        if (!File.Exists(path))
        {
            Host.Current.Log.Info("File not Found! " + path);
            return;
        }
        string version = $"{path} {File.GetLastWriteTimeUtc(path).Ticks}";
        Icon = new(version, new(-room / 2f, -room / 2f, room, room), density =>
            (Read(path) ?? new Pixels(1, 1)).Scaled(room, room).ToPicture(Name, anchor: new(0.5f)).Draw(density)
        );
    }

    static Pixels? Read(string path)
    {
        try
        {
            return Pixels.Decode(File.ReadAllBytes(path));
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            return null;
        }
    }

    public override string ToString() =>
        $"Ean [Name: {Name}, Code: {Code}, IconPath: {IconPath}, IconUrl: {IconUrl}, IsFairBio: {IsFairBio}]";
}

/// <summary>The products of a country, as they were loaded last.</summary>
public sealed class EANEntityList : Entity
{
    /// <summary>For a list that can't be used any more.</summary>
    public const int OUTDATED = -1;

    public int m_LastModDate = OUTDATED;
    public CountryCode m_CountryCode = CountryCode.GB;
    public List<EANEntity> m_Items = [];

    /// <summary>The server's stamp of this list.</summary>
    public int LastModDate
    {
        get => m_LastModDate;
        set => m_LastModDate = value;
    }

    public CountryCode CountryCode
    {
        get => m_CountryCode;
        set => m_CountryCode = value;
    }
    public List<EANEntity> Items => m_Items;

    public void Update(JsonEANList list, int lastModDate)
    {
        LastModDate = lastModDate;
        m_Items =
        [
            .. list.Eans.Select(static e => new EANEntity
            {
                ID = e.ID.ToString(System.Globalization.CultureInfo.InvariantCulture),
                m_Name = e.PT ?? "",
                m_Code = e.EC ?? "",
                m_IconUrl = e.PI,
                m_IsFairBio = e.F,
            }),
        ];
    }

    public void Restore() => m_Items.ForEach(static i => i.Restore());

    public override string ToString() => $"EANList [LastModDate: {LastModDate}, CountryCode: {CountryCode}, Items: {Items.ToCString()}]";
}
