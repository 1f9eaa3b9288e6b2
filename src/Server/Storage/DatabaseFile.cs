using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The file of the database and its dated copies. A world is never replaced by nothing, and nothing damaged is thrown away.</summary>
internal sealed class DatabaseFile(string folder, ServerOptions options)
{
    public const string Name = "roles.db";

    private const int MostCopies = 5;
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    private readonly string _path = Path.Combine(folder, Name);

    private DateTimeOffset Now => options.Time.GetLocalNow();

    private string CopyOfToday => Path.Combine(folder, Now.ToString("'roles.'yyyy-MM-dd'.copy'", CultureInfo.InvariantCulture));

    /// <summary>The newest first; one without a date is the oldest.</summary>
    private IEnumerable<string> Copies =>
        Directory.GetFiles(folder, "roles*.copy").OrderBy(copy => copy == _path + ".copy").ThenByDescending(copy => copy, StringComparer.Ordinal);

    /// <summary>No permission, read-only, a failing or full disk, a file that can't be opened.</summary>
    public static bool IsFolderTrouble(SqliteException fault) => fault.SqliteErrorCode is 3 or 8 or 10 or 13 or 14;

    public static SqliteConnection Connect(string path, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate)
    {
        var database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Mode = mode, Pooling = false }.ToString());
        database.Open();
        return database;
    }

    /// <summary>Opens the file, or the latest good copy in its place.</summary>
    public SqliteConnection Open()
    {
        var roles = CountRoles(_path, SqliteOpenMode.ReadWrite);
        if (roles > 0)
        {
            var database = Connect(_path);
            // A server that is always killed would never leave one.
            if (!File.Exists(CopyOfToday))
            {
                KeepCopy(database);
            }
            return database;
        }
        var copy = Copies.FirstOrDefault(copy => CountRoles(copy, SqliteOpenMode.ReadOnly) > 0);
        if (roles == 0 && !Copies.Any())
        {
            return Connect(_path);
        }
        PutAside(_path);
        if (copy == null)
        {
            Copies.ToList().ForEach(PutAside);
            Tell($"Your saved heroes are damaged, and there is no good copy. A new world begins. The old files are kept in {folder}.");
        }
        else
        {
            File.Copy(copy, _path + ".new", overwrite: true);
            File.Move(_path + ".new", _path);
            Tell($"Your saved heroes were {(roles == null ? "damaged" : "missing")}. They are back as they were on {File.GetLastWriteTime(copy):yyyy-MM-dd 'at' HH:mm}.");
        }
        return Connect(_path);
    }

    /// <summary>Copies the database, for the day on which the file itself is lost.</summary>
    public void KeepCopy(SqliteConnection database)
    {
        var fresh = Path.Combine(folder, "copy.new");
        try
        {
            File.Delete(fresh);
            using var command = new SqliteCommand("VACUUM INTO @path", database) { Parameters = { new("@path", fresh) } };
            command.ExecuteNonQuery();
            if (CountRoles(fresh, SqliteOpenMode.ReadOnly) > 0)
            {
                File.Move(fresh, CopyOfToday, overwrite: true);
                Copies.Where(copy => copy != CopyOfToday).Skip(MostCopies - 1).ToList().ForEach(File.Delete);
            }
            File.Delete(fresh);
        }
        catch (Exception fault) when (fault is SqliteException or IOException or UnauthorizedAccessException)
        {
            options.Log($"no copy of the roles was kept: {fault.Message}");
        }
    }

    /// <summary>Null when the file is damaged.</summary>
    private static long? CountRoles(string path, SqliteOpenMode mode)
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 })
        {
            return 0;
        }
        try
        {
            using var database = Connect(path, mode);
            return Ask("PRAGMA quick_check(1)") is not "ok" ? null
                : Ask("SELECT COUNT(*) FROM sqlite_schema WHERE name IN ('accounts', 'roles', 'states')") switch
                {
                    0L => 0,
                    3L => (long?)Ask("SELECT COUNT(*) FROM roles"),
                    _ => null,
                };

            object? Ask(string text)
            {
                using var command = new SqliteCommand(text, database);
                return command.ExecuteScalar();
            }
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return null;
        }
    }

    private void PutAside(string path)
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged-{number}")
            .First(name => !File.Exists(name) && !File.Exists(name + "-wal"));
        foreach (var part in ((string[])["", "-wal"]).Where(part => File.Exists(path + part)))
        {
            File.Move(path + part, aside + part);
        }
        File.Delete(path + "-shm");
    }

    private void Tell(string text)
    {
        options.Log(text);
        options.Notice(text);
    }
}
