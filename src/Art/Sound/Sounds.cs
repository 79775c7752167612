namespace Art.Sound;

/// <summary>Sounds that belong together: how loud their loudest tenth of a second is (dB), and how high peaks may go.</summary>
public sealed record Family(string Name, double Loudness, double Ceiling = -3)
{
    public static readonly Family
        Interface = new("Interface", -20),
        Money = new("Money", -18),
        Filling = new("Filling", -19),
        Building = new("Building", -18),
        Decor = new("Decor", -18),
        Environment = new("Environment", -20),
        Events = new("Events", -17),
        Games = new("Games", -18),
        Voices = new("Voices", -18),
        Ambience = new("Ambience", -32);
}

/// <summary>
/// One entry of the table. 'Level' lifts or lowers it within its family; 'Takes' is how many versions
/// the game should keep, so that a sound heard every few seconds never seems copied.
/// </summary>
public sealed record Effect(Family Family, Action<Take> Make, double Level = 0, int Takes = 1)
{
    public float[] Render(int version = 0)
    {
        var take = new Take(version + 1);
        Make(take);
        return take.Finish(Family.Loudness + Level, Family.Ceiling);
    }
}

/// <summary>Every effect by its name.</summary>
public static partial class Sounds
{
    public static readonly Dictionary<string, Effect> All = new(StringComparer.OrdinalIgnoreCase);

    static Sounds()
    {
        Add(Family.Interface, InterfaceSounds);
        Add(Family.Money, MoneySounds);
        Add(Family.Filling, FillingSounds);
        Add(Family.Building, BuildingSounds);
        Add(Family.Decor, DecorSounds);
        Add(Family.Environment, EnvironmentSounds);
        Add(Family.Events, EventSounds);
        Add(Family.Games, GameSounds);
        Add(Family.Voices, VoiceSounds);
    }

    static void Add(Family family, (string Name, double Level, int Takes, Action<Take> Make)[] table)
    {
        foreach (var (name, level, takes, make) in table)
            All.Add(name, new Effect(family, make, level, takes));
    }
}
