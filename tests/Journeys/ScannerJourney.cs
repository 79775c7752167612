using Backend;
using Varoland;
using ZXing;

namespace Journeys;

/// <summary>Real products: found in a store, held before the camera, paid with coins.</summary>
public sealed class ScannerJourney
{
    /// <summary>Films a product that somebody holds a little askew.</summary>
    sealed class Hand(int width, int height) : IWebcam
    {
        public static string? Shown { get; set; }
        public static bool IsUpright { get; set; } = true;
        public static int Open { get; private set; }

        readonly Pixels picture = Start(width, height);

        static Pixels Start(int width, int height)
        {
            Open++;
            return new(width, height);
        }

        public bool IsRefused => false;

        public Pixels? Read()
        {
            picture.Fill(Color.Parse("B9A38C"));
            picture.Fill(330, 90, 620, 540, Color.Parse("F4F1EA"));
            if (Shown == null)
                return picture;
            var code = new BarcodeWriterGeneric
            {
                Format = BarcodeFormat.EAN_13,
                Options = new() { Width = 400, Height = 200 },
            }.Encode(Shown);
            for (int x = 0; x < code.Width; x++)
                if (code[x, 10])
                    picture.Fill(
                        IsUpright ? 440 + x : 540,
                        IsUpright ? 260 : 160 + x,
                        IsUpright ? 1 : 200,
                        IsUpright ? 200 : 1,
                        Color.Parse("221A26")
                    );
            return picture;
        }

        public void Dispose() => Open--;
    }

    [Theory]
    [InlineData(Language.EN)]
    [InlineData(Language.DE)]
    public async Task ProductsBringCoins(Language language)
    {
        await using var server = await GameServer.Start();
        string folder = Directory.CreateTempSubdirectory("scanner").FullName;
        var host = Playing.Begin(31, language: language, server: server.Address, folder: folder);
        TheLanguage.AreaCountryCode = Language.DE;
        SlideShowTag.BARCODE_SCANNER.SetActive(true);
        GeoLocationDownloader.GetInstance().Load(CountryCode.DE);
        host.Hear(static () => GeoLocationDownloader.GetInstance().geoLocationData != null);

        // Who has no home branch is led to them before anything is explained.
        host.Hand.Click("Button4");
        host.Hand.Wait(0.5);
        host.Hand.Click("Scan");
        host.Hand.Wait(0.5);
        host.Keep($"scanner-{language}-1-nowhere");
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        host.Keep($"scanner-{language}-1-branches");
        Assert.Equal(UISocialMenu.TAB_HOME_BRANCH, TheUI!.Find<UISocialMenu>()!.GetCurrentTab());
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);

        ThePlayer.SetStoreID("DE0101");
        Enter(host);
        var pager = TheUI!.Find<UIProductPager>()!;
        host.Hear(() => pager.Pages.Count == UIScanController.PRODUCT_COUNT);
        host.Hand.Wait(1);
        host.Keep($"scanner-{language}-2-products");
        int coins = CashManager.GetValue(Currency.COINS);

        // Up to the last they rest in the middle, where one press opens the camera. Without one it says so.
        host.Hand.Move(pager.Object.Rect!.World.Center);
        foreach (int way in new[] { -1, 1 })
        {
            for (int i = 1; i < pager.Pages.Count; i++)
            {
                host.Hand.Wheel(way);
                host.Hand.Wait(0.3);
            }
            host.Hand.Wait(1);
            var page = pager.Pages[way < 0 ? ^1 : 0];
            Assert.Equal(page.Object.Rect!.World.Center.X, pager.Object.Rect!.World.Center.X, 1f);
            host.Hand.Click(page.Button);
            host.Hand.Wait(0.5);
            host.Keep($"scanner-{language}-3-no-camera{way}");
            Assert.True(TheUI!.Find<UIBarcode>()!.IsActive);
            host.Hand.Press(Key.Escape);
            host.Hand.Wait(0.5);
        }

        host.OpenWebcam = static (width, height) => new Hand(width, height);
        foreach (bool isUpright in new[] { true, false })
        {
            int index = isUpright ? 0 : 1;
            if (index > 0)
            {
                host.Hand.Click(pager.Item(index)!.Button);
                host.Hand.Wait(1);
            }
            (Hand.Shown, Hand.IsUpright) = (null, isUpright);
            host.Hand.Click(pager.Item(index)!.Button);
            host.Hand.Wait(0.5);
            if (isUpright)
            {
                // Something else first.
                Hand.Shown = pager.Item(5)!.Entity.Code;
                host.Hear(static () => TheDialogs.IsDialogShown());
                host.Hand.Wait(0.5);
                host.Keep($"scanner-{language}-4-wrong");
                host.Hand.Click("YesButton");
            }
            Hand.Shown = pager.Item(index)!.Entity.Code;
            host.Hand.Wait(0.4);
            host.Keep($"scanner-{language}-5-camera-{index}");
            host.Hear(() => pager.Item(index)!.Disabled);
            Assert.Equal(0, Hand.Open);
        }
        host.Hand.Wait(1);

        // A picture does as well, but none counts while the last one is spoken of.
        host.OpenWebcam = static (_, _) => null;
        host.Hand.Click(pager.Item(2)!.Button);
        host.Hand.Wait(1);
        host.Hand.Click(pager.Item(2)!.Button);
        host.Hand.Wait(0.5);
        Drop(5);
        host.Hear(static () => TheDialogs.IsDialogShown());
        Drop(2);
        for (int i = 0; i < 100; i++, Thread.Sleep(5))
            host.Frame();
        Assert.Equal(coins + 2, CashManager.GetValue(Currency.COINS));
        host.Hand.Click("YesButton");
        Drop(2);
        host.Hear(() => pager.Item(2)!.Disabled);
        host.Hand.Wait(1);
        host.Keep($"scanner-{language}-6-found");
        Assert.Equal(coins + 3, CashManager.GetValue(Currency.COINS));

