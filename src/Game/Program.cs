/*
 * Runs as a game server when the command line has the five-part serve form, otherwise as the
 * client. The client first checks its arguments, socket support and data folders, then fills the
 * static settings, and only then creates the servers and the window, whose loop runs until the
 * game ends. Bad arguments exit with 2, a failed check or window with 1.
 */
using System.Net.Sockets;
using Client;
using Game;

if (args is [GameServers.Serve, var serverData, var content, var isDeveloper, var stagesHeroes])
{
    var clock = TimeProvider.System;
    // Whole hours only, with halves going to the even one: an offset of 5:30 becomes 6, but 4:30
    // becomes 4.
    Server.Calendar.TimeZone = (int)Math.Round(clock.LocalTimeZone.GetUtcOffset(clock.GetUtcNow()).TotalHours);
    Server.ServerProcess.Run(serverData, content, bool.Parse(isDeveloper), bool.Parse(stagesHeroes));
    return 0;
}
if (args is ["--help" or "-h"])
{
    Console.WriteLine(Arguments.Help);
    return 0;
}
if (Arguments.Read(args, out var problem) is not { } arguments)
{
    Console.Error.WriteLine(problem);
    Console.Error.WriteLine(Arguments.Help);
    return 2;
}
if (arguments.Server == null && !Socket.OSSupportsUnixDomainSockets)
{
    LastWords.Say("This Windows is too old for the game: it needs Windows 10 from version 1803 on.");
    return 1;
}
// The server's own folder is checked only when no server was named.
if ((Server.DataFolder.Trouble(arguments.Data) ?? (arguments.Server == null ? Server.DataFolder.Trouble(arguments.ServerData, isServers: true) : null)) is { } trouble)
{
    LastWords.Say($"{trouble}\nMend that, or name another folder with --data.");
    return 1;
}
Folders.Set(arguments.Content, arguments.Data);
Client.RTVoiceChatSys.HasRelay = arguments.Server == null;
Microphone.StandIn = arguments.Microphone is { } recording ? new(recording, Path.GetExtension(recording), Files.Read(recording) ?? []) : null;
if (arguments.Hero != null)
{
    // The staged hero of the last run would sign in by himself, across the one who is wanted now.
    CNetSys.ForgetLoginData();
}
Developer.IsOn = arguments.IsDeveloper;
if (arguments.IsWatched)
{
    LiveChanges.Watch(arguments.Content);
}
LogUIMgr.IsAutoTest = arguments.IsPassing;
using var servers = new GameServers(arguments);
using var window = GameWindow.Open(new() { Title = "Tarvo" }, out problem);
if (window == null)
{
    LastWords.Say(problem);
    return 1;
}
var root = GameStart.Begin();
if (arguments.Shot != null || arguments.Hero != null || arguments.Walk != null)
{
    Photographer.Start(root, arguments);
}
window.Run();
// Goes while window and servers still exist; the usings then dispose of the window first and the
// servers last.
root.Node.DestroyNow();
return Environment.ExitCode;
