namespace Varoland;

/// <summary>Hidden features that a market's name unlocks.</summary>
public enum EasterEggTag
{
    PROJECT_TEAM_CUSTOMERS,
    MATCH_3_ICONS_1,
}

public static class EasterEggTagExtensions
{
    /// <summary>How many actions in a row switch it on.</summary>
    public static int GetTrigger(this EasterEggTag tag) => tag == EasterEggTag.PROJECT_TEAM_CUSTOMERS ? 3 : 1;

    /// <summary>Its actions must follow each other quickly.</summary>
    public static bool IsTimed(this EasterEggTag tag) => tag == EasterEggTag.PROJECT_TEAM_CUSTOMERS;

    public static string GetMarketName(this EasterEggTag tag) =>
        tag switch
        {
            EasterEggTag.PROJECT_TEAM_CUSTOMERS => "Brindle",
            EasterEggTag.MATCH_3_ICONS_1 => "tovrik",
            _ => "",
        };

    public static bool Matches(this EasterEggTag tag, string? marketName) =>
        string.Equals(marketName, tag.GetMarketName(), StringComparison.OrdinalIgnoreCase);
}

/// <summary>Counts the player's actions for hidden features and tells when one fires.</summary>
public sealed class EasterEggs
{
    public delegate void OnEasterEggListener(EasterEggTag tag);

    const double WINDOW_SECONDS = 5;

    readonly Dictionary<EasterEggTag, int> values = Enum.GetValues<EasterEggTag>().ToDictionary(static t => t, static _ => 0);
    double lastAction = double.NegativeInfinity;

    public Event<OnEasterEggListener> OnEasterEggEvent { get; } = new();

    public static EasterEggs GetInstance() => Host.Current.State<EasterEggs>();

    public bool IsActive(EasterEggTag tag) => values[tag] >= tag.GetTrigger();

    public void SetActive(EasterEggTag tag, bool active)
    {
        if (IsActive(tag) == active)
            return;
        values[tag] = active ? tag.GetTrigger() : 0;
        if (active)
            OnEasterEgg(tag);
    }

    /// <summary>Counts one action; true when the feature fires.</summary>
    public bool Increment(EasterEggTag tag)
    {
        if (tag.IsTimed())
        {
            if (Time.Now - lastAction > WINDOW_SECONDS)
                values[tag] = 0;
            lastAction = Time.Now;
        }
        if (++values[tag] < tag.GetTrigger())
            return false;
        OnEasterEgg(tag);
        return true;
    }

    public void OnEasterEgg(EasterEggTag tag) => OnEasterEggEvent.Tell(l => l(tag));
}
