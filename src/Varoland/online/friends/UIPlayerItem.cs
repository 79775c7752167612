namespace Varoland;

/// <summary>A player in a list: face, flag, name and market, and the place where lists have places.</summary>
public abstract partial class UIPlayerItem : Component
{
    const string FALLBACK = "pemby";
    static readonly string[] Medals = ["highscore_gold", "highscore_silver", "highscore_bronce"];

    readonly Button whole = new();
    Text label = null!;
    Text market = null!;
    Text level = null!;
    Image avatar = null!;
    Image flag = null!;
    Image shine = null!;

    // Missing in rows without a rank.
    Text? position;
    Image medal = null!;
    SceneObject glints = null!;

    public PlayerEntity? Player { get; private set; }

    /// <summary>The flag of a country that the game knows, or its mascot's.</summary>
    public static Picture? FlagOf(string? countryCode)
    {
        string code = countryCode?.ToUpperInvariant() ?? "";
        if (!Enum.GetNames<CountryCode>().Contains(code))
            code = FALLBACK;
        return SpriteLoader.GetInstance().TryGetSprite("Textures/UI/Flags/ui_flag_" + code.ToLowerInvariant());
    }

    /// <summary>Without a listener the row is no button.</summary>
    protected void Show(PlayerEntity player, Action<PlayerEntity>? onSelected = null)
    {
        Player = player;
        whole.Interactable = onSelected != null;
        whole.OnTap(() => onSelected?.Invoke(player));
        label.Value = player.Name ?? "";
        market.Value = player.MarketName ?? "";
        level.Value = $"{player.MarketLevel}";
        flag.Picture = FlagOf(player.CountryCode);
        UIComponentExtensions.SetupAvatarImage(avatar, player.AvatarId);
        ShowPlace(player.Position);
    }

    /// <summary>The first three wear a medal, and their whole row shines in its colour. Gold sparkles.</summary>
    void ShowPlace(int place)
    {
        if (position == null)
            return;
        position.Value = place > 0 ? $"{place}" : "";
        bool isOnPodium = place is >= 1 and <= 3;
        medal.Object.Active = shine.Object.Active = isOnPodium;
        if (isOnPodium)
            medal.Color = shine.Color = ResourceManager.GetColor(Medals[place - 1]);
        glints.Active = place == 1;
    }
}
