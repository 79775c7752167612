using Varoland;

namespace Journeys;

/// <summary>Two friends whose server is killed while they trade, and started again: all goods are somewhere, and nowhere twice.</summary>
public sealed class ServerDeathJourney : IDisposable
{
    const int ROUNDS = 6;

    readonly Folders folders = new();
    readonly MortalServer server = new();

    public void Dispose()
    {
        server.Dispose();
        folders.Dispose();
    }

    static int Wood => CashManager.GetValue(Currency.WOOD);
    static int Ice => CashManager.GetValue(Currency.ICE);

    [Fact]
    public void GoodsMoveOnceWheneverTheServerDies()
    {
        server.Start();
        var random = new Random(5 + HostOptions.Luck);
        var host = Playing.Begin(51, server: server.Address, folder: folders.New());
        ThePlayer.SetPlayerSubId("account-anna");
        ThePlayer.CreatePlayer();
        PlayerEntity? ben = null;
        new UserWebService().CreateUser(new() { Name = "Ben", SubId = "account-ben" }, made => ben = made);
        host.Hear(() => ben != null && ThePlayer.IsPlayerCreated);
        ThePlayer.UpdateFriendships([ben!], FriendshipTag.ACCEPTED);
        CashManager.DoTransaction(Currency.WOOD, 1000 - Wood, false);
        CashManager.DoTransaction(Currency.ICE, 1000 - Ice, false);

        int bought = 0,
            sold = 0;
        var trades = new TradeWebService();
        for (int round = 0; round < ROUNDS; round++)
        {
            // Ben offers ice for wood, Anna wood for ice; she accepts what she has, and the server dies.
            var offer = new TradeEntity(ben!.Id, ThePlayer.GetPlayerId(), [new(Currency.ICE, 3)], [new(Currency.WOOD, 2)]);
            Assert.NotNull(Ask<TradeEntity?>(done => trades.CreateTrade(offer, done)));
            Fetch();
            var letter = TheInbox.Items.Find(i => i.Data.TradeId == offer.ID)!;
            int ended = 0;
            TheInbox.Answer(letter, true, _ => ended++);
            TheInbox.Offer(ben, new(Currency.WOOD, 40), new(Currency.ICE, 5));
            server.KillSoon(host, random);
            host.Hear(() => ended == 1 && TheInbox.GetEntity()!.m_Ledger.m_Paid.Count == 0);
            server.Start();
            host.CloseDialogs();

            // Who was told that it had failed does it again; Ben accepts what has arrived.
            if (letter.Option == InboxOptionTag.PENDING)
                Assert.Equal(AnswerResult.Done, Ask<AnswerResult>(done => TheInbox.Answer(letter, true, done)));
            bought++;
            foreach (var item in Ask<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(ben.Id!, done))!)
                if (item.Tag == InboxTag.TRADE_REQUEST && item.Option == InboxOptionTag.PENDING)
                {
                    Assert.True(Ask<bool>(done => trades.UpdateTrade(item.Data.TradeId, TradeTag.ACCEPTED, done)));
                    Assert.True(Ask<bool>(done => new InboxWebService().UpdateInboxItem(item, InboxOptionTag.ACCEPTED, done)));
                    sold++;
                }
            Fetch();
            Fetch();
            Assert.Equal((1000 - 2 * bought - 40 * sold, 1000 + 3 * bought + 5 * sold), (Wood, Ice));
        }
        host.End();

        void Fetch() => Assert.NotNull(Ask<List<InboxEntity>?>(done => TheInbox.DoUpdate(done)));

        T Ask<T>(Action<Action<T>> ask)
        {
            var answers = new List<T>();
            ask(answers.Add);
            host.Hear(() => answers.Count > 0);
            return Assert.Single(answers);
        }
    }
}
