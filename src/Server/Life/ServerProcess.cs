using System.Runtime.InteropServices;

namespace Server;

/// <summary>
/// The life of the server as a process of its own: one at a time in a folder, from its first client to its last, and on while a player can
/// come back to something.
/// </summary>
public static class ServerProcess
{
    /// <summary>Holds the ports, so that a successor can take the same ones and clients find it again.</summary>
    internal const string PortFile = "ports";

    private const string LockFile = "lock";
    private const string NoticeFile = "notice";
    private const int MostNotices = 2;
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    /// <summary>Serves until nobody needs the server any more. Returns at once when another process serves this folder.</summary>
    /// <param name="folder">Where roles are kept; only this user may open it.</param>
    /// <param name="content">The game's data folder.</param>
    public static void Run(string folder, string content, bool isDeveloper = false, bool stagesHeroes = false)
    {
        Prepare(folder);
        // Ending one client with Ctrl+C, or with its terminal, must not end the server under the others.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, static signal => signal.Cancel = true);
        using var hangup = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        using var only = Lock(folder);
        if (only == null)
        {
            return;
        }
        var log = new ServerLog(folder, TimeProvider.System);
        var kind = KindOf(content, isDeveloper);
        try
        {
            using var server = new GameServer(new()
            {
                Folder = folder,
                Tables = new TableFolder(content),
                Ports = ReadPorts(folder),
                IsDeveloper = isDeveloper,
                StagesHeroes = stagesHeroes,
                HasResidents = true,
                Log = log.Write,
                Notice = text => LeaveNotice(folder, text),
            });
            server.WaitForLastClient(s_patience, kind).Wait();
        }
        catch (Exception fault)
        {
            log.Write($"the server ends: {fault}");
            throw;
        }
    }

    /// <summary>Tells servers apart that are of different versions, play by different tables, or obey developers or not.</summary>
    public static string KindOf(string content, bool isDeveloper)
    {
        var built = File.GetLastWriteTimeUtc(Path.Combine(content, "Resources.json"));
        return $"{typeof(World).Module.ModuleVersionId} {typeof(Wire).Module.ModuleVersionId} {built.Ticks} {isDeveloper}";
    }

    /// <summary>What a server has left for the player to read; it is given once.</summary>
    internal static string? TakeNotice(string folder)
    {
        var path = Path.Combine(folder, NoticeFile);
        try
        {
            var text = File.Exists(path) ? File.ReadAllText(path).Trim() : null;
            File.Delete(path);
            return text;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal static int[] ReadPorts(string folder)
    {
        var path = Path.Combine(folder, PortFile);
        var ports = File.Exists(path) ? File.ReadAllLines(path).Select(line => int.TryParse(line, out var port) ? port : 0).ToArray() : [];
        return ports.Length == 4 && ports.All(port => port is >= 0 and <= ushort.MaxValue) ? ports : [0, 0, 0, 0];
    }

    internal static void WritePorts(string folder, int[] ports)
    {
        if (ports.SequenceEqual(ReadPorts(folder)))
        {
            return;
        }
        var path = Path.Combine(folder, PortFile);
        File.WriteAllLines(path + ".new", ports.Select(port => port.ToString()));
        File.Move(path + ".new", path, overwrite: true);
    }

    private static void LeaveNotice(string folder, string text)
    {
        try
        {
            // One that is still unread may be the more important one.
            var path = Path.Combine(folder, NoticeFile);
            var unread = File.Exists(path) ? File.ReadAllLines(path) : [];
            File.WriteAllLines(path, unread.Union([text]).Take(MostNotices));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The log has been told too.
        }
    }

    private static void Prepare(string folder)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
            return;
        }
        const UnixFileMode Mine = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        Directory.CreateDirectory(folder, Mine);
        File.SetUnixFileMode(folder, Mine);
    }

    internal static FileStream? Lock(string folder)
    {
        try
        {
            return new(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
