namespace Varoland;

/// <summary>
/// What lies around the floor of a market's level: its structures at their fixed places, the sign, the ways on which people come and go.
/// </summary>
public sealed class Environment : Component
{
    /// <summary>So many containers stand beside a full compactor.</summary>
    const int WASTE_STEPS = 4;

    public Owl? Owl => field ??= Below<Owl>(inactive: true);
    public MarketSign? Sign => field ??= Below<MarketSign>(inactive: true);

    // Nothing while the market's level has none of them.
    public Parking? Parking { get; private set; }
    public Supplier? Supplier { get; private set; }
    public Compactor? Compactor { get; private set; }
    public StaffRoom? StaffRoom { get; private set; }
    public Advertisement? Advertisement { get; private set; }
    public OrderingTerminal? OrderingTerminal { get; private set; }
    public QuizSign? QuizSign { get; private set; }
    public Billboard? Billboard { get; private set; }
    public CartStation? CartStation { get; private set; }

    public void Init(Market market)
    {
        Sign?.Init(market);
        CreateStructures(market);
        if (Place is { } place)
        {
            place.Give(Parking, "parking sign");
            place.Give(Supplier, "lorry", "boxes");
            place.Give(Compactor, "compactor", "container");
            place.Give(StaffRoom, "staff room");
            place.Give(CartStation, "cart station");
            place.Give(Advertisement, "advertisement");
            place.Give(OrderingTerminal, "terminal");
            place.Give(QuizSign, "quiz sign");
            place.Give(Billboard, "billboard");
            Supplier?.SetTruck(place.Find("lorry"));
        }
        if (Advertisement != null)
            ShowProduct(Advertisement, Advertisement.Product);
        if (OrderingTerminal != null)
            ShowProduct(OrderingTerminal, OrderingTerminal.Product);
        ShowServices();
        GetOrAdd<SeasonManager>();
    }

    Place? Place => field ??= Below<Place>();

    /// <summary>Brings what stands around the floor in line with the levels of the structures.</summary>
    public void ShowServices()
    {
        Place?.Show(LevelOf);
        if (CartStation != null)
            Place?.ShowCarts(CartStation);
    }

    int LevelOf(Art.Service service) =>
        service switch
        {
            Art.Service.Parking => Parking?.Level ?? 1,
            Art.Service.Supplier => Supplier?.Level ?? 1,
            Art.Service.StaffRoom => StaffRoom?.Level ?? 1,
            Art.Service.CartStation => CartStation?.Level ?? 1,
            Art.Service.Billboard => Billboard is { HasNewContent: true } ? 1 : 0,
            Art.Service.None => 0,
            Art.Service.Waste => Math.Min(WASTE_STEPS, (int)((Compactor?.Saturation ?? 0) * (WASTE_STEPS + 1))),
        };

    // ---- the structures ----

