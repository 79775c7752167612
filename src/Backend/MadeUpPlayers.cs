namespace Backend;

/// <summary>
/// Company for a developer who plays alone: they fill the ranks, and say yes to friendships and trades at once.
/// </summary>
static class MadeUpPlayers
{
    const string Mark = "made-up-";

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

    public static bool IsMadeUp(this Player player) => player.ID.StartsWith(Mark);

    public static void Move(Store store) =>
        store
            .All<Player>()
            .AddRange(
                Known.Select(
                    static (who, i) =>
                        new Player
                        {
                            ID = Mark + (i + 1),
                            NN = who.Name,
                            MN = who.Market,
                            CC = who.Country,
                            AD = i.ToString(),
                            MS = i % 5 + 1,
                            PT = 400 + i * i * 350,
                            // Money, points and the best scores of games; then trophies with their levels.
                            CR = $"0:{1200 + i * 870},1:{40 + i * 25},201:{i * 60},202:{i * 45},203:{900 + i * 310},204:{i % 4 + 2}",
                            AC = string.Join(',', Enumerable.Range(1, 2 + i % 6).Select(trophy => $"{trophy}:{(trophy + i) % 3}")),
                        }
                )
            );
}
