namespace Varoland;

/// <summary>The player's account. Nobody is signed in.</summary>
public sealed class PlayerManager : Singleton<PlayerManager>
{
    public bool IsPlayerCreated => false;
    public bool IsSignedIn => false;

    /// <summary>Sends the score, if there is an account to send it for.</summary>
    public void UpdatePlayerScore(Action? callback) { }

    public void SetPlayerAvatarId(int id) => Options.GetInstance().SetInt(Option.PLAYER_AVATAR, id);
}
