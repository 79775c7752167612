using System.Collections.Immutable;
using System.IO.Compression;
using Microsoft.Data.Sqlite;
using Varoland;

namespace Journeys;

/// <summary>A game as it was saved once, wherever that was, and what had been done in it until then.</summary>
/// <param name="Deeds">What Anna did, which nobody may take from her unasked.</param>
/// <param name="Marks">What can be seen of that in the market.</param>
/// <param name="Money">What lay in the purse.</param>
/// <param name="Extras">What came by itself, such as the money for the time away: it may make a question of two games, but needn't.</param>
sealed record Moment(ImmutableHashSet<string> Deeds, ImmutableHashSet<string> Extras, string Marks, int Money)
{
    public static Moment Beginning { get; } = new([], [], "", 0);

    /// <summary>Goes on from the other one, or is the same.</summary>
    public bool HasAll(Moment other) => other.Deeds.IsSubsetOf(Deeds);

    public bool MayMiss(Moment other) => !other.Deeds.IsSubsetOf(Deeds) || !other.Extras.IsSubsetOf(Extras);
}

/// <summary>
/// Looks on wherever Anna plays, and remembers every game that was ever saved. It is known again by its number and by what she had, so that it
/// can be told which one goes on, and whether it has come as it was sent. Neither is enough: what comes by itself keeps the number, and two
/// saves within a second can hold the same purse and time.
/// </summary>
sealed class Memory
{
    readonly Dictionary<string, Moment> known = [];
    readonly Dictionary<long, Moment> latest = [];

    static string NameOf(long number, Belongings belongings) =>
        string.Join(
            ' ',
            belongings
                .m_Purse.Select(static q => $"{q.Currency}:{q.Amount}")
                .Concat(belongings.m_Values.Select(static v => $"{v.Key}={v.Value}"))
                .Order()
                .Prepend($"{number}")
        );

    public Moment? Find(long number, Belongings belongings) => known.GetValueOrDefault(NameOf(number, belongings));

    /// <summary>A game that has rested, and was saved once more in the moment when its player left.</summary>
    public Moment? Find(long number) => latest.GetValueOrDefault(number);

    public void Keep(long number, Belongings belongings, Moment moment) => known[NameOf(number, belongings)] = latest[number] = moment;

    /// <summary>The copy that a server keeps in its file for a player; nothing if there is none, or if nobody has ever saved such a game.</summary>
    public Moment? AtServer(string file, string player)
    {
        using var data = Open(file);
        using var question = data.CreateCommand();
        question.CommandText = "select game from saved_games where player = @player";
        question.Parameters.AddWithValue("@player", player);
        if (question.ExecuteScalar() is not byte[] copy)
            return Moment.Beginning;
        using var zip = new ZipArchive(new MemoryStream(copy));
        return Find(Read<MarketEntity>("market1").m_SaveNumber, Read<Belongings>("belongings"));

        T Read<T>(string name)
            where T : class
        {
            var file = new MemoryStream();
            using (var packed = zip.GetEntry(name + ".dat")!.Open())
                packed.CopyTo(file);
            return SaveFormat.Read<T>(file.ToArray());
        }
    }

    public static SqliteConnection Open(string file)
    {
        var data = new SqliteConnection($"Data Source={file};Pooling=False");
        data.Open();
        return data;
    }
}