    void CreateStructures(Market market)
    {
        var (game, loader, elements) = (TheGame, TheLists, TheFloor);
        var (saved, level) = (market.Entity, market.Level);
        var site = Art.Levels.SiteOf(level);

        if (level >= game.MARKET_LEVEL_PARKING && loader.TryGetParking(level, saved.GetUpgradeLevel(typeof(ParkingEntity))) is { } parking)
            Parking = elements.CreateParking(parking, Cell(site.Parking), true);
        if (level >= game.MARKET_LEVEL_SUPPLIER && Upgraded<SupplierEntity>(loader.TryGetSupplier) is { } supplier)
            Supplier = elements.CreateSupplier(supplier, Cell(site.Supplier), true);
        if (level >= game.MARKET_LEVEL_COMPACTOR && loader.TryGetCompactor(level, 1) is { } compactor)
            Compactor = elements.CreateCompactor(compactor, Cell(site.Compactor), true);
        if (level >= game.MARKET_LEVEL_STAFF_ROOM && Upgraded<StaffRoomEntity>(loader.TryGetStaffRoom) is { } staffRoom)
        {
            staffRoom.IsFlipped = level == 4;
            StaffRoom = elements.CreateStaffRoom(staffRoom, Cell(site.StaffRoom), true);
        }
        if (level >= game.MARKET_LEVEL_ADVERTISEMENT && loader.TryGetAdvertisement(level, 1) is { } advertisement)
        {
            (advertisement.ProductGroup, advertisement.ProductIndex) = (saved.Advertisement.ProductGroup, saved.Advertisement.ProductIndex);
            Advertisement = elements.CreateAdvertisement(advertisement, Cell(site.Advertisement), true);
            Shift(
                Advertisement,
                new(
                    0,
                    level switch
                    {
                        2 => 0.25f,
                        3 => 0.35f,
                        _ => 0.45f,
                    },
                    -0.18f
                )
            );
        }
        if (level >= game.MARKET_LEVEL_ORDERING_TERMINAL && loader.TryGetOrderingTerminal(level, 1) is { } terminal)
        {
            (terminal.ProductGroup, terminal.ProductIndex) = (saved.OrderingTerminal.ProductGroup, saved.OrderingTerminal.ProductIndex);
            terminal.IsFlipped = level == 5;
            OrderingTerminal = elements.CreateOrderingTerminal(terminal, Cell(site.Terminal), true);
            Shift(
                OrderingTerminal,
                (terminal.IsFlipped ? new(-0.11f, 0, 0) : new(0, 0, -0.11f)) + new Vector3(0, level == 2 ? 0.15f : 0, 0)
            );
        }
        if (level >= game.MARKET_LEVEL_QUIZ_SIGN && loader.TryGetQuizSign(level, 1) is { } quizSign)
        {
            QuizSign = elements.CreateQuizSign(quizSign, Cell(site.Quiz), true);
            Shift(QuizSign, new(-0.1f, 0.175f, 0));
        }
        if (level >= game.MARKET_LEVEL_BILLBOARD && loader.TryGetBillboard(level, 1) is { } billboard)
        {
            billboard.IsFlipped = true;
            Billboard = elements.CreateBillboard(billboard, Cell(site.Billboard), true);
            Shift(Billboard, new(0, 0, -1.3f));
        }
        if (
            level >= game.MARKET_LEVEL_CART_STATION
            && loader.TryGetCartStation(level, saved.GetUpgradeLevel(typeof(CartStationEntity))) is { } cartStation
        )
        {
            CartStation = elements.CreateCartStation(cartStation, Cell(site.Carts), true);
            if (level <= 4)
                Shift(CartStation, new(-0.5f, 0, -0.5f));
        }

        static Vector2 Cell((float X, float Y) at) => new(at.X, at.Y);
        T? Upgraded<T>(Func<string, T?> find)
            where T : class => saved.GetUpgradeInfo(typeof(T)) is [var id, ..] ? find(id) : null;
    }

    static void Shift(Element? element, Vector3 by)
    {
        if (element != null)
            element.Object.Position += by;
    }

    /// <summary>Draws the eye to one of the things.</summary>
    public void PopUp(string thing)
    {
        const float seconds = 0.5f,
            most = 0.08f;
        if (Place?.Find(thing) is { } what)
            what.Tween(seconds, t => what.LocalScale = new(1 + most * MathF.Sin(t * MathF.PI)), "easeOutQuad");
    }

    public void ShowQuizLamps(int lamps) => Place?.ShowQuizLamps(lamps);

    /// <summary>The board of the tombola stands beside the entrance as long as lots are drawn.</summary>
    public void SetTombolaSignEnabled(bool enable) => Object.Find("Tombola_Sign", inactive: true)?.Active = enable;

    /// <summary>Puts a product on a sign.</summary>
    public void ShowProduct(Advertisement sign, Product product) =>
        Place?.ShowProduct(sign is OrderingTerminal ? "terminal" : "advertisement", product);

    public void UpgradeParking() => Upgrade(Parking);

    public void UpgradeStaffRoom() => Upgrade(StaffRoom);

    public void UpgradeCartStation() => Upgrade(CartStation);

    public void UpgradeSupplier(bool maxLevel)
    {
        while (Upgrade(Supplier) && maxLevel) { }
    }

    bool Upgrade(Element? structure)
    {
        if (structure == null || !structure.UpgradeLevel())
            return false;
        ShowServices();
        return true;
    }
}
