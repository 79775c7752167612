namespace Varoland;

// Each friend can get one gift a day.
public sealed partial class InboxManager
{
    const string KEY_GIFTED = "OQtGqLUZ29";
    const string KEY_GIFT_DAY = "UQhCRJJ43d";

    /// <summary>Small things that it remembers outside its file.</summary>
    internal static readonly string[] Keys = [KEY_GIFTED, KEY_GIFT_DAY, KEY_CHALLENGED];

    /// <summary>Who got one today.</summary>
    public string[]? GiftedPlayerIDs
    {
        get => GetPlayers(KEY_GIFTED);
        set => SetPlayers(KEY_GIFTED, value);
    }

    public bool AddGiftedPlayer(PlayerEntity player) => AddPlayer(KEY_GIFTED, player.Id);

    /// <summary>The present didn't arrive, and open pages offer it again.</summary>
    public bool RemoveGiftedPlayer(PlayerEntity player)
    {
        bool isRemoved = RemovePlayer(KEY_GIFTED, player.Id);
        OnInboxUpdated.Tell(Items);
        return isRemoved;
    }

    public List<PlayerEntity> GetGiftableFriends() => GetFriendsExcept(KEY_GIFTED);

    /// <summary>On a new day everybody can get one again.</summary>
    public void UpdateLastGiftDay()
    {
        int today = MathExtensions.GetTotalDays(Time.Local);
        if (TheOptions.GetInt(KEY_GIFT_DAY) == today)
            return;
        TheOptions.SetInt(KEY_GIFT_DAY, today);
        GiftedPlayerIDs = null;
    }
}
