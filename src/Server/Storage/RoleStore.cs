using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The accounts, the roles and what features keep about them, in one database file. Used by the world's thread alone.</summary>
internal sealed class RoleStore : IDisposable
{
    private const int FirstAccount = 10001;
    private const int FirstRole = 100001;

    /// <summary>So many answers are kept for each account and server.</summary>
    private const int KeptAnswers = 100;

    private const string Schema = $"""
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE);
        CREATE TABLE IF NOT EXISTS roles (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL, zone INTEGER NOT NULL, name TEXT NOT NULL COLLATE NOCASE,
            UNIQUE (account, zone), UNIQUE (zone, name));
        CREATE TABLE IF NOT EXISTS states (
            role INTEGER NOT NULL, kind TEXT NOT NULL, data BLOB NOT NULL, PRIMARY KEY (role, kind)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS answers (
            account INTEGER NOT NULL, zone INTEGER NOT NULL, area INTEGER NOT NULL, number INTEGER NOT NULL, command INTEGER NOT NULL,
            error INTEGER NOT NULL, body BLOB, PRIMARY KEY (account, zone, area, number)) WITHOUT ROWID;
        """;

    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    private readonly string? _path;
    private readonly Action<string> _log;
    private readonly SqliteConnection _database;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private bool _isChanging;

    /// <param name="folder">Null keeps everything in memory.</param>
    public RoleStore(string? folder, Action<string> log)
    {
        (_path, _log) = (folder == null ? null : Path.Combine(folder, "roles.db"), log);
        try
        {
            _database = Open(_path);
        }
        catch (SqliteException fault) when (_path != null && fault.SqliteErrorCode is Corrupt or NotADatabase)
        {
            log($"{_path} is damaged ({fault.Message}) and was put aside; the copy of the last good end takes its place");
            File.Move(_path!, _path + ".damaged", overwrite: true);
            File.Delete(_path + "-wal");
            File.Delete(_path + "-shm");
            if (File.Exists(CopyPath))
            {
                File.Copy(CopyPath, _path!);
            }
            _database = Open(_path);
        }
    }

    private string CopyPath => _path + ".copy";

    public void Dispose()
    {
        if (_path != null)
        {
            KeepCopy();
        }
        foreach (var command in _commands.Values)
        {
            command.Dispose();
        }
        _database.Dispose();
    }

    /// <summary>The id of the account with this name. A new name gets a new account.</summary>
    public ulong AccountOf(string name)
    {
        const string Text = "SELECT id FROM accounts WHERE name = @0";
        if (Command(Text, name).ExecuteScalar() is long known)
        {
            return (ulong)known;
        }
        Write($"INSERT INTO accounts (id, name) SELECT MAX(IFNULL(MAX(id) + 1, 0), {FirstAccount}), @0 FROM accounts", name);
        return (ulong)(long)Command(Text, name).ExecuteScalar()!;
    }

    public RoleInfo? FindRole(long id) => ReadRoles("id = @0", id).FirstOrDefault();

    public RoleInfo? FindRole(ulong account, int zone) => ReadRoles("account = @0 AND zone = @1", (long)account, zone).FirstOrDefault();

    public List<RoleInfo> RolesOf(ulong account) => ReadRoles("account = @0", (long)account);

    /// <summary>A new role, or null when the name is in use on this server.</summary>
    public RoleInfo? CreateRole(ulong account, int zone, string name)
    {
        var made = Write(
            $"INSERT OR IGNORE INTO roles (id, account, zone, name) SELECT MAX(IFNULL(MAX(id) + 1, 0), {FirstRole}), @0, @1, @2 FROM roles",
            (long)account, zone, name);
        return made > 0 ? FindRole(account, zone) : null;
    }

    /// <summary>False when the name is in use on the role's server.</summary>
    public bool Rename(long id, string name) => Write("UPDATE OR IGNORE roles SET name = @1 WHERE id = @0", id, name) > 0;

    public byte[]? ReadState(long role, string kind) =>
        Command("SELECT data FROM states WHERE role = @0 AND kind = @1", role, kind).ExecuteScalar() as byte[];

