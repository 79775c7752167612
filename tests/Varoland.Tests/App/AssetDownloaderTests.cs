using System.Collections.Concurrent;
using System.Globalization;
using System.Net;

namespace Varoland.Tests;

public sealed class AssetDownloaderTests : EmptyScreen
{
    static UIDialog? Asked => TheDialogs[DialogManager.DIALOG_TYPE_NORMAL];

    AssetDownloader Load()
    {
        var loader = new AssetDownloader
        {
            Splash = Make("Splash"),
            Title = Make("Title"),
            Prepare = static () => { },
        };
        loader.Splash.SetParent(TheUI!.CanvasScreen.Object);
        Make("Loader", loader);
        host.Run(0.5);
        return loader;
    }

    [Theory]
    [InlineData("at", null, Language.AT)]
    [InlineData("at", Language.DE, Language.AT)]
    // Greece isn't called like its language, so the player is asked.
    [InlineData("gr", Language.DE, null)]
    [InlineData(null, Language.DE, null)]
    [InlineData("hr", Language.DE, Language.DE)]
    [InlineData("hr", null, null)]
    public void TheCountryIsTakenFromThePlaceOrAskedFor(string? found, Language? known, Language? area)
    {
        var loader = Load();
        TheLanguage.AreaCountryCode = known;
        TheDialogs.Cancel();
        loader.OnCountry(found);
        if (area == null)
            Assert.IsType<UIDialogLanguageSelect>(Asked);
        else
            Assert.Equal((typeof(UIDialogDual), area), (Asked!.GetType(), TheLanguage.AreaCountryCode));
    }

    [Theory]
    [InlineData(Language.EN)]
    [InlineData(Language.FR)]
    public void WhoChoseALanguageIsNotAskedAgain(Language chosen)
    {
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("pl-PL");
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheLanguage.SetLanguage(chosen);
        TheLanguage.AreaCountryCode = Language.DE;
        bool isAsked = !Load().Title.Active;
        CultureInfo.CurrentUICulture = before;
        Assert.False(isAsked);
    }

    /// <summary>A yes in a foreign language may not have been meant.</summary>
    [Theory]
    [InlineData("YesButton", Language.AT, false)]
    [InlineData("YesButton", Language.FI, true)]
    [InlineData("NoButton", Language.FI, false)]
    public void WhoMovesIsAskedForConsentOnlyIfTheyMayNotHaveUnderstood(string answer, Language next, bool isAsked)
    {
        Choose(Language.DE);
        Load();
        host.Hand.Click(answer);
        TheLanguage.AskAgain();
        Choose(next);
        Assert.Equal(isAsked, !Load().Title.Active);

        static void Choose(Language language)
        {
            TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
            TheLanguage.SetLanguage(language);
            TheLanguage.AreaCountryCode = language;
        }
    }

    /// <summary>Nor does a yes to counts that stay on the computer say anything about a service that is named later.</summary>
    [Fact]
    public void PlayersAreToldWhoGetsTheCounts()
    {
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheLanguage.SetLanguage(Language.EN);
        TheLanguage.AreaCountryCode = Language.EN;
        Load();
        Assert.True(host.Hand.Sees("The counts stay on this computer."));
        host.Hand.Click("YesButton");
        Assert.True(Load().Title.Active);

        TrackingManager.GetInstance().Attribution = new() { AppToken = "0123456789ab", Endpoint = new("", "127.0.0.1:1", "", false) };
        Load();
        // Whoever has chosen their country by Return may press it once too often.
        host.Run(0.5);
        host.Hand.Press(Key.Return);
        Assert.True(host.Hand.Sees("Varoland can tell us"));
        host.Hand.Click("NoButton");
        Assert.True(Load().Title.Active);
    }

    [Theory]
    [InlineData(0.6f, "splash_4_3")]
    [InlineData(1.333f, "splash_4_3")]
    [InlineData(1.5f, "splash_16_9")]
    [InlineData(1.6f, "splash_16_10")]
    [InlineData(2, "splash_16_9")]
    public void TheSplashFitsTheWindow(float aspect, string picture) => Assert.Equal(picture, LoaderScene.PictureFor(aspect));

    [Fact]
    public void RomaniansReadTwoTextsOnce()
    {
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheLanguage.SetLanguage(Language.RO);
        TheLanguage.AreaCountryCode = Language.RO;
        var loader = Load();
        foreach (string text in new[] { AssetDownloader.KEY_IMPRESSUM, "ui_main_menu_more_home_data_text" })
        {
            Assert.False(loader.Title.Active);
            Assert.Equal(text, Assert.IsType<UIDialogScrollText>(Asked).Below<LocalizedText>()!.Key);
            host.Hand.Click("AcceptButton");
            host.Run(0.2);
        }
        Assert.True(loader.Title.Active);
        Assert.True(Load().Title.Active);
    }

    static HttpListener Listen(out string address)
    {
        address = $"http://127.0.0.1:{ServerCalls.FreePort()}/";
        var server = new HttpListener();
        server.Prefixes.Add(address);
        server.Start();
        return server;
    }

    /// <summary>To a service that was named, once a run, for players who agreed.</summary>
    [Fact]
    public void StartsAreTold()
    {
        using var server = Listen(out string address);
        var heard = new ConcurrentQueue<string>();
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
            {
                var call = await server.GetContextAsync();
                heard.Enqueue(await new StreamReader(call.Request.InputStream).ReadToEndAsync());
                call.Response.Close();
            }
        });
        string folder = Directory.CreateTempSubdirectory("starts-").FullName;
        foreach (var (agrees, token) in new[] { (false, "0123456789ab"), (true, ""), (true, "0123456789ab"), (true, "0123456789ab") })
        {
            using var run = new Host(new() { Server = new(address), DataFolder = folder });
            run.Enter();
            var tracking = TrackingManager.GetInstance();
            (tracking.CanSend, tracking.Attribution) = (agrees, new() { AppToken = token });
            for (int i = 0; i < 2; i++)
                tracking.LogStart();
            int told = heard.Count + (agrees && token != "" ? 1 : 0);
            // The game hears the answer later than the server hears the game.
            for (int i = 0, rest = 50; i < 2000 && rest > 0; i++, Thread.Sleep(5))
            {
                run.Frame();
                if (heard.Count >= told)
                    rest--;
            }
        }
        Assert.Equal([true, false], heard.Select(static body => body.Contains("\"IsFirst\":true")));
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task TheServiceForPlacesNamesTheCountry()
    {
        using var server = Listen(out string address);
        var asked = server.GetContextAsync();
        using var other = new Host(new() { Server = new(address) });
        string? country = null;
        Geocoding.FindCountry(52.5f, -13.4f, found => country = found);
        var call = await asked;
        Assert.Equal("/reverse?format=jsonv2&lat=52.5&lon=-13.4", call.Request.RawUrl);
        call.Response.Close("""{"address":{"country":"Deutschland","country_code":"de"}}"""u8.ToArray(), willBlock: true);
        other.Enter();
        for (int i = 0; i < 500 && country == null; i++)
        {
            Thread.Sleep(5);
            other.Frame();
        }
        Assert.Equal("de", country);
    }
}
