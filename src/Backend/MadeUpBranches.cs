namespace Backend;

/// <summary>Stores in towns that exist, at addresses that don't.</summary>
static class MadeUpBranches
{
    static readonly Dictionary<string, string[]> Streets = new()
    {
        ["DE"] = ["Lindenstraße", "Am Markt", "Bahnhofstraße", "Apfelweg", "Mühlenstraße", "Gartenstraße", "Kirschallee"],
        ["AT"] = ["Lindengasse", "Marktplatz", "Apfelgasse", "Mühlweg", "Rosengasse"],
        ["CH"] = ["Seeweg", "Marktgasse", "Lindenweg", "Mühlestrasse"],
        ["GB"] = ["Orchard Road", "Mill Lane", "Market Street", "Station Road", "Cherry Walk", "Bridge Street"],
        ["IE"] = ["Harbour Street", "Mill Lane", "Orchard Road", "Market Square"],
        ["GR"] = ["Οδός Ελιάς", "Οδός Αγοράς", "Οδός Λεμονιάς", "Οδός Θάλασσας"],
        ["ES"] = ["Calle del Olivo", "Calle del Mercado", "Avenida del Sol", "Calle Naranjo"],
        ["FR"] = ["Rue du Marché", "Rue des Cerisiers", "Avenue du Moulin", "Rue du Pont"],
        ["IT"] = ["Via degli Ulivi", "Via del Mercato", "Via del Mulino", "Corso dei Limoni"],
        ["NL"] = ["Molenweg", "Marktstraat", "Kersenlaan", "Havenstraat"],
        ["PL"] = ["ulica Lipowa", "ulica Targowa", "ulica Młynarska", "ulica Ogrodowa"],
        ["BG"] = ["улица Липа", "улица Пазарна", "улица Воденична", "улица Черешова"],
        ["CZ"] = ["Lipová", "Tržní", "Mlýnská", "Zahradní"],
        ["DK"] = ["Lindevej", "Torvet", "Møllevej", "Kirsebærvej"],
        ["FI"] = ["Lehmuskatu", "Torikatu", "Myllytie", "Omenatie"],
        ["HU"] = ["Hárs utca", "Piac tér", "Malom utca", "Cseresznye utca"],
        ["LT"] = ["Liepų gatvė", "Turgaus gatvė", "Malūno gatvė", "Vyšnių gatvė"],
        ["PT"] = ["Rua das Oliveiras", "Rua do Mercado", "Rua do Moinho", "Avenida das Laranjeiras"],
        ["RO"] = ["Strada Teiului", "Strada Pieței", "Strada Morii", "Strada Cireșilor"],
        ["SE"] = ["Lindgatan", "Torggatan", "Kvarngatan", "Äppelvägen"],
        ["SK"] = ["Lipová", "Trhová", "Mlynská", "Záhradná"],
    };

