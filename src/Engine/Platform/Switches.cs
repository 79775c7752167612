using System.Globalization;

namespace Engine;

/// <summary>What was asked for on the command line.</summary>
public sealed record Switches
{
    public HostOptions Options { get; init; } = new();
    public bool Headless { get; init; }

    /// <summary>The window's size was asked for, in pixels.</summary>
    public bool HasSize { get; init; }

    /// <summary>Seconds of game time after which the program ends.</summary>
    public double? After { get; init; }

    public DrawnBy DrawnBy { get; init; }

    public string? Picture { get; init; }
    public string? Show { get; init; }

    /// <summary>File to save a sound to; its name is the sound's.</summary>
    public string? Sound { get; init; }

    public bool Check { get; init; }
    public double? Measure { get; init; }
    public bool Help { get; init; }

    public const string TEXT = """
          --data DIR            keep everything in this folder
          --size 1280x720       size of the window; else it suits the display
          --seed N              make chance repeatable
          --speed N             let time run N times as fast
          --developer           offer the console (Return) and the panel for developers, and tell what happens
          --draw card|cores     let the graphics card draw, also an imitated one, or all cores
          --server URL          play with this game server; "home" leads back to the game's own
          --run-unfocused       go on while the window has no focus or is minimised
          --headless            no window: draw to memory, run as fast as the machine allows
          --after SECONDS       end after so much game time, saving like a normal quit
          --picture FILE.png    save a picture of the window then
          --show TEMPLATE       open one template alone
          --sound NAME.wav      save the sound of that name, such as FX_BUILD.wav
          --check               check content and templates without playing
          --measure SECONDS     play so long and print what frames cost
          --help                this list
        """;

    /// <exception cref="SwitchException">One of them is unknown or has a bad value; the message says which.</exception>
    public static Switches Read(ReadOnlySpan<string> args, string dataFolder)
    {
        var read = new Switches { Options = new() { DataFolder = dataFolder } };
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            string? value = i + 1 < args.Length && args[i + 1] != "" && !args[i + 1].StartsWith("--") ? args[i + 1] : null;
            var options = read.Options;
            bool takesValue = true;
            switch (name)
            {
                case "--data":
                    read = read with { Options = options with { DataFolder = Path.GetFullPath(Needed("a folder")) } };
                    break;
                case "--size":
                    var (width, height) = Size(Needed("a size like 1280x720"));
                    read = read with { HasSize = true, Options = options with { Width = width, Height = height } };
                    break;
                case "--seed":
                    read = read with
                    {
                        Options = options with { Seed = (int)Number("a whole number", int.MinValue, int.MaxValue, whole: true) },
                    };
                    break;
                case "--speed":
                    read = read with { Options = options with { Speed = (float)Number("a number from 0.1 to 100", 0.1, 100) } };
                    break;
                case "--after":
                    read = read with { After = Number("seconds", 0, 1e7) };
                    break;
                case "--measure":
                    read = read with { Measure = Number("seconds", 0.1, 1e5) };
                    break;
                case "--picture":
                    read = read with { Picture = Path.GetFullPath(Needed("a file")) };
                    break;
                case "--sound":
                    read = read with { Sound = Path.GetFullPath(Needed("a file")) };
                    break;
                case "--server":
                    bool isHome = value == "home";
                    read = read with { Options = options with { Server = isHome ? null : Server(), StaysHome = isHome } };
                    break;
                case "--draw":
                    read = read with
                    {
                        DrawnBy = Needed("card or cores") switch
                        {
                            "card" => DrawnBy.Card,
                            "cores" => DrawnBy.Cores,
                            _ => throw new SwitchException($"--draw needs card or cores, not {value}"),
                        },
                    };
                    break;
                case "--show":
                    read = read with { Show = Needed("a template") };
                    break;
                default:
                    takesValue = false;
                    read = name switch
                    {
                        "--developer" => read with { Options = options with { Developer = true } },
                        "--run-unfocused" => read with { Options = options with { RunUnfocused = true } },
                        "--headless" => read with { Headless = true },
                        "--check" => read with { Check = true },
                        "--help" or "-h" => read with { Help = true },
                        _ => throw new SwitchException($"Unknown switch {name}; --help lists them"),
                    };
                    break;
            }
            if (takesValue)
                i++;

            string Needed(string what) => value ?? throw new SwitchException($"{name} needs {what}");

            double Number(string what, double least, double most, bool whole = false)
            {
                // A negative number begins with one dash only.
                bool isNumber = double.TryParse(Needed(what), NumberStyles.Float, CultureInfo.InvariantCulture, out double number);
                return isNumber && number >= least && number <= most && (!whole || number == Math.Floor(number))
                    ? number
                    : throw new SwitchException($"{name} needs {what}, not {value}");
            }

            Uri Server() =>
                Uri.TryCreate(Needed("an address"), UriKind.Absolute, out var address)
                && address is { Scheme: "http" or "https", PathAndQuery: "/", UserInfo: "", Fragment: "" }
                    ? address
                    : throw new SwitchException($"{name} needs an address like http://localhost:5080, not {value}");

            (int, int) Size(string text)
            {
                string[] parts = text.Split('x');
                return
                    parts.Length == 2
                    && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int w)
                    && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int h)
                    && w is >= 320 and <= 8192
                    && h is >= 200 and <= 8192
                    ? (w, h)
                    : throw new SwitchException($"{name} needs a size like 1280x720, not {text}");
            }
        }
        return read;
    }
}

public sealed class SwitchException(string message) : Exception(message);
