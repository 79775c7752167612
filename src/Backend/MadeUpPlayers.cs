using System.Globalization;

namespace Backend;

/// <summary>
/// Company for those who play alone: they fill the ranks, and say at once yes to friendships and to fair trades.
/// </summary>
public static class MadeUpPlayers
{
    internal const string MARK = "made-up-";

    static readonly (string Name, string Market, string Country, int Face)[] Known =
    [
        ("Marta", "Marta's Corner", "GB", 9),
        ("Jonas", "Frische Ecke", "DE", 8),
        ("Lucía", "La Despensa", "ES", 7),
        ("Nikos", "Το Μπακάλικο", "GR", 10),
        ("Aoife", "Harbour Foods", "IE", 1),
        ("Matteo", "Bottega Verde", "IT", 12),
        ("Elif", "Sonnenmarkt", "DE", 11),
        ("Piotr", "Sklepik", "PL", 14),
        ("Greta", "Greta & Söhne", "AT", 13),
        ("Oskar", "Hyllan", "SE", 6),
        ("Chloé", "Le Petit Panier", "FR", 3),
        ("Henry", "Henry's", "GB", 2),
        ("Noor", "De Gouden Appel", "NL", 5),
        ("Tiago", "Mercearia do Largo", "PT", 4),
        ("Mikko", "Kulmakauppa", "FI", 8),
    ];

    public static bool IsMadeUp(string id) => id.StartsWith(MARK, StringComparison.Ordinal);

    /// <summary>They give nothing away: round trips through several trades, or through the exchange, bring nobody a gain.</summary>
    internal static bool IsFair(Trade offer) =>
        offer.IsGift
        || Worth(offer.GoodsReceived, MONEY_THEY_PAY, double.PositiveInfinity) <= Worth(offer.GoodsGiven, MONEY_THEY_WANT, unknown: 0);

    /// <summary>
    /// What would do in place of an offer that isn't fair: a little more for the same, or less for the same if that asks too much.
    /// </summary>
    internal static Trade? Better(Trade offer)
    {
        if (offer.GoodsGiven.Split(':') is not [var given, var giving] || offer.GoodsReceived.Split(':') is not [var asked, var asking])
            return null;
        double forOne = Worth(given + ":1", MONEY_THEY_WANT, unknown: 0),
            price = Worth(asked + ":1", MONEY_THEY_PAY, double.PositiveInfinity);
        double more = Math.Ceiling(Worth(offer.GoodsReceived, MONEY_THEY_PAY, double.PositiveInfinity) / forOne),
            less = Math.Floor(Worth(offer.GoodsGiven, MONEY_THEY_WANT, unknown: 0) / price);
        var better =
            less >= 1 && more > double.Parse(giving, CultureInfo.InvariantCulture) * MOST_MORE
                ? offer with
                {
                    GoodsReceived = $"{asked}:{less:F0}",
                }
                : offer with
                {
                    GoodsGiven = $"{given}:{more:F0}",
                };
        return more < int.MaxValue && IsFair(better) ? better : null;
    }

    const double MOST_MORE = 2;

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
    internal static void Move(Database data)
    {
        for (int i = 0; i < Known.Length; i++)
        {
            var (name, market, country, face) = Known[i];
            Players.Keep(
                data,
                new()
                {
                    ID = MARK + (i + 1),
                    NN = name,
                    MN = market,
                    CC = country,
                    // Faces are counted from 0 on.
                    AD = (face - 1).ToString(),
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