    static readonly (string Country, string Name, int? Zip, double Latitude, double Longitude, int Stores)[] Towns =
    [
        ("DE", "Berlin", 10115, 52.52, 13.405, 9),
        ("DE", "Potsdam", 14467, 52.4, 13.06, 2),
        ("DE", "Hamburg", 20095, 53.55, 9.99, 6),
        ("DE", "München", 80331, 48.137, 11.575, 6),
        ("DE", "Köln", 50667, 50.94, 6.96, 5),
        ("DE", "Erfurt", 99084, 50.98, 11.03, 3),
        ("DE", "Bremen", 28195, 53.08, 8.8, 3),
        ("DE", "Frankfurt", 60311, 50.11, 8.68, 4),
        ("DE", "Stuttgart", 70173, 48.775, 9.18, 3),
        ("DE", "Hannover", 30159, 52.37, 9.73, 2),
        ("DE", "Nürnberg", 90402, 49.45, 11.08, 2),
        ("DE", "Freiburg", 79098, 47.995, 7.85, 2),
        ("AT", "Wien", 1010, 48.21, 16.37, 6),
        ("AT", "Graz", 8010, 47.07, 15.44, 3),
        ("AT", "Salzburg", 5020, 47.8, 13.04, 2),
        ("AT", "Linz", 4020, 48.3, 14.29, 2),
        ("CH", "Zürich", 8001, 47.37, 8.54, 4),
        ("CH", "Bern", 3011, 46.95, 7.45, 2),
        ("CH", "Basel", 4051, 47.56, 7.59, 2),
        ("GB", "London", null, 51.507, -0.128, 9),
        ("GB", "Leeds", null, 53.8, -1.55, 3),
        ("GB", "Cardiff", null, 51.48, -3.18, 2),
        ("GB", "Edinburgh", null, 55.953, -3.19, 3),
        ("GB", "Bristol", null, 51.455, -2.59, 3),
        ("IE", "Dublin", null, 53.35, -6.26, 4),
        ("IE", "Cork", null, 51.9, -8.47, 2),
        ("IE", "Galway", null, 53.27, -9.05, 1),
        ("GR", "Αθήνα", 10431, 37.984, 23.728, 6),
        ("GR", "Θεσσαλονίκη", 54624, 40.64, 22.94, 3),
        ("GR", "Πάτρα", 26221, 38.246, 21.735, 2),
        ("ES", "Madrid", 28001, 40.417, -3.703, 5),
        ("ES", "Sevilla", 41001, 37.39, -5.99, 3),
        ("ES", "Valencia", 46001, 39.47, -0.376, 2),
        ("FR", "Paris", 75001, 48.857, 2.352, 6),
        ("FR", "Lyon", 69001, 45.764, 4.836, 3),
        ("FR", "Nantes", 44000, 47.218, -1.554, 2),
        ("IT", "Roma", 118, 41.903, 12.496, 5),
        ("IT", "Torino", 10121, 45.07, 7.687, 3),
        ("IT", "Bologna", 40121, 44.494, 11.343, 2),
        ("NL", "Amsterdam", 1011, 52.37, 4.9, 4),
        ("NL", "Utrecht", 3511, 52.09, 5.12, 2),
        ("PL", "Warszawa", 1, 52.23, 21.01, 4),
        ("PL", "Kraków", 31001, 50.06, 19.94, 3),
        ("BG", "София", 1000, 42.698, 23.322, 5),
        ("BG", "Пловдив", 4000, 42.144, 24.749, 3),
        ("BG", "Варна", 9000, 43.214, 27.915, 2),
        ("CZ", "Praha", 11000, 50.075, 14.438, 5),
        ("CZ", "Brno", 60200, 49.195, 16.607, 3),
        ("CZ", "Plzeň", 30100, 49.748, 13.378, 2),
        ("DK", "København", 1050, 55.676, 12.568, 5),
        ("DK", "Aarhus", 8000, 56.157, 10.211, 3),
        ("DK", "Odense", 5000, 55.404, 10.402, 2),
        ("FI", "Helsinki", 100, 60.17, 24.938, 5),
        ("FI", "Tampere", 33100, 61.498, 23.761, 3),
        ("FI", "Oulu", 90100, 65.012, 25.465, 2),
        ("HU", "Budapest", 1051, 47.498, 19.04, 5),
        ("HU", "Szeged", 6720, 46.253, 20.148, 2),
        ("HU", "Debrecen", 4024, 47.531, 21.627, 2),
        ("LT", "Vilnius", 1100, 54.687, 25.28, 4),
        ("LT", "Kaunas", 44280, 54.899, 23.904, 3),
        ("LT", "Klaipėda", 91240, 55.703, 21.144, 2),
        ("PT", "Lisboa", 1100, 38.722, -9.139, 5),
        ("PT", "Porto", 4000, 41.158, -8.629, 3),
        ("PT", "Coimbra", 3000, 40.203, -8.41, 2),
        ("RO", "București", 10011, 44.427, 26.103, 5),
        ("RO", "Cluj-Napoca", 400001, 46.771, 23.624, 3),
        ("RO", "Timișoara", 300001, 45.749, 21.227, 2),
        ("SE", "Stockholm", 11120, 59.329, 18.069, 5),
        ("SE", "Göteborg", 41103, 57.709, 11.975, 3),
        ("SE", "Malmö", 21119, 55.605, 13.0, 2),
        ("SK", "Bratislava", 81101, 48.149, 17.107, 4),
        ("SK", "Košice", 4001, 48.716, 21.261, 3),
        ("SK", "Žilina", 1001, 49.224, 18.739, 2),
    ];

    public static List<Branch> All { get; } =
    [.. Towns.SelectMany(static (town, t) => Enumerable.Range(0, town.Stores).Select(i => Build(town, t, i)))];

    /// <summary>The first stands in the middle, the others around it like the seeds of a sunflower.</summary>
    static Branch Build((string Country, string Name, int? Zip, double Latitude, double Longitude, int Stores) town, int t, int i)
    {
        double away = 0.021 * Math.Sqrt(i),
            angle = i * 2.399 + t;
        string[] streets = Streets[town.Country];
        return new(
            town.Country,
            $"{town.Country}{t + 1:00}{i + 1:00}",
            town.Name,
            town.Zip,
            streets[(i + t) % streets.Length],
            3 + (i * 17 + t * 5) % 90,
            town.Latitude + away * Math.Sin(angle),
            town.Longitude + away * 1.5 * Math.Cos(angle)
        );
    }
}
