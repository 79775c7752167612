/*
 * Looks up players and changes friendships on the server. Both searches and GetFriends run through
 * GetPlayers, which turns the answer into a list; adding, updating and removing run through
 * Change, which sends the friendship as the body and reduces the answer to done or not done.
 * Callbacks may be null, and a failed lookup gives them null instead of a list.
 */
namespace Varoland;

/// <summary>Who is whose friend.</summary>
public sealed class FriendshipWebService : VaroWebService
{
    const string API_PATH = "friendship";

    public void SearchFriends(string id, Action<PlayerListEntity?>? callback) =>
        SearchFriends([QUERY_PARAMETER_SEARCH_QUERY + id], callback);

    /// <summary>
    /// Needs at least one entry, since the first also names the search in the messages.
    /// </summary>
    public void SearchFriends(string[] query, Action<PlayerListEntity?>? callback) =>
        GetPlayers(
            API_PATH + "/search",
            query,
            callback,
            "Search friend: ",
            "Friend not found by query: " + query[0],
            "Failed to search friend: " + query[0]
        );

    public void GetFriends(string id, Action<PlayerListEntity?>? callback) =>
        GetPlayers($"{API_PATH}/{id}", null, callback, "Get friends: ", "No friends found for: " + id, "Failed to get friends: " + id);

    void GetPlayers(string path, string[]? query, Action<PlayerListEntity?>? callback, string success, string notFound, string failed) =>
        Send("GET", path, query, null, (code, _, answer, _) =>
        {
            // The answer's text is read only after a success code; otherwise the list stays null,
            // and Report is left to tell why.
            var players = IsSuccess(code) ? PlayerListEntity.FromJson(WireFormat.Wrap(answer!.Text)) : null;
            Report(code, success + players?.Data.ToCString(), notFound, failed);
            callback?.Invoke(players);
        });

    /// <summary>
    /// On success the callback gets the very object that was passed in, not one read from the
    /// answer.
    /// </summary>
    public void AddFriend(FriendshipEntity friendship, Action<bool, FriendshipEntity?>? callback) =>
        Change("POST", friendship, "Add friend: ", "No friend found with id: ", "Failed to add friend: ", done =>
            callback?.Invoke(done, done ? friendship : null)
        );

    public void UpdateFriend(FriendshipEntity friendship, Action<bool, FriendshipEntity?>? callback) =>
        Change("PUT", friendship, "Update friend: ", "No friend found with id: ", "Failed to update friend: ", done =>
            callback?.Invoke(done, done ? friendship : null)
        );

    public void RemoveFriend(FriendshipEntity friendship, Action<bool>? callback) =>
        Change("DELETE", friendship, "Remove friend: ", "No friendship found with id: ", "Failed to remove friend: ", callback);

    /// <summary>
    /// The method decides what a 404 means: with POST or PUT it yields false, with DELETE true.
    /// </summary>
    void Change(string method, FriendshipEntity friendship, string success, string notFound, string failed, Action<bool>? callback)
    {
        // Taken before sending, so that the messages name the recipient of the call even if the
        // object changes before the answer comes.
        string? who = friendship.RecipientId;
        Send(
            method,
            API_PATH,
            null,
            friendship.ToJson(),
            (code, _, _, _) =>
                // 404 counts as done: the friendship is gone already.
                callback?.Invoke(
                    Report(code, success + who, notFound + who, failed + who) || method == "DELETE" && code == ResponseCode.NOT_FOUND
                )
        );
    }
}
