namespace Varoland;

/// <summary>The players' records and scores.</summary>
public sealed class UserWebService : VaroWebService
{
    public void CreateUser(PlayerEntity player, Action<PlayerEntity?>? callback) =>
        Send("POST", API_PATH_LEADERBOARD_USER, null, player.ToJson(), (code, _, answer, _) =>
        {
            var created = IsSuccess(code) ? Read(answer) : null;
            Log(created != null ? "Varo Service - User created: " + created.Id : "Varo Service - Failed to create user!");
            callback?.Invoke(created);
        });

    public void GetUser(string? playerId, Action<bool, PlayerEntity?>? callback) => GetUser([QUERY_PARAMETER_ID + playerId], callback);

    /// <summary>The player's own record. A server that asks for keys doesn't know them without theirs.</summary>
    public void GetOwnUser(string id, Action<bool, PlayerEntity?>? callback) => GetUser([QUERY_PARAMETER_ID + id, "isOwn=true"], callback);

    public void GetUserProfile(string? subId, Action<bool, PlayerEntity?>? callback) => GetUser([QUERY_PARAMETER_SUB_ID + subId], callback);

    /// <summary>True and nothing if there is no such player; false if the server didn't answer.</summary>
    void GetUser(string[] query, Action<bool, PlayerEntity?>? callback) =>
        Send("GET", API_PATH_LEADERBOARD_USER_DATA, query, null, (code, _, answer, _) =>
        {
            var player = IsSuccess(code) ? Read(answer) : null;
            if (player == null && IsSuccess(code))
                code = ResponseCode.FAILED;
            string asked = query[0].StartsWith(QUERY_PARAMETER_ID, StringComparison.Ordinal) ? query[0] : "by account";
            Report(code, "Get user: " + player, "User not found: " + asked, "Failed to get user: " + asked);
            callback?.Invoke(player != null || code == ResponseCode.NOT_FOUND, player);
        });

    public void UpdateUser(PlayerEntity player, Action<bool>? callback) => UpdateUserData(API_PATH_DATA, player, callback);

    public void UpdateUserScore(PlayerEntity player, Action<bool>? callback) => UpdateUserData(API_PATH_POINTS, player, callback);

    void UpdateUserData(string path, PlayerEntity player, Action<bool>? callback)
    {
        Log("Varo Service - Update user: " + player);
        Send("PUT", $"{API_PATH_LEADERBOARD_USER}/{player.Id}/{path}", null, player.ToJson(), (code, _, _, _) =>
            callback?.Invoke(IsSuccess(code))
        );
    }

    /// <summary>A record without an ID is nobody's.</summary>
    static PlayerEntity? Read(WebAnswer? answer) =>
        WireFormat.TryRead<JsonPlayer>(answer!.Text) is { ID.Length: > 0 } player ? new(player) : null;
}
