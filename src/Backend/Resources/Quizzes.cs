using System.Text.Json;
using System.Text.Json.Serialization;

namespace Backend;

/// <summary>A question in each language: the words, the right answer, then the wrong ones.</summary>
sealed record Question
{
    public string? Picture { get; init; }

    [JsonExtensionData]
    public Dictionary<string, JsonElement> Words { get; init; } = [];

    public string[] In(string language) => Words[language].Deserialize<string[]>()!;
}

/// <summary>What a player reads, and the questions whose answers they know.</summary>
sealed record QuizPlayer(string Id)
{
    public string Language { get; init; } = "en";
    public int[] Known { get; init; } = [];
}

/// <summary>A match between friends, as the game writes it.</summary>
sealed record QuizMatch(int QuizRequestId, int QuizRequestStatus, string UserId, string OpponentId, int UserPoints, int OpponentPoints)
{
    public const int PENDING = 0;
    public const int DECLINED = 2;
    public const int FINISHED = 3;

    public int[] Asked { get; init; } = [];

    /// <summary>The challenger has played.</summary>
    public bool IsOpen { get; init; }
}

/// <summary>
/// Quizzes for one, and for friends who play the same questions one after the other. A quiz is known by its language and the numbers of
/// its questions, so that the server need not keep it.
/// </summary>
sealed class Quizzes : IKeepingResource
{
    const int LENGTH = 4;
    const int WORTH = 250;

    /// <summary>Of one player's challenges.</summary>
    const int MOST_KEPT = 100;

    internal sealed record Solved(string UserId, string QuizId);

    static readonly Question[] Questions = JsonSerializer.Deserialize<Question[]>(
        File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Questions.json")),
        new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
    )!;

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapGet("/quiz", (string userId, string? languageCode, HttpRequest request) =>
            {
                string language = languageCode?.Split('-')[0] is { } code && Questions[0].Words.ContainsKey(code) ? code : "en";
                var player = PlayerOf(data, userId) with { Language = language };
                Keep(data, player);
                return Write(language, Choose(player), request);
            })
            .For<string>(data, static userId => userId);

        api.MapGet("/quiz/{id}", (string id, HttpRequest request) =>
            {
                var (language, asked) = Read(id);
                return asked.Length > 0 ? Results.Ok(Write(language, asked, request)) : Results.NotFound();
            })
            .ForAll();

        api.MapPost("/quiz", (Solved solved) =>
            {
                var player = PlayerOf(data, solved.UserId);
                Keep(data, player with { Known = [.. player.Known.Union(Read(solved.QuizId).Asked)] });
                return Results.Ok();
            })
            .For<Solved>(data, static solved => solved.UserId);

        api.MapPost("/quiz/versus", (QuizMatch match, HttpRequest request) =>
            {
                if (Players.Find(data, match.UserId) == null || Players.Find(data, match.OpponentId) == null)
                    return Results.NotFound();
                var challenger = PlayerOf(data, match.UserId);
                Tidy(data, match.UserId);
                int last = (int)data.Number($"select coalesce(max(id), 0) from quiz_matches");
                Keep(data, match = new(last + 1, QuizMatch.PENDING, match.UserId, match.OpponentId, 0, 0) { Asked = Choose(challenger) });
                return Results.Ok(Write(challenger.Language, match.Asked, request, match.QuizRequestId));
            })
            .For<QuizMatch>(
                data,
                static match => match.UserId,
                match => Friendships.AreFriends(data, match.UserId, match.OpponentId),
                static match => match.OpponentId
            );