        host.Hand.Click("country_button");
        host.Hand.Wait(0.5);
        host.Keep($"scanner-{language}-7-country");
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        host.Hand.Click("Bonus");
        host.Hand.Wait(1);
        host.Keep($"scanner-{language}-8-machine");
        host.Hand.Press(Key.Escape);
        host.Arrive(1);
        host.End();
        Directory.Delete(folder, true);

        void Drop(int index)
        {
            string file = Path.Combine(folder, "barcode.png");
            (Hand.Shown, Hand.IsUpright) = (pager.Item(index)!.Entity.Code, true);
            using (var camera = new Hand(1280, 720))
                File.WriteAllBytes(file, camera.Read()!.ToPng());
            TheUI!.Find<UIBarcode>()!.ScannerIos.OnFileDropped(file);
        }
    }

    [Fact]
    public async Task ThePrizeMachineStaysWhenTheProductsCome()
    {
        await using var server = await FickleServer.Start();
        string folder = Directory.CreateTempSubdirectory("machine").FullName;
        var host = Playing.Begin(33, server: server.Address, folder: folder);
        TheLanguage.AreaCountryCode = Language.DE;
        ThePlayer.SetStoreID("DE0101");
        GeoLocationDownloader.GetInstance().Load(CountryCode.DE);
        host.Hear(static () => GeoLocationDownloader.GetInstance().geoLocationData != null);
        CashManager.DoTransaction(Currency.COINS, 1, false);
        server.Is = FickleServer.Mood.Silent;
        Enter(host);
        host.Hear(() => server.Waiting > 0);
        host.Hand.Click("Bonus");
        host.Hand.Wait(0.5);
        host.Hand.Click("LeverButton");
        host.Hand.Wait(0.5);
        var machine = TheUI!.Find<UISlotMachine>()!;
        Assert.True(machine.SlotsRunning && server.Waiting > 0);
        server.Is = FickleServer.Mood.Honest;
        host.Hear(() => server.Waiting == 0 && !machine.SlotsRunning);
        Assert.True(machine.IsActive);
        Assert.InRange(UISlotView.Goods.Sum(CashManager.GetValue), 1, 6);

        // What is collected meanwhile shows at once.
        CashManager.DoTransaction(Currency.WOOD, 20, false);
        Assert.Equal(CashManager.GetValue(Currency.WOOD), machine.Object.Find("WOOD")!.Get<UICounterBar>()!.Value);
        host.Hand.Press(Key.Escape);
        host.Arrive(1);
        host.End();
        Directory.Delete(folder, true);
    }

    /// <summary>For promotions there are pages that take a code.</summary>
    [Fact]
    public async Task ACodeBringsAPresent()
    {
        await using var server = await GameServer.Start();
        string folder = Directory.CreateTempSubdirectory("codes").FullName;
        var host = Playing.Begin(32, server: server.Address, folder: folder);
        TheGame.UseGlimmark = TheGame.UseGlimmarkMarket = true;
        TheLanguage.AreaCountryCode = Language.DE;
        ThePlayer.SetStoreID("DE0101");
        GeoLocationDownloader.GetInstance().Load(CountryCode.DE);
        host.Hear(static () => GeoLocationDownloader.GetInstance().geoLocationData != null);
        Enter(host);
        var pager = TheUI!.Find<UIProductPager>()!;
        host.Hear(() => pager.Pages.Count == GameManager.GLIMMARK_ICON_COUNT + UIScanController.PRODUCT_COUNT);
        host.Hand.Wait(1);
        host.Hand.Click(pager.Item(0)!.Button);
        host.Hand.Wait(0.5);
        host.Hand.Type("123456");
        host.Hand.Click("Key7");
        host.Keep("scanner-code");
        host.Hand.Click("Done");
        host.Hand.Wait(1);
        Assert.NotEmpty(host.Unwrap());
        Assert.True(pager.IsActive);

        // The market takes codes as well, but each of them once.
        host.Hand.Press(Key.Escape);
        host.Arrive(1);
        host.Keep("scanner-code-menu");
        host.Hand.Click("Code");
        host.Hand.Wait(0.5);
        host.Hand.Type("1234567");
        host.Hand.Click("Done");
        host.Hand.Wait(0.5);
        Assert.True(host.Hand.Sees(LanguageManager.GetString("ui_glimmark_already_used")));
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Escape);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(TheGame.PassiveMode);
        host.End();
        Directory.Delete(folder, true);
    }

    static void Enter(Host host)
    {
        // Whoever comes from the scanner finds its menu open.
        if (Scenes.Previous != Scene.BARCODEGAME)
            host.Hand.Click("Button4");
        host.Hand.Wait(0.5);
        host.Hand.Click("Scan");
        host.Hand.Wait(0.5);
        while (TheDialogs.GetDialog<UIDialogSlideShow>(0) is { IsActive: true } slides)
        {
            host.Hand.Click(slides.AllBelow<Button>().First(static b => b.Name is "Next" or "PositiveButton"));
            host.Hand.Wait(0.6);
        }
        host.Hear(static () => Scenes.Current == Scene.BARCODEGAME && !SceneLoader.GetInstance().IsActive);
    }
}
