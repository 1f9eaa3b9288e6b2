using System.Diagnostics;
using System.Net;
using Client;
using Server;

namespace Game;

/// <summary>
/// Tells the client where to play: on the server that was named, or on that of this machine, which is joined, and started if need be,
/// while the window opens.
/// </summary>
internal sealed class GameServers : IDisposable
{
    /// <summary>The argument that makes the program the server.</summary>
    public const string Serve = "--serve";

    /// <summary>Where a directory's account service listens.</summary>
    private const int AccountPort = 5060;

    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(2);

    private readonly Task<LocalServer>? _joining;
    private readonly Arguments _arguments;
    private int _process;
    private volatile bool _isLeaving;

    public GameServers(Arguments arguments)
    {
        _arguments = arguments;
        if (arguments.Server is { } named)
        {
            CNetSys.UseDirectory(named.Host, named.Port);
            QVSDKMgr.HasTill = false;
            QVSDKMgr.AccountService = Task.FromResult<EndPoint>(new DnsEndPoint(named.Host, AccountPort));
            return;
        }
        // This machine's server has its notices among the content.
        Constants.NOTICE_URL = Constants.RELEASE_NOTICE_URL = new Uri(Path.GetFullPath(arguments.Content) + "/Notices/").AbsoluteUri;
        _joining = Task.Run(Join);
        QVSDKMgr.AccountService = Use(_joining);
    }

    private bool ObeysDevelopers => _arguments.IsDeveloper || _arguments.IsPassing;

    public void Dispose()
    {
        _isLeaving = true;
        _joining?.ContinueWith(joined => joined.Result.Leave(isForGood: _arguments.IsPassing), TaskContinuationOptions.OnlyOnRanToCompletion);
        if (_arguments.IsPassing && HasServerEnded())
        {
            Directory.Delete(_arguments.ServerData, recursive: true);
        }
    }

    /// <summary>On a busy machine the server may need long, and the player can mend what else holds it up. He is told once what that is.</summary>
    private async Task<LocalServer> Join()
    {
        Trouble? told = null;
        var kind = ServerProcess.KindOf(_arguments.Content, ObeysDevelopers);
        while (true)
        {
            try
            {
                var server = await LocalServer.Join(_arguments.ServerData, kind, () => Start(_arguments));
                MainThread.Post(() => told?.Dismiss());
                return server;
            }
            catch (TimeoutException fault) when (!_isLeaving)
            {
                Log.Error($"This machine's game server isn't there yet: {fault.Message}");
                MainThread.Post(() => told ??= Trouble.Ask(fault.Message, ("OK", static () => { })));
                // Some reasons are known at once.
                await Task.Delay(s_pause);
            }
        }
    }

    private static async Task<EndPoint> Use(Task<LocalServer> joining)
    {
        try
        {
            var server = await joining;
            MainThread.Post(() => CNetSys.UseDirectory(IPAddress.Loopback.ToString(), server.DirectoryPort));
            if (server.Notice is { } notice)
            {
                MainThread.Post(() => Trouble.Ask(notice, ("OK", static () => { })));
            }
            return server.Accounts;
        }
        catch (Exception fault)
        {
            Log.Error($"This machine's game server can't be used: {fault.Message}");
            throw new TimeoutException(fault.Message, fault);
        }
    }

    private bool HasServerEnded()
    {
        try
        {
            using var server = Process.GetProcessById(_process);
            return server.WaitForExit(TimeSpan.FromSeconds(5));
        }
        catch (ArgumentException)
        {
            return true;
        }
    }

    private Process? Start(Arguments arguments)
    {
        // Either the program itself runs, or "dotnet" with the program as its first argument.
        var program = Environment.ProcessPath!;
        var itself = Environment.GetCommandLineArgs()[0];
        var isHosted = Path.GetFileNameWithoutExtension(program) == "dotnet";
        string[] serve = [Serve, arguments.ServerData, arguments.Content, $"{ObeysDevelopers}", $"{arguments.Hero != null}"];
        var server = Process.Start(new ProcessStartInfo(program, isHosted ? [itself, .. serve] : serve)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        });
        _process = server?.Id ?? 0;
        return server;
    }
}
