using System.Data.Common;
using System.Globalization;
using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Backend;

/// <summary>
/// All that the server keeps, in one file that is opened when somebody first needs it. Tables.sql tells what is in it. Whoever wants to
/// read or write waits for a turn.
/// </summary>
/// <param name="isCopied">Only the server keeps a copy beside the file: one that an administrator has made would be out of its reach.</param>
public sealed partial class Database(string? file, TimeProvider clock, ILogger log, bool isCopied = true) : IDisposable
{
    /// <summary>Ten thousand players with large markets.</summary>
    const long MOST_BYTES = 4L << 30;

    static readonly TimeSpan LastTurn = TimeSpan.FromSeconds(2);

    readonly SemaphoreSlim turn = new(1);
    SqliteConnection? connection;

    internal ILogger Log => log;

    /// <summary>The time where the server stands.</summary>
    public DateTime Now => clock.GetLocalNow().DateTime;

    /// <summary>
    /// Does something while nobody else does. Either all of it is kept, and then a power cut can't undo it any more, or nothing is.
    /// </summary>
    internal async Task<T> InTurn<T>(Func<ValueTask<T>> work, CancellationToken noLongerWanted = default)
    {
        await turn.WaitAsync(noLongerWanted);
        try
        {
            if (connection == null)
                Open();
            KeepCopy();
            using var transaction = connection!.BeginTransaction();
            var result = await work();
            transaction.Commit();
            return result;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>On a server that others reach, whoever has asked for much from one place waits for that first.</summary>
    internal async Task<T> InTurnOf<T>(HttpContext caller, Func<ValueTask<T>> work)
    {
        using var turn = caller.Site().IsOpen ? await caller.Limits().Turns.Wait(caller) : null;
        return await InTurn(work, caller.RequestAborted);
    }

    /// <summary>
    /// A request has its turn when it has arrived as a whole, and is answered when what it changed is kept: neither slow callers nor slow
    /// readers hold up others, and nobody is told of a success that isn't one.
    /// </summary>
    internal ValueTask<object?> Serve(EndpointFilterInvocationContext context, EndpointFilterDelegate next) =>
        Guard(context, asked => new(InTurnOf(asked.HttpContext, () => next(asked))));

    /// <summary>A full disk or a damaged file is told in one line, and to the caller as a failure.</summary>
    internal async ValueTask<object?> Guard(EndpointFilterInvocationContext context, EndpointFilterDelegate next)
    {
        try
        {
            return await next(context);
        }
        catch (Exception e) when (IsOfFile(e))
        {
            Report(context.HttpContext, e);
            return Results.StatusCode(StatusCodes.Status500InternalServerError);
        }
    }

    internal static bool IsOfFile(Exception e) =>
        e is SqliteException or UnauthorizedAccessException || e is IOException and not BadHttpRequestException;

    internal void Report(HttpContext caller, Exception e) => log.LogError("{Request} failed: {Reason}", caller.Request.Path, e.Message);

    /// <summary>Within a turn. What stands in braces becomes a parameter, and never a part of the SQL.</summary>
    internal int Write(FormattableString sql)
    {
        using var command = Command(sql);
        return command.ExecuteNonQuery();
    }

    /// <inheritdoc cref="Write"/>
    internal List<T> Read<T>(FormattableString sql, Func<DbDataReader, T> understand)
    {
        using var command = Command(sql);
        using var rows = command.ExecuteReader();
        var all = new List<T>();
        while (rows.Read())
            all.Add(understand(rows));
        return all;
    }

    /// <summary>The first column of the only row.</summary>
    internal long Number(FormattableString sql) => Read(sql, static row => row.GetInt64(0))[0];

    /// <summary>Each player may leave only so much here, so a server that takes no more of them can't fill the disk.</summary>
    internal bool HasRoom =>
        Number($"select (page_count - freelist_count) * page_size from pragma_page_count(), pragma_freelist_count(), pragma_page_size()")
        < MOST_BYTES;

    /// <summary>Deletes every row that names a player.</summary>
    internal void Forget(string player)
    {
        var columns = Read(
            $"""
            select kept.name, field.name from sqlite_master kept, pragma_table_info(kept.name) field
            where kept.type = 'table' and lower(field.type) = 'player text'
            """,
            static row => (Table: row.GetString(0), Column: row.GetString(1))
        );
        foreach (var (table, column) in columns)
            Write(FormattableStringFactory.Create($"delete from {table} where {column} = {{0}}", player));
        Write($"delete from keys where owner = {"player " + player}");
    }

    SqliteCommand Command(FormattableString sql)
    {
        if (turn.CurrentCount > 0)
            throw new InvalidOperationException("It's nobody's turn.");
        var command = connection!.CreateCommand();
        object?[] names = new object?[sql.ArgumentCount];
        for (int i = 0; i < names.Length; i++)
            command.Parameters.AddWithValue((string)(names[i] = "@p" + i), sql.GetArgument(i));
        command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
        return command;
    }

    /// <summary>Whoever is at it may finish, and nobody comes after.</summary>
    public void Dispose()
    {
        bool isLast = turn.Wait(LastTurn);
        // Whoever closes the file last tidies it up, and lets nobody in meanwhile.
        copying.Wait();
        if (isLast)
            connection?.Dispose();
    }
}

static class Rows
{
    public static string Text(this DbDataReader row, string column) => row.GetString(row.GetOrdinal(column));

    public static int Int(this DbDataReader row, string column) => row.GetInt32(row.GetOrdinal(column));

    public static long Long(this DbDataReader row, string column) => row.GetInt64(row.GetOrdinal(column));
}
