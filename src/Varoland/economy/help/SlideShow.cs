namespace Varoland;

/// <summary>What is explained by pictures before it is used for the first time.</summary>
public enum SlideShowTag
{
    BARCODE_SCANNER,
    BAKING_STATION,
    TRASH_COMPACTOR,
    ORDERING_TERMINAL,
    VARO_GENIUS,
}

/// <summary>The slides about one thing.</summary>
public sealed class SlideShow
{
    public SlideShowTag Type { get; set; }
    public List<SlideShowItem> Items { get; set; } = [];
    public int Count => Items.Count;

    public override string ToString() => $"[Type: {Type}, Items: {string.Join(", ", Items)}]";
}

/// <summary>One slide: the key of its text, and the name of its moving picture.</summary>
public sealed class SlideShowItem
{
    public const string PATH = "Prefabs/SlideShows/";

    public string TextId { get; set; } = "";
    public string PrefabId { get; set; } = "";

    public override string ToString() => $"[TextId: {TextId}, PrefabId: {PrefabId}]";
}

public static class SlideShowExtensions
{
    public static string GetKey(this SlideShowTag type) => "SLIDESHOW_" + type;

    /// <summary>It is still to be shown.</summary>
    public static bool IsActive(this SlideShowTag type) => TheOptions.GetBool(type.GetKey(), true);

    public static void SetActive(this SlideShowTag type, bool active) => TheOptions.SetBool(type.GetKey(), active);

    public static void SetAllActive(bool active)
    {
        foreach (var type in Enum.GetValues<SlideShowTag>())
            type.SetActive(active);
    }

    /// <summary>Explains a thing the first time, then starts it; later it starts at once.</summary>
    public static void ShowOnce(this SlideShowTag type, Action start, bool usePassiveMode = false)
    {
        if (type.IsActive())
        {
            type.SetActive(false);
            TheDialogs.CreateSlideShowDialog(type, (_, _) => start(), usePassiveMode: usePassiveMode);
        }
        else
            start();
    }
}
