using Microsoft.AspNetCore.Mvc;

namespace Backend;

public sealed record Friendship(string RequesterId, string ReceiverId, int FriendshipStatus)
{
    public const int PENDING = 0;
    public const int ACCEPTED = 1;
    public const int DECLINED = 2;

    public bool IsOpen => FriendshipStatus == PENDING;
}

/// <summary>Who is whose friend. The player who is asked hears of it, and the one who asked hears the answer.</summary>
sealed class Friendships : IKeepingResource
{
    const int FEWEST_LETTERS = 2;
    const int MOST_FOUND = 30;
    public const int MOST_FRIENDS = 200;

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapGet("/friendship/search", (string? searchQuery) => Search(data, searchQuery ?? "")).ForAll();

        api.MapGet("/friendship/{id}", (string id) =>
            {
                var friends = data.Read(
                    $"""
                    select players.* from friendships, players
                    where status = {Friendship.ACCEPTED}
                        and (requester = {id} and receiver = players.id or receiver = {id} and requester = players.id)
                    """,
                    Players.Read
                );
                var ranks = Players.RanksOf(data, friends.ConvertAll(static f => f.ID));
                return friends.ConvertAll(friend => friend.ForOthers(ranks[friend.ID]));
            })
            .For<string>(data, static id => id);

        // Whoever writes names themselves as the one who asks, also to answer or to part.
        api.MapPost("/friendship", (Friendship asked, HttpContext caller) => Set(asked, caller, isNew: true))
            .For<Friendship>(
                data,
                static asked => asked.RequesterId,
                static asked => asked.IsOpen && asked.RequesterId != asked.ReceiverId,
                static asked => asked.ReceiverId
            );
        api.MapPut("/friendship", (Friendship answer, HttpContext caller) => Set(answer, caller, isNew: false))
            .For<Friendship>(
                data,
                static answer => answer.RequesterId,
                answer => WasAsked(data, answer),
                static answer => answer.ReceiverId
            );

        api.MapDelete("/friendship", ([FromBody] Friendship tie) => Cut(data, tie) ? Results.Ok() : Results.NotFound())
            .For<Friendship>(data, static tie => tie.RequesterId);

        IResult Set(Friendship tie, HttpContext caller, bool isNew)
        {
            if (Players.Find(data, tie.ReceiverId) is not { } receiver || Players.Find(data, tie.RequesterId) == null)
                return Results.NotFound();
            // Friends who ask once more stay friends. Who didn't hear that their answer had arrived gives it again.
            var known = Find(data, tie);
            if (known?.FriendshipStatus == (isNew ? Friendship.ACCEPTED : tie.FriendshipStatus))
                return Results.Ok();
            // Neighbours say yes at once, and so does whoever has asked the other already.
            bool isAgreed =
                isNew && (MadeUpPlayers.IsMadeUp(receiver.ID) || known is { IsOpen: true } && known.RequesterId == tie.ReceiverId);
            if (isAgreed)
                tie = tie with { FriendshipStatus = Friendship.ACCEPTED };
            if (
                tie.FriendshipStatus == Friendship.ACCEPTED
                && (HasManyFriends(data, tie.RequesterId) || HasManyFriends(data, tie.ReceiverId))
            )
                return Limits.Reached;
            if (isAgreed)
                data.Notify(tie.RequesterId, tie.ReceiverId, NotificationType.FriendAccepted, new());
            // Each writes itself as the one who asks, also when it answers.
            var told = Told(tie.FriendshipStatus, isNew);
            bool isNews = told is { } type && !data.HasOpenLetter(tie.ReceiverId, tie.RequesterId, type);
            if (isNews && tie.IsOpen && caller.Site().IsOpen && !caller.Limits().Questions.Allows(tie.RequesterId + tie.ReceiverId))
                return Limits.Reached;
            Keep(data, tie);
            if (!tie.IsOpen)
                CloseQuestions(data, tie);
            if (isNews)
                data.Notify(tie.ReceiverId, tie.RequesterId, told!.Value, new());
            return Results.Ok();
        }
    }

    /// <summary>There is one tie between two players.</summary>
    public static void Keep(Database data, Friendship tie)
    {
        Cut(data, tie);
        data.Write(
            $"insert into friendships (requester, receiver, status) values ({tie.RequesterId}, {tie.ReceiverId}, {tie.FriendshipStatus})"
        );
    }

    static Friendship? Find(Database data, Friendship tie) =>
        data.Read(
                $"""
                select * from friendships
                where requester = {tie.RequesterId} and receiver = {tie.ReceiverId} or requester = {tie.ReceiverId} and receiver = {tie.RequesterId}
                """,
                static row => new Friendship(row.Text("requester"), row.Text("receiver"), row.Int("status"))
            )
            .FirstOrDefault();

    public static bool AreFriends(Database data, string one, string other) =>
        Find(data, new(one, other, 0)) is { FriendshipStatus: Friendship.ACCEPTED };

    static bool HasManyFriends(Database data, string player) =>
        data.Number(
            $"select count(*) from friendships where status = {Friendship.ACCEPTED} and (requester = {player} or receiver = {player})"
        ) >= MOST_FRIENDS;

    /// <summary>Nobody becomes a friend of those who haven't asked. The same answer may come again.</summary>
    static bool WasAsked(Database data, Friendship answer) =>
        answer.FriendshipStatus is Friendship.ACCEPTED or Friendship.DECLINED
        && Find(data, answer) is { } known
        && (known.IsOpen && known.RequesterId == answer.ReceiverId || known.FriendshipStatus == answer.FriendshipStatus);

    /// <summary>Neither of them has to answer any more.</summary>
    static void CloseQuestions(Database data, Friendship tie) =>
        data.Write(
            $"""
            update letters set handled = {tie.FriendshipStatus}
            where type = {NotificationType.FriendAsked} and handled = 0
                and (receiver = {tie.ReceiverId} and sender = {tie.RequesterId} or receiver = {tie.RequesterId} and sender = {tie.ReceiverId})
            """
        );

    static bool Cut(Database data, Friendship tie) =>
        data.Write(
            $"""
            delete from friendships
            where requester = {tie.RequesterId} and receiver = {tie.ReceiverId} or requester = {tie.ReceiverId} and receiver = {tie.RequesterId}
            """
        ) > 0;

    /// <summary>By the whole ID or a part of the name. Real players are only found by those who know their name a little.</summary>
    static List<Player> Search(Database data, string text)
    {
        string part = Fields.IsName(text) ? Players.Plain(text) : text,
            among = part.Length >= FEWEST_LETTERS ? "%" : MadeUpPlayers.MARK + "%";
        return data.Read(
            $"""
            select * from players where id in
            (
                select id from players where id = {text} or instr(plain, {part}) > 0 and id like {among} order by name, id limit {MOST_FOUND}
            )
            order by name, id
            """,
            static row => Players.Read(row).ForOthers()
        );
    }

    static NotificationType? Told(int status, bool isNew) =>
        status switch
        {
            Friendship.PENDING when isNew => NotificationType.FriendAsked,
            Friendship.ACCEPTED => NotificationType.FriendAccepted,
            Friendship.DECLINED => NotificationType.FriendDeclined,
            _ => null,
        };
}
