using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The accounts, the roles and what features keep about them, in one database file. Used by the world's thread alone.</summary>
internal sealed class Database
{
    private const int FirstAccount = 10001;
    private const int FirstRole = 100001;

    /// <summary>Rises with what an older game would lose.</summary>
    private const int Version = 1;

    private static readonly string s_schema = $"""
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE);
        CREATE TABLE IF NOT EXISTS roles (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL, zone INTEGER NOT NULL, name TEXT NOT NULL COLLATE NOCASE,
            UNIQUE (account, zone), UNIQUE (zone, name));
        CREATE TABLE IF NOT EXISTS states (
            role INTEGER NOT NULL, kind TEXT NOT NULL, data BLOB NOT NULL, PRIMARY KEY (role, kind)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS shared (
            zone INTEGER NOT NULL, kind TEXT NOT NULL, key INTEGER NOT NULL, data BLOB NOT NULL, PRIMARY KEY (zone, kind, key)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS appointments (
            serial INTEGER PRIMARY KEY, owner INTEGER NOT NULL, kind TEXT NOT NULL, key INTEGER NOT NULL, due INTEGER NOT NULL,
            data BLOB NOT NULL, UNIQUE (owner, kind, key));
        CREATE INDEX IF NOT EXISTS appointments_by_time ON appointments (due);
        CREATE TABLE IF NOT EXISTS aside (owner INTEGER NOT NULL, kind TEXT NOT NULL, key INTEGER NOT NULL, data BLOB, time INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS replies (
            account INTEGER NOT NULL, zone INTEGER NOT NULL, area INTEGER NOT NULL, serial INTEGER NOT NULL, number INTEGER NOT NULL,
            command INTEGER NOT NULL, error INTEGER NOT NULL, body BLOB, PRIMARY KEY (account, zone, area, serial)) WITHOUT ROWID;
        PRAGMA user_version = {Version};
        """;

    private const string OfPlayer = "account = @0 AND zone = @1 AND area = @2";

    private readonly DatabaseFile? _file;
    private readonly SqliteConnection _database;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    /// <exception cref="IOException">The folder can't be used.</exception>
    public Database(ServerOptions options)
    {
        _file = options.Folder == null ? null : new(options.Folder, options);
        try
        {
            _database = _file?.Open() ?? DatabaseFile.Connect(":memory:");
            if (Command("PRAGMA user_version").ExecuteScalar() is > (long)Version)
            {
                const string Newer = "Your saved heroes come from a newer version of this game. Please start that one.";
                options.Notice(Newer);
                _database.Dispose();
                throw new IOException(Newer);
            }
            Command(s_schema).ExecuteNonQuery();
        }
        catch (SqliteException fault) when (DatabaseFile.IsFolderTrouble(fault))
        {
            _database?.Dispose();
            throw new IOException(fault.Message, fault);
        }
    }

    /// <summary>Something is written and waits for its commit.</summary>
    public bool IsChanging { get; private set; }

    public void Close(bool keepsCopy)
    {
        if (keepsCopy)
        {
            _file?.KeepCopy(_database);
        }
        foreach (var command in _commands.Values)
        {
            command.Dispose();
        }
        _database.Dispose();
    }

    /// <summary>The id of the account with this name, in large or small letters. A new name gets a new account.</summary>
    public ulong AccountOf(string name)
    {
        const string Text = "SELECT id FROM accounts WHERE name = @0 COLLATE NOCASE ORDER BY name = @0 DESC LIMIT 1";
        if (Command(Text, name).ExecuteScalar() is long known)
        {
            return (ulong)known;
        }
        Write($"INSERT INTO accounts (id, name) SELECT MAX(IFNULL(MAX(id) + 1, 0), {FirstAccount}), @0 FROM accounts", name);
        return (ulong)(long)Command(Text, name).ExecuteScalar()!;
    }

    public RoleInfo? FindRole(long id) => ReadRoles("id = @0", id).FirstOrDefault();

    public RoleInfo? FindRole(ulong account, int zone) => ReadRoles("account = @0 AND zone = @1", (long)account, zone).FirstOrDefault();

    public RoleInfo? FindRole(int zone, string name) => ReadRoles("zone = @0 AND name = @1", zone, name).FirstOrDefault();

    public List<RoleInfo> RolesIn(int zone) => ReadRoles("zone = @0", zone);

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

    public byte[]? ReadState(Owner owner, string kind, long key) => Command(
        owner is Role ? "SELECT data FROM states WHERE role = @0 AND kind = @1" : "SELECT data FROM shared WHERE zone = @0 AND kind = @1 AND key = @2",
        owner.Number, kind, key).ExecuteScalar() switch
    {
        null => null,
        var data => data as byte[] ?? System.Text.Encoding.UTF8.GetBytes(data.ToString()!),
    };

