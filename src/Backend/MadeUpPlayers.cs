namespace Backend;

/// <summary>
/// Company for those who play alone: they fill the ranks, and say at once yes to friendships and to fair trades.
/// </summary>
static class MadeUpPlayers
{
    public const string MARK = "made-up-";

    static readonly (string Name, string Market, string Country)[] Known =
    [
        ("Marta", "Marta's Corner", "GB"),
        ("Jonas", "Frische Ecke", "DE"),
        ("Lucía", "La Despensa", "ES"),
        ("Nikos", "Το Μπακάλικο", "GR"),
        ("Aoife", "Harbour Foods", "IE"),
        ("Matteo", "Bottega Verde", "IT"),
        ("Elif", "Sonnenmarkt", "DE"),
        ("Piotr", "Sklepik", "PL"),
        ("Greta", "Greta & Söhne", "AT"),
        ("Oskar", "Hyllan", "SE"),
        ("Chloé", "Le Petit Panier", "FR"),
        ("Henry", "Henry's", "GB"),
    ];

    public static bool IsMadeUp(string id) => id.StartsWith(MARK, StringComparison.Ordinal);

    /// <summary>They give nothing away: round trips through several trades, or through the exchange, bring nobody a gain.</summary>
    public static bool IsFair(Trade offer) =>
        offer.IsGift
        || Worth(offer.GoodsReceived, MONEY_THEY_PAY, double.PositiveInfinity) <= Worth(offer.GoodsGiven, MONEY_THEY_WANT, unknown: 0);

    // For one loyalty point. Giving goods away turns four money into a point, so paying more would make money from nothing.
    const double MONEY_THEY_PAY = 3,
        MONEY_THEY_WANT = 6;

    /// <summary>In loyalty points, at the rates of the game's exchange.</summary>
    static double Worth(string goods, double moneyForPoint, double unknown) =>
        goods
            .Split(',')
            .Sum(entry =>
                entry.Split(':') is [var currency, var count] && uint.TryParse(count, out uint amount)
                    ? currency switch
                    {
                        "0" => amount / moneyForPoint,
                        "1" => amount,
                        "3" or "4" or "5" or "6" or "7" => amount * 25.0,
                        _ => unknown,
                    }
                    : unknown
            );

    /// <summary>Also those who live there already look as they do now.</summary>
    public static void Move(Database data)
    {
        for (int i = 0; i < Known.Length; i++)
        {
            var (name, market, country) = Known[i];
            Players.Keep(
                data,
                new()
                {
                    ID = MARK + (i + 1),
                    NN = name,
                    MN = market,
                    CC = country,
                    // The first face is that of whoever has chosen none.
                    AD = (i + 1).ToString(),
                    MS = i % 5 + 1,
                    PT = 400 + i * i * 350,
                    // Money, points and the best scores of games; then trophies with their levels.
                    CR = $"0:{1200 + i * 870},1:{40 + i * 25},201:{i * 60},202:{i * 45},203:{900 + i * 310},204:{i % 4 + 2}",
                    AC = string.Join(',', Enumerable.Range(1, 2 + i % 6).Select(trophy => $"{trophy}:{(trophy + i) % 3}")),
                }
            );
        }
    }
}
