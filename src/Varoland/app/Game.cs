namespace Varoland;

/// <summary>Opens the game in a host: its pictures, sounds, letters, templates, and the first scene.</summary>
public static class Game
{
    public const string NAME = "Varoland";

    public static string Version => typeof(Game).Assembly.GetName().Version!.ToString(3);

    internal static string GetLetters(string weight) =>
        Path.Combine(AppContext.BaseDirectory, "content", "fonts", $"MPlusRounded1c-{weight}.ttf");

    /// <param name="home">Answers if there is no other server; without it nobody does.</param>
    /// <param name="goesOn">Whoever is still signed in at a server goes on there, if no other is named.</param>
    public static Host Open(HostOptions options, string firstScene = "AssetDownloader", HomeServer? home = null, bool goesOn = false)
    {
        var sounds = new DrawnSounds();
        var host = new Host(options) { Pictures = new DrawnPictures(), Clips = sounds };
        var ambience = host.Mixer[nameof(SoundGroup.AMBIENT)];
        sounds.HasMurmur = () => ambience.Gain > 0;
        SeasonManager.SowLawns();
        if (!options.Silent)
        {
            sounds.Prepare();
            DrawnPictures.Prepare();
        }
        foreach (string weight in new[] { "Bold", "ExtraBold", "Black" })
            host.Fonts.Add(weight, GetLetters(weight), bold: "Black");
        host.Templates.AddFrom(typeof(Game).Assembly);
        host.Templates.Families.AddRange([
            Effects.Family,
            Surroundings.Family,
            FigureTemplates.Family,
            CartTemplates.Family,
            PictureGallery.Family,
            DemoMarkets.Family,
        ]);
        host.State<Endpoints.Reach>().Home = home;
        host.State<ServerSearch.Course>().GoesOn = goesOn && !options.StaysHome;
        host.State<Checks>().All.Add(ContentCheck.Run);
        GameManager.DEBUG_CONSOLE = options.Developer;
        host.LoadScene(firstScene);
        return host;
    }

    /// <summary>What its program does besides.</summary>
    public static readonly Command[] Commands =
    [
        new(
            "--serve",
            "  --serve               be the game server for several games, without playing; --serve --help tells more",
            // Loaded only then.
            static args =>
                Backend.Standalone.Run(args)
        ),
        new(
            "--export",
            "  --export LIST.csv     write the numbers of Products, Shelves or Checkouts, or what Customers like, for a spreadsheet",
            ListTable.Export
        ),
        new("--import", "  --import LIST.csv     take them back into the list under content", ListTable.Import),
    ];

    /// <summary>Why the game can't be played, in the player's language.</summary>
    public static string Explain(FailureException failure) =>
        failure switch
        {
            PlayedElsewhereException => LanguageManager.GetString("failure_played_elsewhere_message"),
            MissingLibraryException e => LanguageManager.GetString("failure_missing_library_message", e.Packages),
            NoFolderException e => LanguageManager.GetString("failure_no_folder_message", e.Folder),
            // Another user has played here, such as the administrator.
            UnreadableFileException { InnerException: UnauthorizedAccessException } e => LanguageManager.GetString(
                "failure_no_folder_message",
                e.File
            ),
            UnreadableFileException e => LanguageManager.GetString("failure_unreadable_file_message", e.File),
            LostKeyException e => LanguageManager.GetString("failure_lost_key_message", e.File),
            UnusableFileException e => LanguageManager.GetString("failure_unusable_file_message", e.File),
            ContentException or DamagedProgramException =>
                $"{LanguageManager.GetString("failure_damaged_program_message")}\n\n{failure.Message}",
            _ => failure.Message,
        };

    /// <summary>Where no save opens, though all are there, the player may begin anew without them.</summary>
    public static WayOut? Offer(FailureException failure)
    {
        if (failure is not UnusableFileException { Folder: var folder })
            return null;
        string beside = SaveUtils.FindPlaceBeside(folder);
        return new(
            LanguageManager.GetString("failure_start_over_message", beside),
            LanguageManager.GetString("general_button_close"),
            LanguageManager.GetString("ui_main_menu_more_button_reset"),
            () => SaveUtils.Move(folder, beside)
        );
    }
}
