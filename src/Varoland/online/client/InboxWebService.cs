/*
 * Loads a player's messages, records what was chosen for one, and deletes those thrown away. The
 * list comes in parts: the private GetInboxList calls itself with the letters so far until no
 * further part follows, and only then calls back. RemoveInboxItems also works in parts, each sent
 * after the one before has succeeded.
 */
using System.Globalization;
using Backend;

namespace Varoland;

/// <summary>The players' messages.</summary>
public sealed class InboxWebService : VaroWebService
{
    const string API_PATH = "notifications";
    const string WITH_THROWN = "withThrown=true";

    /// <summary>The latest list had all letters. Else only the oldest have come.</summary>
    public bool HasAll { get; private set; }

    /// <param name="withThrown">Also what the player has thrown away that told of trades.</param>
    public void GetInboxList(string userId, Action<List<InboxEntity>?>? callback, bool withThrown = false) =>
        GetInboxList(userId, callback, withThrown, [], 0);

    /// <summary>
    /// Here before holds the letters of earlier parts, and after is the mark behind which the
    /// server shall go on, 0 at the start.
    /// </summary>
    void GetInboxList(string userId, Action<List<InboxEntity>?>? callback, bool withThrown, List<InboxEntity> before, long after) =>
        Send(
            "GET",
            API_PATH,
            [
                QUERY_PARAMETER_USER_ID + userId,
                .. withThrown ? [WITH_THROWN] : Array.Empty<string>(),
                "after=" + after.ToString(CultureInfo.InvariantCulture),
            ],
            null,
            (code, _, answer, _) =>
            {
                var list = IsSuccess(code) ? WireFormat.TryRead<JsonInboxList>(WireFormat.Wrap(answer!.Text)) : null;
                // A success code with an unreadable body counts as a failure, so that Report
                // doesn't announce an empty inbox.
                if (list == null && IsSuccess(code))
                    code = ResponseCode.FAILED;
                // A missing list becomes an empty one, and OfType drops entries that are null.
                List<JsonInbox> part = [.. (list?.Data ?? []).OfType<JsonInbox>()];
                var letters = part.ConvertAll(static item => new InboxEntity(item));
                Report(
                    code,
                    "Inbox loaded: " + letters.ToCString(),
                    "No inbox items found for: " + userId,
                    "Failed to get inbox: " + userId
                );
                List<InboxEntity> inbox = [.. before, .. letters];
                // The mark must grow, or the same part would be asked for without end. If after is
                // 0 and the last letter's Next is 40, the next request says after=40; another 40
                // then ends the loading.
                if (part.LastOrDefault()?.Next is { } next && next > after)
                {
                    GetInboxList(userId, callback, withThrown, inbox, next);
                    return;
                }
                // Set before the callback, which can thus ask whether the list is complete. Until
                // then it keeps the value of the load before.
                HasAll = list != null;
                // If a later part fails, the letters so far are still handed over; if the first
                // fails, the callback gets null.
                callback?.Invoke(HasAll || before.Count > 0 ? inbox : null);
            }
        );

    public void UpdateInboxItem(InboxEntity item, InboxOptionTag option, Action<bool>? callback)
    {
        // The option travels as its number, written as a string.
        string answer = ((int)option).ToString(CultureInfo.InvariantCulture);
        string body = WireFormat.Write(new { NotificationId = item.ID, HandledType = answer });
        Send("PUT", API_PATH, null, body, (code, _, _, _) =>
            callback?.Invoke(
                Report(
                    code,
                    "Inbox item updated: " + item,
                    "No updateable inbox item found: " + item.ID,
                    "Failed to update inbox: " + item.ID
                )
            )
        );
    }

    /// <summary>One part after the other. Those that don't arrive are told again with the next post.</summary>
    public void RemoveInboxItems(string userId, string[] items)
    {
        var part = items.Take(GameServer.MOST_THROWN_AT_ONCE);
        Send("DELETE", API_PATH, null, WireFormat.Write(new { UserId = userId, NotificationIds = part }), (code, _, _, _) =>
        {
            // The rest goes out only after a success. With a limit of n, 2n + 1 items take three
            // requests, and exactly n take one.
            if (
                Report(code, "Inbox items removed", "No inbox items to remove", "Failed to remove inbox items")
                && items.Length > GameServer.MOST_THROWN_AT_ONCE
            )
                RemoveInboxItems(userId, items[GameServer.MOST_THROWN_AT_ONCE..]);
        });
    }
}
