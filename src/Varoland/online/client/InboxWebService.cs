using System.Globalization;

namespace Varoland;

/// <summary>The players' messages.</summary>
public sealed class InboxWebService : VaroWebService
{
    const string API_PATH = "notifications";
    const string WITH_THROWN = "withThrown=true";

    /// <param name="withThrown">Also what the player has thrown away that told of trades.</param>
    public void GetInboxList(string userId, Action<List<InboxEntity>?>? callback, bool withThrown = false) =>
        Send(
            "GET",
            API_PATH,
            [QUERY_PARAMETER_USER_ID + userId, .. withThrown ? [WITH_THROWN] : Array.Empty<string>()],
            null,
            (code, _, answer, _) =>
            {
                List<InboxEntity>? inbox = null;
                if (IsSuccess(code))
                {
                    var list = WireFormat.TryRead<JsonInboxList>(WireFormat.Wrap(answer!.Text));
                    if (list == null)
                        code = ResponseCode.FAILED;
                    else
                        inbox = [.. (list.Data ?? []).OfType<JsonInbox>().Select(static item => new InboxEntity(item))];
                }
                Report(code, "Inbox loaded: " + inbox.ToCString(), "No inbox items found for: " + userId, "Failed to get inbox: " + userId);
                callback?.Invoke(inbox);
            }
        );

    public void UpdateInboxItem(InboxEntity item, InboxOptionTag option, Action<bool>? callback)
    {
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

    public void RemoveInboxItems(string userId, string[] items) =>
        Send("DELETE", API_PATH, null, WireFormat.Write(new { UserId = userId, NotificationIds = items }), (code, _, _, _) =>
            Report(code, "Inbox items removed", "No inbox items to remove", "Failed to remove inbox items")
        );
}