    public void WriteState(long role, string kind, byte[] data) =>
        Write("INSERT OR REPLACE INTO states (role, kind, data) VALUES (@0, @1, @2)", role, kind, data);

    /// <summary>Makes the changes last. The answer is kept with them; one that came with no change may be given anew.</summary>
    public void Commit(KeptAnswer? answer)
    {
        if (!_isChanging)
        {
            return;
        }
        if (answer != null)
        {
            Write(
                "INSERT OR REPLACE INTO answers (account, zone, area, number, command, error, body) VALUES (@0, @1, @2, @3, @4, @5, @6)",
                (long)answer.Account, answer.Zone, answer.IsArea, answer.Number, answer.Command, answer.Error, answer.Body);
            Write(
                "DELETE FROM answers WHERE account = @0 AND zone = @1 AND area = @2 AND number <= @3", (long)answer.Account, answer.Zone,
                answer.IsArea, answer.Number - (2 * KeptAnswers));
        }
        Command("COMMIT").ExecuteNonQuery();
        _isChanging = false;
    }

    public void Rollback()
    {
        if (_isChanging)
        {
            _isChanging = false;
            try
            {
                Command("ROLLBACK").ExecuteNonQuery();
            }
            catch (SqliteException)
            {
                // After a failed write the database has done so by itself.
            }
        }
    }

    public List<KeptAnswer> AnswersTo(ulong account, int zone, bool isArea)
    {
        const string Text = "SELECT number, command, error, body FROM answers WHERE account = @0 AND zone = @1 AND area = @2";
        var found = new List<KeptAnswer>();
        using var reader = Command(Text, (long)account, zone, isArea).ExecuteReader();
        while (reader.Read())
        {
            found.Add(new(account, zone, isArea, reader.GetInt32(0), reader.GetInt32(1), reader.GetInt32(2), reader[3] as byte[]));
        }
        return found;
    }

    public void ForgetAnswers(ulong account, int zone, bool isArea) =>
        Write("DELETE FROM answers WHERE account = @0 AND zone = @1 AND area = @2", (long)account, zone, isArea);

    private List<RoleInfo> ReadRoles(string condition, params ReadOnlySpan<object?> values)
    {
        var found = new List<RoleInfo>();
        using var reader = Command($"SELECT id, account, zone, name FROM roles WHERE {condition}", values).ExecuteReader();
        while (reader.Read())
        {
            found.Add(new(reader.GetInt64(0), (ulong)reader.GetInt64(1), reader.GetInt32(2), reader.GetString(3)));
        }
        return found;
    }

    private static SqliteConnection Open(string? path)
    {
        SqliteConnection database = new(new SqliteConnectionStringBuilder { DataSource = path ?? ":memory:", Pooling = false }.ToString());
        try
        {
            database.Open();
            using SqliteCommand schema = new(Schema, database), check = new("PRAGMA quick_check(1)", database);
            schema.ExecuteNonQuery();
            return check.ExecuteScalar() is "ok" ? database : throw new SqliteException("pages are damaged", Corrupt);
        }
        catch (SqliteException)
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>For the day on which the file itself is damaged.</summary>
    private void KeepCopy()
    {
        var fresh = CopyPath + ".new";
        try
        {
            File.Delete(fresh);
            Command("VACUUM INTO @0", fresh).ExecuteNonQuery();
            File.Move(fresh, CopyPath, overwrite: true);
        }
        catch (Exception fault) when (fault is SqliteException or IOException)
        {
            _log($"no copy of the roles was kept: {fault.Message}");
        }
    }

    private int Write(string text, params ReadOnlySpan<object?> values)
    {
        if (!_isChanging)
        {
            Command("BEGIN").ExecuteNonQuery();
            _isChanging = true;
        }
        return Command(text, values).ExecuteNonQuery();
    }

    private SqliteCommand Command(string text, params ReadOnlySpan<object?> values)
    {
        if (!_commands.TryGetValue(text, out var command))
        {
            _commands.Add(text, command = new(text, _database));
            for (var i = 0; i < values.Length; i++)
            {
                command.Parameters.Add(new("@" + i, null));
            }
        }
        for (var i = 0; i < values.Length; i++)
        {
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        }
        return command;
    }
}
