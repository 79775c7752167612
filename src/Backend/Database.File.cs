using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace Backend;

public sealed partial class Database
{
    const int CORRUPT = 11,
        NO_DATABASE = 26;

    static readonly TimeSpan CopyEvery = TimeSpan.FromHours(1);

    const int MOST_TRIES = 3;

    /// <summary>By a clock that nobody puts right.</summary>
    long? copied;
    Task copying = Task.CompletedTask;

    string Copy => file + ".copy";

    /// <summary>What can't be used goes aside, first the file and then its copy, until there is something to go on with.</summary>
    void Open()
    {
        for (int tries = 1; connection == null; tries++)
            try
            {
                Connect();
            }
            catch (SqliteException e) when (file != null && tries < MOST_TRIES && e.SqliteErrorCode is CORRUPT or NO_DATABASE)
            {
                GoOnWithCopy(e.Message);
            }
    }

    void Connect()
    {
        if (file != null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            CreateForUs(file);
        }
        connection = ConnectTo(file ?? ":memory:");
        try
        {
            connection.Open();
            // Where there is a copy, there has been more than nothing.
            if (file != null && File.Exists(Copy) && Number($"select count(*) from sqlite_master") == 0)
                throw new SqliteException("It is empty", NO_DATABASE);
            // Its market opens all the same, and gets new neighbours.
            if (Number($"select count(*) from sqlite_master where name = 'players' and sql not like '%plain%'") > 0)
                throw new SqliteException("It was made before version 1.2", NO_DATABASE);
            // Changes go to a file beside it, which is flushed before anybody hears that they are kept.
            Write($"pragma journal_mode = wal");
            Write($"pragma synchronous = full");
            // That file grows while a copy is written, and shall give the room back.
            Write($"pragma journal_size_limit = 50000000");
            if (Read($"pragma quick_check(1)", static row => row.GetString(0))[0] is not "ok" and var fault)
                throw new SqliteException(fault, CORRUPT);
            Begin();
        }
        catch
        {
            connection.Dispose();
            connection = null;
            throw;
        }
    }

    static SqliteConnection ConnectTo(string file) =>
        new(
            new SqliteConnectionStringBuilder
            {
                DataSource = file,
                Pooling = false,
                // In seconds: another game may use the same file.
                DefaultTimeout = 5,
            }.ToString()
        );

    /// <summary>Makes the tables that are missing, and moves the neighbours in.</summary>
    void Begin()
    {
        using var transaction = connection!.BeginTransaction();
        using var tables = new StreamReader(typeof(Database).Assembly.GetManifestResourceStream("Tables.sql")!);
        using var command = connection.CreateCommand();
        command.CommandText = tables.ReadToEnd();
        command.ExecuteNonQuery();
        MadeUpPlayers.Move(this);
        transaction.Commit();
    }

    /// <summary>A program that can read it can play as any of its players.</summary>
    static void CreateForUs(string file)
    {
        var how = new FileStreamOptions
        {
            Mode = FileMode.OpenOrCreate,
            Access = FileAccess.Write,
            Share = FileShare.ReadWrite,
        };
        if (!OperatingSystem.IsWindows())
            how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        new FileStream(file, how).Dispose();
    }

    /// <summary>Disks forget: what was right lately stays beside it. Nobody waits for that.</summary>
    void KeepCopy()
    {
        if (file == null || !isCopied || copied is { } last && Stopwatch.GetElapsedTime(last) < CopyEvery || !copying.IsCompleted)
            return;
        copied = Stopwatch.GetTimestamp();
        copying = Task.Run(WriteCopy);
    }

    void WriteCopy()
    {
        string beside = Copy + ".new";
        try
        {
            File.Delete(beside);
            if (!HasRoomForCopy)
                throw new IOException("There is no room for it");
            CreateForUs(beside);
            // A reader of its own sees everything as it is now, while others go on writing.
            using (var source = ConnectTo(file!))
            using (var target = ConnectTo(beside))
            {
                source.Open();
                target.Open();
                source.BackupDatabase(target);
            }
            using (var written = new FileStream(beside, FileMode.Open, FileAccess.Write))
                written.Flush(flushToDisk: true);
            File.Move(beside, Copy, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            log.LogWarning("There is no new copy of {File}: {Reason}", file, e.Message);
            Discard(beside);
            Discard(beside + "-journal");
        }
    }

    /// <summary>Half a copy would keep players from saving.</summary>
    static void Discard(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Some stays free: what players save needs it more.</summary>
    bool HasRoomForCopy
    {
        get
        {
            string folder = Path.GetDirectoryName(Path.GetFullPath(Copy))!;
            // Network shares of Windows belong to no drive, and don't say how much is free.
            return folder.StartsWith(@"\\", StringComparison.Ordinal)
                || new DriveInfo(folder).AvailableFreeSpace > new FileInfo(file!).Length * 5 / 4;
        }
    }

    void GoOnWithCopy(string reason)
    {
        // Perhaps somebody can save more of it.
        string aside = $"{file}.damaged-{DateTime.Now:yyyyMMdd-HHmmss-fff}";
        foreach (string end in new[] { "", "-wal", "-shm" })
            if (new FileInfo(file + end) is { Exists: true } left)
                if (left.Length > 0)
                    left.MoveTo(aside + end, overwrite: true);
                else
                    left.Delete();
        string goesOn = "begins anew";
        if (File.Exists(Copy))
        {
            goesOn = $"goes on with its copy of {File.GetLastWriteTime(Copy):g}";
            File.Move(Copy, file!);
        }
        log.LogError(
            "The server {GoesOn}, since {File} can't be used ({Reason}). What is left of it: {Aside}",
            goesOn,
            file,
            reason,
            aside
        );
    }
}
