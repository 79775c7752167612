/*
 * Holds the details of a message as one flat set of fields, of which each kind of message uses its
 * own. The constructor fills them from the server's JSON, and the trade values and QuizMatch are
 * derived from them on demand. InboxManager settles trades and shows quiz results from this data.
 */
namespace Varoland;

/// <summary>What a message tells of: a trade, a quiz against a friend, or the rank of the home store.</summary>
public sealed class InboxDataEntity
{
    public InboxDataEntity() { }

    public InboxDataEntity(JsonInboxData json)
    {
        (SenderId, RecipientId) = (json.RequesterId, json.ReceiverId);
        (TradeId, TradeStatus) = (json.TradeId, (TradeTag)json.TradeStatus.ToInt(0));
        (SenderTradeCSV, RecipientTradeCSV) = (json.GoodsGiven, json.GoodsReceived);
        (QuizId, QuizRequestId) = (json.QuizId, json.QuizRequestId.ToInt(0));
        // The cast doesn't check the number, so one without a name in the enum is kept as it is.
        QuizRequestState = (QuizMatchTag)json.QuizRequestStatus.ToInt(0);
        (ChallengerId, OpponentId) = (json.UserId, json.OpponentId);
        (ChallengerScore, OpponentScore, Rank) = (json.UserPoints.ToInt(0), json.OpponentPoints.ToInt(0), json.Standing.ToInt(0));
    }

    public string? SenderId { get; set; }
    public string? RecipientId { get; set; }
    /// <summary>
    /// Ties a friend's answer to the player's own offer, which InboxManager looks up by this ID.
    /// </summary>
    public string? TradeId { get; set; }
    /// <summary>
    /// Not fixed after loading: InboxManager sets it when a trade ends, before the ledger settles
    /// by it.
    /// </summary>
    public TradeTag TradeStatus { get; set; }
    public string? SenderTradeCSV { get; set; }
    public string? RecipientTradeCSV { get; set; }
    public string? QuizId { get; set; }
    public int QuizRequestId { get; set; }
    public QuizMatchTag QuizRequestState { get; set; }
    public string? ChallengerId { get; set; }
    public string? OpponentId { get; set; }
    public int ChallengerScore { get; set; }
    public int OpponentScore { get; set; }

    /// <summary>The home store's place; 1 is best.</summary>
    public int Rank { get; set; }

    public Quantity[]? SenderTradeValue => TradeEntity.FromCSV(SenderTradeCSV);
    /// <summary>
    /// What the recipient gives. A player who accepts a request pays the first entry of it.
    /// </summary>
    public Quantity[]? RecipientTradeValue => TradeEntity.FromCSV(RecipientTradeCSV);

    /// <summary>
    /// Built anew on each read, so changes to the result don't reach this object.
    /// </summary>
    public QuizMatchEntity QuizMatch =>
        new()
        {
            Id = QuizRequestId,
            State = QuizRequestState,
            ChallengerId = ChallengerId,
            OpponentId = OpponentId,
            ChallengerScore = ChallengerScore,
            OpponentScore = OpponentScore,
        };

    public override string ToString() =>
        $"Data [SenderId: {SenderId}, RecipientId: {RecipientId}, TradeId: {TradeId}, "
        + $"TradeStatus: {TradeStatus}, SenderTradeCSV: {SenderTradeCSV}, RecipientTradeCSV: {RecipientTradeCSV}, QuizId: {QuizId}, "
        + $"QuizRequestId: {QuizRequestId}, QuizRequestState: {QuizRequestState}, ChallengerId: {ChallengerId}, OpponentId: {OpponentId}, "
        + $"ChallengerScore: {ChallengerScore}, OpponentScore: {OpponentScore}, Rank: {Rank}]";
}
