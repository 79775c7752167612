using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Backend;

public sealed partial class Database
{
    /// <summary>Deletes every row that names a player.</summary>
    internal void Forget(string player)
    {
        foreach (var (table, column) in FindPlayerColumns())
            Write(FormattableStringFactory.Create($"delete from {table} where {column} = {{0}}", player));
        Write($"delete from keys where owner = {"player " + player}");
    }

    /// <summary>Files of earlier versions don't know the types of today, so a new one is asked.</summary>
    static List<(string Table, string Column)> FindPlayerColumns()
    {
        using var plan = ConnectTo(":memory:");
        plan.Open();
        using var command = plan.CreateCommand();
        command.CommandText = ReadTables();
        command.ExecuteNonQuery();
        command.CommandText = """
            select kept.name, field.name from sqlite_master kept, pragma_table_info(kept.name) field
            where kept.type = 'table' and lower(field.type) = 'player text'
            """;
        using var rows = command.ExecuteReader();
        var columns = new List<(string, string)>();
        while (rows.Read())
            columns.Add((rows.GetString(0), rows.GetString(1)));
        return columns;
    }
}