        api.MapPut("/quiz/versus", (QuizMatch played) =>
            {
                // A server that was set back to its copy may have forgotten it, and nobody shall have to answer for ever.
                if (Find(data, played.QuizRequestId) is not { } match)
                    return Results.Conflict();
                if (match.UserId != played.UserId || match.OpponentId != played.OpponentId)
                    return Results.NotFound();
                // Each plays once, the challenger first.
                if (match.QuizRequestStatus != QuizMatch.PENDING || match.IsOpen != (played.QuizRequestStatus != QuizMatch.PENDING))
                    return Results.Conflict();
                match = match.IsOpen
                    ? match with
                    {
                        QuizRequestStatus = played.QuizRequestStatus,
                        OpponentPoints = played.OpponentPoints,
                    }
                    : match with
                    {
                        IsOpen = true,
                        UserPoints = played.UserPoints,
                    };
                if (MadeUpPlayers.IsMadeUp(match.OpponentId))
                    match = match with { QuizRequestStatus = QuizMatch.FINISHED, OpponentPoints = WORTH * Random.Shared.Next(LENGTH + 1) };
                Keep(data, match);
                Tell(data, match);
                return Results.Ok();
            })
            .For<QuizMatch>(
                data,
                static played => played.QuizRequestStatus == QuizMatch.PENDING ? played.UserId : played.OpponentId,
                static played =>
                    played.QuizRequestStatus is QuizMatch.PENDING or QuizMatch.DECLINED or QuizMatch.FINISHED
                    && IsReached(played.UserPoints)
                    && IsReached(played.OpponentPoints)
            );
    }

    static bool IsReached(int points) => points is >= 0 and <= LENGTH * WORTH;

    static QuizPlayer PlayerOf(Database data, string id) =>
        data.Read($"select * from quiz_players where id = {id}", static row => new QuizPlayer(row.Text("id"))
            {
                Language = row.Text("language"),
                Known = Numbers(row.Text("known")),
            })
            .FirstOrDefault()
        // Small markets have no quiz yet, but friends with one.
        ?? new(id) { Language = Texts.TableOf(Players.Find(data, id)?.CC)[..2] };

    static void Tell(Database data, QuizMatch match)
    {
        var (type, receiver, sender) = match.QuizRequestStatus switch
        {
            QuizMatch.PENDING => (NotificationType.QuizAsked, match.OpponentId, match.UserId),
            QuizMatch.DECLINED => (NotificationType.QuizDeclined, match.UserId, match.OpponentId),
            _ => (NotificationType.QuizFinished, match.UserId, match.OpponentId),
        };
        data.Notify(
            receiver,
            sender,
            type,
            new()
            {
                // Everybody reads the same questions in their own language.
                QuizId = Name(PlayerOf(data, receiver).Language, match.Asked),
                QuizRequestId = match.QuizRequestId.ToString(),
                QuizRequestStatus = match.QuizRequestStatus.ToString(),
                UserId = match.UserId,
                OpponentId = match.OpponentId,
                UserPoints = match.UserPoints.ToString(),
                OpponentPoints = match.OpponentPoints.ToString(),
            }
        );
    }

    /// <summary>Who throws a challenge away declines it, and can be challenged again.</summary>
    public static void Decline(Database data, int id)
    {
        if (Find(data, id) is not { QuizRequestStatus: QuizMatch.PENDING } match)
            return;
        match = match with { QuizRequestStatus = QuizMatch.DECLINED };
        Keep(data, match);
        Tell(data, match);
    }

    public static void Keep(Database data, QuizPlayer player)
    {
        // When nothing new is left, it begins anew.
        if (Questions.Length - player.Known.Distinct().Count() < LENGTH)
            player = player with { Known = [] };
        data.Write($"delete from quiz_players where id = {player.Id}");
        data.Write(
            $"insert into quiz_players (id, language, known) values ({player.Id}, {player.Language}, {string.Join(' ', player.Known)})"
        );
    }

    /// <summary>Nobody asks any more for what was over long ago, or never began.</summary>
    static void Tidy(Database data, string challenger) =>
        data.Write(
            $"""
            delete from quiz_matches where challenger = {challenger} and (status <> {QuizMatch.PENDING} or is_open = 0) and id not in
                (select id from quiz_matches where challenger = {challenger} order by id desc limit {MOST_KEPT})
            """
        );

    public static void Keep(Database data, QuizMatch match)
    {
        data.Write($"delete from quiz_matches where id = {match.QuizRequestId}");
        data.Write(
            $"""
            insert into quiz_matches (id, status, challenger, opponent, challenger_points, opponent_points, asked, is_open)
            values ({match.QuizRequestId}, {match.QuizRequestStatus}, {match.UserId}, {match.OpponentId}, {match.UserPoints},
                {match.OpponentPoints}, {string.Join(' ', match.Asked)}, {match.IsOpen})
            """
        );
    }

    static QuizMatch? Find(Database data, int id) =>
        data.Read($"select * from quiz_matches where id = {id}", row => new QuizMatch(
                id,
                row.Int("status"),
                row.Text("challenger"),
                row.Text("opponent"),
                row.Int("challenger_points"),
                row.Int("opponent_points")
            )
            {
                Asked = Numbers(row.Text("asked")),
                IsOpen = row.Int("is_open") != 0,
            })
            .FirstOrDefault();

    static int[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    /// <summary>Questions that are new to the player.</summary>
    static int[] Choose(QuizPlayer player)
    {
        int[] fresh = [.. Enumerable.Range(0, Questions.Length).Except(player.Known)];
        Random.Shared.Shuffle(fresh);
        return fresh[..LENGTH];
    }

    static string Name(string language, int[] asked) => $"{language}-{string.Join('-', asked)}";

    static (string Language, int[] Asked) Read(string id)
    {
        string[] parts = id.Split('-');
        int[] asked = [.. parts.Skip(1).Select(static p => int.TryParse(p, out int number) ? number : -1)];
        bool isKnown =
            Questions[0].Words.ContainsKey(parts[0])
            && asked.Length <= LENGTH
            && Array.TrueForAll(asked, static n => n >= 0 && n < Questions.Length);
        return isKnown ? (parts[0], asked) : (parts[0], []);
    }

    static object Write(string language, int[] asked, HttpRequest request, int match = 0) =>
        new
        {
            Id = Name(language, asked),
            QuizVersusRequestId = match,
            Questions = asked.Select(number =>
            {
                var question = Questions[number];
                string[] words = question.In(language),
                    answers = words[1..];
                Random.Shared.Shuffle(answers);
                return new
                {
                    Type = question.Picture == null ? "Text" : "Image",
                    Text = words[0],
                    Link = question.Picture == null ? "" : ProductPictures.LinkTo(question.Picture, request),
                    Answers = answers,
                    CorrectAnswer = Array.IndexOf(answers, words[1]) + 1,
                };
            }),
        };
}