    /// <param name="data">Null removes it.</param>
    public void WriteState(Owner owner, string kind, long key, byte[]? data) => Write(
        (owner, data) switch
        {
            (Role, null) => "DELETE FROM states WHERE role = @0 AND kind = @1",
            (Role, _) => "INSERT OR REPLACE INTO states (role, kind, data) VALUES (@0, @1, @3)",
            (_, null) => "DELETE FROM shared WHERE zone = @0 AND kind = @1 AND key = @2",
            _ => "INSERT OR REPLACE INTO shared (zone, kind, key, data) VALUES (@0, @1, @2, @3)",
        },
        owner.Number, kind, key, data);

    public List<long> KeysOf(Zone zone, string kind) => Read(row => row.GetInt64(0), "SELECT key FROM shared WHERE zone = @0 AND kind = @1", zone.Id, kind);

    /// <summary>Keeps what can't be used, for whoever wants to mend it.</summary>
    public void PutAside(Owner owner, string kind, long key, byte[] data, int time) =>
        Write("INSERT INTO aside (owner, kind, key, data, time) VALUES (@0, @1, @2, @3, @4)", owner.Number, kind, key, data, time);

    public void WriteAppointment(Appointment it) => Write(
        "INSERT OR REPLACE INTO appointments (owner, kind, key, due, data) VALUES (@0, @1, @2, @3, @4)", it.Owner, it.Kind, it.Key, it.Due, it.Data);

    public void RemoveAppointment(long owner, string kind, long key) =>
        Write("DELETE FROM appointments WHERE owner = @0 AND kind = @1 AND key = @2", owner, kind, key);

    /// <summary>The appointment that is due first, and of several for one moment the one that was made first.</summary>
    public Appointment? NextAppointment() => Read(
        row => new Appointment(row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetInt64(3), row.GetFieldValue<byte[]>(4)),
        "SELECT owner, kind, key, due, data FROM appointments ORDER BY due, serial LIMIT 1").FirstOrDefault();

    public void Commit()
    {
        if (IsChanging)
        {
            Command("COMMIT").ExecuteNonQuery();
            IsChanging = false;
        }
    }

    public void Rollback()
    {
        if (IsChanging)
        {
            IsChanging = false;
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

    public void KeepAnswer(Session to, bool isArea, Message answer)
    {
        Write(
            $"INSERT INTO replies SELECT @0, @1, @2, IFNULL(MAX(serial), 0) + 1, @3, @4, @5, @6 FROM replies WHERE {OfPlayer}",
            (long)to.Account, to.Zone, isArea, answer.Number, answer.Command, answer.Error, answer.Body);
        Write(
            $"DELETE FROM replies WHERE {OfPlayer} AND serial <= (SELECT MAX(serial) FROM replies WHERE {OfPlayer}) - @3",
            (long)to.Account, to.Zone, isArea, Link.MostAnswers);
    }

    /// <summary>The answers that were stored for a player's requests, by the number of the request, the oldest first.</summary>
    public OrderedDictionary<int, Message> AnswersTo(Session to, bool isArea)
    {
        var answers = new OrderedDictionary<int, Message>();
        Read(
            row => answers[row.GetInt32(0)] = new(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row[3] as byte[]),
            $"SELECT number, command, error, body FROM replies WHERE {OfPlayer} ORDER BY serial", (long)to.Account, to.Zone, isArea);
        return answers;
    }

    public void ForgetAnswers(Session to, bool isArea) => Write($"DELETE FROM replies WHERE {OfPlayer}", (long)to.Account, to.Zone, isArea);

    /// <summary>Any question, for tests and for looking into things.</summary>
    public List<T> Read<T>(Func<SqliteDataReader, T> make, string text, params ReadOnlySpan<object?> values)
    {
        var found = new List<T>();
        using var reader = Command(text, values).ExecuteReader();
        while (reader.Read())
        {
            found.Add(make(reader));
        }
        return found;
    }

    private List<RoleInfo> ReadRoles(string condition, params ReadOnlySpan<object?> values) => Read(
        row => new RoleInfo(row.GetInt64(0), (ulong)row.GetInt64(1), row.GetInt32(2), row.GetString(3)),
        $"SELECT id, account, zone, name FROM roles WHERE {condition} ORDER BY id", values);

    private int Write(string text, params ReadOnlySpan<object?> values)
    {
        if (!IsChanging)
        {
            Command("BEGIN").ExecuteNonQuery();
            IsChanging = true;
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
