using Microsoft.AspNetCore.Mvc;

namespace Backend;

public sealed record Friendship(string RequesterId, string ReceiverId, int FriendshipStatus)
{
    public const int Pending = 0;
    public const int Accepted = 1;
    public const int Declined = 2;

    public bool Ties(string one, string other) => RequesterId == one && ReceiverId == other || RequesterId == other && ReceiverId == one;

    public string Other(string id) => RequesterId == id ? ReceiverId : RequesterId;
}

/// <summary>Who is whose friend. The player who is asked hears of it, and the one who asked hears the answer.</summary>
sealed class Friendships : IResource
{
    const int FewestLetters = 2;
    const int MostFound = 30;

    public void Map(RouteGroupBuilder api, Store store)
    {
        var players = store.All<Player>();
        var ties = store.All<Friendship>();

        api.MapGet("/friendship/search", (string? searchQuery) =>
            players.Where(p => p.ID == searchQuery || IsFound(p, searchQuery ?? "")).Take(MostFound).Select(static p => p.ForOthers())
        );

        api.MapGet("/friendship/{id}", (string id) =>
            from tie in ties
            where tie.FriendshipStatus == Friendship.Accepted && (tie.RequesterId == id || tie.ReceiverId == id)
            from friend in players
            where friend.ID == tie.Other(id)
            select Players.Ranked(players.Where(p => p.MS == friend.MS)).First(p => p.ID == friend.ID)
        );

        api.MapPost("/friendship", (Friendship asked) => Set(asked, isNew: true));
        api.MapPut("/friendship", (Friendship answer) => Set(answer, isNew: false));

        api.MapDelete("/friendship", ([FromBody] Friendship tie) =>
            ties.RemoveAll(t => t.Ties(tie.RequesterId, tie.ReceiverId)) > 0 ? Results.Ok() : Results.NotFound()
        );

        IResult Set(Friendship tie, bool isNew)
        {
            if (players.Find(p => p.ID == tie.ReceiverId) is not { } receiver || players.All(p => p.ID != tie.RequesterId))
                return Results.NotFound();
            if (isNew && receiver.IsMadeUp())
                tie = tie with { FriendshipStatus = Friendship.Accepted };
            ties.RemoveAll(t => t.Ties(tie.RequesterId, tie.ReceiverId));
            ties.Add(tie);
            // Each writes itself as the one who asks, also when it answers.
            if (isNew && receiver.IsMadeUp())
                store.Notify(tie.RequesterId, tie.ReceiverId, NotificationType.FriendAccepted, new());
            else if (Told(tie.FriendshipStatus, isNew) is { } type)
                store.Notify(tie.ReceiverId, tie.RequesterId, type, new());
            return Results.Ok();
        }
    }

    /// <summary>Real players are only found by those who know their name a little.</summary>
    static bool IsFound(Player player, string text) =>
        (text.Length >= FewestLetters || player.IsMadeUp()) && player.NN.Contains(text, StringComparison.CurrentCultureIgnoreCase);

    static NotificationType? Told(int status, bool isNew) =>
        status switch
        {
            Friendship.Pending when isNew => NotificationType.FriendAsked,
            Friendship.Accepted => NotificationType.FriendAccepted,
            Friendship.Declined => NotificationType.FriendDeclined,
            _ => null,
        };
}
