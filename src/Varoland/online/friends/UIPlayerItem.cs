namespace Varoland;

/// <summary>A player in a list: face, flag, name and market, and the place where lists have places.</summary>
public abstract class UIPlayerItem : Component
{
    const string Fallback = "pemby";
    static readonly string[] Medals = ["highscore_gold", "highscore_silver", "highscore_bronce"];

    public PlayerEntity? Player { get; private set; }

    /// <summary>The flag of a country that the game knows, or its mascot's.</summary>
    public static Picture? FlagOf(string? countryCode)
    {
        string code = countryCode?.ToUpperInvariant() ?? "";
        if (!Enum.GetNames<CountryCode>().Contains(code))
            code = Fallback;
        return SpriteLoader.GetInstance().TryGetSprite("Textures/UI/Flags/ui_flag_" + code.ToLowerInvariant());
    }

    protected void Show(PlayerEntity player)
    {
        Player = player;
        Object.Find("Name")!.Get<Text>()!.Value = player.Name ?? "";
        Object.Find("Market")!.Get<Text>()!.Value = player.MarketName ?? "";
        Object.Find("Level")!.Get<Text>()!.Value = $"{player.MarketLevel}";
        Object.Find("Flag")!.Get<Image>()!.Picture = FlagOf(player.CountryCode);
        UIComponentExtensions.SetupAvatarImage(Object.Find("Avatar")!.Get<Image>()!, player.AvatarId);
        if (Object.Find("Place") is { } place)
            ShowPlace(place, player.Position);
    }

    /// <summary>The first three wear a medal, and their whole row shines in its colour. Gold sparkles.</summary>
    void ShowPlace(SceneObject place, int position)
    {
        bool isOnPodium = position is >= 1 and <= 3;
        place.Find("Position")!.Get<Text>()!.Value = position > 0 ? $"{position}" : "";
        foreach (var part in new[] { place.Find("Medal")!, Object.Find("Shine")! })
        {
            part.Active = isOnPodium;
            if (isOnPodium)
                part.Get<Image>()!.Color = ResourceManager.GetColor(Medals[position - 1]);
        }
        place.Find("Glints")!.Active = position == 1;
    }

    protected void Wire(string button, Action<PlayerEntity> listener)
    {
        var found = button == "" ? Object : Object.Find(button)!;
        found.Get<Button>()!.OnTap(() => listener(Player!));
    }
}

/// <summary>A list of players.</summary>
public sealed class UIPlayerList : UIRowList
{
    public IEnumerable<UIPlayerItem> Rows => Shown.Cast<UIPlayerItem>();
    public IEnumerable<PlayerEntity> Players => Rows.Select(static r => r.Player!);

    public void Show<T>(IReadOnlyList<PlayerEntity> players, Action<T, PlayerEntity> fill, float position = 1)
        where T : UIPlayerItem => Show<T, PlayerEntity>(players, fill, position);
}
